#pragma once

#include "chess/room/table_terms.h"
#include "core/known_table.h"
#include "core/pop_up.h"
#include "engine/controller.h"
#include "engine/input_field.h"
#include "net/server_connection.h"

// A table that the player looks at before he goes there: one of his own choice, or one to which
// he is invited.
class ChosenTable : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(PopUp *panel MEMBER m_panel)
    Q_PROPERTY(InputField *password MEMBER m_password)
    Q_PROPERTY(int number READ number NOTIFY changed)
    Q_PROPERTY(QString host READ host NOTIFY changed) // who invites him
    Q_PROPERTY(bool isLocked READ isLocked NOTIFY changed)
    Q_PROPERTY(bool hasSeat READ hasSeat NOTIFY changed) // for him
    Q_PROPERTY(QVariantMap table READ table NOTIFY changed)
    Q_PROPERTY(QString bet MEMBER m_bet NOTIFY changed)

public:
    struct Place {
        KnownTable table;
        bool isLocked = false; // so that he types the password
        QString host = {}; // who invites him
        bool hasRoom = false; // as the list of the room says
    };

    using Controller::Controller;

    // Who sits there, if the server tells it.
    static RoutineOf<std::optional<ZoneTableData>> ask(KnownTable table,
                                                       ServerConnection::How how = ServerConnection::Openly);
    void open(const Place &place, const ZoneTableData &data);
    // What the server says of the same table while he reads.
    void renew(const ZoneTableData &data);
    const PopUp *panel() const { return m_panel; }

    // To play there, or to watch.
    KnownTable seat(bool plays) const;

Q_SIGNALS:
    void changed();

private:
    int number() const { return m_place.table.number.value_or(0); }
    QString host() const { return m_place.host; }
    bool isLocked() const { return m_place.isLocked; }
    bool hasSeat() const;
    QVariantMap table() const { return describe(m_data); }

    PopUp *m_panel = nullptr;
    InputField *m_password = nullptr;
    Place m_place;
    ZoneTableData m_data;
    QString m_bet;
};
