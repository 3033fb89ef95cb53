#include "table/match_end.h"

#include "core/sound_manager.h"
#include "table/seated_table.h"

using namespace Qt::StringLiterals;

MatchEnd::MatchEnd(SeatedTable *table) : QObject(table), m_table(table) {}

void MatchEnd::rememberPlayers()
{
    m_players.clear();
    for (const Seat *seat : m_table->seats()->taken())
        m_players[seat->player().slotId] = seat->player().playerId;
}

void MatchEnd::show(QList<MatchResult> results)
{
    for (MatchResult &result : results) {
        const Seat *seat = m_table->seats()->at(result.slot);
        result.playerId = m_players.value(result.slot, seat ? seat->player().playerId : 0);
    }
    if (!m_table->endStyle.soundsWithResults)
        playSound(results);
    m_isAwaited = true;
    m_running = startRoutine(this, run(results));
}

void MatchEnd::cutShort()
{
    m_running.stop();
    m_calm.stop();
    m_isAwaited = false;
}

// Where he sat, unless somebody else does now.
Seat *MatchEnd::seatOf(const MatchResult &result) const
{
    Seat *seat = m_table->seats()->at(result.slot);
    const bool isHis = seat && (!seat->isTaken() || seat->player().playerId == result.playerId);
    return isHis ? seat : nullptr;
}

bool MatchEnd::isWon(const MatchResult &result) const
{
    return result.amount > 0 || (result.amount == 0 && m_table->endStyle.nothingLostIsWon);
}

// As long as there is time to read the results, too, before the next match.
bool MatchEnd::isLookedAt() const
{
    constexpr double ToRead = 2;
    return m_table->isShowingMatch() && m_table->leaving()->timeToLook() > ToRead;
}

Routine MatchEnd::run(QList<MatchResult> results)
{
    constexpr double Clean = 5;
    constexpr double LongestIfLeaving = 1;
    while (isLookedAt())
        co_await nextFrame();
    const MatchEndStyle style = m_table->endStyle;
    const Leaving *leaving = m_table->leaving();
    const bool isLeaving = leaving->isRegistered();
    const double shown = isLeaving ? std::min(style.results, LongestIfLeaving) : style.results;
    if (shown > 0 && !m_table->isShowingMatch())
        co_await seconds(shown);
    while (isLookedAt()) // it has been told just after the end
        co_await nextFrame();
    if (m_table->isShowingMatch())
        m_table->endShow();
    showResults(results);
    m_isAwaited = false;
    m_table->showPaid();
    if (style.soundsWithResults)
        playSound(results);
    if (!leaving->isRegistered())
        flyCoins(results);

    const double over = leaving->isRegistered() ? style.leaving : style.over;
    if (over > shown)
        co_await seconds(over - shown);
    m_table->isPlaying = false;
    if (style.staysOpen) {
        m_calm = callLater(this, Clean - over, [this] {
            for (Seat *seat : m_table->seats()->all())
                seat->calmDown();
            if (m_table->seats()->own() != m_table->seats()->ownPlace())
                m_table->clearMatch(); // it has cost him his seat: from now on he watches, or has another one
            Q_EMIT m_table->companyChanged();
        });
        co_return;
    }
    if (leaving->isRegistered()) {
        co_await seconds(style.leaving - over); // if he wasn't yet when the results came
        co_return; // he has seen them, and goes
    }
    co_await seconds(Clean - over);
    m_table->clearMatch();
}

void MatchEnd::playSound(const QList<MatchResult> &results) const
{
    const MatchEndStyle &style = m_table->endStyle;
    const Seat *own = m_table->seats()->ownPlace(); // also if the match has cost him his seat
    for (const MatchResult &result : results) {
        if (own && seatOf(result) == own && (result.amount != 0 || !style.drawIsSilent))
            SoundManager::instance().playEffectSound(result.amount > 0 ? style.wonSound : u"lost"_s);
    }
}

void MatchEnd::showResults(const QList<MatchResult> &results)
{
    for (const MatchResult &result : results) {
        Seat *seat = seatOf(result);
        if (!seat)
            continue;
        seat->setCards(Seat::NoStack);
        if (result.amount < 0) {
            for (Card *card : m_table->handOf(seat))
                card->setShaded(true);
        }
        seat->showResult(m_table->resultText(result), result.amount > 0);
        if (!m_table->amountText(result.amount).isEmpty()) {
            seat->showAmount(result.amount,
                             [this](qint64 amount) { return m_table->amountText(amount); },
                             m_table->leaving()->isRegistered()); // he is about to go
        }
        if (result.amount > 0 && seat == m_table->seats()->own())
            Q_EMIT m_table->won();
    }
}

void MatchEnd::flyCoins(const QList<MatchResult> &results) const
{
    QList<const Seat *> winners;
    QList<const Seat *> losers;
    for (const MatchResult &result : results) {
        const Seat *seat = seatOf(result);
        if (seat && (result.amount < 0 || isWon(result)))
            (result.amount < 0 ? losers : winners) << seat;
    }
    if (winners.isEmpty())
        return;
    SoundManager::instance().playUISound(u"bet"_s);
    if (!m_table->endStyle.paysAllWinners)
        winners.resize(1);
    for (const Seat *winner : std::as_const(winners)) {
        for (const Seat *loser : std::as_const(losers)) {
            m_table->seats()->coins()->flyCoins(FlyingCoins::Kind::Line, 10, loser->purse(),
                                           winner->purse());
        }
    }
}
