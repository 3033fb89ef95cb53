#include "practice/chess/game.h"

#include "practice/chess/opponent.h"
#include "practice/practice_server.h"

using namespace Qt::StringLiterals;

namespace Chess {

static constexpr double FirstPause = 3;
static constexpr double PauseBetweenMatches = 25; // to leave, or to look at the last one again

static Rules rulesOf(const GameTable &table)
{
    const QString &game = table.setup.zone[1];
    if (game == u"chess")
        return Rules::Western;
    return game == u"xiangqi" ? Rules::Chinese : Rules::Hidden;
}

Game::Game(PracticeServer *server, GameTable &table)
    : m_server(server)
    , m_table(table)
    , m_options(table.setup.options)
    , m_match(rulesOf(table), m_options.handicap, server->random)
{
}

bool Game::isBot(int slot) const
{
    const Account *player = m_table.seats()[slot].account;
    return player && player->isBot;
}

void Game::joined(int)
{
    prepare(FirstPause);
}

void Game::left(int)
{
    prepare(FirstPause);
}

void Game::prepare(double pause)
{
    m_server->waitingRoom.tell(m_table);
    if (m_table.isPlaying())
        return;
    const Account *red = m_table.seats()[Red].account;
    const Account *black = m_table.seats()[Black].account;
    if (red && black && isBot(m_table.owner()) && !(red->isBot && black->isBot))
        wait(pause, [this] { start(); });
    else
        wait(pause, [this] { inviteOpponent(); });
}

// For who is alone and has not closed his table.
void Game::inviteOpponent()
{
    if (m_table.isKeptFree()) {
        wait(FirstPause, [this] { inviteOpponent(); });
        return;
    }
    const Account *red = m_table.seats()[Red].account;
    const Account *black = m_table.seats()[Black].account;
    const Account *alone = red ? red : black;
    if (!(red && black) && alone && !alone->isBot && m_table.password().isEmpty())
        m_table.sit(m_server->bots.newcomer());
}

// With what a pawn becomes on the last row, in the order in which players choose from.
static Move readMove(InMessage &message)
{
    static constexpr Kind promotions[] = {Kind::None, Kind::Queen, Kind::Rook, Kind::Bishop,
                                          Kind::Horse};
    Move move;
    move.from = std::int8_t(message.readByte());
    move.to = std::int8_t(message.readByte());
    const int choice = message.atEnd() ? 0 : message.readByte();
    if (choice > 0 && choice < int(std::size(promotions)))
        move.promotion = promotions[choice];
    return message.isOk() ? move : Move{-1, -1};
}

void Game::request(int slot, Session &session, Command command, InMessage &message)
{
    const Move move = command == "PLAY" ? readMove(message) : Move();
    const bool isRunning = m_table.isPlaying() && m_match.end() == End::Open;
    const QString obstacle = command == "START_MATCH" ? obstacleToStart(slot)
                             : !isRunning             ? u"Ván cờ chưa bắt đầu"_s
                             : command == "PLAY"      ? obstacleToMove(slot, move)
                                                      : QString();
    if (!obstacle.isEmpty()) {
        session.refuse(command, obstacle);
        return;
    }
    session.answer(Session::answerTo(command));
    if (command == "START_MATCH")
        start();
    else if (command == "PLAY")
        play(move);
    else if (command == "ASK_DRAW")
        offerDraw(Side(slot));
    else
        end(End::Surrender, opposite(Side(slot)));
}

QString Game::obstacleToMove(int slot, const Move &move) const
{
    return slot == m_match.turn() ? m_match.obstacle(move) : u"Chưa đến lượt của bạn"_s;
}

QString Game::obstacleToStart(int slot) const
{
    if (slot != m_table.owner())
        return u"Chỉ chủ bàn mới được bắt đầu ván cờ"_s;
    if (m_table.isPlaying())
        return u"Ván cờ đang diễn ra"_s;
    const bool isFull = m_table.seats()[Red].account && m_table.seats()[Black].account;
    return isFull ? QString() : u"Bàn chơi chưa đủ người"_s;
}

void Game::getUp(const Account &player, const QString &why)
{
    constexpr int Notice = -1;
    m_table.push(m_table.slotOf(player), OutMessage("KICK_PLAYER").writeByte(Notice).writeString(why));
    m_table.leave(player);
}

// Opponents have a bank; people who can't pay stand up.
bool Game::canAllPay()
{
    bool canAll = true;
    for (const int slot : {Red, Black}) {
        Account &player = *m_table.seats()[slot].account;
        if (player.chips >= m_table.setup.bet)
            continue;
        if (player.isBot) {
            m_server->accounts.credit(player, 100 * qint64(m_table.setup.bet));
            continue;
        }
        canAll = false;
        getUp(player, u"Bạn không đủ Gold để chơi tiếp ở bàn này"_s);
    }
    return canAll;
}

void Game::start()
{
    if (!canAllPay())
        return;
    m_match = nextStart ? Match(*nextStart)
                        : Match(m_match.board().rules, m_options.handicap, m_server->random);
    m_log.emplace(m_match.board().rules, m_table.seats()[Red].account->name,
                  m_table.seats()[Black].account->name);
    m_clocks[Red] = m_clocks[Black] = m_options.matchSeconds;
    m_offersDraw[Red] = m_offersDraw[Black] = false;
    m_table.beginMatch();
    m_server->waitingRoom.tell(m_table);
    giveTurn();
}

int Game::secondsLeft(Side side) const
{
    const bool runs = m_table.isPlaying() && side == m_match.turn();
    const double passed = runs ? m_server->timetable.now() - m_turnBegan : 0;
    return int(std::ceil(std::max(0.0, m_clocks[side] - passed)));
}

void Game::tellCheck() const
{
    if (m_match.isInCheck())
        m_table.push(OutMessage("HIGHLIGHT").writeByte(m_match.board().kingOf(m_match.turn())));
}

void Game::giveTurn()
{
    const Side side = m_match.turn();
    m_turnBegan = m_server->timetable.now();
    OutMessage news("SET_TURN");
    news.writeByte(side).writeShort(m_options.turnSeconds).writeShort(secondsLeft(side));
    m_table.push(news);
    tellCheck();
    if (isBot(side)) {
        think();
        return;
    }
    const double longest = m_options.turnSeconds > 0
                               ? std::min<double>(m_options.turnSeconds, m_clocks[side])
                               : m_clocks[side];
    wait(longest, [=, this] { end(End::Time, opposite(side)); });
}

void Game::think()
{
    const Side side = m_match.turn();
    const double pause = 0.8 + m_server->random.generateDouble();
    if (m_clocks[side] < pause) {
        wait(std::max(0.0, m_clocks[side]), [=, this] { end(End::Time, opposite(side)); });
        return;
    }
    wait(pause, [this] {
        const auto strength = Strength(m_table.setup.zone[2].toInt());
        play(choose(m_match.board(), m_match.moves(), strength, m_server->random.generate()));
    });
}

void Game::play(const Move &move)
{
    const Side side = m_match.turn();
    m_clocks[side] += m_options.addedSeconds - (m_server->timetable.now() - m_turnBegan);
    m_offersDraw[opposite(side)] = false; // he plays on
    const Match before = m_match;
    const Match::Step step = m_match.play(move);
    m_log->add(before, move, step);
    tellMove(move, step);
    constexpr double LandingTime = 1;
    if (m_match.end() == End::Open) {
        giveTurn();
        return;
    }
    tellCheck();
    wait(LandingTime, [this] { end(m_match.end(), m_match.winner()); });
}

void Game::offerDraw(Side side)
{
    constexpr double ThinkingTime = 1;
    constexpr int FirstMoves = 20;
    constexpr int HalfAPawn = 50;
    const Side other = opposite(side);
    m_offersDraw[side] = true;
    if (m_offersDraw[other]) {
        end(End::Agreed);
        return;
    }
    m_table.push(other, OutMessage("ASK_DRAW"));
    const bool isFair = m_match.count() >= FirstMoves
                        && advantage(m_match.board(), other) < HalfAPawn;
    if (isBot(other) && isFair)
        wait(ThinkingTime, [this] { end(End::Agreed); });
}

void Game::end(End end, Side winner)
{
    const Side loser = opposite(winner);
    const Account &player = *m_table.seats()[loser].account;
    // He hasn't made a single move, and would lose match after match.
    const bool hasSlept = end == End::Time && m_match.count() <= loser && !player.isBot;
    m_match.finish(end, winner);
    m_log->finish(m_match);
    m_server->chessRecords.add(m_table, *m_log);
    settle();
    m_log.reset();
    m_table.endMatch();
    if (hasSlept && m_table.slotOf(player) != GameTable::Watcher)
        getUp(player, u"Bạn bị mất ghế vì không đi nước nào"_s);
    prepare(PauseBetweenMatches);
}

void Game::settle()
{
    enum Place { First = 1, Draw, Last = 4 };
    const auto accountOf = [this](int slot) -> Account & { return *m_table.seats()[slot].account; };
    const Side winner = m_match.winner();
    const Side loser = opposite(winner);
    const qint64 stake =
        m_match.isDraw() ? 0 : std::min<qint64>(m_table.setup.bet, accountOf(loser).chips);
    if (stake > 0) {
        m_server->accounts.credit(accountOf(loser), -stake);
        m_server->accounts.credit(accountOf(winner), stake);
    }
    const QString &game = m_table.setup.zone[1];
    OutMessage news("GAMEOVER");
    news.writeByte(2);
    for (const int slot : {Red, Black}) {
        const qint64 result = slot == winner ? stake : -stake;
        const Place place = m_match.isDraw() ? Draw : slot == winner ? First : Last;
        news.writeByte(slot).writeByte(place).writeLong(result);
        m_server->matchRecords.add(accountOf(slot), game, m_table.setup.bet, result);
    }
    m_table.push(news.writeString({}));
    m_server->chessRatings.add(game, accountOf(Red), accountOf(Black),
                               m_match.isDraw() ? 0.5 : winner == Red);
}

// Only one thing is waited for at a time.
void Game::wait(double seconds, std::function<void()> action)
{
    m_server->timetable.after(seconds, &m_table, [=, this, step = ++m_step] {
        if (step == m_step)
            action();
    });
}

} // namespace Chess
