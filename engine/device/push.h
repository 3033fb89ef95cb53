#pragma once

#include "engine/device/service.h"

#include <QString>

// Notifications that reach the device while the game is closed. Desktops have no such service.
class Push : public DeviceService<Push> {
public:
    // The id under which this device is subscribed; empty when it isn't.
    virtual QString subscribe([[maybe_unused]] const QString &applicationId) { return {}; }
};
