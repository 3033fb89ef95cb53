#include "lobby/players/player_search.h"

#include "core/avatars.h"
#include "core/formats.h"

using namespace Qt::StringLiterals;

namespace {

struct FoundPlayers {
    QList<PlayerSearch::Player> players;
    int previous; // page
    int next;
};

} // namespace

static FoundPlayers readPlayers(InMessage &reply)
{
    FoundPlayers found;
    found.players = reply.readRows(reply.readByte(), [&] {
        PlayerSearch::Player player{reply.readLong(), reply.readAscii()};
        reply.readByte();
        player.avatar = reply.readShort();
        reply.readAscii();
        reply.readLong();
        reply.readLong();
        player.isOnline = reply.readByte() == 1;
        return player;
    });
    found.previous = reply.readShort();
    found.next = reply.readShort();
    return found;
}

void PlayerSearch::search()
{
    if (m_field->text().isEmpty())
        return;
    m_text = m_field->text();
    m_previous = m_next = 0; // these pages were of another search
    Q_EMIT found();
    ask(1);
}

void PlayerSearch::ask(int page)
{
    OutMessage question("FRIEND.LIST");
    question.writeByte(0).writeString(m_text).writeShort(page);
    if (m_request.isUnderWay() && m_patience.isRunning() && m_asked == question.toBytes())
        return;
    constexpr double Patience = 3;
    m_asked = question.toBytes();
    m_patience = server().callWhenOverdue(this, Patience, [] {});
    m_request.ask(question, readPlayers, [=, this](const FoundPlayers &answer) {
        m_players = answer.players;
        m_page = page;
        m_previous = answer.previous;
        m_next = answer.next;
        Q_EMIT found();
    });
}

void PlayerSearch::previous()
{
    if (hasPrevious())
        ask(m_previous);
}

void PlayerSearch::next()
{
    if (hasNext())
        ask(m_next);
}

void PlayerSearch::choose(int row)
{
    if (row < 0 || row >= m_players.size())
        return;
    m_field->setText({});
    Q_EMIT chosen(Player(m_players[row]));
}

void PlayerSearch::clear()
{
    m_field->setText({});
    m_text.clear();
    m_players.clear();
    m_page = m_previous = m_next = 0;
    m_request.giveUp();
    Q_EMIT found();
}

QVariantList PlayerSearch::rows() const
{
    QVariantList rows;
    for (const Player &player : m_players.first(std::min<qsizetype>(m_most, m_players.size()))) {
        rows << QVariantMap{{u"name"_s, GameUtil::truncateText(player.name, 15)},
                            {u"avatar"_s, GameUtil::avatarSource(player.avatar)},
                            {u"isOnline"_s, player.isOnline}};
    }
    return rows;
}
