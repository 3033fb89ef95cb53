#pragma once

#include "net/server_connection.h"

#include <QtQml/qqmlregistration.h>

// Asks the server for a list, or for what belongs to a row of it. The screen can show that it is awaited, that
// it came empty or that it didn't come. Only the newest question counts.
class ListRequest : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Whoever shows the list has it")
    Q_PROPERTY(bool underWay READ isUnderWay NOTIFY changed)
    Q_PROPERTY(bool answered READ isAnswered NOTIFY changed)
    Q_PROPERTY(bool failed READ hasFailed NOTIFY changed)

public:
    explicit ListRequest(QObject *screen) : QObject(screen) {}

    bool isUnderWay() const { return m_state == State::UnderWay; }
    bool isAnswered() const { return m_state == State::Answered; }
    bool hasFailed() const { return m_state == State::Failed; }

    // Reads the whole answer into a record, and only then shows it.
    template <class Read, class Show>
    void ask(const OutMessage &question, Read read, Show show)
    {
        m_repeat = [=, this] { ask(question, read, show); };
        setState(State::UnderWay);
        const auto end = [this, number = ++m_questions](State state) {
            if (number != m_questions)
                return false;
            setState(state);
            return state == State::Answered;
        };
        server().ask(question, this, [=](InMessage &reply) {
            const auto list = read(reply);
            if (end(reply.isOk() ? State::Answered : State::Failed))
                show(list);
        }, [=](RequestEnd) { end(State::Failed); });
    }
    // What was asked last.
    Q_INVOKABLE void askAgain()
    {
        const auto repeat = m_repeat; // which it sets anew
        repeat();
    }
    // The screen doesn't wait for it any more.
    void giveUp()
    {
        ++m_questions;
        setState(State::NotAsked);
    }

Q_SIGNALS:
    void changed();

private:
    enum class State { NotAsked, UnderWay, Answered, Failed };

    void setState(State state)
    {
        m_state = state;
        Q_EMIT changed();
    }

    State m_state = State::NotAsked;
    int m_questions = 0;
    std::function<void()> m_repeat;
};
