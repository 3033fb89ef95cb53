#include "practice/jackpots.h"

#include "practice/practice_server.h"

#include <QRandomGenerator>

using namespace Qt::StringLiterals;

static const struct Game {
    QString code;
    QString title;
    QList<int> bets = {}; // those of a slot stand with its values
} games[] = {
    {u"derovez_orizar"_s, u"Derovez Orizar"_s},
    {u"dezav_ivar"_s, u"Dezav Ivar"_s},
    {u"jackpot"_s, u"Jackpot"_s},
    {u"direzi"_s, u"Ancient"_s},
    {u"ancient"_s, u"Direzi"_s},
    {u"dadodid_ezuzud"_s, u"Dadodi'd Ezuzud"_s},
    {u"minipoker"_s, u"Minipoker"_s, {100, 1000, 10'000}},
    {u"caothap"_s, u"Cao Thấp"_s, {1000, 10'000, 50'000}},
    {u"vongquay"_s, u"Vòng Quay May Mắn"_s, {1000}},
    {u"daptrung"_s, u"Đập Trứng"_s, {1000}},
};

static const QList<int> &betsOf(const Game &game)
{
    const std::vector<Slots::Values> &all = Slots::allValues();
    const auto slot = std::ranges::find(all, game.code, &Slots::Values::game);
    return slot == all.end() ? game.bets : slot->bets;
}

static int below(qsizetype bound)
{
    return QRandomGenerator::global()->bounded(int(bound));
}

// What the portal puts into a new pot.
static int firstAmount(int bet)
{
    return 5000 * bet;
}

Jackpots::Jackpots(PracticeServer *server) : m_server(server)
{
    for (const Game &game : games) {
        for (const int bet : betsOf(game))
            pots << Pot{game.code, bet, firstAmount(bet) + below(5000) * bet};
    }
    const auto everybody = PracticeServer::For::Everybody;
    server->on("MINIGAME.GET_POT_ALL", [this](Session &session, InMessage &) {
        OutMessage answer = Session::answerTo("MINIGAME.GET_POT_ALL");
        write(answer, pots);
        session.answer(answer);
    }, everybody);
    server->on("XPOT.INFO", [this](Session &session, InMessage &) {
        OutMessage answer = Session::answerTo("XPOT.INFO").writeInt(0).writeInt(int(withEvent.size()));
        for (const QString &game : std::as_const(withEvent))
            answer.writeString(game);
        session.answer(answer);
    }, everybody);
    growAll();
    waitForWinner();
}

void Jackpots::write(OutMessage &message, const QList<Pot> &pots)
{
    QList<QList<Pot>> byGame;
    for (const Pot &pot : pots) {
        if (byGame.isEmpty() || byGame.last().first().game != pot.game)
            byGame << QList<Pot>();
        byGame.last() << pot;
    }
    message.writeByte(int(byGame.size()));
    for (const QList<Pot> &game : std::as_const(byGame)) {
        message.writeString(game.first().game).writeByte(int(game.size()));
        for (const Pot &pot : game)
            message.writeInt(pot.bet).writeInt(pot.amount);
    }
}

Jackpots::Pot *Jackpots::find(const QString &game, int bet)
{
    const auto found = std::find_if(pots.begin(), pots.end(), [&](const Pot &pot) {
        return pot.game == game && pot.bet == bet;
    });
    return found == pots.end() ? nullptr : &*found;
}

void Jackpots::push(const OutMessage &news)
{
    for (Session *session : m_server->sessions()) {
        if (session->account)
            session->push(news);
    }
}

void Jackpots::grow(Pot &pot, int amount)
{
    pot.amount += amount;
    OutMessage news("MINIGAME.POT_CHANGED");
    write(news.writeByte(0), {pot});
    push(news);
}

// A part of every bet that somebody plays goes into its pot.
void Jackpots::growAll()
{
    constexpr double Pause = 3;
    m_server->timetable.after(Pause, this, [this] {
        QList<Pot> grown;
        for (Pot &pot : pots) {
            if (below(3) > 0)
                continue;
            pot.amount += (1 + below(20)) * pot.bet / 20;
            grown << pot;
        }
        OutMessage news("MINIGAME.POT_CHANGED");
        write(news.writeByte(0), grown);
        push(news);
        growAll();
    });
}

// Who has no table plays for the pots.
void Jackpots::waitForWinner()
{
    m_server->timetable.after(60 + below(120), this, [this] {
        const QList<const Account *> players = m_server->bots.idle();
        if (!players.isEmpty()) {
            Pot &pot = pots[below(pots.size())];
            const Account &winner = *players[below(players.size())];
            m_server->rankings.addWin(pot.game, winner, pot.amount);
            win(pot, winner.name);
        }
        waitForWinner();
    });
}

void Jackpots::win(Pot &pot, const QString &winner, double showSeconds)
{
    const auto game = std::find_if(std::begin(games), std::end(games),
                                   [&](const auto &game) { return game.code == pot.game; });
    winners << Winner{winner, pot, QDateTime::currentDateTime()};
    const int won = std::exchange(pot.amount, firstAmount(pot.bet));
    const auto tell = [=, this, &pot] {
        announce(winner, game->title, pot.bet, won);
        grow(pot, 0);
    };
    if (showSeconds > 0)
        m_server->timetable.after(showSeconds, this, tell);
    else
        tell();
}

void Jackpots::announce(const QString &winner, const QString &game, qint64 bet, qint64 win)
{
    OutMessage notice("NOTIFY_ALL");
    notice.writeByte(0).writeString(winner);
    notice.writeString(QString::number(bet)).writeString(QString::number(win)).writeString(game);
    push(notice);
}
