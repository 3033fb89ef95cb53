/*
 * Plays mini poker through its own buttons and labels against the practice server, whose next
 * cards, balances and pots a test can set beforehand. A spin goes from the click to the server and
 * back; the reels, the win plate, the sounds and the history follow in time, which a test has to
 * run on before it looks. Some tests replace or refuse an answer to bring about what the server
 * wouldn't do by itself.
 */
#include "core/sound_manager.h"
#include "engine/scroll_list.h"
#include "minigames/mini_poker/mini_poker.h"
#include "tests/floating_client.h"

using namespace Qt::StringLiterals;

struct MiniPokerTest : FloatingClient<MiniPoker> {
    MiniPokerTest()
    {
        shell<Shortcuts>()->open(u"mini_poker"_s);
        EXPECT_TRUE(waitFor([this] { return game() && game()->levels()->bet() > 0; }));
    }

    // Returns as soon as the server has taken the cards, so callers let time run before they read
    // faces or money.
    void spin(const QList<int> &cards)
    {
        practice.pokerReels.next = cards;
        click(u"QUAY"_s);
        ASSERT_TRUE(waitFor([this] { return practice.pokerReels.next.isEmpty(); }));
    }
    // Reads the cell at index 1 of each reel and cuts the folder and a four-character ending off
    // its picture: a source that ends in /21.svg gives 21.
    QStringList shown() const
    {
        QStringList faces;
        for (int column = 0; column < 5; ++column)
            faces << game()->reels.at(column)->cells()[1]->source().section(u'/', -1).chopped(4);
        return faces;
    }
};

TEST_F(MiniPokerTest, ReelsStopOnTheCardsAndPayOnce)
{
    const qint64 before = session().account->chips;
    run(0.2);
    click(u"1K"_s);
    // Cards of one rank lie 13 apart: 8, 21, 34 and 47 share theirs, and 3 is the odd one.
    spin({8, 21, 34, 47, 3}); // four nines
    live(1);
    picture(u"mini_poker_spinning"_s);
    game()->close();
    EXPECT_TRUE(game()->isVisible()) << "it can't be closed in the middle";
    click(u"QUAY"_s);
    live(1.6);
    EXPECT_EQ(shown(), (QStringList{u"8"_s, u"21"_s, u"34"_s, u"47"_s, u"3"_s}));
    live(1.5);
    picture(u"mini_poker_big_win"_s);
    click(centre(label(u"10K"_s)));
    EXPECT_EQ(game()->levels()->bet(), 1000) << "the plate lies over the bets";
    click(u"Tự quay"_s);
    EXPECT_TRUE(game()->isAutoSpin());
    click(u"Dừng"_s);
    EXPECT_FALSE(game()->isAutoSpin());
    live(3);
    // One stake of 1000 is gone though the button was clicked twice, and the win is 150 times the
    // bet. The history below tells both in one as +149,000.
    EXPECT_EQ(session().account->chips, before - 1000 + 150'000);
    EXPECT_FALSE(game()->isPlaying());
    practice.jackpots.find(game()->code(), 1000)->amount = 69'800'000;
    spin({9, 10, 11, 12, 0}); // the pot
    live(4.1);
    picture(u"mini_poker_pot"_s);
    live(5);
    picture(u"mini_poker_pot_stays"_s);

    clickIcon(u"history"_s);
    ASSERT_TRUE(waitFor(u"+149,000"_s));
    live(0.3);
    picture(u"mini_poker_history"_s);
}

TEST_F(MiniPokerTest, APotThatIsAGreatWinTooHasEachFanfareOnce)
{
    practice.on("MINIPOKER.START", [](Session &session, InMessage &) {
        OutMessage answer = Session::answerTo("MINIPOKER.START").writeByteList({9, 10, 11, 12, 0}).writeInt(0);
        session.answer(answer.writeString({}).writeByte(1).writeByte(1).writeInt(5'000'000).writeLong(0));
    });
    const SoundChannel &ui = SoundManager::instance().ui;
    click(u"QUAY"_s);
    live(3);
    EXPECT_EQ(ui.clip(), u"congratulations"_s);
    live(3);
    EXPECT_TRUE(ui.clip().startsWith(u"big_win"_s));
    live(3);
    EXPECT_TRUE(label(u"NỔ HŨ"_s)) << "it is shown again";
    EXPECT_FALSE(ui.isPlaying());
}

TEST_F(MiniPokerTest, RefusedSpinEndsAutoPlayAndLeavesAllFree)
{
    // From 500,000, say, this credits -499,850. The 150 that are left pay for one spin but not for
    // a second.
    practice.accounts.credit(*session().account, 150 - session().account->chips);
    // Without their 13s these are the ranks 1, 3, 4, 5 and 9, with no pair or row that could win
    // and pay for more spins.
    practice.pokerReels.next = {1, 16, 30, 44, 9}; // the last that he can pay for
    click(u"Tự quay"_s);
    EXPECT_TRUE(waitFor(u"Bạn không đủ Gold."_s));
    live(0.5);
    EXPECT_FALSE(game()->isPlaying());
    EXPECT_FALSE(game()->isAutoSpin());
    EXPECT_EQ(shown(), (QStringList{u"1"_s, u"16"_s, u"30"_s, u"44"_s, u"9"_s}));
    dismiss(u"Bạn không đủ Gold."_s);
    game()->close();
    EXPECT_FALSE(game()->isVisible());
}

TEST_F(MiniPokerTest, HistoryFillsItsListAndShowsRowsThatShareANumber)
{
    int pages = 0;
    practice.on("MATCH.HISTORY", [&](Session &session, InMessage &) {
        // From the tenth question on the answer is empty, which ends a list that would go on
        // asking. Both rows of a page get the same number.
        OutMessage page = Session::answerTo("MATCH.HISTORY").writeByte(++pages < 10 ? 2 : 0);
        for (int row = 0; row < 2 && pages < 10; ++row) {
            page.writeLong(pages);
            for (const QString &text : {u"10:00"_s, u""_s, u"100"_s, u"-100"_s, u"5"_s})
                page.writeString(text);
        }
        session.answer(page);
    });
    clickIcon(u"history"_s);
    ASSERT_TRUE(waitFor(u"-100"_s));
    const auto *list = qobject_cast<ScrollList *>(search([](const QQuickItem *item) {
        return item->isVisible() && qobject_cast<const ScrollList *>(item);
    }));
    EXPECT_TRUE(waitFor([&] { return !list->property("atYEnd").toBool(); })) << "it can be scrolled on";
    run(1);
    // Four pages must give eight rows: none is dropped because its number is there already.
    EXPECT_EQ(list->property("count").toInt(), 2 * pages);
    EXPECT_LT(pages, 6);
}

TEST_F(MiniPokerTest, HistoryThatDoesNotComeIsAskedForAgain)
{
    practice.refuseNext("MATCH.HISTORY", u"Máy chủ bận"_s);
    clickIcon(u"history"_s);
    dismiss(u"Máy chủ bận"_s);
    picture(u"mini_poker_history_failed"_s);
    click(u"Không tải được. Chạm để thử lại."_s);
    EXPECT_TRUE(waitFor(u"Bạn chưa quay lượt nào"_s));
}

TEST_F(MiniPokerTest, HistoryGoesOnWhereItIsScrolled)
{
    Account &player = *session().account;
    const auto playOne = [&] { return practice.matchRecords.add(player, u"minipoker"_s, 100, -100); };
    for (int round = 1; round < 45; ++round)
        playOne();
    const qint64 newest = playOne();
    clickIcon(u"history"_s);
    ASSERT_TRUE(waitFor(QString::number(newest)));
    // The first page held rounds 45 to 26. If the next one were asked for by its place, this new
    // round would push 26 into it a second time.
    playOne(); // moves the pages
    const auto *list = qobject_cast<ScrollList *>(search([](const QQuickItem *item) {
        return item->isVisible() && qobject_cast<const ScrollList *>(item);
    }));
    const auto rows = [&] { return list->property("count").toInt(); };
    EXPECT_EQ(rows(), 20);
    for (int drags = 0; drags < 50 && rows() < 45; ++drags)
        drag(list, {0, -200});
    run(1);
    EXPECT_EQ(rows(), 45);
    EXPECT_TRUE(label(QString::number(newest - 44)));
}
