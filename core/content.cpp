/*
 * Builds the content addresses from the hosts in the options, which are read at each call, and
 * maps a game's key to its bundle: "fish" gives data-release-android-fish.dlc, while "main" has a
 * name without a key.
 */
#include "core/content.h"

#include "engine/device/options.h"

#include <QStringList>

using namespace Qt::StringLiterals;

static QString contentFolder(const QString &host)
{
    return u"https://%1/gamedata/"_s.arg(host);
}

QString GameUtil::versionBaseUrl()
{
    return contentFolder(options().downloadHost);
}

QString GameUtil::bundleCdnUrl()
{
    return contentFolder(options().cdnHost);
}

QString GameUtil::bundleFileName(const QString &key)
{
    static const QStringList games =
        u"event mnp xeng ctn zda frt sl7 chest fish bird"_s.split(u' ');
    if (key == u"main")
        return u"data-release-android.dlc"_s;
    return games.contains(key) ? u"data-release-android-%1.dlc"_s.arg(key) : QString();
}
