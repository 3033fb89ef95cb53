#pragma once

#include "net/server_connection.h"

#include <QtQml/qqmlregistration.h>

// What costs money or brings some: one at a time, and never sent again by itself. If the answer never
// comes, the server may have carried it out all the same; the player hears that when he is back.
class Payment : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(bool underWay READ isUnderWay NOTIFY underWayChanged)

public:
    using QObject::QObject;
    ~Payment() override;

    bool isUnderWay() const { return m_isUnderWay; }
    // Where he sees what became of it.
    static constexpr QStringView Balance = u"số dư và hòm thư";
    static constexpr QStringView CashOutHistory = u"số dư và lịch sử đổi thưởng";
    // The purpose is such as "nạp thẻ".
    void send(const OutMessage &request, const QString &purpose,
              const ServerConnection::Handler &onReply, QStringView whereToLook = Balance);
    // For answers that are a text for the player.
    static void showAnswer(InMessage &reply);

    // Of a player who comes to the lobby.
    static void tellOpenOutcome();

Q_SIGNALS:
    void underWayChanged();

private:
    void setUnderWay(bool underWay);
    void leaveOpen();

    bool m_isUnderWay = false;
    qint64 m_player = 0;
    QString m_openOutcome; // in words, should it come to that
    static inline QHash<qint64, QStringList> s_openOutcomes; // by player
};
