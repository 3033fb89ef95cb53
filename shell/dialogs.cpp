#include "shell/dialogs.h"

#include "core/global_state.h"
#include "core/open_table.h"
#include "engine/device/links.h"
#include "engine/device/options.h"

using namespace Qt::StringLiterals;

void Dialogs::showError(const QString &text)
{
    ldTextList[Txt::Error]->setText(text);
    loadingGojList[Goj::ErrorDialog]->open();
}

void Dialogs::showDisconnectPanel(bool show)
{
    if (show)
        loadingGojList[Goj::DisconnectPanel]->open();
    else
        LoadingControl::instance()->restart();
}

void Dialogs::showQuestion(const QString &question, const Callback<> &onConfirm)
{
    PopUp *dialog = loadingGojList[Goj::Question];
    ldTextList[Txt::Question]->setText(question);
    ldBtns[Btn::Confirm]->setAction([=] {
        dialog->close();
        onConfirm();
    });
    dialog->open();
}

void Dialogs::offerVerification()
{
    const QString offer = u"- Xác thực số điện thoại để bảo mật tài khoản và kích hoạt VIP\n"
                          "- Tặng ngay 2000 Chip sau khi xác thực thành công\n"
                          "- Nhận miễn phí VQMM hàng ngày\n"
                          "(*)Phí: 1000 vnđ"_s;
    showQuestion(offer, {this, [] {
        const QString request =
            u"%1 XT %2"_s.arg(options().verifyKeyword).arg(GlobalState::playerId);
        const QString failure = Links::instance().writeSms(options().verifyNumber, request);
        if (!failure.isEmpty())
            GameUtil::showMessage(failure);
    }});
}

void Dialogs::showCheckVer(const QString &text, bool canWait, const std::function<void()> &update)
{
    ldTextList[Txt::Version]->setText(text);
    ldBtns[Btn::Later]->setVisible(canWait);
    ldBtns[Btn::Update]->setVisible(bool(update));
    ldBtns[Btn::Update]->setAction(update);
    loadingGojList[Goj::VersionDialog]->open();
}

void Dialogs::notEnoughChip(const QString &text)
{
    GlobalState::pendingNotEnoughText = text;
    for (OpenTable *table : OpenTable::of(GlobalState::gameCode))
        table->registerQuit();
}
