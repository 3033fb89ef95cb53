#include "chess/kept_seat.h"

#include "chess/board_data.h"
#include "core/global_state.h"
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
        if (scene != u"ReviewMatchScene" && scene != u"ChessReplayScene")
            deleteLater();
    });
}

void KeptSeat::comeBack()
{
    GlobalState::pendingToast = u"Ván cờ của bạn đã bắt đầu"_s;
    Scenes::instance().load(m_table);
}
