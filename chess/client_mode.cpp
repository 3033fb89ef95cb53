#include "chess/client_mode.h"

#include "core/global_state.h"
#include "table/seated_table.h"

using namespace Qt::StringLiterals;

ClientMode::ClientMode(SeatedTable *table) : QObject(table), m_table(table) {}

void ClientMode::ask(int mode)
{
    constexpr double Patience = 2;
    m_asked = mode;
    m_asker = std::make_unique<QObject>();
    setAsks(true);
    server().callWhenOverdue(m_asker.get(), Patience, [this] { setAsks(false); });
    server().ask(OutMessage("SET_CLIENT_MODE").writeByte(mode), m_asker.get(),
                 [this](InMessage &) { accepted(); }, [this](RequestEnd) {
        m_asked.reset();
        setAsks(false);
    });
}

void ClientMode::setAsks(bool asks)
{
    m_asks = asks;
    Q_EMIT changed();
}

// The seat may show it before the answer comes.
void ClientMode::accepted()
{
    const int mode = *std::exchange(m_asked, {});
    m_asker.reset();
    m_asks = false;
    GlobalState::clientMode = mode;
    GlobalState::table.plays = mode; // also when he comes back from his past matches
    m_waits = mode == 1 && !m_isSeated;
    Q_EMIT changed();
    if (!mode && m_table->hasSeatInMatch()) {
        m_table->showRemark(u"Ván đã bắt đầu. Bạn sẽ đứng dậy khi ván kết thúc."_s);
        return;
    }
    const bool isFull = m_waits && m_table->seats()->taken().size() == 2;
    m_table->leaving()->notice()->show(isFull ? u"Bạn đang chờ ghế trống"_s
                                       : mode ? u"Bạn đã ngồi vào bàn"_s
                                              : u"Bạn đã đứng dậy"_s,
                                       1);
}

// The server may also seat him or make him get up by itself: then he doesn't ask for the other when he
// comes back.
void ClientMode::seatsChanged()
{
    const bool isSeated = m_table->seats()->own();
    if (std::exchange(m_isSeated, isSeated) != isSeated) {
        GlobalState::table.plays = isSeated;
        m_waits = false;
        Q_EMIT changed();
    }
    if (isSeated)
        GlobalState::clientMode = 1;
    if (m_asked == int(isSeated))
        accepted();
}
