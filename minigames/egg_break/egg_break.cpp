/*
 * Plays a round of five eggs against the server. opened() fetches the bets and the pot, strike()
 * starts breakEgg(), and that sends the bet, strikes the egg while it waits, and hands the eggs
 * their prizes from prizesOfAll(). At the end rest() lays new eggs, so a round leaves nothing
 * behind for the next.
 */
#include "minigames/egg_break/egg_break.h"

#include "core/money_manager.h"
#include "core/pots.h"
#include "engine/random.h"
#include "engine/scenes.h"

using namespace Qt::StringLiterals;

static const SceneName window{u"egg_break"_s, u"qrc:/MiniGames/EggBreakWindow.qml"_s};

static constexpr int Eggs = 5;

EggBreak::EggBreak(QQuickItem *parent) : FloatingGame(u"daptrung"_s, parent) {}

void EggBreak::opened()
{
    constexpr int UsualLevel = 1;
    m_levels.choose(UsualLevel);
    ask(OutMessage("EGGY.GET_INFO"), [this](InMessage &reply) {
        QStringList captions;
        // Each row holds a caption before its bet, so the reader fills the captions on the side
        // and both lists keep one order.
        const QList<int> bets = reply.readRows(reply.readByte(), [&] {
            captions << reply.readString();
            return reply.readInt();
        });
        if (!reply.isOk() || bets.isEmpty())
            return false;
        m_levels.setAmounts(bets, captions);
        if (const int pot = reply.readInt(); reply.isOk())
            Pots::instance().change({{code(), 0, pot}});
        return true;
    });
}

// Five new eggs, each in another look.
void EggBreak::rest()
{
    m_banner->dismiss();
    QList<int> looks{1, 2, 3, 4, 5};
    for (int egg = 0; egg < Eggs; ++egg)
        eggs.at(egg)->lay(looks.takeAt(randomBelow(int(looks.size()))));
}

void EggBreak::strike(int egg)
{
    if (m_levels.bet() > 0)
        play(breakEgg(egg));
}

// The hammer falls at once. Only the last blow waits until it is known what is in the egg.
Routine EggBreak::breakEgg(int egg)
{
    constexpr double Counted = 2;
    constexpr double Shown = 3;
    HeldWin win(m_levels.bet());
    const auto strike = [=, this] { return eggs.at(egg)->strike(); };
    const std::optional<Result> result =
        co_await outcomeOf(OutMessage("EGGY.START").writeInt(m_levels.bet()), &readResult, strike);
    if (!result)
        co_return eggs.at(egg)->heal();
    const QList<Egg::Prize> prizes = prizesOfAll(egg, *result);
    for (int other = 0; other < Eggs; ++other)
        eggs.at(other)->breakOpen(prizes[other], other == egg);
    // Counted from breakOpen(), the eggs are open at 0.5 s, the win is released at 2 s and new
    // eggs come at 3 s.
    co_await seconds(Egg::Breaking);
    if (result->won.isJackpot)
        m_banner->show(WinBanner::Jackpot, result->won.amount, WinBanner::UntilDismissed);
    co_await seconds(Counted - Egg::Breaking);
    win.release();
    co_await seconds(Shown - Counted);
    rest();
    // No wait lies between rest() and this, so the new eggs shrink to nothing before they can be
    // seen whole.
    for (int next = 0; next < Eggs; ++next)
        eggs.at(next)->popUp();
    co_await seconds(Egg::Falling + Egg::Growing); // until then a tap is meant for those before
}

std::optional<EggBreak::Result> EggBreak::readResult(InMessage &message)
{
    const auto readPrize = [&] {
        const qint64 amount = message.readInt();
        return Egg::Prize{amount, message.readByte() == 1};
    };
    Result result{readPrize(), {}};
    result.table = message.readRows(message.readByte(), [&] { return readPrize(); });
    // A table of three becomes two empty prizes and those three. Filling from the front keeps the
    // pot last, and prizesOfAll() needs at least five.
    while (result.table.size() < Eggs)
        result.table.prepend({}); // the others are empty
    return message.isOk() ? std::optional(result) : std::nullopt;
}

// The others hold what the table offers besides, and nearly always the pot is among them.
QList<Egg::Prize> EggBreak::prizesOfAll(int struck, const Result &result)
{
    QList<Egg::Prize> left = result.table.first(result.table.size() - 1);
    QList<Egg::Prize> prizes;
    while (prizes.size() < Eggs - 1)
        prizes << left.takeAt(randomBelow(int(left.size())));
    // With struck at 2, the pot lands on 2 once in five times, and the next line then replaces it
    // by what was won.
    prizes.insert(randomBelow(Eggs), result.table.last());
    prizes[struck] = result.won;
    return prizes;
}
