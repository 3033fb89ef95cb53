#include "practice/events.h"

#include "practice/practice_server.h"

using namespace Qt::StringLiterals;

Events::Events(PracticeServer *server)
    : announcements{
          {41, u"Tặng ba lượt quay"_s, u"Lượt nào cũng trúng Gold"_s, {},
           u"Mỗi người chơi được tặng ba lượt ở Vòng Quay May Mắn, một lần duy nhất. Lượt nào cũng "
           "trúng: từ 100 đến 500,000 Gold, hoặc cả hũ.\n\n"
           "Dùng hết lượt tặng, bạn có thể mua thêm ngay tại vòng quay."_s},
          {42, u"Nổ hũ thế nào?"_s, u"Game nào có hũ, trúng gì thì nổ"_s, {},
           u"Nổ hũ là nhận cả hũ đang có:\n\n"
           "• Minipoker: thùng phá sảnh 10 đến A.\n"
           "• Cao Thấp: bốn lá đầu toàn A.\n"
           "• Vòng Quay May Mắn: kim dừng ở ô hũ.\n"
           "• Đập Trứng: đập ra hũ.\n"
           "• Các máy quay hình: một dòng toàn hình nổ hũ.\n\n"
           "Minipoker, Cao Thấp và máy quay hình có hũ riêng cho mỗi mức cược."_s},
      }
{
    server->on("EVENT.LIST", [this](Session &session, InMessage &) { tellList(session); });
    server->on("EVENT.DETAIL", [this](Session &session, InMessage &m) { tellDetail(session, m); });
}

void Events::tellList(Session &session)
{
    OutMessage answer = Session::answerTo("EVENT.LIST").writeByte(int(announcements.size()));
    for (const Announcement &event : announcements) {
        answer.writeInt(event.id)
            .writeString(event.title)
            .writeString(event.summary)
            .writeString(event.link);
    }
    session.answer(answer);
}

void Events::tellDetail(Session &session, InMessage &request)
{
    const qint32 id = request.readInt();
    const auto event = std::find_if(announcements.begin(), announcements.end(),
                                    [=](const Announcement &known) { return known.id == id; });
    if (event == announcements.end()) {
        session.refuse("EVENT.DETAIL", u"Sự kiện này đã kết thúc"_s);
        return;
    }
    session.answer(Session::answerTo("EVENT.DETAIL")
                       .writeInt(event->id)
                       .writeString(event->title)
                       .writeString(event->summary)
                       .writeString(event->content));
}
