#pragma once

#include "core/games.h"
#include "engine/controller.h"
#include "lobby/tables/table_choice.h"

// The panel on which the player sets up a table of his own.
class TableCreation : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Element *dimmer MEMBER m_dimmer)
    Q_PROPERTY(Element *body MEMBER m_body)
    Q_PROPERTY(TableChoice *bet MEMBER m_bet)
    Q_PROPERTY(bool isBetOpen MEMBER m_isBetOpen NOTIFY isBetOpenChanged)
    // Each of them in some games only.
    Q_PROPERTY(TableChoice *maxBet MEMBER m_maxBet)
    Q_PROPERTY(Element *seatsChoice MEMBER m_seatsChoice)
    Q_PROPERTY(bool capsRaises MEMBER m_capsRaises NOTIFY capsRaisesChanged) // maxBet does
    Q_PROPERTY(int seats MEMBER m_seats NOTIFY seatsChanged) // 2 or 4

public:
    using Controller::Controller;

    Q_INVOKABLE void showCreateTablePanels(bool show);
    Q_INVOKABLE void createTable();

    int maxBet() const { return m_maxBet->amount(); }
    // The value of an option of the new table.
    QString chosen(const TableOption &option) const;

Q_SIGNALS:
    void isBetOpenChanged();
    void capsRaisesChanged();
    void seatsChanged();

protected:
    void created() override;

private:
    void showLock();

    Element *m_dimmer = nullptr;
    Element *m_body = nullptr;
    TableChoice *m_bet = nullptr;
    TableChoice *m_maxBet = nullptr;
    Element *m_seatsChoice = nullptr;
    bool m_isBetOpen = false;
    bool m_capsRaises = false;
    int m_seats = 4;
};
