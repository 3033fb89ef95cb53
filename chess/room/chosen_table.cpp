#include "chess/room/chosen_table.h"

#include "chess/room/chess_room.h"
#include "core/formats.h"
#include "core/global_state.h"
#include "net/answer.h"

using namespace Qt::StringLiterals;

QString ChosenTable::Place::path() const
{
    return u"Lobby.%1.%2.%3"_s.arg(GlobalState::gameCode).arg(room).arg(number.value_or(0));
}

static OutMessage questionAbout(const ChosenTable::Place &place)
{
    return OutMessage("GET_TABLE_DATA").writeAscii(place.path());
}

Routine ChosenTable::look(Place place)
{
    const bool isInvitation = !place.host.isEmpty();
    const int here = ChessRoom::instance()->room();
    std::optional<InMessage> answer;
    if (isInvitation && place.room != here) { // where tables of its bet are, or else where he is
        answer = co_await answerTo(questionAbout(place), ServerConnection::Quietly);
        if (!answer)
            place.room = here;
    }
    if (!answer)
        answer = co_await answerTo(questionAbout(place));
    const auto data = answer ? readZoneTableData(*answer) : std::nullopt;
    if (!data || (isInvitation && data->players.isEmpty()))
        co_return;
    if (isInvitation)
        co_await seconds(0.3); // what lay there has gone
    m_place = place;
    m_data = *data;
    m_bet = GameUtil::formatMoney(ChessRoom::instance()->bet(data->betLevel));
    m_password->setText({});
    Q_EMIT changed();
    m_panel->open();
}

// A seat that he has left in the middle of a match is still his. Some servers also name who watches.
bool ChosenTable::hasSeat() const
{
    const QList<ZoneTableData::Player> &players = m_data.players;
    const auto isMe = [](const ZoneTableData::Player &player) {
        return player.name == GlobalState::accountName;
    };
    return m_place.hasRoom || players.size() < 2 || std::any_of(players.begin(), players.end(), isMe);
}
