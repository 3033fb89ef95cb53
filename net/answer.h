#pragma once

#include "net/in_message.h"
#include "net/server_connection.h"

// Lets a routine go on when the server has answered:
//
//     Answer answer;
//     co_await answer.to(OutMessage("MINIPOKER.START").writeInt(bet));
//     if (!answer)
//         co_return; // refused or lost, and the player knows why
class Answer {
public:
    using enum ServerConnection::How;

    // It goes out when the server has answered the one before, which somebody may have given up.
    Routine to(OutMessage request, ServerConnection::How how = Openly)
    {
        bool hasEnded = false;
        const auto onReply = [&](InMessage &reply) {
            m_reply = reply;
            hasEnded = true;
        };
        server().ask(request, &m_asker, onReply, [&](RequestEnd) { hasEnded = true; }, how);
        while (!hasEnded)
            co_await nextFrame();
    }

    explicit operator bool() const { return m_reply.has_value(); }
    InMessage &message() { return *m_reply; }

private:
    std::optional<InMessage> m_reply;
    QObject m_asker; // a routine that is stopped asks no more, and hears nothing
};
