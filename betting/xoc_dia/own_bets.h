#pragma once

#include "betting/bet_round.h"

#include <QtQml/qqmlregistration.h>

// The player's own bets at Xoc Dia, and what he can do with them while bets are taken: take them back,
// repeat those of the last round, double them. What he has bet counts only once the server has told all
// players.
class OwnBets : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The table has them")
    Q_PROPERTY(bool canTakeBack READ canTakeBack NOTIFY changed)
    Q_PROPERTY(bool canRepeat READ canRepeat NOTIFY changed)
    Q_PROPERTY(bool canDouble READ canDouble NOTIFY changed)

public:
    using Stakes = BetRound::Stakes;

    explicit OwnBets(std::function<qint64()> balance);

    void setUnit(qint64 chips) { m_unit = chips; }
    void open() { m_isOpen = true; }
    void close();
    // The round is over; so much lay there of his.
    void endRound(const Stakes &lying);

    void lay(int door, int units);
    Q_INVOKABLE void takeBack();
    Q_INVOKABLE void repeatLast();
    Q_INVOKABLE void doubleAll();

    // As the board has them.
    void setStakes(const Stakes &stakes) { m_round.setStakes(stakes); }
    // With all that he has tapped.
    Stakes expected() const;
    // The server has given back what lay there. It is repeated all the same, for he meant it.
    void forget(const QList<int> &doors);
    // All players are told of a bet of his, with which so much lies on that door. False if it is told
    // again.
    bool hear(int door, qint64 lying);
    void hearTakenBack();

Q_SIGNALS:
    void changed();
    void missed(qint64 amount); // that he meant to bet, and that never went out
    void unanswered();

private:
    enum Key { Door, TakeBack, Repeat, Double };
    struct Tap {
        Key key;
        int door = 0;
        int units = 0;
        bool isSent = false;
    };

    bool hasBets() const { return !m_round.stakes().isEmpty() || m_round.isSending(); }
    bool isTapped(Key key) const;
    bool canTakeBack() const;
    bool canRepeat() const { return !m_hasRepeated && !m_last.isEmpty() && !isTapped(Repeat); }
    bool canDouble() const { return !m_hasDoubled && hasBets() && !isTapped(Double); }

    void tap(const Tap &tap);
    qint64 dropUnsent();
    Routine followTaps();
    void layTapped();
    Routine answered() const;
    Routine press(Key key);
    void sendBack(Key why);
    void layLast();
    void layAgain();
    Stakes waiting() const;

    int unitsOf(qint64 stake) const { return int(stake / std::max<qint64>(1, m_unit)); }
    void bet(int door, int units, const std::function<void()> &onAccepted = {});

    const std::function<qint64()> m_balance;
    qint64 m_unit = 0;
    bool m_isOpen = false;
    BetRound m_round;
    std::deque<Tap> m_taps; // the first one is under way
    RoutineSlot m_following;
    Stakes m_last;
    Stakes m_givenBack; // in this round, for a door was sold
    Stakes m_notRepeated; // part of this round's bets
    int m_taken = 0; // how often in this round he took his bets back
    bool m_hasRepeated = false;
    bool m_hasDoubled = false;
};
