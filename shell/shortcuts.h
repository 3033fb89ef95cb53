#pragma once

#include "net/command.h"
#include "shell/shell.h"

struct SmallGame;

// The floating windows of the mini-games, which stay open whatever scene is shown. A game registers
// its window like a scene, and declares it invisible; it is loaded when it is first opened:
//
//     static const SceneName window{u"tai_xiu"_s, u"qrc:/Betting/TaiXiuWindow.qml"_s};
class Shortcuts : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool isAnyOpen READ isAnyOpen NOTIFY anyOpenChanged)
    Q_PROPERTY(Element *front READ front NOTIFY frontChanged) // of the open ones, over the others

public:
    static constexpr QLatin1StringView File{"Shell/ShortcutsView.qml"};
    static constexpr auto InLayer = Shell::Layer::Windows;

    using Controller::Controller;

    // The one with this picture; false if there is none.
    bool open(const QString &picture);
    bool isAnyOpen() const;
    Element *front() const { return m_front; }
    // After each change of what is open, and of its order.
    Q_INVOKABLE void findFront();
    // They, or their X, reach into this part of the screen.
    bool reach(const QRectF &ofWindow) const;

Q_SIGNALS:
    void anyOpenChanged();
    void frontChanged();
    // A window is shown, or shown anew while it was open.
    void opened(Element *window);
    // One of them covers another part of the screen.
    void moved();
    // Its window tells him why, for it may be closed by now.
    void betRefused(Command command, const QString &why);

private:
    Element *load(const SmallGame &game);
    void grow(Element *window, double scale);
    void findRoom(Element *window, double scale);

    struct Spot {
        QPointF own; // where it lies alone
        QPointF given;
    };
    QHash<QString, Element *> m_windows;
    QHash<const Element *, Spot> m_spots;
    Element *m_front = nullptr;
};
