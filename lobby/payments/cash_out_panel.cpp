#include "lobby/payments/cash_out_panel.h"

using namespace Qt::StringLiterals;

void CashOutPanel::opened()
{
    setTabs({{u"CARD"_s, u"Thẻ cào"_s},
             {u"HIS"_s, u"Lịch sử"_s},
             {u"LIST"_s, u"Danh sách"_s},
             {u"RULE"_s, u"Quy định"_s},
             {u"SHOP"_s, u"Quà tặng"_s}});
    openTab(u"CARD"_s);
}

void CashOutPanel::fetch(const QString &key)
{
    constexpr int FirstPage = 1;
    if (key == u"CARD") {
        m_cards->forgetNetwork();
        ask(OutMessage("CASH_OUT.GET_DATA"), [this](InMessage &reply) { m_cards->readOffers(reply); });
    } else if (key == u"HIS") {
        ask(OutMessage("CASH_OUT.GET_HISTORY").writeByte(FirstPage),
            [this](InMessage &reply) { m_requests->readRequests(reply); });
    } else if (key == u"RULE") {
        m_policy.clear();
        Q_EMIT policyChanged();
        ask(OutMessage("CASH_OUT.GET_POLICY"), [this](InMessage &reply) { readPolicy(reply); });
    } else {
        ask(OutMessage("CASH_OUT.GET_HISTORY_ALL").writeByte(FirstPage),
            [this](InMessage &reply) { readExchanges(reply); });
    }
}

// For the open tab. Whoever opens another one, or closes the panel, waits for something else.
void CashOutPanel::ask(const OutMessage &question, const ServerConnection::Handler &onReply)
{
    const auto isAwaited = [this, key = tab()] { return isOpen() && tab() == key; };
    m_waiting->show();
    server().ask(question, this, [=, this](InMessage &reply) {
        if (!isAwaited())
            return;
        m_waiting->hide();
        onReply(reply);
    }, [=, this](RequestEnd) {
        if (isAwaited())
            m_waiting->hide();
    });
}

static QList<QStringList> readRows(InMessage &reply, int columns)
{
    QList<QStringList> rows;
    for (int left = reply.readByte(); left > 0 && reply.isOk(); --left) {
        QStringList &row = rows.emplaceBack();
        for (int i = 0; i < columns; ++i)
            row << reply.readString();
    }
    return rows;
}

void CashOutPanel::readExchanges(InMessage &reply)
{
    const QList<QStringList> rows = readRows(reply, 4);
    if (!reply.isOk())
        return;
    m_exchanges = QVariantList(rows.begin(), rows.end());
    Q_EMIT exchangesChanged();
}

void CashOutPanel::readPolicy(InMessage &reply)
{
    const QString note = reply.readString();
    QList<QStringList> rows = readRows(reply, 5);
    if (!reply.isOk())
        return;
    for (QStringList &row : rows) {
        for (int i : {2, 3}) {
            if (row[i] == u"Không thể đổi thưởng")
                row[i] = u"N/A"_s;
        }
        row[4] = row[4] == u"-1" ? u"N/A"_s : row[4] + u'%';
    }
    m_policyNote = note;
    m_policy = QVariantList(rows.begin(), rows.end());
    Q_EMIT policyChanged();
}

void CashOutPanel::redeemGiftCode()
{
    shell<GiftCode>()->redeem(m_giftCode->text(),
                              u"được sử dụng thành công. Tài khoản của bạn được tặng "_s);
}
