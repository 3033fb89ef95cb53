#pragma once

#include "engine/routine.h"

#include <QObject>
#include <QVariantList>
#include <QtQml/qqmlregistration.h>

// The board beside the games: the jackpots of one bet at a time, the largest first, or the news of
// the portal. Those who have not logged in see jackpots that are made up.
class TopSlide : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The lobby has it")
    Q_PROPERTY(int tab READ tab NOTIFY changed)
    Q_PROPERTY(QList<int> bets READ bets CONSTANT)
    Q_PROPERTY(int bet READ bet NOTIFY changed)
    Q_PROPERTY(QVariantList rows MEMBER m_rows NOTIFY changed)
    // The icons of games with an event about their jackpots.
    Q_PROPERTY(QStringList eventIcons MEMBER m_eventIcons NOTIFY eventIconsChanged)
    Q_PROPERTY(bool showsEvents MEMBER m_showsEvents NOTIFY changed)

public:
    explicit TopSlide(QObject *lobby);

    // When it is known who plays.
    void open();

    Q_INVOKABLE void openTopSlide();
    Q_INVOKABLE void openEventSlide();
    // It goes on to the next one by itself after a while.
    Q_INVOKABLE void changeTopSlide(int tab);

    // What a row tells of its game, for those that show its jackpot elsewhere. Empty without one.
    Q_INVOKABLE QVariantMap gameOf(const QString &icon) const;

    void askForEvents();

Q_SIGNALS:
    void changed();
    void eventIconsChanged();

private:
    int tab() const { return m_tab; }
    QList<int> bets() const;
    int bet() const;
    void showTab(int tab);
    void fill();
    Routine topSlideTimer();
    Routine growMadeUpPots();

    int m_tab = 3;
    bool m_showsEvents = false;
    QVariantList m_rows;
    QStringList m_eventIcons;
    RoutineSlot m_timer;
    RoutineSlot m_madeUp;
};
