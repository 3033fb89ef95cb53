#pragma once

#include "net/in_message.h"
#include "net/out_message.h"

#include <QMap>
#include <QObject>

#include <functional>
#include <memory>

struct Account;
class PracticeServer;
class Session;

// What is played at a table. The table knows who sits there and when it is whose turn; a game
// knows the rules. It waits by the server's timetable, with the table as the owner of the wait.
class GameRules {
public:
    virtual ~GameRules() = default;

    // Somebody has sat down, or come back in the middle of a match.
    virtual void joined(int slot) = 0;
    // Who leaves in the middle of a match stays in it: the game plays on for him.
    virtual void left(int slot) = 0;
    // Then he comes back to it before he plays anywhere else, unless there is nothing for him to do.
    virtual bool needsPlayers() const { return true; }
    // A command of this game, from a player who sits here. It answers or refuses by itself.
    virtual void request(int slot, Session &session, Command command, InMessage &message) = 0;

    // The states in which players can be, with what they can do there.
    virtual void writeStates(OutMessage &answer) const = 0;
    // How a running time is told to who comes in: by its length and what has passed of it, or, if it
    // runs for all, only by what is left, or by what is left and its length.
    enum class Clock { LengthAndPassed, Left, LeftAndLength };
    virtual Clock clock() const { return Clock::LengthAndPassed; }
    // The cards of a running match, as the player of this slot sees them, or as those who watch do.
    virtual void writeBoard(OutMessage &answer, int slot) const = 0;
    // What the board leaves out, to who comes in the middle of a match.
    virtual void tellRest(Session &) const {}

    // Its pieces stand there between the matches too, it has clocks of its own, and nobody plays on
    // for who leaves.
    virtual bool isBoardGame() const { return false; }
    virtual bool keepsBoard() const { return isBoardGame(); }
    // Whose turn it is, what is left of it, and of his clock.
    virtual void writeTurn(OutMessage &) const {}
    // How far somebody has come in this game.
    virtual int level(const Account &) const { return 0; }
};

// A table with its seats, by slot, and those who watch.
class GameTable : public QObject {
public:
    struct Seat {
        Account *account = nullptr;
        bool isAway = false; // held for him until the match is over
        int state = 0;
    };
    static constexpr int Watcher = -1;
    static constexpr int Start = -2; // whose "turn" counts down to the next match

    struct Setup {
        int id;
        QStringList zone; // the path of its place
        int level;
        qint32 bet;
        int seats;
        QMap<QString, QString> options; // as its owner chose them
        bool isPermanent;               // stays when everybody has left
    };
    GameTable(PracticeServer *server, const Setup &setup);

    const Setup setup;
    QString password() const { return setup.options.value(QStringLiteral("password")); }

    const QList<Seat> &seats() const { return m_seats; }
    int owner() const { return m_owner; }
    bool isPlaying() const { return m_isPlaying; }
    int slotOf(const Account &account) const; // Watcher for those who don't sit here
    // It also counts who waits for the end of the match, to sit down or to come back.
    bool hasPlayer(const Account &account) const;
    bool holdsSeatOf(const Account &account) const;
    // As this player sees it: a seat that is held for him is free.
    int seatsTakenFor(const Account &account) const;
    // Nobody is here but those who play without a client.
    bool isDeserted() const;

    // Whoever comes during a match watches it, and sits down when it is over. False without a
    // free seat. A slot that he wishes is his if it is free.
    bool sit(Account &account, int slot = Watcher);
    void leave(const Account &account);
    // For people who come or have been asked: until then, who plays without a client doesn't come by
    // himself.
    void keepFree(double seconds);
    bool isKeptFree() const;
    // He stays at the table. From a board he only gets up when the match is over.
    void standUp(const Account &account);
    // To everybody at the table, or to the player of one slot.
    void push(const OutMessage &news) const;
    void push(int slot, const OutMessage &news) const;
    // To everybody, but as it looks from his slot, or to who watches.
    void pushToEach(const std::function<OutMessage(int slot)> &newsFor) const;
    void writeData(OutMessage &answer, const Account &reader) const;
    // What is left of it, to who comes while it counts down to a match.
    void tellCountdown(Session &session) const;

    // For the game.
    void beginMatch(); // the cards have been dealt
    void endMatch();
    void setOwner(int slot);
    void setTurn(int slot, int seconds);
    void enterState(int slot, int state);

    std::unique_ptr<GameRules> game;

private:
    int find(const Account *account) const; // null: a free seat
    bool hasRoomFor(const Account &account) const;
    int freeSlot();
    void take(int slot, Account &account);
    void free(int slot);
    void tellSeat(int slot) const;
    int levelOf(const Account &player) const;
    int secondsOfTurn() const;

    PracticeServer *m_server;
    QList<Seat> m_seats;
    QList<Account *> m_waiting;
    QList<const Account *> m_standingUp; // after the match
    int m_owner = Watcher;
    bool m_isPlaying = false;
    int m_turn = Watcher;
    int m_turnSeconds = 0;
    double m_turnBegan = 0;
    double m_freeUntil = 0;
};
