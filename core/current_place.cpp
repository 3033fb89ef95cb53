#include "core/current_place.h"

#include "net/server_connection.h"

std::optional<CurrentPlace> readCurrentPlace(InMessage &path)
{
    CurrentPlace place;
    for (int left = path.readByte(); left > 0 && path.isOk(); --left) {
        place.type = path.readAscii();
        place.id = path.readAscii();
        place.name = path.readString();
    }
    return path.isOk() && !place.id.isEmpty() ? std::optional(place) : std::nullopt;
}

static Routine askAgain(OutMessage question, QObject *asker, ServerConnection::Handler onReply)
{
    constexpr double Patience = 0.7;
    for (;;) {
        co_await seconds(Patience);
        server().forget(question.command(), asker); // that answer may be lost too
        server().askQuietly(question, asker, onReply);
    }
}

RoutineHandle followPlace(QObject *asker, const std::function<void(const CurrentPlace &)> &onPlace)
{
    const auto onPath = [=](InMessage &path) {
        if (const auto place = readCurrentPlace(path))
            onPlace(*place);
    };
    return startRoutine(asker, askAgain(OutMessage("GET_CURRENT_PATH"), asker, onPath));
}
