#include "core/global_state.h"
#include "core/lobby_gate.h"
#include "core/notices.h"
#include "core/open_table.h"
#include "net/server_connection.h"
#include "shell/dialogs.h"
#include "shell/refusals.h"
#include "tests/client.h"
#include "tests/device.h"
#include "tests/peer.h"

using namespace Qt::StringLiterals;

struct DialogsTest : ClientTest {};

TEST_F(DialogsTest, RefusalIsShownWithoutItsTagsAndClosed)
{
    practice.refuseNext("LOGIN_EX", u"Tài khoản <color=red>đã bị khoá</color>"_s);
    LobbyGate::instance()->doLogin(u"demo"_s, u"123456"_s, false);
    ASSERT_TRUE(waitFor(u"Tài khoản đã bị khoá"_s));
    run(0.3);
    picture(u"error_dialog"_s);
    click(u"Đóng"_s);
    run(0.3);
    EXPECT_FALSE(label(u"Tài khoản đã bị khoá"_s));
}

TEST_F(DialogsTest, WarningStaysUntilItIsClosed)
{
    GameUtil::showMessage(u"Chào bạn"_s);
    GameUtil::showWarning(u"Chưa rõ kết quả"_s);
    GameUtil::showMessage(u"Giao dịch thành công"_s);
    GameUtil::showMessage(u"Máy chủ bận"_s);
    for (const QString &text : {u"Chưa rõ kết quả"_s, u"Giao dịch thành công"_s, u"Máy chủ bận"_s}) {
        run(0.3);
        ASSERT_TRUE(label(text)) << text.toStdString();
        click(u"Đóng"_s);
        run(0.3);
    }
    EXPECT_FALSE(label(u"Đóng"_s));
}

TEST_F(DialogsTest, WhoIsPutOutReadsWhy)
{
    logIn();
    bool isFree = false;
    const auto leaving = QObject::connect(&practice, &PracticeServer::left, &window, [&](const Session *session) {
        isFree = !practice.sessionOf(*session->account);
    });
    const Peer elsewhere(practice, u"demo"_s);
    QObject::disconnect(leaving);
    EXPECT_TRUE(isFree) << "his first session has left before the second one is his";
    ASSERT_TRUE(waitFor(u"Đã mất kết nối với máy chủ.\nVui lòng đăng nhập lại để chơi tiếp.\n\n"
                        "Tài khoản của bạn vừa đăng nhập ở nơi khác."_s));
    run(0.3);
    picture(u"put_out"_s);
    click(u"Đăng nhập lại"_s);
    ASSERT_TRUE(waitFor([] { return GlobalState::isLoggedIn; }));
    run(2); // what he is told first has come

    const QString notice = u"Máy chủ <b>bảo trì</b> đến 5:00.\n"_s;
    session().push(OutMessage("ALERT").writeString(notice.repeated(30)));
    run(0.5);
    practice.dropEverybody();
    ASSERT_TRUE(waitFor(u"Đăng nhập lại"_s));
    run(0.3);
    picture(u"put_out_at_length"_s);
    click(u"Đăng nhập lại"_s);
    ASSERT_TRUE(waitFor([] { return GlobalState::isLoggedIn; })) << "it can still be reached";
}

TEST_F(DialogsTest, ServerTextDecidesWhatThePlayerSees)
{
    const std::pair<QString, QString> cases[] = {
        {u"NotEnoughAmount"_s, u"Bạn không đủ Gold."_s},
        {u"NoSpinAvailable"_s, u"Số lượt quay của bạn đã hết."_s},
        {u"notenoughamount"_s, u"notenoughamount"_s},
        {u"Bàn 5 đã bị đóng bởi chủ bàn"_s, {}},
        {u"Bạn không ở bàn chơi này"_s, {}},
        {u"Người chơi chưa đăng nhập vào game"_s, u"Người chơi chưa đăng nhập vào game"_s},
        {u"<b></b>"_s, u"Không thực hiện được. Vui lòng thử lại sau."_s},
        {u"Bạn cần xác thực tài khoản"_s, u"Bạn cần xác thực tài khoản"_s}, // he isn't in yet
    };
    for (const auto &[refusal, shown] : cases) {
        answerRefusal("ENTER_PLACE", refusal);
        run(0.3);
        EXPECT_EQ(bool(label(u"Đóng"_s)), !shown.isEmpty()) << refusal.toStdString();
        if (shown.isEmpty())
            continue;
        EXPECT_TRUE(label(shown)) << refusal.toStdString();
        click(u"Đóng"_s);
        run(0.3);
    }
}

TEST_F(DialogsTest, OfATableThatHeHasLeftNothingIsTold)
{
    answerRefusal("GET_TABLE_DATA_EX", u"NotInRoom"_s);
    run(0.3);
    EXPECT_FALSE(label(u"Đóng"_s));
}

TEST_F(DialogsTest, WhereThePlayerStandsIsAskedOnce)
{
    logIn();
    int questions = 0;
    practice.on("GET_CURRENT_PATH", [&](Session &session, InMessage &) {
        ++questions;
        session.refuse("GET_CURRENT_PATH", u"NotInRoom"_s);
    });
    answerRefusal("FIRE_CARD", u"NotInRoom"_s);
    ASSERT_TRUE(waitFor([&] { return questions > 0; }));
    run(1);
    EXPECT_EQ(questions, 1);
}

TEST_F(DialogsTest, PlayerWithoutEnoughGoldLeavesHisTable)
{
    struct Table : OpenTable {
        using OpenTable::OpenTable;
        bool registerQuit() override { return quits = true; }
        void showChatPanels(const QString &, const QString &, const QString &) override {}
        void balanceChanged(int, qint64, qint64) override {}
        bool quits = false;
    } first(u"1"_s), second(u"1"_s), other(u"xito"_s);
    GlobalState::gameCode = u"1"_s;
    answerRefusal("ENTER_PLACE", u"Bạn <b>không được vào chơi do không đủ Gold</b>"_s);
    EXPECT_TRUE(first.quits && second.quits && !other.quits);
    EXPECT_EQ(GlobalState::pendingNotEnoughText, u"Bạn không được vào chơi do không đủ Gold"_s);
}

TEST_F(DialogsTest, VerificationIsOfferedAndGoesOutAsAnSms)
{
    const SeenLinks &links = Links::use<SeenLinks>();
    logIn();
    answerRefusal("ENTER_PLACE", u"Bạn cần xác thực tài khoản để tiếp tục"_s);
    run(0.3);
    picture(u"verification_offer"_s);
    click(u"Soạn SMS"_s);
    EXPECT_EQ(links.seen.size(), 1);
}

TEST_F(DialogsTest, SecondOfTwoQuickTapsAnswersNoQuestion)
{
    const SeenLinks &links = Links::use<SeenLinks>();
    logIn();
    answerRefusal("ENTER_PLACE", u"Bạn cần xác thực tài khoản để tiếp tục"_s);
    run(0.35);
    const QPointF yes = centre(label(u"Soạn SMS"_s));
    click(yes); // meant for what stood there before
    run(0.1);
    EXPECT_EQ(links.seen.size(), 0);
    click(yes);
    click(yes);
    EXPECT_EQ(links.seen.size(), 1);
    run(0.3);
    EXPECT_FALSE(label(u"Soạn SMS"_s));
}

TEST_F(DialogsTest, QuestionThatReplacesAnotherIsReadBeforeHeAgrees)
{
    QStringList agreed;
    const auto ask = [&](const QString &question) {
        GameUtil::showConfirm(question, {&window, [&agreed, question] { agreed << question; }});
    };
    ask(u"Chơi với 100 Gold?"_s);
    run(1);
    const QPointF yes = centre(label(u"Đồng ý"_s));
    ask(u"Chơi với 50,000 Gold?"_s);
    run(1);
    picture(u"question_replaced"_s);
    click(yes);
    EXPECT_EQ(agreed, QStringList());
    run(0.6);
    click(yes);
    EXPECT_EQ(agreed, QStringList{u"Chơi với 50,000 Gold?"_s});
    run(1);

    ask(u"Một"_s);
    run(1);
    const QPointF no = centre(label(u"Không"_s));
    for (int i = 0; i < 20; ++i) { // more than he can read
        ask(QString::number(i));
        run(0.1);
    }
    click(no);
    run(1);
    EXPECT_FALSE(label(u"Không"_s));
    ask(u"Hai"_s);
    click(u"Đồng ý"_s);
    EXPECT_EQ(agreed.size(), 2) << "it replaced none";
}

TEST_F(DialogsTest, LongestTextLeavesItsButtonsOnTheScreen)
{
    QStringList lines;
    for (int i = 1; i <= 100; ++i)
        lines << u"%1. Máy chủ bảo trì, mời bạn quay lại sau ít phút nữa để chơi tiếp."_s.arg(i);
    const QString text = lines.join(u'\n');
    const struct {
        QString name, answer;
        std::function<void(const QString &)> show;
    } cards[] = {
        {u"message"_s, u"Đóng"_s, [](const QString &text) { GameUtil::showMessage(text); }},
        {u"question"_s, u"Không"_s, [this](const QString &text) { GameUtil::showConfirm(text, {&window, [] {}}); }},
        {u"maintenance"_s, u"Đã hiểu"_s, [](const QString &text) { shell<Dialogs>()->showCheckVer(text, true, {}); }},
    };
    for (const auto &[name, answer, show] : cards) {
        show(text);
        run(0.5);
        const QQuickItem *shown = label(text);
        ASSERT_TRUE(shown);
        picture(u"long_"_s + name);
        const auto top = [=] { return shown->mapToScene({}).y(); };
        const double first = top();
        EXPECT_GT(first, 0);
        drag(shown->parentItem()->parentItem(), {0, -300});
        run(0.5);
        EXPECT_LT(top(), first - 200);
        show(text + u'.');
        run(0.5);
        EXPECT_EQ(top(), first) << "each begins at its top";
        click(answer);
        run(0.5);
        EXPECT_FALSE(label(answer));
    }
    GameUtil::showMessage(u"x"_s + QString(32'000, u'\n') + u"x"_s);
    run(0.5);
    click(u"Đóng"_s);
}

TEST_F(DialogsTest, LostConnectionLeadsBackIntoTheAccount)
{
    logIn();
    practice.dropEverybody();
    ASSERT_TRUE(waitFor(u"Đăng nhập lại"_s));
    run(0.3);
    picture(u"disconnected"_s);
    Shell *before = Shell::instance();
    click(u"Đăng nhập lại"_s);
    ASSERT_TRUE(waitFor([] { return server().isOpen(); }));
    EXPECT_NE(Shell::instance(), before);
    EXPECT_FALSE(GlobalState::isLoggedIn);
    EXPECT_FALSE(label(u"Đăng nhập lại"_s));
    EXPECT_TRUE(waitFor([] { return GlobalState::accountName == u"demo"; }));
}

TEST_F(DialogsTest, TapBetweenTwoShellsDoesNoHarm)
{
    logIn();
    run(1);
    const QPointF recharge = centre(label(u"Nạp Gold"_s));
    Shell::instance()->restart();
    click(recharge);
    run(0.5);
    EXPECT_TRUE(label(u"Khách"_s));
}

TEST_F(DialogsTest, SilentServerCountsAsLostUnlessItAnswersWhenAsked)
{
    const auto pass = [](int seconds) {
        for (int i = 0; i < 4 * seconds; ++i) {
            QCoreApplication::processEvents();
            FrameClock::instance().advance(0.25);
        }
    };
    practice.timetable.runByHand(); // from now on it says nothing by itself
    run(1.5); // the lobby has asked what it wants to know
    Session *asker = nullptr;
    practice.on("GET_CURRENT_PATH", [&](Session &session, InMessage &) { asker = &session; },
                PracticeServer::For::Everybody);
    const auto say = [&](int letters) {
        session().push(OutMessage("PM.UNREAD").writeInt(letters));
        ASSERT_TRUE(waitFor([=] { return GlobalState::unreadLetters == letters; }));
    };
    say(1);
    for (int times = 0; times < 3; ++times) { // who thinks for long stays in his match
        pass(280);
        ASSERT_TRUE(waitFor([&] { return asker; }));
        std::exchange(asker, nullptr)->refuse("GET_CURRENT_PATH", u"NotInRoom"_s);
        run(1);
        EXPECT_TRUE(server().isConnected());
    }

    say(2);
    FrameClock::instance().sleepDevice(1000);
    pass(299);
    EXPECT_TRUE(server().isConnected());
    pass(2);
    EXPECT_FALSE(server().isConnected());
    EXPECT_TRUE(waitFor(u"Thử lại"_s));
}
