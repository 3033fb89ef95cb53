/*
 * Checks that messages and questions reach the Notices of the shell while there is one, and that
 * the calls can still be made without it.
 */
#include "core/notices.h"

#include "tests/stage.h"

namespace {

struct Shell : Notices {
    void showProcessing(bool show) override { log << QStringLiteral("processing %1").arg(show); }
    void showError(const QString &text) override { log << text; }
    void showWarning(const QString &text, const Callback<> &) override { log << text; }
    void showQuestion(const QString &question, const Callback<> &onConfirm, const QString &) override
    {
        log << question;
        confirm = onConfirm;
    }

    QStringList log;
    std::function<void()> confirm;
};

} // namespace

TEST(NoticesTest, ShellShowsThemWhileItStands)
{
    const QString text = QStringLiteral("Đổi thẻ?");
    int bought = 0;
    auto screen = std::make_unique<QObject>();
    {
        Shell shell;
        Notices::ofShell = [&] { return &shell; };
        GameUtil::showMessage(text);
        GameUtil::showConfirm(text, {screen.get(), [&] { ++bought; }});
        EXPECT_EQ(shell.log, QStringList({QStringLiteral("processing 0"), text, text}));
        shell.confirm();
        // The question belongs to this object. A confirmation after its end must do nothing, so
        // the first one alone counts.
        screen.reset();
        shell.confirm();
        EXPECT_EQ(bought, 1);
        // The function refers to the local shell and has to go before it does.
        Notices::ofShell = {};
    }
    GameUtil::showMessage(text);
    GameUtil::showConfirm(text, {nullptr, {}});
}
