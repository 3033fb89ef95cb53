#pragma once

#include "core/tai_xiu_room.h"
#include "engine/controller.h"

// The bubble of the mini-games, over every screen. The player drags it to the side where it is out
// of his way; a tap unfolds the games beside it. It makes way for windows, dialogs and whatever else
// reaches it. It also tells of the spins that an event gives him,
// and how the round of Tai Xiu goes while its window is closed.
class MiniGameController : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Element *bubble MEMBER m_bubble)
    Q_PROPERTY(Element *gamesPanel MEMBER m_gamesPanel)
    Q_PROPERTY(bool panelOpen MEMBER m_panelOpen NOTIFY panelOpenChanged)
    Q_PROPERTY(QVariantList games READ games CONSTANT)
    Q_PROPERTY(QString spins READ spins NOTIFY spinsChanged) // empty without an event

public:
    using Controller::Controller;

    QString spins() const;

    // Puts the bubble at the nearer side.
    Q_INVOKABLE void dock();
    Q_INVOKABLE void unfold();
    Q_INVOKABLE void close();
    // By the name of its picture.
    Q_INVOKABLE void openGame(const QString &picture);

Q_SIGNALS:
    void panelOpenChanged();
    void spinsChanged();

protected:
    void created() override;
    void becameVisible() override { TaiXiuRoom::instance().followInBubble(true); }
    void becameHidden() override { TaiXiuRoom::instance().followInBubble(false); }

private:
    static QVariantList games();
    void askForEvent();
    void fitWindow();
    void rest();
    void placeGames();
    void makeWay();
    void setPanelOpen(bool open);

    Element *m_bubble = nullptr;
    Element *m_gamesPanel = nullptr;
    bool m_panelOpen = false;
    bool m_hasEvent = false;
    bool m_isDocked = false; // where the player wants it
};
