#pragma once

#include "engine/callback.h"
#include "engine/device/service.h"

#include <optional>

// Secrets, kept by the key ring of the device and nowhere else. A device without one remembers
// nothing.
class Credentials : public DeviceService<Credentials> {
public:
    // Answers without a value when the key ring can't be read, with an empty text when it keeps nothing under
    // the key, or when the player hasn't opened it.
    virtual void read(const QString &key, const Callback<std::optional<QString>> &answer);

    // An empty secret removes what was kept. Whether the ring keeps it now, only reading tells.
    virtual void write(const QString &key, const QString &secret, const Callback<> &done = {nullptr, {}});
};
