#include "betting/tai_xiu/tai_xiu.h"

#include "betting/bet_news.h"
#include "core/formats.h"
#include "core/money_manager.h"
#include "core/sound_manager.h"
#include "engine/scenes.h"

using namespace Qt::StringLiterals;

static const SceneName window{u"tai_xiu"_s, u"qrc:/Betting/TaiXiuWindow.qml"_s};

static TaiXiuRoom &room() { return TaiXiuRoom::instance(); }

// Round, time, side, dice and their sum, and what was staked, came back and was won.
static QStringList shownBet(const QStringList &told)
{
    return {told[0], told[1], told[3], told[4] + u"="_s + told[5], BetHistory::amount(told[2]),
            BetHistory::amount(told[7]), BetHistory::amount(told[6])};
}

TaiXiu::TaiXiu(QQuickItem *parent)
    : FloatingGame(u"taixiu"_s, parent), m_bets([] { room().ask(); }),
      m_history("TAIXIU.GET_INFO", 8, &shownBet)
{
    for (QObject *part : std::initializer_list<QObject *>{&m_records, &m_history})
        part->setParent(this); // they ask for this window
    shrinkWhenClosed(0.3);
}

// While the window is closed the room belongs to the launcher's bubble.
template <class... Values, class Handler>
void TaiXiu::hear(void (TaiXiuRoom::*signal)(Values...), Handler handler)
{
    connect(&room(), signal, this, [=, this](Values... values) {
        if (isVisible())
            std::invoke(handler, values...);
    });
}

void TaiXiu::created()
{
    // His bets go on while it is closed.
    connect(&room(), &TaiXiuRoom::staked, this, [this](std::array<qint64, 2> stakes) {
        if (room().phase() != TaiXiuRoom::Bet)
            dropUnsent(); // nobody has told him that the gate closed
        m_bets.setStakes({{TaiXiuRoom::Tai, stakes[0]}, {TaiXiuRoom::Xiu, stakes[1]}});
    });
    connect(&room(), &TaiXiuRoom::gateClosed, this, &TaiXiu::dropUnsent);
    connect(&room(), &TaiXiuRoom::prepared, this, [this] {
        dropUnsent();
        m_bets.prepare();
    });
    tellOfFailedBets(this, m_notice, &m_bets, "TAIXIU.BET");
    hear(&TaiXiuRoom::changed, [this] { followPhase(); });
    hear(&TaiXiuRoom::gateClosed, [this] {
        SoundManager::instance().playEffectSound(u"CountDown"_s);
        m_mostShown = GlobalState::chipBalance;
    });
    hear(&TaiXiuRoom::refunded, [this](qint64 stays, int side) { refund(stays, side); });
    hear(&TaiXiuRoom::thrown, [this](const TaiXiuRoom::Throw &result) {
        m_mostShown = m_mostShown.value_or(GlobalState::chipBalance);
        m_winner = result.side;
        m_bowl->shake(result);
        setPaid(m_result.has_value());
    });
    hear(&TaiXiuRoom::ticked, [this] { m_bowl->tick(room().secondsLeft()); });
    hear(&TaiXiuRoom::divided, [this](int amount) {
        m_result = amount;
        setPaid(true);
        if (!m_bowl->isCovering() && room().phase() != TaiXiuRoom::Balance)
            showResult();
    });
    hear(&TaiXiuRoom::over, [this] {
        setPaid(true);
        m_bowl->open();
        showResult();
    });
    connect(&m_bets, &BetRound::changed, this, &TaiXiu::stakesChanged);
    connect(&m_bets, &BetRound::changed, this, &TaiXiu::awaitsGainChanged);
    connect(m_bowl, &DiceBowl::changed, this, &TaiXiu::awaitsGainChanged);
    connect(m_bowl, &DiceBowl::opened, this, &TaiXiu::showResult);
    connect(&MoneyManager::instance(), &MoneyManager::shownChipsChanged, this,
            &TaiXiu::followBalance);
}

void TaiXiu::opened()
{
    m_mostShown.reset();
    followBalance();
    room().openWindow();
}

void TaiXiu::becameHidden()
{
    FloatingGame::becameHidden();
    room().closeWindow();
}

void TaiXiu::rest()
{
    m_pad.close();
    m_bowl->clear();
    m_result.reset();
    m_winner.reset();
    m_outcome.hide();
    m_notice->dismiss();
}

void TaiXiu::followPhase()
{
    const TaiXiuRoom::Phase phase = room().phase();
    if (phase != TaiXiuRoom::Bet && m_pad.side() != StakePad::Closed)
        m_pad.close();
    if (phase == TaiXiuRoom::Prepare || phase == TaiXiuRoom::Bet || phase == TaiXiuRoom::Balance)
        m_bowl->clear();
    if (phase == TaiXiuRoom::Prepare || phase == TaiXiuRoom::Bet)
        showResult();
}

void TaiXiu::dropUnsent()
{
    if (const qint64 missed = m_bets.dropUnsent(); missed > 0)
        tellOfBet(this, m_notice, BetRound::missedText(missed));
}

void TaiXiu::choose(int side)
{
    if (room().phase() == TaiXiuRoom::Bet)
        m_pad.open(side);
}

void TaiXiu::bet()
{
    const int side = m_pad.side();
    const qint64 stake = m_pad.stake();
    if (room().phase() != TaiXiuRoom::Bet || side == StakePad::Closed || stake <= 0)
        return;
    m_pad.close();
    m_bets.bet(OutMessage("TAIXIU.BET").writeLong(stake).writeByte(side), {{side, stake}});
}

void TaiXiu::refund(qint64 stays, int side)
{
    constexpr double Shown = 4;
    const qint64 back = m_bets.refund(side, stays);
    if (back == 0)
        return; // he has just come in, and the room hasn't told his stake yet
    if (m_mostShown)
        *m_mostShown += back;
    followBalance();
    const QString name = side == TaiXiuRoom::Tai ? u"TÀI"_s : u"XỈU"_s;
    m_notice->add(u"Trả lại %1 Gold\ncửa %2"_s.arg(GameUtil::formatMoneyFull(back), name), Shown);
}

// Once the dice have been seen, however early the server tells it.
void TaiXiu::showResult()
{
    constexpr double Shown = 3;
    m_mostShown.reset();
    followBalance();
    const std::optional<int> amount = std::exchange(m_result, std::nullopt);
    if (!amount)
        return;
    const bool isGain = *amount > 0;
    const QString text = (isGain ? u"+ "_s : u"- "_s) + GameUtil::formatMoneyFull(std::abs(qint64(*amount)));
    if (m_winner) {
        m_outcomeSide = isGain == (*m_winner == TaiXiuRoom::Tai) ? TaiXiuRoom::Tai : TaiXiuRoom::Xiu;
        Q_EMIT outcomeSideChanged();
        m_outcome.show(text, Shown);
    } else {
        m_notice->tell(text, Shown); // he has come in behind the throw
    }
    if (isGain)
        Q_EMIT won();
}

void TaiXiu::setPaid(bool isPaid)
{
    m_isPaid = isPaid;
    Q_EMIT awaitsGainChanged();
}

bool TaiXiu::awaitsGain() const
{
    return m_winner && !m_isPaid && !m_bowl->isCovering() && m_bets.on(*m_winner) > 0;
}

QStringList TaiXiu::stakes() const
{
    return {GameUtil::formatMoney(m_bets.on(TaiXiuRoom::Tai)),
            GameUtil::formatMoney(m_bets.on(TaiXiuRoom::Xiu))};
}

QStringList TaiXiu::sent() const
{
    QStringList texts;
    for (const int side : {TaiXiuRoom::Tai, TaiXiuRoom::Xiu}) {
        const qint64 stake = room().phase() == TaiXiuRoom::Bet ? m_bets.underWay(side) : 0;
        texts << (stake > 0 ? u"+ "_s + GameUtil::formatMoney(stake) : QString());
    }
    return texts;
}

QString TaiXiu::balance() const
{
    return MoneyManager::written(m_balance);
}

// A win waits until the dice have been seen, or the balance would tell it first. Once no more bets
// are taken only refunds raise it.
void TaiXiu::followBalance()
{
    m_balance = MoneyManager::instance().shownAmount();
    m_balance = std::min(m_balance, m_mostShown.value_or(m_balance));
    Q_EMIT balanceChanged();
}
