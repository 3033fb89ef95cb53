#include "chess/sliding_card.h"
#include "core/pop_up.h"
#include "engine/button.h"
#include "engine/date_picker.h"
#include "engine/scenes.h"
#include "shell/chat_box.h"
#include "shell/events_window.h"
#include "shell/player_info.h"
#include "shell/report_panel.h"
#include "shell/web_frames.h"
#include "tests/client.h"
#include "tests/device.h"

using namespace Qt::StringLiterals;

struct SecondTapTest : ClientTest {
    SecondTapTest()
    {
        logIn();
        run(1);
    }
    // The topmost: an X is that of the part that has just opened.
    QPointF placeOf(const QString &icon) const
    {
        return centre(search([&](const QQuickItem *item) {
            return item->isVisible() && item->property("icon") == icon;
        }));
    }
};

TEST_F(SecondTapTest, NothingIsTappedBelowWhatHasClosed)
{
    WebPages::use<SeenPages>();
    const Account &lan = *practice.accounts.find(u"lan"_s);
    const QPointF beside(30, 500);
    const struct {
        const char *what;
        std::function<void()> open;
        std::function<QPointF()> closing = {};
    } cases[] = {
        {"offer of a download", [] {}, [this] { return placeOf(u"download"_s); }},
        {"chat", [] { shell<ChatBox>()->showChatBox(Chat::Private); }},
        {"report", [] { shell<ReportPanel>()->openReportPanel(ReportPanel::Mode::Feedback); }},
        {"player", [&] {
            shell<PlayerInfo>()->showPlayerInfo({lan.id, lan.name, 1, 2, {}}, PlayerInfo::Mode::Other);
        }},
        {"web page", [] { shell<WebFrames>()->openWebview(u"https://example.com"_s, false); }},
        {"events", [] { shell<EventsWindow>()->open(); }},
        {"mail", [this] { clickIcon(u"mail"_s); }},
        {"games", [this] { click(find<Button>(u"miniGames"_s)); }, [=] { return beside; }},
        {"creation of a table", [this] { create("import Lobby\nTableListCreation { visible: true }"); }},
        {"calendar", [this] {
            qobject_cast<DatePicker *>(create("DatePicker {}"))->open(QDate(2024, 3, 5));
        }},
        {"drop-down", [this] { click(create("DropDown { x: 600; options: ['Một', 'Hai'] }")); },
         [=] { return beside; }},
        {"choice of a drop-down", [this] { click(create("DropDown { x: 600; options: ['Một', 'Hai'] }")); },
         [this] { return centre(label(u"Hai"_s)); }},
        {"card at a board", [this] {
            qobject_cast<SlidingCard *>(create("import Chess\nSlidingCard { contentHeight: 300 }"))->open(u"end"_s);
        }},
        {"raise in a row", [this] { create("import Cards\nBetRow { visible: true }"); }},
        {"raise", [this] { create("import Cards\nBetPanel { visible: true }"); },
         [this] { return centre(label(u"Đóng"_s)); }},
        {"chat beside bets", [this] {
            create("import Betting\nBetChat { visible: true; width: 568; height: 586; y: 200 }");
        }},
    };
    for (const auto &[what, open, closing] : cases) {
        open();
        run(1.2);
        const QPointF place = closing ? closing() : placeOf(u"close"_s);
        click(place);
        Element *below = create("ButtonElement { width: 1706; height: 960 }"); // wherever that is
        int taps = 0;
        qobject_cast<Button *>(below)->onClick([&] { ++taps; });
        click(place);
        EXPECT_EQ(taps, 0) << what;
        run(0.4);
        click(place);
        EXPECT_EQ(taps, 1) << what;
        delete below;
        run(0.6);
    }
}

TEST_F(SecondTapTest, SecondOfTwoQuickTapsOnAButtonCountsOnlyWhereItIsMeant)
{
    int taps = 0;
    const auto tapThrice = [&](const QByteArray &qml) {
        Element *button = create("ButtonElement { width: 300; height: 300; " + qml + " }");
        qobject_cast<Button *>(button)->onClick([&] { ++taps; });
        taps = 0;
        for (int tap = 0; tap < 3; ++tap) { // who taps on and on hasn't looked
            click(centre(button));
            run(0.3);
        }
        run(0.2);
        click(centre(button));
        delete button;
        return taps;
    };
    EXPECT_EQ(tapThrice(""), 2);
    EXPECT_EQ(tapThrice("everyTap: true"), 4);
}

TEST_F(SecondTapTest, WhatClosesByItselfIsInNobodysWay)
{
    auto *window = qobject_cast<PopUp *>(create("import Core\nPopUp {}"));
    window->open();
    run(1);
    window->close();
    frame();
    auto *below = qobject_cast<Button *>(create("ButtonElement { width: 1706; height: 960 }"));
    int taps = 0;
    below->onClick([&] { ++taps; });
    click(QPointF(800, 400));
    EXPECT_EQ(taps, 1);
}

TEST_F(SecondTapTest, LateTapIsTakenOnlyWhereItHasOpenedASlot)
{
    const QPointF place(800, 400);
    Element *card = create("ButtonElement { width: 1706; height: 960 }");
    qobject_cast<Button *>(card)->onClick([] { Scenes::instance().load(u"Fish"_s); });
    click(place);
    delete card;
    ASSERT_EQ(Scenes::instance().current(), u"Fish"_s);
    int taps = 0;
    auto *spin = qobject_cast<Button *>(create("ButtonElement { width: 1706; height: 960; everyTap: true }"));
    spin->onClick([&] { ++taps; });
    for (const double pause : {0.5, 0.4}) {
        run(pause);
        click(place);
        EXPECT_EQ(taps, 0);
    }
    click(place - QPointF(150, 0));
    EXPECT_EQ(taps, 1);
    run(0.2);
    click(place);
    EXPECT_EQ(taps, 2) << "he has seen what has opened";
}
