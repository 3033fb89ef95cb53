#pragma once

#include "engine/label.h"
#include "shell/loading_control.h"

// In place of a service of the portal that is still to come.
class ComingPanel : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString title MEMBER m_title NOTIFY opened)

public:
    static constexpr QLatin1StringView File{"Lobby/ComingPanelView.qml"};
    static constexpr auto InLayer = LoadingControl::Layer::Panels;

    using Controller::Controller;

    void open(const QString &title);
    Q_INVOKABLE void close();

Q_SIGNALS:
    void opened();
    void closed();

private:
    QString m_title;
};
