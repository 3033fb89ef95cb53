/*
 * Sends messages that the client hasn't asked for and checks who hears of them: the player's
 * balance, his table, the chat, the letters and the signals of GlobalState. Most tests leave the
 * lobby first, to show that the listening doesn't depend on its scene. Messages that are too
 * short, or that are answers to a request and no news, must change nothing. As a push needs real
 * time to arrive, a test either waits for its effect or calls arrive() before it checks that there
 * is none.
 */
#include "core/global_state.h"
#include "core/open_table.h"
#include "core/pots.h"
#include "engine/device/settings.h"
#include "engine/scenes.h"
#include "shell/chat.h"
#include "shell/letters.h"
#include "shell/shell.h"
#include "tests/client.h"

using namespace Qt::StringLiterals;

namespace {

// Notes each change of balance that is passed on to it, in the order of arrival.
struct Table : OpenTable {
    using OpenTable::OpenTable;
    void showChatPanels(const QString &, const QString &, const QString &) override {}
    void balanceChanged(int slot, qint64 chip, qint64 man) override
    {
        heard << QList<qint64>{slot, chip, man};
    }
    QList<QList<qint64>> heard;
};

struct PushesTest : ClientTest {
    PushesTest() { logIn(); }

    // In another scene all of them work as well.
    void leaveLobby()
    {
        load(u"Motions.qml"_s);
        run(0.1);
    }
    // What the server has sent needs a moment of real time.
    void arrive()
    {
        QElapsedTimer clock;
        clock.start();
        // The condition looks just at the clock, so this also serves where nothing is expected to
        // happen.
        waitFor([&] { return clock.elapsed() > 100; });
    }
    void pushBalance(int slot, qint64 chip, qint64 man)
    {
        session().push(OutMessage("BALANCE_CHANGED").writeByte(slot).writeLong(chip).writeLong(man));
        arrive();
    }
};

} // namespace

TEST_F(PushesTest, BalanceReachesThePlayerAndHisTable)
{
    Table phom(u"0"_s), poker(u"poker"_s);
    // Slot -1 stands for the player himself, at a table or not.
    pushBalance(-1, 1'234'567, 89);
    run(2.1);
    EXPECT_TRUE(label(u"1,234,567"_s) && label(u"89"_s));
    EXPECT_TRUE(phom.heard.isEmpty());

    leaveLobby();
    // From here on the table with this code hears of changes; the poker table must stay without
    // any.
    GlobalState::gameCode = u"0"_s;
    pushBalance(2, 500, 6);
    EXPECT_EQ(GlobalState::chipBalance, 1'234'567) << "somebody else's";
    pushBalance(-1, 700, 8);
    EXPECT_EQ(GlobalState::chipBalance, 700);
    EXPECT_EQ(phom.heard, QList<QList<qint64>>({{2, 500, 6}, {-1, 700, 8}}));
    EXPECT_TRUE(poker.heard.isEmpty());
    // The last field is missing. The whole message must be dropped: taking the part that could be
    // read would set the balance to 9.
    session().push(OutMessage("BALANCE_CHANGED").writeByte(-1).writeLong(9));
    arrive();
    EXPECT_EQ(GlobalState::chipBalance, 700) << "it ended early";
}

TEST_F(PushesTest, GamesHearOfTheirPotsAndTheirEndInEveryScene)
{
    leaveLobby();
    // The context of both connections, which end when it is destroyed.
    QObject game;
    QList<qint64> pots;
    QObject::connect(&Pots::instance(), &Pots::changed, &game,
                     [&] { pots << Pots::instance().amount(u"direzi"_s, 100); });
    QString exited;
    QObject::connect(&GlobalState::events(), &GlobalState::gameExit, &game,
                     [&](const QString &code, int amount) { exited = code + QString::number(amount); });
    session().push(OutMessage("MINIGAME.POT_CHANGED").writeByte(0).writeByte(1)
                       .writeString(u"direzi"_s).writeByte(1).writeInt(100).writeInt(777'777'777));
    session().push(OutMessage("GAME.EXIT").writeByte(0).writeLong(12).writeString(u"season"_s));
    // The exit was sent after the pot, so once it has been heard the pot must have been heard too.
    ASSERT_TRUE(waitFor([&] { return !exited.isEmpty(); }));
    EXPECT_EQ(pots, QList<qint64>{777'777'777});
    EXPECT_EQ(exited, u"season12"_s);
}

TEST_F(PushesTest, InvitationsAreHeardInEverySceneUnlessHeWantsNone)
{
    leaveLobby();
    QList<int> tables;
    QObject::connect(&GlobalState::events(), &GlobalState::invited, &window,
                     [&](const Invitation &invitation) { tables << *invitation.table.number; });
    const auto invite = [&](int table) {
        session().push(OutMessage("INVITE").writeAscii(u"lan"_s).writeByte(2).writeShort(table)
                           .writeString(u"bí mật"_s).writeByte(0).writeByte(8));
    };
    invite(300);
    ASSERT_TRUE(waitFor([&] { return !tables.isEmpty(); }));
    // From now on he wants no invitations: 301 must not be added to the list.
    store(u"invite"_s, 1);
    invite(301);
    arrive();
    EXPECT_EQ(tables, QList<int>{300});
}

// Whatever follows the fields that are known.
TEST_F(PushesTest, AnswersPassForNobodysWords)
{
    const qint64 lan = practice.accounts.find(u"lan"_s)->id;
    const auto letters = shell<Letters>()->with(lan, u"lan"_s);
    const ChatLines *said = shell<Chat>()->lines(Chat::General);
    int invitations = 0;
    QObject::connect(&GlobalState::events(), &GlobalState::invited, &window, [&] { ++invitations; });
    // Lets the letters and chat lines that were just asked for come in, so that they aren't
    // counted as new ones later.
    arrive();
    const auto heard = [&] {
        return QList<int>{invitations, said->rowCount(), letters->lines.rowCount()};
    };
    const QList<int> before = heard();
    // 3 commands with 3 texts and 3 states make 27 answers, and none of them may pass for an
    // invitation, a chat line or a letter.
    for (const Command command : {Command("INVITE"), Command("BROADCAST"), Command("PM.CREATE")}) {
        for (const QString &text : {QString(), u"OK"_s, u"Người chơi đang bận"_s}) {
            for (const int status : {0, 1, -1}) {
                session().push(OutMessage(command).writeByte(status).writeString(text).writeLong(7)
                                   .writeLong(lan).writeLong(0));
            }
        }
    }
    arrive();
    EXPECT_EQ(heard(), before);
    // Real news with one number too many at the end: each of the three must count, and count once.
    session().push(OutMessage("INVITE").writeAscii(u"lan"_s).writeByte(2).writeShort(300).writeString({})
                       .writeByte(0).writeByte(8).writeLong(7));
    session().push(OutMessage("BROADCAST").writeAscii(u"lan"_s).writeString(u"Chào"_s).writeAscii({})
                       .writeByte(0).writeLong(7));
    session().push(OutMessage("PM.CREATE").writeLong(lan).writeAscii(u"lan"_s).writeString(u"Chào"_s)
                       .writeLong(7));
    arrive();
    EXPECT_EQ(heard(), (QList<int>{before[0] + 1, before[1] + 1, before[2] + 1}));
}

TEST_F(PushesTest, AlertIsShownAndLettersAreCounted)
{
    ASSERT_TRUE(waitFor(u"1+"_s)) << "one was waiting at the log-in";
    leaveLobby();
    practice.portal.alert(u"<color=red>Máy chủ</color> sẽ nghỉ lúc 3h"_s);
    // The alert was sent with colour tags, which must not be seen in the text.
    ASSERT_TRUE(waitFor(u"Máy chủ sẽ nghỉ lúc 3h"_s));
    // The count goes to zero while no lobby is on the screen, and the lobby loaded next must show
    // it.
    session().push(OutMessage("PM.UNREAD").writeInt(0));
    arrive();
    Scenes::instance().load(u"Lobby"_s);
    run(0.5);
    EXPECT_FALSE(label(u"1+"_s));
    practice.privateMail.write(*practice.accounts.find(u"lan"_s), *session().account, u"Chào"_s);
    EXPECT_TRUE(waitFor(u"1+"_s));
}
