#pragma once

#include <QTcpServer>
#include <QTcpSocket>

#include <deque>
#include <functional>

// Lies between the client and the server. It passes on all bytes in order, after as long as the line takes
// each way on the test's clock, until it is cut.
class Wire : public QTcpServer {
public:
    explicit Wire(quint16 server)
    {
        listen(QHostAddress::LocalHost);
        connect(this, &QTcpServer::newConnection, this, [=, this] {
            QTcpSocket *near = nextPendingConnection();
            auto *far = new QTcpSocket(near);
            far->connectToHost(QHostAddress::LocalHost, server);
            for (QTcpSocket *end : {near, far}) // a pause of the system's would take seconds of the test's clock
                end->setSocketOption(QAbstractSocket::LowDelayOption, 1);
            join(near, far);
            join(far, near);
        });
    }
    ~Wire() override
    {
        isCut = true; // nobody is left to whom their ends matter
        qDeleteAll(findChildren<QTcpSocket *>(Qt::FindDirectChildrenOnly));
    }
    void advance(double seconds)
    {
        m_now += seconds;
        while (!m_underWay.empty() && m_underWay.front().due <= m_now) {
            const auto arrive = std::move(m_underWay.front().arrive);
            m_underWay.pop_front();
            arrive();
        }
    }

    double oneWay = 0; // seconds
    bool isCut = false;

private:
    struct Bytes {
        double due;
        std::function<void()> arrive;
    };

    void join(QTcpSocket *from, QTcpSocket *to)
    {
        connect(from, &QTcpSocket::readyRead, to, [=, this] {
            carry([to = QPointer(to), bytes = from->readAll()] {
                if (to)
                    to->write(bytes);
            });
        });
        connect(from, &QTcpSocket::disconnected, to, [=, this] {
            carry([to = QPointer(to)] {
                if (to)
                    to->disconnectFromHost();
            });
        });
    }
    void carry(std::function<void()> arrive)
    {
        if (isCut)
            return;
        if (oneWay == 0 && m_underWay.empty())
            arrive();
        else // none overtakes those before it
            m_underWay.push_back({m_now + oneWay, std::move(arrive)});
    }

    double m_now = 0;
    std::deque<Bytes> m_underWay;
};
