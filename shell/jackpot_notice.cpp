#include "shell/jackpot_notice.h"

#include "core/formats.h"
#include "core/global_state.h"
#include "core/open_table.h"
#include "core/sound_manager.h"
#include "net/in_message.h"
#include "shell/flying_coins.h"

using namespace Qt::StringLiterals;

void JackpotNotice::hear(InMessage &push)
{
    push.readByte();
    const QString player = push.readString();
    const QString bet = push.readString();
    const QString win = push.readString();
    const QString game = push.readString();
    if (push.isOk())
        tell(player, game, bet, win);
}

// Sums come as texts, some of them without their commas.
static QString grouped(const QString &sum)
{
    const std::optional<qint64> amount = GameUtil::parseMoney(sum);
    return amount ? GameUtil::formatMoney(*amount) : sum;
}

void JackpotNotice::tell(const QString &player, const QString &game, const QString &bet,
                         const QString &win)
{
    const auto lit = [this](const QString &value) {
        return u"<font color=\"%1\">%2</font>"_s.arg(m_highlight.name(), escaped(value));
    };
    SoundManager::instance().playUISound(u"congratulations"_s);
    const QList<OpenTable *> tables = OpenTable::of(GlobalState::gameCode);
    if (std::ranges::any_of(tables, &OpenTable::hidesNotices))
        return;
    const QString name = GameUtil::truncateText(player, 24);
    m_notice->setMarkup(
        u"Chúc mừng người chơi %1 nổ hũ game %2 \nmức cược %3 nhận được %4 Man"_s.arg(
            lit(name), lit(game), lit(grouped(bet)), lit(grouped(win))));
    const bool wasOpen = m_banner->isVisible();
    slide(true);
    if (!wasOpen && tables.isEmpty()) { // who plays cards has to see them
        m_slide.then([this] {
            shell<FlyingCoins>()->flyCoins(FlyingCoins::Kind::Volcano, 12, m_pot);
            drawLast(); // the coins never cover the text
        });
    }
    m_end.stop();
    m_end = callLater(this, 8, [this] { slide(false); });
}

void JackpotNotice::slide(bool in)
{
    m_slide.stop();
    m_slide = moveTo(m_banner, {0, in ? 0.0 : 300.0}, 0.5);
    if (in) {
        m_banner->show();
        m_slide.ease(QEasingCurve::OutBack);
    } else {
        m_slide.ease(QEasingCurve::InBack).then([this] { m_banner->hide(); });
    }
}
