#pragma once

#include "core/lobby_gate.h"
#include "engine/scenes.h"
#include "engine/tween.h"
#include "table/seated_table.h"
#include "tests/client.h"

// A player who comes from the lobby, chooses a table and plays or watches whole matches against
// the opponents of the practice server.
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
        ASSERT_TRUE(waitFor(QStringLiteral("Đồng ý")));
        click(QStringLiteral("Đồng ý"));
        ASSERT_TRUE(waitFor([&] { return table() && !table()->seats()->taken().isEmpty(); }));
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
    // Until he can log in again.
    void loseConnection()
    {
        practice.dropEverybody();
        ASSERT_TRUE(waitFor(QStringLiteral("Đăng nhập lại")));
        live(0.3);
        click(QStringLiteral("Đăng nhập lại"));
        ASSERT_TRUE(waitFor([] { return LobbyGate::instance() && server().isOpen(); }));
    }
    void comeToLobby()
    {
        loseConnection();
        logIn();
    }
    // In a match: the log-in leads to its game, and one more tap to its table.
    void comeBack()
    {
        const int before = session().table;
        comeToLobby();
        ASSERT_TRUE(waitFor(QStringLiteral("Vào lại")));
        live(0.5);
        picture(QStringLiteral("came_back_") + GlobalState::gameCode);
        click(QStringLiteral("Vào lại"));
        ASSERT_TRUE(waitFor([&] { return table() && table()->seats()->own(); }));
        EXPECT_EQ(session().table, before);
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
