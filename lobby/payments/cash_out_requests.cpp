/*
 * Keeps the exchange requests that QML shows and takes one back once the player has confirmed.
 * show() stores a list, from which rows() builds what QML reads; askToCancel() asks, and a yes
 * runs cancel(), which sends through m_payment and notes the id when the reply comes.
 */
#include "lobby/payments/cash_out_requests.h"

#include "core/notices.h"

using namespace Qt::StringLiterals;

QList<CashOutRequests::Request> CashOutRequests::readRequests(InMessage &reply)
{
    // Braces evaluate the reads from left to right, so the fields of Request must keep the order
    // of the reply: four strings, then the id.
    return reply.readRows(reply.readByte(), [&] {
        return Request{reply.readString(), reply.readString(), reply.readString(),
                       reply.readString(), reply.readInt()};
    });
}

void CashOutRequests::show(const QList<Request> &requests)
{
    m_question.reset();
    m_requests = requests;
    Q_EMIT listed();
}

void CashOutRequests::showResult(int row)
{
    GameUtil::showMessage(m_requests->at(row).result);
}

void CashOutRequests::askToCancel(int row)
{
    if (m_payment.isUnderWay())
        return;
    const Request request = m_requests->at(row);
    m_question = std::make_unique<QObject>();
    GameUtil::showConfirm(u"Bạn có chắc chắn muốn hủy yêu cầu đổi thưởng thẻ "_s + request.title
                              + u" không?"_s,
                          {m_question.get(), [=, this] { cancel(request); }});
}

void CashOutRequests::cancel(const Request &request)
{
    const auto onReply = [=, this](InMessage &reply) {
        m_cancelled << request.id;
        Q_EMIT cancelledChanged();
        Payment::showAnswer(reply);
    };
    // Set before send(), which announces the payment as under way: QML then already knows which
    // request it concerns.
    m_cancelling = request.id;
    Q_EMIT cancellingChanged();
    m_payment.send(OutMessage("CASH_OUT.CANCEL").writeInt(request.id),
                   u"hủy yêu cầu đổi thưởng thẻ "_s + request.title, onReply, Payment::CashOutHistory);
}

QVariant CashOutRequests::rows() const
{
    // No value means that no list has come yet; a list without requests gives empty rows instead.
    if (!m_requests)
        return {};
    QVariantList rows;
    for (const Request &request : *m_requests) {
        rows << QVariantMap{{u"id"_s, request.id},
                            {u"title"_s, request.title},
                            {u"status"_s, request.status},
                            {u"detail"_s, request.detail},
                            {u"isCancelled"_s, request.status.contains(u"ã hủy")},
                            {u"isDone"_s, !request.result.isEmpty()}};
    }
    return rows;
}
