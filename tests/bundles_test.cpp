#include "lobby/hall/bundles.h"

#include "engine/device/options.h"
#include "engine/device/settings.h"
#include "tests/client.h"
#include "tests/log_lines.h"

#include <QDir>
#include <QStandardPaths>
#include <QTest>

using namespace Qt::StringLiterals;

namespace {

// A scene with the icons of the downloaded games.
struct BundlesTest : ClientTest {
    BundlesTest()
    {
        practice.content.bytesPerSecond = 100'000'000;
        open();
    }

    void open()
    {
        bundles = load(u"Bundles.qml"_s)->findChild<Bundles *>();
        run(0.1);
    }
    void tapDownload(const QString &game)
    {
        click(search([&](const QQuickItem *item) {
            return item->property("icon") == u"download"_s && item->isVisible()
                && item->parentItem()->parentItem()->property("game") == game;
        }));
    }
    double progress() const { return bundles->property("progress").toDouble(); }
    QString loading() const { return bundles->property("loading").toString(); }
    void dismiss(const QString &notice)
    {
        ASSERT_TRUE(waitFor(notice));
        run(0.3);
        picture(u"download_failed"_s);
        click(u"Đóng"_s);
        run(0.3);
    }
    bool isIdle() { return waitFor([&] { return loading().isEmpty(); }); }

    static QDir dataFolder()
    {
        return QStandardPaths::writableLocation(QStandardPaths::AppDataLocation);
    }
    static QByteArray onDisk(const QString &game)
    {
        QFile file(dataFolder().filePath(u"DLC/data-release-android-%1.dlc"_s.arg(game)));
        return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
    }
    QByteArray served(const QString &game) const
    {
        return practice.content.file(u"/gamedata/data-release-android-%1.dlc"_s.arg(game));
    }

    Bundles *bundles;
};

} // namespace

TEST_F(BundlesTest, GameIsDownloadedOnce)
{
    practice.content.sentPart = 0.6;
    picture(u"download_offered"_s);
    tapDownload(u"fish"_s);
    ASSERT_TRUE(waitFor([&] { return progress() > 0.59; })) << progress();
    picture(u"download"_s);
    tapDownload(u"chest"_s);
    bundles->loadData(u"main"_s);
    EXPECT_EQ(loading(), u"fish"_s);
    EXPECT_EQ(onDisk(u"fish"_s), QByteArray());

    practice.content.sentPart = 1;
    ASSERT_TRUE(waitFor([&] { return !onDisk(u"fish"_s).isEmpty(); }));
    EXPECT_EQ(progress(), 1);
    ASSERT_TRUE(isIdle());
    EXPECT_EQ(onDisk(u"fish"_s), served(u"fish"_s));
    EXPECT_EQ(stored<int>(u"VersionFish"_s), 1);
    picture(u"download_done"_s);

    open();
    EXPECT_EQ(bundles->ready(), QStringList(u"fish"_s));
    practice.content.version = 2;
    open();
    EXPECT_TRUE(waitFor([&] { return bundles->ready().isEmpty(); })) << "the old one is gone";
    bundles->loadData(u"main"_s);
    EXPECT_EQ(loading(), QString());
}

TEST_F(BundlesTest, BrokenDownloadCanBeTriedAgain)
{
    practice.content.sentPart = 0.5;
    practice.content.breaksOff = true;
    tapDownload(u"bird"_s);
    dismiss(u"Đã xảy ra lỗi từ máy chủ."_s);
    EXPECT_EQ(onDisk(u"bird"_s), QByteArray());

    practice.content.breaksOff = false;
    practice.content.missing = 200'000'000;
    const double begin = FrameClock::instance().time();
    const LogLines log;
    tapDownload(u"bird"_s);
    dismiss(u"Đã xảy ra lỗi từ máy chủ."_s);
    EXPECT_EQ(log.all.constLast(), u"The download of https://%1/gamedata/data-release-android-bird.dlc has failed: "
                                   "it is too large"_s.arg(options().downloadHost));
    EXPECT_LT(FrameClock::instance().time() - begin, 9) << "it is too large from the start";

    practice.content.missing = 0;
    practice.content.sentPart = 1;
    const QDir data = dataFolder();
    data.mkpath(u"."_s);
    ASSERT_TRUE(QFile(data.filePath(u"DLC"_s)).open(QIODevice::WriteOnly)) << "in the way";
    tapDownload(u"bird"_s);
    dismiss(u"Không lưu được dữ liệu. Vui lòng kiểm tra bộ nhớ của máy."_s);
    EXPECT_FALSE(storedValue(u"VersionBird"_s).isValid());

    QFile::remove(data.filePath(u"DLC"_s));
    tapDownload(u"bird"_s);
    ASSERT_TRUE(isIdle());
    EXPECT_EQ(onDisk(u"bird"_s), served(u"bird"_s));
}

// The first address is given up when it gains too little in ten seconds; the second never is.
TEST_F(BundlesTest, StalledDownloadComesFromTheOtherAddress)
{
    ContentServer network(PracticeCertificate::in(QStringLiteral(BUILD_FOLDER "/practice")));
    ASSERT_TRUE(network.start(0));
    options().cdnHost = u"localhost:%1"_s.arg(network.port());
    network.bytesPerSecond = practice.content.bytesPerSecond;
    network.sentPart = 0;
    // What is sent takes its real time to arrive, while the game's clock hardly moves.
    const auto send = [&](ContentServer &server, double part) {
        server.sentPart = part;
        for (int i = 0; i < 400 && std::abs(progress() - part) > 0.001; ++i) {
            QTest::qWait(5);
            frame();
        }
        EXPECT_NEAR(progress(), part, 0.001);
    };
    practice.content.sentPart = 0.01;
    tapDownload(u"chest"_s);
    for (const double part : {0.04, 0.07, 0.1}) {
        send(practice.content, part);
        run(8);
    }
    send(practice.content, 0.115);
    run(8);
    send(network, 0.5);
    run(30);
    EXPECT_EQ(loading(), u"chest"_s);
    send(network, 1);
    ASSERT_TRUE(isIdle());
    EXPECT_EQ(onDisk(u"chest"_s), served(u"chest"_s));
}
