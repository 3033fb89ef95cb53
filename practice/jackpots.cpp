#include "practice/jackpots.h"

#include "practice/practice_server.h"

#include <QRandomGenerator>

using namespace Qt::StringLiterals;

static const QStringList winners{u"Hoàng Nam"_s, u"bichngoc88"_s, u"Tuấn Hải Phòng"_s,
                                 u"MeoLuoi"_s,   u"Thu Trang"_s,  u"Chú Ba Cần Thơ"_s};
static const QStringList games{u"Mini Poker"_s, u"Slot 3x3"_s, u"Ai Cập"_s, u"Kho Báu"_s};
static const QList<qint64> bets{100, 1000, 10'000};

static int below(qsizetype bound)
{
    return QRandomGenerator::global()->bounded(int(bound));
}

Jackpots::Jackpots(PracticeServer *server) : m_server(server)
{
    waitForNext();
}

void Jackpots::waitForNext()
{
    m_server->timetable.after(60 + below(120), this, [this] {
        // A pot begins at five thousand times the bet and grows until somebody wins it.
        const qint64 bet = bets[below(bets.size())];
        const qint64 win = 5000 * bet + below(80 * int(bet)) * 100;
        announce(winners[below(winners.size())], games[below(games.size())], bet, win);
        waitForNext();
    });
}

void Jackpots::announce(const QString &winner, const QString &game, qint64 bet, qint64 win)
{
    OutMessage notice("NOTIFY_ALL");
    notice.writeByte(0).writeString(winner);
    notice.writeString(QString::number(bet)).writeString(QString::number(win)).writeString(game);
    for (Session *session : m_server->sessions()) {
        if (session->account)
            session->push(notice);
    }
}
