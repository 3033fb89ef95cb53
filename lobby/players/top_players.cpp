#include "lobby/players/top_players.h"

#include "core/avatars.h"
#include "core/formats.h"
#include "core/games.h"

using namespace Qt::StringLiterals;

static constexpr QPointF ListHome{214, 19};
static constexpr QPointF ListAway{1500, 19};

QVariantList TopPlayers::games()
{
    const QString machine = findGame(u"Slot"_s)->title.toString();
    const std::pair<QString, QString> games[] = {
        {u"slotmachine2"_s, machine + u" 2"_s},
        {u"slotmachine"_s, machine},
        {u"slotmachine4"_s, machine + u" 4"_s},
        {u"slotmachine3"_s, machine + u" 3"_s},
        {u"daptrung"_s, u"Đập Trứng"_s},
        {u"minipoker"_s, u"Minipoker"_s},
        {u"caothap"_s, u"Cao Thấp"_s},
        {u"xengfull"_s, u"Xèng"_s},
        {u"iquay"_s, u"Quay Số"_s},
        {u"vongquay"_s, u"Vòng Quay May Mắn"_s},
    };
    QVariantList list;
    for (const auto &[code, title] : games)
        list << QVariantMap{{u"code"_s, code}, {u"title"_s, title}};
    return list;
}

int TopPlayers::row() const
{
    const QVariantList all = games();
    return int(std::find_if(all.cbegin(), all.cend(), [this](const QVariant &game) {
        return game.toMap()[u"code"_s] == m_game;
    }) - all.cbegin());
}

void TopPlayers::opened()
{
    m_list->hide();
    m_list->setPlace(ListAway);
    m_kind = 2;
    showGame(u"minipoker"_s);
}

void TopPlayers::close()
{
    m_request.giveUp();
    Tweens::instance().stopAllOf(m_list);
    moveTo(m_list, ListAway, SlideSeconds);
    ServicePanel::close();
}

void TopPlayers::showGame(const QString &code)
{
    m_game = code;
    Q_EMIT chosen();
    ask();
}

void TopPlayers::showKind(int kind)
{
    if (kind == m_kind)
        return;
    m_kind = kind;
    Q_EMIT chosen();
    ask();
}

static QVariantList readPlayers(InMessage &reply)
{
    return reply.readRows(reply.readByte(), [&]() -> QVariant {
        const int avatar = int(reply.readLong());
        const QString name = reply.readString();
        reply.readString();
        return QVariantMap{{u"name"_s, name},
                           {u"avatar"_s, GameUtil::avatarSource(avatar)},
                           {u"score"_s, GameUtil::formatMoneyFull(reply.readLong())}};
    });
}

void TopPlayers::ask()
{
    m_players.clear();
    Q_EMIT changed();
    OutMessage request("UTIL.TOP_GAME_PLAYER");
    request.writeString(m_game).writeByte(m_kind);
    m_request.ask(request, readPlayers, [this](const QVariantList &players) { show(players); });
}

void TopPlayers::show(const QVariantList &players)
{
    Tweens::instance().stopAllOf(m_list);
    m_list->show();
    moveTo(m_list, ListHome, SlideSeconds);
    m_players = players;
    Q_EMIT changed();
}

void TopPlayers::welcome(Element *row)
{
    if (Tweens::instance().isMoving(m_list))
        shakeScaling(row, 1, 10, 0.2);
}
