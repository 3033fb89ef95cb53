#pragma once

#include "engine/device/service.h"

#include <QQuickItem>

// Web pages in frames of the scene, one in each. Where the device can't embed them they open in
// its browser, and the frame says so.
class WebPages : public QObject, public DeviceService<WebPages> {
    Q_OBJECT

public:
    // Fills the frame, in place of the page that it shows.
    virtual void open(QQuickItem *frame, const QString &address);
    virtual void close(QQuickItem *frame);

Q_SIGNALS:
    void addressChanged(QQuickItem *frame, const QString &address);

private Q_SLOTS:
    void followPage();
};
