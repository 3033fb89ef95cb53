#include "betting/xoc_dia/bet_doors.h"

#include "core/formats.h"
#include "engine/random.h"

using namespace Qt::StringLiterals;

QList<int> BetDoors::chipsFor(qint64 amount, qint64 unit)
{
    constexpr int Most = 8; // for one bet
    QList<int> chips;
    for (int position = int(Units.size()) - 1; position >= 0 && unit > 0; --position) {
        const qint64 worth = Units[size_t(position)] * unit;
        for (; amount >= worth && chips.size() < Most; amount -= worth)
            chips << position;
    }
    return chips;
}

QList<BetDoors::Bet> BetDoors::readBets(const QString &text)
{
    QList<Bet> bets;
    for (const QString &item : text.split(u';')) {
        const QStringList parts = item.split(u'-');
        bool isNumber = false;
        const Bet bet{parts[0].toLongLong(), parts.value(1).toInt(&isNumber)};
        if (isNumber && bet.amount > 0 && bet.door >= 0 && bet.door < Count)
            bets << bet;
    }
    return bets;
}

QStringList BetDoors::texts(const Sums &sums)
{
    QStringList texts;
    for (const qint64 sum : sums)
        texts << (sum > 0 ? QString::number(sum) : QString());
    return texts;
}

QString BetDoors::soldSum() const
{
    return m_sold == None ? QString() : GameUtil::formatMoney(m_totals[size_t(m_sold)]);
}

BetDoors::Chip BetDoors::lay(int door, const QString &face, const Seat *from, const Seat *owner)
{
    constexpr double HalfChip = 30;
    const Element *landing = landings.at(door);
    const auto offset = [](double length) { return (randomUnit() - 0.5) * (length - 2 * HalfChip); };
    const QPointF spot(offset(landing->width()), offset(landing->height()));
    Picture *chip = m_chips->lay(face, from->avatar(), landing, spot);
    chip->setOpacity(1);
    return {chip, owner};
}

QList<BetDoors::Chip> BetDoors::lay(const Seat *seat, const Bet &bet, qint64 unit)
{
    constexpr int MostOnDoor = 40;
    QList<Chip> chips;
    for (const int chip : chipsFor(bet.amount, unit)) {
        if (m_lying[size_t(bet.door)].size() + chips.size() < MostOnDoor)
            chips << lay(bet.door, u"qrc:/Table/art/chips/chip_%1.svg"_s.arg(chip), seat, seat);
    }
    return chips;
}

void BetDoors::bet(const Seat *seat, bool isOwn, const Bet &bet, qint64 unit)
{
    const size_t door = size_t(bet.door);
    m_totals[door] += bet.amount;
    m_own[door] += isOwn ? bet.amount : 0;
    Q_EMIT sumsChanged();
    QList<SentBet> &sent = m_sent[door];
    qint64 more = bet.amount;
    while (isOwn && !sent.isEmpty() && sent.first().amount <= more) {
        more -= sent.first().amount;
        for (const Chip &chip : sent.takeFirst().chips) {
            fadeTo(chip.picture, 1, 0.2);
            m_lying[door] << chip;
        }
    }
    m_lying[door] << lay(seat, {more, bet.door}, unit);
}

void BetDoors::expect(const Seat *own, const BetRound::Stakes &stakes, qint64 unit)
{
    m_expecting = startRoutine(this, showSent(own, stakes, unit));
}

// When all that a message changes is known.
Routine BetDoors::showSent(const Seat *own, BetRound::Stakes expected, qint64 unit)
{
    constexpr double Pale = 0.6;
    co_await nextFrame();
    for (int door = 0; door < Count; ++door) {
        QList<SentBet> &sent = m_sent[size_t(door)];
        qint64 more = expected.value(door) - ownOn(door);
        for (const SentBet &bet : std::as_const(sent))
            more -= bet.amount;
        while (more < 0 && !sent.isEmpty()) {
            // One was refused, or the last ones never went out.
            auto dropped = std::ranges::find(sent, -more, &SentBet::amount);
            if (dropped == sent.end())
                --dropped;
            send(dropped->chips, nullptr, 0.5);
            more += dropped->amount;
            sent.erase(dropped);
        }
        if (more <= 0 || !own)
            continue;
        sent << SentBet{more, lay(own, {more, door}, unit)};
        for (const Chip &chip : std::as_const(sent.last().chips))
            chip.picture->setOpacity(Pale);
    }
}

void BetDoors::takeBack(const Seat *seat, bool isOwn, const Bet &bet)
{
    const size_t door = size_t(bet.door);
    m_totals[door] = std::max<qint64>(0, m_totals[door] - bet.amount);
    m_own[door] = isOwn ? 0 : m_own[door];
    Q_EMIT sumsChanged();
    QList<Chip> chips = take(bet.door);
    const auto others = std::stable_partition(chips.begin(), chips.end(),
                                              [=](const Chip &chip) { return chip.owner == seat; });
    m_lying[door] = QList<Chip>(others, chips.end());
    chips.erase(others, chips.end());
    send(chips, seat, 1);
}

QList<int> BetDoors::sell(int door)
{
    const QList<int> emptied = door == int(Door::Even)
                                   ? QList<int>{int(Door::AllRed), int(Door::AllWhite)}
                                   : QList<int>{int(Door::ThreeRed), int(Door::ThreeWhite)};
    m_sold = door;
    for (const int beside : emptied) {
        m_totals[size_t(beside)] = m_own[size_t(beside)] = 0;
        send(take(beside), nullptr, 1);
    }
    Q_EMIT sumsChanged();
    Q_EMIT changed();
    return emptied;
}

void BetDoors::endRound()
{
    // For who came after the coins had fallen nobody has settled them: they vanish where they lie.
    for (int door = 0; !m_settling.isRunning() && door < Count; ++door) {
        for (const Chip &chip : take(door))
            m_chips->send(chip.picture, chip.picture, 0.2);
    }
    m_totals = m_own = {};
    m_winners.clear();
    m_sold = None;
    Q_EMIT sumsChanged();
    Q_EMIT changed();
}

void BetDoors::clear()
{
    m_settling.stop();
    m_chips->clear();
    m_lying = {};
    m_sent = {};
    endRound();
}

void BetDoors::send(const QList<Chip> &chips, const Seat *to, double seconds)
{
    for (const Chip &chip : chips)
        m_chips->send(chip.picture, (to ? to : chip.owner)->purse(), seconds);
}

// As many chips again as lie there, each for the owner of the one that it pays.
QList<BetDoors::Chip> BetDoors::pay(int door, const Seat *from)
{
    QList<Chip> paid;
    if (!from)
        return paid; // nobody is known to stand behind it
    for (const Chip &chip : std::as_const(m_lying[size_t(door)]))
        paid << lay(door, chip.picture->source(), from, chip.owner);
    return paid;
}

void BetDoors::settle(const Settlement &how)
{
    m_winners = how.winners;
    Q_EMIT changed();
    m_settling = startRoutine(this, run(how));
}

Routine BetDoors::settleSoldDoor(Settlement how)
{
    if (how.sold == None || (!how.buyer && m_lying[size_t(how.sold)].isEmpty())) {
        co_await seconds(1);
        co_return;
    }
    if (!how.buyer) {
        send(take(how.sold), nullptr, 0.5);
    } else if (!how.winners.contains(how.sold)) {
        send(take(how.sold), how.buyer, 1);
    } else {
        const QList<Chip> paid = pay(how.sold, how.buyer);
        co_await seconds(0.5);
        send(take(how.sold) + paid, nullptr, 1);
    }
    co_await seconds(1.5);
}

// First the door that was sold; then the dealer takes in what lost, and pays what won.
Routine BetDoors::run(Settlement how)
{
    co_await seconds(1);
    co_await settleSoldDoor(how);
    for (int door = 0; door < Count; ++door) {
        if (!how.winners.contains(door))
            send(take(door), how.dealer, 0.5);
    }
    co_await seconds(1);
    QList<Chip> paid;
    for (const int door : std::as_const(how.winners))
        paid << pay(door, how.dealer);
    co_await seconds(1);
    for (const int door : std::as_const(how.winners))
        send(take(door), nullptr, 1);
    send(paid, nullptr, 0.5);
}
