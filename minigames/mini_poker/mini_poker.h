/*
 * Declares the window with five reels, whose spins run as routines: spinOn() repeats spinOnce(),
 * and that awaits showResult().
 */
#pragma once

#include "core/reel.h"
#include "core/win_banner.h"
#include "engine/toggle.h"
#include "windows/bet_levels.h"
#include "windows/floating_game.h"

// Five cards at a turn of the reels; the server knows what they are worth.
class MiniPoker : public FloatingGame {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")
    Q_PROPERTY(BetLevels *levels READ levels CONSTANT)
    Q_PROPERTY(Toggle *fast MEMBER m_fast)
    Q_PROPERTY(WinBanner *banner MEMBER m_banner)
    Q_PROPERTY(QString message MEMBER m_message NOTIFY messageChanged)

public:
    // Its values 0 to 4 match the place of each card in Result::cards.
    enum class Place { First, Second, Third, Fourth, Fifth };
    Q_ENUM(Place)
    BOUND_LIST(Reel, Place, reels)

    explicit MiniPoker(QQuickItem *parent = nullptr);

    BetLevels *levels() { return &m_levels; }

    Q_INVOKABLE void spin();
    Q_INVOKABLE void changeAutoSpin();

Q_SIGNALS:
    void messageChanged();

protected:
    void created() override;
    void opened() override;
    void rest() override;

private:
    struct Result {
        QList<int> cards;
        QString hand;
        bool isJackpot = false;
        bool isBigWin = false;
        // Shown for jackpot, big and plain wins alike; with neither flag set, 0 brings up no
        // banner.
        qint64 won = 0;
    };
    static std::optional<Result> readResult(InMessage &message);

    Routine spinOnce();
    Routine spinOn();
    Routine showResult(Result result);
    void tell(const QString &message);

    BetLevels m_levels{this};
    Toggle *m_fast = nullptr;
    WinBanner *m_banner = nullptr;
    QString m_message;
    // What playUISound() gave back for the sound of the spin, so that rest() can fade it out when
    // a spin is cut short.
    int m_turningSound = 0;
};
