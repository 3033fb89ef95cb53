#pragma once

#include "chess/chess_board.h"
#include "chess/chess_clocks.h"
#include "chess/chess_replay.h"
#include "chess/client_mode.h"
#include "chess/room/chess_guests.h"
#include "chess/sliding_card.h"
#include "table/seated_table.h"

// The table of Chinese, hidden and western chess, for those who play, watch, or look at a match
// again that was played before.
class ChessTable : public SeatedTable {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(ChessBoard *board MEMBER m_board)
    Q_PROPERTY(SlidingCard *card MEMBER m_card)
    Q_PROPERTY(ChessClocks *clocks READ clocks CONSTANT)
    Q_PROPERTY(ChessReplay *replay READ replay CONSTANT)
    Q_PROPERTY(ClientMode *mode READ mode CONSTANT)
    Q_PROPERTY(bool western MEMBER m_isWestern CONSTANT)
    Q_PROPERTY(bool isReplay MEMBER m_isReplay CONSTANT)
    Q_PROPERTY(QString limits MEMBER m_limits NOTIFY changed) // of the match and of a move
    Q_PROPERTY(bool seated READ isSeated NOTIFY changed)
    Q_PROPERTY(bool inMatch READ hasSeatInMatch NOTIFY changed) // and plays himself
    Q_PROPERTY(bool canStart MEMBER m_canStart NOTIFY changed)
    Q_PROPERTY(bool canInvite MEMBER m_canInvite NOTIFY changed) // nobody sits opposite
    Q_PROPERTY(bool seenFromBlack READ isSeenFromBlack NOTIFY changed)
    // Until the server has heard it.
    Q_PROPERTY(bool offersDraw MEMBER m_offersDraw NOTIFY changed)
    Q_PROPERTY(bool surrenders MEMBER m_surrenders NOTIFY changed)
    Q_PROPERTY(QVariantList results MEMBER m_results NOTIFY changed) // the winner's first
    Q_PROPERTY(PassingText *outcome READ outcome CONSTANT) // "won", "lost" or "drawn", for himself
    Q_PROPERTY(QStringList ranks MEMBER m_ranks NOTIFY changed) // of both slots
    Q_PROPERTY(ChessGuests *guests MEMBER m_guests)

public:
    explicit ChessTable(QQuickItem *parent = nullptr);

    Q_INVOKABLE void goBack() override;
    bool registerQuit() override { return false; } // who has too little leaves by himself
    Q_INVOKABLE void startMatch();
    Q_INVOKABLE void invite();
    Q_INVOKABLE void offerDraw();
    Q_INVOKABLE void surrender();
    Q_INVOKABLE void changeClientMode(int mode);
    Q_INVOKABLE void openHistory();
    Q_INVOKABLE void promote(int choice);

    // Its scene asks before it is complete.
    bool isSeated() const { return seats() && seats()->own(); }
    bool isSeenFromBlack() const { return m_board && m_board->owner() == ChessBoard::Side::Black; }
    ChessBoard *board() const { return m_board; }
    SlidingCard *card() const { return m_card; }
    ChessClocks *clocks() { return &m_clocks; }
    ChessReplay *replay() { return &m_replay; }
    ClientMode *mode() { return &m_mode; }
    PassingText *outcome() { return &m_outcome; }

    // Who looks at a past match hears nothing of the table that he has come from.
    void showChatPanels(const QString &player, const QString &text, const QString &emoticon) override;
    void balanceChanged(int slot, qint64 chip, qint64 man) override;
    bool refuseMove(Command command, const QString &why) override;
    QString resultText(const MatchResult &result) const override;
    QString amountText(qint64 amount) const override;

Q_SIGNALS:
    void changed();

protected:
    void created() override;
    Step readBoard(InMessage &message, Board how) override;
    bool holdsCards() const override { return true; }
    void showState() override;
    void onEnterState(InMessage &) override {} // the board says it all
    void onSetTurn(InMessage &push) override;
    void startTurn(const Turn &turn) override;
    void moveRefused() override;
    void fillSeat() override;
    void showMatchPoints(const QHash<int, int> &ofSlots) override;
    void matchEnded(const QList<MatchResult> &results) override;

private:
    void openLive();
    void openReplay();
    void onTableData(InMessage &reply);
    void askBet(int level);
    void onMatchData(InMessage &reply);

    void onMove(InMessage &push);
    void onChangePiece(InMessage &push);
    void onHighlight(InMessage &push);

    QString rankOf(int slot) const;
    void updateControls();
    void turnToOwnSide();
    void endResult();
    void say(Command wish, bool &isUnderWay);
    bool isAtTurn() const;
    void wish(int from, int to);
    void play(int from, int to, int choice = 0);
    void showTurn();
    QString match() const;

    ChessBoard *m_board = nullptr;
    SlidingCard *m_card = nullptr;
    ChessClocks m_clocks;
    ChessReplay m_replay;
    ClientMode m_mode{this};
    const bool m_isReplay;
    const bool m_isWestern;
    bool m_canStart = false;
    bool m_canInvite = false;
    std::tuple<bool, bool, bool, bool> m_buttons; // what says which ones were last shown
    QHash<int, SeatPlayer> m_players; // of the match by slots, as they were when it began
    bool m_knowsBoard = false; // or has asked for it
    Turn m_turn;
    double m_turnBegan = 0;
    QString m_limits;
    QVariantList m_results;
    PassingText m_outcome;
    QHash<int, int> m_points; // of the matches before
    QStringList m_ranks;
    ChessGuests *m_guests = nullptr;
    bool m_offersDraw = false;
    bool m_surrenders = false;
    std::pair<int, int> m_promotion{-1, -1}; // the move that waits for a choice
    bool m_hasResult = false; // until it has gone, all stays where it was, whoever gets up
    RoutineSlot m_showingResult;
    bool m_isPausing = false; // before the owner can start again
    RoutineSlot m_pause;
};
