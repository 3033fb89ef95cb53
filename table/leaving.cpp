#include "table/leaving.h"

#include "core/current_place.h"
#include "core/global_state.h"
#include "core/lost_match.h"
#include "engine/scenes.h"
#include "engine/tween.h"
#include "lobby/tables/table_places.h"
#include "net/server_connection.h"
#include "shell/refusals.h"
#include "table/seated_table.h"

using namespace Qt::StringLiterals;

Leaving::Leaving(SeatedTable *table) : QObject(table), m_table(table) {}

void Leaving::setRegistered(bool registered)
{
    m_isRegistered = registered;
    Q_EMIT changed();
    m_staying.stop();
    if (registered)
        m_staying = startRoutine(this, leaveWhenAllIsSeen());
}

void Leaving::leaveOrRegister()
{
    if (m_table->holdsPlayer() || isTooLate())
        changeMind();
    else
        backToTableList();
}

void Leaving::changeMind()
{
    setRegistered(!m_isRegistered);
    if (tellsServer)
        server().tell(OutMessage("SET_CLIENT_MODE").writeByte(!m_isRegistered), m_table);
    m_notice.show(m_isRegistered ? u"Bạn đã đăng ký rời bàn."_s : u"Bạn đã hủy đăng ký rời bàn."_s,
                  2);
}

void Leaving::backToTableList()
{
    if (!m_isLeaving)
        m_leavesMatch = m_table->isDealtIn();
    askToLeave([this] {
        GlobalState::pendingToast.clear(); // why he is led to the list
        if (!m_table->holdsPlayer() || m_nextMatch != Never)
            setRegistered(false);
        else if (m_isRegistered)
            setRegistered(true); // the next match has begun: he goes when it is over
        else
            changeMind();
        Tweens::instance().pauseScene(m_table, false);
        m_table->getTableDataEx();
    });
}

void Leaving::matchBeginsIn(int length)
{
    m_leavesMatch = false; // that one is over
    m_nextMatch = length > 0 ? FrameClock::instance().bootTime() + length : Never;
}

void Leaving::countdownEnded()
{
    constexpr double AroundItsTime = 1;
    const double now = FrameClock::instance().bootTime();
    m_nextMatch = std::abs(m_nextMatch - now) <= AroundItsTime ? now : Never;
}

bool Leaving::isTooLate() const
{
    constexpr double CalledOff = -3; // so long after its time it doesn't begin any more
    const bool isDealtToHim = m_table->seats()->own() && !m_table->canLeaveMatch && !m_table->keepsBoard;
    const double left = m_nextMatch - FrameClock::instance().bootTime();
    return isDealtToHim && left > CalledOff && left <= server().lineDelay();
}

double Leaving::timeToLook() const
{
    constexpr double Reserve = 1; // for the server to let him go
    const double onTheWay = m_isRegistered ? server().lineDelay() : 0;
    return m_nextMatch - FrameClock::instance().bootTime() - Reserve - onTheWay;
}

// No match runs, none is about to deal him in, and he has seen how the last one ended, as far as there is time.
// Once the next one is announced, the last one is over, whether or not its end has been told.
bool Leaving::isAllSeen() const
{
    const bool isOn = m_table->isPlaying || m_table->isShowingEnd();
    return m_table->isKnown() && !isTooLate() && (!isOn || timeToLook() <= 0);
}

Routine Leaving::leaveWhenAllIsSeen()
{
    while (!isAllSeen())
        co_await seconds(0.1); // a match may last long, and the clock rests in between
    backToTableList();
}

void Leaving::giveUp(const QString &why)
{
    GlobalState::pendingToast = why;
    askToLeave([this] { letOut(); });
}

void Leaving::askToLeave(const std::function<void()> &onRefused)
{
    if (std::exchange(m_isLeaving, true))
        return;
    Q_EMIT changed();
    Tweens::instance().pauseScene(m_table, true);
    m_table->seats()->coins()->delCoins();
    const auto onFailed = [=, this](RequestEnd how) {
        m_isLeaving = false;
        Q_EMIT changed();
        m_following.stop();
        if (how == RequestEnd::Refused || how == RequestEnd::Unanswered)
            onRefused();
    };
    const int mode = tellsServer ? GlobalState::clientMode : 0;
    server().ask(
        OutMessage("ENTER_PARENT_PLACE").writeString({}).writeByte(mode), this,
        [this](InMessage &) { letOut(); }, onFailed);
    m_following = followPlace(this, [this](const CurrentPlace &place) {
        if (place.type != u"table")
            letOut();
    });
}

// It leads him to a match that has begun on his way out, or goes on without him though he never meant to
// leave it.
void Leaving::letOut()
{
    if (m_table->hasStake() && !m_leavesMatch)
        noteLostMatch();
    openTableList(Origin::Table);
}

void Leaving::beKicked(const QString &reason)
{
    if (std::exchange(m_isPutOut, true))
        return; // told twice
    const bool wasLeaving = std::exchange(m_isLeaving, true);
    m_isRegistered = true; // he reads the results as long as who goes by himself
    Q_EMIT changed();
    startRoutine(this, goWhenPutOut(reason, wasLeaving));
}

// Who has just lost his last Gold still sees how.
Routine Leaving::goWhenPutOut(QString reason, bool wasLeaving)
{
    while (!wasLeaving && m_table->isShowingEnd())
        co_await seconds(0.1);
    m_table->seats()->coins()->delCoins();
    // Of this the list tells him itself, once it knows for which bets he still has enough.
    const bool isTooDear = isForLackOfGold(reason);
    if (isTooDear)
        GlobalState::pendingNotEnoughText.clear();
    else
        GlobalState::pendingToast = reason;
    // The server lets out of the game's place, too, who was already on his way.
    openTableList(wasLeaving ? Origin::Lobby : m_table->game().putOut, isTooDear);
}

void Leaving::openTableList(Origin origin, bool isTooDear)
{
    if (std::exchange(m_hasLeft, true))
        return;
    server().settle("ENTER_PARENT_PLACE", this); // also where news of his place have come before its answer
    GlobalState::clientMode = 0;
    TablePlaces::origin = origin;
    TablePlaces::wasTooDear = isTooDear;
    Scenes::instance().load(m_table->game().entry);
}
