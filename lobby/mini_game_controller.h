#pragma once

#include "engine/controller.h"

// The bubble of the mini-games, over every screen. The player drags it to the side where it is out
// of his way; a tap unfolds the games beside it.
class MiniGameController : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Element *bubble MEMBER m_bubble)
    Q_PROPERTY(Element *gamesPanel MEMBER m_gamesPanel)
    Q_PROPERTY(bool panelOpen MEMBER m_panelOpen NOTIFY panelOpenChanged)

public:
    using Controller::Controller;

    // Puts the bubble at the nearer side.
    Q_INVOKABLE void dock();
    Q_INVOKABLE void unfold();
    Q_INVOKABLE void close();
    // By the name of its picture.
    Q_INVOKABLE void openGame(const QString &picture);

Q_SIGNALS:
    void panelOpenChanged();

protected:
    void created() override;

private:
    void rest();
    void setPanelOpen(bool open);

    Element *m_bubble = nullptr;
    Element *m_gamesPanel = nullptr;
    bool m_panelOpen = false;
    bool m_isDocked = false; // where the player wants it
};
