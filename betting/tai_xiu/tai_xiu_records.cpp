#include "betting/tai_xiu/tai_xiu_records.h"

#include "core/tai_xiu_room.h"
#include "net/server_connection.h"

using namespace Qt::StringLiterals;

TaiXiuRecords::TaiXiuRecords()
{
    connect(&TaiXiuRoom::instance(), &TaiXiuRoom::over, this, [this] { ++m_ended; });
}

QList<TaiXiuRecords::Round> TaiXiuRecords::readRounds(InMessage &reply)
{
    QList<Round> rounds;
    for (int left = reply.readInt(); left > 0 && reply.isOk(); --left) {
        Round round;
        round.number = reply.readInt();
        for (int &die : round.dice)
            die = reply.readInt();
        round.sum = reply.readInt();
        rounds << round;
    }
    if (!reply.isOk() || rounds.isEmpty())
        return {};
    showRounds(rounds);
    return rounds;
}

void TaiXiuRecords::askRounds()
{
    server().ask(OutMessage("TAIXIU.REPORT"), this, [this](InMessage &reply) { readRounds(reply); });
}

void TaiXiuRecords::showRounds(const QList<Round> &rounds)
{
    m_rounds.clear();
    for (auto round = rounds.crbegin(); round != rounds.crend(); ++round) {
        const auto [first, second, third] = round->dice;
        m_rounds << QVariant(QVariantList{round->sum, first, second, third});
    }
    const Round &last = rounds.last();
    const auto [first, second, third] = last.dice;
    m_newest = u"Phiên gần nhất (#%1)"_s.arg(last.number);
    m_newestSide = last.sum < 11 ? u"Xỉu"_s : u"Tài"_s;
    m_newestDice = u"%1 (%2, %3, %4)"_s.arg(last.sum).arg(first).arg(second).arg(third);
    Q_EMIT changed();
}

void TaiXiuRecords::openMatch(int fromNewest)
{
    server().ask(OutMessage("TAIXIU.REPORT"), this, [=, this, ended = m_ended](InMessage &reply) {
        const QList<Round> rounds = readRounds(reply);
        const int place = fromNewest + m_ended - ended; // a round may have ended meanwhile
        if (place < rounds.size())
            askMatch(rounds.at(rounds.size() - 1 - place).number);
    });
}

void TaiXiuRecords::askMatch(int number)
{
    const OutMessage question = OutMessage("TAIXIU.MATCH_INFO").writeInt(number);
    server().ask(question, this, [=, this](InMessage &reply) {
        const QList<int> dice{reply.readByte(), reply.readByte(), reply.readByte()};
        const int side = reply.readByte();
        if (!reply.isOk())
            return;
        m_match = u"#%1"_s.arg(number);
        m_matchDice = dice;
        m_matchResult = (side == 0 ? u"TÀI %1"_s : u"XỈU %1"_s).arg(dice[0] + dice[1] + dice[2]);
        Q_EMIT changed();
    });
}

void TaiXiuRecords::closeMatch()
{
    m_match.clear();
    Q_EMIT changed();
}
