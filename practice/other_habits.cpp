#include "practice/other_habits.h"

#include "practice/practice_server.h"

using namespace Qt::StringLiterals;

static bool isOneOf(std::initializer_list<Command> commands, Command command)
{
    return std::find(commands.begin(), commands.end(), command) != commands.end();
}

// A push, the next turn or the next state shows what has become of them.
static bool isShownByPush(Command request)
{
    return isOneOf({"FIRE_CARD", "PASS_TURN", "TAKE", "EAT", "REMOVE", "DROP_BAND",
                    "DROP_AVAILABLE_BAND", "SEND_CARD", "SUBMIT", "HIT", "STAY", "FOLD", "CHECK",
                    "CALL", "RAISE", "OPEN", "BET", "UNBET", "SELL_GATE", "BUY_GATE", "PLAY",
                    "START_MATCH", "SURRENDER", "PM.CREATE"},
                   request);
}

// Nobody reads their answer, or nobody but this server knows them.
static bool isNeverAnswered(Command request)
{
    return isOneOf({"TAIXIU.EXIT", "CHAT.SUBS", "RECHARGE_BY_SC_EX", "TLMN.BAIDEP", "MAUBINH.BAIDEP",
                    "PHOM.BAIDEP", "BAIDEP.THELE"},
                   request);
}

void OtherHabits::hear(Command command, InMessage request)
{
    if (command != "PM.CREATE")
        return;
    const Account *reader = m_session.server().accounts.find(request.readAscii());
    m_letter = {reader ? reader->id : 0, request.readString()};
}

QList<OutMessage> OtherHabits::inPlaceOfAnswer(const OutMessage &answer)
{
    const Command command = answer.command();
    const bool isAccepted = answer.toBytes() == Session::answerTo(command).toBytes();
    if (command == "GET_TABLE_DATA_EX") {
        m_deal.clear(); // it is in there
        m_hands.clear();
    }
    if (!isAccepted)
        return {answer};

    QList<OutMessage> messages;
    const bool isLeftToPush = isShownByPush(command) && !m_answersNext.remove(command.code());
    if (isLeftToPush)
        m_answersNext.insert(command.code());
    else if (isOneOf({"FOLD", "CHECK"}, command))
        m_late = {answer}; // it reads like the same move of another player
    else if (!isNeverAnswered(command))
        messages << OutMessage(answer).writeString(u"OK"_s).writeLong(QDateTime::currentMSecsSinceEpoch());
    if (command == "PM.CREATE") { // as his partner sees it
        messages << OutMessage(command).writeLong(m_letter.partner).writeAscii(m_session.account->name)
                        .writeString(m_letter.text.simplified());
    }
    return messages;
}

QString OtherHabits::game() const
{
    const GameTable *table = m_session.server().tables.find(m_session.table);
    return table ? table->setup.zone[1] : QString();
}

// Clients know who sits there, and that all get the same number of cards.
static OutMessage ownCardsOf(const OutMessage &start)
{
    InMessage message(start.toBytes());
    OutMessage own("START_MATCH");
    own.writeByte(message.readByte()); // nobody has points from a match before
    for (int seats = message.readByte(); seats > 0; --seats) {
        const int slot = message.readByte();
        QList<std::pair<int, QList<int>>> lines;
        for (int left = message.readByte(); left > 0; --left) {
            const int line = message.readByte();
            if (message.readByte() < 0)
                lines << std::pair(line, message.readByteList());
        }
        if (lines.isEmpty() || lines.first().second.isEmpty())
            continue;
        own.writeByte(1).writeByte(slot).writeByte(int(lines.size()));
        for (const auto &[line, cards] : std::as_const(lines))
            own.writeByte(line).writeByte(-1).writeByteList(cards);
        return own;
    }
    return own.writeByte(0); // he watches
}

// The first byte of these says nothing.
static OutMessage withAnotherStart(const OutMessage &push)
{
    constexpr int Start = 3; // behind the command and that byte
    if (!isOneOf({"TAIXIU.PREPARE", "TAIXIU.START", "TAIXIU.SELL_GATE", "TAIXIU.UPDATE_POT",
                  "TAIXIU.REFUND", "TAIXIU.SHOW_RESULT", "TAIXIU.DIVIDE_CHIP", "TAIXIU.GAMEOVER",
                  "BAUCUA.PREPARE", "BAUCUA.START", "BAUCUA.COMPLETED", "BAUCUA.UPDATE_POT",
                  "BAUCUA.SHOW_RESULT", "BAUCUA.DIVIDE_CHIP", "BAUCUA.GAMEOVER", "CAOTHAP.END_GAME",
                  "MINIGAME.POT_CHANGED", "GAME.EXIT"},
                 push.command()))
        return push;
    OutMessage other(push.command());
    other.writeByte(1);
    for (const char byte : push.toBytes().sliced(Start))
        other.writeByte(byte);
    return other;
}

QList<OutMessage> OtherHabits::inPlaceOfPush(const OutMessage &push)
{
    QList<OutMessage> pushes = inAnotherOrder(push);
    for (OutMessage &one : pushes)
        one = longer(one);
    return pushes;
}

// With a field that its clients don't know yet, unless they read on to the end.
OutMessage OtherHabits::longer(OutMessage push) const
{
    const bool isListed = push.command() == "START_MATCH" && QStringList{u"xito"_s, u"poker"_s}.contains(game());
    constexpr int Countdown = 5; // a turn without the last of its fields
    const bool isShort = push.command() == "SET_TURN" && push.toBytes().size() == Countdown;
    return isListed || isShort ? push : push.writeInt(7);
}

QList<OutMessage> OtherHabits::inAnotherOrder(const OutMessage &usual)
{
    const OutMessage push = withAnotherStart(usual);
    const Command command = push.command();
    const QString game = this->game();
    if (command == "START_MATCH" && !game.isEmpty() && game != u"xocdia") { // there it begins the phases
        const bool isShort = QStringList{u"0"_s, u"1"_s, u"maubinh"_s}.contains(game);
        m_deal = {isShort ? ownCardsOf(push) : push};
        return {};
    }
    if (command == "ENTER_STATE" && game == u"xocdia") { // its time is told before it
        m_deal = {push};
        return {};
    }
    QList<OutMessage> news{push};
    if (tellsHowThingsStand(push))
        news << push;
    if (command == "CHAT.MSG") {
        InMessage line(push.toBytes());
        line.readByte();
        const QString name = line.readAscii();
        constexpr int ForEverybody = 0;
        news << OutMessage("BROADCAST").writeAscii(name).writeString(line.readString()).writeAscii({})
                    .writeByte(ForEverybody);
    }
    if (command == "SHOW_PLAYER_CARD" && game != u"maubinh") { // there they are compared before it ends
        m_hands << news;
        return {};
    }
    if (command == "GAMEOVER")
        news << std::exchange(m_hands, {});
    if (command == "SET_TURN")
        news << std::exchange(m_late, {});
    const bool isAtBoard = Tables::isChess(game) && command == "MOVE"; // there the turn comes first
    if (m_deal.isEmpty() && !isAtBoard)
        return news;
    if (command == "SET_TURN")
        return news + std::exchange(m_deal, {});
    if (command == "MOVE") { // a card that its player takes at once
        m_deal << news;
        return {};
    }
    if (isOneOf({"SHOW_PLAYER_CARD", "SET_PLAYER_ATTR", "DEAL", "HIGHLIGHT", "CHANGE_PIECE", "GAMEOVER"},
                command))
        return std::exchange(m_deal, {}) + news; // it ends before anybody has a turn
    return news;
}

// Whoever hears it twice knows no more than before. What comes on top of something must come once.
bool OtherHabits::tellsHowThingsStand(const OutMessage &push) const
{
    constexpr int Hidden = 52;
    InMessage message(push.toBytes());
    const Command command = push.command();
    if (command == "TAKE_CARD") {
        message.readByte(); // whose it is
        return message.readByte() != Hidden;
    }
    if (command == "MOVE") {
        if (Tables::isChess(game()))
            return true;
        // At Chan there are four of each card.
        if (!QStringList{u"0"_s, u"1"_s, u"xito"_s, u"blackjack"_s}.contains(game()))
            return false;
        const QList<int> cards = message.readByteList();
        return !cards.isEmpty() && !cards.contains(Hidden);
    }
    if (command == "SET_PLAYER_ATTR") {
        message.readByte(); // whose
        return QStringList{u"done"_s, u"sell_gate"_s, u"buy_gate"_s}.contains(message.readAscii());
    }
    return isOneOf({"SET_TURN", "ENTER_STATE", "OWNER_CHANGED", "SLOT_IN_TABLE_CHANGED",
                    "BALANCE_CHANGED", "TABLE_IN_ROOM_CHANGED", "SHOW_PLAYER_CARD", "DEAL", "SET_CARDS",
                    "CLEAR_CARDS", "RAISE", "CHECK", "FOLD", "HIGHLIGHT", "CHANGE_PIECE", "PM.UNREAD",
                    "MINIGAME.POT_CHANGED", "TAIXIU.PREPARE", "TAIXIU.START", "TAIXIU.SELL_GATE",
                    "TAIXIU.UPDATE_POT", "TAIXIU.REFUND", "TAIXIU.SHOW_RESULT", "TAIXIU.GAMEOVER",
                    "BAUCUA.PREPARE", "BAUCUA.START", "BAUCUA.COMPLETED", "BAUCUA.UPDATE_POT",
                    "BAUCUA.SHOW_RESULT", "BAUCUA.DIVIDE_CHIP", "BAUCUA.GAMEOVER"},
                   command);
}
