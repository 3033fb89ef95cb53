/*
 * Turns the wheel, asks the server where it stops, and keeps the number of spins and the pot up to
 * date. spinOnce() leads a turn: turnOn() moves the wheel frame by frame while the answer is
 * awaited, comeToRest() brakes it onto the drawn sector or back to where it began, and showPrize()
 * or the banner shows the win. They share m_speed, which turnOn() lowers and comeToRest() takes
 * over, so that braking starts at the speed it has. The count of spins lives in LuckySpins, not
 * here.
 */
#include "minigames/lucky_wheel/lucky_wheel.h"

#include "core/avatars.h"
#include "core/count_up.h"
#include "core/formats.h"
#include "core/global_state.h"
#include "core/lucky_spins.h"
#include "core/money_manager.h"
#include "core/notices.h"
#include "core/pots.h"
#include "engine/random.h"
#include "engine/scenes.h"
#include "lobby/payments/recharge_panel.h"

#include <cmath>

using namespace Qt::StringLiterals;

static const SceneName window{u"lucky_wheel"_s, u"qrc:/MiniGames/LuckyWheelWindow.qml"_s};

static constexpr int SectorDegrees = 30;

LuckyWheel::LuckyWheel(QQuickItem *parent) : FloatingGame(u"vongquay"_s, parent) {}

void LuckyWheel::created()
{
    connect(&LuckySpins::instance(), &LuckySpins::changed, this, &LuckyWheel::spinsChanged);
    connect(&server(), &ServerConnection::answeredLate, this, [this] {
        if (isVisible())
            askForSpins(); // he may have bought some
    });
}

void LuckyWheel::opened()
{
    constexpr int LongestName = 20;
    const QString name =
        GlobalState::displayName.isEmpty() ? GlobalState::accountName : GlobalState::displayName;
    m_player->setText(GameUtil::truncateText(name, LongestName));
    GameUtil::loadImage(m_avatar, int(GlobalState::playerId), true);

    askForSpins();
    server().ask(OutMessage("ROULETTE.GET_DATA"), this, [this](InMessage &reply) {
        const QVariantList packs = reply.readRows(reply.readByte(), [&]() -> QVariant {
            const int count = reply.readByte();
            return QVariantMap{{u"spins"_s, count},
                               {u"price"_s, GameUtil::formatMoneyFull(reply.readInt())}};
        });
        if (reply.isOk()) {
            m_packs = packs;
            Q_EMIT packsChanged();
        }
    });
}

void LuckyWheel::askForSpins()
{
    server().ask(OutMessage("GET_REMAIN_SPIN"), this, [this](InMessage &reply) {
        if (const int spins = reply.readInt(); reply.isOk())
            LuckySpins::instance().set(spins);
        // Each number is checked for itself, so the spins count even if the pot is missing.
        if (const int pot = reply.readInt(); reply.isOk())
            Pots::instance().change({{code(), 0, pot}});
    });
}

int LuckyWheel::spins() const
{
    return LuckySpins::instance().count();
}

void LuckyWheel::stayOpen()
{
    constexpr double Shown = 2;
    if (m_isTurning) // or he is buying spins
        m_notice.show(u"Không thể đóng khi vòng quay chưa dừng"_s, Shown);
}

void LuckyWheel::rest()
{
    m_notice.hide();
    m_isWon = false;
    Tweens::instance().stopAllOf(m_wheel);
    Tweens::instance().stopAllOf(m_prize);
    m_pointer->setTurn(0);
    m_prize->hide();
    m_banner->dismiss();
    setTurning(false);
}

void LuckyWheel::spin()
{
    play(spinOnce());
}

void LuckyWheel::buySpins(int count)
{
    GameUtil::showConfirm(u"Bạn muốn mua thêm %1 lượt quay?"_s.arg(count),
                          {this, [=, this] { play(buy(count)); }});
}

void LuckyWheel::openRecharge()
{
    close(); // it would cover the panel
    shell<RechargePanel>()->showRecharge();
}

Routine LuckyWheel::buy(int count)
{
    const std::optional<InMessage> answer =
        co_await answerTo(OutMessage("BUY_ITEM").writeAscii(u"WOODEN_WHEEL"_s).writeByte(count));
    if (!answer)
        co_return askForSpins(); // he may have them all the same
    LuckySpins::instance().set(spins() + count);
    GameUtil::showMessage(
        u"Giao dịch thành công, bạn có thêm %1 lượt quay may mắn"_s.arg(count));
}

Routine LuckyWheel::spinOnce()
{
    constexpr double Turning = 3;
    constexpr double TurningBack = 0.5;
    const HeldWin win;
    const double before = m_wheel->turn();
    // This gives 1080, 1440 or 1800 degrees per second. From 1440, turnOn() needs 1.05 s to slow
    // down to 600.
    m_speed = 360 * (3 + randomBelow(3));
    setTurning(true);
    const auto turnOn = [this] { return this->turnOn(); };
    const std::optional<Prize> prize = co_await outcomeOf(OutMessage("SPIN_LUCKY_WHEEL"), &readPrize, turnOn);
    if (!prize) {
        askForSpins();
        // Without a prize it goes on to the angle it had before the spin, so it stands on the same
        // sector again.
        co_return co_await comeToRest(before, TurningBack);
    }
    // From here mayClose() lets him go, although the wheel still turns; rest() or the last line
    // takes that back.
    m_isWon = true;
    m_notice.hide(); // now he may
    LuckySpins::instance().set(std::max(0, spins() - 1));
    m_lastTurn = u"#%1"_s.arg(prize->turn);
    Q_EMIT lastTurnChanged();

    // It stops 3 to 26 degrees into the sector of 30, where no peg pushes the pointer. Sector 2
    // with 10 inside gives 30 * 5 + 10 = 160.
    const int inside = 3 + randomBelow(24);
    co_await comeToRest(SectorDegrees * (prize->sector + 3) + inside, Turning);
    m_prizes[prize->sector] = prize->isJackpot       ? u"NỔ HŨ"_s
                              : prize->amount % 1000 ? GameUtil::formatMoney(prize->amount)
                                                     : GameUtil::formatMoneyKM(prize->amount);
    Q_EMIT prizesChanged();
    if (prize->isJackpot) {
        constexpr double Shown = 3;
        m_banner->show(WinBanner::Jackpot, prize->amount, Shown);
        co_await seconds(Shown);
    } else {
        co_await showPrize(prize->amount);
    }
    m_isWon = false;
}

std::optional<LuckyWheel::Prize> LuckyWheel::readPrize(InMessage &message)
{
    Prize prize;
    // Taken as unsigned first, a byte of -1 becomes 255 and then sector 3, so the index into
    // m_prizes stays within 0 to 11.
    prize.sector = quint8(message.readByte()) % Sectors;
    message.readString();
    prize.amount = message.readInt();
    prize.isJackpot = message.readByte() == 1;
    prize.turn = message.readLong();
    return message.isOk() ? std::optional(prize) : std::nullopt;
}

// Always clockwise, and more slowly while the answer keeps it waiting.
Routine LuckyWheel::turnOn()
{
    constexpr double Slowest = 600;
    constexpr double Slowing = 800; // in a second
    co_await nextFrame();
    const double passed = FrameClock::instance().frameTime();
    m_speed = std::max(Slowest, m_speed - Slowing * passed);
    showTurn(m_wheel->turn() - m_speed * passed);
}

// As fast as it turns now, and slower and slower, until it stands so.
Routine LuckyWheel::comeToRest(double at, double seconds)
{
    const double from = m_wheel->turn();
    const double speed = m_speed * seconds;
    // On a way below a third of speed the curve would overshoot. From 0 at 600 degrees per second
    // for 3 s the shortest way is 600; to stand at 160 it needs 320 more, so it turns by 920, and
    // -920 is the same angle as 160.
    const double shortest = speed / 3; // or it would have to turn back
    const double left = std::fmod(from - shortest - at, 360);
    const double way = shortest + (left < 0 ? left + 360 : left);
    const auto show = [=, this](double part) {
        // The first term carries the speed at the start and dies out, the second grows to the
        // whole way. Both are flat at the end, so the wheel stops without a jerk.
        const double still = 1 - part;
        showTurn(from - speed * part * still * still - way * part * part * (1 + 2 * still));
    };
    // The braking is in the curve of show already; another easing would change the speed at which
    // it takes over.
    const Tween turn = tweenValue(m_wheel, 0, 1, seconds, show).ease(QEasingCurve::Linear);
    while (turn.isRunning())
        co_await nextFrame();
    setTurning(false);
}

// The pegs between the sectors push the pointer aside as they pass.
void LuckyWheel::showTurn(double degrees)
{
    constexpr double Touching = 3;
    constexpr double Pushed = 24;
    m_wheel->setTurn(degrees);
    const double toPeg = std::fmod(degrees, SectorDegrees);
    const double ahead = toPeg < 0 ? toPeg + SectorDegrees : toPeg;
    // At -29 degrees the next peg is 1 away and pushes by 24 * 2 / 3 = 16; at -31 it is 29 away
    // and the pointer hangs straight.
    m_pointer->setTurn(Pushed * std::max(0.0, 1 - ahead / Touching));
}

void LuckyWheel::setTurning(bool isTurning)
{
    m_isTurning = isTurning;
    Q_EMIT turningChanged();
}

// It grows out of the wheel and flies to the balance.
Routine LuckyWheel::showPrize(qint64 amount)
{
    constexpr double Flight = 0.5;
    m_amount->setText(u"0"_s);
    // The last flight left it at the balance.
    m_prize->setPlace({});
    m_prize->setScaling(1);
    m_prize->show();
    countUp(m_amount, amount, 0.5);
    scaleTo(m_prize, 2, 1);
    // A little longer than the 1 s of growing, so that the two scalings don't meet.
    co_await seconds(1.05);
    scaleTo(m_prize, 1, Flight);
    moveTo(m_prize, m_prize->placeOn(m_balance), Flight);
    co_await seconds(Flight);
    m_prize->hide();
}
