#pragma once

#include <QObject>
#include <QVariant>
#include <QtQml/qqmlregistration.h>

// Mobile networks as the server listed them, of which one is chosen.
class NetworkChoice : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Each page with networks has its own")
    Q_PROPERTY(QVariantList networks MEMBER m_networks NOTIFY offered)
    Q_PROPERTY(int index READ index NOTIFY indexChanged)

public:
    using QObject::QObject;

    // The first one is chosen.
    template <class Network>
    void offer(const QList<Network> &networks)
    {
        m_networks.clear();
        for (const Network &network : networks)
            add(network.code, network.name);
        Q_EMIT offered();
        m_index = 0;
        Q_EMIT indexChanged();
    }
    Q_INVOKABLE void choose(int index);
    int index() const { return m_index; }

Q_SIGNALS:
    void offered();
    void indexChanged();
    void chosen(); // by the player

private:
    void add(const QString &code, const QString &name);

    QVariantList m_networks;
    int m_index = 0;
};
