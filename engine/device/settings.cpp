#include "engine/device/settings.h"

#include <QSettings>

// Opened for each access: what is stored is on the disk at once.
static QSettings settings()
{
    return QSettings(QStringLiteral("portal"), QStringLiteral("portal"));
}

QVariant storedValue(const QString &key)
{
    return settings().value(key);
}

void store(const QString &key, const QVariant &value)
{
    settings().setValue(key, value);
}
