#pragma once

#include "core/list_request.h"
#include "engine/controller.h"
#include "engine/input_field.h"

// Finds players by their names, page by page.
class PlayerSearch : public Controller {
    Q_OBJECT
    QML_NAMED_ELEMENT(PlayerSearchElement)
    Q_PROPERTY(InputField *field MEMBER m_field)
    Q_PROPERTY(int most MEMBER m_most) // of the players of a page that are shown
    Q_PROPERTY(ListRequest *request READ request CONSTANT)
    Q_PROPERTY(QVariantList rows READ rows NOTIFY found)
    Q_PROPERTY(int page READ page NOTIFY found)
    Q_PROPERTY(bool hasPrevious READ hasPrevious NOTIFY found)
    Q_PROPERTY(bool hasNext READ hasNext NOTIFY found)

public:
    struct Player {
        qint64 id = 0;
        QString name;
        int avatar = 0;
        bool isOnline = false;
    };

    using Controller::Controller;

    Q_INVOKABLE void search();
    Q_INVOKABLE void previous();
    Q_INVOKABLE void next();
    Q_INVOKABLE void choose(int row);
    // Nothing typed, nobody found.
    Q_INVOKABLE void clear();

Q_SIGNALS:
    void found();
    void chosen(const Player &player);

private:
    void ask(int page);
    ListRequest *request() { return &m_request; }
    QVariantList rows() const;
    int page() const { return m_page; }
    bool hasPrevious() const { return m_previous > 0; }
    bool hasNext() const { return m_next > 0; }

    ListRequest m_request{this};
    QByteArray m_asked;
    RoutineSlot m_patience; // until he may ask the same again
    InputField *m_field = nullptr;
    int m_most = 9;
    QString m_text; // that was searched for, whatever the field says by now
    QList<Player> m_players;
    int m_page = 0; // until somebody was searched for
    int m_previous = 0;
    int m_next = 0;
};
