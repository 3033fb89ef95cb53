#pragma once

#include "betting/bet_round.h"
#include "engine/controller.h"
#include "table/chip_flights.h"
#include "table/seat.h"

// The six doors. Every chip that lies there remembers whose it is; the sums count all that was bet,
// however few chips are drawn for it. The player's own chips lie there at once, paler until all players
// are told of them.
class BetDoors : public Controller {
    Q_OBJECT
    QML_NAMED_ELEMENT(BetDoorsElement)
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")
    Q_PROPERTY(ChipFlights *chips MEMBER m_chips)
    Q_PROPERTY(QStringList totals READ totals NOTIFY sumsChanged) // by door, empty for none
    Q_PROPERTY(QStringList own READ own NOTIFY sumsChanged)
    Q_PROPERTY(int mainWinner READ mainWinner NOTIFY changed)
    Q_PROPERTY(int sideWinner READ sideWinner NOTIFY changed)
    Q_PROPERTY(int sold READ sold NOTIFY changed)
    Q_PROPERTY(QString soldSum READ soldSum NOTIFY sumsChanged) // that its buyer answers for

public:
    // The server's numbers.
    enum class Door { Even, Odd, AllRed, AllWhite, ThreeRed, ThreeWhite };
    Q_ENUM(Door)
    static constexpr int Count = 6;
    static constexpr int None = -1;
    BOUND_LIST(Element, Door, landings)

    using Controller::Controller;

    static constexpr std::array Units{1, 5, 10, 20}; // that a chip is worth
    // The largest chips first, by their positions in that list.
    static QList<int> chipsFor(qint64 amount, qint64 unit);

    struct Bet {
        qint64 amount;
        int door;
    };
    // "5000-0;1000-2". What can't be a bet is left out.
    static QList<Bet> readBets(const QString &text);

    void bet(const Seat *seat, bool isOwn, const Bet &bet, qint64 unit);
    // So much of his will lie there, with what he has just bet.
    void expect(const Seat *own, const BetRound::Stakes &stakes, qint64 unit);
    void takeBack(const Seat *seat, bool isOwn, const Bet &bet);
    // The two beside it are given back.
    QList<int> sell(int door);
    void clear();
    // Nothing lies there any more; chips that are on their way go on.
    void endRound();

    // Who stands behind the doors, as it was when the coins fell.
    struct Settlement {
        QList<int> winners; // the main door first
        int sold = None;
        const Seat *buyer = nullptr;
        const Seat *dealer = nullptr;
    };
    void settle(const Settlement &how);

    int sold() const { return m_sold; }
    qint64 ownOn(int door) const { return m_own[size_t(door)]; }

Q_SIGNALS:
    void changed();
    void sumsChanged();
    void picked(int door);

private:
    struct Chip {
        Picture *picture;
        const Seat *owner;
    };
    using Sums = std::array<qint64, Count>;
    static QStringList texts(const Sums &sums);
    QStringList totals() const { return texts(m_totals); }
    QStringList own() const { return texts(m_own); }
    QString soldSum() const;
    int mainWinner() const { return m_winners.value(0, None); }
    int sideWinner() const { return m_winners.value(1, None); }

    struct SentBet {
        qint64 amount;
        QList<Chip> chips;
    };
    Chip lay(int door, const QString &face, const Seat *from, const Seat *owner);
    QList<Chip> lay(const Seat *seat, const Bet &bet, qint64 unit);
    Routine showSent(const Seat *own, BetRound::Stakes expected, qint64 unit);
    // To one seat, or each to its owner.
    void send(const QList<Chip> &chips, const Seat *to, double seconds);
    QList<Chip> take(int door) { return std::exchange(m_lying[size_t(door)], {}); }
    QList<Chip> pay(int door, const Seat *from);
    Routine run(Settlement how);
    Routine settleSoldDoor(Settlement how);

    ChipFlights *m_chips = nullptr;
    std::array<QList<Chip>, Count> m_lying;
    std::array<QList<SentBet>, Count> m_sent;
    Sums m_totals{};
    Sums m_own{};
    QList<int> m_winners;
    int m_sold = None;
    RoutineSlot m_settling;
    RoutineSlot m_expecting;
};
