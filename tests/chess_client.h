#pragma once

#include "chess/board_data.h"
#include "chess/chess_table.h"
#include "core/global_state.h"
#include "practice/chess/game.h"
#include "tests/match_client.h"
#include "tests/table_player.h"

// The second player at a table, who only does what he is told.
struct ChessGuest : TablePlayer {
    using TablePlayer::TablePlayer;

    void readBoard(InMessage &message) override
    {
        while (!message.atEnd())
            message.readByte();
    }
    QString play(int from, int to)
    {
        return move(OutMessage("PLAY").writeByte(from).writeByte(to));
    }
};

// A player at the boards, with the way there and his fingers on the pieces.
struct ChessTableTest : MatchClient {
    ChessTableTest() : MatchClient(QString()) { practice.random.seed(2); }

    // The way of the waiting room.
    void enter(GameTable &table, int mode = 1)
    {
        m_place = &table;
        GlobalState::gameCode = table.setup.zone[1];
        GlobalState::table = {.game = table.setup.zone[1],
                              .zone = table.setup.zone[2].toInt(),
                              .number = table.setup.id,
                              .plays = mode == 1};
        server().ask(GlobalState::table.entry(), &window, [this](InMessage &) { load(); });
        ASSERT_TRUE(waitFor([&] { return chess() && !position().pieces().isEmpty(); }));
        live(0.5);
    }
    // He sits first, and Lan opposite.
    void sitWithLan(const QString &code, const QMap<QString, QString> &options = {})
    {
        GameTable &table = practice.tables.open(code, 1, options);
        enter(table);
        lan = std::make_unique<ChessGuest>(practice, QStringLiteral("lan"), table);
        ASSERT_TRUE(waitFor(QStringLiteral("Bắt đầu")));
        live(0.3);
    }
    void load()
    {
        const bool isWestern = GlobalState::gameCode == u"chess";
        Scenes::instance().load(isWestern ? QStringLiteral("TableChessVuaScene")
                                          : QStringLiteral("TableChessTuongScene"));
    }
    // A match of western chess, by the moves that its record tells.
    void watchAgain(const QStringList &moves)
    {
        practice.on("GET_MATCH_DATA", [moves](Session &session, InMessage &) {
            OutMessage answer = Session::answerTo("GET_MATCH_DATA");
            answer.writeInt(200).writeByte(0).writeShort(int(moves.size()));
            for (const QString &move : moves)
                answer.writeString(QStringLiteral("w;m;") + move);
            session.answer(answer);
        });
        GlobalState::reviewGameCode = QStringLiteral("chess");
        Scenes::instance().load(QStringLiteral("ChessReplayScene"));
        ASSERT_TRUE(waitFor([&] { return chess() && chess()->card()->page() == u"story"; }));
        live(0.5);
        clickIcon(QStringLiteral("close"));
        live(0.5);
    }

    ChessTable *chess() const { return qobject_cast<ChessTable *>(table()); }
    const Position &position() const { return chess()->board()->position(); }
    Chess::Game &game() const { return static_cast<Chess::Game &>(*m_place->game); }
    const Rules &rules() const { return chess()->board()->rules(); }
    // That a piece was covered when it was taken matters to all but its owner, who plays red here.
    static QStringList describe(const Position &position, const Rules &rules, bool isOwnRed,
                                bool withTaken)
    {
        QStringList pieces;
        for (const Position::Piece &piece : position.pieces()) {
            if (!withTaken && piece.isTaken())
                continue;
            const int kind = piece.isOpen ? int(rules.kindOf(piece.code)) : 0;
            const bool isMarked = piece.wasCovered && !(piece.isRed() && isOwnRed);
            pieces << QStringLiteral("%1=%2@%3%4").arg(piece.id).arg(kind).arg(piece.square)
                          .arg(isMarked ? QStringLiteral("!") : QString());
        }
        pieces.sort();
        return pieces;
    }
    QStringList seen(bool withTaken = true) const
    {
        return describe(position(), rules(), chess()->seats()->own(), withTaken);
    }
    // What somebody would find who came to the table now.
    QStringList truth(int slot) const
    {
        OutMessage message("MOVE");
        game().writeBoard(message, slot);
        InMessage board(message.toBytes());
        return describe(readBoard(board, rules()), rules(), slot == 0, true);
    }

    QPointF at(int square) const
    {
        const ChessBoard *board = chess()->board();
        const Rules &rules = board->rules();
        const bool isTurned = board->owner() == ChessBoard::Side::Black;
        const int seen = isTurned ? rules.squares() - 1 - square : square;
        const double cell = board->width() / rules.columns;
        return board->mapToScene({(seen % rules.columns + 0.5) * cell,
                                  board->height() - (seen / rules.columns + 0.5) * cell});
    }
    // Whether he sees a piece there, or one on its way.
    bool showsPiece(int square) const
    {
        return search([place = at(square)](const QQuickItem *item) {
            return qobject_cast<const ChessPiece *>(item) && (centre(item) - place).manhattanLength() < 5;
        });
    }
    void tapTwice(int from, int to)
    {
        click(at(from));
        click(at(to));
    }
    void carry(int from, int to)
    {
        Touch *touch = chess()->board()->touch();
        touch->press(1, at(from));
        touch->move(1, (at(from) + at(to)) / 2);
        touch->move(1, at(to));
        touch->release(1, at(to));
    }
    bool isOwnTurn() const
    {
        const Seat *own = chess()->seats()->own();
        return own && chess()->isPlaying && chess()->clocks()->running() == own->player().slotId;
    }
    // The first lit squares that the server accepts, by two taps or by a drag.
    void playAny(QRandomGenerator &random, bool drags)
    {
        const bool isRed = chess()->board()->owner() == ChessBoard::Side::Red;
        QList<std::pair<int, int>> moves;
        for (const Position::Piece &piece : position().pieces()) {
            if (!piece.isTaken() && piece.isRed() == isRed) {
                for (const int square : chess()->board()->rules().targets(position(), piece))
                    moves << std::pair(piece.square, square);
            }
        }
        std::shuffle(moves.begin(), moves.end(), random);
        const int before = position().moves();
        live(2 * SecondTapSeconds); // he looks at the other one's move first, which may come behind the turn
        for (const auto &[from, to] : std::as_const(moves)) {
            if (drags)
                carry(from, to);
            else
                tapTwice(from, to);
            QString refusal;
            ASSERT_TRUE(waitFor([&] {
                refusal = chess()->remark()->property("text").toString();
                return position().moves() > before || !refusal.isEmpty();
            }));
            if (position().moves() > before)
                return;
            live(3.1);
            ASSERT_TRUE(chess()->isPlaying);
            if (!drags) {
                click(at(from)); // it is still chosen
                live(SecondTapSeconds); // the next move may be one of the same piece
            }
        }
        FAIL() << "no move is left";
    }

    GameTable *m_place = nullptr;
    std::unique_ptr<ChessGuest> lan;
};
