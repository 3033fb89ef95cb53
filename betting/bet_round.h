#pragma once

#include "net/server_connection.h"

#include <deque>

// The player's part in a round of bets: what lies on each door. Bets go out one after the other, for
// answers carry no number. What a request held is booked when the server accepts it, whatever the
// player has laid out since; a refused one books nothing.
class BetRound : public QObject {
    Q_OBJECT

public:
    using Stakes = QMap<int, qint64>; // by door
    using Ending = std::function<void(bool isAccepted)>;

    // Where all players are told of what is taken, the next one doesn't wait long for a sign. Elsewhere
    // an answer that is overdue holds it up, until whoever is asked tells by setStakes() what lies there.
    explicit BetRound(std::function<void()> askWhatLies = {}) : m_askWhatLies(std::move(askWhatLies)) {}

    // A new round: nothing lies on the doors, and what was meant for the last one doesn't follow.
    void prepare();
    void bet(const OutMessage &request, const Stakes &stakes, const Ending &then = {});
    // Those that have yet to go out never do. Says how much that was.
    qint64 dropUnsent();
    static qint64 sum(const Stakes &stakes);
    static void add(Stakes &stakes, const Stakes &more);
    // What the player is told of it.
    static QString missedText(qint64 amount);
    bool isSending() const { return !m_bets.empty(); }
    // The one on its way is over before its answer, or without one.
    void settle(Command command, bool isAccepted);
    // All players are told that so much lies there. False if it can't be: it is told again.
    bool show(Command command, int door, qint64 lying);

    qint64 on(int door) const { return m_stakes.value(door); }
    // Has no answer yet.
    qint64 underWay(int door) const;
    const Stakes &stakes() const { return m_stakes; }
    Stakes expected() const; // with what is under way
    // As the server tells them to who comes in.
    void setStakes(const Stakes &stakes);
    // Says how much of a stake comes back when this much stays.
    qint64 refund(int door, qint64 stays);

Q_SIGNALS:
    void changed();
    void unanswered(); // and as far as is known it doesn't lie there

private:
    struct Bet {
        OutMessage request;
        Stakes stakes;
        Ending then;
    };
    void sendNext();
    void takeOutRefused();
    void hearAnswer(Command command, bool isAccepted);
    void giveUp(Command command);
    void ask();
    void end(Command command, bool isAccepted);

    const std::function<void()> m_askWhatLies;
    std::deque<Bet> m_bets; // the first one is on its way
    RoutineSlot m_waiting;
    bool m_isAsking = false; // whether the first one lies there
    double m_lostUntil = 0; // then a lost answer comes no more in place of another one
    quint64 m_sentIn = 0; // this frame
    Stakes m_sent; // whatever has come of it
    Stakes m_stakes;
};
