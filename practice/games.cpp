#include "practice/games.h"

#include "practice/chan/game.h"
#include "practice/chess/game.h"
#include "practice/mau_binh/game.h"
#include "practice/phom/game.h"
#include "practice/poker/game.h"
#include "practice/practice_server.h"
#include "practice/tien_len/game.h"
#include "practice/xi_dach/game.h"
#include "practice/xi_to/game.h"
#include "practice/xoc_dia/game.h"

using namespace Qt::StringLiterals;

template <class Game>
static std::unique_ptr<GameRules> rulesOf(PracticeServer *server, GameTable &table)
{
    return std::make_unique<Game>(server, table);
}

const QList<TableGame> &tableGames()
{
    static const QList<Command> bets{"FOLD", "CHECK", "CALL", "RAISE", "OPEN"};
    static const QList<Command> boardMoves{"PLAY", "START_MATCH", "ASK_DRAW", "SURRENDER"};
    static const QList<TableGame> games{
        {u"1"_s, u"Tiến Lên"_s, 4, 8, rulesOf<TienLen::Game>, {"FIRE_CARD", "PASS_TURN", "SORT_CARD"}},
        {u"0"_s, u"Phỏm"_s, 4, 3, rulesOf<Phom::Game>,
         {"TAKE", "EAT", "REMOVE", "DROP_AVAILABLE_BAND", "DROP_BAND", "SEND_CARD"}},
        {u"maubinh"_s, u"Mậu Binh"_s, 4, 9, rulesOf<MauBinh::Game>, {"SUBMIT"}},
        {u"blackjack"_s, u"Xì Dzách"_s, 6, 3, rulesOf<XiDach::Game>, {"BET", "HIT", "STAY"}},
        {u"xito"_s, u"Xì Tố"_s, 5, 1, rulesOf<XiTo::Game>, bets},
        {u"poker"_s, u"Poker"_s, 9, 1, rulesOf<Poker::Game>, bets},
        {u"chan"_s, u"Chắn"_s, 4, 1, rulesOf<Chan::Game>, {}},
        {u"xocdia"_s, u"Xóc Đĩa"_s, 7, 100, rulesOf<XocDia::Game>,
         {"BET", "UNBET", "SELL_GATE", "BUY_GATE", "SIDE_BET"}},
        {u"xiangqi"_s, u"Cờ Tướng"_s, 2, 1, rulesOf<Chess::Game>, boardMoves},
        {u"mystery_xiangqi"_s, u"Cờ Úp"_s, 2, 1, rulesOf<Chess::Game>, boardMoves},
        {u"chess"_s, u"Cờ Vua"_s, 2, 1, rulesOf<Chess::Game>, boardMoves},
    };
    return games;
}

const TableGame *findTableGame(const QString &code)
{
    const auto found = std::find_if(tableGames().begin(), tableGames().end(),
                                    [&](const TableGame &game) { return game.code == code; });
    return found == tableGames().end() ? nullptr : &*found;
}
