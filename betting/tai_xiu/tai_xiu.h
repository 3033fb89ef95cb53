#pragma once

#include "betting/bet_history.h"
#include "betting/bet_round.h"
#include "betting/notice_bubble.h"
#include "betting/tai_xiu/dice_bowl.h"
#include "betting/tai_xiu/stake_pad.h"
#include "betting/tai_xiu/tai_xiu_records.h"
#include "table/passing_text.h"
#include "windows/floating_game.h"

// The window of the Tai Xiu room: the player bets on the sum of three dice, big or small.
class TaiXiu : public FloatingGame {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(DiceBowl *bowl MEMBER m_bowl NOTIFY bowlChanged)
    Q_PROPERTY(StakePad *pad READ pad CONSTANT)
    Q_PROPERTY(TaiXiuRecords *records READ records CONSTANT)
    Q_PROPERTY(BetHistory *history READ history CONSTANT)
    Q_PROPERTY(QStringList stakes READ stakes NOTIFY stakesChanged)
    // On each side what the server has yet to accept, while it can; empty texts for nothing.
    Q_PROPERTY(QStringList sent READ sent NOTIFY stakesChanged)
    // What a round has brought him: a gain on the side that has won, a loss on the other.
    Q_PROPERTY(PassingText *outcome READ outcome CONSTANT)
    Q_PROPERTY(int outcomeSide MEMBER m_outcomeSide NOTIFY outcomeSideChanged)
    // He has seen that he won, and the server has yet to pay.
    Q_PROPERTY(bool awaitsGain READ awaitsGain NOTIFY awaitsGainChanged)
    Q_PROPERTY(NoticeBubble *notice MEMBER m_notice)
    Q_PROPERTY(QString balance READ balance NOTIFY balanceChanged)

public:
    explicit TaiXiu(QQuickItem *parent = nullptr);

    StakePad *pad() { return &m_pad; }
    TaiXiuRecords *records() { return &m_records; }
    BetHistory *history() { return &m_history; }
    PassingText *outcome() { return &m_outcome; }
    const BetRound &bets() const { return m_bets; }

    Q_INVOKABLE void choose(int side);
    Q_INVOKABLE void bet();

Q_SIGNALS:
    void bowlChanged();
    void stakesChanged();
    void outcomeSideChanged();
    void awaitsGainChanged();
    void balanceChanged();
    void won();

protected:
    void created() override;
    void opened() override;
    void rest() override;
    void becameHidden() override;
    bool mayClose() const override { return !isCovered(); }

private:
    template <class... Values, class Handler>
    void hear(void (TaiXiuRoom::*signal)(Values...), Handler handler);
    void followPhase();
    void dropUnsent();
    void refund(qint64 stays, int side);
    void showResult();
    void setPaid(bool isPaid);

    QStringList stakes() const;
    QStringList sent() const;
    bool awaitsGain() const;
    QString balance() const;
    void followBalance();

    DiceBowl *m_bowl = nullptr;
    StakePad m_pad;
    BetRound m_bets;
    TaiXiuRecords m_records;
    BetHistory m_history;
    NoticeBubble *m_notice = nullptr;
    qint64 m_balance = 0; // as it is shown
    std::optional<qint64> m_mostShown; // before the dice have been seen
    std::optional<int> m_result; // that the player has yet to see
    std::optional<int> m_winner; // of the last throw, also when the next round has begun
    bool m_isPaid = false; // what that throw has brought
    PassingText m_outcome;
    int m_outcomeSide = TaiXiuRoom::Tai;
};
