/*
 * Starts the game against a practice server and gives tests the steps they share. The constructor
 * brings up the server, then the optional Wire, then the options that point to them, and only then
 * loads the first scene, which connects. Time handed to advance() also moves the server's delays
 * and the line, while live() moves its timetable as well.
 */
#include "tests/client.h"

#include "core/global_state.h"
#include "core/lobby_gate.h"
#include "engine/device/options.h"
#include "engine/scenes.h"
#include "net/server_connection.h"
#include "shell/shortcuts.h"
#include "tests/first_window.h"

using namespace Qt::StringLiterals;

static void watchFirstWindow()
{
    // Empties itself when the Shortcuts go, so new ones get connected. While there are none, both
    // sides are null and nothing happens.
    static QPointer<Shortcuts> watched;
    Shortcuts *shortcuts = shell<Shortcuts>();
    if (watched == shortcuts)
        return;
    watched = shortcuts;
    const auto onOpened = [isFirst = true](Element *window) mutable {
        // The order matters: other windows, or one opened before login, don't use up isFirst, but
        // a first window that is kept does.
        if (GlobalState::isLoggedIn && window->property("title") == u"Tài Xỉu"_s
            && std::exchange(isFirst, false) && !keepsFirstWindow)
            window->hide();
    };
    QObject::connect(shortcuts, &Shortcuts::opened, shortcuts, onOpened);
}

Client::Client()
{
    practice.hasOtherHabits = qEnvironmentVariableIsSet("OTHER_HABITS");
    practice.delays.runByHand();
    EXPECT_TRUE(practice.start());
    if (FarLine::isUsed) {
        wire = std::make_unique<Wire>(practice.port());
        // Without FAR_LINE in the environment this is 0, and the line has no delay until the test
        // calls moveAway().
        moveAway(qEnvironmentVariable("FAR_LINE").toDouble());
    }
    options().serverPort = wire ? wire->serverPort() : practice.port();
    options().certificate = practice.certificate();
    options().downloadHost = options().cdnHost = u"localhost:%1"_s.arg(practice.content.port());
    Scenes::instance().load(QStringLiteral("Main"));
    EXPECT_TRUE(waitFor([] { return server().isOpen(); }));
    watchFirstWindow();
}

Client::~Client()
{
    // Closed here because the server and the wire, being members, are destroyed after this body.
    server().close();
}

bool Client::live(double longest, const std::function<bool()> &until)
{
    for (double lived = 0; lived < longest && !until(); lived += 1.0 / 60) {
        practice.timetable.advance(1.0 / 60);
        frame();
    }
    // Asked once more, so that what the last frame brought still counts.
    return until();
}

void Client::logIn(const QString &name)
{
    watchFirstWindow();
    // A name left over would end the wait below at once.
    GlobalState::accountName.clear(); // somebody may have been here before
    LobbyGate::instance()->doLogin(name, QStringLiteral("123456"), false);
    EXPECT_TRUE(waitFor([] { return !GlobalState::accountName.isEmpty(); }));
}

void Client::advance(double seconds)
{
    practice.delays.advance(seconds);
    if (wire)
        wire->advance(seconds);
}

void Client::awaitPings()
{
    constexpr int Counted = 3;
    for (int pings = 0; pings < Counted; ++pings) {
        server().callWhenOverdue(&window, 0, [] {});
        // Time for there and back: at 1.5 seconds each way, 3.1 per round. It needs a wire.
        run(2 * wire->oneWay + 0.1);
    }
}

void Client::dismiss(const QString &notice)
{
    ASSERT_TRUE(waitFor(notice)) << notice.toStdString();
    run(0.3);
    click(u"Đóng"_s);
    run(0.3);
}

void Client::openService(const QString &button)
{
    ASSERT_TRUE(waitFor(button)) << button.toStdString();
    run(1);
    click(button);
    run(1);
}

void Client::closeService()
{
    clickIcon(u"close"_s);
    run(1);
}

bool Client::isWaiting() const
{
    return search([](const QQuickItem *item) {
        return item->isVisible() && item->property("dots").isValid();
    });
}
