#pragma once

#include "core/list_request.h"
#include "core/match_query.h"
#include "engine/controller.h"
#include "engine/date_picker.h"

// The player's past matches, page by page. He chooses the days and the game; the pages are those of
// his last search, whatever he has chosen since.
class MatchSearch : public Controller {
    Q_OBJECT
    QML_NAMED_ELEMENT(MatchSearchElement)
    Q_PROPERTY(DatePicker *calendar MEMBER m_calendar)
    Q_PROPERTY(int daysBack MEMBER m_daysBack NOTIFY choiceChanged) // 0: single days
    // Where the matches end, the last page stays.
    Q_PROPERTY(bool staysOnLastPage MEMBER m_staysOnLastPage)
    Q_PROPERTY(double pause MEMBER m_pauseSeconds) // between two searches

    Q_PROPERTY(QString firstDay READ firstDay NOTIFY choiceChanged)
    Q_PROPERTY(QString lastDay READ lastDay NOTIFY choiceChanged)
    Q_PROPERTY(QStringList games READ games NOTIFY choiceChanged)
    Q_PROPERTY(int game READ game NOTIFY choiceChanged)
    Q_PROPERTY(bool canSearch READ canSearch NOTIFY choiceChanged)

    Q_PROPERTY(QVariantList rows MEMBER m_rows NOTIFY pageChanged)
    Q_PROPERTY(int page READ page NOTIFY pageChanged)
    Q_PROPERTY(bool hasNext READ hasNext NOTIFY pageChanged)
    Q_PROPERTY(ListRequest *request READ request CONSTANT)

public:
    using Controller::Controller;

    // Up to today, of the game that was chosen last.
    void open();
    void forgetGame() { m_choice.game = QStringLiteral("all"); }

    Q_INVOKABLE void chooseFirstDay();
    Q_INVOKABLE void chooseLastDay();
    Q_INVOKABLE void chooseGame(int position);
    Q_INVOKABLE void search();
    Q_INVOKABLE void turnPage(bool next);

Q_SIGNALS:
    void choiceChanged();
    void gameChosen();
    void pageChanged();

protected:
    void created() override;

private:
    void ask(const MatchQuery &query);
    void show(const MatchQuery &query, const MatchPage &page);
    Routine pauseSearch();

    QString firstDay() const { return writtenDay(m_choice.firstDay); }
    QString lastDay() const { return writtenDay(m_choice.lastDay); }
    static QStringList games();
    int game() const;
    bool canSearch() const { return !m_pause.isRunning(); }
    ListRequest *request() { return &m_request; }
    // The one that he has turned to, also while its rows are on their way.
    int page() const { return m_request.isUnderWay() ? m_asked.page : m_shown.page; }
    bool hasNext() const { return m_hasNext && page() < MatchQuery::LastPage; }

    DatePicker *m_calendar = nullptr;
    int m_daysBack = 0;
    bool m_staysOnLastPage = false;
    double m_pauseSeconds = 0;

    MatchQuery m_choice;
    bool m_choosesFirstDay = true;
    RoutineSlot m_pause;

    ListRequest m_request{this};
    MatchQuery m_asked;
    MatchQuery m_shown;
    bool m_isNewSearch = false; // whose pages aren't known yet
    QVariantList m_rows;
    bool m_hasNext = false;
};
