#include "minigames/cao_thap/cao_thap.h"

#include "core/count_up.h"
#include "core/formats.h"
#include "core/money_manager.h"
#include "core/pots.h"
#include "engine/random.h"
#include "engine/scenes.h"

using namespace Qt::StringLiterals;

static const SceneName window{u"UpDown"_s, u"qrc:/MiniGames/CaoThapWindow.qml"_s};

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
    const auto read = [](InMessage &end) {
        end.readByte();
        return readEnd(end);
    };
    const auto onEnd = [=, this](InMessage &message) {
        if (const std::optional<End> end = read(message))
            hearEnd(*end);
    };
    // It reads alike whether or not the player has asked for it. A refusal in six letters is as long,
    // and ends in one of them.
    server().listen("CAOTHAP.END_GAME", this, onEnd, [=](InMessage &message) {
        const std::optional<End> end = read(message);
        return end && (end->bigWin == 0 || end->bigWin == 1);
    });
}

void CaoThap::opened()
{
    play(takeUp());
}

void CaoThap::rest()
{
    m_isInRound = false;
    m_hasRunOut = false;
    m_end.reset();
    m_clock.set(0);
    m_banner->dismiss();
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
    m_thinking.stop();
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

static OutMessage questionOf(int bet)
{
    return OutMessage("CAOTHAP.GET_INFO").writeInt(bet);
}

// Behind them stands the pot of the bet that was asked for.
QList<int> CaoThap::readLevels(InMessage &info, int bet)
{
    QList<int> amounts;
    for (int left = info.readByte(); left > 0 && info.isOk(); --left)
        amounts << info.readInt();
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

// A round that the server still keeps goes on where it stood.
Routine CaoThap::takeUp()
{
    constexpr int FirstBet = 1000;
    Answer answer;
    co_await answer.to(questionOf(FirstBet));
    setRefused(!answer);
    if (!answer)
        co_return;
    InMessage &info = answer.message();
    const QList<int> amounts = readLevels(info, FirstBet);
    const bool isRunning = info.readByte() == 1;
    Step step;
    if (isRunning) {
        step.card = info.readByte();
        step.won = info.readInt();
        step.prizes = {info.readInt(), info.readInt()};
        info.readByte();
        m_bet = info.readInt();
        step.seconds = info.readInt();
    }
    if (!info.isOk() || amounts.isEmpty())
        co_return;
    m_levels.choose(isRunning ? std::max(0, int(amounts.indexOf(m_bet))) : 0);
    m_levels.setAmounts(amounts);
    if (!isRunning)
        co_return;
    m_isInRound = m_canChoose = m_canTake = true;
    show(step);
    co_await goOn();
}

Routine CaoThap::playRound()
{
    m_end.reset(); // of a round that ended before the window knew of it
    m_bet = m_levels.bet();
    m_isInRound = m_canChoose = true;
    m_canTake = false;
    co_await draw(Begin);
    m_isInRound = m_isInRound && !m_drawn.isEmpty(); // it may have been refused
    co_await goOn();
}

// From an open card to the end of the round.
Routine CaoThap::goOn()
{
    while (m_isInRound && !m_end) {
        co_await think();
        if (m_end)
            break;
        if (m_move == Move::Take)
            co_await takeMoney();
        else
            co_await draw(int(m_move));
    }
    if (m_end)
        co_await showEnd(*m_end);
    rest();
    if (std::exchange(m_isUnclear, false))
        co_await takeUp();
}

// What the server has answered can't be read: it is asked how the round stands.
void CaoThap::loseTrack()
{
    tellUnread();
    m_isUnclear = true;
    m_isInRound = false;
}

// Until the player, his clock or the server has decided how it goes on.
Routine CaoThap::think()
{
    const auto wait = []() -> Routine { co_await unscaledSeconds(FrameStage::Forever); };
    m_thinking = start(wait());
    allow(m_canChoose, m_canTake);
    m_clock.run();
    co_await ended(m_thinking);
    m_clock.stop();
    allow(false, false);
}

Routine CaoThap::draw(int choice)
{
    const HeldWin win; // the last card of a round can bring the pot
    Answer answer;
    co_await answer.to(OutMessage("CAOTHAP.START").writeInt(m_bet).writeByte(choice));
    if (!answer)
        co_return;
    if (const std::optional<Step> step = readStep(answer.message()))
        co_await reveal(*step);
    else
        loseTrack();
}

std::optional<CaoThap::Step> CaoThap::readStep(InMessage &message)
{
    Step step;
    step.card = message.readByte();
    step.won = message.readInt();
    step.prizes = {message.readInt(), message.readInt()};
    for (int left = message.readByte(); left > 0 && message.isOk(); --left)
        step.collected << message.readInt();
    step.passing = message.readByteList();
    step.isLost = message.readByte() == 1;
    step.seconds = message.readInt();
    return message.isOk() ? std::optional(step) : std::nullopt;
}

Routine CaoThap::reveal(Step step)
{
    constexpr double Turning = 100 / 60.0; // also on a slow device: the server's clock runs
    const qsizetype count = step.passing.size();
    const double end = FrameClock::instance().time() + Turning;
    for (qsizetype flip = 0; count > 0 && FrameClock::instance().time() < end; ++flip) {
        m_card->lay(pictureOf(step.passing[count - 1 - flip % count]), true);
        co_await nextFrame();
    }
    m_canTake = !m_drawn.isEmpty();
    m_canChoose = step.seconds > 0;
    show(step);
    if (step.isLost) {
        m_isInRound = false;
        tell(u"Bạn đã thua. Chúc bạn may mắn lần sau."_s);
        co_await seconds(NoticeSeconds);
    }
}

void CaoThap::show(const Step &step)
{
    m_card->lay(pictureOf(step.card), true);
    m_drawn << faceOf(step.card);
    m_collected.clear();
    for (const int card : step.collected)
        m_collected << faceOf(card);
    Q_EMIT cardsChanged();
    countUp(m_winnings, step.won, 1.5, 1.2);
    for (const Move direction : {Move::Lower, Move::Higher}) {
        const qint64 prize = step.prizes[int(direction)];
        moves[direction]->setText(prize > 0 ? GameUtil::formatMoneyFull(prize) : u"0"_s);
    }
    m_clock.set(step.seconds);
}

// The server may end the round at the same moment: then that is the end of it.
Routine CaoThap::takeMoney()
{
    const auto onAnswer = [this](InMessage &answer) {
        m_isTaking = false;
        if (const std::optional<End> end = readEnd(answer))
            hearEnd(*end);
        else
            loseTrack();
    };
    m_isTaking = true;
    server().ask(OutMessage("CAOTHAP.END_GAME"), this, onAnswer,
                 [this](RequestEnd) { m_isTaking = false; });
    while (m_isTaking && !m_end)
        co_await nextFrame();
}

std::optional<CaoThap::End> CaoThap::readEnd(InMessage &message)
{
    End end;
    end.won = message.readInt();
    end.isJackpot = message.readByte() == 1;
    end.number = message.readLong();
    end.bigWin = message.readByte();
    return message.isOk() ? std::optional(end) : std::nullopt;
}

// Whoever has ended the round, only its first end counts, also if the next one has begun since.
void CaoThap::hearEnd(const End &end)
{
    const bool isOfLast = end.number > 0 && m_lastRound == u"#%1"_s.arg(end.number);
    if (isOfLast)
        return;
    server().settle("CAOTHAP.END_GAME", this); // or its refusal would be shown over the win
    if (!isPlaying() || m_end)
        return;
    m_end = end;
    m_thinking.stop();
}

Routine CaoThap::showEnd(End end)
{
    constexpr double BannerSeconds = 3;
    m_isInRound = false;
    m_lastRound = u"#%1"_s.arg(end.number);
    Q_EMIT lastRoundChanged();
    if (end.won <= 0 && !end.isJackpot && end.bigWin != 1)
        co_return;
    const WinBanner::Grade grade = end.bigWin == 1 ? WinBanner::Big
                                   : end.isJackpot ? WinBanner::Jackpot
                                                   : WinBanner::Plain;
    m_banner->show(grade, end.won, BannerSeconds);
    co_await seconds(BannerSeconds);
}
