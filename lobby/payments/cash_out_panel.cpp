/*
 * Runs the tabs where Gold is cashed out. opened() sets them and opens the first; once a page has
 * slid in, the base calls fetch(), which sends the request for its key and hands the answer to the
 * page's element or to a property. The tabs share m_request, so its state belongs to the list
 * asked for last. Closing gives up the wait before the panel slides away.
 */
#include "lobby/payments/cash_out_panel.h"

using namespace Qt::StringLiterals;

// What can't be cancelled may have been carried out meanwhile.
void CashOutPanel::created()
{
    TabbedPanel::created();
    connect(&server(), &ServerConnection::refused, this, [this](Command command) {
        // A slide towards the history ends in fetch() by itself, so only a page at rest is asked
        // for again here.
        if (command == "CASH_OUT.CANCEL" && isOpen() && tab() == u"HIS" && !isSliding())
            fetch(tab());
    });
}

void CashOutPanel::opened()
{
    setTabs({{u"CARD"_s, u"Thẻ cào"_s},
             {u"HIS"_s, u"Lịch sử"_s},
             {u"LIST"_s, u"Vừa đổi"_s},
             {u"RULE"_s, u"Quy định"_s},
             {u"SHOP"_s, u"Giftcode"_s}});
    openTab(u"CARD"_s);
}

void CashOutPanel::close()
{
    m_request.giveUp();
    TabbedPanel::close();
}

static QList<QStringList> readTexts(InMessage &reply, int columns)
{
    return reply.readRows(reply.readByte(), [&] {
        QStringList row;
        for (int i = 0; i < columns; ++i)
            row << reply.readString();
        return row;
    });
}

void CashOutPanel::fetch(const QString &key)
{
    constexpr int FirstPage = 1;
    if (key == u"CARD") {
        // No card can be exchanged until a network is chosen again, which show() does when the
        // offers arrive.
        m_cards->forgetNetwork();
        m_request.ask(OutMessage("CASH_OUT.GET_DATA"), &CardExchange::readOffers,
                      [this](const auto &offers) { m_cards->show(offers); });
    } else if (key == u"HIS") {
        m_request.ask(OutMessage("CASH_OUT.GET_HISTORY").writeByte(FirstPage), &CashOutRequests::readRequests,
                      [this](const auto &requests) { m_requests->show(requests); });
    } else if (key == u"RULE") {
        // Undefined again until the answer comes, so that old rules aren't shown meanwhile.
        m_policy.clear();
        Q_EMIT policyChanged();
        m_request.ask(OutMessage("CASH_OUT.GET_POLICY"), &readPolicy, [this](const Policy &policy) {
            m_policyNote = policy.note;
            m_policy = policy.rows;
            Q_EMIT policyChanged();
        });
    } else {
        // LIST and SHOP both come here. The former rows stay until the new ones have arrived.
        const auto readExchanges = [](InMessage &reply) { return readTexts(reply, 4); };
        m_request.ask(OutMessage("CASH_OUT.GET_HISTORY_ALL").writeByte(FirstPage), readExchanges,
                      [this](const QList<QStringList> &rows) {
            m_exchanges = QVariantList(rows.begin(), rows.end());
            Q_EMIT exchangesChanged();
        });
    }
}

CashOutPanel::Policy CashOutPanel::readPolicy(InMessage &reply)
{
    const QString note = reply.readString();
    QList<QStringList> rows = readTexts(reply, 5);
    for (QStringList &row : rows) {
        for (int i : {2, 3}) {
            if (row[i] == u"Không thể đổi thưởng")
                row[i] = u"N/A"_s;
        }
        // The text -1 becomes N/A, and 5 becomes 5%. Index 4 exists because readTexts() gives each
        // row exactly five texts.
        row[4] = row[4] == u"-1" ? u"N/A"_s : row[4] + u'%';
    }
    return {note, QVariantList(rows.begin(), rows.end())};
}

void CashOutPanel::redeemGiftCode()
{
    shell<GiftCode>()->redeem(m_giftCode->text(),
                              u"được sử dụng thành công. Tài khoản của bạn được tặng "_s);
}
