#pragma once

#include "core/loop_text.h"
#include "slots/machine/slot_machine.h"

// A slot that fills the screen: twenty lines over five reels, with free spins and trial play. All of
// them speak alike with the server.
class LineSlot : public SlotMachine {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Each slot has one of its own")
    Q_PROPERTY(LoopText *ticker MEMBER m_ticker)
    Q_PROPERTY(int freeSpins READ freeSpins NOTIFY stakeChanged)
    // Until free spins are played no other bet than theirs counts, and none can be chosen. Or 0.
    Q_PROPERTY(int keptBet READ keptBet NOTIFY stakeChanged)
    Q_PROPERTY(bool trial READ isTrial NOTIFY stakeChanged)
    Q_PROPERTY(int trialLevel READ trialLevel CONSTANT)
    Q_PROPERTY(bool mayChooseLines READ mayChooseLines NOTIFY stakeChanged)
    // It makes way for something that fills the screen.
    Q_PROPERTY(bool away MEMBER m_isAway NOTIFY awayChanged)

public:
    struct Commands {
        Command info;
        Command spin;
        Command freeSpins; // those that the player has left
        Command honours;
        // Free spins keep the bet with which they were won, and are played first.
        bool freeSpinsComeFirst = false;
        // Each bet is offered for chips, also the one that serves for trial play.
        bool allBetsAreReal = false;
        Honours::Neither otherWins = Honours::Neither::Nowhere;
    };
    // Of the server's bets the fourth one is offered for trial play, or none of them.
    int trialLevel() const { return m_commands.allBetsAreReal ? -1 : 3; }

    LineSlot(const SlotValues &values, const Commands &commands, const QString &music,
             QQuickItem *parent);

    // Of the play that is chosen, for chips or on trial.
    int freeSpins() const { return m_isTrial ? m_freeOnTrial : m_free.left; }
    int keptBet() const { return m_commands.freeSpinsComeFirst && m_free.left > 0 ? m_free.bet : 0; }
    bool isTrial() const { return m_isTrial; }
    bool mayChooseLines() const { return !m_isTrial && m_free.left == 0; }

    // The server's list of bets, or the whole game if the server has closed it.
    Q_INVOKABLE void openBets();
    Q_INVOKABLE void chooseBet(int level);
    Q_INVOKABLE virtual void tryOut() { chooseBet(int(levels()->amounts().size()) - 1, true); }
    // Trial play begins with the same bet, and ends with the last real one.
    Q_INVOKABLE void changeTrial();

    Q_INVOKABLE void openRecharge();
    Q_INVOKABLE void openSettings();
    Q_INVOKABLE void openChat();

Q_SIGNALS:
    void awayChanged();
    void betsOpened();

protected:
    OutMessage spinMessage(const Stake &stake) const override;
    std::optional<SpinResult> readSpin(InMessage &answer) const override;
    Stake stake() const override;
    void landed(const Stake &stake, const SpinResult &result) override;
    bool mayAutoSpin() const override { return !m_isTrial && SlotMachine::mayAutoSpin(); }

    // Free spins belong to the bet with which they were won.
    virtual void betChosen();
    void chooseBet(int level, bool isTrial);
    void setTrial(bool isTrial);

    void created() override;
    void opened() override;
    void rest() override;
    void leave() override;

private:
    struct FreeSpins {
        int left = 0;
        int bet = 0;
        QList<int> lines;
    };
    void makeRoom();
    void setFreeSpins(const FreeSpins &spins);
    bool readInfo(InMessage &reply);
    void askFreeSpins();
    QList<int> readLines(const QString &text) const;

    const Commands m_commands;
    const QString m_music;
    LoopText *m_ticker = nullptr;
    FreeSpins m_free;
    QHash<int, FreeSpins> m_known; // by their bet, until the server has told them again
    int m_landed = 0; // spins for chips, of which each may change them
    int m_freeOnTrial = 0;
    bool m_isTrial = false;
    // Chosen before trial play, which may change them. Nobody stakes a bet that he never chose.
    QList<bool> m_realLines;
    int m_realLevel = 0;
    bool m_isAway = false;
};
