/*
 * Plays the panel that gives Gold for a shared link and for a verified phone. Network stands in
 * for the phone's social network: it keeps the callbacks of logIn and share, and a test calls them
 * when it wants the answer to arrive. Rewards are then checked both in the practice accounts and
 * in what the client shows.
 */
#include "core/global_state.h"
#include "engine/device/social.h"
#include "tests/client.h"
#include "tests/device.h"

using namespace Qt::StringLiterals;

namespace {

// A phone with the social network on it. What its own screens would ask is answered by hand.
struct Network : Social {
    std::optional<Account> player;
    std::optional<Callback<Result>> logsIn;
    std::optional<Callback<Result>> shares;
    Link link;

    std::optional<Account> account() const override { return player; }
    void logOut() override { player.reset(); }
    void logIn(const QStringList &, const Callback<Result> &answer) override { logsIn = answer; }
    void share(const Link &shared, const Callback<Result> &answer) override
    {
        link = shared;
        shares = answer;
    }
};

struct FreeChipsTest : ClientTest {
    FreeChipsTest() { logIn(); }
    // The network in use outlives the test, so the plain one is put back for the next.
    ~FreeChipsTest() override { Social::use<Social>(); }

    void open() { openService(u"Nhận Gold"_s); }
    void share(Network &network, const Social::Result &result)
    {
        // Emptied first, or waitFor would be content with the callback of an earlier share. A
        // failed ASSERT leaves only this helper, but before the empty callback could be called.
        network.shares.reset();
        click(u"Chia sẻ"_s);
        ASSERT_TRUE(waitFor([&] { return network.shares.has_value(); }));
        (*network.shares)(result);
    }
};

} // namespace

TEST_F(FreeChipsTest, SharedLinkIsRewardedOnce)
{
    auto &network = Social::use<Network>();
    const Account &demo = *practice.accounts.find(u"demo"_s);
    open();
    picture(u"free_chips"_s);
    click(u"Chia sẻ"_s);
    (*network.logsIn)({.isCancelled = true});
    run(0.3);
    EXPECT_FALSE(label(u"Đóng"_s));

    click(u"Chia sẻ"_s);
    // account() has to name him before the log-in is answered. The sharing then goes on by itself,
    // without another click.
    network.player = Social::Account{u"7"_s, u"ab"_s};
    (*network.logsIn)({});
    ASSERT_TRUE(waitFor([&] { return network.shares.has_value(); }));
    EXPECT_EQ(network.link.address, u"https://vantaro.example/choi-cung"_s);
    EXPECT_EQ(network.link.picture, u"https://vantaro.example/choi-cung.png"_s);
    (*network.shares)({.isCancelled = true});
    dismiss(u"Share không thành công! "_s);

    // An answer with a postId leaves his 500,000 as they are; the one without it below brings the
    // 5,000.
    share(network, {.postId = u"12"_s});
    run(0.3);
    EXPECT_EQ(demo.chips, 500'000);

    share(network, {});
    dismiss(u"Cảm ơn bạn đã chia sẻ! Bạn được thưởng 5,000 Gold"_s);
    EXPECT_TRUE(waitFor([] { return GlobalState::chipBalance == 505'000; }));
    share(network, {});
    dismiss(u"Bạn đã nhận thưởng chia sẻ rồi"_s);
    EXPECT_EQ(demo.chips, 505'000);
    // The house has paid once: the second share has moved nothing on either side.
    EXPECT_EQ(practice.accounts.house.chips, -5'000);
}

TEST_F(FreeChipsTest, ClosedPanelSharesNothing)
{
    auto &network = Social::use<Network>();
    network.player = Social::Account{u"7"_s, u"ab"_s};
    // Time in practice now moves only by advance(), so the late answer can't come before the panel
    // is closed.
    practice.timetable.runByHand();
    practice.answerLate("SOCIAL.VALIDATE_FB_SHARING", 5);
    open();
    click(u"Chia sẻ"_s);
    run(0.1);
    closeService();
    practice.timetable.advance(5);
    run(0.5);
    EXPECT_FALSE(network.shares);

    // A name no request would carry, so the check at the end fails if the handler was never
    // reached.
    QString userId = u"nobody"_s;
    practice.on("SOCIAL.COMPLETE_FB_SHARING", [&](Session &session, InMessage &request) {
        userId = request.readString();
        session.refuse("SOCIAL.COMPLETE_FB_SHARING", u"Hết quà"_s);
    });
    open();
    share(network, {});
    dismiss(u"Hết quà"_s);
    EXPECT_EQ(userId, QString()) << "he has not logged in here";
}

TEST_F(FreeChipsTest, DesktopSaysWhatItCannotDo)
{
    // No Network is put in here, so the plain Social is what answers.
    open();
    click(u"Chia sẻ"_s);
    dismiss(u"Đăng nhập và chia sẻ Facebook chỉ dùng được trên điện thoại"_s);
    click(u"Mời"_s);
    dismiss(u"Sắp có"_s);
}

TEST_F(FreeChipsTest, PhoneIsVerifiedOnAPage)
{
    const SeenPages &pages = WebPages::use<SeenPages>();
    open();
    click(u"Xác thực"_s);
    EXPECT_TRUE(waitFor([&] { return !pages.shown.isEmpty(); }));
    // Set straight in the account. The button goes once the page is closed, without the panel
    // being opened anew.
    session().account->phone = u"0912345678"_s; // as he types it there
    clickIcon(u"close"_s);
    run(0.6);
    EXPECT_EQ(pages.shown, QString());
    EXPECT_TRUE(waitFor([&] { return !label(u"Xác thực"_s); }));
    closeService();

    open();
    EXPECT_FALSE(label(u"Xác thực"_s));
    picture(u"free_chips_verified"_s);
}
