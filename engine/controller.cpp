#include "engine/controller.h"

#include "engine/scenes.h"

BoundListBase::BoundListBase(Controller *owner)
{
    owner->m_lists.push_back(this);
}

void Controller::componentComplete()
{
    QStringList faults;
    for (int i = staticMetaObject.propertyCount(); i < metaObject()->propertyCount(); ++i) {
        const QMetaProperty property = metaObject()->property(i);
        const QMetaType type = property.metaType();
        const bool isElement = type.flags().testFlag(QMetaType::PointerToQObject)
                               && type.metaObject()->inherits(&Element::staticMetaObject);
        if (isElement && property.isWritable() && !property.read(this).value<Element *>())
            faults << QStringLiteral("it has no %1").arg(QLatin1String(property.name()));
    }
    for (const BoundListBase *list : m_lists)
        faults << list->faults();
    for (const QString &fault : std::as_const(faults))
        Scenes::instance().reportFault(QLatin1String(metaObject()->className()), fault);
    Element::componentComplete();
}
