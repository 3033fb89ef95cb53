#pragma once

#include "core/loop_text.h"
#include "engine/controller.h"
#include "engine/label.h"
#include "lobby/entrance/log_in.h"
#include "lobby/hall/navigation.h"
#include "lobby/hall/player_welcome.h"
#include "lobby/hall/services.h"
#include "lobby/hall/top_slide.h"
#include "shell/shortcuts.h"

// The first screen, and the one that games return to. Each of its jobs has an object of its own.
class LobbyControl : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")
    Q_PROPERTY(LogIn *logIn READ logIn CONSTANT)
    Q_PROPERTY(TopSlide *topSlide READ topSlide CONSTANT)
    Q_PROPERTY(Navigation *navigation READ navigation CONSTANT)
    Q_PROPERTY(Services *services READ services CONSTANT)
    Q_PROPERTY(PlayerWelcome *welcome READ welcome CONSTANT)
    Q_PROPERTY(Shortcuts *windows READ windows CONSTANT) // that float over it; none at a log-out
    Q_PROPERTY(Element *waysIn MEMBER waysIn)
    Q_PROPERTY(Element *player MEMBER player)
    Q_PROPERTY(Element *settings MEMBER settings)
    Q_PROPERTY(Label *unread MEMBER unread)
    Q_PROPERTY(Label *events MEMBER events)
    Q_PROPERTY(LoopText *loopText MEMBER loopText)

public:
    // They make way for the services.
    enum class Block { Top, Bottom, Ticker, Hall };
    Q_ENUM(Block)
    BOUND_LIST(Element, Block, blocks)

    using Controller::Controller;

    // Null while another scene is open.
    static LobbyControl *instance();

    LogIn *logIn() { return &m_logIn; }
    TopSlide *topSlide() { return &m_topSlide; }
    Navigation *navigation() { return &m_navigation; }
    Services *services() { return &m_services; }
    PlayerWelcome *welcome() { return &m_welcome; }

    // Whatever way he took.
    void playerLoggedIn();

    Element *waysIn = nullptr; // for those who are not in yet; the others are for players
    Element *player = nullptr;
    Element *settings = nullptr;
    Label *unread = nullptr;
    Label *events = nullptr;
    LoopText *loopText = nullptr;

Q_SIGNALS:
    // They come first; what lies around them is loaded now.
    void gamesShown();

protected:
    void created() override;

private:
    static Shortcuts *windows() { return Shell::instance() ? shell<Shortcuts>() : nullptr; }
    Routine showGames();
    Routine greetServer();
    void showPlayer();
    // Once after each log-in. Who goes back to his match first finds it when he comes here again.
    void openFirstWindow();

    static inline bool s_awaitsFirstWindow = false;

    LogIn m_logIn{this};
    TopSlide m_topSlide{this};
    Navigation m_navigation{this};
    Services m_services{this};
    PlayerWelcome m_welcome{this};
};
