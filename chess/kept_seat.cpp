#include "chess/kept_seat.h"

#include "chess/board_data.h"
#include "core/global_state.h"
#include "core/lost_match.h"
#include "engine/scenes.h"
#include "net/server_connection.h"
#include "table/seat.h"
#include "table/table_data.h"

using namespace Qt::StringLiterals;

void KeptSeat::hold(const Seat *seat, const Rules &rules)
{
    new KeptSeat(seat ? seat->player().slotId : -1, rules); // the connection owns it
}

KeptSeat::KeptSeat(int slot, const Rules &rules)
    : QObject(&server()), m_slot(slot), m_table(Scenes::instance().current())
{
    // He may have waited for one.
    server().listen("SLOT_IN_TABLE_CHANGED", this, [this](InMessage &push) {
        const SeatPlayer player = readSeatChange(push);
        if (!push.isOk())
            return;
        if (player.playerId == GlobalState::playerId)
            m_slot = player.slotId;
        else if (player.slotId == m_slot)
            m_slot = -1;
    });
    const auto onStart = [this](InMessage &) {
        if (m_slot >= 0)
            comeBack();
    };
    server().listen("START_MATCH", this, onStart,
                    [&rules](InMessage &push) { return readsAsStart(push, rules); });
    connect(&Scenes::instance(), &Scenes::loaded, this, [this](const QString &scene) {
        if (scene != u"ReviewMatchScene" && scene != u"ChessReplayScene") {
            delete this; // news of the board may be heard in this very frame
            return;
        }
        // It may have begun as he turned there, and then nobody has heard it, or his tap came after it.
        server().askQuietly(OutMessage("GET_TABLE_DATA_EX").writeAscii({}), this, [this](InMessage &reply) {
            const TableData data = readTableData(reply);
            if (reply.isOk() && data.isPlaying && data.mySlot >= 0)
                comeBack();
        });
    });
}

// Until he sees the board, the match is one that he may lose with the connection.
void KeptSeat::comeBack()
{
    lostMatch = {.playerId = GlobalState::playerId, .table = GlobalState::table};
    lostMatch->table.plays = true; // also if he came to watch
    GlobalState::pendingToast = u"Ván cờ của bạn đã bắt đầu"_s;
    Scenes::instance().load(m_table);
}
