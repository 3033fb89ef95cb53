#include "engine/scenes.h"
#include "slots/goblins/goblins.h"
#include "tests/client.h"

using namespace Qt::StringLiterals;

struct GoblinsTest : ClientTest {
    GoblinsTest()
    {
        logIn();
        practice.timetable.runByHand();
        practice.on("GOBLINS.GET_INFO", [](Session &session, InMessage &) {
            OutMessage answer = Session::answerTo("GOBLINS.GET_INFO").writeByte(4);
            answer.writeInt(100).writeInt(1000).writeInt(10000).writeInt(500).writeByte(16);
            for (int symbol = 1; symbol <= 8; ++symbol)
                answer.writeByte(symbol).writeByte(5).writeString(u"x1000"_s).writeByte(symbol).writeByte(4).writeString(u"20 lượt quay miễn phí"_s);
            session.answer(answer);
        });
        practice.on("GOBLINS.GET_INFO_DETAIL", [](Session &session, InMessage &) {
            session.answer(Session::answerTo("GOBLINS.GET_INFO_DETAIL").writeInt(0).writeInt(5).writeString({}).writeInt(0));
        });
        practice.on("XBOX.GET_INFO", [](Session &session, InMessage &) { session.answer(Session::answerTo("XBOX.GET_INFO")); });
        practice.on("XBOX.START", [](Session &session, InMessage &) { session.answer(Session::answerTo("XBOX.START").writeInt(12000)); });
        practice.on("GOBLINS.START", [this](Session &session, InMessage &) {
            OutMessage answer = Session::answerTo("GOBLINS.START").writeByteList({4, 1, 2, 4, 5, 3, 4, 6, 7, 8, 4, 5, 2, 3, 6});
            answer.writeByte(2).writeByte(1).writeByte(4).writeByte(3).writeByte(10).writeByte(2).writeByte(2);
            session.answer(answer.writeInt(won).writeByte(0).writeByte(bonus).writeByte(big).writeByte(0).writeInt(3).writeByte(0));
        });
        Scenes::instance().load(u"Chest"_s);
        EXPECT_TRUE(waitFor([this] { return game() && game()->levels()->bet() > 0; }));
    }
    int won = 2500, bonus = 0, big = 0;

    Goblins *game() const { return qobject_cast<Goblins *>(Scenes::instance().scene()); }
    void live(double seconds)
    {
        for (double lived = 0; lived < seconds; lived += 1.0 / 60) {
            practice.timetable.advance(1.0 / 60);
            frame();
        }
    }
};

TEST_F(GoblinsTest, Looks)
{
    live(1);
    picture(u"goblins"_s);
    click(u"QUAY"_s);
    live(0.4);
    picture(u"goblins_spinning"_s);
    live(3);
    picture(u"goblins_win"_s);
    live(2.5);
    picture(u"goblins_line"_s);
    big = 1;
    click(u"QUAY"_s);
    live(5);
    picture(u"goblins_big"_s);
    live(5);
    game()->openBets();
    live(0.5);
    picture(u"goblins_bets"_s);
    clickIcon(u"close"_s);
    live(0.5);
    clickIcon(u"help"_s);
    live(0.5);
    picture(u"goblins_help"_s);
    clickIcon(u"back"_s);
    live(0.5);
    big = 0;
    bonus = 20;
    click(u"QUAY"_s);
    live(6);
    picture(u"goblins_rush"_s);
    click(QPointF(500, 400));
    live(0.6);
    picture(u"goblins_rush_turning"_s);
    live(1);
    picture(u"goblins_rush_turned"_s);
}
