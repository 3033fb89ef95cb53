/*
 * Carries the player's chips through three stages: laid out in m_laid, on their way in m_sent, and
 * accepted in m_bets. Taps change only the first stage, and confirm() moves it whole into the
 * second with one request, whose answer endBet() settles. The room's signals drive the rest:
 * begin() empties the stages for a new round, changed sweeps off unconfirmed chips once bets have
 * closed, and the dice follow the phases. m_last outlives rounds, so that a stake can be repeated
 * or doubled.
 */
#include "betting/bau_cua/bau_cua.h"

#include "betting/bet_news.h"
#include "core/global_state.h"
#include "engine/scenes.h"
#include "shell/shortcuts.h"

#include <limits>

using namespace Qt::StringLiterals;

static const SceneName window{u"bau_cua"_s, u"qrc:/Betting/BauCuaWindow.qml"_s};

static constexpr double NoticeSeconds = 2;

// Round, time, stakes, pictures, and what was won.
static QStringList shownBet(const QStringList &told)
{
    // The fifth text must exist, so the constructor has BetHistory read five for each bet.
    return told.first(4) << BetHistory::amount(told[4]);
}

BauCua::BauCua(QQuickItem *parent)
    : FloatingGame(u"baucua"_s, parent), m_history("BAUCUA.GET_INFO", 5, &shownBet),
      m_bets([this] { m_room.ask(); })
{
    for (QObject *part : std::initializer_list<QObject *>{&m_room, &m_records, &m_history})
        part->setParent(this); // they ask for this window
    shrinkWhenClosed(0.2);
}

void BauCua::created()
{
    // Also when it was open: the server may have refused to let him in.
    connect(shell<Shortcuts>(), &Shortcuts::opened, this, [this](const Element *shown) {
        if (shown != this)
            return;
        m_room.enter();
        m_strip->setPosition(1);
    });
    connect(&m_bets, &BetRound::changed, this, &BauCua::stakesChanged);
    tellOfFailedBets(this, m_notice, &m_bets, "BAUCUA.BET");
    // The server's word replaces what was held as accepted. Pictures without a stake are left out,
    // as hasAccepted() and the lists of pictures go by which keys exist. A round without bets
    // leaves m_last alone, so the earlier one can still be repeated.
    connect(&m_room, &BauCuaRoom::staked, this, [this](const BauCuaRoom::Amounts &amounts) {
        BetRound::Stakes accepted;
        for (int face = 0; face < BauCuaRoom::Faces; ++face) {
            if (amounts[size_t(face)] > 0)
                accepted[face] = amounts[size_t(face)];
        }
        m_bets.setStakes(accepted);
        if (!accepted.isEmpty())
            m_last = accepted;
    });
    connect(&m_room, &BauCuaRoom::prepared, this, [this] {
        begin();
        m_dice->forget();
    });
    // The room emits entered before staked, so this clearing can't wipe the stakes told in the
    // same reply.
    for (const auto opened : {&BauCuaRoom::entered, &BauCuaRoom::betsOpened}) {
        connect(&m_room, opened, this, [this] {
            begin();
            m_dice->cover();
        });
    }
    connect(&m_room, &BauCuaRoom::changed, this, [this] {
        if (m_room.phase() != BauCuaRoom::Bet && !m_laid.isEmpty() && !m_closing.isRunning())
            m_closing = startRoutine(this, dropLaidOut());
    });
    connect(&m_room, &BauCuaRoom::betsClosed, m_dice, &PictureDice::tumble);
    connect(&m_room, &BauCuaRoom::diceShown, m_dice, &PictureDice::uncover);
    connect(&m_room, &BauCuaRoom::left, this, [this] {
        begin();
        m_last.clear();
        m_dice->cover();
    });
    m_dice->cover();
}

void BauCua::begin()
{
    // A sweep still waiting from the last round would take away chips of the new one.
    m_closing.stop();
    // With m_sent empty, an answer that comes after its round has ended does nothing in endBet().
    m_sent.clear();
    m_laid.clear();
    m_hasHint = false;
    m_bets.prepare();
}

void BauCua::chooseChip(int chip)
{
    m_otherChip->setText({});
    m_chip = chip;
    Q_EMIT chipChanged();
}

void BauCua::takeOtherChip()
{
    if (const int chip = m_otherChip->text().toInt(); chip > 0)
        chooseChip(chip);
}

void BauCua::lay(int face)
{
    if (m_room.phase() != BauCuaRoom::Bet)
        return;
    if (m_chip == 0) {
        m_notice->tell(u"Hãy chọn chip để đặt"_s, NoticeSeconds);
        return;
    }
    // Works on a copy, so a total that layOut() refuses leaves the chips as they were.
    BetRound::Stakes stakes = m_laid;
    stakes[face] += m_chip;
    layOut(stakes);
}

void BauCua::repeatLast()
{
    if (m_room.phase() == BauCuaRoom::Bet && canRepeat())
        layOut(m_last);
}

void BauCua::doubleLast()
{
    if (m_room.phase() != BauCuaRoom::Bet || !canDouble())
        return;
    // Starts from m_last and not from m_laid: after a repeat of 5000 it lays 10000, and then
    // canDouble() is false because the two differ.
    BetRound::Stakes stakes = m_last;
    for (qint64 &stake : stakes)
        stake *= 2;
    layOut(stakes);
}

void BauCua::takeBack()
{
    layOut({});
}

// One request holds no more than its field.
void BauCua::layOut(const BetRound::Stakes &stakes)
{
    // The total is sent as a qint32. Chips on their way count too, because a refusal puts them
    // back among those laid out.
    if (BetRound::sum(stakes) + BetRound::sum(m_sent) > std::numeric_limits<qint32>::max()) {
        m_notice->tell(u"Tổng cược quá lớn"_s, NoticeSeconds);
        return;
    }
    if (!stakes.isEmpty() && !std::exchange(m_hasHint, true))
        m_notice->tell(u"Bấm Xác nhận để hoàn tất đặt cược"_s, NoticeSeconds);
    m_laid = stakes;
    Q_EMIT stakesChanged();
}

void BauCua::confirm()
{
    const qint64 total = BetRound::sum(m_laid);
    if (m_room.phase() != BauCuaRoom::Bet || isSending() || total <= 0)
        return;
    if (GlobalState::chipBalance < total) {
        m_notice->tell(u"Không đủ tiền cược."_s, NoticeSeconds);
        return;
    }
    // All six pictures are sent in order, with zeros: 5000 on picture 1 and 2000 on picture 3 give
    // 0-5000-0-2000-0-0 and a total of 7000.
    QStringList texts;
    for (int face = 0; face < BauCuaRoom::Faces; ++face)
        texts << QString::number(m_laid.value(face));
    m_notice->dismiss(); // he has done what it says
    m_sent = std::exchange(m_laid, {});
    const OutMessage request
        = OutMessage("BAUCUA.BET").writeInt(qint32(total)).writeString(texts.join(u'-'));
    m_bets.bet(request, m_sent, [this](bool isAccepted) { endBet(isAccepted); });
}

// What was refused lies there again for another try.
void BauCua::endBet(bool isAccepted)
{
    const BetRound::Stakes sent = std::exchange(m_sent, {});
    if (sent.isEmpty())
        return;
    if (isAccepted) {
        m_last = m_bets.stakes();
        m_notice->tell(u"Đặt cửa thành công"_s, NoticeSeconds);
    } else if (m_room.phase() == BauCuaRoom::Bet) {
        // Adds instead of replacing, as he may have laid more while waiting: 2000 refused and 1000
        // new make 3000.
        for (auto stake = sent.begin(); stake != sent.end(); ++stake)
            m_laid[stake.key()] += stake.value();
    }
    Q_EMIT stakesChanged();
}

// Chips that were never confirmed aren't in the game.
Routine BauCua::dropLaidOut()
{
    constexpr double Shown = 4;
    co_await seconds(0.2);
    layOut({});
    m_notice->tell(u"Chưa xác nhận, cược không được tính"_s, Shown);
}

bool BauCua::hasAccepted() const
{
    return !m_bets.stakes().isEmpty();
}

QStringList BauCua::stakes() const
{
    QStringList texts;
    for (int face = 0; face < BauCuaRoom::Faces; ++face) {
        const qint64 stake = m_bets.on(face) + m_sent.value(face) + m_laid.value(face);
        texts << BauCuaRoom::amountText(stake);
    }
    return texts;
}
