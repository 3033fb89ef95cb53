/*
 * Gathers past rounds page by page into one model. Becoming visible empties it, then askForMore()
 * and add() alternate until the rows exceed the capacity, a page adds none or the last page is
 * reached.
 */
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
    Q_EMIT changed();
    askForMore();
}

void PastRounds::askForMore()
{
    const int number = m_pages + 1;
    if (number > MatchQuery::LastPage)
        return;
    const auto show = [this](const std::optional<MatchPage> &page) {
        const int before = m_rows.rowCount();
        add(*page);
        // With a capacity of 10, ten rows still lead to another request, eleven don't.
        if (m_rows.rowCount() > before && m_rows.rowCount() <= m_capacity)
            askForMore();
    };
    m_request.ask(questionFor({.game = m_game, .firstDay = {}, .lastDay = {}, .page = number}),
                  readMatchPage, show);
}

void PastRounds::add(const MatchPage &page)
{
    // An empty page isn't counted, so the next call asks for the same page again.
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
    // Noted only after the loop, or the second of two rounds sharing a number on this page would
    // be skipped.
    for (const PastMatch &match : page.matches)
        m_numbers << match.number;
    m_isKnown = true;
    Q_EMIT changed();
}
