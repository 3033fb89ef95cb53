/*
 * Measures the running game as the environment variable MEASURE asks, prints the result and ends
 * the program. watch waits until a scene is drawn, loads another if the measurement needs it, and
 * then starts the measurement. Most of these set up something busy and hand over to measureSteps,
 * which times the steps of the frame clock. measureRest instead leaves the game alone and counts
 * its frames and processor time.
 */
#include "speed/stop_watch.h"
#include "betting/xoc_dia/bet_doors.h"
#include "cards/dealt_hands.h"
#include "engine/picture.h"
#include "engine/random.h"
#include "engine/scenes.h"
#include "engine/tween.h"
#include "net/server_connection.h"
#include "shell/flying_coins.h"
#include "slots/machine/slot_cells.h"
#include "table/chip_flights.h"
#include "table/deck.h"
#include "table/seated_table.h"

#include <QGuiApplication>

#include <ctime>

using namespace Qt::StringLiterals;

// What the client does in a frame, without Qt's drawing.
static void measureSteps(QQuickWindow *window, size_t frames)
{
    // Each frame now counts as 1/60 of a second, however long it really took, so a slow machine
    // goes through as many steps as a fast one.
    FrameClock::instance().useManualTime();
    server().close(); // it knows nobody at this table, and would have him leave
    QObject::connect(window, &QQuickWindow::afterAnimating, window, [=] {
        // Static, as the times add up over many calls; one process can therefore hold only one
        // such measurement.
        static std::vector<double> steps;
        QElapsedTimer step;
        step.start();
        FrameClock::instance().advance(1 / 60.0);
        steps.push_back(double(step.nsecsElapsed()) * 1e-6);
        window->update();
        if (steps.size() < frames)
            return;
        // Of 600 sorted steps these are numbers 300 and 594; of 30 the second is number 29, the
        // slowest.
        std::sort(steps.begin(), steps.end());
        std::printf("%.2f ms, 99th percentile %.2f ms\n", steps[frames / 2], steps[frames * 99 / 100]);
        QCoreApplication::exit();
    });
    // Asks for the first frame; after that each step asks for the next.
    window->update();
}

// A hundred coins change their place, turn, scale and opacity.
static void measureMotion(QQuickWindow *window)
{
    for (int i = 0; i < 100; ++i) {
        auto *coin = new Picture(Scenes::instance().scene());
        coin->setSource(u"qrc:/Engine/art/coin.svg"_s);
        coin->setSize({96, 96});
        coin->setPlace({1600 * randomUnit() - 800, 800 * randomUnit() - 400});
        moveTo(coin, {1600 * randomUnit() - 800, 800 * randomUnit() - 400}, 1).thereAndBack(0);
        turnTo(coin, 720, 1).thereAndBack(0);
        scaleTo(coin, 0.5, 1).thereAndBack(0);
        fadeTo(coin, 0.2, 1).thereAndBack(0);
    }
    measureSteps(window, 600);
}

static SeatedTable *tableWith(int players)
{
    // Null unless the scene is a SeatedTable, so the right scene must be loaded before this is
    // called.
    auto *table = qobject_cast<SeatedTable *>(Scenes::instance().scene());
    TableData data;
    // The own seat is slot 0, and so the others begin at 1.
    data.mySlot = 0;
    for (int slot = 0; slot < players; ++slot)
        data.players << SeatPlayer{slot, u"player"_s, 1'000'000, 0, slot};
    table->seats()->load(data);
    return table;
}

// Cards are dealt to four players, and coins fly from three of them to the fourth.
static void measureDeal(QQuickWindow *window)
{
    SeatedTable *table = tableWith(4);
    auto *deck = table->property("deck").value<Deck *>();
    deck->deal(table->property("hand").value<Hand *>(), {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12});
    const Picture *winner = table->seats()->own()->avatar();
    for (int slot = 1; slot < 4; ++slot) {
        Seat *seat = table->seats()->takenAt(slot);
        deck->deal(seat, 13);
        shell<FlyingCoins>()->flyCoins(FlyingCoins::Kind::Line, 30, seat->avatar(), winner);
    }
    // 120 steps are two seconds of the frame clock.
    measureSteps(window, 120);
}

// Nine players get their cards while the bets of all fly into the pot.
static void measureBets(QQuickWindow *window)
{
    SeatedTable *table = tableWith(9);
    auto *chips = table->property("chips").value<ChipFlights *>();
    auto *hands = new DealtHands(table);
    for (Seat *seat : table->seats()->taken()) {
        hands->deal(seat, {0, 1}, table->property("deck").value<Deck *>(), 0.5);
        seat->bet()->set(1000);
        chips->move(seat->bet(), table->property("pot").value<ChipPile *>());
    }
    measureSteps(window, 30);
}

// Forty pictures run on five reels.
static void measureReels(QQuickWindow *window)
{
    Scenes::instance().scene()->property("cells").value<SlotCells *>()->turn();
    measureSteps(window, 600);
}

// Seven players throw as many chips as are drawn for a bet, all at once, and again when those lie.
static Routine throwChips(const SeatedTable *table, BetDoors *doors)
{
    constexpr qint64 Unit = 500, Bet = 8 * 20 * Unit;
    // Never ends by itself; measureSteps ends the program after its last frame.
    while (true) {
        for (const Seat *seat : table->seats()->taken())
            doors->bet(seat, false, {Bet, seat->spot() % BetDoors::Count}, Unit);
        co_await seconds(0.7);
        doors->clear();
        // Without this wait the old chips would be cleared and the new ones thrown in the same
        // frame.
        co_await nextFrame();
    }
}

static void measureChips(QQuickWindow *window)
{
    const SeatedTable *table = tableWith(7);
    auto *doors = table->property("doors").value<BetDoors *>();
    startRoutine(doors, throwChips(table, doors));
    measureSteps(window, 600);
}

static void measureRest(QQuickWindow *window)
{
    constexpr int Seconds = 5;
    static std::atomic<int> frames = 0;
    static std::clock_t busy = 0;
    QObject::connect(window, &QQuickWindow::frameSwapped, window, [] { ++frames; });
    // The first two seconds stay out of the count, so that the work of starting up doesn't pass
    // for rest.
    QTimer::singleShot(2000, window, [] {
        frames = 0;
        busy = std::clock();
    });
    QTimer::singleShot(2000 + Seconds * 1000, window, [] {
        // std::clock adds up the processor time of all threads: 0.1 seconds within five are 2 %,
        // and several busy cores can give more than 100 %.
        const double share = double(std::clock() - busy) / CLOCKS_PER_SEC / Seconds;
        std::printf("%.1f frames a second, %.2f %% of a core\n", double(frames) / Seconds,
                    100 * share);
        QCoreApplication::exit();
    });
}

static void watch()
{
    QObject::connect(&Scenes::instance(), &Scenes::loaded, qApp, [](const QString &scene) {
        if (scene == u"Main")
            return;
        QQuickWindow *window = Scenes::instance().scene()->window();
        onceDrawn(window, [=](qint64 drawn) {
            const QByteArray measure = qgetenv("MEASURE");
            // If another scene is on the screen, the wanted one is loaded; once that is drawn the
            // program comes here again, and this time it measures.
            if (measure == "deal")
                return scene == u"TLMN" ? measureDeal(window) : Scenes::instance().load(u"TLMN"_s);
            if (measure == "bets")
                return scene == u"Poker" ? measureBets(window) : Scenes::instance().load(u"Poker"_s);
            if (measure == "chips")
                return scene == u"XocDia" ? measureChips(window) : Scenes::instance().load(u"XocDia"_s);
            if (measure == "reels")
                return scene == u"Chest" ? measureReels(window) : Scenes::instance().load(u"Chest"_s);
            // This one and "rest" take whichever scene came first.
            if (measure == "motion")
                return measureMotion(window);
            if (measure == "rest")
                return measureRest(window);
            // An unset or unknown MEASURE ends up here.
            printStart(drawn);
            QCoreApplication::exit();
        });
    });
}
// Qt calls watch while it constructs the application object, so the game's own start needs no call
// to it.
Q_COREAPP_STARTUP_FUNCTION(watch)
