#pragma once

#include "engine/callback.h"
#include "engine/device/service.h"

#include <QObject>

// The device itself and the application as it is installed there.
class Device : public QObject, public DeviceService<Device> {
public:
    // Random, and the same in every run; without a key ring, in this run only.
    void id(const Callback<QString> &answer);
    bool keepsId() const { return m_keepsId; } // once it is known

    virtual QString applicationVersion() const;
    virtual QString packageId() const;

    // Landscape is the one with the top of a phone at the left.
    virtual Qt::ScreenOrientation orientation() const { return Qt::LandscapeOrientation; }
    virtual double dotsPerInch() const;

    // From now on the screen doesn't go dark by itself, until the game ends.
    virtual void keepAwake();

private:
    QString m_id;
    bool m_keepsId = false;
    bool m_awake = false;
};
