#include "lobby/tables/tables_screen.h"

#include "core/current_place.h"
#include "core/formats.h"
#include "core/games.h"
#include "core/lobby_gate.h"
#include "core/notices.h"
#include "core/sound_manager.h"
#include "engine/scenes.h"
#include "lobby/payments/recharge_panel.h"
#include "lobby/settings/setting_control.h"
#include "lobby/tables/table_places.h"
#include "net/server_connection.h"
#include "shell/chat_box.h"
#include "shell/dialogs.h"
#include "shell/flying_coins.h"
#include "shell/invitations.h"

using namespace Qt::StringLiterals;

void TablesScreen::created()
{
    SoundManager::instance().playBackgroundSound({});
    connect(&GlobalState::events(), &GlobalState::invited, this, [this](const Invitation &invitation) {
        if (!lostMatch) // he is asked about that first
            beInvited(invitation);
    });
    shell<FlyingCoins>()->delCoins();
    if (!GlobalState::isLoggedIn)
        return;
    m_title->setText(GlobalState::gameTitle);
    showPendingNotices();
    shell<Invitations>()->endWait();
    entered();
    chat()->loadChatData(Chat::General);
}

Chat *TablesScreen::chat()
{
    return shell<Chat>();
}

void TablesScreen::showPendingNotices()
{
    if (!std::exchange(GlobalState::pendingNotEnoughText, {}).isEmpty()) {
        GameUtil::showConfirm(u"Bạn không đủ Gold để chơi. Vui lòng nạp thêm để chơi tiếp"_s,
                              {this, [this] { showRechargePanel(); }});
    }
    if (const QString notice = std::exchange(GlobalState::pendingToast, {}); !notice.isEmpty())
        GameUtil::showMessage(notice);
}

void TablesScreen::offerLostMatch()
{
    if (!lostMatch || std::exchange(m_hasOfferedMatch, true))
        return;
    const LostMatch match = *lostMatch;
    GameUtil::showConfirm(u"Ván của bạn có thể vẫn đang diễn ra ở mức cược %1."_s.arg(
                              GameUtil::formatMoney(match.bet)),
                          {this, [=, this] { returnTo(match); }}, u"Vào lại"_s);
    connect(shell<Dialogs>()->question(), &PopUp::closed, this, [this] {
        if (!m_cover->isVisible())
            lostMatch.reset(); // he doesn't want it
    }, Qt::SingleShotConnection);
}

void TablesScreen::setOut(RoutineOf<bool> way)
{
    if (m_cover->isVisible())
        return;
    const Game *game = findGame(GlobalState::gameCode);
    if (!game || !SceneName::all().contains(tableScene(*game))) {
        GameUtil::showMessage(u"Tính năng đang phát triển."_s);
        return;
    }
    m_cover->show();
    m_way.start(this, follow(std::move(way)));
}

Routine TablesScreen::follow(RoutineOf<bool> way)
{
    if (co_await way) {
        Scenes::instance().load(tableScene(*findGame(GlobalState::gameCode)));
        co_return;
    }
    if (server().isOpen())
        lostMatch.reset(); // that table is gone
    m_cover->hide();
    showPendingNotices();
}

static std::optional<int> numberIn(const QString &text)
{
    bool isNumber = false;
    const int number = text.toInt(&isNumber);
    return isNumber ? std::optional(number) : std::nullopt;
}

// The answer may be late or lost. Then whatever only those at a table are told shows that he is there, and so
// does the server when it is asked.
RoutineOf<bool> TablesScreen::takeSeat(OutMessage request, std::optional<int> table)
{
    QObject asker; // who hears nothing once this is over
    bool isOver = false;
    const auto endAt = [&](std::optional<int> place) {
        table = place;
        isOver = true;
    };
    const auto onReply = [&](InMessage &reply) { endAt(table ? table : numberIn(reply.readAscii())); };
    const auto onFailed = [&](RequestEnd how) {
        m_mayBeSeated = how == RequestEnd::Unanswered;
        endAt({});
    };
    m_mayBeSeated = true;
    server().ask(request, &asker, onReply, onFailed);

    const auto onNews = [&](InMessage &) { isOver |= table.has_value(); };
    for (const Command news : {Command("SET_TURN"), Command("SLOT_IN_TABLE_CHANGED")})
        server().listen(news, &asker, onNews);
    followPlace(&asker, [&](const CurrentPlace &place) {
        if (place.type == u"table")
            endAt(numberIn(place.id));
    });

    while (!isOver)
        co_await nextFrame();
    server().settle(request.command(), &asker);
    if (table)
        GlobalState::tableId = QString::number(*table);
    co_return table.has_value();
}

void TablesScreen::back()
{
    m_cover->show();
    lostMatch.reset();
    TablePlaces::leave(m_mayBeSeated);
    Scenes::instance().load(u"Lobby"_s);
}

void TablesScreen::showChatBox()
{
    shell<ChatBox>()->showChatBox(Chat::General);
}

void TablesScreen::openSetting()
{
    shell<SettingControl>()->openSettingPanel();
}

void TablesScreen::showRechargePanel()
{
    if (LobbyGate::hasPlayer())
        shell<RechargePanel>()->open();
}
