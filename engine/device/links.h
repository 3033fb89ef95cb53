#pragma once

#include "engine/device/service.h"

#include <QUrl>

// Outside addresses lead to web pages only, never to files or programs of the device.
bool isWebAddress(const QUrl &address);

// Addresses for other programs of the device. Both functions return an empty text when a program
// took the address, else what to tell the player.
class Links : public DeviceService<Links> {
public:
    // In the browser, or in the device's store.
    [[nodiscard]] QString openPage(const QString &address);
    // Opens the composer; sending is up to the player.
    [[nodiscard]] QString writeSms(const QString &number, const QString &text);

protected:
    virtual bool open(const QUrl &url);
};
