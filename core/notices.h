#pragma once

#include "engine/callback.h"

#include <QString>

// The dialogs that lie over every scene. The shell has them, and says how to reach them; without
// a shell notices are dropped.
class Notices {
public:
    virtual ~Notices() = default;
    static inline std::function<Notices *()> ofShell;

    virtual void showProcessing(bool show) = 0;
    virtual void showError(const QString &text) = 0;
    virtual void showWarning(const QString &text, const Callback<> &onClosed) = 0;
    // A newer question replaces an older one together with its action. When the owner of the action
    // is gone, the question goes as well.
    virtual void showQuestion(const QString &question, const Callback<> &onConfirm, const QString &answer) = 0;
};

namespace GameUtil {

void showMessage(const QString &text);
// About his money: it stays until he has closed it, and other messages wait behind it.
void showWarning(const QString &text, const Callback<> &onClosed = {nullptr, {}});
void showConfirm(const QString &question, const Callback<> &onConfirm,
                 const QString &answer = QStringLiteral("Đồng ý"));
// In the browser. If that can't be, the player reads why.
void openPage(const QString &address);

} // namespace GameUtil
