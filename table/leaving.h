#pragma once

#include "core/games.h"
#include "engine/routine.h"
#include "table/passing_text.h"

#include <limits>

class SeatedTable;

// The ways back to the table list: at once, after the match that holds the player, or because the
// server has put him out.
class Leaving : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(bool registered READ isRegistered NOTIFY changed)
    Q_PROPERTY(bool underWay READ isUnderWay NOTIFY changed)
    Q_PROPERTY(PassingText *notice READ notice CONSTANT)

public:
    explicit Leaving(SeatedTable *table);

    // The leave control. In a match, or just before one, it registers the player to leave afterwards, or
    // takes that back.
    void leaveOrRegister();
    Q_INVOKABLE void changeMind();
    // Asks the server, once at a time. If it refuses, the table goes on.
    void backToTableList();
    // The next match begins in so many seconds; 0 for none. Who is registered by then goes before it.
    void matchBeginsIn(int length);
    // The seconds before it are over, or it doesn't begin after all.
    void countdownEnded();
    // Of that time, to see how the last one ended.
    double timeToLook() const;
    // If he went now, the server would deal him in before it hears of that, and play for him.
    bool isTooLate() const;
    // There is no table to go on with; the list says why.
    void giveUp(const QString &why);
    void beKicked(const QString &reason);

    bool isUnderWay() const { return m_isLeaving; }
    bool isRegistered() const { return m_isRegistered; }
    void setRegistered(bool registered);
    PassingText *notice() { return &m_notice; }

    bool tellsServer = false; // that he gets up when the match is over

Q_SIGNALS:
    void changed();

private:
    static constexpr double Never = std::numeric_limits<double>::infinity();

    bool isAllSeen() const;
    Routine leaveWhenAllIsSeen();
    Routine goWhenPutOut(QString reason, bool wasLeaving);
    void askToLeave(const std::function<void()> &onRefused);
    void letOut();
    void openTableList(Origin origin, bool isTooDear = false);

    SeatedTable *m_table;
    bool m_isRegistered = false;
    bool m_isLeaving = false;
    bool m_isPutOut = false;
    bool m_leavesMatch = false; // that he was in when he asked to go
    bool m_hasLeft = false; // the list is being opened
    RoutineSlot m_following; // where the server sees him
    PassingText m_notice;
    double m_nextMatch = Never; // on the clock that goes on while the device sleeps
    RoutineSlot m_staying; // until he has seen all
};
