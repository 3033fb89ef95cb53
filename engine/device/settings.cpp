#include "engine/device/settings.h"

#include <QFile>
#include <QSettings>

namespace {

// Opened for each access: what is stored is on the disk at once. There are receipts and passwords of
// tables in it, which no other user of the device may read.
struct Settings : QSettings {
    Settings() : QSettings(QStringLiteral("portal"), QStringLiteral("portal")) {}
    ~Settings() override
    {
        sync();
        QFile::setPermissions(fileName(), QFile::ReadOwner | QFile::WriteOwner);
    }
};

} // namespace

QVariant storedValue(const QString &key)
{
    return Settings().value(key);
}

void store(const QString &key, const QVariant &value)
{
    Settings().setValue(key, value);
}
