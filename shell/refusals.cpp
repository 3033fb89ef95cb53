#include "shell/refusals.h"

#include "core/current_place.h"
#include "core/formats.h"
#include "core/global_state.h"
#include "core/open_table.h"
#include "core/pop_up.h"
#include "engine/scenes.h"
#include "net/gold_moves.h"
#include "net/server_connection.h"
#include "shell/dialogs.h"
#include "shell/purchases.h"
#include "shell/shortcuts.h"

using namespace Qt::StringLiterals;

// The server thinks that the player is somewhere else: it says where.
static void askWhere()
{
    server().askQuietly(OutMessage("GET_CURRENT_PATH"), Shell::instance(), [](InMessage &path) {
        if (const auto place = readCurrentPlace(path)) {
            GameUtil::showMessage(u"[NotInRoom] type = %1|id= %2|name = %3"_s.arg(
                place->type, place->id, place->name));
        }
    });
}

static bool holdsOpenPanel(const QQuickItem *item)
{
    const auto *panel = qobject_cast<const PopUp *>(item);
    const QList<QQuickItem *> within = item->childItems();
    return (panel && panel->isOpen()) || std::any_of(within.begin(), within.end(), &holdsOpenPanel);
}

void tellAside(const QString &text)
{
    const QList<OpenTable *> tables = OpenTable::of(GlobalState::gameCode);
    const auto shows = [&](OpenTable *table) { return table->showRemark(text); };
    const Shell *shell = Shell::instance();
    if (!shell || holdsOpenPanel(shell->window()->contentItem())
        || std::none_of(tables.begin(), tables.end(), shows))
        GameUtil::showMessage(text);
}

// What he says to others, or asks of them, while he plays on.
static bool isSaidAside(Command command)
{
    constexpr Command all[] = {"BROADCAST", "INVITE", "LIST_ZONE_PLAYER", "KICK_PLAYER", "FRIEND.CREATE",
                               "FRIEND.DELETE"};
    return std::find(std::begin(all), std::end(all), command) != std::end(all);
}

// His time runs on while he reads, so that nothing may cover a table at which he has to move.
static void tellOf(Command command, const QString &reason)
{
    const QString text =
        reason.isEmpty() ? u"Không thực hiện được. Vui lòng thử lại sau."_s : reason;
    if (command == "RECHARGE_BY_IAP_ANDROID") {
        shell<Purchases>()->tellRefusal(text);
        return;
    }
    if (command == "TAIXIU.BET" || command == "BAUCUA.BET") {
        Q_EMIT shell<Shortcuts>()->betRefused(command, text);
        return;
    }
    for (OpenTable *table : OpenTable::of(GlobalState::gameCode)) {
        if (table->refuseMove(command, text))
            return;
    }
    if (command == "GET_TABLE_DATA_EX")
        return; // he has left that table
    if (isSaidAside(command))
        tellAside(text);
    else
        GameUtil::showMessage(text);
}

bool isForLackOfGold(const QString &reason)
{
    return reason.contains(u"không được vào chơi do không đủ Gold");
}

void answerRefusal(Command command, const QString &text)
{
    if (command == "RECHARGE_BY_IAP_ANDROID" && !shell<Purchases>()->isRefusalNews())
        return; // it goes out again by itself
    const auto tell = [=](const QString &words) { tellOf(command, words); };
    const auto says = [&](QStringView words) { return text.contains(words); };

    if (text == u"NotEnoughAmount") {
        tell(u"Bạn không đủ Gold."_s);
    } else if (text == u"NoSpinAvailable") {
        tell(u"Số lượt quay của bạn đã hết."_s);
    } else if (text == u"NotInRoom") {
        if (command == Command("GET_TABLE_DATA_EX"))
            tell(text); // the table leaves by itself
        else
            askWhere();
    } else if (says(u"cần xác thực tài khoản") && GlobalState::isLoggedIn) { // the SMS names him
        shell<Dialogs>()->offerVerification();
    } else if (says(u"đã bị đóng bởi chủ bàn")) {
        const QString scene = Scenes::instance().current();
        if (scene == u"TableList" || scene == u"WaitChessScene")
            tell(u"Bàn chơi đã bị đóng bởi chủ bàn"_s);
    } else if (isForLackOfGold(text)) {
        const QString reason = GameUtil::stripTags(text);
        if (!shell<Dialogs>()->notEnoughChip(reason))
            tell(reason);
    } else if (says(u"không đủ") || !says(u"không ở bàn chơi")) {
        tell(GameUtil::stripTags(text));
    }
}

// The player still looks at what asked. The shell stays behind every screen and is none itself.
static bool isOnScreen(const QObject *asker)
{
    if (const auto *item = qobject_cast<const QQuickItem *>(asker))
        return item->isVisible() && item != Shell::instance();
    return asker && (!asker->parent() || isOnScreen(asker->parent()));
}

void answerSilence(Command command, const QObject *asker)
{
    if (!movesGold(command)) {
        if (isOnScreen(asker))
            tellOf(command, u"Máy chủ không trả lời. Vui lòng thử lại."_s);
        return;
    }
    tellAside(u"Máy chủ chưa trả lời. Số dư sẽ được cập nhật khi có kết quả."_s);
}
