/*
 * Fills the server with computer players: two who chat, answer mail and can be invited, and a
 * growing list of others for the tables. The constructor makes the accounts, starts the talk and
 * seats the others; after that, delayed calls on the timetable and the signal for written mail
 * keep the two talkers going. Accounts are held by pointer and reference, so they must stay where
 * they are once added.
 */
#include "practice/bots.h"

#include "practice/games.h"
#include "practice/practice_server.h"

static const char *const talk[] = {
    "Chào cả nhà, chúc mọi người một ngày vui vẻ!",
    "Có ai làm ván Phỏm không?",
    "Vừa ăn được ván Mậu Binh, vui ghê :)",
    "Đợi mình pha ly cà phê rồi chơi tiếp nhé",
    "Hôm nay bàn nào cũng đông vui quá",
    "Thua keo này ta bày keo khác, cố lên!",
    "Ai mới chơi thì cứ hỏi, mình chỉ cho nha",
    "Trời mưa thế này ngồi đánh cờ là nhất",
};

// The server's accounts, mail, chat rooms, timetable and tables are used right here, so they must
// exist before the bots do.
Bots::Bots(PracticeServer *server)
    : m_server(server)
    , m_bots{&server->accounts.add(QStringLiteral("thuytien"), {}),
             &server->accounts.add(QStringLiteral("bacnam"), {})}
{
    for (Account *bot : m_bots)
        bot->isBot = true;
    // Only mail to a bot is answered, so a bot's reply to a person doesn't set off another one.
    connect(&server->privateMail, &PrivateMail::written, this,
            [this](const Account &from, const Account &to) {
                if (to.isBot)
                    answer(to, from);
            });
    for (int turn = 0; turn < 4; ++turn)
        server->chatRooms.say(m_bots[turn % 2]->name, QString::fromUtf8(talk[turn]));
    chat(4);
    sitDown();
}

void Bots::greet(const Account &player)
{
    // Remembered in memory only, by the player's id.
    if (m_greeted.contains(player.id))
        return;
    m_greeted << player.id;
    PrivateMail &mail = m_server->privateMail;
    mail.notify(player, QStringLiteral("Chào mừng bạn đến với Vantaro! Chạm “?” trong mỗi game để xem luật "
                                       "chơi. Tặng bạn giftcode: %1.")
                            .arg(m_server->recharges.giftCodes().join(QStringLiteral(", "))));
    mail.write(*m_bots[1], player, QStringLiteral("Tối nay nhớ vào sảnh, có nhiều bàn vui lắm!"));
    mail.write(*m_bots[0], player, QStringLiteral("Chào bạn mới! Cần gì cứ nhắn mình nhé."));
}

Account &Bots::add()
{
    static const char *const names[] = {"hoang", "thuy",  "tuan", "ngoc", "dung", "trang",
                                        "phong", "huong", "quan", "linh", "khoa", "mai"};
    const qsizetype count = m_players.size();
    // The number grows with the list, so names don't repeat among these bots: the first is
    // hoang10, the thirteenth hoang22.
    const QString name = QString::fromLatin1(names[count % std::size(names)]);
    Account &bot = m_server->accounts.add(name + QString::number(10 + count), {});
    bot.isBot = true;
    m_players << &bot;
    return bot;
}

Account &Bots::newcomer()
{
    const auto isFree = [this](const Account *bot) { return !m_server->tables.tableOf(*bot); };
    // Whoever played last is asked last: he may have been sent away a moment ago.
    while (std::count_if(m_players.begin(), m_players.end(), isFree) < 2)
        add();
    // At least two are free by now, so the search always finds one. Only the pointer moves in the
    // list, and references to the account stay valid.
    const auto first = std::find_if(m_players.begin(), m_players.end(), isFree);
    m_players.move(first - m_players.begin(), m_players.size() - 1);
    return *m_players.last();
}

// Three at each table, which leaves a seat for the player. At a board it is one, who is red at one
// table and black at the next.
void Bots::sitDown()
{
    for (const TableGame &game : tableGames()) {
        const bool isChess = Tables::isChess(game.code);
        for (int level = 0; level < (isChess ? 12 : 8); ++level) {
            GameTable &table = m_server->tables.open(game.code, level);
            for (int i = 0; i < (isChess ? 1 : 3); ++i)
                table.sit(add(), isChess ? level % 2 : GameTable::Watcher);
        }
    }
}

QList<const Account *> Bots::idle() const
{
    QList<const Account *> idle;
    std::copy_if(m_bots.begin(), m_bots.end(), std::back_inserter(idle),
                 [this](const Account *bot) { return !m_server->tables.tableOf(*bot); });
    return idle;
}

void Bots::accept(Account &bot, int table)
{
    constexpr double ThinkingTime = 2;
    m_server->timetable.after(ThinkingTime, this, [=, &bot, this] {
        // Looked up after the delay by number, because meanwhile the table may have gone or the
        // bot may have sat down elsewhere.
        GameTable *place = m_server->tables.find(table);
        if (place && !m_server->tables.tableOf(bot))
            place->sit(bot);
    });
}

void Bots::chat(int turn)
{
    constexpr double Pause = 40;
    // Each call sets up the next one. Eight lines and two speakers mean that a line always comes
    // from the same bot, again after 320 seconds.
    m_server->timetable.after(Pause, this, [=, this] {
        m_server->chatRooms.say(m_bots[turn % 2]->name,
                                QString::fromUtf8(talk[turn % std::size(talk)]));
        chat(turn + 1);
    });
}

void Bots::answer(const Account &bot, const Account &player)
{
    constexpr double ThinkingTime = 2;
    // Both accounts are captured by reference, not copied, and must outlive the delay.
    m_server->timetable.after(ThinkingTime, this, [=, &bot, &player, this] {
        m_server->privateMail.write(bot, player,
                                    QStringLiteral("Cảm ơn bạn đã nhắn, lát nữa chơi một ván nhé!"));
    });
}
