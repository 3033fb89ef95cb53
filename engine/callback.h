#pragma once

#include <QPointer>

#include <functional>

// What to do with an answer, which may come at once or much later. It is dropped when its owner
// is gone by then:
//
//     credentials.read(key, {this, [this](const auto &password) { … }});
template <class... Answer>
class Callback {
public:
    Callback(QObject *owner, std::function<void(const Answer &...)> step)
        : m_owner(owner), m_step(std::move(step))
    {
    }

    void operator()(const Answer &...answer) const
    {
        if (m_owner)
            m_step(answer...);
    }

    QObject *owner() const { return m_owner; }

private:
    QPointer<QObject> m_owner;
    std::function<void(const Answer &...)> m_step;
};
