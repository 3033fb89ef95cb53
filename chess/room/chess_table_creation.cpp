#include "chess/room/chess_table_creation.h"

#include "chess/room/chess_room.h"
#include "core/formats.h"

using namespace Qt::StringLiterals;

static const QList<int> gameMinutes{5, 10, 15, 20, 30, 60};
static const QList<int> moveSeconds{30, 60, 120, 180, 300, TableTerms::NoLimit};

void ChessTableCreation::created()
{
    QStringList games;
    for (const int minutes : gameMinutes)
        games << u"%1 phút"_s.arg(minutes);
    m_game->setOptions(games);
    m_move->setOptions({u"30 giây"_s, u"1 phút"_s, u"2 phút"_s, u"3 phút"_s, u"5 phút"_s,
                        u"Không giới hạn"_s});
    m_added->setOptions({u"Không"_s, u"1 giây mỗi nước"_s, u"2 giây mỗi nước"_s, u"3 giây mỗi nước"_s});
    m_variant->setOptions(TableTerms::variants.mid(0, 4));
}

QStringList ChessTableCreation::betsOf(int room, const QList<qint32> &amounts)
{
    QStringList bets;
    for (const qint32 amount : amounts.mid(room * ChessRoom::BetsOfRoom, ChessRoom::BetsOfRoom))
        bets << GameUtil::formatMoneyExact(amount);
    return bets;
}

void ChessTableCreation::open()
{
    ChessRoom::instance()->forgetTapped();
    const int room = ChessRoom::instance()->room();
    if (room != std::exchange(m_room, room))
        m_bet = 1;
    m_bets = betsOf(room, ChessRoom::instance()->tables()->bets);
    Q_EMIT changed();
    m_panel->open();
}

void ChessTableCreation::createTable()
{
    const QString password = m_password->text();
    const QHash<QString, QString> options{
        {u"matchDuration"_s, QString::number(gameMinutes.value(m_game->index()))},
        {u"turnDuration"_s, QString::number(moveSeconds.value(m_move->index()))},
        {u"accDuration"_s, QString::number(m_added->index())},
        {u"blockSoftware"_s, QString::number(m_variant->index())}};
    const int level = m_room * ChessRoom::BetsOfRoom + m_bet;
    OutMessage request("CREATE_RULE");
    request.writeByte(level).writeByte(6);
    request.writeAscii(u"formattedName"_s).writeString(m_name->text());
    request.writeAscii(u"password"_s).writeString(password);
    for (const QString &name :
         {u"matchDuration"_s, u"turnDuration"_s, u"accDuration"_s, u"blockSoftware"_s})
        request.writeAscii(name).writeString(options[name]);
    ChessRoom::instance()->create(request, level, password);
}
