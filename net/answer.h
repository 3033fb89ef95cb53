#pragma once

#include "net/in_message.h"
#include "net/server_connection.h"

// Lets a routine go on when the server has answered:
//
//     Answer answer;
//     co_await answer.to(OutMessage("MINIPOKER.START").writeInt(bet), this);
//     if (!answer)
//         co_return; // refused or lost, and the player knows why
class Answer {
public:
    // It goes out when the server has answered the one before, which somebody may have given up.
    Routine to(OutMessage request, QObject *owner)
    {
        const std::shared_ptr<State> state = m_state;
        const auto onReply = [state](InMessage &reply) {
            state->reply = reply;
            state->hasEnded = true;
        };
        const auto onFailed = [state](RequestEnd) { state->hasEnded = true; };
        server().ask(request, owner, onReply, onFailed);
        while (!state->hasEnded)
            co_await nextFrame();
    }

    explicit operator bool() const { return m_state->reply.has_value(); }
    InMessage &message() { return *m_state->reply; }

private:
    struct State {
        std::optional<InMessage> reply;
        bool hasEnded = false;
    };
    std::shared_ptr<State> m_state = std::make_shared<State>(); // outlives a routine that is stopped
};
