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
    // Quietly: the player hasn't asked, and is told of no failure.
    enum How { Openly, Quietly };

    // It goes out when the server has answered the one before, which somebody may have given up.
    Routine to(OutMessage request, How how = Openly)
    {
        bool hasEnded = false;
        const auto onReply = [&](InMessage &reply) {
            m_reply = reply;
            hasEnded = true;
        };
        const auto ask = how == Quietly ? &ServerConnection::askQuietly : &ServerConnection::ask;
        (server().*ask)(request, &m_asker, onReply, [&](RequestEnd) { hasEnded = true; });
        while (!hasEnded)
            co_await nextFrame();
    }

    explicit operator bool() const { return m_reply.has_value(); }
    InMessage &message() { return *m_reply; }

private:
    std::optional<InMessage> m_reply;
    QObject m_asker; // a routine that is stopped asks no more, and hears nothing
};
