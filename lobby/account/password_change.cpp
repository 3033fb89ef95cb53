#include "lobby/account/password_change.h"

#include "core/global_state.h"
#include "core/notices.h"
#include "net/server_connection.h"
#include "shell/account_panels.h"

using namespace Qt::StringLiterals;

void PasswordChange::created()
{
    connect(m_panel, &PopUp::closed, this, &PasswordChange::clear);
}

void PasswordChange::open()
{
    ++m_openings;
    clear();
    drawLast(); // over the panel that opens it
    m_panel->open();
}

void PasswordChange::clear()
{
    for (InputField *field : {m_current, m_replacement, m_repeated})
        field->setText({});
}

void PasswordChange::submit()
{
    if (!m_confirm->isEnabled())
        return;
    const QString replacement = m_replacement->text();
    const QString repeated = m_repeated->text();
    if (m_current->text().isEmpty())
        GameUtil::showMessage(u"Mật khẩu cũ không được để trống"_s);
    else if (replacement.isEmpty() || repeated.isEmpty())
        GameUtil::showMessage(u"Mật khẩu mới không được để trống"_s);
    else if (replacement.trimmed() != repeated.trimmed())
        GameUtil::showMessage(u"Hai mật khẩu không khớp"_s);
    else
        send(m_current->text(), replacement);
}

void PasswordChange::send(const QString &current, const QString &replacement)
{
    OutMessage request("CHANGE_PASSWORD");
    request.writeString(current).writeString(replacement);
    const auto onReply = [=, this, account = GlobalState::accountName,
                          opening = m_openings](InMessage &) {
        m_confirm->setEnabled(true);
        if (opening == m_openings)
            m_panel->close();
        AccountPanels::renewPassword(account, replacement);
        GameUtil::showMessage(u"Đổi mật khẩu thành công"_s);
    };
    m_confirm->setEnabled(false);
    server().send(request, this, onReply, [this](RequestEnd) { m_confirm->setEnabled(true); });
}
