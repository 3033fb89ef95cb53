#pragma once

#include "engine/element.h"

class QQmlEngine;

// Scenes by name, one at a time. A new one is loaded on the next frame, never inside the call,
// so that the code which asks for it ends before its own scene does.
class Scenes : public QObject, public FrameStage {
    Q_OBJECT

public:
    static Scenes &instance();

    // Where scenes are shown; what stays across them lies above.
    void setPlaces(QQmlEngine *engine, QQuickItem *scenes, QQuickItem *kept);

    void load(const QString &name);

    // An element from a file; without a parent over what the scene has so far.
    Element *create(const QUrl &url, QQuickItem *parent = nullptr);

    // Puts an element over all scenes; the root of one, while it is created, so outlives it.
    void keep(Element *root);

    QString current() const { return m_current; }
    Element *scene() const { return m_scene; }

    // What was found wrong while scenes were loaded.
    QStringList faults() const { return m_faults; }
    void reportFault(const QString &where, const QString &what);

    void runFrame() override;
    double idleFor() const override { return m_next.isEmpty() ? Forever : 0; }

Q_SIGNALS:
    void loaded(const QString &name);

private:
    Scenes();

    QQmlEngine *m_engine = nullptr;
    QPointer<QQuickItem> m_sceneLayer;
    QPointer<QQuickItem> m_keptLayer;
    QPointer<Element> m_scene;
    QString m_current;
    QString m_next;
    QStringList m_faults;
};

// Names the scene of a controller; stands in the controller's source file:
//
//     static const SceneName lobby{u"Lobby"_s, u"qrc:/Lobby/LobbyScene.qml"_s};
class SceneName {
public:
    SceneName(const QString &name, const QString &url) { all()[name] = url; }
    static QHash<QString, QString> &all();
};
