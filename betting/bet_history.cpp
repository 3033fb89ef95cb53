/*
 * Asks for the player's bets and turns each into a row through the function the game passed in.
 */
#include "betting/bet_history.h"

#include "core/formats.h"

BetHistory::BetHistory(Command question, int texts, QStringList (*shown)(const QStringList &told))
    : m_question(question), m_texts(texts), m_shown(shown)
{
}

void BetHistory::ask()
{
    const auto read = [this](InMessage &reply) {
        // The reply holds a count in one byte, then m_texts strings for each bet.
        return reply.readRows(reply.readByte(), [&]() -> QVariant {
            QStringList told;
            for (int i = 0; i < m_texts; ++i)
                told << reply.readString();
            return m_shown(told);
        });
    };
    // Clears the old rows, so they aren't taken for the answer.
    show({});
    m_request.ask(OutMessage(m_question), read, [this](const QVariantList &rows) { show(rows); });
}

void BetHistory::show(const QVariant &rows)
{
    m_rows = rows;
    Q_EMIT changed();
}

QString BetHistory::amount(const QString &text)
{
    bool isNumber = false;
    const qint64 amount = text.toLongLong(&isNumber);
    return isNumber ? GameUtil::formatMoney(amount) : text;
}
