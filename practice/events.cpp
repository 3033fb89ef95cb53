#include "practice/events.h"

#include "practice/practice_server.h"

using namespace Qt::StringLiterals;

namespace {

struct Announcement {
    qint32 id;
    QString title;
    QString summary;
    QString link;
    QString content;
};

const QList<Announcement> announcements{
    {41, u"Giờ vàng nổ hũ"_s, u"Hũ Minipoker nhân đôi từ 20h đến 22h"_s,
     u"https://example.com/gio-vang"_s,
     u"Từ thứ Hai đến Chủ nhật tuần này, mọi hũ của Minipoker được nhân đôi trong khung giờ vàng, "
     "từ 20h đến 22h mỗi tối.\n\n"
     "• Áp dụng cho cả ba mức cược.\n"
     "• Gold thưởng được cộng ngay sau lượt nổ hũ.\n"
     "• Người nổ hũ được chúc mừng trên toàn hệ thống.\n\n"
     "Chúc bạn một tuần thật đỏ!"_s},
    {42, u"Đua top Tài Xỉu"_s, u"Ba cao thủ đầu bảng chia nhau 50 triệu Gold"_s,
     u"https://example.com/dua-top"_s,
     u"Bảng xếp hạng tính tổng số Gold thắng được ở Tài Xỉu, từ ngày 1 đến hết ngày cuối "
     "tháng.\n\n"
     "Hạng nhất: 25,000,000 Gold\nHạng nhì: 15,000,000 Gold\nHạng ba: 10,000,000 Gold\n"
     "Hạng 4 đến 20: 500,000 Gold\n\n"
     "Hai người bằng nhau thì ai đạt mức đó trước xếp trên. Kết quả được công bố lúc 12h ngày "
     "mùng 2 tháng sau, phần thưởng gửi vào hòm thư của người thắng."_s},
    {43, u"Tặng ba lượt quay"_s, u"Lượt nào cũng trúng Gold"_s, {},
     u"Mỗi người chơi được tặng ba lượt ở Vòng Quay May Mắn. Lượt nào cũng trúng: từ 100 đến "
     "500,000 Gold, hoặc cả hũ.\n\n"
     "Dùng hết lượt tặng, bạn có thể mua thêm ngay tại vòng quay."_s},
    {44, u"Bảo trì đêm thứ Tư"_s, u"Từ 3h đến 4h sáng, mọi bàn chơi tạm nghỉ"_s, {},
     u"Để các ván bài mượt hơn, máy chủ được nâng cấp từ 3h đến 4h sáng thứ Năm.\n\n"
     "Các ván đang chơi dở lúc 3h vẫn được tính đến hết ván. Số dư của bạn không thay đổi."_s},
    {45, u"Giải Cờ Tướng"_s, u"Ghi danh đến hết Chủ nhật, tối đa 128 kỳ thủ"_s,
     u"https://example.com/co-tuong"_s,
     u"Giải đấu loại trực tiếp, mỗi cặp đánh hai ván, mỗi bên 10 phút. Hòa thì đánh thêm một ván "
     "cờ nhanh 3 phút.\n\n"
     "Lệ phí: 10,000 Gold. Toàn bộ lệ phí được cộng vào giải thưởng."_s},
};

} // namespace

Events::Events(PracticeServer *server)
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
