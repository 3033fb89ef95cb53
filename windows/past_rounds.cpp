#include "windows/past_rounds.h"

PastRounds::PastRounds(QQuickItem *parent) : Element(parent)
{
    m_rows.setItemRoleNames({{Qt::DisplayRole, "modelData"}});
}

void PastRounds::becameVisible()
{
    m_rows.removeRows(0, m_rows.rowCount());
    m_numbers.clear();
    m_pages = 0;
    m_isKnown = false;
    askForMore();
}

void PastRounds::askForMore()
{
    const int number = m_pages + 1;
    const auto onPage = [this](const MatchPage &page) {
        const int before = m_rows.rowCount();
        add(page);
        setAwaited(false);
        if (m_rows.rowCount() > before && m_rows.rowCount() <= m_capacity)
            askForMore();
    };
    if (number > MatchQuery::LastPage)
        return;
    setAwaited(true);
    askMatches({.game = m_game, .firstDay = {}, .lastDay = {}, .page = number}, this, onPage,
               [this] { setAwaited(false); });
}

void PastRounds::setAwaited(bool isAwaited)
{
    m_isAwaited = isAwaited;
    Q_EMIT changed();
}

void PastRounds::add(const MatchPage &page)
{
    m_pages += !page.matches.isEmpty();
    for (const PastMatch &match : page.matches) {
        // Rounds that were played meanwhile have moved the pages. On one page some share a number.
        if (m_numbers.contains(match.number))
            continue;
        QStringList texts{QString::number(match.number)};
        for (const int column : std::as_const(m_columns)) {
            const QString &text = match.texts[column - 1];
            texts << (text.isEmpty() ? QStringLiteral("0") : text);
        }
        auto *row = new QStandardItem;
        row->setData(texts, Qt::DisplayRole);
        m_rows.appendRow(row);
    }
    for (const PastMatch &match : page.matches)
        m_numbers << match.number;
    m_isKnown = true;
}
