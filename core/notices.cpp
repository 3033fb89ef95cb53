/*
 * Passes messages, warnings and questions to the shell's dialogs, and the failure to open a page
 * as a message. The shell is looked up anew for each notice; without one, the callbacks aren't run
 * either.
 */
#include "core/notices.h"

#include "engine/device/links.h"

static Notices *notices()
{
    return Notices::ofShell ? Notices::ofShell() : nullptr;
}

void GameUtil::showMessage(const QString &text)
{
    if (Notices *shell = notices()) {
        // The sign of waiting goes first, as the message ends the wait.
        shell->showProcessing(false);
        shell->showError(text);
    }
}

void GameUtil::showWarning(const QString &text, const Callback<> &onClosed)
{
    if (Notices *shell = notices())
        shell->showWarning(text, onClosed);
}

void GameUtil::showConfirm(const QString &question, const Callback<> &onConfirm, const QString &answer)
{
    if (Notices *shell = notices())
        shell->showQuestion(question, onConfirm, answer);
}

void GameUtil::openPage(const QString &address)
{
    const QString failure = Links::instance().openPage(address);
    if (!failure.isEmpty())
        showMessage(failure);
}
