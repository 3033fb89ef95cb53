#include "engine/device/web_pages.h"
#include "engine/label.h"
#include "tests/device.h"
#include "tests/stage.h"

#include <QHttpServer>
#include <QSignalSpy>
#include <QTest>

#include <unistd.h>

using namespace Qt::StringLiterals;

namespace {

struct WebPagesTest : StageTest {
    SeenLinks &links = Links::use<SeenLinks>();
    WebPages &pages = WebPages::instance();
};

} // namespace

TEST_F(WebPagesTest, FrameSaysWhatBecameOfAPageThatCannotBeEmbedded)
{
    Element *frame = create("Element { width: 900; height: 300; place: Qt.point(0, 0) }");
    pages.open(frame, u"file:///etc/passwd"_s);
    EXPECT_TRUE(links.seen.isEmpty());
    EXPECT_TRUE(frame->findChild<Label *>()->text().startsWith(u"Không mở được"_s));
    if (geteuid() == 0) {
        pages.open(frame, u"https://a.example/"_s);
        EXPECT_EQ(links.seen, QStringList(u"https://a.example/"_s));
        picture(u"web_page_in_browser"_s);
    }
    pages.close(frame);
    pages.close(frame);
    run(0.1);
    EXPECT_TRUE(frame->childItems().isEmpty());
}

TEST_F(WebPagesTest, SeveralPagesLieInFramesOfTheScene)
{
    qputenv("QTWEBENGINE_DISABLE_SANDBOX", "1");
    QHttpServer server;
    server.route(u"/<arg>"_s, [](const QString &name) {
        const QString next = name == u"một" ? u"<script>location = 'ba'</script>"_s : QString();
        const QString page = u"<body style='font: 60px sans-serif'>Trang "_s + name + next;
        return QHttpServerResponse("text/html; charset=utf-8", page.toUtf8());
    });
    const QString host = u"http://localhost:%1/"_s.arg(server.listen(QHostAddress::LocalHost));

    QSignalSpy addresses(&pages, &WebPages::addressChanged);
    Element *left = create("Element { width: 700; height: 700; place: Qt.point(-400, 0) }");
    Element *right = create("Element { width: 700; height: 700; place: Qt.point(400, 0) }");
    pages.open(left, host + u"một"_s);
    pages.open(right, host + u"hai"_s);
    const QVariantList moved{QVariant::fromValue<QQuickItem *>(left), host + u"ba"_s};
    while (!addresses.contains(moved) && addresses.wait(20000)) { }
    EXPECT_TRUE(addresses.contains(moved));
    QTest::qWait(500);
    picture(u"web_pages"_s);
    window.resize(853, 480);
    run(0.1);
    const QQuickItem *page = right->childItems().constFirst()->childItems().constFirst();
    EXPECT_EQ(page->mapRectToScene(page->boundingRect()),
              right->mapRectToScene(right->boundingRect())) << "as large as its frame on a small screen";
    EXPECT_TRUE(links.seen.isEmpty());
    pages.close(left);
    run(0.1);
    EXPECT_TRUE(left->childItems().isEmpty());
    EXPECT_FALSE(right->childItems().isEmpty());
    qunsetenv("QTWEBENGINE_DISABLE_SANDBOX");
}
