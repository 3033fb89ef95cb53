#include "shell/dialogs.h"

#include "core/formats.h"
#include "core/global_state.h"
#include "core/open_table.h"
#include "engine/device/links.h"
#include "engine/device/options.h"

using namespace Qt::StringLiterals;

void Dialogs::created()
{
    connect(m_error, &PopUp::closed, this, [this] {
        std::exchange(m_shown, {}).onClosed();
        if (!m_waiting.isEmpty())
            show(m_waiting.takeFirst());
    });
}

void Dialogs::showProcessing(bool show)
{
    m_processing->setVisible(show);
    if (show)
        m_processing->forceActiveFocus();
}

void Dialogs::tell(const Message &message)
{
    if (m_shown.isWarning || !m_waiting.isEmpty())
        m_waiting << message;
    else
        show(message);
}

void Dialogs::show(const Message &message)
{
    m_shown = message;
    m_errorText->setText(message.text);
    m_error->open();
}

void Dialogs::tellLost(const QString &farewell)
{
    showProcessing(false); // it would lie over the card
    m_wasIn = GlobalState::isLoggedIn || GlobalState::comesBack;
    m_farewell = GameUtil::stripTags(farewell).trimmed();
    Q_EMIT hasLost();
    m_disconnected->open();
}

void Dialogs::showQuestion(const QString &question, const Callback<> &onConfirm, const QString &answer)
{
    m_questionText->setText(question);
    m_confirm->setText(answer);
    m_confirm->setAction([=, this] {
        m_question->close();
        onConfirm();
    });
    m_asker = onConfirm.owner();
    disconnect(m_withdrawal);
    m_withdrawal = connect(m_asker, &QObject::destroyed, m_question, &PopUp::close);

    // He may be about to agree to the one that it replaces. What says no stays where it is, however many
    // others ask him.
    constexpr double ReadingSeconds = 1.5;
    const bool replacesOther = m_question->isOpen();
    m_reading.stop();
    m_confirm->setEnabled(!replacesOther);
    if (replacesOther)
        m_reading = callLater(this, ReadingSeconds, [this] { m_confirm->setEnabled(true); });
    else
        m_question->open();
}

void Dialogs::offerVerification()
{
    const QString offer = u"- Xác thực số điện thoại để bảo mật tài khoản và kích hoạt VIP\n"
                          "- Tặng ngay 2000 Gold sau khi xác thực thành công\n"
                          "- Nhận miễn phí VQMM hàng ngày\n"
                          "(*)Phí: 1000 vnđ"_s;
    GameUtil::showConfirm(offer, {this, [] {
        const QString request =
            u"%1 XT %2"_s.arg(options().verifyKeyword).arg(GlobalState::playerId);
        const QString failure = Links::instance().writeSms(options().verifyNumber, request);
        if (!failure.isEmpty())
            GameUtil::showMessage(failure);
    }}, u"Soạn SMS"_s);
}

void Dialogs::showCheckVer(const QString &text, bool canWait, const std::function<void()> &update)
{
    m_versionText->setText(text);
    m_updateLater->setVisible(canWait);
    m_updateNow->setVisible(bool(update));
    m_updateNow->setAction(update);
    m_version->open();
}

bool Dialogs::notEnoughChip(const QString &text)
{
    bool leaves = true;
    for (OpenTable *table : OpenTable::of(GlobalState::gameCode))
        leaves &= table->registerQuit();
    if (leaves)
        GlobalState::pendingNotEnoughText = text;
    return leaves;
}
