#include "lobby/panels/tabbed_panel.h"

#include "engine/button.h"
#include "engine/label.h"
#include "tests/stage.h"

using namespace Qt::StringLiterals;

// A service with two pages, of which the first is open when it opens.
class TwoPages : public TabbedPanel {
    Q_OBJECT

public:
    using TabbedPanel::TabbedPanel;
    QStringList fetched;

protected:
    void created() override { setTabs({{u"A"_s, u"Tab A"_s}, {u"B"_s, u"Tab B"_s}}); }
    void opened() override { openTab(u"A"_s); }
    void fetch(const QString &key) override { fetched << key; }
};

namespace {

struct ServicePanelTest : StageTest {
    ServicePanelTest()
    {
        qmlRegisterType<TwoPages>("Pages", 1, 0, "TwoPages");
        below = qobject_cast<Button *>(create("ButtonElement { width: 1706; height: 960 }"));
        below->onClick([this] { ++tapsBelow; });
        panel = qobject_cast<TwoPages *>(create(R"(import Lobby
import Pages
TwoPages {
    id: panel

    width: 1706
    height: 960

    ServiceFrame {
        panel: panel
        title: "Hai trang"
        tools: ServiceTabs { panel: panel }

        TabPage { key: "A"; width: parent.width; height: parent.height; Label { text: "Trang A" } }
        TabPage { key: "B"; width: parent.width; height: parent.height; Label { text: "Trang B" } }
    }
})"));
    }

    bool isHome(const QString &text) const
    {
        const QQuickItem *page = label(text);
        return page && centre(page).x() > 0 && centre(page).x() < 1706;
    }

    Button *below;
    int tapsBelow = 0;
    TwoPages *panel;
};

} // namespace

TEST_F(ServicePanelTest, EachOpeningBeginsAnewWheneverItWasClosed)
{
    panel->open();
    run(0.2);
    clickIcon(u"close"_s);
    run(0.1);
    panel->open();
    panel->open();
    run(0.5);
    EXPECT_EQ(panel->fetched, QStringList({u"A"_s}));
    EXPECT_TRUE(isHome(u"Trang A"_s));

    for (const double open : {0.1, 0.5}) {
        click(u"Tab B"_s);
        run(open);
        clickIcon(u"close"_s);
        run(0.5);
        EXPECT_FALSE(panel->isVisible());
        panel->fetched.clear();
        panel->open();
        run(0.5);
        EXPECT_EQ(panel->fetched, QStringList({u"A"_s}));
        EXPECT_TRUE(isHome(u"Trang A"_s));
        EXPECT_FALSE(isHome(u"Trang B"_s));
    }
}

TEST_F(ServicePanelTest, SecondTapReachesNothingBelow)
{
    panel->open();
    run(0.5);
    const QPointF way = centre(search([](const QQuickItem *item) {
        return item->property("icon") == u"close"_s;
    }));
    click(way);
    click(way);
    run(0.1);
    click(way);
    EXPECT_EQ(tapsBelow, 0);
    run(0.5);
    click(way);
    EXPECT_EQ(tapsBelow, 1);
}

TEST_F(ServicePanelTest, WayOutStaysInTheCornerOfTheWindow)
{
    panel->open();
    run(0.5);
    const QQuickItem *way = search([](const QQuickItem *item) { return item->property("icon") == u"close"_s; });
    const struct { QSize window; double side; } cases[] = {
        {{1706, 960}, 50}, {{2133, 960}, 56}, {{1024, 768}, 50}};
    for (const auto &[size, side] : cases) {
        window.resize(size);
        run(0.1);
        const QRectF place = way->mapRectToScene(way->boundingRect());
        EXPECT_NEAR((size.width() - place.right()) / window.fieldScale(), side, 1) << size.width();
        EXPECT_NEAR(place.top() / window.fieldScale(), 18, 1) << size.width();
    }
}

#include "service_panel_test.moc"
