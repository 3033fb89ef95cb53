#include "lobby/payments/network_choice.h"

#include "engine/random.h"

using namespace Qt::StringLiterals;

// A network that has no looks of its own gets some by chance, but never those of the last one.
static int drawLooks()
{
    constexpr int Looks = 2;
    static int last = randomBelow(Looks);
    return last = (last + 1 + randomBelow(Looks - 1)) % Looks;
}

void NetworkChoice::add(const QString &code, const QString &name)
{
    m_networks << QVariantMap{{u"code"_s, code}, {u"name"_s, name}, {u"looks"_s, drawLooks()}};
}

QString NetworkChoice::code() const
{
    return m_networks.value(m_index).toMap().value(u"code"_s).toString();
}

void NetworkChoice::choose(int index)
{
    if (index == m_index)
        return;
    m_index = index;
    Q_EMIT indexChanged();
    Q_EMIT chosen();
}
