/*
 * Sets up a slot machine of three reels and three rows and speaks its part of the server's
 * protocol. The constructor gives the base class the pay lines and timings, opened() fetches the
 * pay table, and each spin goes out through spinMessage() and comes back through readSpin().
 * Replies are read field by field, so the order of the reads is the format itself. Past spins are
 * fetched apart from play, with a pause between requests.
 */
#include "slots/three_by_three/three_by_three.h"

#include "engine/scenes.h"

using namespace Qt::StringLiterals;

static const SceneName window{u"slot_3x3"_s, u"qrc:/Slots/ThreeByThreeWindow.qml"_s};

// One digit for each reel, naming the row the line crosses there: "131" takes row 1, then row 3,
// then row 1 again.
static constexpr QLatin1StringView payLines[] = {
    "111"_L1, "222"_L1, "333"_L1, "131"_L1, "313"_L1, "121"_L1, "123"_L1,
    "321"_L1, "232"_L1, "212"_L1, "323"_L1, "112"_L1, "223"_L1, "221"_L1,
    "332"_L1, "211"_L1, "322"_L1, "122"_L1, "233"_L1, "132"_L1,
};

ThreeByThree::ThreeByThree(QQuickItem *parent)
    : SlotMachine({.code = u"ancient"_s,
                   .lines = payLines,
                   .firstLine = 0,
                   .counting = 1,
                   .countingBigWin = 1,
                   .countingPot = 1,
                   .lingering = 4,
                   .afterMiss = 1,
                   .afterWin = 1,
                   .afterBigWin = 1,
                   .linesStay = true,
                   .potEndsAutoSpin = false},
                  new Honours("PIGS.GLORY_BOARD", Honours::Both::BigWins), parent)
{
    levels()->setAmounts({100, 1000, 10'000}, {u"100"_s, u"1k"_s, u"10k"_s});
}

void ThreeByThree::opened()
{
    Q_EMIT stakeChanged(); // auto-play is free again
    server().askQuietly(OutMessage("PIGS.GET_INFO"), this, [this](InMessage &reply) {
        // A byte and one number for each bet stand before the prizes. They must be read, though
        // unused, or readPrizes() would start at the wrong place.
        reply.readByte();
        for (int bet = 0; bet < levels()->amounts().size(); ++bet)
            reply.readInt();
        const QList<Prize> prizes = readPrizes(reply);
        if (reply.isOk())
            setPayTable(prizes);
    });
}

void ThreeByThree::closedByServer()
{
    // The base goes first: on stakeChanged the window reads mayAutoSpin again, which asks
    // isClosedByServer().
    SlotMachine::closedByServer();
    Q_EMIT stakeChanged();
}

double ThreeByThree::turningSeconds() const
{
    constexpr double Fast = 0.15;
    return m_fast->isChecked() ? Fast : values().turning;
}

OutMessage ThreeByThree::spinMessage(const Stake &stake) const
{
    OutMessage message("PIGS.START");
    writeStake(message, stake);
    return message.writeString(code());
}

std::optional<SpinResult> ThreeByThree::readSpin(InMessage &answer) const
{
    SpinResult result;
    readSymbols(answer, values().lines, result);
    result.won = answer.readInt();
    answer.readByte();
    result.isBigWin = answer.readByte() == 1;
    result.isPot = answer.readByte() == 1;
    return answer.isOk() ? std::optional(result) : std::nullopt;
}

void ThreeByThree::askPastSpins()
{
    constexpr double Pause = 5;
    if (!m_mayAskPastSpins)
        return;
    m_mayAskPastSpins = false;
    Q_EMIT pastSpinsChanged();
    // The pause runs from the request, not from the reply, so a lost reply can't lock the button
    // for good.
    callLater(this, Pause, [this] {
        m_mayAskPastSpins = true;
        Q_EMIT pastSpinsChanged();
    });
    server().ask(OutMessage("PIGS.GET_HISTORY"), this, [this](InMessage &reply) {
        // The leading byte counts the rows. Each row is a number and four strings, so five
        // columns.
        const QVariantList spins = reply.readRows(reply.readByte(), [&]() -> QVariant {
            QStringList spin{QString::number(reply.readInt())};
            while (spin.size() < 5)
                spin << reply.readString();
            return spin;
        });
        if (!reply.isOk())
            return;
        m_pastSpins = spins;
        Q_EMIT pastSpinsChanged();
        Q_EMIT pastSpinsTold();
    });
}
