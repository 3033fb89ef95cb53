/*
 * Lets the player challenge others to a bet on even or odd, and answer their challenges. open()
 * lists the rivals; a tap chooses one, send() makes the offer, and an offer heard from another
 * waits in m_offered for answer(). Both ways end in agree(), whose texts outlast close() and go
 * with endRound(). While the server has yet to answer for a seat it is in m_asked, which keeps it
 * off the list of rivals shown.
 */
#include "betting/xoc_dia/side_bets.h"

#include "core/formats.h"
#include "engine/last_taps.h"

using namespace Qt::StringLiterals;

enum Type { Offer = 1, Acceptance };

static const QString Sent = u"Đã gửi yêu cầu."_s;

static void endRequest(Seat *seat)
{
    if (seat->note() == Sent)
        seat->showNote({});
}

void SideBets::created()
{
    server().listen("SIDE_BET", this, read, std::bind_front(&SideBets::hear, this));
}

void SideBets::open(qint64 unit)
{
    m_unit = unit;
    m_rivals = m_seats->taken();
    m_rivals.removeIf([this](const Seat *seat) { return seat == m_seats->own() || seat->isOwner(); });
    // open() may meet the same seats again; without unique connections one change would be handled
    // several times.
    for (const Seat *seat : std::as_const(m_rivals)) {
        connect(seat, &Seat::changed, this, &SideBets::forgetWhoLeft, Qt::UniqueConnection);
        connect(seat, &Seat::spotChanged, this, &SideBets::changed, Qt::UniqueConnection);
    }
    Q_EMIT changed();
}

// Seats change for other reasons too, so listeners are told only if somebody was dropped from a
// list or the offer in hand has lost its maker.
void SideBets::forgetWhoLeft()
{
    const auto hasLeft = [](const Seat *seat) { return !seat->isTaken(); };
    size_t left = size_t(m_rivals.removeIf(hasLeft));
    left += std::erase_if(m_agreements, [=](const auto &each) { return hasLeft(each.first); });
    if (m_offered.seat && hasLeft(m_offered.seat)) {
        m_offered = {};
        m_offer.clear();
    } else if (left == 0) {
        return;
    }
    Q_EMIT changed();
}

void SideBets::close()
{
    for (Seat *seat : m_seats->taken())
        endRequest(seat);
    // With the list empty, a late answer to send() finds nobody to remove and shows no note.
    m_rivals.clear();
    m_rival = nullptr;
    m_offer.clear();
    m_offered = {};
    Q_EMIT changed();
}

void SideBets::endRound()
{
    m_agreements.clear();
    // Emptied by hand, for the callbacks that would do it end with the old m_round.
    m_asked.clear();
    m_round = std::make_unique<QObject>();
    Q_EMIT changed();
}

QList<int> SideBets::rivals() const
{
    QList<int> spots;
    for (Seat *const seat : m_rivals) {
        if (!m_asked.contains(seat) && !seat->isOwner())
            spots << seat->spot();
    }
    return spots;
}

QVariantList SideBets::agreements() const
{
    QVariantList agreements;
    for (const auto &[seat, texts] : m_agreements)
        agreements << QVariant(QVariantList{seat->spot(), texts.join(u'\n')});
    return agreements;
}

QString SideBets::amountText(int units) const
{
    return GameUtil::formatMoney(units * m_unit);
}

QString SideBets::nameOf(int door)
{
    return door == 0 ? u"CHẴN"_s : u"LẺ"_s;
}

QString SideBets::textOf(const Bet &bet, const QString &between) const
{
    return nameOf(bet.door) + between + QString::number(bet.units * m_unit) + u" Gold"_s;
}

// A second tap takes it back.
void SideBets::choose(int spot)
{
    // If no rival matches, or the match is chosen already, m_rival ends up null.
    Seat *chosen = nullptr;
    for (Seat *seat : std::as_const(m_rivals))
        chosen = seat->spot() == spot && seat != m_rival ? seat : chosen;
    m_rival = chosen;
    constexpr int MostUnits = 20;
    m_slider->setUp(1, MostUnits, 1);
    Q_EMIT changed();
}

// The seat waits in m_asked until an answer, a refusal or the timer. onAccepted runs before
// endWait: it takes the seat off m_rivals first, so it doesn't show up for a moment as free to
// challenge. After a refusal it may be challenged again.
void SideBets::request(int type, const Bet &bet, const std::function<void()> &onAccepted)
{
    OutMessage message("SIDE_BET");
    message.writeByte(type).writeByte(bet.seat->player().slotId).writeShort(bet.units);
    m_asked << bet.seat;
    const auto endWait = [=, this] {
        m_asked.removeOne(bet.seat);
        Q_EMIT changed();
    };
    const RoutineHandle patience = server().callWhenOverdue(m_round.get(), 3, [=, this] {
        endWait();
        // An agreement with him already shows how it came out, so silence needs no warning then.
        if (!m_agreements.contains(bet.seat))
            Q_EMIT unanswered();
    });
    server().tell(message.writeByte(bet.door), m_round.get(), [=](InMessage &) {
        patience.stop();
        onAccepted();
        endWait();
    }, [=](RequestEnd) {
        patience.stop();
        endWait();
    });
    Q_EMIT changed();
}

void SideBets::send(int door)
{
    Seat *seat = std::exchange(m_rival, nullptr);
    Q_EMIT changed();
    if (!seat || !seat->isTaken())
        return;
    request(Offer, {seat, m_slider->value(), door}, [=, this] {
        if (m_rivals.removeOne(seat)) // unless he was faster than the server
            seat->showNote(Sent);
    });
}

// The offer comes over the buttons with which he challenges others: a tap may be meant for those.
void SideBets::answer(bool accepts)
{
    constexpr double Pause = 0.4;
    if (FrameClock::instance().unscaledTime() < m_offeredSince + Pause)
        return;
    // Emptied before anything is sent, so one offer can't be accepted twice.
    const Bet bet = std::exchange(m_offered, {});
    m_offer.clear();
    if (accepts)
        m_rival = nullptr;
    else
        m_rivals.removeOne(bet.seat); // he goes on with a challenge to another one
    Q_EMIT changed();
    if (!accepts || !bet.seat || !bet.seat->isTaken())
        return;
    request(Acceptance, bet, [=, this] {
        m_rivals.clear();
        agree(bet.seat, u"Cược "_s + textOf(bet, u"\n"_s));
    });
}

// An answer is of no type, and a refusal holds its text where the units would be.
std::optional<SideBets::News> SideBets::read(InMessage &push)
{
    constexpr int MostUnits = 255;
    // The fields come in the order in which request() writes them. Any door but 0 counts as 1; 300
    // units, for instance, are over 255 and make the message no news.
    News news;
    news.type = push.readByte();
    news.slot = push.readByte();
    news.units = push.readShort();
    news.door = push.readByte() == 0 ? 0 : 1;
    const bool makesSense = (news.type == Offer || news.type == Acceptance) && news.units > 0
                            && news.units <= MostUnits;
    return push.isOk() && makesSense ? std::optional(news) : std::nullopt;
}

void SideBets::hear(const News &news)
{
    Seat *seat = m_seats->takenAt(news.slot);
    if (!seat)
        return;
    const Bet bet{seat, news.units, news.door};
    // After an acceptance that rival is spoken for, but the others may still be challenged. An
    // offer instead replaces one not yet answered.
    if (news.type != Offer) {
        m_rivals.removeOne(seat);
        agree(seat, u"Nhận "_s + textOf(bet, u"\n"_s));
        return;
    }
    m_offered = bet;
    m_offeredSince = FrameClock::instance().unscaledTime();
    m_offer = u"cược biên "_s + textOf(bet, u" "_s);
    LastTaps::instance().isNew(this); // he may be tapping again for the one before
    Q_EMIT changed();
}

// The same one may be told twice.
void SideBets::agree(Seat *seat, const QString &text)
{
    if (!seat->isTaken())
        return;
    endRequest(seat);
    QStringList &texts = m_agreements[seat];
    if (!texts.contains(text))
        texts << text;
    Q_EMIT changed();
}
