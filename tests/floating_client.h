#pragma once

#include "core/money_manager.h"
#include "shell/shortcuts.h"
#include "tests/client.h"
#include "windows/floating_game.h"

// A player in the lobby who opens the window of a small game.
template <class Game>
struct FloatingClient : ClientTest {
    FloatingClient()
    {
        logIn();
        practice.timetable.runByHand();
    }

    Game *game() const
    {
        return qobject_cast<Game *>(
            search([](const QQuickItem *item) { return qobject_cast<const Game *>(item); }));
    }
    qint64 chips() { return session().account->chips; }
    // As he reads it, which may be later.
    static qint64 shownChips() { return MoneyManager::instance().shownAmount(); }
};
