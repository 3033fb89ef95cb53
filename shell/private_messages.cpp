#include "shell/private_messages.h"

#include "core/avatars.h"
#include "net/server_connection.h"

using namespace Qt::StringLiterals;

void PrivateMessages::becameVisible()
{
    server().send(OutMessage("PM.SUBS"));
    requestPmPartners();
}

void PrivateMessages::requestPmPartners()
{
    constexpr int PageSize = 15;
    m_page = ChatLines::Awaited;
    showPartners({});
    server().ask(OutMessage("PM.LIST").writeByte(2).writeByte(0).writeByte(PageSize), this,
                 [this](InMessage &reply) {
                     const auto letters = readLetters(reply);
                     if (!isVisible())
                         return; // he would read a letter without seeing it
                     m_page = letters ? ChatLines::Known : ChatLines::Missing;
                     showPartners(letters.value_or(QList<Letter>()));
                 }, [this](RequestEnd) {
                     m_page = ChatLines::Missing;
                     Q_EMIT partnersChanged();
                 });
}

void PrivateMessages::showPartners(const QList<Letter> &letters)
{
    m_partners.clear();
    for (const Letter &letter : letters) {
        const auto isSame = [&](const Letter &other) { return other.partner == letter.partner; };
        if (std::none_of(m_partners.cbegin(), m_partners.cend(), isSame))
            m_partners << letter;
    }
    Q_EMIT partnersChanged();
    m_selected = -1;
    if (m_partners.isEmpty())
        Q_EMIT selectedChanged();
    else
        selectPmPartner(0);
}

QVariantList PrivateMessages::partners() const
{
    QVariantList rows;
    for (const Letter &partner : m_partners) {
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
    m_conversation->open(m_partners[row].partner, m_partners[row].name);
}
