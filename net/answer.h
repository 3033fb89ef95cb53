#pragma once

#include "net/in_message.h"
#include "net/server_connection.h"

// Lets a routine go on when the server has answered, with what it says:
//
//     std::optional<InMessage> answer = co_await answerTo(OutMessage("QUICK_PLAY"));
//     if (!answer)
//         co_return; // refused or lost, and the player knows why
//
// It goes out when the server has answered the one before, which somebody may have given up.
inline RoutineOf<std::optional<InMessage>>
answerTo(OutMessage request, ServerConnection::How how = ServerConnection::Openly)
{
    QObject asker; // a routine that is stopped asks no more, and hears nothing
    std::optional<InMessage> answer;
    bool hasEnded = false;
    const auto onReply = [&](InMessage &reply) {
        answer = reply;
        hasEnded = true;
    };
    server().ask(request, &asker, onReply, [&](RequestEnd) { hasEnded = true; }, how);
    while (!hasEnded)
        co_await nextFrame();
    co_return answer;
}
