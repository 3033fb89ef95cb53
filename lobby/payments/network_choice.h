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

    // The one that was chosen stays so as long as it is offered; else it's the first.
    template <class Network>
    void offer(const QList<Network> &networks)
    {
        const QString chosen = code();
        m_networks.clear();
        m_index = 0;
        for (const Network &network : networks) {
            if (network.code == chosen)
                m_index = int(m_networks.size());
            add(network.code, network.name);
        }
        Q_EMIT offered();
        Q_EMIT indexChanged();
    }
    Q_INVOKABLE void choose(int index);
    int index() const { return m_index; }
    QString code() const; // of the chosen one

Q_SIGNALS:
    void offered();
    void indexChanged();
    void chosen(); // by the player

private:
    void add(const QString &code, const QString &name);

    QVariantList m_networks;
    int m_index = 0;
};
