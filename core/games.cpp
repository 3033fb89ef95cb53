#include "core/games.h"

#include "engine/device/options.h"

#include <algorithm>

using namespace Qt::StringLiterals;

static constexpr auto Tables = "TableList"_L1;
static constexpr auto ChessRoom = "WaitChessScene"_L1;

static constexpr TableOption noNames[] = {{""_L1}, {""_L1}};
static constexpr TableOption names[] = {{"formattedName"_L1}, {"password"_L1}};
static constexpr TableOption seats[] = {
    {"formattedName"_L1}, {"password"_L1}, {"maxNumberOfSlot"_L1, "4"_L1}};
static constexpr TableOption maxBet[] = {{"formattedName"_L1}, {"maxBet"_L1}, {"password"_L1}};
static constexpr TableOption pigs[] = {{"formattedName"_L1},
                                       {"password"_L1},
                                       {"pigType"_L1, "1"_L1},
                                       {"restriction"_L1, "0"_L1}};

static constexpr Game games[] = {
    {"tlmn"_L1, u"Tiến Lên", "1"_L1, u"TIẾN LÊN MIỀN NAM", Tables, "TLMN"_L1, 4, Origin::PutOut,
     {.chipsOfBet = 8, .options = {seats}, .hasFewSeats = true}},
    {"phom"_L1, u"Phỏm", "0"_L1, u"PHỎM", Tables, "Phom"_L1, 4, Origin::PutOut,
     {.chipsOfBet = 3, .options = {seats}}},
    {"maubinh"_L1, u"Mậu Binh", "maubinh"_L1, u"MẬU BINH", Tables, "MauBinh"_L1, 4, Origin::PutOut,
     {.chipsOfBet = 9, .options = {seats}}},
    {"xidach"_L1, u"Xì Dzách", "blackjack"_L1, u"XÌ DZÁCH", Tables, "XiDach"_L1, 6, Origin::Table,
     {.chipsOfBet = 3, .options = {names}}},
    {"xito"_L1, u"Xì Tố", "xito"_L1, u"XÌ TỐ", Tables, "XiTo"_L1, 5, Origin::Table,
     {.chipsOfBet = 1, .options = {maxBet}, .hasMaxBet = true}},
    {"poker"_L1, u"Poker", "poker"_L1, u"POKER", Tables, "Poker"_L1, 9, Origin::Table,
     {.chipsOfBet = 1, .options = {maxBet}, .hasMaxBet = true, .capsRaises = true}},
    {"chan"_L1, u"Chắn", "chan"_L1, u"CHẮN", Tables, "Chan"_L1, 4, Origin::Table,
     {.options = {.list = pigs, .isForQuickPlay = true}}},
    {"xocdia"_L1, u"Xóc Đĩa", "xocdia"_L1, u"XÓC ĐĨA", Tables, "XocDia"_L1, 7, Origin::PutOut,
     {.chipsOfBet = 100, .chipsOfOffer = 1000, .options = {.list = noNames, .count = 1}}},
    {"cotuong"_L1, u"Cờ Tướng", "xiangqi"_L1, u"Cờ Tướng", ChessRoom, "TableChessTuongScene"_L1, 2},
    {"coup"_L1, u"Cờ Úp", "mystery_xiangqi"_L1, u"Cờ Úp", ChessRoom, "TableChessTuongScene"_L1, 2},
    {"covua"_L1, u"Cờ Vua", "chess"_L1, u"Cờ Vua", ChessRoom, "TableChessVuaScene"_L1, 2},
    {"slotmachine"_L1, u"Slot", "Slot"_L1, u"Slot Machine", "SlotMachineScene"_L1},
};

static constexpr SmallGame small[] = {
    {"tai_xiu"_L1, u"Tài Xỉu", {.growsTo = 0.8}},
    {"bau_cua"_L1, u"Bầu Cua", {.growsTo = 1}},
    {"mini_poker"_L1, u"Minipoker"},
    {"cao_thap"_L1, u"Cao Thấp"},
    {"lucky_wheel"_L1, u"Vòng Quay", {.inFront = false}, u"Vòng Quay May Mắn"},
    {"egg_break"_L1, u"Đập Trứng", {.inFront = false}},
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
    return game && game->entry == ChessRoom;
}

QString tableScene(const Game &game)
{
    const bool isFirst = game.code == "1"_L1 && options().tienLenTable == u"first";
    return isFirst ? u"TLMNFirst"_s : QString(game.scene);
}
