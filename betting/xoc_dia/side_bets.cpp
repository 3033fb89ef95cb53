#include "betting/xoc_dia/side_bets.h"

#include "core/formats.h"

using namespace Qt::StringLiterals;

enum Type { Offer = 1, Acceptance };

void SideBets::open(qint64 unit)
{
    m_unit = unit;
    m_rivals = m_seats->taken();
    m_rivals.removeIf([this](const Seat *seat) { return seat == m_seats->own() || seat->isOwner(); });
    for (const Seat *seat : std::as_const(m_rivals))
        connect(seat, &Seat::changed, this, &SideBets::forgetWhoLeft, Qt::UniqueConnection);
    Q_EMIT changed();
}

void SideBets::forgetWhoLeft()
{
    const auto left = m_rivals.removeIf([](const Seat *seat) { return !seat->isTaken(); });
    if (m_offered.seat && !m_offered.seat->isTaken()) {
        m_offered = {};
        m_offer.clear();
    } else if (left == 0) {
        return;
    }
    Q_EMIT changed();
}

void SideBets::close()
{
    m_rivals.clear();
    m_rival = nullptr;
    m_offer.clear();
    m_offered = {};
    Q_EMIT changed();
}

QList<int> SideBets::rivals() const
{
    QList<int> spots;
    for (const Seat *seat : m_rivals)
        spots << seat->spot();
    return spots;
}

QString SideBets::amountText(int units) const
{
    return GameUtil::formatMoney(units * m_unit);
}

QString SideBets::textOf(const Bet &bet, const QString &between) const
{
    return (bet.door == 0 ? u"CHẴN"_s : u"LẺ"_s) + between + QString::number(bet.units * m_unit)
           + u" Gold"_s;
}

// A second tap takes it back.
void SideBets::choose(int spot)
{
    Seat *chosen = nullptr;
    for (Seat *seat : std::as_const(m_rivals))
        chosen = seat->spot() == spot && seat != m_rival ? seat : chosen;
    m_rival = chosen;
    constexpr int MostUnits = 20;
    m_slider->setUp(1, MostUnits, 1);
    Q_EMIT changed();
}

void SideBets::request(int type, const Bet &bet, const std::function<void()> &onAccepted)
{
    OutMessage message("SIDE_BET");
    message.writeByte(type).writeByte(bet.seat->player().slotId).writeShort(bet.units);
    m_requests.bet(message.writeByte(bet.door), {}, [=](bool isAccepted) {
        if (isAccepted)
            onAccepted();
    });
}

void SideBets::send(int door)
{
    Seat *seat = std::exchange(m_rival, nullptr);
    Q_EMIT changed();
    if (!seat || !seat->isTaken())
        return;
    request(Offer, {seat, m_slider->value(), door}, [=, this] {
        seat->showNote(u"Đã gửi yêu cầu."_s);
        m_rivals.removeOne(seat);
        Q_EMIT changed();
    });
}

// The offer comes over the buttons with which he challenges others: a tap may be meant for those.
void SideBets::answer(bool accepts)
{
    constexpr double Pause = 0.4;
    if (FrameClock::instance().unscaledTime() < m_offeredSince + Pause)
        return;
    m_rival = nullptr;
    const Bet bet = std::exchange(m_offered, {});
    m_offer.clear();
    if (!accepts)
        m_rivals.removeOne(bet.seat);
    Q_EMIT changed();
    if (!accepts || !bet.seat || !bet.seat->isTaken())
        return;
    request(Acceptance, bet, [=, this] {
        bet.seat->showNote(u"Cược "_s + textOf(bet, u"\n"_s), 1);
        m_rivals.clear();
        Q_EMIT changed();
    });
}

void SideBets::hear(InMessage &push)
{
    const int type = push.readByte();
    Seat *seat = m_seats->of(push.readByte());
    const int units = push.readShort();
    const Bet bet{seat, units, push.readByte()};
    if (!push.isOk() || !seat || units <= 0)
        return;
    if (type != Offer) {
        seat->showNote(u"Nhận "_s + textOf(bet, u"\n"_s), 1);
        return;
    }
    m_offered = bet;
    m_offeredSince = FrameClock::instance().unscaledTime();
    m_offer = seat->player().nickName + u" cược biên "_s + textOf(bet, u" "_s);
    Q_EMIT changed();
}
