#pragma once

#include "betting/bau_cua/bau_cua_news.h"
#include "core/round_clock.h"
#include "net/command.h"

// The one room of Bau Cua, in which round follows round for all players, as the server tells it.
class BauCuaRoom : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The game has it")
    Q_PROPERTY(Phase phase READ phase NOTIFY changed)
    Q_PROPERTY(QString caption READ caption NOTIFY changed)
    Q_PROPERTY(QString number MEMBER m_number NOTIFY changed)
    Q_PROPERTY(QString countdown READ countdown NOTIFY ticked)
    Q_PROPERTY(int secondsLeft READ secondsLeft NOTIFY ticked)
    Q_PROPERTY(QStringList pots READ pots NOTIFY potsChanged)
    Q_PROPERTY(QStringList prizes READ prizes NOTIFY prizesChanged) // empty texts where none is paid
    Q_PROPERTY(bool endsUnseen MEMBER m_endsUnseen NOTIFY changed) // its dice were told before he came
    // Past rounds, the newest first, each by the faces of its three dice.
    Q_PROPERTY(QVariantList results READ results NOTIFY resultsChanged)

public:
    enum Phase { Waiting, Prepare, Bet, Shake, Result };
    Q_ENUM(Phase)
    enum Face { Gourd, Shrimp, Crab, Fish, Rooster, Deer };
    Q_ENUM(Face)
    static constexpr int Faces = BauCuaNews::Faces;
    static constexpr int Unknown = BauCuaNews::Unknown;
    using Amounts = BauCuaNews::Amounts;
    using Dice = BauCuaNews::Dice;

    BauCuaRoom();

    // Does nothing for who has been let in already. He stays until the connection is lost.
    void enter();
    // What the player has staked; for who comes in also how the round stands.
    void ask();
    Phase phase() const { return m_phase; }
    int secondsLeft() const { return m_clock.left(); }
    const QList<Dice> &thrown() const { return m_thrown; } // the oldest first
    // What the player has staked or won: in thousands, unless that would round it.
    static QString amountText(qint64 amount);

Q_SIGNALS:
    void changed();
    void ticked();
    void potsChanged();
    void prizesChanged();
    void resultsChanged();

    void entered();
    // What lies on each picture of the player's.
    void staked(const BauCuaRoom::Amounts &stakes);
    void prepared();
    void betsOpened();
    void betsClosed();
    void diceShown(const BauCuaRoom::Dice &dice);
    void left();

private:
    QString caption() const;
    QString countdown() const;
    QStringList pots() const;
    QStringList prizes() const;
    QVariantList results() const;

    void leave();
    void hear(Command command, void (BauCuaRoom::*handler)(InMessage &));
    void onEntered(InMessage &reply);
    void showRound(const BauCuaNews::Entry &entry);
    void onPrepare(InMessage &push);
    void onPots(InMessage &push);
    void onStart(InMessage &push);
    void onCompleted(InMessage &push);
    void onResult(InMessage &push);
    void onDivide(InMessage &push);
    void onOver(InMessage &push);
    void begin(Phase phase, int seconds);
    void startClock(int seconds);
    void setPots(const Amounts &pots);
    void setPrizes(const Amounts &prizes);

    bool m_isIn = false;
    Phase m_phase = Waiting;
    QString m_number;
    RoundClock m_clock;
    Amounts m_pots{};
    Amounts m_prizes{};
    QList<Dice> m_thrown;
    bool m_isThrown = false; // in this round
    bool m_endsUnseen = false;
};
