/*
 * Answers questions about the service itself, such as maintenance, a newer version, news and which
 * buttons to show. The answers come from fields of the portal that are read anew at each request,
 * so a change shows the next time a client asks. Only alerts are sent without being asked for.
 */
#include "practice/portal.h"

#include "practice/practice_server.h"

using namespace Qt::StringLiterals;

Portal::Portal(PracticeServer *server)
    : headlines{u"Vòng Quay May Mắn tặng người mới ba lượt, lượt nào cũng trúng!"_s,
                u"Minipoker: thùng phá sảnh 10 đến A là nổ hũ!"_s}
    , m_server(server)
{
    // A session may have no account yet, so the handlers registered for everybody must do without
    // it.
    const auto everybody = PracticeServer::For::Everybody;
    server->on("APP.MAINTAIN", [this](Session &s, InMessage &) { tellMaintenance(s); }, everybody);
    server->on("APP.NEW_VERSION", [this](Session &s, InMessage &m) { tellNewVersion(s, m); },
               everybody);
    server->on("HONOUR", [this](Session &session, InMessage &) {
        OutMessage answer = Session::answerTo("HONOUR").writeShort(int(honours.size()));
        // As const, so that the loop doesn't detach the list from its copies.
        for (const QString &line : std::as_const(honours))
            answer.writeString(line);
        session.answer(answer);
    });
    server->on("UTIL.GET_HEADLINES", [this](Session &session, InMessage &) {
        // The count is one byte here and not a short as for the honours, so the list has to stay
        // short.
        OutMessage answer = Session::answerTo("UTIL.GET_HEADLINES").writeByte(int(headlines.size()));
        for (const QString &line : std::as_const(headlines))
            answer.writeString(line);
        session.answer(answer);
    });
    server->on("BONUS_BUTTON.SHOW", [this](Session &session, InMessage &) {
        session.answer(
            Session::answerTo("BONUS_BUTTON.SHOW").writeInt(transferSwitch).writeInt(cashOutSwitch));
    });
    server->on("UTIL.STORE_REVIEW_BYPASS_EX", [this](Session &session, InMessage &) {
        session.answer(Session::answerTo("UTIL.STORE_REVIEW_BYPASS_EX").writeByte(isUnderReview));
    });
    server->on("ACTIVE_BUTTON.SHOW", [](Session &session, InMessage &) {
        session.answer(Session::answerTo("ACTIVE_BUTTON.SHOW")
                           .writeInt(session.account->phone.isEmpty())
                           .writeString(u"Xác thực SĐT"_s));
    });
    server->on("MINIGAME.LUCKY_STATUS", [this](Session &s, InMessage &) { tellLuckyStatus(s); });
}

// Both notices begin with the same three strings: whether there is one, whether it is required,
// and its text. Without a notice these are 0, 0 and an empty one.
static OutMessage answerWith(Command command, const std::optional<Portal::Notice> &notice)
{
    return Session::answerTo(command)
        .writeString(notice ? u"1"_s : u"0"_s)
        .writeString(notice && notice->isRequired ? u"1"_s : u"0"_s)
        .writeString(notice ? notice->text : QString());
}

void Portal::tellMaintenance(Session &session)
{
    session.answer(answerWith("APP.MAINTAIN", maintenance));
}

void Portal::tellNewVersion(Session &session, InMessage &question)
{
    // The fields are read in the order in which the client sends them, and the first empty one is
    // named in the refusal. With no brand, package and version aren't read at all. The values only
    // have to be there: they don't change the answer.
    for (const QString &field : {u"platform"_s, u"brand"_s, u"package"_s, u"version"_s}) {
        if (question.readString().isEmpty()) {
            session.refuse("APP.NEW_VERSION", u"Thiếu "_s + field);
            return;
        }
    }
    // The address follows the three shared strings and is sent even when empty, so the answer
    // keeps its form.
    session.answer(answerWith("APP.NEW_VERSION", newVersion)
                       .writeString(newVersion ? newVersion->address : QString()));
}

void Portal::tellLuckyStatus(Session &session)
{
    // The wheel is asked for his spins only while luckySpins is set; otherwise 0 is sent.
    session.answer(Session::answerTo("MINIGAME.LUCKY_STATUS")
                       .writeByte(luckySpins.has_value())
                       .writeInt(luckySpins ? m_server->prizeWheel.spinsOf(*session.account) : 0)
                       .writeString(u"Vòng Quay May Mắn"_s)
                       .writeString(u"Tặng bạn ba lượt quay"_s)
                       .writeInt(1));
}

void Portal::alert(const QString &text)
{
    // The text isn't kept, so who logs in later doesn't get it.
    for (Session *session : m_server->sessions()) {
        if (session->account)
            session->push(OutMessage("ALERT").writeString(text).writeByte(0));
    }
}
