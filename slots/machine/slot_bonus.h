#pragma once

#include "core/money_manager.h"
#include "engine/button.h"
#include "engine/controller.h"
#include "engine/label.h"
#include "net/answer.h"

// A game that a spin has won. The player picks one thing after the other until the server says that
// it was the last, or takes all at once before he begins. Who only looks on has it done for him.
class SlotBonus : public Controller {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Each bonus is a game of its own")
    Q_PROPERTY(Label *total MEMBER m_total)
    Q_PROPERTY(Element *choices MEMBER m_choices) // holds the buttons of what can be picked, in order
    Q_PROPERTY(QString notice MEMBER m_notice NOTIFY changed) // who picks when
    Q_PROPERTY(bool mayPick READ mayPick NOTIFY changed)
    Q_PROPERTY(bool mayTakeAll READ mayTakeAll NOTIFY changed)
    Q_PROPERTY(bool mayGiveUp MEMBER m_wasRefused NOTIFY changed)
    Q_PROPERTY(bool trial READ isTrial NOTIFY changed)
    Q_PROPERTY(QString won READ won NOTIFY changed) // until now, also while it is counted
    Q_PROPERTY(QString wonCaption READ wonCaption NOTIFY changed)
    Q_PROPERTY(int closesIn MEMBER m_closesIn NOTIFY changed) // seconds, from its end on

public:
    // What the spin had at stake, and what it has won: a multiplier, or a number of balls.
    struct Terms {
        int bet = 0;
        int size = 0;
        bool isTrial = false;
    };
    struct Values {
        Command takeAll;
        QString waiting;     // "%1" are the seconds that the player has left
        QString picking;     // for him
        QString ending;      // again with its seconds
        double quiet = 0;    // seconds before it counts down
        double patience = 15;
        double between = 1;  // picks that are made for him
        int farewell = 5;    // seconds to look at the total
        bool takesAllLater = false; // also after picks that were made for him
        QString total = QStringLiteral("TỔNG THƯỞNG"); // stands over it at the end
    };

    SlotBonus(const Values &values, QQuickItem *parent);

    // The spin awaits it.
    Routine play(Terms terms);

    bool isTrial() const { return m_terms.isTrial; }
    QString won() const;
    QString wonCaption() const { return isTrial() ? QStringLiteral("THƯỞNG THỬ") : m_values.total; }
    bool mayPick() const { return m_isAwaited; }
    bool mayTakeAll() const;
    Q_INVOKABLE void pick(int choice);
    Q_INVOKABLE void takeAll();
    // A way out when the server refuses. It pays what is left.
    Q_INVOKABLE void giveUp();

Q_SIGNALS:
    void changed();

protected:
    virtual void began() = 0;
    // What one has brought.
    struct Pick {
        qint64 won = 0;
        bool isLast = false;
        int factor = 0; // of the bet, where the server names it
    };
    virtual OutMessage pickMessage(const Terms &terms) const = 0;
    virtual std::optional<Pick> readPick(InMessage &answer) const = 0;
    // Shows it, and tells win() in time.
    virtual Routine reveal(int choice, Pick pick) = 0;
    virtual int pickForPlayer() const = 0;

    Button *buttonOf(int choice) const;
    const Terms &terms() const { return m_terms; }
    bool isLeftAlone() const { return m_picker == Picker::Game; }
    void win(qint64 amount);

    void becameVisible() override;
    void becameHidden() override;

private:
    enum class Picker { Nobody, Player, Game };
    enum Choice { GiveUp = -2, TakeAll = -1 }; // all others are picks

    OutMessage takeAllMessage() const;
    std::optional<Pick> readAll(InMessage &answer) const;
    RoutineOf<int> awaitChoice();
    Routine rock(Button *picked, double since);
    Routine sayFarewell();
    void tell(const QString &notice);
    void choose(int choice);

    const Values m_values;
    Terms m_terms;
    Label *m_total = nullptr;
    Element *m_choices = nullptr;
    QString m_notice;
    qint64 m_won = 0;
    Picker m_picker = Picker::Nobody;
    std::optional<int> m_choice;
    std::optional<HeldWin> m_held; // what a pick pays, until it is shown
    RoutineSlot m_reveal;
    bool m_isAwaited = false;
    bool m_takesAllNext = false;
    bool m_wasRefused = false;
    int m_closesIn = 0;
};
