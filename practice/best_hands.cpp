/*
 * Remembers, for each game and player, the strongest five cards held today, and answers the
 * requests that ask for them. Hands come in through add and are read by tell, which the handlers
 * set up in the constructor call; both work on one table in memory whose entries count only on the
 * day they were made.
 */
#include "practice/best_hands.h"

#include "practice/mau_binh/rules.h"
#include "practice/practice_server.h"

using namespace Qt::StringLiterals;

BestHands::BestHands(PracticeServer *server)
{
    server->on("TLMN.BAIDEP", [this](Session &s, InMessage &) { tell(s, "TLMN.BAIDEP", u"1"_s); });
    server->on("PHOM.BAIDEP", [this](Session &s, InMessage &) { tell(s, "PHOM.BAIDEP", u"0"_s); });
    server->on("MAUBINH.BAIDEP",
               [this](Session &s, InMessage &) { tell(s, "MAUBINH.BAIDEP", u"maubinh"_s); });
    server->on("BAIDEP.THELE", [](Session &session, InMessage &) {
        OutMessage answer = Session::answerTo("BAIDEP.THELE").writeInt(2);
        answer.writeString(u"Năm lá đẹp nhất bạn cầm được trong ngày hiện ở đây.\n"_s);
        session.answer(answer.writeString(u"Xếp hạng như Mậu Binh, cao nhất là thùng phá sảnh."_s));
    });
}

// The strongest five of them.
void BestHands::add(const QString &game, const Account &player, const Cards &hand)
{
    Best &best = m_best[game][player.id];
    // Without this, a strong hand from an earlier day would keep out today's weaker ones.
    if (best.day != QDate::currentDate())
        best = {};
    for (const Cards &cards : MauBinh::fivesOf(hand)) {
        if (const int strength = MauBinh::strengthOf(cards); strength > best.strength)
            best = {strength, cards, QDate::currentDate()};
    }
}

void BestHands::tell(Session &session, Command command, const QString &game) const
{
    static const QStringList ranks = u"A 2 3 4 5 6 7 8 9 10 J Q K"_s.split(u' ');
    static const QString suits = u"♠♣♦♥"_s;
    // A player without an entry gets a default Best, whose invalid date never equals today.
    const Best best = m_best.value(game).value(session.account->id);
    QString text = u"Hôm nay bạn chưa có bài đẹp nào"_s;
    if (best.day == QDate::currentDate()) {
        text = MauBinh::nameOf(best.strength) + u':';
        // Card 14 is 2♣: 14 % 13 is rank 1, 14 / 13 is suit 1.
        for (const int card : best.cards)
            text += u' ' + ranks[card % 13] + suits[card / 13];
    }
    session.answer(Session::answerTo(command).writeString(text));
}
