#pragma once

#include "shell/shell.h"

// Web pages over the game, each in a frame with a way back: one for lost passwords, one for
// everything else.
class WebFrames : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")

public:
    static constexpr QLatin1StringView File{"Shell/WebFramesView.qml"};
    static constexpr auto InLayer = Shell::Layer::Panels;

    enum class Purpose { Verification, LostPassword };
    Q_ENUM(Purpose)
    BOUND_LIST(Element, Purpose, frames)
    BOUND_LIST(Element, Purpose, pages)

    using Controller::Controller;

    void openWebview(const QString &address, bool forLostPassword);
    Q_INVOKABLE void closeWebViewLostPass() { close(Purpose::LostPassword); }
    // The player may have verified his phone there: what is known of him is asked again.
    Q_INVOKABLE void closeWebViewAuthen() { close(Purpose::Verification); }

private:
    void close(Purpose purpose);
    void reloadPlayer();
};
