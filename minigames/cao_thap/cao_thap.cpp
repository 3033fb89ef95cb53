#include "minigames/cao_thap/cao_thap.h"

#include "core/count_up.h"
#include "core/formats.h"
#include "core/money_manager.h"
#include "core/pots.h"
#include "engine/random.h"
#include "engine/scenes.h"

using namespace Qt::StringLiterals;

static const SceneName window{u"cao_thap"_s, u"qrc:/MiniGames/CaoThapWindow.qml"_s};

static constexpr int Begin = 2; // in place of a direction
static constexpr double NoticeSeconds = 2;

// The server counts the suits from the hearts down, the pictures from the spades up. A card that is
// none of them lies face down.
static int pictureOf(int card)
{
    constexpr int Ranks = 13;
    return card >= 0 && card < 4 * Ranks ? (3 - card / Ranks) * Ranks + card % Ranks : -1;
}

static QString faceOf(int card)
{
    const int picture = pictureOf(card);
    return u"qrc:/Table/art/cards/%1.svg"_s.arg(picture < 0 ? u"back"_s : QString::number(picture));
}

CaoThap::CaoThap(QQuickItem *parent) : FloatingGame(u"caothap"_s, parent)
{
    connect(&m_clock, &RoundClock::ranOut, this, &CaoThap::runOut);
    connect(&m_levels, &BetLevels::changed, this, &CaoThap::askPot);
}

void CaoThap::created()
{
    m_card->lay(0, false);
    server().listen("CAOTHAP.END_GAME", this, readEnd, [this](const End &end) {
        server().settle("CAOTHAP.END_GAME", this); // or its refusal would be shown over the win
        if (!isPlaying())
            m_isEndDue = false;
        if (m_end || !isPlaying())
            return; // it is told twice
        m_end = end;
        m_waiting.stop();
    });
}

void CaoThap::opened()
{
    m_potBet = m_levels.amounts().value(0); // it comes with the round
    m_levels.choose(0);
    play(takeUp());
}

void CaoThap::rest()
{
    m_isInRound = false;
    m_hasRunOut = false;
    m_end.reset();
    m_clock.set(0);
    m_banner->dismiss();
    m_loss.hide();
    countUp(m_winnings, 0, 0);
    allow(false, false);
    for (const Move direction : {Move::Lower, Move::Higher})
        moves[direction]->setText(u"0"_s);
    m_drawn.clear();
    m_collected.clear();
    Q_EMIT cardsChanged();
}

void CaoThap::begin()
{
    if (m_levels.bet() > 0)
        play(playRound());
}

void CaoThap::decide(Move move)
{
    m_move = move;
    allow(false, false);
    m_waiting.stop();
    FrameClock::instance().wake();
}

void CaoThap::keepLevel()
{
    if (m_isInRound)
        tell(u"Không thể đổi mức cược khi phiên chưa kết thúc"_s);
}

void CaoThap::stayOpen()
{
    tell(u"Không thể đóng khi chưa kết thúc phiên"_s);
}

void CaoThap::tell(const QString &text)
{
    m_clock.stop();
    m_notice.show(text, NoticeSeconds);
}

// The first time that he lets a choice pass, chance decides for him; then he gets what he has won.
void CaoThap::runOut()
{
    decide(std::exchange(m_hasRunOut, true) ? Move::Take : Move(randomBelow(2)));
}

void CaoThap::allow(bool directions, bool taking)
{
    moves[Move::Lower]->setEnabled(directions);
    moves[Move::Higher]->setEnabled(directions);
    moves[Move::Take]->setEnabled(taking);
}

static Routine forever()
{
    co_await unscaledSeconds(FrameStage::Forever);
}

// The choice that his clock makes for him has to be with the server in time.
static int onHisClock(int seconds)
{
    return std::max(std::min(seconds, 1), int(seconds - server().lineDelay()));
}

static OutMessage questionOf(int bet)
{
    return OutMessage("CAOTHAP.GET_INFO").writeInt(bet);
}

// Behind them stands the pot of the bet that was asked for.
QList<int> CaoThap::readLevels(InMessage &info, int bet)
{
    const QList<int> amounts = info.readRows(info.readByte(), [&] { return info.readInt(); });
    const int pot = info.readInt();
    if (info.isOk()) {
        m_potBet = bet;
        Pots::instance().change({{code(), bet, pot}});
    }
    return amounts;
}

void CaoThap::askPot()
{
    const int bet = m_levels.bet();
    if (bet == 0 || std::exchange(m_potBet, bet) == bet)
        return;
    server().ask(questionOf(bet), this, [=, this](InMessage &info) { readLevels(info, bet); });
}

// The end that was told can only be that of this round, and the next one can begin.
bool CaoThap::isOver() const
{
    return m_end && !m_isOlderEndDue && m_end->name() != m_lastRound && !server().isBlocked("CAOTHAP.START");
}

// How the round stands, or nothing if the server keeps none. If it keeps one, an end that it has told was
// that of the round before.
RoutineOf<std::optional<CaoThap::Step>> CaoThap::askRound()
{
    constexpr int FirstBet = 1000;
    if (isOver())
        co_return std::nullopt;
    const std::optional<End> told = std::exchange(m_end, std::nullopt);
    const int bet = m_levels.bet() > 0 ? m_levels.bet() : FirstBet;
    std::optional<InMessage> info = co_await answerTo(questionOf(bet));
    if (info) { // whatever it has left unanswered until now
        server().forget("CAOTHAP.START", this);
        server().forget("CAOTHAP.END_GAME", this);
    }
    const std::optional<Step> step = info ? readRound(*info, bet) : std::nullopt;
    setRefused(m_levels.bet() == 0);
    if (!step && !m_end)
        m_end = told;
    if (told)
        m_isOlderEndDue = false;
    co_return step;
}

std::optional<CaoThap::Step> CaoThap::readRound(InMessage &info, int bet)
{
    const QList<int> amounts = readLevels(info, bet);
    if (!info.isOk() || amounts.isEmpty())
        return std::nullopt;
    m_levels.setAmounts(amounts);
    if (info.readByte() != 1)
        return std::nullopt;
    Step step;
    step.card = info.readByte();
    step.won = info.readInt();
    step.prizes = {info.readInt(), info.readInt()};
    info.readByte();
    const int roundBet = info.readInt();
    step.seconds = onHisClock(info.readInt());
    if (!info.isOk())
        return std::nullopt;
    m_bet = roundBet;
    m_levels.choose(std::max(0, int(amounts.indexOf(m_bet))));
    if (!m_drawn.endsWith(faceOf(step.card))) { // or it lies there as before
        m_mayTake = true;
        show(step);
    }
    m_clock.set(step.seconds);
    return step;
}

// A round that the server still keeps goes on where it stood.
Routine CaoThap::takeUp()
{
    const std::optional<Step> step = co_await askRound();
    co_await goOn(step);
}

Routine CaoThap::playRound()
{
    m_end.reset(); // of a round that ended before the window knew of it
    m_isOlderEndDue |= std::exchange(m_isEndDue, false);
    m_bet = m_levels.bet();
    m_isInRound = true;
    const std::optional<Step> step = co_await draw(Begin);
    co_await goOn(step);
}

// From an open card to the end of the round.
Routine CaoThap::goOn(std::optional<Step> step)
{
    while (step && !step->isLost) {
        const Move move = co_await think(*step);
        if (m_end) // perhaps it is that of the round before
            step = co_await askRound();
        else if (move == Move::Take)
            step = co_await takeMoney();
        else
            step = co_await draw(int(move));
    }
    if (m_end)
        co_await showEnd(*m_end);
    rest();
}

// Until the player, his clock or the server has decided how it goes on.
RoutineOf<CaoThap::Move> CaoThap::think(Step step)
{
    m_isInRound = step.mayGuess || m_mayTake; // or he needn't wait for the end
    if (m_end)
        co_return m_move;
    m_waiting = runUntilHidden(forever());
    allow(step.mayGuess, m_mayTake);
    m_clock.run();
    co_await ended(m_waiting);
    m_clock.stop();
    allow(false, false);
    co_return m_move;
}

// How the round stands after it.
RoutineOf<std::optional<CaoThap::Step>> CaoThap::draw(int choice)
{
    constexpr double Turning = 100 / 60.0; // also on a slow device: the server's clock runs
    const HeldWin win; // the last card of a round can bring the pot
    const QString before = m_card->source();
    const double end = FrameClock::instance().time() + Turning;
    const auto pass = [=, this] { return passCard(end); };
    const std::optional<Step> step = co_await outcomeOf(
        OutMessage("CAOTHAP.START").writeInt(m_bet).writeByte(choice), &readStep, pass);
    if (!step) {
        m_card->setSource(before);
        co_return co_await askRound();
    }
    co_await reveal(*step, end);
    co_return step;
}

// Any one, before the server has named those that are seen while it turns over.
Routine CaoThap::passCard(double usualEnd)
{
    constexpr double Slower = 0.1;
    m_card->lay(randomBelow(52), true);
    co_await seconds(FrameClock::instance().time() < usualEnd ? 0 : Slower);
}

std::optional<CaoThap::Step> CaoThap::readStep(InMessage &message)
{
    Step step;
    step.card = message.readByte();
    step.won = message.readInt();
    step.prizes = {message.readInt(), message.readInt()};
    step.collected = message.readRows(message.readByte(), [&] { return message.readInt(); });
    step.passing = message.readByteList();
    step.isLost = message.readByte() == 1;
    step.seconds = onHisClock(message.readInt());
    step.mayGuess = step.seconds > 0;
    return message.isOk() ? std::optional(step) : std::nullopt;
}

Routine CaoThap::reveal(Step step, double end)
{
    const qsizetype count = step.passing.size();
    for (qsizetype flip = 0; count > 0 && FrameClock::instance().time() < end; ++flip) {
        m_card->lay(pictureOf(step.passing[count - 1 - flip % count]), true);
        co_await nextFrame();
    }
    m_mayTake = !m_drawn.isEmpty();
    m_collected.clear();
    for (const int card : step.collected)
        m_collected << faceOf(card);
    show(step);
    if (step.isLost) {
        m_isInRound = false;
        m_clock.stop();
        m_loss.show(u"Bạn đã thua. Chúc bạn may mắn lần sau."_s, NoticeSeconds);
        co_await seconds(NoticeSeconds);
    }
}

void CaoThap::show(const Step &step)
{
    m_isEndDue = !step.isLost;
    m_card->lay(pictureOf(step.card), true);
    m_drawn << faceOf(step.card);
    Q_EMIT cardsChanged();
    countUp(m_winnings, step.won, 1.5, 1.2);
    for (const Move direction : {Move::Lower, Move::Higher}) {
        const qint64 prize = step.prizes[int(direction)];
        moves[direction]->setText(prize > 0 ? GameUtil::formatMoneyFull(prize) : u"0"_s);
    }
    m_clock.set(step.seconds);
}

// The answer reads like the end that the server tells by itself, and is heard as that one.
RoutineOf<std::optional<CaoThap::Step>> CaoThap::takeMoney()
{
    const RoutineHandle waiting = runUntilHidden(forever());
    m_waiting = waiting;
    const auto onUnread = [=](InMessage &) {
        tellUnread();
        waiting.stop();
    };
    server().ask(OutMessage("CAOTHAP.END_GAME"), this, onUnread, [=](RequestEnd) { waiting.stop(); });
    co_await ended(waiting);
    co_return co_await askRound(); // what has ended may be the round before
}

// It reads alike whether or not the player has asked for it. The letters of a refusal would make a number
// that no round reaches.
std::optional<CaoThap::End> CaoThap::readEnd(InMessage &message)
{
    End end;
    message.readByte();
    end.won = message.readInt();
    end.isJackpot = message.readByte() == 1;
    end.number = message.readLong();
    end.bigWin = message.readByte();
    return message.isOk() && end.number >> 56 == 0 ? std::optional(end) : std::nullopt;
}

Routine CaoThap::showEnd(End end)
{
    constexpr double BannerSeconds = 3;
    m_isInRound = m_isEndDue = false;
    m_lastRound = end.name();
    Q_EMIT lastRoundChanged();
    if (end.won <= 0 && !end.isJackpot && end.bigWin != 1)
        co_return;
    const WinBanner::Grade grade = end.bigWin == 1 ? WinBanner::Big
                                   : end.isJackpot ? WinBanner::Jackpot
                                                   : WinBanner::Plain;
    m_banner->show(grade, end.won, BannerSeconds);
    co_await seconds(BannerSeconds);
}
