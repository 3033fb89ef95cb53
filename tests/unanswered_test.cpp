#include "lobby/payments/payment.h"
#include "shell/chat.h"
#include "shell/shell.h"
#include "tests/scripted_table.h"

using namespace Qt::StringLiterals;

namespace {

// A player at a table whose server has no word for some of what he asks.
struct UnansweredTest : ScriptedTable {
    UnansweredTest()
    {
        for (const Command command : {Command("PLAYER_PROFILE"), Command("CHAT.SUBS"),
                                      Command("CHAT.LOAD"), Command("LIST_ZONE_PLAYER"),
                                      Command("TRANSFER")})
            practice.on(command, [this, command](Session &, InMessage &) { asked << command.code(); });
        players.removeLast();
        open();
        run(0.5); // an earlier tap was meant for what has gone
    }
    void tapSeat(int seat)
    {
        click(table()->seats()->all()[seat]);
        run(0.5);
    }
    // What the player reads when he has waited for long.
    bool isTold(const QString &text = u"Máy chủ không trả lời. Vui lòng thử lại."_s)
    {
        run(31);
        return label(text);
    }

    QSet<quint16> asked;
};

} // namespace

TEST_F(UnansweredTest, NoAnswerIsToldOnlyOnTheScreenThatAsked)
{
    tapSeat(0);
    EXPECT_TRUE(isTold());
    click(u"Đóng"_s);
    run(0.5);
    clickIcon(u"close"_s);
    run(0.5);

    tapSeat(0);
    clickIcon(u"close"_s);
    run(0.5);
    tapSeat(3); // nobody sits there
    clickIcon(u"chat"_s);
    run(0.5);
    clickIcon(u"close"_s);
    EXPECT_FALSE(isTold()) << "he looks at his cards again";
    EXPECT_TRUE(asked.contains(Command("LIST_ZONE_PLAYER").code()));
    EXPECT_TRUE(asked.contains(Command("CHAT.LOAD").code()));

    clickIcon(u"chat"_s);
    EXPECT_TRUE(isTold(u"Không tải được. Chạm để thử lại."_s));
    picture(u"chat_not_loaded"_s);
}

TEST_F(UnansweredTest, WhatHeAsksOfOthersIsToldWithoutCoveringTheCards)
{
    for (int times = 0; times < 2; ++times) {
        asked.clear();
        tapSeat(3);
        EXPECT_TRUE(asked.contains(Command("LIST_ZONE_PLAYER").code()));
        run(3);
        EXPECT_TRUE(label(u"Chưa tìm được người để mời. Vui lòng thử lại."_s));
    }
    picture(u"table_nobody_invited"_s);
    practice.refuseNext("BROADCAST", u"Bạn chat quá nhanh"_s);
    shell<Chat>()->sendEmoticon(u"laugh"_s);
    EXPECT_TRUE(waitFor(u"Bạn chat quá nhanh"_s));
    EXPECT_FALSE(label(u"Đóng"_s));
}

TEST_F(UnansweredTest, WhatMayHaveMovedGoldIsToldWithoutCoveringTheCards)
{
    Payment payment; // that he made on his way to the table
    payment.send(OutMessage("TRANSFER"), u"chuyển Gold"_s, {});
    EXPECT_TRUE(isTold(u"Máy chủ chưa trả lời. Số dư sẽ được cập nhật khi có kết quả."_s));
    EXPECT_FALSE(label(u"Đóng"_s));
    picture(u"table_gold_unanswered"_s);
    Scenes::instance().load(u"Lobby"_s);
    EXPECT_TRUE(waitFor(u"Chưa rõ kết quả chuyển Gold. Giao dịch có thể đã xong, hãy kiểm tra "
                        "số dư và hòm thư trước khi thử lại."_s));
}
