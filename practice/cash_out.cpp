/*
 * Sells cards of mobile networks for chips over the CASH_OUT messages. An exchange checks the
 * request, records it as waiting, charges the price at once and starts a timer; when this fires,
 * carryOut gives the card a random code, unless the player has cancelled meanwhile and got his
 * chips back. The handlers share m_requests, which holds the requests of all players. Entries
 * change their state but are not removed, and both the numbering of new requests and the timer's
 * lookup rest on that.
 */
#include "practice/cash_out.h"

#include "practice/amounts.h"
#include "practice/practice_server.h"

using namespace Qt::StringLiterals;

// Of the rows in an answer, whose number is one byte.
static constexpr int Most = 100;
// From this face value on, cards are only for players with a verified phone.
static constexpr qint32 Large = 200'000;

// Every offer but the smallest costs a fifth more than its face value, so 20'000 VND cost 24'000
// chips. The handlers capture this, so the object has to live as long as the server may call them.
CashOut::CashOut(PracticeServer *server)
    : networks{{u"VTT"_s, u"VTT"_s},
               {u"VNP"_s, u"VNP"_s},
               {u"VMS"_s, u"VMS"_s},
               {u"SAO"_s, u"Mạng Sao"_s}}
    , offers{{10'000, 10'000},   {20'000, 24'000},   {50'000, 60'000},
             {100'000, 120'000}, {200'000, 240'000}, {500'000, 600'000}}
    , m_server(server)
{
    server->on("CASH_OUT.GET_DATA", [this](Session &s, InMessage &) { tellOffers(s); });
    server->on("CASH_OUT.EXCHANGE_ITEM", [this](Session &s, InMessage &m) { exchange(s, m); });
    server->on("CASH_OUT.CANCEL", [this](Session &s, InMessage &m) { cancel(s, m); });
    server->on("CASH_OUT.GET_HISTORY", [this](Session &s, InMessage &) { tellRequests(s); });
    server->on("CASH_OUT.GET_HISTORY_ALL", [this](Session &s, InMessage &) { tellAllRequests(s); });
    server->on("CASH_OUT.GET_POLICY", [this](Session &s, InMessage &) { tellPolicy(s); });
}

// Gives local time, cut to the minute: 14:05:59 is shown as 14:05.
static QString shown(qint64 time)
{
    return QDateTime::fromMSecsSinceEpoch(time).toString(u"dd-MM-yyyy HH:mm"_s);
}

void CashOut::tellOffers(Session &session)
{
    // Each of the two lists follows its own length, which is a single byte and so limits how many
    // networks and offers there can be.
    OutMessage answer = Session::answerTo("CASH_OUT.GET_DATA").writeByte(int(networks.size()));
    for (const Network &network : std::as_const(networks))
        answer.writeAscii(network.code).writeString(network.name);
    answer.writeByte(int(offers.size()));
    for (const Offer &offer : std::as_const(offers))
        answer.writeInt(offer.faceValue).writeInt(offer.price);
    session.answer(answer);
}

void CashOut::exchange(Session &session, InMessage &request)
{
    // The fields have to be read in the order in which they were sent: first the network, then the
    // face value.
    const QString code = request.readAscii();
    const qint32 faceValue = request.readInt();
    const auto network = std::find_if(networks.cbegin(), networks.cend(),
                                      [&](const Network &each) { return each.code == code; });
    const auto offer = std::find_if(offers.cbegin(), offers.cend(), [=](const Offer &each) {
        return each.faceValue == faceValue;
    });
    Account &player = *session.account;
    const auto refuse = [&](const QString &text) { session.refuse("CASH_OUT.EXCHANGE_ITEM", text); };
    // A request that could not be read whole is refused here too, before anything below
    // dereferences the two iterators.
    if (!request.isOk() || network == networks.cend() || offer == offers.cend()) {
        refuse(u"Thẻ này không còn đổi được. Bạn không bị trừ Gold."_s);
        return;
    }
    // The limit itself counts as large: a card of 200'000 needs a phone, one of 100'000 does not.
    if (faceValue >= Large && player.phone.isEmpty()) {
        refuse(u"Bạn cần xác thực tài khoản để đổi thẻ này"_s);
        return;
    }
    // Having exactly the price is enough: 24'000 chips buy the card of 20'000 and leave none.
    if (player.chips < offer->price) {
        refuse(u"Bạn không đủ Gold để đổi thẻ này. Bạn không bị trừ Gold."_s);
        return;
    }
    // Unique as long as no request is removed: with three in the list the next one is number 4.
    const int id = int(m_requests.size()) + 1;
    const QString title = u"%1 %2 VND"_s.arg(network->name, grouped(faceValue));
    // Title and price are copied into the request, so a later refund is what was paid, even if the
    // offers have changed. Its state starts as Waiting.
    m_requests.prepend(
        {id, player.id, title, offer->price, QDateTime::currentMSecsSinceEpoch()});
    m_server->accounts.credit(player, -offer->price);
    // The timer keeps the number and not a pointer, since prepending further requests can move the
    // entries in memory.
    m_server->timetable.after(Seconds, this, [=, this] { carryOut(id); });
    session.answer(Session::answerTo("CASH_OUT.EXCHANGE_ITEM")
                       .writeString(u"Đã nhận yêu cầu đổi thẻ %1. Mã thẻ sẽ có trong mục Lịch sử sau "
                                    "1 phút."_s.arg(title)));
}

void CashOut::carryOut(int id)
{
    // The lookup cannot fail, because exchange has stored the request before starting the timer.
    // The timer also fires for a cancelled request, which has to stay as it is.
    Request &request = *find(id);
    if (request.state != State::Waiting)
        return;
    request.state = State::Done;
    // The lower bound is included and the upper one is not, so the number has 13 digits.
    request.card = QString::number(m_server->random.bounded(qint64(1e12), qint64(1e13)));
}

void CashOut::cancel(Session &session, InMessage &message)
{
    Request *request = find(message.readInt());
    // An unknown number, somebody else's request and one already done or cancelled get the same
    // refusal.
    if (!request || request->player != session.account->id || request->state != State::Waiting) {
        session.refuse("CASH_OUT.CANCEL", u"Yêu cầu này đã xử lý xong, không hủy được nữa"_s);
        return;
    }
    // With the state changed, a second cancel is refused and cannot refund again, and carryOut
    // gives no card.
    request->state = State::Cancelled;
    m_server->accounts.credit(*session.account, request->price);
    session.answer(Session::answerTo("CASH_OUT.CANCEL")
                       .writeString(u"Đã hủy yêu cầu đổi thẻ %1. Bạn được hoàn lại %2 Gold."_s.arg(
                           request->title, grouped(request->price))));
}

QString CashOut::inWords(State state)
{
    switch (state) {
    case State::Waiting: return u"Đang chờ"_s;
    case State::Done: return u"Đã đổi"_s;
    case State::Cancelled: return u"Đã hủy"_s;
    }
    return {};
}

void CashOut::tellRequests(Session &session)
{
    // Filtered before it is cut, so that the requests of others do not use up a player's rows.
    QList<Request> own;
    std::copy_if(m_requests.cbegin(), m_requests.cend(), std::back_inserter(own),
                 [&](const Request &request) { return request.player == session.account->id; });
    // first() must not be asked for more than the list holds, hence the smaller of both numbers.
    own = own.first(std::min<qsizetype>(own.size(), Most));
    OutMessage answer = Session::answerTo("CASH_OUT.GET_HISTORY").writeByte(int(own.size()));
    for (const Request &request : std::as_const(own)) {
        // The text stays empty until the card is given, but it is still written, so that every row
        // has the same fields.
        const QString card = request.state == State::Done
                                 ? u"Thẻ %1\nMã thẻ: %2"_s.arg(request.title, request.card)
                                 : QString();
        answer.writeString(request.title).writeString(inWords(request.state));
        answer.writeString(shown(request.time)).writeString(card).writeInt(request.id);
    }
    session.answer(answer);
}

void CashOut::tellAllRequests(Session &session)
{
    // The list begins with the newest, so its first rows are the latest of all players. Card codes
    // and request numbers are left out here.
    const QList<Request> newest = m_requests.first(std::min<qsizetype>(m_requests.size(), Most));
    OutMessage answer = Session::answerTo("CASH_OUT.GET_HISTORY_ALL").writeByte(int(newest.size()));
    for (const Request &request : newest) {
        answer.writeString(m_server->accounts.find(request.player)->displayName);
        answer.writeString(request.title).writeString(inWords(request.state));
        answer.writeString(shown(request.time));
    }
    session.answer(answer);
}

void CashOut::tellPolicy(Session &session)
{
    const QString never = u"Không thể đổi thưởng"_s;
    const QString always = u"Được đổi"_s;
    OutMessage answer = Session::answerTo("CASH_OUT.GET_POLICY");
    answer.writeString(
        u"Yêu cầu được xử lý sau %1 giây; trong lúc chờ, bạn có thể hủy và nhận lại đủ Gold. "
        "Giá đã gồm phí.\n"
        "Các cột lần lượt là: thẻ, giá, đổi khi chưa xác thực SĐT, đổi khi đã xác thực, phí."_s.arg(
            int(Seconds)));
    answer.writeByte(int(offers.size()));
    for (const Offer &offer : std::as_const(offers)) {
        // The surcharge in whole percent of the face value: 24'000 for 20'000 gives 4'000 * 100 /
        // 20'000 = 20. It is reckoned in 64 bits so that the product has room.
        const qint64 fee = (qint64(offer.price) - offer.faceValue) * 100 / offer.faceValue;
        answer.writeString(grouped(offer.faceValue) + u" VND"_s);
        answer.writeString(grouped(offer.price) + u" Gold"_s);
        answer.writeString(offer.faceValue < Large ? always : never).writeString(always);
        // An offer without surcharge, like 10'000 for 10'000, is written as -1 instead of 0.
        answer.writeString(QString::number(fee > 0 ? fee : -1));
    }
    session.answer(answer);
}

CashOut::Request *CashOut::find(int id)
{
    const auto found = std::find_if(m_requests.begin(), m_requests.end(),
                                    [=](const Request &request) { return request.id == id; });
    return found == m_requests.end() ? nullptr : &*found;
}

// Counts waiting and done requests alike, since the price is taken when the request is made; only
// cancelling gives it back.
qint64 CashOut::chips() const
{
    qint64 sum = 0;
    for (const Request &request : m_requests) {
        if (request.state != State::Cancelled)
            sum += request.price;
    }
    return sum;
}
