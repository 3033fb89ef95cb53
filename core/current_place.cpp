#include "core/current_place.h"

#include "net/server_connection.h"

std::optional<CurrentPlace> readCurrentPlace(InMessage &path)
{
    CurrentPlace place;
    path.readRows(path.readByte(), [&] {
        place.type = path.readAscii();
        place.id = path.readAscii();
        place.name = path.readString();
    });
    return path.isOk() && !place.id.isEmpty() ? std::optional(place) : std::nullopt;
}

// Anew after each answer, and once more where none has come.
static Routine follow(QPointer<QObject> caller, std::function<void(const CurrentPlace &)> onPlace)
{
    constexpr double Pause = 0.7;
    const OutMessage question("GET_CURRENT_PATH");
    QObject asker; // hears nothing more when this is stopped
    bool isAsking = false;
    const auto onPath = [&](InMessage &path) {
        isAsking = false;
        const auto place = readCurrentPlace(path);
        if (caller && place) // or this is about to be stopped
            onPlace(*place);
    };
    for (;;) {
        co_await server().overdue(Pause);
        if (isAsking)
            server().repeat(question, &asker);
        else
            server().askQuietly(question, &asker, onPath, [&](RequestEnd) { isAsking = false; });
        isAsking = true;
    }
}

RoutineHandle followPlace(QObject *asker, const std::function<void(const CurrentPlace &)> &onPlace)
{
    return startRoutine(asker, follow(asker, onPlace));
}
