/*
 * Answers TRANSFER requests: reads a recipient and an amount, refuses what can't be done, and
 * otherwise debits the one account and credits the other.
 */
#include "practice/transfers.h"

#include "practice/practice_server.h"

Transfers::Transfers(PracticeServer *server) : m_server(server)
{
    server->on("TRANSFER", [this](Session &session, InMessage &m) { transfer(session, m); });
}

void Transfers::transfer(Session &session, InMessage &request)
{
    Accounts &accounts = m_server->accounts;
    Account &sender = *session.account;
    Account *recipient = accounts.find(request.readAscii());
    const qint64 amount = request.readLong();
    if (recipient == &sender) {
        session.refuse("TRANSFER", QStringLiteral("Hãy nhập tên tài khoản khác"));
    } else if (!request.isOk() || !recipient) {
        session.refuse("TRANSFER", QStringLiteral("Không tìm thấy tài khoản nhận Gold"));
    } else if (amount < 1) {
        session.refuse("TRANSFER", QStringLiteral("Số Gold chuyển phải từ 1 trở lên"));
    } else if (amount > sender.chips) {
        session.refuse("TRANSFER", QStringLiteral("NotEnoughAmount"));
    } else {
        // The amount lies between 1 and all of the sender's chips here. A negative one would turn
        // the transfer round: -50 would give him 50.
        accounts.credit(sender, -amount);
        accounts.credit(*recipient, amount);
        session.answer(Session::answerTo("TRANSFER"));
    }
}
