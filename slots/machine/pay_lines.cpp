#include "slots/machine/pay_lines.h"

using namespace Qt::StringLiterals;

static constexpr QLatin1StringView twenty[] = {
    "22222"_L1, "11111"_L1, "33333"_L1, "22122"_L1, "22322"_L1, "11211"_L1, "33233"_L1,
    "13131"_L1, "31313"_L1, "21312"_L1, "32123"_L1, "12321"_L1, "23212"_L1, "21232"_L1,
    "32223"_L1, "12221"_L1, "23332"_L1, "21112"_L1, "33211"_L1, "11233"_L1,
};
const PayLines twentyLines = twenty;

QList<int> cellsOf(QLatin1StringView line, int rows)
{
    QList<int> cells;
    for (const char row : line)
        cells << int(cells.size()) * rows + row - '1';
    return cells;
}

std::optional<WinningLine> winOn(PayLines lines, int line, int symbol, const QList<int> &symbols)
{
    if (line < 0 || size_t(line) >= lines.size())
        return std::nullopt;
    constexpr int Rows = 3; // however many symbols came
    WinningLine win{line, cellsOf(lines[size_t(line)], Rows), {}};
    for (const int cell : std::as_const(win.cells)) {
        if (symbols.value(cell) == symbol)
            win.lit << cell;
    }
    return win;
}

void writeStake(OutMessage &message, const Stake &stake)
{
    message.writeInt(stake.bet).writeByte(int(stake.lines.size()));
    for (const int line : stake.lines)
        message.writeByte(line);
}

void readSymbols(InMessage &answer, PayLines lines, SpinResult &result)
{
    result.symbols = answer.readRows(answer.readByte(), [&] { return answer.readByte(); });
    answer.readRows(answer.readByte(), [&] {
        const int line = answer.readByte();
        const auto win = winOn(lines, line, answer.readByte(), result.symbols);
        answer.readByte(); // how many symbols it has
        if (win)
            result.wins << *win;
    });
}
