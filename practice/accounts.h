#pragma once

#include <QObject>
#include <QSet>
#include <QString>

#include <memory>
#include <vector>

class InMessage;
class PracticeServer;
class Session;

struct Account {
    qint64 id = 0;
    QString name;
    QString password; // empty when nobody can log in by name
    QString displayName;
    int avatar = 0;
    qint64 chips = 0;
    qint64 man = 0;
    QString phone;
    int vipPoints = 0;
    QSet<qint64> friends;
    QString key; // the guest's device, or the token of the social network
    bool isBot = false; // who plays without a client
    // Stands behind the bets of others. He can't spend it, but it is told as his until it is lost.
    qint64 pledged = 0;
    qint64 toldChips() const { return chips + pledged; }
};

// Who plays here.
class Accounts : public QObject {
public:
    explicit Accounts(PracticeServer *server);

    // Takes the fees and pays the rewards, so that no chip is lost or made. Nobody can find it.
    Account house;

    Account *find(const QString &name) const;
    Account *find(qint64 id) const;
    // Whose names hold this text, in the order in which they came.
    QList<const Account *> named(const QString &part) const;
    Account &add(const QString &name, const QString &password);
    // His client hears of it, and so do all at his table.
    void credit(Account &account, qint64 chips);
    // Made when it is first asked for, with a name of its kind.
    Account &ofKey(const QString &key, const QString &kind);

private:
    void tellProfile(Session &session, InMessage &request);
    void changePassword(Session &session, InMessage &request);
    void tellVipPoints(Session &session, InMessage &request) const;

    PracticeServer *m_server;
    std::vector<std::unique_ptr<Account>> m_accounts;
};
