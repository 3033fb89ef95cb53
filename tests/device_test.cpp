#include "engine/device/device.h"
#include "engine/device/options.h"
#include "engine/device/settings.h"
#include "engine/device/social.h"
#include "tests/device.h"
#include "tests/stage.h"
#include "tests/waiting.h"

#include <QDir>
#include <QTest>

using namespace Qt::StringLiterals;

namespace {

struct DeviceTest : testing::Test {
    SeenLinks &links = Links::use<SeenLinks>();
    QObject owner;
};

QString deviceId()
{
    Device::use<Device>();
    QObject owner;
    QString id;
    Device::instance().id({&owner, [&](const QString &answer) { id = answer; }});
    return id;
}

} // namespace

TEST_F(DeviceTest, SettingsKeepTheirTypes)
{
    store(u"mute"_s, 1);
    store(u"user"_s, u"Ngọc, 12"_s);
    EXPECT_EQ(stored<int>(u"mute"_s), 1);
    EXPECT_TRUE(stored<bool>(u"mute"_s));
    EXPECT_EQ(stored<QString>(u"user"_s), u"Ngọc, 12"_s);
    EXPECT_EQ(stored(u"user"_s, 7), 7);
    EXPECT_EQ(stored(u"none"_s, 7), 7);
}

TEST_F(DeviceTest, SettingsAreForTheirOwnerAlone)
{
    const QString file = QDir::home().filePath(u"portal/portal.conf"_s);
    const auto own = QFile::ReadOwner | QFile::WriteOwner | QFile::ReadUser | QFile::WriteUser;
    store(u"mute"_s, 1);
    EXPECT_EQ(QFile::permissions(file), own);
    QFile::setPermissions(file, own | QFile::ReadGroup | QFile::ReadOther); // as it was once
    EXPECT_EQ(stored<int>(u"mute"_s), 1);
    EXPECT_EQ(QFile::permissions(file), own);
}

TEST_F(DeviceTest, EnvironmentComesBeforeTheFileAndTheFileBeforeTheDefault)
{
    const QString usual = Options().serverHost;
    store(u"options/server_host"_s, u"file.example"_s);
    EXPECT_EQ(Options().serverHost, u"file.example"_s);
    qputenv("PORTAL_SERVER_HOST", "environment.example");
    EXPECT_EQ(Options().serverHost, u"environment.example"_s);
    qunsetenv("PORTAL_SERVER_HOST");
    store(u"options/server_host"_s, usual);
}

TEST_F(DeviceTest, OnlyWebPagesOpenInTheBrowser)
{
    for (const QString &address : {u"https://a.example/tin?id=1"_s, u"http://a.example"_s})
        EXPECT_EQ(links.openPage(address), QString());
    EXPECT_EQ(links.seen.size(), 2);
    for (const QString &address : {u""_s, u"file:///etc/passwd"_s, u"javascript:alert(1)"_s,
                                   u"a.example"_s, u"https:///path"_s, u"--help"_s})
        EXPECT_NE(links.openPage(address), QString()) << address.toStdString();
    EXPECT_EQ(links.seen.size(), 2);
    links.works = false;
    EXPECT_TRUE(links.openPage(u"https://a.example"_s).contains(u"a.example"_s));
}

TEST_F(DeviceTest, TextOfAnSmsStaysWhole)
{
    EXPECT_EQ(links.writeSms(u"+8000"_s, u"MK tí&body=#1"_s), QString());
    EXPECT_EQ(links.seen, QStringList(u"sms:+8000?body=MK%20t%C3%AD%26body%3D%231"_s));
    links.works = false;
    EXPECT_TRUE(links.writeSms(u"8000"_s, u"MK tí"_s).contains(u"“MK tí” gửi 8000"_s));

    links.works = true;
    links.seen.clear();
    EXPECT_FALSE(links.writeSms(u"8000?body=MUA"_s, u"MK"_s).isEmpty());
    EXPECT_FALSE(links.writeSms({}, u"MK"_s).isEmpty());
    EXPECT_EQ(links.seen, QStringList());
    EXPECT_EQ(links.writeSms(u"*101*1"_s, u"MK"_s), QString());
    EXPECT_EQ(links.seen, QStringList(u"sms:*101*1?body=MK"_s));
}

TEST_F(DeviceTest, WithoutAKeyRingNothingIsRemembered)
{
    Credentials &credentials = Credentials::use<Credentials>();
    credentials.write(u"password"_s, u"secret"_s);
    int answers = 0;
    auto *gone = new QObject;
    credentials.read(u"password"_s, {gone, [&](const auto &) { answers += 100; }});
    delete gone;
    credentials.read(u"password"_s, {&owner, [&](const auto &password) {
        ++answers;
        EXPECT_FALSE(password.has_value());
    }});
    EXPECT_TRUE(QTest::qWaitFor([&] { return answers; }, LongestWaitMs));
    EXPECT_EQ(answers, 1);
}

TEST_F(DeviceTest, DeviceIdLastsAsLongAsItsKeyRing)
{
    auto &keyRing = Credentials::use<KeyRing>();
    const QString id = deviceId();
    EXPECT_EQ(id.size(), 32);
    EXPECT_TRUE(Device::instance().keepsId());
    EXPECT_EQ(deviceId(), id);
    keyRing.isMissing = true;
    EXPECT_NE(deviceId(), id);
    EXPECT_FALSE(Device::instance().keepsId() || Device::instance().hasClosedRing());
    keyRing.isMissing = false;
    EXPECT_EQ(deviceId(), id);
    Credentials::use<Credentials>();
}

// It seems to be empty until he answers the question for its password.
TEST_F(DeviceTest, ClosedKeyRingDoesntLoseTheDeviceId)
{
    auto &keyRing = Credentials::use<KeyRing>();
    const QString id = deviceId();
    for (const int cancellations : {1, 2, 3, 100}) {
        keyRing.cancellations = cancellations;
        const QString used = deviceId();
        const bool isOpened = cancellations == 1;
        EXPECT_EQ(used == id, isOpened) << cancellations;
        EXPECT_EQ(Device::instance().keepsId(), isOpened) << cancellations;
        EXPECT_EQ(Device::instance().hasClosedRing(), !isOpened) << cancellations;
        keyRing.cancellations = 0;
        Device::instance().id({&owner, [&](const QString &answer) { EXPECT_EQ(answer, used); }});
        EXPECT_EQ(deviceId(), id) << "in the next run";
    }
    Credentials::use<Credentials>();
}

TEST_F(DeviceTest, WhoAsksForTheDeviceIdMeanwhileGetsTheSame)
{
    struct SlowRing : KeyRing {
        QList<Callback<std::optional<QString>>> questions;
        void read(const QString &, const Callback<std::optional<QString>> &answer) override
        {
            questions << answer;
        }
    };
    const auto &keyRing = Credentials::use<SlowRing>();
    Device::use<Device>();
    QStringList answers;
    for (int askers = 0; askers < 2; ++askers)
        Device::instance().id({&owner, [&](const QString &id) { answers << id; }});
    ASSERT_EQ(keyRing.questions.size(), 1);
    keyRing.questions.constFirst()(u"ab"_s);
    EXPECT_EQ(answers, QStringList({u"ab"_s, u"ab"_s}));
    Credentials::use<Credentials>();
}

TEST_F(DeviceTest, DesktopSaysThatItHasNoSocialLogIn)
{
    QString error;
    Social::instance().logIn({}, {&owner, [&](const auto &result) { error = result.error; }});
    EXPECT_FALSE(error.isEmpty());
}
