#pragma once

#include "lobby/tables/table_creation.h"
#include "lobby/tables/table_entry.h"
#include "lobby/tables/table_places.h"
#include "lobby/tables/tables_screen.h"

// The way to the tables of a card game: the player chooses for how much he plays.
class TableList : public TablesScreen {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(TablePlaces *places READ places CONSTANT)
    Q_PROPERTY(TableEntry *entry READ entry CONSTANT)
    Q_PROPERTY(TableCreation *creation MEMBER m_creation)
    Q_PROPERTY(QQuickItem *levels MEMBER m_levels)

public:
    explicit TableList(QQuickItem *parent = nullptr);

    // Null while another scene is open.
    static TableList *instance();

    TablePlaces *places() { return &m_places; }
    TableEntry *entry() { return &m_entry; }
    TableCreation *creation() const { return m_creation; }

protected:
    void entered() override;
    void beInvited(const Invitation &invitation) override;

private:
    void tellOfTooDearTable();

    TablePlaces m_places{this};
    TableEntry m_entry{this};
    TableCreation *m_creation = nullptr;
    QQuickItem *m_levels = nullptr;
};
