#include "lobby/payments/payment.h"

#include "core/global_state.h"
#include "core/notices.h"
#include "core/open_table.h"

using namespace Qt::StringLiterals;

void Payment::setUnderWay(bool underWay)
{
    m_isUnderWay = underWay;
    Q_EMIT underWayChanged();
}

void Payment::send(const OutMessage &request, const QString &purpose,
                   const ServerConnection::Handler &onReply, QStringView whereToLook)
{
    if (m_isUnderWay)
        return;
    const bool isSent = server().isOpen() && !server().isBlocked(request.command());
    m_player = GlobalState::playerId;
    m_openOutcome = u"Chưa rõ kết quả %1. Giao dịch có thể đã xong, hãy kiểm tra %2 trước khi "
                    "thử lại."_s.arg(purpose, whereToLook);
    setUnderWay(true);
    server().ask(request, this, [=, this](InMessage &reply) {
        setUnderWay(false);
        onReply(reply);
        if (!reply.isOk())
            leaveOpen();
    }, [=, this](RequestEnd how) {
        setUnderWay(false);
        if (isSent && (how == RequestEnd::Lost || how == RequestEnd::Unanswered))
            leaveOpen();
    });
}

// He has logged out while it was under way.
Payment::~Payment()
{
    if (m_isUnderWay)
        leaveOpen();
}

// He hears of it now, or when he is back in the lobby: at a table it would cover his cards.
void Payment::leaveOpen()
{
    s_openOutcomes[m_player] << m_openOutcome;
    if (server().isOpen() && OpenTable::of(GlobalState::gameCode).isEmpty())
        tellOpenOutcome();
}

void Payment::tellOpenOutcome()
{
    const QStringList outcomes = s_openOutcomes.take(GlobalState::playerId);
    if (!outcomes.isEmpty())
        GameUtil::showWarning(outcomes.join(u'\n'));
}

void Payment::showAnswer(InMessage &reply)
{
    const QString text = reply.readString();
    if (reply.isOk())
        GameUtil::showMessage(text);
}
