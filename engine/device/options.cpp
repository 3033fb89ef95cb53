/*
 * Resolves all options when options() is first called, and keeps them.
 */
#include "engine/device/options.h"

#include "engine/device/settings.h"

QString Options::read(const char *name, const char *fallback)
{
    const QByteArray variable = "PORTAL_" + QByteArray(name).toUpper();
    // A variable that is set but empty still wins, and so blanks the default.
    if (qEnvironmentVariableIsSet(variable))
        return qEnvironmentVariable(variable);
    return stored(QStringLiteral("options/") + QLatin1String(name), QString::fromUtf8(fallback));
}

Options &options()
{
    static Options options;
    return options;
}
