#include "practice/game_table.h"

#include "practice/practice_server.h"

GameTable::GameTable(PracticeServer *server, const Setup &setup)
    : setup(setup), m_server(server), m_seats(setup.seats)
{
}

int GameTable::find(const Account *account) const
{
    const auto seat = std::find_if(m_seats.begin(), m_seats.end(),
                                   [=](const Seat &seat) { return seat.account == account; });
    return seat == m_seats.end() ? Watcher : int(seat - m_seats.begin());
}

int GameTable::slotOf(const Account &account) const
{
    return holdsSeatOf(account) ? Watcher : find(&account);
}

bool GameTable::hasPlayer(const Account &account) const
{
    return find(&account) != Watcher || m_waiting.contains(&account);
}

bool GameTable::holdsSeatOf(const Account &account) const
{
    const int slot = find(&account);
    return slot != Watcher && m_seats[slot].isAway;
}

int GameTable::seatsTakenFor(const Account &account) const
{
    const auto taken = std::count_if(m_seats.begin(), m_seats.end(),
                                     [](const Seat &seat) { return seat.account; });
    return int(taken + m_waiting.size()) - holdsSeatOf(account);
}

bool GameTable::isDeserted() const
{
    const auto isPerson = [](const Seat &seat) { return seat.account && !seat.account->isBot; };
    const auto watches = [this](const Session *session) { return session->table == setup.id; };
    return std::none_of(m_seats.begin(), m_seats.end(), isPerson)
           && std::none_of(m_server->sessions().begin(), m_server->sessions().end(), watches);
}

bool GameTable::sit(Account &account, int slot)
{
    m_standingUp.removeOne(&account);
    if (holdsSeatOf(account))
        take(find(&account), account);
    else if (hasPlayer(account))
        return true;
    else if (!hasRoomFor(account))
        return false;
    else if (m_isPlaying)
        m_waiting << &account;
    else
        take(slot != Watcher && !m_seats[slot].account ? slot : freeSlot(), account);
    return true;
}

// For people, those who play without a client make room.
bool GameTable::hasRoomFor(const Account &account) const
{
    const auto stays = [&](const Account *other) {
        return other && (account.isBot || !other->isBot);
    };
    const auto seated = std::count_if(m_seats.begin(), m_seats.end(),
                                      [=](const Seat &seat) { return stays(seat.account); });
    return seated + std::count_if(m_waiting.begin(), m_waiting.end(), stays) < m_seats.size();
}

int GameTable::freeSlot()
{
    if (find(nullptr) == Watcher) {
        leave(*std::find_if(m_seats.begin(), m_seats.end(), [](const Seat &seat) {
                   return seat.account->isBot;
               })->account);
    }
    return find(nullptr);
}

void GameTable::keepFree(double seconds)
{
    m_freeUntil = std::max(m_freeUntil, m_server->timetable.now() + seconds);
}

bool GameTable::isKeptFree() const
{
    return m_server->timetable.now() < m_freeUntil;
}

void GameTable::take(int slot, Account &account)
{
    m_seats[slot] = {&account, false, m_seats[slot].state};
    if (m_owner == Watcher)
        m_owner = slot;
    tellSeat(slot);
    if (game)
        game->joined(slot);
}

void GameTable::leave(const Account &account)
{
    m_waiting.removeOne(&account);
    const int slot = slotOf(account);
    if (slot == Watcher)
        return;
    m_seats[slot].isAway = m_isPlaying;
    if (!m_isPlaying)
        free(slot);
    if (game)
        game->left(slot);
}

void GameTable::standUp(const Account &account)
{
    if (m_isPlaying && slotOf(account) != Watcher && game && game->isBoardGame())
        m_standingUp << &account;
    else
        leave(account);
}

void GameTable::free(int slot)
{
    m_seats[slot] = {};
    if (slot == m_owner) {
        const auto next = std::find_if(m_seats.begin(), m_seats.end(),
                                       [](const Seat &seat) { return seat.account; });
        setOwner(next == m_seats.end() ? Watcher : int(next - m_seats.begin()));
    }
    tellSeat(slot);
}

void GameTable::setOwner(int slot)
{
    m_owner = slot;
    push(OutMessage("OWNER_CHANGED").writeByte(slot));
}

void GameTable::beginMatch()
{
    m_isPlaying = true;
    m_turn = Watcher;
    m_turnSeconds = 0;
    pushToEach([this](int slot) {
        OutMessage news("START_MATCH");
        news.writeByte(0); // nobody has points from a match before
        game->writeBoard(news, slot);
        return news;
    });
}

void GameTable::endMatch()
{
    m_isPlaying = false;
    m_turn = Watcher;
    m_turnSeconds = 0;
    const QList<const Account *> standingUp = std::exchange(m_standingUp, {});
    for (int slot = 0; slot < m_seats.size(); ++slot) {
        if (m_seats[slot].isAway || standingUp.contains(m_seats[slot].account))
            free(slot);
    }
    for (Account *account : std::exchange(m_waiting, {}))
        sit(*account);
}

void GameTable::push(const OutMessage &news) const
{
    pushToEach([&](int) { return news; });
}

void GameTable::pushToEach(const std::function<OutMessage(int)> &newsFor) const
{
    for (Session *session : m_server->sessions()) {
        if (session->table == setup.id)
            session->push(newsFor(slotOf(*session->account)));
    }
}

void GameTable::push(int slot, const OutMessage &news) const
{
    const Seat &seat = m_seats[slot];
    Session *session = seat.account && !seat.isAway ? m_server->sessionOf(*seat.account) : nullptr;
    if (session)
        session->push(news);
}

void GameTable::setTurn(int slot, int seconds)
{
    m_turn = slot;
    m_turnSeconds = seconds;
    m_turnBegan = m_server->timetable.now();
    push(OutMessage("SET_TURN").writeByte(slot).writeShort(seconds).writeShort(0));
}

int GameTable::secondsOfTurn() const
{
    return m_turnSeconds <= 0 ? 0 : int(m_server->timetable.now() - m_turnBegan);
}

void GameTable::tellCountdown(Session &session) const
{
    const int left = m_turnSeconds - secondsOfTurn();
    if (m_turn == Start && left > 0)
        session.push(OutMessage("SET_TURN").writeByte(Start).writeShort(left).writeShort(0));
}

void GameTable::enterState(int slot, int state)
{
    m_seats[slot].state = state;
    push(slot, OutMessage("ENTER_STATE").writeByte(state));
}

int GameTable::levelOf(const Account &player) const
{
    return game ? game->level(player) : 0;
}

void GameTable::tellSeat(int slot) const
{
    const Account nobody;
    const Account &player = m_seats[slot].account ? *m_seats[slot].account : nobody;
    push(OutMessage("SLOT_IN_TABLE_CHANGED")
             .writeAscii(player.name)
             .writeByte(slot)
             .writeLong(player.toldChips())
             .writeLong(0)
             .writeByte(levelOf(player))
             .writeShort(player.avatar)
             .writeAscii({})
             .writeByte(0)
             .writeByte(slot == m_owner)
             .writeLong(player.id)
             .writeLong(player.man));
}

void GameTable::writeData(OutMessage &answer, const Account &reader) const
{
    const int ownSlot = slotOf(reader);
    if (game)
        game->writeStates(answer);
    else
        answer.writeByte(0).writeByte(0);

    answer.writeByte(ownSlot).writeByte(m_isPlaying);
    answer.writeByte(int(std::count_if(m_seats.begin(), m_seats.end(),
                                       [](const Seat &seat) { return seat.account; })));
    for (int slot = 0; slot < m_seats.size(); ++slot) {
        const Account *player = m_seats[slot].account;
        if (!player)
            continue;
        answer.writeByte(slot).writeLong(player->id).writeAscii(player->name);
        answer.writeShort(player->avatar).writeAscii({}).writeByte(0);
        answer.writeLong(player->toldChips()).writeLong(player->man).writeLong(0);
        answer.writeByte(levelOf(*player)).writeByte(slot == m_owner);
    }
    using Clock = GameRules::Clock;
    const Clock clock = game ? game->clock() : Clock::LengthAndPassed;
    const int passed = secondsOfTurn();
    if (game && game->isBoardGame())
        game->writeTurn(answer);
    else if (m_turn == Watcher && clock == Clock::Left)
        answer.writeByte(m_turn).writeShort(m_turnSeconds - passed).writeShort(0);
    else if (clock == Clock::LeftAndLength)
        answer.writeByte(m_turn).writeShort(m_turnSeconds - passed).writeShort(m_turnSeconds);
    else
        answer.writeByte(m_turn).writeShort(m_turnSeconds).writeShort(passed);
    answer.writeByte(ownSlot < 0 ? 0 : m_seats[ownSlot].state);

    answer.writeByte(0); // nobody has points from a match before
    if (game && (m_isPlaying || game->keepsBoard()))
        game->writeBoard(answer, ownSlot);
    else
        answer.writeByte(0);
}
