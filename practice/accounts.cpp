#include "practice/accounts.h"

#include "practice/practice_server.h"

static constexpr qint64 StartingChips = 500'000;
static constexpr qint64 StartingMan = 100;

Accounts::Accounts(PracticeServer *server) : m_server(server)
{
    for (const char *name : {"demo", "lan", "minh"})
        add(QString::fromLatin1(name), QStringLiteral("123456"));

    server->on("PLAYER_PROFILE", [this](Session &session, InMessage &m) { tellProfile(session, m); });
    server->on("CHANGE_PASSWORD", [this](Session &s, InMessage &m) { changePassword(s, m); });
    server->on("CASH_OUT.GET_PLAYER_VIP_POINT",
               [this](Session &session, InMessage &m) { tellVipPoints(session, m); });
}

Account *Accounts::find(const QString &name) const
{
    const auto found = std::find_if(m_accounts.begin(), m_accounts.end(), [&](const auto &account) {
        return account->name.compare(name, Qt::CaseInsensitive) == 0;
    });
    return found == m_accounts.end() ? nullptr : found->get();
}

Account *Accounts::find(qint64 id) const
{
    const auto found = std::find_if(m_accounts.begin(), m_accounts.end(),
                                    [=](const auto &account) { return account->id == id; });
    return found == m_accounts.end() ? nullptr : found->get();
}

QList<const Account *> Accounts::named(const QString &part) const
{
    QList<const Account *> found;
    for (const auto &account : m_accounts) {
        if (account->name.contains(part, Qt::CaseInsensitive))
            found << account.get();
    }
    return found;
}

Account &Accounts::add(const QString &name, const QString &password)
{
    const int number = int(m_accounts.size()) + 1;
    m_accounts.push_back(std::make_unique<Account>(
        Account{1000 + number, name, password, name, 1000 + number, StartingChips, StartingMan, {}, 0, {}, {}}));
    return *m_accounts.back();
}

void Accounts::credit(Account &account, qint64 chips)
{
    constexpr int OwnAccount = -1; // no seat at a table
    account.chips += chips;
    const auto news = [&](int slot) {
        return OutMessage("BALANCE_CHANGED")
            .writeByte(slot)
            .writeLong(account.toldChips())
            .writeLong(account.man);
    };
    if (Session *session = m_server->sessionOf(account))
        session->push(news(OwnAccount));
    const GameTable *table = m_server->tables.tableOf(account);
    if (const int slot = table ? table->slotOf(account) : GameTable::Watcher; slot != GameTable::Watcher)
        table->push(news(slot));
}

Account &Accounts::ofKey(const QString &key, const QString &kind)
{
    const auto found = std::find_if(m_accounts.begin(), m_accounts.end(),
                                    [&](const auto &account) { return account->key == key; });
    if (found != m_accounts.end())
        return **found;
    Account &account = add(kind + QString::number(m_accounts.size()), {});
    account.key = key;
    return account;
}

void Accounts::tellProfile(Session &session, InMessage &request)
{
    const Account *player = find(request.readLong());
    if (!player) {
        session.refuse("PLAYER_PROFILE", QStringLiteral("Không tìm thấy người chơi"));
        return;
    }
    OutMessage answer = Session::answerTo("PLAYER_PROFILE");
    answer.writeAscii(player->name).writeString(player->displayName).writeAscii({});
    answer.writeByte(0).writeAscii({}).writeString({});
    answer.writeLong(player->toldChips()).writeLong(player->man).writeAscii(player->phone);
    answer.writeAscii({}).writeAscii({}).writeAscii({}); // rank and titles, which nobody has yet
    answer.writeByte(0).writeAscii({}).writeString({}).writeAscii({}).writeString({}).writeLong(0);
    answer.writeByte(0).writeByte(0);
    m_server->chessRatings.write(answer, *player);
    answer.writeByte(session.account->friends.contains(player->id));
    m_server->chessRatings.writeAchievements(answer, *player);
    session.answer(answer);
}

void Accounts::changePassword(Session &session, InMessage &request)
{
    constexpr int Shortest = 6;
    const QString current = request.readString();
    const QString replacement = request.readString();
    QString &password = session.account->password;
    if (!request.isOk() || password.isEmpty() || current != password) {
        session.refuse("CHANGE_PASSWORD", QStringLiteral("Mật khẩu cũ không đúng"));
    } else if (replacement.size() < Shortest) {
        session.refuse("CHANGE_PASSWORD", QStringLiteral("Mật khẩu phải dài tối thiểu 6 ký tự"));
    } else {
        password = replacement;
        session.answer(Session::answerTo("CHANGE_PASSWORD"));
    }
}

void Accounts::tellVipPoints(Session &session, InMessage &request) const
{
    const Account *player = find(request.readString());
    if (player != session.account) {
        session.refuse("CASH_OUT.GET_PLAYER_VIP_POINT", QStringLiteral("Không tìm thấy người chơi"));
        return;
    }
    session.answer(Session::answerTo("CASH_OUT.GET_PLAYER_VIP_POINT")
                       .writeString({})
                       .writeInt(player->vipPoints)
                       .writeInt(0));
}
