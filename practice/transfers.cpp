#include "practice/transfers.h"

#include "practice/practice_server.h"

Transfers::Transfers(PracticeServer *server) : m_server(server)
{
    server->on("TRANSFER", [this](Session &session, InMessage &m) { transfer(session, m); });
}

void Transfers::transfer(Session &session, InMessage &request)
{
    constexpr int FeePart = 50; // one of so many
    Accounts &accounts = m_server->accounts;
    Account &sender = *session.account;
    Account *recipient = accounts.find(request.readAscii());
    const qint64 amount = request.readLong();
    if (!request.isOk() || !recipient || recipient == &sender) {
        session.refuse("TRANSFER", QStringLiteral("Không tìm thấy tài khoản nhận Gold"));
    } else if (amount < 1) {
        session.refuse("TRANSFER", QStringLiteral("Số Gold chuyển phải từ 1 trở lên"));
    } else if (amount > sender.chips) {
        session.refuse("TRANSFER", QStringLiteral("NotEnoughAmount"));
    } else {
        const qint64 fee = amount / FeePart;
        accounts.credit(sender, -amount);
        accounts.credit(*recipient, amount - fee);
        accounts.credit(accounts.house, fee);
        session.answer(Session::answerTo("TRANSFER"));
    }
}
