#include "lobby/tables/tables_screen.h"

#include "core/current_place.h"
#include "core/formats.h"
#include "core/games.h"
#include "core/lobby_gate.h"
#include "core/lost_match.h"
#include "core/notices.h"
#include "core/sound_manager.h"
#include "engine/scenes.h"
#include "lobby/payments/recharge_panel.h"
#include "lobby/settings/setting_control.h"
#include "lobby/tables/table_places.h"
#include "net/answer.h"
#include "shell/chat_box.h"
#include "shell/dialogs.h"
#include "shell/flying_coins.h"
#include "shell/invitations.h"
#include "shell/refusals.h"

using namespace Qt::StringLiterals;

void TablesScreen::created()
{
    SoundManager::instance().playBackgroundSound({});
    connect(&GlobalState::events(), &GlobalState::invited, this, [this](const Invitation &invitation) {
        if (!m_offersMatch)
            beInvited(invitation);
    });
    shell<FlyingCoins>()->delCoins();
    if (!GlobalState::isLoggedIn)
        return;
    m_title->setText(GlobalState::gameTitle);
    shell<Invitations>()->endWait();
    if (lostMatchIn(GlobalState::gameCode))
        offerLostMatch(std::exchange(GlobalState::pendingToast, {}));
    else
        enter();
    chat()->loadChatData(Chat::General, ServerConnection::Quietly);
}

void TablesScreen::enter()
{
    showPendingNotices();
    if (std::exchange(m_mayBeSeated, false))
        TablePlaces::leave(true);
    entered();
}

Chat *TablesScreen::chat()
{
    return shell<Chat>();
}

void TablesScreen::showPendingNotices()
{
    if (!std::exchange(GlobalState::pendingNotEnoughText, {}).isEmpty())
        offerGold();
    if (const QString notice = std::exchange(GlobalState::pendingToast, {}); !notice.isEmpty())
        GameUtil::showMessage(notice);
}

void TablesScreen::offerGold()
{
    GameUtil::showConfirm(u"Bạn không đủ Gold để chơi. Vui lòng nạp thêm để chơi tiếp"_s,
                          {this, [this] { showRechargePanel(); }}, u"Nạp Gold"_s);
}

// Before anything else: where he stands now, one step is enough.
void TablesScreen::offerLostMatch(const QString &news)
{
    m_offersMatch = true;
    const QString offer = u"Ván trước của bạn (cược %1 Gold) có thể chưa kết thúc."_s.arg(
        GameUtil::formatMoney(lostMatch->table.bet));
    GameUtil::showConfirm(news.isEmpty() ? offer : news + u'\n' + offer, {this, [this] {
        m_offersMatch = false;
        setOut(returnTo(lostMatch->table));
    }}, u"Vào lại"_s);
    connect(shell<Dialogs>()->question(), &PopUp::closed, this, [this] {
        if (!std::exchange(m_offersMatch, false))
            return;
        putOffLostMatch();
        enter();
    }, Qt::SingleShotConnection);
}

RoutineOf<bool> TablesScreen::returnTo(KnownTable table)
{
    const OutMessage request = table.entry();
    bool isThere = co_await takeSeat(request, table, ServerConnection::Quietly);
    if (m_refusal == u"NotInRoom") {
        m_refusal.reset(); // his table hasn't said it
        if (co_await comeNearer(table.zone))
            isThere = co_await takeSeat(request, table, ServerConnection::Quietly);
    }
    if (isThere)
        co_return true;
    if (m_refusal) {
        lostMatch.reset();
        answerRefusal(request.command(), *m_refusal);
        enter();
    } else if (server().isOpen()) {
        offerLostMatch(u"Chưa vào lại được bàn chơi."_s);
    }
    co_return false;
}

// Into the zone, one place after the other.
RoutineOf<bool> TablesScreen::comeNearer(int zone)
{
    if (std::exchange(m_mayBeSeated, false) || TablePlaces::origin != Origin::Lobby)
        TablePlaces::leave(true);
    const QStringList way{GlobalState::gameCode, QString::number(zone)};
    for (const QString &place : way) {
        const OutMessage step = TablePlaces::move("ENTER_CHILD_PLACE", place);
        if (!co_await answerTo(step, ServerConnection::Quietly)) {
            TablePlaces::leave(true);
            co_return false;
        }
    }
    TablePlaces::origin = Origin::Table;
    co_return true;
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
    m_way = runUntilHidden(follow(std::move(way)));
}

Routine TablesScreen::follow(RoutineOf<bool> way)
{
    if (co_await way) {
        Scenes::instance().load(tableScene(*findGame(GlobalState::gameCode)));
        co_return;
    }
    m_cover->hide();
    if (!m_offersMatch)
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
RoutineOf<bool> TablesScreen::takeSeat(OutMessage request, KnownTable table, ServerConnection::How how)
{
    QObject asker; // who hears nothing once this is over
    bool isOver = false;
    const auto endAt = [&](std::optional<int> number) {
        table.number = number;
        isOver = true;
    };
    const auto onReply = [&](InMessage &reply) {
        endAt(table.number ? table.number : numberIn(reply.readAscii()));
    };
    m_refusal.reset();
    const bool wasUnseen = std::exchange(m_mayBeSeated, true);
    const auto onFailed = [&](RequestEnd end) {
        if (end == RequestEnd::Refused)
            m_refusal = server().refusal();
        m_mayBeSeated = wasUnseen || end == RequestEnd::Unanswered;
        endAt({});
    };
    server().ask(request, &asker, onReply, onFailed, how);

    const auto onNews = [&](InMessage &) { isOver |= table.number.has_value(); };
    for (const Command news : {Command("SET_TURN"), Command("SLOT_IN_TABLE_CHANGED")})
        server().listen(news, &asker, onNews);
    server().settle("GET_CURRENT_PATH", this); // where he was before
    followPlace(&asker, [&](const CurrentPlace &place) {
        if (place.type == u"table")
            endAt(numberIn(place.id));
    });

    while (!isOver)
        co_await nextFrame();
    server().settle(request.command(), &asker);
    if (table.number)
        GlobalState::table = table;
    co_return table.number.has_value();
}

void TablesScreen::back()
{
    m_cover->show();
    putOffLostMatch();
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
