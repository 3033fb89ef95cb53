#include "shell/report_panel.h"

#include "core/formats.h"
#include "net/server_connection.h"
#include "shell/dialogs.h"

using namespace Qt::StringLiterals;

// What the panel is used for, by its mode.
static const struct {
    Command command;
    QString caption;
    QString send;
    QString nothingWritten;
    QString title = {};
} uses[] = {
    {"REPORT_ABUSE", u"Tên tài khoản:"_s, u"Gửi tố cáo"_s, u"Vui lòng nhập lý do"_s},
    {"PM.CREATE", u"Người nhận"_s, u"Gửi tin nhắn"_s, u"Vui lòng nhập tin nhắn"_s},
    {"FEEDBACK", u"Người nhận"_s, u"Gửi góp ý"_s, u"Vui lòng nhập góp ý của bạn."_s,
     u"PHẢN HỒI, GÓP Ý"_s},
};

void ReportPanel::openReportPanel(Mode mode, const QString &accountName, qint64 playerId)
{
    m_mode = mode;
    m_accountName = accountName;
    m_playerId = playerId;
    m_caption->setText(uses[int(mode)].caption);
    m_name->setText(GameUtil::truncateText(accountName, 15));
    m_send->setText(uses[int(mode)].send);
    m_panel->setProperty("title", uses[int(mode)].title);
    m_panel->open();
}

void ReportPanel::submit()
{
    const QString text = m_field->text();
    if (text.isEmpty()) {
        GameUtil::showMessage(uses[int(m_mode)].nothingWritten);
        return;
    }
    OutMessage request(uses[int(m_mode)].command);
    if (m_mode == Mode::Report)
        request.writeLong(m_playerId);
    if (m_mode != Mode::Feedback)
        request.writeAscii(m_accountName);
    request.writeString(text);

    const auto onReply = [this](InMessage &) {
        shell<Dialogs>()->showProcessing(false);
        m_panel->close();
        m_field->setText({}); // the next one may be for somebody else
        if (m_mode == Mode::Feedback)
            GameUtil::showMessage(u"Góp ý của bạn đã được gửi đến BQT. Cảm ơn bạn rất nhiều, "
                                  "chúc bạn có những phút giây vui vẻ!"_s);
    };
    const auto onFailed = [](RequestEnd) { shell<Dialogs>()->showProcessing(false); };
    shell<Dialogs>()->showProcessing(true);
    server().send(request, this, onReply, onFailed);
}
