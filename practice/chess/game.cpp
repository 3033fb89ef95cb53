#include "practice/chess/game.h"

#include "practice/chess/opponent.h"
#include "practice/practice_server.h"

using namespace Qt::StringLiterals;

namespace Chess {

static constexpr double FirstPause = 3;
static constexpr double PauseBetweenMatches = 10;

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
    if (red && black && isBot(m_table.owner()) && !(red->isBot && black->isBot)) {
        wait(pause, [this] { start(); });
    } else {
        wait(pause, [this] { inviteOpponent(); });
    }
}

// For who is alone and has not closed his table.
void Game::inviteOpponent()
{
    const Account *red = m_table.seats()[Red].account;
    const Account *black = m_table.seats()[Black].account;
    const Account *alone = red ? red : black;
    if (!(red && black) && alone && !alone->isBot && m_table.password().isEmpty())
        m_table.sit(m_server->bots.newcomer());
}

void Game::request(int slot, Session &session, Command command, InMessage &message)
{
    const bool isRunning = m_table.isPlaying() && m_match.end() == End::Open;
    const auto accept = [&] { session.answer(Session::answerTo(command)); };
    if (command == "START_MATCH") {
        if (const QString obstacle = obstacleToStart(slot); !obstacle.isEmpty()) {
            session.refuse(command, obstacle);
            return;
        }
        accept();
        start();
    } else if (!isRunning) {
        session.refuse(command, u"Ván cờ chưa bắt đầu"_s);
    } else if (command == "SURRENDER") {
        accept();
        end(End::Surrender, slot == Red ? Black : Red);
    } else if (command == "ASK_DRAW") {
        accept();
        offerDraw(slot);
    } else {
        static constexpr Kind promotions[] = {Kind::None, Kind::Queen, Kind::Rook, Kind::Bishop,
                                              Kind::Horse};
        Move move;
        move.from = std::int8_t(message.readByte());
        move.to = std::int8_t(message.readByte());
        const int choice = message.atEnd() ? 0 : message.readByte();
        if (choice > 0 && choice < int(std::size(promotions)))
            move.promotion = promotions[choice];
        const QString obstacle = !message.isOk()           ? u"Nước đi không hợp lệ"_s
                                 : slot != m_match.turn() ? u"Chưa đến lượt của bạn"_s
                                                          : m_match.obstacle(move);
        if (!obstacle.isEmpty()) {
            session.refuse(command, obstacle);
            return;
        }
        accept();
        play(move);
    }
}

QString Game::obstacleToStart(int slot) const
{
    if (slot != m_table.owner())
        return u"Chỉ chủ bàn được bắt đầu ván cờ"_s;
    if (m_table.isPlaying())
        return u"Ván cờ đang diễn ra"_s;
    const bool isFull = m_table.seats()[Red].account && m_table.seats()[Black].account;
    return isFull ? QString() : u"Bàn chơi chưa đủ người"_s;
}

// Opponents have a bank; people who can't pay stand up.
bool Game::canAllPay()
{
    constexpr int Notice = -1;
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
        m_table.push(slot, OutMessage("KICK_PLAYER")
                               .writeByte(Notice)
                               .writeString(u"Bạn không đủ Gold để chơi tiếp ở bàn này"_s));
        m_table.leave(player);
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

void Game::giveTurn()
{
    const Side side = m_match.turn();
    m_turnBegan = m_server->timetable.now();
    OutMessage turn("SET_TURN");
    m_table.push(turn.writeByte(side).writeShort(m_options.turnSeconds).writeShort(secondsLeft(side)));
    if (m_match.isInCheck())
        m_table.push(OutMessage("HIGHLIGHT").writeByte(m_match.board().kingOf(side)));
    if (isBot(side)) {
        think();
        return;
    }
    const double longest = m_options.turnSeconds > 0
                               ? std::min<double>(m_options.turnSeconds, m_clocks[side])
                               : m_clocks[side];
    wait(longest, [=, this] { end(End::Time, side == Red ? Black : Red); });
}

void Game::think()
{
    wait(0.8 + m_server->random.generateDouble(), [this] {
        const auto strength = Strength(m_table.setup.zone[2].toInt());
        play(choose(m_match.board(), m_match.moves(), strength, m_server->random.generate()));
    });
}

void Game::play(const Move &move)
{
    const Side side = m_match.turn();
    m_clocks[side] += m_options.addedSeconds - (m_server->timetable.now() - m_turnBegan);
    m_offersDraw[side == Red ? Black : Red] = false; // he plays on
    const Match before = m_match;
    const Match::Step step = m_match.play(move);
    m_log->add(before, move, step);
    tellMove(move, step);
    constexpr double LandingTime = 1;
    if (m_match.end() == End::Open)
        giveTurn();
    else
        wait(LandingTime, [this] { end(m_match.end(), m_match.winner()); });
}

void Game::tellMove(const Move &move, const Match::Step &step) const
{
    const bool isWestern = m_match.board().rules == Rules::Western;
    const Side mover = m_match.turn() == Red ? Black : Red;
    m_table.pushToEach([&](int slot) {
        OutMessage news("MOVE");
        news.writeByte(move.from).writeByte(move.to);
        if (isWestern)
            return news;
        QList<Match::Reveal> reveals;
        if (step.mover.id)
            reveals << step.mover;
        if (step.victim.id && slot == mover) // the others never learn it
            reveals << step.victim;
        news.writeByte(int(reveals.size()));
        for (const Match::Reveal &reveal : std::as_const(reveals))
            news.writeByte(reveal.id).writeByte(reveal.code);
        return news;
    });
    if (move.promotion != Kind::None) {
        const Man &man = m_match.board().men[move.to];
        m_table.push(OutMessage("CHANGE_PIECE").writeByte(man.id).writeByte(man.code));
    }
}

void Game::offerDraw(int slot)
{
    constexpr double ThinkingTime = 1;
    constexpr int FirstMoves = 20;
    const int other = slot == Red ? Black : Red;
    m_offersDraw[slot] = true;
    if (m_offersDraw[other]) {
        end(End::Agreed);
        return;
    }
    m_table.push(other, OutMessage("ASK_DRAW"));
    if (!isBot(other) || m_match.count() < FirstMoves)
        return;
    m_server->timetable.after(ThinkingTime, &m_table, [=, this, count = m_match.count()] {
        const bool stands = m_offersDraw[slot] && m_match.end() == End::Open && m_table.isPlaying();
        if (stands && count <= m_match.count() && advantage(m_match.board(), Side(other)) <= 0)
            end(End::Agreed);
    });
}

void Game::end(End end, Side winner)
{
    m_match.finish(end, winner);
    m_log->finish(m_match);
    m_server->chessRecords.add(m_table, *m_log);
    settle();
    m_log.reset();
    m_table.endMatch();
    prepare(PauseBetweenMatches);
}

void Game::settle()
{
    enum Place { First = 1, Draw, Last = 4 };
    const auto accountOf = [this](int slot) -> Account & { return *m_table.seats()[slot].account; };
    const Side winner = m_match.winner();
    const Side loser = winner == Red ? Black : Red;
    const qint64 stake =
        m_match.isDraw() ? 0 : std::min<qint64>(m_table.setup.bet, accountOf(loser).chips);
    if (stake > 0) {
        m_server->accounts.credit(accountOf(loser), -stake);
        m_server->accounts.credit(accountOf(winner), stake);
    }
    OutMessage news("GAMEOVER");
    news.writeByte(2);
    for (const int slot : {Red, Black}) {
        const qint64 result = slot == winner ? stake : -stake;
        const Place place = m_match.isDraw() ? Draw : slot == winner ? First : Last;
        news.writeByte(slot).writeByte(place).writeLong(result);
        m_server->matchRecords.add(accountOf(slot), m_table.setup.zone[1], m_table.setup.bet, result);
    }
    m_table.push(news.writeString({}));
}

void Game::writeTurn(OutMessage &answer) const
{
    const Side side = m_match.turn();
    if (!m_table.isPlaying()) {
        answer.writeByte(GameTable::Watcher).writeShort(0).writeShort(0);
        return;
    }
    const int passed = int(m_server->timetable.now() - m_turnBegan);
    const int turnLeft = m_options.turnSeconds > 0 ? std::max(1, m_options.turnSeconds - passed) : -1;
    answer.writeByte(side).writeShort(turnLeft).writeShort(secondsLeft(side));
}

void Game::writeBoard(OutMessage &answer, int slot) const
{
    writeMen(answer, slot);
    if (m_match.board().rules != Rules::Western) {
        QList<int> marked; // whom he has taken covered; who watches sees all of them
        for (const Match::Taken &man : m_match.taken()) {
            if (man.wasCovered && (slot == GameTable::Watcher || (man.id > 0) != (slot == Red)))
                marked << man.id;
        }
        answer.writeByte(0).writeByte(int(marked.size()));
        for (const int id : std::as_const(marked))
            answer.writeByte(id);
    }
    answer.writeByte(m_match.last().from).writeByte(m_match.last().to);
}

void Game::writeMen(OutMessage &answer, int viewer) const
{
    const Board &board = m_match.board();
    const auto count = std::count_if(board.men.begin(), board.men.end(),
                                     [](const Man &man) { return man.id; });
    answer.writeByte(int(count + m_match.taken().size()));
    for (int square = 0; square < board.squares(); ++square) {
        const Man &man = board.men[square];
        if (man.id)
            answer.writeByte(man.id).writeByte(man.code).writeByte(square).writeByte(!man.isCovered);
    }
    for (const Match::Taken &man : m_match.taken()) {
        const bool isOpen = !man.wasCovered || (viewer >= 0 && (man.id > 0) != (viewer == Red));
        answer.writeByte(man.id).writeByte(isOpen ? man.code : man.id).writeByte(-1);
        answer.writeByte(isOpen);
    }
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
