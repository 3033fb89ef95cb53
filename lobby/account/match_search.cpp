#include "lobby/account/match_search.h"

using namespace Qt::StringLiterals;

// Until the server names more of them.
static QStringList knownNames{u"Tất cả"_s, u"Mini Poker"_s, u"Bầu Cua"_s, u"Tài Xỉu"_s};
static QStringList knownCodes{u"all"_s, u"minipoker"_s, u"baucua"_s, u"taixiu"_s};

void MatchSearch::created()
{
    connect(&m_request, &ListRequest::changed, this, &MatchSearch::pageChanged);
    connect(m_calendar, &DatePicker::picked, this, [this](QDate day) {
        if (m_choosesFirstDay || m_daysBack == 0)
            m_choice.firstDay = day;
        if (!m_choosesFirstDay || m_daysBack == 0)
            m_choice.lastDay = day;
        Q_EMIT choiceChanged();
    });
}

void MatchSearch::open()
{
    m_pause.stop();
    m_choice.lastDay = QDate::currentDate();
    m_choice.firstDay = m_choice.lastDay.addDays(-m_daysBack);
    m_shown = m_choice;
    m_rows.clear();
    m_hasNext = false;
    Q_EMIT choiceChanged();
    m_isNewSearch = true;
    ask(m_choice);
}

void MatchSearch::chooseFirstDay()
{
    m_choosesFirstDay = true;
    m_calendar->open(m_choice.firstDay);
}

void MatchSearch::chooseLastDay()
{
    m_choosesFirstDay = false;
    m_calendar->open(m_choice.lastDay);
}

QStringList MatchSearch::games()
{
    return knownNames;
}

int MatchSearch::game() const
{
    return int(knownCodes.indexOf(m_choice.game));
}

void MatchSearch::chooseGame(int position)
{
    const QString code = knownCodes.value(position);
    if (code.isEmpty() || code == m_choice.game)
        return;
    m_choice.game = code;
    Q_EMIT choiceChanged();
    Q_EMIT gameChosen();
}

void MatchSearch::search()
{
    if (!canSearch())
        return;
    if (m_pauseSeconds > 0)
        m_pause = runUntilHidden(pauseSearch());
    Q_EMIT choiceChanged();
    m_isNewSearch = true;
    ask(m_choice);
}

Routine MatchSearch::pauseSearch()
{
    co_await seconds(m_pauseSeconds);
    m_pause.stop();
    Q_EMIT choiceChanged();
}

void MatchSearch::turnPage(bool next)
{
    const bool isTurning = m_request.isUnderWay();
    if ((isTurning && m_isNewSearch) || (next ? !hasNext() : page() <= 1))
        return;
    MatchQuery query = isTurning ? m_asked : m_shown;
    query.page += next ? 1 : -1;
    ask(query);
}

void MatchSearch::ask(const MatchQuery &query)
{
    m_asked = query;
    m_request.ask(questionFor(query), readMatchPage,
                  [=, this](const std::optional<MatchPage> &page) { show(query, *page); });
}

void MatchSearch::show(const MatchQuery &query, const MatchPage &page)
{
    if (page.gameCodes.size() > knownCodes.size() && page.gameCodes.size() == page.gameNames.size()) {
        knownNames = page.gameNames;
        knownCodes = page.gameCodes;
        Q_EMIT choiceChanged();
    }
    m_isNewSearch = false;
    const bool isEmpty = page.matches.isEmpty();
    // Who has turned several at once may have passed some that have matches.
    const bool mayHavePassedSome = isEmpty && query.page > m_shown.page + 1;
    m_hasNext = !isEmpty || mayHavePassedSome;
    if (!isEmpty || query.page == 1 || !(m_staysOnLastPage || mayHavePassedSome)) {
        m_shown = query;
        m_rows.clear();
        for (const PastMatch &match : page.matches) {
            const auto &texts = match.texts; // the third one is not for the player
            m_rows << QStringList{QString::number(match.number), texts[0], texts[1], texts[3], texts[4]};
        }
    }
    Q_EMIT pageChanged();
}
