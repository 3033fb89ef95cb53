#include "lobby/hall/top_slide.h"

#include "core/lobby_gate.h"
#include "core/pots.h"
#include "net/server_connection.h"

using namespace Qt::StringLiterals;

static constexpr std::array<int, 4> Bets{100, 500, 1000, 10'000};

// The games with jackpots, by the server's code, and the made-up pot of each bet, 0 where a game
// doesn't have that bet.
namespace {

struct PotGame {
    QString code;
    QString title;
    QString icon;
    std::array<qint64, Bets.size()> madeUp;
};

const PotGame potGames[] = {
    {u"derovez_orizar"_s, u"Derovez Orizar"_s, u"chest"_s, {535051, 5578442, 9249616, 80071503}},
    {u"dezav_ivar"_s, u"Dezav Ivar"_s, u"bird"_s, {550025, 4149930, 9810709, 98206844}},
    {u"jackpot"_s, u"Jackpot"_s, u"fish"_s, {777215, 4755536, 6377172, 117320110}},
    {u"direzi"_s, u"Ancient"_s, u"slot_zombie"_s, {824931, 0, 6207840, 93067324}},
    {u"ancient"_s, u"Direzi"_s, u"slot_3x3"_s, {667659, 0, 8171007, 108177596}},
    {u"dadodid_ezuzud"_s, u"Dadodi'd Ezuzud"_s, u"slot_one_line"_s, {965979, 0, 8435642, 70763592}},
    {u"minipoker"_s, u"Minipoker"_s, u"mini_poker"_s, {987358, 0, 5463971, 75903864}},
};

const PotGame *findPotGame(QString PotGame::*field, const QString &value)
{
    const auto found = std::find_if(std::begin(potGames), std::end(potGames),
                                    [&](const PotGame &game) { return game.*field == value; });
    return found == std::end(potGames) ? nullptr : found;
}

QVariantMap row(const PotGame &game)
{
    QVariantList bets;
    for (size_t tab = 0; tab < Bets.size(); ++tab) {
        if (game.madeUp[tab] > 0)
            bets << Bets[tab];
    }
    return {{u"game"_s, game.code}, {u"title"_s, game.title}, {u"icon"_s, game.icon}, {u"bets"_s, bets}};
}

} // namespace

TopSlide::TopSlide(QObject *lobby) : QObject(lobby)
{
    connect(&Pots::instance(), &Pots::listed, this, &TopSlide::fill);
}

void TopSlide::open()
{
    if (!GlobalState::isLoggedIn) {
        QList<Pots::Pot> pots;
        for (const PotGame &game : potGames) {
            for (size_t tab = 0; tab < Bets.size(); ++tab)
                pots << Pots::Pot{game.code, Bets[tab], game.madeUp[tab]};
        }
        Pots::instance().setAll(pots);
        m_madeUp = startRoutine(this, growMadeUpPots());
    }
    changeTopSlide(3);
}

void TopSlide::openTopSlide()
{
    if (!LobbyGate::hasPlayer())
        return;
    m_showsEvents = false;
    changeTopSlide(3);
}

void TopSlide::openEventSlide()
{
    if (!LobbyGate::hasPlayer())
        return;
    m_showsEvents = true;
    Q_EMIT changed();
}

QList<int> TopSlide::bets() const
{
    return {Bets.begin(), Bets.end()};
}

int TopSlide::bet() const
{
    return Bets[size_t(m_tab)];
}

void TopSlide::changeTopSlide(int tab)
{
    m_timer = startRoutine(this, topSlideTimer());
    showTab(tab);
}

void TopSlide::showTab(int tab)
{
    m_tab = tab;
    fill();
    if (!GlobalState::isLoggedIn)
        return;
    if (m_madeUp.isRunning()) {
        m_madeUp.stop();
        Pots::instance().clear();
    }
    Pots::instance().requestPotAll();
}

Routine TopSlide::topSlideTimer()
{
    for (;;) {
        co_await seconds(10);
        showTab((m_tab + 1) % int(Bets.size()));
    }
}

// Equal pots come out as they do when each one is exchanged with every later one that is larger.
static void sortTopRows(QList<Pots::Pot> &pots)
{
    for (auto one = pots.begin(); one != pots.end(); ++one) {
        for (auto later = one + 1; later != pots.end(); ++later) {
            if (one->amount < later->amount)
                std::swap(*one, *later);
        }
    }
}

void TopSlide::fill()
{
    QList<Pots::Pot> pots;
    for (const Pots::Pot &pot : Pots::instance().newest()) {
        if (pot.bet == bet() && pot.amount > 1)
            pots << pot;
    }
    sortTopRows(pots);

    m_rows.clear();
    for (const Pots::Pot &pot : std::as_const(pots)) {
        const PotGame *game = findPotGame(&PotGame::code, pot.game);
        if (game && game->madeUp[size_t(m_tab)] > 0)
            m_rows << row(*game);
    }
    Q_EMIT changed();
}

// They grow by a tenth of their bet every second, as far as they are seen.
Routine TopSlide::growMadeUpPots()
{
    for (;;) {
        co_await seconds(1);
        QList<Pots::Pot> grown;
        for (Pots::Pot pot : Pots::instance().newest()) {
            if (pot.bet == bet() && pot.amount > 0) {
                pot.amount += pot.bet / 10;
                grown << pot;
            }
        }
        Pots::instance().change(grown);
    }
}

QVariantMap TopSlide::gameOf(const QString &icon) const
{
    const PotGame *game = findPotGame(&PotGame::icon, icon);
    return game ? row(*game) : QVariantMap();
}

void TopSlide::askForEvents()
{
    server().askQuietly(OutMessage("XPOT.INFO"), this, [this](InMessage &reply) {
        reply.readInt();
        QStringList icons;
        reply.readRows(reply.readInt(), [&] {
            if (const PotGame *game = findPotGame(&PotGame::code, reply.readString()))
                icons << game->icon;
        });
        if (!reply.isOk())
            return;
        m_eventIcons = icons;
        Q_EMIT eventIconsChanged();
    });
}
