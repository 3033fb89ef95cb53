#include "shell/jackpot_notice.h"

#include "core/formats.h"
#include "core/global_state.h"
#include "core/money_manager.h"
#include "core/open_table.h"
#include "core/sound_manager.h"
#include "engine/scenes.h"
#include "net/in_message.h"

using namespace Qt::StringLiterals;

static constexpr double ShownSeconds = 8;

void JackpotNotice::created()
{
    connect(&Scenes::instance(), &Scenes::loaded, this, &JackpotNotice::standInScene);
}

void JackpotNotice::hear(InMessage &push)
{
    push.readByte();
    const QString player = push.readString();
    const QString bet = push.readString();
    const QString win = push.readString();
    const QString game = push.readString();
    if (push.isOk())
        start(tell(player, game, bet, win));
}

// Sums come as texts, some of them without their commas.
static QString grouped(const QString &sum)
{
    const std::optional<qint64> amount = GameUtil::parseMoney(sum);
    return amount ? GameUtil::formatMoney(*amount) : sum;
}

// Nobody hears of his own pot before his reels tell him.
Routine JackpotNotice::tell(QString player, QString game, QString bet, QString win)
{
    const bool isOwn = player == GlobalState::displayName || player == GlobalState::accountName;
    while (isOwn && MoneyManager::instance().isWinHeld())
        co_await nextFrame();
    const auto lit = [this](const QString &value) {
        return u"<font color=\"%1\">%2</font>"_s.arg(m_highlight.name(), escaped(value));
    };
    SoundManager::instance().playUISound(u"congratulations"_s);
    if (std::ranges::any_of(OpenTable::of(GlobalState::gameCode), &OpenTable::hidesNotices))
        co_return;
    const QString name = GameUtil::truncateText(player, 24);
    m_notice->setMarkup(
        u"Chúc mừng người chơi %1 nổ hũ game %2 \nmức cược %3 nhận được %4 Gold"_s.arg(
            lit(name), lit(game), lit(grouped(bet)), lit(grouped(win))));
    standInScene();
    slide(true);
    // A text that is wider than its place runs through once.
    m_run.stop();
    const double hidden = m_notice->preferredSize().width() - m_room->width();
    m_notice->setPlace({std::max(0.0, -hidden / 2), 0});
    if (hidden > 0)
        m_run = moveTo(m_notice, {-hidden, 0}, ShownSeconds).ease(QEasingCurve::InOutSine);
    m_end.stop();
    m_end = callLater(this, ShownSeconds, [this] { slide(false); });
}

void JackpotNotice::standIn(const QObject *scene, const QRectF &place)
{
    m_scene = scene;
    m_place = place;
    standInScene();
}

// Over the title of a table, and elsewhere between the player's balance and the buttons.
void JackpotNotice::standInScene()
{
    if (m_scene && !m_place.isEmpty()) {
        constexpr double Widest = 900;
        m_spot->setWidth(std::min(Widest, m_place.width()));
        m_spot->setPosition({m_place.center().x() - m_spot->width() / 2, m_place.top() - 8});
        return;
    }
    m_spot->setY(0);
    const bool isTable = !OpenTable::of(GlobalState::gameCode).isEmpty();
    const bool isLobby = Scenes::instance().current() == u"Lobby";
    m_spot->setWidth(isLobby ? 280 : 400);
    m_spot->setX(isTable ? 120 : 745);
}

void JackpotNotice::slide(bool in)
{
    m_slide.stop();
    m_slide = moveTo(m_banner, {0, in ? -8.0 : 100 + m_spot->y()}, 0.5);
    if (in) {
        m_banner->show();
        m_slide.ease(QEasingCurve::OutBack);
    } else {
        m_slide.ease(QEasingCurve::InBack).then([this] { m_banner->hide(); });
    }
}
