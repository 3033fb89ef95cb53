/*
 * Offers the room that was seen last, or null if it is narrower than 350, dimmed or reached by the
 * shortcuts; an older room is not tried instead.
 */
#include "shell/news_room.h"

#include "engine/dimmer.h"
#include "shell/shortcuts.h"

const NewsRoom *NewsRoom::open()
{
    constexpr double Narrowest = 350;
    const NewsRoom *room = s_seen.isEmpty() ? nullptr : s_seen.constLast();
    const bool isOpen = room && room->width() >= Narrowest && !Dimming::instance().isOnBeside(room->m_beside)
                        && !shell<Shortcuts>()->reach(room->mapRectToScene(room->boundingRect()));
    return isOpen ? room : nullptr;
}
