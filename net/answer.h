#pragma once

#include "net/in_message.h"
#include "net/server_connection.h"

// Several commands at once, so that the way there and back counts only once. The routine goes on when all of
// them have ended.
inline RoutineOf<QList<std::optional<InMessage>>>
answersTo(QList<OutMessage> requests, ServerConnection::How how = ServerConnection::Openly)
{
    QObject asker; // a routine that is stopped asks no more, and hears nothing
    QList<std::optional<InMessage>> answers(requests.size());
    qsizetype left = requests.size();
    for (qsizetype i = 0; i < requests.size(); ++i) {
        const auto onReply = [&, i](InMessage &reply) {
            answers[i] = reply;
            --left;
        };
        server().ask(requests[i], &asker, onReply, [&](RequestEnd) { --left; }, how);
    }
    while (left > 0)
        co_await nextFrame();
    co_return answers;
}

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
    const auto answers = co_await answersTo({request}, how);
    co_return answers.first();
}
