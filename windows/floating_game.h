#pragma once

#include "engine/controller.h"
#include "net/answer.h"

// A small game in a window of its own, which floats over whatever else the player does. Its window
// is loaded once and then shown and hidden. What belongs to a round is one routine: it ends with the
// window, and no late answer or step of it reaches the next round.
class FloatingGame : public Controller {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Each game has one of its own")
    Q_PROPERTY(QString code READ code CONSTANT)
    Q_PROPERTY(QString title MEMBER m_title NOTIFY titleChanged)
    Q_PROPERTY(bool playing READ isPlaying NOTIFY playingChanged)
    Q_PROPERTY(bool autoSpin READ isAutoSpin NOTIFY autoSpinChanged)
    Q_PROPERTY(bool ending MEMBER m_isEnding NOTIFY playingChanged) // auto-play, and its button rests
    Q_PROPERTY(bool refused MEMBER m_isRefused NOTIFY refusedChanged) // what it can't do without
    Q_PROPERTY(bool mayLeave READ mayLeave NOTIFY playingChanged)
    Q_PROPERTY(bool covered READ isCovered NOTIFY coveredChanged) // by a page, or by a game within it

public:
    explicit FloatingGame(const QString &code, QQuickItem *parent = nullptr);

    const QString &code() const { return m_code; }
    const QString &title() const { return m_title; }
    // A round is under way, and its controls wait.
    bool isPlaying() const { return m_isPlaying; }
    // One round follows the other, in the games that can.
    bool isAutoSpin() const { return m_isAutoSpin; }
    // For what the server has refused.
    Q_INVOKABLE void askAgain() { opened(); }
    // Unless a round holds the player.
    Q_INVOKABLE void close();
    bool mayLeave() const { return mayClose() || m_isClosedByServer; }
    bool isCovered() const { return m_covers > 0; }
    // What lies in a game begins or ceases to cover it.
    static void cover(QQuickItem *inGame, bool begins);
    // What a play has brought, or nothing if the server has refused it.
    template <class Reader>
    static RoutineOf<std::invoke_result_t<Reader, InMessage &>> outcomeOf(OutMessage play, Reader read)
    {
        std::optional<InMessage> answer = co_await answerTo(play);
        if (!answer)
            co_return std::nullopt;
        const auto outcome = read(*answer);
        if (!outcome)
            tellUnread();
        co_return outcome;
    }
    // The same, and his tap is seen at once: one step of a motion follows the other until it is known.
    template <class Reader, class Step>
    static RoutineOf<std::invoke_result_t<Reader, InMessage &>> outcomeOf(OutMessage play, Reader read, Step step)
    {
        QObject asker; // who is stopped asks no more
        std::invoke_result_t<Reader, InMessage &> outcome;
        const RoutineHandle question = startRoutine(&asker, keepOutcome(play, read, &outcome));
        while (question.isRunning())
            co_await step();
        co_return outcome;
    }
    // The outcome of a play can't be read. The server has paid it all the same: the player's balance
    // is asked for.
    static void tellUnread();

Q_SIGNALS:
    void titleChanged();
    void playingChanged();
    void autoSpinChanged();
    void refusedChanged();
    void coveredChanged();

protected:
    // Each time the window is shown, with nothing left of an earlier round.
    virtual void opened() {}
    virtual bool mayClose() const { return !m_isPlaying; }
    // The player wanted to close it, and it may not. He can soon, if nothing goes on by itself.
    virtual void stayOpen() { setAutoSpin(false); }
    virtual void leave();
    // The server has put the player out of this game; he may leave at once.
    virtual void closedByServer() {}
    bool isClosedByServer() const { return m_isClosedByServer; }
    // Ends whatever moves or shows a result, so that the game stands as before a round.
    virtual void rest() {}

    // One at a time; while one is under way another is dropped.
    void play(Routine round);
    // Off, it goes no further than this round. Who taps on until he sees that it has ended means no other one.
    void setAutoSpin(bool isOn);

    // Instead of vanishing.
    void shrinkWhenClosed(double seconds) { m_shrinkSeconds = seconds; }

    // What the window can't do without. An answer that can't be read is none.
    void ask(const OutMessage &question, const std::function<bool(InMessage &)> &read);
    // The same once in a run. If it can't be had, the next opening asks again.
    void askOnce(const OutMessage &question, const std::function<bool(InMessage &)> &read);

    void setRefused(bool isRefused);

    void becameVisible() override;
    void becameHidden() override;

private:
    template <class Reader, class Outcome>
    static Routine keepOutcome(OutMessage play, Reader read, Outcome *outcome)
    {
        *outcome = co_await outcomeOf(play, read);
    }
    Routine follow(Routine round);
    void setPlaying(bool isPlaying);

    const QString m_code;
    QString m_title;
    double m_shrinkSeconds = 0;
    bool m_isPlaying = false;
    bool m_isAutoSpin = false;
    bool m_isEnding = false;
    bool m_isClosedByServer = false;
    bool m_isAsked = false; // what is asked once
    bool m_isRefused = false;
    int m_covers = 0;
    RoutineSlot m_round;
};
