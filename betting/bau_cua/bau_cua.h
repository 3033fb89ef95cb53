#pragma once

#include "betting/bau_cua/bau_cua_records.h"
#include "betting/bau_cua/bau_cua_room.h"
#include "betting/bau_cua/picture_dice.h"
#include "betting/bet_history.h"
#include "betting/bet_round.h"
#include "betting/notice_bubble.h"
#include "engine/input_field.h"
#include "engine/scroll_list.h"
#include "windows/floating_game.h"

// The window of Bau Cua: the player lays chips on six pictures, confirms them, and wins on those that
// the dice show. He stays in the room while the window is closed.
class BauCua : public FloatingGame {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(BauCuaRoom *room READ room CONSTANT)
    Q_PROPERTY(BauCuaRecords *records READ records CONSTANT)
    Q_PROPERTY(BetHistory *history READ history CONSTANT)
    Q_PROPERTY(PictureDice *dice MEMBER m_dice NOTIFY diceChanged)
    Q_PROPERTY(NoticeBubble *notice MEMBER m_notice)
    Q_PROPERTY(InputField *otherChip MEMBER m_otherChip)
    Q_PROPERTY(ScrollList *strip MEMBER m_strip)
    Q_PROPERTY(QStringList stakes READ stakes NOTIFY stakesChanged)
    // Pictures with chips on them that the player has yet to confirm.
    Q_PROPERTY(QList<int> laidOut READ laidOut NOTIFY stakesChanged)
    // Those with chips that the server has accepted, and with some that it hasn't yet.
    Q_PROPERTY(QList<int> accepted READ accepted NOTIFY stakesChanged)
    Q_PROPERTY(QList<int> pending READ pending NOTIFY stakesChanged)
    Q_PROPERTY(bool sending READ isSending NOTIFY stakesChanged)
    Q_PROPERTY(bool canRepeat READ canRepeat NOTIFY stakesChanged)
    Q_PROPERTY(bool canDouble READ canDouble NOTIFY stakesChanged)
    Q_PROPERTY(int chip READ chip NOTIFY chipChanged) // what a tap lays down

public:
    explicit BauCua(QQuickItem *parent = nullptr);

    BauCuaRoom *room() { return &m_room; }
    BauCuaRecords *records() { return &m_records; }
    BetHistory *history() { return &m_history; }
    const BetRound &bets() const { return m_bets; }
    int chip() const { return m_chip; }

    Q_INVOKABLE void chooseChip(int chip);
    // A text that is no amount leaves the chip as it was.
    Q_INVOKABLE void takeOtherChip();
    Q_INVOKABLE void clearOtherChip() { chooseChip(0); }

    Q_INVOKABLE void lay(int face);
    Q_INVOKABLE void repeatLast();
    Q_INVOKABLE void doubleLast();
    Q_INVOKABLE void takeBack();
    Q_INVOKABLE void confirm();

Q_SIGNALS:
    void diceChanged();
    void stakesChanged();
    void chipChanged();

protected:
    void created() override;

private:
    void begin();
    void layOut(const BetRound::Stakes &stakes);
    void endBet(bool isAccepted);
    Routine dropLaidOut();

    bool hasAccepted() const;
    bool isSending() const { return m_bets.isSending(); }
    bool canRepeat() const { return canDouble() && m_laid.isEmpty(); }
    bool canDouble() const
    {
        const bool keepsLaidOut = m_laid.isEmpty() || m_laid == m_last; // or it would throw chips away
        return !isSending() && !hasAccepted() && !m_last.isEmpty() && keepsLaidOut;
    }
    QStringList stakes() const;
    QList<int> laidOut() const { return m_laid.keys(); }
    QList<int> accepted() const { return m_bets.stakes().keys(); }
    QList<int> pending() const { return m_sent.keys() + m_laid.keys(); }

    BauCuaRoom m_room;
    BauCuaRecords m_records;
    BetHistory m_history;
    PictureDice *m_dice = nullptr;
    NoticeBubble *m_notice = nullptr;
    InputField *m_otherChip = nullptr;
    ScrollList *m_strip = nullptr;

    BetRound m_bets;         // what the server has accepted
    BetRound::Stakes m_sent; // on its way; empty when its round has ended
    BetRound::Stakes m_laid;
    BetRound::Stakes m_last; // all of the last round in which he has bet
    RoutineSlot m_closing;
    int m_chip = 1000;
    bool m_hasHint = false;
};
