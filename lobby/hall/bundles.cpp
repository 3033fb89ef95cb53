/*
 * Downloads the data of the games and keeps it as files, with a stored version number for each.
 * readVersions fetches the list of versions and sizes when the object is made and again before
 * each download, and removes files that are older than the list says. download then fetches the
 * bundle, follow reports its progress and watches for a stall, and keep writes it to the device.
 * m_loading holds the key from loadData until the end of download and so shuts out a second one.
 */
#include "lobby/hall/bundles.h"

#include "core/content.h"
#include "core/notices.h"
#include "engine/device/settings.h"
#include "net/download.h"

#include <QDir>
#include <QNetworkReply>
#include <QSaveFile>
#include <QStandardPaths>

using namespace Qt::StringLiterals;

static QString fileOf(const QString &key)
{
    const QDir data = QStandardPaths::writableLocation(QStandardPaths::AppDataLocation);
    return data.filePath(u"DLC/"_s + GameUtil::bundleFileName(key));
}

static QString versionKey(const QString &game)
{
    return u"Version"_s + game;
}

Bundles::Bundles(QObject *parent) : QObject(parent)
{
    startRoutine(this, readVersions());
}

QStringList Bundles::ready() const
{
    QStringList keys = m_bundles.keys();
    keys.removeIf([](const QString &key) { return !QFile::exists(fileOf(key)); });
    return keys;
}

void Bundles::loadData(const QString &key)
{
    if (!m_loading.isEmpty() || !m_bundles.contains(key))
        return;
    m_loading = key;
    m_progress = 0;
    Q_EMIT changed();
    Q_EMIT progressed();
    startRoutine(this, download(key));
}

// "Chest|3|5000000,Fish|…": the games with their versions and sizes.
Routine Bundles::readVersions()
{
    QNetworkReply *reply =
        startDownload(m_web, GameUtil::versionBaseUrl() + u"version.txt"_s, {.bytes = 64 * 1024});
    while (!reply->isFinished())
        co_await nextFrame();
    reply->deleteLater();
    if (reply->error() != QNetworkReply::NoError)
        co_return;
    for (const QString &entry : QString::fromUtf8(reply->readAll()).split(u',')) {
        const QStringList fields = entry.split(u'|');
        for (auto bundle = m_bundles.begin(); bundle != m_bundles.end(); ++bundle) {
            if (!entry.contains(bundle->game))
                continue;
            bundle->version = fields.value(1).toInt();
            bundle->size = fields.value(2).toLongLong();
            if (stored<int>(versionKey(bundle->game)) < bundle->version)
                QFile::remove(fileOf(bundle.key()));
        }
    }
    Q_EMIT changed();
}

Routine Bundles::download(QString key)
{
    constexpr double LongestStall = 10;
    constexpr DownloadLimits Limits{200'000'000, FrameStage::Forever, 30'000};
    co_await readVersions(); // the one that comes is the newest
    const qint64 size = m_bundles[key].size;
    const QString file = GameUtil::bundleFileName(key);
    QNetworkReply *reply = startDownload(m_web, GameUtil::versionBaseUrl() + file, Limits);
    co_await follow(reply, size, LongestStall);
    // Unfinished here means stalled for ten seconds; only then is the other address tried, and
    // without a limit for stalls. A download that ended in an error is finished too and goes on to
    // the message.
    if (!reply->isFinished()) {
        breakOff(reply, u"it has stalled"_s);
        reply->deleteLater();
        reply = startDownload(m_web, GameUtil::bundleCdnUrl() + file, Limits);
        co_await follow(reply, size, FrameStage::Forever);
    }
    reply->deleteLater();

    const QString failure = reply->error() == QNetworkReply::NoError
        ? keep(key, reply->readAll())
        : u"Đã xảy ra lỗi từ máy chủ."_s;
    if (failure.isEmpty())
        co_await seconds(0.5); // so that the player sees it complete
    else
        GameUtil::showMessage(failure);
    m_loading.clear();
    Q_EMIT changed();
}

// Until its end, or until it stalls: it has to gain more than two hundredths in that time.
Routine Bundles::follow(QNetworkReply *reply, qint64 size, double longestStall)
{
    constexpr double LeastGain = 0.02;
    double gained = 0;
    double gainedAt = FrameClock::instance().time();
    while (!reply->isFinished() && FrameClock::instance().time() - gainedAt <= longestStall) {
        co_await nextFrame();
        const qint64 announced = reply->header(QNetworkRequest::ContentLengthHeader).toLongLong();
        // The announced length goes before the listed one, and the least is 1, so nothing is
        // divided by zero. With 1,000,000 of 5,000,000 bytes here the progress is 0.2.
        const auto whole = double(std::max(announced > 0 ? announced : size, qint64(1)));
        m_progress = std::min(double(reply->bytesAvailable()) / whole, 1.0);
        Q_EMIT progressed();
        // Small gains add up, since the mark moves only here: from 0.10, a step to 0.11 leaves the
        // clock running and 0.13 restarts it.
        if (m_progress > gained + LeastGain) {
            gained = m_progress;
            gainedAt = FrameClock::instance().time();
        }
    }
}

// What went wrong, if anything. The old file stays until the new one is complete.
QString Bundles::keep(const QString &key, const QByteArray &content) const
{
    QDir().mkpath(QFileInfo(fileOf(key)).path());
    QSaveFile file(fileOf(key));
    file.open(QIODevice::WriteOnly);
    file.write(content);
    if (!file.commit())
        return u"Không lưu được dữ liệu. Vui lòng kiểm tra bộ nhớ của máy."_s;
    // Only after the commit, which also fails when opening or writing did. Stored earlier, the new
    // number would make an old file pass for the new one.
    store(versionKey(m_bundles[key].game), m_bundles[key].version);
    return {};
}
