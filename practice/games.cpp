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
static Tables::Maker makerOf(PracticeServer *server)
{
    return [=](GameTable &table) { return std::make_unique<Game>(server, table); };
}

Games::Games(PracticeServer *server)
{
    server->tables.addGame(u"0"_s, makerOf<Phom::Game>(server),
                           {"TAKE", "EAT", "REMOVE", "DROP_AVAILABLE_BAND", "DROP_BAND",
                            "SEND_CARD"});
    server->tables.addGame(u"1"_s, makerOf<TienLen::Game>(server),
                           {"FIRE_CARD", "PASS_TURN", "SORT_CARD"});
    server->tables.addGame(u"maubinh"_s, makerOf<MauBinh::Game>(server), {"SUBMIT"});
    server->tables.addGame(u"blackjack"_s, makerOf<XiDach::Game>(server), {"BET", "HIT", "STAY"});
    server->tables.addGame(u"chan"_s, makerOf<Chan::Game>(server), {});
    const QList<Command> bets{"FOLD", "CHECK", "CALL", "RAISE", "OPEN"};
    server->tables.addGame(u"xito"_s, makerOf<XiTo::Game>(server), bets);
    server->tables.addGame(u"poker"_s, makerOf<Poker::Game>(server), bets);
    server->tables.addGame(u"xocdia"_s, makerOf<XocDia::Game>(server),
                           {"BET", "UNBET", "SELL_GATE", "BUY_GATE", "SIDE_BET"});
    for (const QString &game : {u"xiangqi"_s, u"mystery_xiangqi"_s, u"chess"_s}) {
        server->tables.addGame(game, makerOf<Chess::Game>(server),
                               {"PLAY", "START_MATCH", "ASK_DRAW", "SURRENDER"});
    }
}
