#pragma once

#include "engine/device/device.h"
#include "engine/element.h"
#include "engine/scenes.h"

// A scene with this hands over to the loading scene at once.
class AssetBundleScene : public Element {
    Q_OBJECT
    QML_ELEMENT

public:
    using Element::Element;

protected:
    void created() override
    {
        Device::instance().keepAwake();
        Scenes::instance().load(QStringLiteral("Loading"));
    }
};
