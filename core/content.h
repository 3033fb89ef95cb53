#pragma once

#include <QString>

// Where the content of the downloaded games lies, and how the client names itself to the server.
namespace GameUtil {

inline constexpr QLatin1StringView platformName{"android"};
inline constexpr QLatin1StringView brandTag{"VANTARO"};

// The folder with the version file and the bundles, and its copy on the delivery network.
QString versionBaseUrl();
QString bundleCdnUrl();

// Empty for a game that has none.
QString bundleFileName(const QString &key);

} // namespace GameUtil
