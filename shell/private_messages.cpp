#include "shell/private_messages.h"

#include "core/avatars.h"
#include "core/formats.h"
#include "core/global_state.h"
#include "net/server_connection.h"

using namespace Qt::StringLiterals;

static constexpr int PageSize = 15;

void PrivateMessages::created()
{
    connect(&GlobalState::events(), &GlobalState::messageWritten, this,
            [this](qint64 partner, const QString &sender, const QString &text) {
                if (isOpen(partner))
                    m_lines.add({sender, GameUtil::stripTags(text)});
            });
}

void PrivateMessages::becameVisible()
{
    server().send(OutMessage("PM.SUBS"));
    requestPmPartners();
}

bool PrivateMessages::isOpen(qint64 partner) const
{
    return m_selected >= 0 && m_partners[m_selected].id == partner;
}

void PrivateMessages::requestPmPartners()
{
    m_areKnown = false;
    showPartners({});
    server().ask(OutMessage("PM.LIST").writeByte(2).writeByte(0).writeByte(PageSize), this,
                 [this](InMessage &reply) {
                     const auto partners = readPartners(reply);
                     m_areKnown = partners.has_value();
                     showPartners(partners.value_or(QList<Partner>()));
                 });
}

std::optional<QList<PrivateMessages::Partner>> PrivateMessages::readPartners(InMessage &reply)
{
    QList<Partner> partners;
    for (int left = reply.readByte(); left > 0 && reply.isOk(); --left) {
        reply.readLong(); // when the last message was written
        Partner partner{reply.readLong(), reply.readAscii(), reply.readShort(), false};
        reply.readAscii();
        reply.readLong();
        reply.readString();
        reply.readByte();
        partner.isOnline = reply.readByte() == 1;
        const auto isSame = [&](const Partner &other) { return other.id == partner.id; };
        if (std::none_of(partners.begin(), partners.end(), isSame))
            partners << partner;
    }
    return reply.isOk() ? std::optional(partners) : std::nullopt;
}

void PrivateMessages::showPartners(const QList<Partner> &partners)
{
    m_partners = partners;
    Q_EMIT partnersChanged();
    selectPmPartner(partners.isEmpty() ? -1 : 0);
}

QVariantList PrivateMessages::partners() const
{
    QVariantList rows;
    for (const Partner &partner : m_partners) {
        rows << QVariantMap{{u"name"_s, partner.name},
                            {u"avatar"_s, GameUtil::avatarSource(partner.avatar)},
                            {u"isOnline"_s, partner.isOnline}};
    }
    return rows;
}

void PrivateMessages::selectPmPartner(int row)
{
    m_selected = row;
    Q_EMIT selectedChanged();
    m_field->setText({}); // it was meant for somebody else
    m_lines.clear();
    requestPmConversation();
}

void PrivateMessages::requestPmConversation()
{
    if (m_selected < 0 || !m_lines.takesOlder())
        return;
    const qint64 partner = m_partners[m_selected].id;
    const int held = m_lines.rowCount();
    OutMessage question("PM.LIST");
    question.writeByte(3).writeLong(partner).writeByte(held).writeByte(PageSize);
    server().ask(question, this, [=, this](InMessage &reply) {
        auto page = readChatPage(reply);
        if (!page || !isOpen(partner))
            return;
        for (ChatLine &line : *page)
            line.text = GameUtil::stripTags(line.text);
        m_lines.addOlder(*page, held);
    });
}

void PrivateMessages::send()
{
    const QString text = m_field->text();
    if (text.isEmpty() || m_selected < 0 || m_isSending)
        return;
    m_isSending = true;
    const Partner partner = m_partners[m_selected];
    const auto onReply = [=, this](InMessage &) {
        m_isSending = false;
        if (!isOpen(partner.id))
            return;
        m_lines.add({GlobalState::accountName, GameUtil::stripTags(text)});
        if (m_field->text() == text)
            m_field->setText({});
    };
    server().send(OutMessage("PM.CREATE").writeAscii(partner.name).writeString(text), this, onReply,
                  [this](RequestEnd) { m_isSending = false; });
}
