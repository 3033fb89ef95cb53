/*
 * Carries a floating game through opening, rounds and closing. Showing the window clears what is
 * left and calls opened(); play() then runs one round at a time inside follow(), which resets the
 * state when the round ends, and hiding the window stops it midway. The playing, ending and
 * mayLeave properties share the signal playingChanged, so a change to any of their flags has to be
 * followed by it.
 */
#include "windows/floating_game.h"

#include "core/global_state.h"
#include "core/notices.h"
#include "engine/last_taps.h"
#include "engine/tween.h"
#include "shell/shell.h"

FloatingGame::FloatingGame(const QString &code, QQuickItem *parent) : Controller(parent), m_code(code)
{
    connect(&GlobalState::events(), &GlobalState::gameExit, this, [this](const QString &game) {
        if (!game.contains(m_code))
            return;
        m_isClosedByServer = true;
        closedByServer();
        // Nothing about the round has changed, but mayLeave() now returns true.
        Q_EMIT playingChanged();
    });
}

void FloatingGame::becameVisible()
{
    m_isClosedByServer = false;
    rest();
    opened();
}

void FloatingGame::becameHidden()
{
    // Once stopped, follow() no longer gets to reset the flags, so that is done here.
    m_round.stop();
    m_isEnding = false;
    setPlaying(false);
    rest();
}

void FloatingGame::close()
{
    if (mayLeave())
        leave();
    else
        stayOpen();
}

void FloatingGame::leave()
{
    if (m_shrinkSeconds == 0) {
        hide();
        return;
    }
    Tweens::instance().stopAllOf(this); // it may be opening
    scaleTo(this, 0, m_shrinkSeconds).then([this] { hide(); });
}

void FloatingGame::play(Routine round)
{
    if (m_isPlaying)
        return;
    // A round may start while the button still rests after auto-play; this ends the rest, and
    // setPlaying() announces both changes.
    m_isEnding = false;
    setPlaying(true);
    m_round = runUntilHidden(follow(std::move(round)));
}

Routine FloatingGame::follow(Routine round)
{
    co_await round;
    setPlaying(false);
    if (!m_isEnding)
        co_return;
    // The round is over and playing is false, but ending stays true for this pause, so a late tap
    // meant to stop auto-play starts nothing.
    co_await unscaledSeconds(StakeSeconds);
    m_isEnding = false;
    Q_EMIT playingChanged();
}

void FloatingGame::setPlaying(bool isPlaying)
{
    if (m_isPlaying == isPlaying)
        return;
    m_isPlaying = isPlaying;
    Q_EMIT playingChanged();
}

void FloatingGame::setAutoSpin(bool isOn)
{
    if (m_isAutoSpin == isOn)
        return;
    m_isAutoSpin = isOn;
    // Only switching off during a round leads to a rest; between rounds there is nothing to wait
    // for.
    m_isEnding = m_isPlaying && !isOn;
    Q_EMIT playingChanged();
    Q_EMIT autoSpinChanged();
}

void FloatingGame::askOnce(const OutMessage &question, const std::function<bool(InMessage &)> &read)
{
    // Marked before the answer comes, so a second call in the meantime asks nothing.
    if (!std::exchange(m_isAsked, true))
        ask(question, read);
}

void FloatingGame::ask(const OutMessage &question, const std::function<bool(InMessage &)> &read)
{
    setRefused(false);
    server().ask(question, this, [=, this](InMessage &reply) { setRefused(!read(reply)); },
                 [this](RequestEnd how) { setRefused(how == RequestEnd::Refused || how == RequestEnd::Unanswered); });
}

void FloatingGame::cover(QQuickItem *inGame, bool begins)
{
    if (!inGame->window())
        return; // it goes with its game, of which little is left by now
    for (QQuickItem *item = inGame; item; item = item->parentItem()) {
        if (auto *game = qobject_cast<FloatingGame *>(item)) {
            // A count, as covers may overlap: with two open, closing one leaves 1 and the game
            // stays covered. Each begin needs its end.
            game->m_covers += begins ? 1 : -1;
            Q_EMIT game->coveredChanged();
            return;
        }
    }
}

void FloatingGame::tellUnread()
{
    GameUtil::showMessage(
        QStringLiteral("Không nhận được kết quả. Số dư của bạn đang được cập nhật."));
    Shell::instance()->askWhoPlays();
}

void FloatingGame::setRefused(bool isRefused)
{
    m_isRefused = isRefused;
    // A refusal clears the mark so that askOnce() can ask again; false leaves it as it was.
    m_isAsked &= !isRefused;
    Q_EMIT refusedChanged();
}
