#include "table/match_end.h"

#include "core/sound_manager.h"
#include "shell/flying_coins.h"
#include "table/seated_table.h"

using namespace Qt::StringLiterals;

MatchEnd::MatchEnd(SeatedTable *table) : QObject(table), m_table(table) {}

void MatchEnd::show(const QList<MatchResult> &results)
{
    m_table->seats()->endTurns();
    for (const MatchResult &result : results) {
        Seat *seat = m_table->seats()->of(result.slot);
        if (!seat)
            continue;
        const bool won = result.amount > 0;
        seat->setCards(Seat::NoStack);
        seat->showResult(m_table->resultText(result), won);
        seat->showAmount(result.amount);
        if (seat != m_table->seats()->own())
            continue;
        SoundManager::instance().playEffectSound(won ? u"phom_win"_s : u"lost"_s);
        if (won)
            Q_EMIT m_table->won();
    }
    const bool isLeaving = m_table->leaving()->isRegistered();
    if (!isLeaving)
        flyCoins(results);
    m_running.start(this, run(isLeaving));
}

void MatchEnd::flyCoins(const QList<MatchResult> &results)
{
    const auto winner = std::find_if(results.begin(), results.end(), [](const MatchResult &result) {
        return result.amount > 0;
    });
    const Seat *to = winner == results.end() ? nullptr : m_table->seats()->of(winner->slot);
    if (!to)
        return;
    SoundManager::instance().playUISound(u"bet"_s);
    for (const MatchResult &result : results) {
        const Seat *from = m_table->seats()->of(result.slot);
        if (from && result.amount < 0) {
            shell<FlyingCoins>()->flyCoins(FlyingCoins::Kind::Line, 10, from->avatar(),
                                           to->avatar());
        }
    }
}

Routine MatchEnd::run(bool isLeaving)
{
    const double pause = isLeaving ? 2 : 1;
    co_await seconds(pause);
    m_table->isPlaying = false;
    // He may have changed his mind meanwhile.
    if (m_table->leaving()->isRegistered()) {
        m_table->leaving()->backToTableList();
        co_return;
    }
    co_await seconds(5 - pause);
    m_table->clearMatch();
}
