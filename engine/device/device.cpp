#include "engine/device/device.h"

#include "engine/device/credentials.h"

#include <QDBusConnection>
#include <QDBusMessage>
#include <QGuiApplication>
#include <QScreen>
#include <QUuid>

using namespace Qt::StringLiterals;

void Device::id(const Callback<QString> &answer)
{
    const QString key = u"device"_s;
    Credentials::instance().read(key, {this, [=, this](const std::optional<QString> &kept) {
        m_keepsId = kept.has_value();
        if (m_id.isEmpty())
            m_id = kept.value_or(QString());
        if (m_id.isEmpty()) {
            m_id = QUuid::createUuid().toString(QUuid::Id128);
            // A key ring that can't be read now may still keep the right one.
            if (kept)
                Credentials::instance().write(key, m_id);
        }
        answer(m_id);
    }});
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
