#pragma once

#include "net/server_connection.h"

#include <QtQml/qqmlregistration.h>

// Asks the server for a list. The screen can show that it is awaited, and that it came empty.
class ListRequest : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Whoever shows the list has it")
    Q_PROPERTY(bool underWay READ isUnderWay NOTIFY changed)
    Q_PROPERTY(bool answered READ isAnswered NOTIFY changed)

public:
    explicit ListRequest(QObject *screen) : QObject(screen) {}

    bool isUnderWay() const { return m_state == State::UnderWay; }
    bool isAnswered() const { return m_state == State::Answered; }

    // Reads the whole answer into a record, and only then shows it.
    template <class Read, class Show>
    void ask(const OutMessage &question, Read read, Show show)
    {
        setState(State::UnderWay);
        server().ask(question, this, [=, this](InMessage &reply) {
            const auto list = read(reply);
            if (reply.isOk())
                show(list);
            setState(reply.isOk() ? State::Answered : State::Failed);
        }, [this](RequestEnd) { setState(State::Failed); });
    }
    // The screen doesn't wait for it any more.
    void giveUp() { setState(State::Failed); }

Q_SIGNALS:
    void changed();

private:
    enum class State { Failed, UnderWay, Answered };

    void setState(State state)
    {
        m_state = state;
        Q_EMIT changed();
    }

    State m_state = State::Failed;
};

// Rows that follow their number.
template <class ReadRow>
auto readRows(InMessage &reply, ReadRow readRow)
{
    QList<decltype(readRow())> rows;
    for (int left = quint8(reply.readByte()); left > 0 && reply.isOk(); --left)
        rows << readRow();
    return rows;
}
