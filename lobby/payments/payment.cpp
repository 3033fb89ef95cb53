/*
 * Sends one payment at a time and has OpenPayments keep a record of it while its outcome is
 * unknown. A send() while another is under way does nothing, and its onReply is never called.
 */
#include "lobby/payments/payment.h"

#include "core/notices.h"
#include "lobby/payments/open_payments.h"
#include "shell/shell.h"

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
    const bool isSent = request.isValid() && server().isOpen() && !server().isBlocked(request.command());
    // Noted before the request goes out, so the record exists even if the game ends right after.
    // What can't be sent gets none, and so no warning.
    const qint64 number = isSent ? shell<OpenPayments>()->begin(purpose, whereToLook) : 0;
    const auto end = [=](bool isAnswered) {
        if (isSent)
            shell<OpenPayments>()->end({number}, isAnswered);
    };
    setUnderWay(true);
    server().ask(request, this, [=, this](InMessage &reply) {
        setUnderWay(false);
        onReply(reply);
        end(reply.isOk());
    }, [=, this](RequestEnd how) {
        setUnderWay(false);
        // These two ends settle the payment as an answer does; after any other its outcome stays
        // open.
        end(how == RequestEnd::Refused || how == RequestEnd::Replaced);
    });
}

void Payment::showAnswer(InMessage &reply)
{
    const QString text = reply.readString();
    if (reply.isOk())
        GameUtil::showMessage(text);
}
