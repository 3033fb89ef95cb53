/*
 * Describes the games in constant tables, so that a game is added or changed by its row. The
 * server's code leads through findGame to a row, and isChess and tableScene decide by what stands
 * in it. The spans and pointers given out lead into these tables, which last as long as the
 * program; nobody has to free them.
 */
#include "core/games.h"

#include "engine/device/options.h"

#include <algorithm>

using namespace Qt::StringLiterals;

static constexpr auto Tables = "TableList"_L1;
static constexpr auto ChessRoom = "WaitChessScene"_L1;

// The one game with this list sets the count to 1 itself, so the message announces one option
// although two pairs stand here.
static constexpr TableOption noNames[] = {{""_L1}, {""_L1}};
static constexpr TableOption names[] = {{"formattedName"_L1}, {"password"_L1}};
// The count of such a list follows from its length, here 3. The fixed 4 must agree with the seats
// of the games that use it, which all have four.
static constexpr TableOption seats[] = {
    {"formattedName"_L1}, {"password"_L1}, {"maxNumberOfSlot"_L1, "4"_L1}};
static constexpr TableOption maxBet[] = {{"formattedName"_L1}, {"maxBet"_L1}, {"password"_L1}};
static constexpr TableOption pigs[] = {{"formattedName"_L1},
                                       {"password"_L1},
                                       {"pigType"_L1, "1"_L1},
                                       {"restriction"_L1, "0"_L1}};

// The initializers must keep the order of the fields in Game, and what is left out takes its
// default: Slot has no table scene and 0 seats. Codes must stay unique, since the search stops at
// the first match. Cờ Tướng and Cờ Úp open the same table scene, so only the code tells them apart
// there.
static constexpr Game games[] = {
    {.icon = "tlmn"_L1, .name = u"Tiến Lên", .code = "1"_L1, .title = u"TIẾN LÊN MIỀN NAM", .entry = Tables,
     .scene = "TLMN"_L1, .seats = 4, .putOut = Origin::PutOut,
     .newTable = {.chipsOfBet = 8, .options = {seats}, .hasFewSeats = true}},
    {.icon = "phom"_L1, .name = u"Phỏm", .code = "0"_L1, .title = u"PHỎM", .entry = Tables,
     .scene = "Phom"_L1, .seats = 4, .putOut = Origin::PutOut,
     .newTable = {.chipsOfBet = 3, .options = {seats}}},
    {.icon = "maubinh"_L1, .name = u"Mậu Binh", .code = "maubinh"_L1, .title = u"MẬU BINH", .entry = Tables,
     .scene = "MauBinh"_L1, .seats = 4, .putOut = Origin::PutOut,
     .newTable = {.chipsOfBet = 9, .options = {seats}}},
    {.icon = "xidach"_L1, .name = u"Xì Dzách", .code = "blackjack"_L1, .title = u"XÌ DZÁCH", .entry = Tables,
     .scene = "XiDach"_L1, .seats = 6,
     .newTable = {.chipsOfBet = 3, .options = {names}}},
    {.icon = "xito"_L1, .name = u"Xì Tố", .code = "xito"_L1, .title = u"XÌ TỐ", .entry = Tables,
     .scene = "XiTo"_L1, .seats = 5,
     .newTable = {.chipsOfBet = 1, .options = {maxBet}, .hasMaxBet = true}},
    {.icon = "poker"_L1, .name = u"Poker", .code = "poker"_L1, .title = u"POKER", .entry = Tables,
     .scene = "Poker"_L1, .seats = 9,
     .newTable = {.chipsOfBet = 1, .options = {maxBet}, .hasMaxBet = true, .capsRaises = true}},
    {.icon = "chan"_L1, .name = u"Chắn", .code = "chan"_L1, .title = u"CHẮN", .entry = Tables,
     .scene = "Chan"_L1, .seats = 4,
     .newTable = {.options = {.list = pigs, .isForQuickPlay = true}}},
    {.icon = "xocdia"_L1, .name = u"Xóc Đĩa", .code = "xocdia"_L1, .title = u"XÓC ĐĨA", .entry = Tables,
     .scene = "XocDia"_L1, .seats = 7, .putOut = Origin::PutOut,
     .newTable = {.chipsOfBet = 100, .chipsOfOffer = 1000, .options = {.list = noNames, .count = 1}}},
    {.icon = "cotuong"_L1, .name = u"Cờ Tướng", .code = "xiangqi"_L1, .title = u"Cờ Tướng", .entry = ChessRoom,
     .scene = "TableChessTuongScene"_L1, .seats = 2},
    {.icon = "coup"_L1, .name = u"Cờ Úp", .code = "mystery_xiangqi"_L1, .title = u"Cờ Úp", .entry = ChessRoom,
     .scene = "TableChessTuongScene"_L1, .seats = 2},
    {.icon = "covua"_L1, .name = u"Cờ Vua", .code = "chess"_L1, .title = u"Cờ Vua", .entry = ChessRoom,
     .scene = "TableChessVuaScene"_L1, .seats = 2},
    {.icon = "slotmachine"_L1, .name = u"Slot", .code = "Slot"_L1, .title = u"Slot Machine",
     .entry = "SlotMachineScene"_L1},
};

// A window without an opening is there at once and comes to the front. The title repeats the name
// unless a row gives its own, as Vòng Quay does.
static constexpr SmallGame small[] = {
    {"tai_xiu"_L1, u"Tài Xỉu", {.growsTo = 0.8}},
    {"bau_cua"_L1, u"Bầu Cua", {.growsTo = 1}},
    {"mini_poker"_L1, u"Minipoker"},
    {"cao_thap"_L1, u"Cao Thấp"},
    {"lucky_wheel"_L1, u"Vòng Quay", {.inFront = false}, u"Vòng Quay May Mắn"},
    {"egg_break"_L1, u"Đập Trứng", {.inFront = false}},
    // To the server Direzi is "ancient" and Ancient is "direzi". That is no slip: it takes bets, tells pots and
    // keeps past matches by these codes.
    {"slot_3x3"_L1, u"Direzi"},
    {"slot_one_line"_L1, u"Dadodi'd Ezuzud"},
    {"slot_zombie"_L1, u"Ancient"},
};

std::span<const Game> allGames()
{
    return games;
}

const Game *findGame(const QString &code)
{
    // The comparison heeds case: "Slot" is found, "slot" is not.
    const auto found = std::find_if(std::begin(games), std::end(games),
                                    [&](const Game &game) { return game.code == code; });
    return found == std::end(games) ? nullptr : found;
}

std::span<const SmallGame> smallGames()
{
    return small;
}

bool isChess(const QString &code)
{
    const Game *game = findGame(code);
    // Goes by the scene that the lobby opens and not by a list of codes, so a new game that enters
    // through the same room counts as chess by itself. An unknown code gives false.
    return game && game->entry == ChessRoom;
}

QString tableScene(const Game &game)
{
    // The setting matters for this one code only, and any value but "first" leaves the scene of
    // the table above.
    const bool isFirst = game.code == "1"_L1 && options().tienLenTable == u"first";
    return isFirst ? u"TLMNFirst"_s : QString(game.scene);
}
