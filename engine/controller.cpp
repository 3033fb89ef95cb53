#include "engine/controller.h"

#include "engine/scenes.h"

BoundListBase::BoundListBase(Controller *owner)
{
    owner->m_lists.push_back(this);
}

void Controller::componentComplete()
{
    for (const BoundListBase *list : m_lists) {
        for (const QString &fault : list->faults())
            Scenes::instance().reportFault(QLatin1String(metaObject()->className()), fault);
    }
    Element::componentComplete();
}
