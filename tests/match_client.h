#pragma once

#include "core/lobby_gate.h"
#include "engine/scenes.h"
#include "table/seated_table.h"
#include "tests/client.h"

// A player who comes from the lobby, chooses a table and plays or watches whole matches against
// the opponents of the practice server. Both clocks run side by side, as fast as the machine can.
struct MatchClient : ClientTest {
    explicit MatchClient(const QString &game) : m_game(game)
    {
        practice.timetable.runByHand();
        logIn();
        if (!game.isEmpty())
            openList();
    }

    void openList()
    {
        ASSERT_TRUE(waitFor(m_game));
        run(1); // the lobby enters
        click(m_game);
    }

    bool live(double longest, const std::function<bool()> &until)
    {
        for (double lived = 0; lived < longest && !until(); lived += 1.0 / 60) {
            practice.timetable.advance(1.0 / 60);
            frame();
        }
        return until();
    }
    void live(double seconds)
    {
        live(seconds, [] { return false; });
    }

    void enterTable(const QString &bet = QStringLiteral("500"))
    {
        ASSERT_TRUE(waitFor(bet));
        click(bet);
        ASSERT_TRUE(waitFor([&] { return table() && table()->seats()->own(); }));
    }
    // By invitation, so that it is this table.
    void join(const GameTable &game)
    {
        ASSERT_TRUE(waitFor(QStringLiteral("500")));
        session().push(OutMessage("INVITE")
                           .writeAscii(QStringLiteral("lan"))
                           .writeByte(0)
                           .writeShort(game.setup.id)
                           .writeString({})
                           .writeByte(0)
                           .writeByte(game.setup.level));
        live(0.3);
        click(QStringLiteral("Đồng ý"));
        ASSERT_TRUE(waitFor([&] { return table() && !table()->seats()->taken().isEmpty(); }));
    }
    // A full table before its first match, in which nothing happens but what the test tells.
    void enterQuietTable()
    {
        enterTable();
        ASSERT_TRUE(live(30, [this] { return table()->seats()->taken().size() == 4; }));
    }
    Seat *seat(int spot) const
    {
        for (Seat *seat : table()->seats()->all()) {
            if (seat->spot() == spot)
                return seat;
        }
        return nullptr;
    }
    int slot(int spot) const { return int(table()->seats()->all().indexOf(seat(spot))); }
    void move(const QList<int> &cards, int from, int fromLine, int to, int toLine)
    {
        OutMessage news("MOVE");
        news.writeByteList(cards).writeByte(from).writeByte(fromLine);
        session().push(news.writeByte(to).writeByte(toLine).writeByte(0));
    }
    // The board names only the player's own cards, in lines that count from 1.
    void deal(const QList<QList<int>> &lines)
    {
        OutMessage start("START_MATCH");
        start.writeByte(0).writeByte(1).writeByte(slot(0)).writeByte(int(lines.size()));
        for (int line = 0; line < lines.size(); ++line)
            start.writeByte(line + 1).writeByte(-1).writeByteList(lines[line]);
        session().push(start);
        ASSERT_TRUE(waitFor([this] { return table()->isPlaying; }));
    }
    void leave(int slot)
    {
        OutMessage news("SLOT_IN_TABLE_CHANGED");
        news.writeAscii({}).writeByte(slot).writeLong(0).writeLong(0).writeByte(0).writeShort(0);
        session().push(news.writeAscii({}).writeByte(0).writeByte(0).writeLong(0).writeLong(0));
        ASSERT_TRUE(waitFor([=, this] { return !table()->seats()->of(slot); }));
    }
    // Of the scene, by the name that it is bound to.
    template <class Type> Type *part(const char *name) const
    {
        return table()->property(name).value<Type *>();
    }
    // A card of the player's hand, where no other one covers it, once it lies there: his turn may begin
    // with the deal.
    void tap(int id)
    {
        QPointF place;
        ASSERT_TRUE(live(5, [&] {
            const QQuickItem *card = search([=](const QQuickItem *item) {
                const auto *card = qobject_cast<const Card *>(item);
                return card && card->isVisible() && card->id() == id;
            });
            const QPointF before = std::exchange(place, card ? card->mapToScene({25, 120}) : QPointF());
            return card && place == before && QRectF({}, GameWindow::Field).contains(place);
        })) << id;
        click(place);
    }
    // The connection is lost, and he logs in again.
    void comeToLobby()
    {
        practice.dropEverybody();
        ASSERT_TRUE(waitFor(QStringLiteral("Đăng nhập lại")));
        live(0.3);
        click(QStringLiteral("Đăng nhập lại"));
        ASSERT_TRUE(waitFor([] { return LobbyGate::instance() && server().isOpen(); }));
        logIn();
    }
    void comeBack()
    {
        comeToLobby();
        openList();
        enterTable();
    }
    // How the last match ended for him, as soon as he can read it.
    QString result() const
    {
        const Seat *own = table()->seats()->own();
        return own ? own->result() : QString();
    }
    SeatedTable *table() const
    {
        return qobject_cast<SeatedTable *>(Scenes::instance().scene());
    }
    bool isInList() const { return Scenes::instance().current() == QStringLiteral("TableList"); }

private:
    const QString m_game; // as its icon in the lobby says
};
