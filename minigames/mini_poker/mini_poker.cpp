/*
 * Spins five reels for a bet and stops them on the cards that the server sends. spin() plays
 * spinOn(), which repeats spinOnce() as long as auto spin is on; showResult() ends a spin that was
 * answered. rest() is also the way out of a failed spin: it switches auto spin off and stills the
 * reels, so the loop ends.
 */
#include "minigames/mini_poker/mini_poker.h"

#include "core/formats.h"
#include "core/money_manager.h"
#include "core/sound_manager.h"
#include "engine/random.h"
#include "engine/scenes.h"

using namespace Qt::StringLiterals;

static const SceneName window{u"mini_poker"_s, u"qrc:/MiniGames/MiniPokerWindow.qml"_s};

static constexpr int Columns = 5;

static QString faceOf(int card)
{
    // Whatever lies outside 0 to 51 shows the back, as does the -1 that spinOnce() puts in for a
    // missing card.
    const bool isKnown = card >= 0 && card < 52;
    return u"qrc:/Table/art/cards/%1.svg"_s.arg(isKnown ? QString::number(card) : u"back"_s);
}

MiniPoker::MiniPoker(QQuickItem *parent) : FloatingGame(u"minipoker"_s, parent) {}

void MiniPoker::created()
{
    QStringList faces;
    for (int card = 0; card < 52; ++card)
        faces << faceOf(card);
    // The best hand of all is what everybody hopes for.
    constexpr int Ranks = 13;
    // Suits follow one another in blocks of 13, and (9 + column) % 13 gives 9, 10, 11, 12, 0. With
    // suit at 13 that makes the cards 22, 23, 24, 25 and 13.
    const int suit = randomBelow(3) * Ranks;
    for (int column = 0; column < Columns; ++column) {
        reels.at(column)->setFaces(faces);
        reels.at(column)->lay({faceOf(suit + (9 + column) % Ranks)});
    }
    tell(u"Ấn quay để bắt đầu game"_s);
}

void MiniPoker::opened()
{
    askOnce(OutMessage("MINIPOKER.GET_INFO").writeInt(100), [this](InMessage &reply) {
        const QList<int> amounts = reply.readRows(reply.readByte(), [&] { return reply.readInt(); });
        if (reply.isOk())
            m_levels.setAmounts(amounts);
        return reply.isOk() && !amounts.isEmpty();
    });
}

void MiniPoker::rest()
{
    setAutoSpin(false);
    m_banner->dismiss();
    for (int column = 0; column < Columns; ++column)
        reels.at(column)->rest();
    SoundManager::instance().fadeUISound(m_turningSound, 0.3);
}

void MiniPoker::spin()
{
    if (m_levels.bet() > 0)
        play(spinOn());
}

void MiniPoker::changeAutoSpin()
{
    SoundManager::instance().playUISound(u"mnp_spin_auto"_s);
    setAutoSpin(!isAutoSpin());
    // Switching it off starts nothing: the spin under way ends as usual, and spinOn() then stops.
    if (isAutoSpin())
        spin();
}

void MiniPoker::tell(const QString &message)
{
    m_message = message;
    Q_EMIT messageChanged();
}

Routine MiniPoker::spinOn()
{
    do {
        co_await spinOnce();
    } while (isAutoSpin());
}

Routine MiniPoker::spinOnce()
{
    constexpr double Turning = 1.5;
    constexpr double Landing = 0.5;
    m_banner->dismiss();
    tell({});
    m_turningSound = SoundManager::instance().playUISound(u"spin"_s);
    for (int column = 0; column < Columns; ++column)
        reels.at(column)->spin();

    HeldWin win(m_levels.bet());
    const std::optional<Result> result =
        co_await outcomeOf(OutMessage("MINIPOKER.START").writeInt(m_levels.bet()), &readResult);
    if (!result)
        co_return rest();
    // Asked only after the answer has come, so a change of the toggle during the wait still counts
    // for this spin.
    if (!m_fast->isChecked())
        co_await seconds(Turning);
    for (int column = 0; column < Columns; ++column)
        reels.at(column)->stopOn({faceOf(result->cards.value(column, -1))});
    co_await seconds(Landing);
    SoundManager::instance().fadeUISound(m_turningSound, 0.3);
    win.release();
    co_await showResult(*result);
}

std::optional<MiniPoker::Result> MiniPoker::readResult(InMessage &message)
{
    Result result;
    result.cards = message.readByteList();
    // Read and dropped, so that the hand comes next.
    message.readInt();
    result.hand = message.readString();
    result.isJackpot = message.readByte() == 1;
    result.isBigWin = message.readByte() == 1;
    result.won = message.readInt();
    return message.isOk() ? std::optional(result) : std::nullopt;
}

// The result is taken by value, so the routine keeps its own copy across the waits.
Routine MiniPoker::showResult(Result result)
{
    constexpr double Great = 3;
    constexpr double Small = 2;
    if (result.isJackpot) {
        setAutoSpin(false); // he wants to see it
        m_banner->show(WinBanner::Jackpot, result.won, WinBanner::UntilDismissed);
        co_await seconds(Great);
        tell(u"NỔ HŨ: %1"_s.arg(GameUtil::formatMoneyFull(result.won)));
    }
    if (result.isBigWin) {
        m_banner->show(WinBanner::Big, result.won, Great);
        co_await seconds(Great);
        if (result.isJackpot) {
            // A jackpot that is a big win too shows for 3 s, gives way to the big win for 3 s,
            // then comes back until the next spin or rest() dismisses it.
            m_banner->show(WinBanner::Jackpot, result.won, WinBanner::UntilDismissed);
            SoundManager::instance().playUISound(QString()); // its fanfare has been heard
        }
    }
    if (!result.isJackpot && !result.isBigWin && result.won > 0) {
        tell(result.hand);
        m_banner->show(WinBanner::Plain, result.won, Small, result.hand);
        co_await seconds(Small);
    }
}
