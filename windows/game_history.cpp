/*
 * Fetches a game's past rounds whenever the element becomes visible and turns each into a list of
 * texts, its number first.
 */
#include "windows/game_history.h"

#include "core/match_history.h"

void GameHistory::becameVisible()
{
    // An invalid QVariant is undefined in QML, so old rows vanish until the answer comes.
    show({});
    const auto onPage = [this](const MatchPage &page) {
        QVariantList rows;
        for (const PastMatch &match : page.matches) {
            QStringList texts{QString::number(match.number)};
            for (const int column : std::as_const(m_columns)) {
                // Column 1 is texts[0], so columns must stay within 1 to 5.
                const QString &text = match.texts[column - 1];
                texts << (text.isEmpty() ? QStringLiteral("0") : text);
            }
            rows << QVariant(texts);
        }
        show(rows);
    };
    askMatches({.game = m_game, .firstDay = {}, .lastDay = {}}, this, onPage, [] {});
}

void GameHistory::show(const QVariant &rows)
{
    m_rows = rows;
    Q_EMIT changed();
}
