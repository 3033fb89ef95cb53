#pragma once

#include "engine/callback.h"
#include "engine/device/service.h"

#include <QObject>

// The device itself and the application as it is installed there.
class Device : public QObject, public DeviceService<Device> {
public:
    // Random, and the same in every run if the key ring keeps it, else in this run only.
    void id(const Callback<QString> &answer);
    // Once the id is known. A ring that has stayed closed may keep the one of former runs.
    bool keepsId() const { return m_keepsId; }
    bool hasClosedRing() const { return m_hasClosedRing; }

    virtual QString applicationVersion() const;
    virtual QString packageId() const;

    // Landscape is the one with the top of a phone at the left.
    virtual Qt::ScreenOrientation orientation() const { return Qt::LandscapeOrientation; }
    virtual double dotsPerInch() const;

    // From now on the screen doesn't go dark by itself, until the game ends.
    virtual void keepAwake();

private:
    void findId(const std::function<void()> &ifNone);
    void keep(const QString &key, const QString &secret, const std::function<void(bool isKept)> &then);
    void setId(const QString &id, bool isKept);

    QString m_id;
    QList<Callback<QString>> m_askers; // while it isn't known
    bool m_keepsId = false;
    bool m_hasClosedRing = false;
    bool m_awake = false;
};
