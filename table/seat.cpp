#include "table/seat.h"

#include "core/avatars.h"
#include "core/count_up.h"
#include "core/formats.h"
#include "core/global_state.h"
#include "net/server_connection.h"

#include <numbers>

using namespace Qt::StringLiterals;

void Seat::setSpot(int spot)
{
    m_spot = spot;
    Q_EMIT spotChanged(); // the scene tells where that is
    if (isTaken())
        showBalance();
}

void Seat::standAt(int spot, bool fades)
{
    if (spot == m_spot && m_glide.isRunning())
        return; // he is on his way there
    setSpot(spot);
    if (!fades || place() == m_home) {
        setPlace(m_home);
        return;
    }
    m_glide = fadeTo(this, 0, 0.15).then([this] {
        setPlace(m_home);
        fadeTo(this, 1, 0.25);
    });
}

// A little nearer to the middle than where they sit, clear of the title.
void Seat::glideTo(int spot, QList<QPointF> way)
{
    constexpr double Nearer = 0.1;
    setSpot(spot);
    way.prepend(place());
    const QPointF middle(parentItem()->width() / 2, parentItem()->height() / 2);
    const double steps = double(way.size() - 1);
    m_glide.stop();
    m_glide = tweenValue(this, 0, steps, 0.8, [=, this](double done) {
        const qsizetype passed = std::min(qsizetype(done), way.size() - 2);
        const QPointF onLine = QLineF(way[passed], way[passed + 1]).pointAt(done - double(passed));
        const double nearer = Nearer * std::sin(done / steps * std::numbers::pi);
        setPlace(done < steps ? QLineF(onLine, middle).pointAt(nearer) : m_home);
    }).ease(QEasingCurve::InOutCubic);
}

// At once, also when it was counting up to another one.
void Seat::showBalance()
{
    Tweens::instance().stopAllOf(m_balance);
    m_balance->setScaling(1);
    m_balance->setText(m_amounts == Plain ? QString::number(m_player.chip)
                       : m_amounts == Full || m_isOwn
                           ? GameUtil::formatMoney(m_player.chip)
                           : GameUtil::formatMoneyKMB(m_player.chip));
}

void Seat::sitDown(const SeatPlayer &player)
{
    if (player.nickName != m_player.nickName)
        endMatch(); // that was for the one before him
    m_player = player;
    if (m_hasNumberedAvatars)
        GameUtil::loadImage(m_avatar, player.avatar);
    else
        GameUtil::loadImage(m_avatar, int(player.playerId),
                            player.playerId == GlobalState::playerId);
    m_name->setText(m_amounts == Short ? GameUtil::truncateText(player.nickName, 10) : player.nickName);
    showBalance();
    Q_EMIT changed();
}

void Seat::setFree(bool isFree)
{
    if (std::exchange(m_isFree, isFree) != isFree)
        Q_EMIT changed();
}

void Seat::leave()
{
    m_player = {};
    m_said.clear();
    m_marker.clear();
    endTurn();
    setCards(NoStack);
    Q_EMIT changed();
}

void Seat::setBalance(qint64 chip, qint64 man)
{
    m_player.chip = chip;
    m_player.man = man;
    if (m_won)
        return; // it is hidden, and counts up when the table is cleared
    if (m_isOwn)
        countUp(m_balance, chip, 0.8, 1.15);
    else
        showBalance();
}

void Seat::setOwner(bool isOwner)
{
    m_player.isOwner = isOwner;
    Q_EMIT changed();
}

// What he does in his own has to be with the server before its end.
void Seat::startTurn(int length, int elapsed)
{
    const double onTheWay = m_isOwn ? server().lineDelay() : 0;
    m_isInTurn = true;
    m_isReady = false;
    m_turnLength = length;
    m_turnEnd = FrameClock::instance().bootTime() + length - elapsed - onTheWay;
    m_turn = startRoutine(this, drainRing());
}

// In steps that are hardly seen: in between nothing has to be drawn.
Routine Seat::drainRing()
{
    constexpr int Steps = 240;
    while (m_turnLength > 0 && turnLeft() > 0) {
        Q_EMIT turnChanged();
        co_await seconds(m_turnLength / Steps);
    }
    Q_EMIT turnChanged();
}

void Seat::endTurn()
{
    m_isInTurn = false;
    m_turnLength = 0;
    m_turn.stop();
    Q_EMIT turnChanged();
}

void Seat::setReady(bool isReady)
{
    m_isReady = isReady;
    Q_EMIT turnChanged();
}

double Seat::turnLeft() const
{
    if (m_turnLength <= 0)
        return m_isInTurn;
    return std::clamp((m_turnEnd - FrameClock::instance().bootTime()) / m_turnLength, 0.0, 1.0);
}

int Seat::secondsLeft() const
{
    return int(std::ceil(turnLeft() * m_turnLength));
}

double Seat::secondsOver() const
{
    return m_turnLength > 0 ? std::max(0.0, FrameClock::instance().bootTime() - m_turnEnd) : 0;
}

void Seat::setCards(int count)
{
    m_cards = count;
    m_stack->show(); // even if its cards are still on their way
    Q_EMIT cardsChanged();
}

void Seat::showCards(const QList<Card *> &cards, double seconds)
{
    constexpr int LongestRow = 7;
    const qsizetype rows = m_below > 0 && cards.size() > LongestRow ? 2 : 1;
    const qsizetype columns = (cards.size() + rows - 1) / rows;
    const QPointF step = stepWithin(m_fan, m_room, columns);
    for (qsizetype i = 0; i < cards.size(); ++i) {
        Card *card = cards[i];
        const qsizetype column = i % columns;
        const QPointF begin = card->placeOn(m_openCards) - QPointF(0, m_below * (i / columns));
        card->setZ(i);
        card->setShaded(m_hasLost);
        card->resize(m_cardSize, seconds);
        // They are read from left to right, also where their row ends at the player.
        card->glideTo(begin + step * (step.x() < 0 ? columns - 1 - column : column), seconds);
    }
    if (!cards.isEmpty()) // told once more it brings none
        m_openHand = cards;
    setCards(NoStack);
}

void Seat::showWorth(const QString &text, const QList<Card *> &hand)
{
    m_worth = text;
    m_isToldOf |= !text.isEmpty();
    m_handArea = {};
    for (const Card *card : hand)
        m_handArea |= card->area();
    Q_EMIT changed();
}

void Seat::showWorthOfNone(const QString &text)
{
    showWorth(text, {});
    m_handArea = parentItem()->mapRectFromItem(m_openCards, m_openCards->boundingRect());
    Q_EMIT changed();
}

void Seat::loseCards()
{
    m_openHand.clear();
    showWorth({}, {});
}

void Seat::showResult(const QString &text, bool won)
{
    m_result = text;
    m_won = won;
    m_isToldOf = true;
    Q_EMIT changed();
}

void Seat::showNote(const QString &text, int luck, double seconds)
{
    m_noteEnd.stop();
    m_note = text;
    m_luck = luck;
    m_isToldOf |= !text.isEmpty();
    Q_EMIT changed();
    if (seconds > 0)
        m_noteEnd = callLater(this, seconds, [this] {
            m_note.clear();
            Q_EMIT changed();
        });
}

void Seat::setMarker(const QString &marker)
{
    m_marker = marker;
    Q_EMIT changed();
}

void Seat::showAmount(qint64 amount, const std::function<QString(qint64)> &asText, bool atOnce)
{
    Tweens::instance().stopAllOf(m_amount);
    const auto show = [=, this](double progress) {
        m_amount->setText(asText(amountBetween(0, amount, progress)));
    };
    m_wholeAmount = asText(amount);
    m_hasLost = amount < 0;
    Q_EMIT changed();
    show(atOnce);
    if (!atOnce)
        tweenValue(m_amount, 0, 1, 0.8, show).ease(QEasingCurve::OutCubic);
    m_amount->show();
}

void Seat::calmDown()
{
    if (std::exchange(m_won, false) && isTaken())
        setBalance(m_player.chip, m_player.man);
    Q_EMIT changed();
}

void Seat::endMatch()
{
    setCards(NoStack);
    m_isToldOf = false;
    m_result.clear();
    m_wholeAmount.clear();
    m_hasLost = false;
    loseCards();
    calmDown();
    m_amount->hide();
    m_bet->set(0);
    m_marker.clear();
    showNote({});
}

void Seat::say(const QString &text)
{
    m_said = text;
    if (!m_bubble.isRunning()) {
        m_bubble = callLater(this, 3, [this] {
            m_said.clear();
            Q_EMIT changed();
        });
    }
    Q_EMIT changed();
}

void Seat::showEmoticon(const QString &picture)
{
    m_emoticon = picture;
    Q_EMIT changed();
    play(u"Emoticon"_s);
}
