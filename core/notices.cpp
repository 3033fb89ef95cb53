#include "core/notices.h"

static Notices *shell = nullptr;

Notices::~Notices()
{
    if (shell == this)
        shell = nullptr;
}

void Notices::registerShell(Notices *newShell)
{
    shell = newShell;
}

void GameUtil::showMessage(const QString &text, bool disconnect)
{
    if (!shell)
        return;
    shell->showProcessing(false);
    if (disconnect)
        shell->showDisconnectPanel(true);
    else
        shell->showError(text);
}

void GameUtil::showConfirm(const QString &question, const Callback<> &onConfirm)
{
    if (shell)
        shell->showQuestion(question, onConfirm);
}
