#pragma once

#include "net/server_connection.h"

#include <QtQml/qqmlregistration.h>

// What costs money or brings some: one at a time, and never sent again by itself. If the answer never
// comes, the server may have carried it out all the same: it stays among the OpenPayments.
class Payment : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(bool underWay READ isUnderWay NOTIFY underWayChanged)

public:
    using QObject::QObject;

    bool isUnderWay() const { return m_isUnderWay; }
    // Where he sees what became of it.
    static constexpr QStringView Balance = u"số dư và hòm thư";
    static constexpr QStringView CashOutHistory = u"số dư và lịch sử đổi thưởng";
    // The purpose says what it is about, such as "chuyển 50,000 Gold cho lan", and never a code.
    void send(const OutMessage &request, const QString &purpose,
              const ServerConnection::Handler &onReply, QStringView whereToLook = Balance);
    // For answers that are a text for the player.
    static void showAnswer(InMessage &reply);

Q_SIGNALS:
    void underWayChanged();

private:
    void setUnderWay(bool underWay);

    bool m_isUnderWay = false;
};
