#include "core/loop_text.h"

#include "core/beat.h"
#include "core/global_state.h"
#include "engine/game_window.h"
#include "engine/label.h"
#include "engine/random.h"

// Steps of whole pixels, all of the same length, keep the letters steady.
Routine LoopText::run()
{
    for (;;) {
        co_await nextBeat();
        const double pixels = pixelsPerUnit(window());
        advance(std::max(1.0, std::round(m_speed / BeatsPerSecond * pixels)) / pixels);
    }
}

void LoopText::recycled(Element *item)
{
    if (auto *text = qobject_cast<Label *>(item); text && GlobalState::isLoggedIn)
        changeTextContent(text);
    // Behind short texts it would appear in the middle of the window.
    item->setX(std::max(item->x(), width()));
}

void LoopText::changeTextContent(Label *text) const
{
    if (!m_headlines.isEmpty())
        text->setText(m_headlines[randomBelow(int(m_headlines.size()))]);
}
