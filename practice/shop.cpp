/*
 * Offers fixed packs and turns a purchase token into chips. The constructor fills packs, tellPacks
 * lists them, and credit looks the product up among them and keeps the buyer of each accepted
 * token in m_buyers. That hash is what keeps a repeated request from adding chips again.
 */
#include "practice/shop.h"

#include "practice/practice_server.h"

Shop::Shop(PracticeServer *server) : m_server(server)
{
    // Price first, then gold: the pack for 50'000 becomes "gold.50000" and brings 52'000.
    constexpr std::pair<qint64, qint64> Offers[] = {{20'000, 20'000},   {50'000, 52'000},
                                                    {100'000, 110'000}, {200'000, 225'000},
                                                    {500'000, 575'000}, {1'000'000, 1'200'000}};
    for (const auto &[price, gold] : Offers)
        packs << Pack{QStringLiteral("gold.%1").arg(price), price, gold};

    server->on("RECHARGE_BY_IAP_ANDROID_LIST", [this](Session &s, InMessage &) { tellPacks(s); });
    server->on("RECHARGE_BY_IAP_ANDROID", [this](Session &s, InMessage &m) { credit(s, m); });
}

void Shop::tellPacks(Session &session)
{
    OutMessage answer = Session::answerTo("RECHARGE_BY_IAP_ANDROID_LIST");
    answer.writeByte(int(packs.size()));
    for (const Pack &pack : std::as_const(packs))
        answer.writeString(pack.productId).writeLong(pack.price).writeLong(pack.gold);
    session.answer(answer);
}

void Shop::credit(Session &session, InMessage &request)
{
    request.readString(); // application
    const QString productId = request.readString();
    const QString token = request.readString();
    request.readString(); // transaction
    const auto pack = std::find_if(packs.cbegin(), packs.cend(),
                                   [&](const Pack &pack) { return pack.productId == productId; });
    const qint64 player = session.account->id;
    // A token not seen yet falls back to the asking player and passes; one that another account
    // has used fails here.
    if (!request.isOk() || token.isEmpty() || pack == packs.cend()
        || m_buyers.value(token, player) != player) {
        session.refuse("RECHARGE_BY_IAP_ANDROID", QStringLiteral("Giao dịch không hợp lệ"));
        return;
    }
    // Must come before the insert below, or a new token would look used and bring nothing.
    if (!m_buyers.contains(token))
        m_server->accounts.credit(*session.account, pack->gold);
    m_buyers.insert(token, player);
    session.answer(Session::answerTo("RECHARGE_BY_IAP_ANDROID").writeLong(pack->gold));
}
