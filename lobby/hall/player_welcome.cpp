#include "lobby/hall/player_welcome.h"

#include "core/content.h"
#include "core/formats.h"
#include "engine/device/device.h"
#include "lobby/hall/lobby_control.h"
#include "shell/shell.h"

using namespace Qt::StringLiterals;

PlayerWelcome::PlayerWelcome(LobbyControl *lobby) : QObject(lobby), m_lobby(lobby)
{
    connect(&GlobalState::events(), &GlobalState::unreadChanged, this, &PlayerWelcome::showUnread);
}

void PlayerWelcome::showUnread()
{
    m_lobby->unread->setVisible(GlobalState::unreadLetters > 0);
}

void PlayerWelcome::showEvents()
{
    m_lobby->events->setText(QString::number(GlobalState::eventCount));
    m_lobby->events->setVisible(GlobalState::eventCount > 0);
}

// What he has seen before stands there until the server tells it anew.
void PlayerWelcome::greetPlayer()
{
    showUnread();
    showEvents();
    const auto greet = [this] {
        m_lobby->player->show();
        checkShowButton();
        requestLobbyInfo();
    };
    if (GlobalState::isProfileKnown()) {
        greet();
    } else {
        connect(&GlobalState::events(), &GlobalState::playerChanged, this, greet,
                Qt::SingleShotConnection);
    }
    Shell::instance()->askWhoPlays();
}

void PlayerWelcome::checkShowButton()
{
    OutMessage question("BONUS_BUTTON.SHOW");
    question.writeString(GameUtil::brandTag).writeString(Device::instance().applicationVersion());
    question.writeString(Shell::instance()->countryCode);
    server().askQuietly(question, this, [this](InMessage &reply) { onBonusButtons(reply); });
}

// Cashing out is opened only together with transfers; other pairs leave both as they are.
void PlayerWelcome::onBonusButtons(InMessage &reply)
{
    const int transfer = reply.readInt();
    const int cashOut = reply.readInt();
    if (!reply.isOk() || (cashOut != 0 && (cashOut != 1 || transfer != 1)))
        return;
    GlobalState::canTransfer = transfer != 0;
    GlobalState::canCashOut = cashOut != 0;
    Q_EMIT changed();
}

void PlayerWelcome::requestLobbyInfo()
{
    server().askQuietly(OutMessage("HONOUR"), this, [this](InMessage &reply) {
        const QStringList lines = reply.readStringList();
        if (!reply.isOk())
            return;
        m_honours = lines;
        runHeadlines();
    });
    server().askQuietly(OutMessage("UTIL.GET_HEADLINES"), this,
                  [this](InMessage &reply) { onHeadlines(reply); });

    OutMessage review("UTIL.STORE_REVIEW_BYPASS_EX");
    review.writeAscii(GameUtil::platformName).writeAscii(Device::instance().applicationVersion());
    server().askQuietly(review.writeAscii(GameUtil::brandTag), this, [this](InMessage &reply) {
        const bool isUnderReview = reply.readByte() == 1;
        if (!reply.isOk())
            return;
        GlobalState::storeReviewMode = isUnderReview;
        Q_EMIT changed();
    });

    server().askQuietly(OutMessage("EVENT.LIST"), this, [this](InMessage &reply) {
        const int count = reply.readByte();
        if (!reply.isOk())
            return;
        GlobalState::eventCount = count;
        showEvents();
    });
}

void PlayerWelcome::onHeadlines(InMessage &reply)
{
    const QString gap(4, u'\u2003');
    QString headlines;
    reply.readRows(reply.readByte(), [&] { headlines += reply.readString() + gap; });
    if (!reply.isOk())
        return;
    if (headlines.isEmpty())
        headlines = u"Chào mừng bạn đến với Vantaro"_s + gap + u"Chúc bạn chơi game vui vẻ!"_s;
    m_headlines = headlines;
    runHeadlines();
}

// The headlines first, as one text, and then the players who are to be honoured, the last one first.
void PlayerWelcome::runHeadlines()
{
    if (m_headlines.isEmpty())
        return;
    QStringList texts{m_headlines};
    std::copy(m_honours.crbegin(), m_honours.crend(), std::back_inserter(texts));
    if (texts.size() > 1)
        texts.removeLast(); // it never comes up
    for (QString &text : texts)
        text = GameUtil::stripTags(text);
    m_lobby->loopText->onLoginSuccess(texts);
}
