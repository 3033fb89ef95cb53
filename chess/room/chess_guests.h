#pragma once

#include "core/list_request.h"
#include "core/pop_up.h"
#include "engine/controller.h"
#include "shell/invitations.h"

// Those whom a player can ask to his board, each once for every opening of the list.
class ChessGuests : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(PopUp *panel MEMBER m_panel)
    Q_PROPERTY(ListRequest *request READ request CONSTANT)
    Q_PROPERTY(QVariantList players READ players NOTIFY changed)
    Q_PROPERTY(QStringList gone MEMBER m_gone NOTIFY goneChanged) // those he has asked

public:
    using Controller::Controller;

    Q_INVOKABLE void open();
    Q_INVOKABLE void close() { m_panel->close(); }
    Q_INVOKABLE void invite(const QString &name);

Q_SIGNALS:
    void changed();
    void goneChanged();

private:
    ListRequest *request() { return &m_request; }
    QVariantList players() const;

    PopUp *m_panel = nullptr;
    ListRequest m_request{this};
    QList<ZonePlayer> m_players;
    QStringList m_gone;
    QStringList m_invited;
};
