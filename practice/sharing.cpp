/*
 * Gives players a link to share and pays a reward once to each account. The two commands are
 * independent: reward() does not check that offerLink() was asked before.
 */
#include "practice/sharing.h"

#include "practice/amounts.h"
#include "practice/practice_server.h"

using namespace Qt::StringLiterals;

Sharing::Sharing(PracticeServer *server) : m_server(server)
{
    server->on("SOCIAL.VALIDATE_FB_SHARING", [this](Session &s, InMessage &m) { offerLink(s, m); });
    server->on("SOCIAL.COMPLETE_FB_SHARING", [this](Session &s, InMessage &m) { reward(s, m); });
}

void Sharing::offerLink(Session &session, InMessage &request)
{
    if (request.readAscii().isEmpty()) {
        session.refuse("SOCIAL.VALIDATE_FB_SHARING", u"Chưa có liên kết để chia sẻ"_s);
        return;
    }
    session.answer(Session::answerTo("SOCIAL.VALIDATE_FB_SHARING")
                       .writeString(u"https://vantaro.example/choi-cung"_s)
                       .writeString(u"Vantaro"_s)
                       .writeString(u"https://vantaro.example/choi-cung.png"_s)
                       .writeString(u"Vào chơi Tiến Lên và Chắn cùng mình nhé!"_s));
}

void Sharing::reward(Session &session, InMessage &request)
{
    constexpr qint64 Reward = 5'000;
    Account &player = *session.account;
    // Read although the value is not used, so that isOk() also covers this field.
    request.readString(); // his id in the social network, where the client knows it
    if (!request.isOk() || m_rewarded.contains(player.id)) {
        session.refuse("SOCIAL.COMPLETE_FB_SHARING", u"Bạn đã nhận thưởng chia sẻ rồi"_s);
        return;
    }
    // Noted before the payment. The ids are kept by account, so logging in again brings no second
    // reward.
    m_rewarded << player.id;
    // The house pays: it is credited with -5,000 and the player with 5,000, which leaves the sum
    // of all chips as it was.
    m_server->accounts.credit(m_server->accounts.house, -Reward);
    m_server->accounts.credit(player, Reward);
    session.answer(Session::answerTo("SOCIAL.COMPLETE_FB_SHARING")
                       .writeString(u"Cảm ơn bạn đã chia sẻ! Bạn được thưởng %1 Gold"_s.arg(grouped(Reward))));
}
