#include "core/current_place.h"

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
