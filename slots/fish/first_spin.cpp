#include "slots/fish/first_spin.h"

#include "engine/device/settings.h"

using namespace Qt::StringLiterals;

bool FirstSpin::isNew()
{
    return stored<int>(u"needGuide"_s) == 0;
}

void FirstSpin::advance(int step)
{
    constexpr int Seen = 2;
    if (!isVisible() || step <= m_step)
        return;
    if (step == int(Step::Done)) {
        store(u"needGuide"_s, Seen);
        hide();
        return;
    }
    m_step = step;
    Q_EMIT advanced();
}
