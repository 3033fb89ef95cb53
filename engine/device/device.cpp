/*
 * Finds or makes the id of the device, and answers for the desktop. The first call of id() starts
 * a chain of key ring reads and writes, each step running in the callback of the one before. Every
 * branch ends in setId(), which answers all who wait.
 */
#include "engine/device/device.h"

#include "engine/device/credentials.h"

#include <QDBusConnection>
#include <QDBusMessage>
#include <QGuiApplication>
#include <QScreen>
#include <QUuid>

using namespace Qt::StringLiterals;

static const QString KeyOfId = u"device"_s;

static QString newId()
{
    return QUuid::createUuid().toString(QUuid::Id128);
}

void Device::id(const Callback<QString> &answer)
{
    if (!m_id.isEmpty())
        return answer(m_id);
    m_askers << answer;
    // Only the first asker starts the search; a second search could write a competing id.
    if (m_askers.size() > 1)
        return;
    findId([this] {
        // A ring that the player hasn't opened seems to be empty. Writing asks him once more for its password,
        // and would then replace the id that it keeps.
        const QString trial = u"trial"_s;
        keep(trial, u"1"_s, [=, this](bool isOpen) {
            m_hasClosedRing = !isOpen;
            if (!isOpen)
                return setId(newId(), false);
            Credentials::instance().write(trial, {});
            // Opening the ring for the trial may have uncovered an older id, so it is looked for
            // again before a new one is written.
            findId([this] {
                const QString id = newId();
                keep(KeyOfId, id, [=, this](bool isKept) { setId(id, isKept); });
            });
        });
    });
}

void Device::findId(const std::function<void()> &ifNone)
{
    Credentials::instance().read(KeyOfId, {this, [=, this](const std::optional<QString> &kept) {
        if (!kept)
            setId(newId(), false);
        else if (kept->isEmpty())
            ifNone();
        else
            setId(*kept, true);
    }});
}

// Writing doesn't tell whether it worked, so the value is read back, and only an equal text counts
// as kept.
void Device::keep(const QString &key, const QString &secret, const std::function<void(bool isKept)> &then)
{
    Credentials::instance().write(key, secret, {this, [=, this] {
        Credentials::instance().read(key, {this, [=](const auto &kept) { then(kept == secret); }});
    }});
}

void Device::setId(const QString &id, bool isKept)
{
    m_id = id;
    m_keepsId = isKept;
    // The list is emptied before the answers go out: a callback may call id() again and is then
    // answered from m_id.
    for (const auto &answer : std::exchange(m_askers, {}))
        answer(id);
}

QString Device::applicationVersion() const
{
    return QStringLiteral(PORTAL_VERSION);
}

QString Device::packageId() const
{
    return u"vantaro.portal"_s;
}

double Device::dotsPerInch() const
{
    return qGuiApp->primaryScreen()->physicalDotsPerInch();
}

void Device::keepAwake()
{
    if (std::exchange(m_awake, true))
        return;
    const QString name = u"org.freedesktop.ScreenSaver"_s;
    QDBusMessage inhibit = QDBusMessage::createMethodCall(
        name, u"/org/freedesktop/ScreenSaver"_s, name, u"Inhibit"_s);
    inhibit << packageId() << u"Đang chơi"_s;
    QDBusConnection::sessionBus().send(inhibit);
}
