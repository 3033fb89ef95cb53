/*
 * Turns a pushed jackpot message into a banner. hear() reads it, tell() decides when it may be
 * told and with what sound, and show() waits for room and then keeps the banner in it. Several
 * tell() routines can wait side by side, but each hands its news to the one slot m_showing. show()
 * looks at the screen ten times a second through stand(), which also moves the banner to where the
 * room is now.
 */
#include "shell/jackpot_notice.h"

#include "core/formats.h"
#include "core/global_state.h"
#include "core/money_manager.h"
#include "core/sound_manager.h"
#include "core/win_banner.h"
#include "engine/tween.h"
#include "net/in_message.h"
#include "shell/news_room.h"

using namespace Qt::StringLiterals;

static constexpr double ShownSeconds = 8;
static constexpr int Steps = 3;

// Sums come as texts, some of them without their commas.
static QString grouped(const QString &sum)
{
    // A text that can't be read as a sum is shown just as it came.
    const std::optional<qint64> amount = GameUtil::parseMoney(sum);
    return amount ? GameUtil::formatMoney(*amount) : sum;
}

static void playSound(double gain = 1)
{
    SoundManager::instance().playUISound(u"congratulations"_s, gain);
}

static bool isFanfareHeard()
{
    const QStringList fanfares{u"congratulations"_s, u"big_win_1"_s, u"big_win_2"_s, u"big_win_3"_s, u"win"_s};
    const SoundChannel &ui = SoundManager::instance().ui;
    return ui.isPlaying() && fanfares.contains(ui.clip());
}

void JackpotNotice::hear(InMessage &push)
{
    push.readByte();
    News news;
    news.player = push.readString();
    news.bet = grouped(push.readString());
    news.win = grouped(push.readString());
    news.game = push.readString();
    // One check after all the reads is enough to drop a message that was cut short.
    if (push.isOk())
        runUntilHidden(tell(news));
}

// Nobody hears of his own pot before his reels have told it and its sum has been counted. That of another
// is no reason to look up, nor to cut short what he has won himself.
Routine JackpotNotice::tell(News news)
{
    constexpr double Aside = 0.32; // 10 dB less
    const bool isOwn = news.player == GlobalState::displayName || news.player == GlobalState::accountName;
    if (!isOwn && !isFanfareHeard())
        playSound(Aside);
    while (isOwn && (MoneyManager::instance().isWinHeld() || WinBanner::isAnyCounting()))
        co_await nextFrame();
    // His own news made no sound above. If no win banner has told the pot either, show() plays it
    // once the banner has room.
    news.isDue = isOwn && !WinBanner::isPotTold();
    // Shortened only after the comparison with his names, or a long name of his own would no
    // longer match.
    news.player = GameUtil::truncateText(news.player, 24);
    m_showing = runUntilHidden(show(news));
}

Routine JackpotNotice::show(News news)
{
    constexpr double Patience = 20;
    constexpr double Pause = 0.1; // between two looks at the screen, which changes meanwhile
    constexpr double Fade = 0.3;
    const auto now = [] { return FrameClock::instance().time(); };
    // Looks before it waits, so news with room at hand appear at once. After 20 seconds without
    // room they are dropped, and without a sound, since that is played further down.
    for (const double heard = now(); !stand(); co_await seconds(Pause)) {
        m_banner->hide(); // older news may still stand there
        if (now() >= heard + Patience)
            co_return;
    }
    if (news.isDue)
        playSound();
    // The fade of earlier news may still be running, and its end would hide the banner under the
    // new ones.
    Tweens::instance().stopAllOf(m_banner);
    m_banner->show();
    m_banner->setOpacity(0);
    fadeTo(m_banner, 1, Fade);
    for (const double began = now(); stand(); co_await seconds(Pause)) {
        const double shown = now() - began;
        if (shown >= ShownSeconds) {
            // The fade goes on after the routine has ended, and the banner is hidden only when it
            // is through.
            fadeTo(m_banner, 0, Fade).then([this] { m_banner->hide(); });
            co_return;
        }
        // Three steps share 8 seconds: at 2 seconds 2 * 3 / 8 gives step 0, at 3 seconds step 1,
        // at 6 seconds step 2. The upper bound keeps the index inside the array in write().
        write(news, std::min(Steps - 1, int(shown * Steps / ShownSeconds)));
    }
    // The room has gone, so there is no time for a fade.
    m_banner->hide();
}

// False if there is no room.
bool JackpotNotice::stand()
{
    constexpr double Wide = 700; // enough for two whole lines
    const NewsRoom *room = NewsRoom::open();
    if (!room)
        return false;
    const QRectF place = mapRectFromItem(room, room->boundingRect());
    m_banner->setPosition(place.topLeft());
    m_banner->setSize(place.size());
    if (std::exchange(m_isWide, place.width() >= Wide) != m_isWide)
        Q_EMIT wideChanged();
    return true;
}

void JackpotNotice::write(const News &news, int step)
{
    // The values become part of a markup text, so signs such as < in a name must be escaped. The
    // narrow form below uses plain text and needs none of this.
    const auto lit = [this](const QString &value) {
        return u"<font color=\"%1\">%2</font>"_s.arg(m_highlight.name(), escaped(value));
    };
    if (m_isWide) {
        m_heading->setMarkup(u"Chúc mừng người chơi %1 nổ hũ game %2"_s.arg(lit(news.player), lit(news.game)));
        m_notice->setMarkup(u"mức cược %1 nhận được %2 Gold"_s.arg(lit(news.bet), lit(news.win)));
        return;
    }
    const std::pair<QString, QString> steps[Steps] = {
        {u"Chúc mừng người chơi"_s, news.player},
        {u"nổ hũ game"_s, news.game},
        {u"mức cược %1 nhận được"_s.arg(news.bet), u"%1 Gold"_s.arg(news.win)},
    };
    m_heading->setText(steps[step].first);
    m_notice->setText(steps[step].second);
}
