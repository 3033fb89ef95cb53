/*
 * Rewards the player for sharing a link, and shows the verification element while he has no
 * verified phone. shareFacebook() goes through logIn() if there is no account, then asks the
 * server for the link; share() hands that to the social network, and claimReward() asks for the
 * reward through m_reward. Callbacks chain these steps, so the panel may have closed in between:
 * the login and the link are dropped then.
 */
#include "lobby/payments/free_chips.h"

#include "core/content.h"
#include "core/global_state.h"
#include "core/notices.h"
#include "engine/device/links.h"
#include "shell/account_panels.h"
#include "shell/dialogs.h"

using namespace Qt::StringLiterals;

static const QString NotShared = u"Share không thành công! "_s;

void FreeChips::created()
{
    // The same check as on opening, so that the element follows a phone verified while the panel
    // is open.
    connect(&GlobalState::events(), &GlobalState::playerChanged, this, &FreeChips::opened);
}

void FreeChips::opened()
{
    m_verification->setVisible(!GlobalState::hasVerifiedPhone());
}

void FreeChips::close()
{
    m_userId.clear();
    ServicePanel::close();
}

void FreeChips::shareFacebook()
{
    if (!Social::instance().account())
        return logIn();
    const auto wait = [](bool waiting) { shell<Dialogs>()->showProcessing(waiting); };
    wait(true);
    OutMessage question("SOCIAL.VALIDATE_FB_SHARING");
    server().ask(question.writeAscii(GameUtil::brandTag), this, [=, this](InMessage &reply) {
        // The waiting sign is the shell's, so it is taken down before the panel is asked whether
        // it is still open. A request that ends without a reply takes it down too.
        wait(false);
        Social::Link link;
        link.address = reply.readString();
        link.title = reply.readString();
        link.picture = reply.readString();
        link.description = reply.readString();
        if (reply.isOk() && isOpen())
            share(link);
    }, [=](RequestEnd) { wait(false); });
}

void FreeChips::logIn()
{
    const QStringList permissions{u"public_profile"_s, u"email"_s, u"user_friends"_s};
    Social::instance().logOut();
    Social::instance().logIn(permissions, {this, [this](const Social::Result &result) {
        const auto account = Social::instance().account();
        if (!isOpen())
            return;
        if (account) {
            m_userId = account->userId;
            // There is an account now, so this call gets past logIn() and asks for the link.
            shareFacebook();
        } else if (!result.isCancelled && !result.error.isEmpty()) {
            GameUtil::showMessage(result.error);
        }
    }});
}

void FreeChips::share(const Social::Link &link)
{
    if (!isWebAddress(link.address)) {
        GameUtil::showMessage(NotShared);
        return;
    }
    // Copied, because close() empties m_userId while the sharing may still go on. It is empty if
    // no login was made here since the panel last closed.
    const QString userId = m_userId;
    Social::instance().share(link, {this, [=, this](const Social::Result &result) {
        if (result.isCancelled || !result.error.isEmpty())
            GameUtil::showMessage(NotShared);
        else if (result.postId.isEmpty()) // posts that can be named earn nothing
            claimReward(userId);
    }});
}

void FreeChips::claimReward(const QString &userId)
{
    m_reward.send(OutMessage("SOCIAL.COMPLETE_FB_SHARING").writeString(userId),
                  u"nhận thưởng chia sẻ"_s, [](InMessage &reply) {
                      const QString text = reply.readString();
                      if (reply.isOk())
                          GameUtil::showMessage(text);
                  });
}

void FreeChips::inviteFacebook()
{
    GameUtil::showMessage(u"Sắp có"_s);
}

void FreeChips::doAuthen()
{
    shell<AccountPanels>()->doAuthen();
}
