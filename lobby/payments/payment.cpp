#include "lobby/payments/payment.h"

#include "core/notices.h"

using namespace Qt::StringLiterals;

void Payment::setUnderWay(bool underWay)
{
    m_isUnderWay = underWay;
    Q_EMIT underWayChanged();
}

void Payment::send(const OutMessage &request, const QString &purpose,
                   const ServerConnection::Handler &onReply, QStringView whereToLook)
{
    if (m_isUnderWay)
        return;
    setUnderWay(true);
    const bool isSent = server().isOpen();
    const auto leaveOpen = [=] {
        s_openOutcome = u"Kết nối đã bị ngắt khi đang %1. Giao dịch có thể đã được thực hiện: vui lòng "
                        "kiểm tra %2 trước khi thử lại."_s.arg(purpose, whereToLook);
    };
    server().send(request, this, [=, this](InMessage &reply) {
        setUnderWay(false);
        onReply(reply);
        if (!reply.isOk())
            leaveOpen();
    }, [=, this](RequestEnd how) {
        setUnderWay(false);
        if (how == RequestEnd::Lost && isSent)
            leaveOpen();
    });
}

void Payment::tellOpenOutcome()
{
    const QString outcome = std::exchange(s_openOutcome, {});
    if (!outcome.isEmpty())
        GameUtil::showMessage(outcome);
}

void Payment::showAnswer(InMessage &reply)
{
    const QString text = reply.readString();
    if (reply.isOk())
        GameUtil::showMessage(text);
}
