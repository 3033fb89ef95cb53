#pragma once

#include "core/list_request.h"
#include "engine/controller.h"
#include "engine/date_picker.h"

// The chess matches that the player can watch again, the newest first.
class PastChessMatches : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(DatePicker *calendar MEMBER m_calendar)
    Q_PROPERTY(ListRequest *request READ request CONSTANT)
    Q_PROPERTY(QVariantList games READ games CONSTANT)
    Q_PROPERTY(QString game READ game NOTIFY changed) // or all of them
    Q_PROPERTY(QString firstDay READ firstDay NOTIFY changed)
    Q_PROPERTY(QString lastDay READ lastDay NOTIFY changed)
    Q_PROPERTY(QVariantList rows MEMBER m_rows NOTIFY changed)
    Q_PROPERTY(QString page READ page NOTIFY changed)
    Q_PROPERTY(bool hasPrevious READ hasPrevious NOTIFY changed)
    Q_PROPERTY(bool hasNext READ hasNext NOTIFY changed)

public:
    using Controller::Controller;

    Q_INVOKABLE void chooseGame(const QString &code);
    Q_INVOKABLE void chooseFirstDay();
    Q_INVOKABLE void chooseLastDay();
    Q_INVOKABLE void search();
    Q_INVOKABLE void turnToFirst();
    Q_INVOKABLE void turnToLast();
    Q_INVOKABLE void turnPage(bool next);

    Q_INVOKABLE void watch(const QString &id, const QString &game);
    Q_INVOKABLE void back();

Q_SIGNALS:
    void changed();

protected:
    void created() override;

private:
    // Pages are known by the place of their first match, and from the end by places below zero.
    static constexpr int FirstPage = 1;
    static constexpr int LastPage = -1;
    static constexpr int PageSize = 5;

    void ask(int place);
    void show(int place, const QVariantList &rows);
    void pick(QDate *day);

    ListRequest *request() { return &m_request; }
    static QVariantList games();
    QString game() const { return m_game; }
    QString firstDay() const;
    QString lastDay() const;
    QString page() const;
    // Of the page that he has turned to, also while its rows are on their way.
    int place() const { return m_request.isUnderWay() ? m_asked : m_place; }
    bool isNewSearch() const { return m_request.isUnderWay() && m_isNewSearch; }
    bool hasPrevious() const;
    bool hasNext() const;

    DatePicker *m_calendar = nullptr;
    ListRequest m_request{this};
    QString m_game;
    QDate m_firstDay;
    QDate m_lastDay;
    QDate *m_picked = nullptr;

    int m_asked = FirstPage;
    int m_place = FirstPage; // of the rows
    bool m_isNewSearch = false; // whose pages aren't known yet
    QVariantList m_rows;
    bool m_hasPrevious = false;
    bool m_hasNext = false;
};
