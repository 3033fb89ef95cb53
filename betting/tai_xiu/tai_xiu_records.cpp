#include "betting/tai_xiu/tai_xiu_records.h"

#include "core/tai_xiu_room.h"

using namespace Qt::StringLiterals;

TaiXiuRecords::TaiXiuRecords()
{
    connect(&TaiXiuRoom::instance(), &TaiXiuRoom::over, this, [this] { ++m_ended; });
}

QList<TaiXiuRecords::Round> TaiXiuRecords::readRounds(InMessage &reply)
{
    return reply.readRows(reply.readInt(), [&] {
        Round round;
        round.number = reply.readInt();
        for (int &die : round.dice)
            die = reply.readInt();
        round.sum = reply.readInt();
        return round;
    });
}

void TaiXiuRecords::askRounds()
{
    m_roundsRequest.ask(OutMessage("TAIXIU.REPORT"), &readRounds, [this](const QList<Round> &rounds) {
        if (!rounds.isEmpty())
            showRounds(rounds);
    });
}

static QString sideOf(int sum)
{
    return sum < 11 ? u"Xỉu"_s : u"Tài"_s;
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
    m_newestSide = sideOf(last.sum);
    m_newestDice = u"%1 (%2, %3, %4)"_s.arg(last.sum).arg(first).arg(second).arg(third);
    Q_EMIT changed();
}

void TaiXiuRecords::openMatch(int fromNewest)
{
    closeMatch();
    m_showsMatch = true;
    Q_EMIT changed();
    const auto show = [=, this, ended = m_ended](const QList<Round> &rounds) {
        const int place = fromNewest + m_ended - ended; // a round may have ended meanwhile
        if (place < rounds.size())
            showMatch(rounds.at(rounds.size() - 1 - place));
    };
    m_matchRequest.ask(OutMessage("TAIXIU.REPORT"), &readRounds, show);
}

void TaiXiuRecords::showMatch(const Round &round)
{
    m_match = u"#%1"_s.arg(round.number);
    m_matchDice = {round.dice.begin(), round.dice.end()};
    m_matchResult = u"%1 %2"_s.arg(sideOf(round.sum).toUpper()).arg(round.sum);
    Q_EMIT changed();
}

void TaiXiuRecords::closeMatch()
{
    m_matchRequest.giveUp();
    m_showsMatch = false;
    m_match.clear();
    m_matchDice.clear();
    m_matchResult.clear();
    Q_EMIT changed();
}
