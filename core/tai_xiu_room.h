#pragma once

#include "core/round_clock.h"
#include "net/command.h"
#include "net/in_message.h"

#include <QObject>
#include <QtQml/qqmlregistration.h>

#include <array>

class QJSEngine;
class QQmlEngine;

// The one room of Tai Xiu, in which round follows round for all players. It alone hears of them. The
// window and the launcher's bubble are its two views, one at a time: while the window is open the
// bubble shows nothing, or it would tell what lies under the bowl.
class TaiXiuRoom : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(View view MEMBER m_view NOTIFY changed)
    Q_PROPERTY(Phase phase MEMBER m_phase NOTIFY changed)
    Q_PROPERTY(QString caption READ caption NOTIFY changed)
    Q_PROPERTY(QString number READ number NOTIFY changed)
    Q_PROPERTY(QList<int> road MEMBER m_road NOTIFY changed) // sides that won, the oldest first
    Q_PROPERTY(QString bubbleText READ bubbleText NOTIFY ticked)
    Q_PROPERTY(QString countdown READ countdown NOTIFY ticked)
    Q_PROPERTY(int secondsLeft READ secondsLeft NOTIFY ticked)
    Q_PROPERTY(int urgency READ urgency NOTIFY ticked) // 0 to 2, while bets are taken
    Q_PROPERTY(int winner MEMBER m_winner NOTIFY changed) // -1 while it isn't known
    Q_PROPERTY(double ringTurn MEMBER m_ringTurn NOTIFY ringTurned)

public:
    enum View { Nobody, Bubble, Window };
    Q_ENUM(View)
    enum Phase { Waiting, Prepare, Bet, Balance, Result };
    Q_ENUM(Phase)
    enum Side { Tai, Xiu };
    Q_ENUM(Side)

    struct Throw {
        QList<int> dice;
        int side = Tai;
        int seconds = 0; // to look at them
    };

    static TaiXiuRoom &instance();
    static TaiXiuRoom *create(QQmlEngine *, QJSEngine *);

    void openWindow() { enter(Window); }
    void closeWindow();
    // Changes nothing while the window is open.
    void followInBubble(bool follows);
    // What the player has staked; for who comes in also how the round stands.
    void ask();

    Phase phase() const { return m_phase; }
    int secondsLeft() const { return m_clock.left(); }
    Q_INVOKABLE QString players(int side) const;
    Q_INVOKABLE QString pot(int side) const;

Q_SIGNALS:
    void changed();
    void ticked();
    void ringTurned();
    void potsChanged();

    // What lies on each side of the player's.
    void staked(std::array<qint64, 2> stakes);
    void prepared();
    void gateClosed();
    // What stays of the player's stake.
    void refunded(qint64 stays, int side);
    void thrown(const TaiXiuRoom::Throw &result);
    void divided(int amount);
    void over();

private:
    TaiXiuRoom();
    QString caption() const;
    QString number() const;
    QString countdown() const;
    QString bubbleText() const;
    int urgency() const;

    void enter(View view);
    void leave();
    void hear(Command command, void (TaiXiuRoom::*handler)(InMessage &));
    void onEntered(InMessage &reply);
    void onPots(InMessage &push);
    void onPrepare(InMessage &push);
    void onStart(InMessage &push);
    void onSellGate(InMessage &push);
    void onRefund(InMessage &push);
    void onResult(InMessage &push);
    void onDivide(InMessage &push);
    void onOver(InMessage &push);

    void begin(Phase phase, int seconds);
    Routine turnRing();

    struct Pots {
        std::array<int, 2> players{};
        std::array<qint64, 2> chips{};
    };
    static Pots readPots(InMessage &message);
    static QList<int> readRoad(InMessage &message);

    View m_view = Nobody;
    std::unique_ptr<QObject> m_stay; // as long as it lasts he hears of the room
    bool m_isIn = false;
    Phase m_phase = Waiting;
    Pots m_pots;
    QList<int> m_road;
    int m_number = 0;
    int m_winner = -1;
    bool m_isOver = false; // the round, as the server has told
    double m_ringTurn = 0;
    RoundClock m_clock;
    RoutineSlot m_ring;
};
