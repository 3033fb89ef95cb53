#pragma once

#include "engine/controller.h"
#include "engine/tween.h"
#include "table/chip_pile.h"
#include "table/felt.h"
#include "table/seat_player.h"

// A place at the table and all that is shown of its player: who he is, his turn, his cards, what
// he says and how the match ended for him. It belongs to one slot of the server, and stands at
// one of the spots of the table: the player's own is the first.
class Seat : public Controller {
    Q_OBJECT
    QML_NAMED_ELEMENT(SeatElement)
    Q_PROPERTY(Picture *avatar MEMBER m_avatar)
    Q_PROPERTY(Label *name MEMBER m_name)
    Q_PROPERTY(Label *balance MEMBER m_balance)
    Q_PROPERTY(Label *amount MEMBER m_amount)
    Q_PROPERTY(Element *stack MEMBER m_stack)
    Q_PROPERTY(Element *openCards MEMBER m_openCards) // where they begin
    Q_PROPERTY(Element *purse MEMBER m_purse) // coins come from there and land there

    Q_PROPERTY(int spot READ spot NOTIFY spotChanged)
    Q_PROPERTY(QPointF home MEMBER m_home) // where that spot is
    // The way from one open card to the next, and from the first to the last at most.
    Q_PROPERTY(QPointF fan MEMBER m_fan NOTIFY fanChanged)
    Q_PROPERTY(double room MEMBER m_room)
    Q_PROPERTY(double below MEMBER m_below) // down to the second row of a long hand; 0: always one row
    Q_PROPERTY(double cardSize MEMBER m_cardSize NOTIFY fanChanged)
    Q_PROPERTY(ChipPile *bet MEMBER m_bet)
    Q_PROPERTY(Amounts amounts MEMBER m_amounts)
    // The server says which picture a player wears; else his id does.
    Q_PROPERTY(bool hasNumberedAvatars MEMBER m_hasNumberedAvatars)
    Q_PROPERTY(bool taken READ isTaken NOTIFY changed)
    Q_PROPERTY(bool kept READ isKept NOTIFY changed)
    Q_PROPERTY(bool free MEMBER m_isFree NOTIFY changed)
    Q_PROPERTY(bool owner READ isOwner NOTIFY changed)
    Q_PROPERTY(int cards READ cards NOTIFY cardsChanged)
    Q_PROPERTY(QString result READ result NOTIFY changed)
    Q_PROPERTY(bool won READ hasWon NOTIFY changed)
    Q_PROPERTY(QString wholeAmount MEMBER m_wholeAmount NOTIFY changed) // to which it counts up
    Q_PROPERTY(QString worth READ worth NOTIFY changed)
    Q_PROPERTY(QRectF hand MEMBER m_handArea NOTIFY changed) // on the table
    Q_PROPERTY(QString marker MEMBER m_marker NOTIFY changed)
    Q_PROPERTY(QString note READ note NOTIFY changed)
    Q_PROPERTY(int luck READ luck NOTIFY changed)
    Q_PROPERTY(QString said MEMBER m_said NOTIFY changed)
    Q_PROPERTY(QString emoticon MEMBER m_emoticon NOTIFY changed)
    Q_PROPERTY(bool inTurn READ isInTurn NOTIFY turnChanged)
    Q_PROPERTY(bool ready READ isReady NOTIFY turnChanged)
    Q_PROPERTY(double turnLeft READ turnLeft NOTIFY turnChanged) // from 1 to 0
    Q_PROPERTY(int secondsLeft READ secondsLeft NOTIFY turnChanged)

public:
    using Controller::Controller;

    // How name and balance are told: in short but on the player's own seat, in full, or in full and
    // without separators.
    enum Amounts { Short, Full, Plain };
    Q_ENUM(Amounts)

    int spot() const { return m_spot; }
    QPointF home() const { return m_home; }
    // At once, or out of sight.
    void standAt(int spot, bool fades);
    // Past the places that lie on his way, the last of which is his.
    void glideTo(int spot, QList<QPointF> way);
    // At once, if he is on his way.
    void arrive() { m_glide.complete(); }
    // The player sits here himself; another one's may stand at the first spot if he watches.
    void setOwn(bool isOwn) { m_isOwn = isOwn; }

    bool isTaken() const { return m_player.slotId >= 0; }
    const SeatPlayer &player() const { return m_player; }
    // Also when he has left a match that has told of him, until its end.
    bool isKept() const { return isTaken() || m_isToldOf; }
    void sitDown(const SeatPlayer &player);
    // Somebody can sit down here.
    void setFree(bool isFree);
    void leave();
    void setBalance(qint64 chip, qint64 man);
    bool isOwner() const { return m_player.isOwner; }
    void setOwner(bool isOwner);

    // Without a length he has all the time he likes.
    void startTurn(int length, int elapsed);
    void endTurn();
    bool isInTurn() const { return m_isInTurn; }
    // In a turn that all share he has done what he had to; others are waited for.
    void setReady(bool isReady);
    bool isReady() const { return m_isReady; }
    double turnLeft() const;
    int secondsLeft() const;
    // Since his time has run out; 0 before that.
    double secondsOver() const;

    // Face down beside the player; without any a number is no stack.
    static constexpr int NoStack = -1;
    int cards() const { return m_cards; }
    void setCards(int count);
    Element *stack() const { return m_stack; }
    const Picture *avatar() const { return m_avatar; }
    const Element *purse() const { return m_purse; }
    ChipPile *bet() const { return m_bet; }
    // Face up, in place of the stack.
    void showCards(const QList<Card *> &cards, double seconds);
    const QList<Card *> &openHand() const { return m_openHand; }
    // What a hand is worth stands on it, where it will lie.
    void showWorth(const QString &text, const QList<Card *> &hand);
    // No card is left, and that tells something: it stands where the first would lie.
    void showWorthOfNone(const QString &text);
    QString worth() const { return m_worth; }
    // They are no longer on the table, and nothing is told of them.
    void loseCards();

    void showResult(const QString &text, bool won);
    // Counts up to it, unless he has no time for that.
    void showAmount(qint64 amount, const std::function<QString(qint64)> &asText, bool atOnce = false);
    // The winner's plate looks like those of others, and shows his Gold again.
    void calmDown();
    QString result() const { return m_result; }
    bool hasWon() const { return m_won; }
    // Until then it shows how the match ended, also for a player who has left.
    void endMatch();

    // What he has done: good luck is above 0, bad luck below. It stays until the next one or the end of
    // the match, or as long as it is given.
    void showNote(const QString &text, int luck = 0, double seconds = 0);
    QString note() const { return m_note; }
    // A role for this match, such as that of the dealer, by a letter or two.
    void setMarker(const QString &marker);
    int luck() const { return m_luck; }

    void say(const QString &text);
    void showEmoticon(const QString &picture);

Q_SIGNALS:
    void changed();
    void spotChanged();
    void fanChanged();
    void cardsChanged();
    void turnChanged();

private:
    void showBalance();
    void setSpot(int spot);
    Routine drainRing();

    Picture *m_avatar = nullptr;
    Label *m_name = nullptr;
    Label *m_balance = nullptr;
    Label *m_amount = nullptr;
    Element *m_stack = nullptr;
    Element *m_openCards = nullptr;
    Element *m_purse = nullptr;

    int m_spot = 0;
    bool m_isOwn = false;
    QPointF m_home;
    Tween m_glide;
    QPointF m_fan;
    double m_room = 0;
    double m_below = 0;
    double m_cardSize = LyingSize;
    ChipPile *m_bet = nullptr;
    Amounts m_amounts = Short;
    bool m_hasNumberedAvatars = false;
    SeatPlayer m_player;
    bool m_isInTurn = false;
    bool m_isReady = false;
    double m_turnLength = 0;
    double m_turnEnd = 0; // on the clock that goes on while the device sleeps
    RoutineSlot m_turn;
    int m_cards = NoStack;
    bool m_isFree = true;
    bool m_isToldOf = false; // by a note or his result
    QString m_result;
    bool m_won = false;
    QString m_wholeAmount;
    bool m_hasLost = false; // his cards lie in the shade
    QList<Card *> m_openHand;
    QString m_worth;
    QRectF m_handArea;
    QString m_marker;
    QString m_note;
    int m_luck = 0;
    RoutineSlot m_noteEnd;
    QString m_said;
    QString m_emoticon;
    RoutineSlot m_bubble;
};
