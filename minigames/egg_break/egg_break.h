/*
 * Declares the window of the five eggs, which keeps only levels and banner itself; the course of a
 * round lives in the breakEgg() routine.
 */
#pragma once

#include "core/win_banner.h"
#include "minigames/egg_break/egg.h"
#include "windows/bet_levels.h"
#include "windows/floating_game.h"

// Five eggs with prizes in them; the player breaks one.
class EggBreak : public FloatingGame {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")
    Q_PROPERTY(BetLevels *levels READ levels CONSTANT)
    Q_PROPERTY(WinBanner *banner MEMBER m_banner)

public:
    // Its order gives the numbers 0 to 4 that strike() takes and prizesOfAll() fills.
    enum class Nest { First, Second, Third, Fourth, Fifth };
    Q_ENUM(Nest)
    BOUND_LIST(Egg, Nest, eggs)

    explicit EggBreak(QQuickItem *parent = nullptr);

    BetLevels *levels() { return &m_levels; }

    Q_INVOKABLE void strike(int egg);

protected:
    void opened() override;
    void rest() override;

private:
    struct Result {
        Egg::Prize won;
        QList<Egg::Prize> table; // of all that there is to win, the pot last
    };
    // Gives nothing when the message could not be read to its end; otherwise the table has at
    // least five entries.
    static std::optional<Result> readResult(InMessage &message);
    static QList<Egg::Prize> prizesOfAll(int struck, const Result &result);

    Routine breakEgg(int egg);

    BetLevels m_levels{this};
    WinBanner *m_banner = nullptr;
};
