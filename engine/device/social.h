#pragma once

#include "engine/callback.h"
#include "engine/device/service.h"

#include <QObject>

#include <optional>

// Log-in and sharing with the player's account in the social network. Desktops have no such
// service: there every attempt ends with an error that says so.
class Social : public QObject, public DeviceService<Social> {
    Q_OBJECT

public:
    struct Account {
        QString userId;
        QString token;
    };
    struct Link {
        QString address;
        QString title;
        QString description;
        QString picture;
    };
    struct Result {
        bool isCancelled = false;
        QString error = {}; // for the player; empty when it went well
        QString postId = {};
    };

    // Who is logged in, if anybody.
    virtual std::optional<Account> account() const { return {}; }
    // The token of the application itself, where the service is set up with one.
    virtual QString clientToken() const { return {}; }

    virtual void logIn(const QStringList &permissions, const Callback<Result> &answer);
    virtual void logOut() {}
    virtual void share(const Link &link, const Callback<Result> &answer);

Q_SIGNALS:
    // Screens of the service lie over the game, or are gone again.
    void coversGame(bool covers);
};
