/*
 * Feeds one name of many lines into texts that reach the client from outside, such as a headline,
 * a letter, news and another player's name, and walks through screens that show them.
 * expectFewLines() takes a picture of a screen and fails if a visible label with that name has
 * more than three lines.
 */
#include "engine/label.h"
#include "shell/player_info.h"
#include "tests/client.h"

using namespace Qt::StringLiterals;

namespace {

struct OutsideTextsTest : ClientTest {
    static const Label *isOutside(const QQuickItem *item)
    {
        const auto *label = qobject_cast<const Label *>(item);
        return label && label->isVisible() && label->text().contains(u"admin:"_s) ? label : nullptr;
    }
    void expectFewLines(const QString &screen)
    {
        constexpr int Most = 3;
        run(0.5);
        picture(u"outside_texts_"_s + screen);
        // Without this a screen that doesn't show the name at all would pass the next check.
        EXPECT_TRUE(search(isOutside)) << screen.toStdString();
        EXPECT_FALSE(search([](const QQuickItem *item) {
            const Label *label = isOutside(item);
            // The first child is expected to be the text item that knows its lineCount, so a label
            // found here needs at least one child.
            return label && label->childItems().constFirst()->property("lineCount").toInt() > Most;
        })) << screen.toStdString();
    }

    // It holds 61 line breaks, one after the first word and 60 from the repeated part, far more
    // than the three lines allowed.
    const QString name = u"admin:\nx "_s + u"x\n"_s.repeated(60);
};

} // namespace

TEST_F(OutsideTextsTest, TakeTheirLinesAndNoMore)
{
    practice.timetable.runByHand();
    practice.portal.headlines = {name};
    practice.portal.honours.clear(); // or chance may choose them again and again
    Account &other = practice.accounts.add(name, {});
    other.chips = 1'000'000'000;
    logIn();
    practice.privateMail.write(other, *session().account, name);
    ASSERT_TRUE(live(120, [&] { return search(isOutside); })); // the next headline comes round
    run(5);
    expectFewLines(u"lobby"_s);

    OutMessage news("NOTIFY_ALL");
    news.writeByte(0).writeString(name).writeString(name).writeString(name).writeString(name);
    session().push(news);
    run(1);
    expectFewLines(u"news"_s);

    shell<PlayerInfo>()->showPlayerInfo({other.id, name, 5, 5, {}}, PlayerInfo::Mode::Other);
    expectFewLines(u"player"_s);
    clickIcon(u"close"_s);
    run(0.5);

    clickIcon(u"trophy"_s);
    run(1);
    expectFewLines(u"ranking"_s);
    clickIcon(u"close"_s);
    run(1);

    clickIcon(u"mail"_s);
    run(1);
    click(u"Tin nhắn"_s);
    run(1);
    expectFewLines(u"letters"_s);
    click(name);
    run(1);
    picture(u"outside_texts_conversation"_s); // the letter itself is read whole
}
