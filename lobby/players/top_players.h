#pragma once

#include "core/list_request.h"
#include "lobby/panels/service_panel.h"

// The best players of the mini-games, for one game and by one measure at a time.
class TopPlayers : public ServicePanel {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Element *list MEMBER m_list)
    Q_PROPERTY(QVariantList games READ games CONSTANT)
    Q_PROPERTY(QString game MEMBER m_game NOTIFY chosen)
    Q_PROPERTY(int row READ row NOTIFY chosen) // of that game
    Q_PROPERTY(int kind MEMBER m_kind NOTIFY chosen)
    Q_PROPERTY(QVariantList players MEMBER m_players NOTIFY changed)
    Q_PROPERTY(ListRequest *request READ request CONSTANT)

public:
    static constexpr QLatin1StringView File{"Lobby/TopPlayersView.qml"};

    using ServicePanel::ServicePanel;

    // Asks anew also for the game that is shown.
    Q_INVOKABLE void showGame(const QString &code);
    Q_INVOKABLE void showKind(int kind);
    // A row of a new list shakes; one that comes into sight later doesn't.
    Q_INVOKABLE void welcome(Element *row);
    void close() override;

Q_SIGNALS:
    void chosen();
    void changed();

protected:
    void opened() override;

private:
    static QVariantList games();
    int row() const;
    void ask();
    void show(const QVariantList &players);
    ListRequest *request() { return &m_request; }

    Element *m_list = nullptr;
    QString m_game;
    int m_kind = 0;
    ListRequest m_request{this};
    QVariantList m_players;
};
