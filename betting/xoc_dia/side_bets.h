#pragma once

#include "engine/controller.h"
#include "engine/slider.h"
#include "net/server_connection.h"
#include "table/seats.h"

// Bets between two players on the even or the odd door, beside those against the dealer. One offers
// it to another; the server settles it.
class SideBets : public Controller {
    Q_OBJECT
    QML_NAMED_ELEMENT(SideBetsElement)
    Q_PROPERTY(Seats *seats MEMBER m_seats)
    Q_PROPERTY(Slider *slider MEMBER m_slider) // in units
    Q_PROPERTY(QList<int> rivals READ rivals NOTIFY changed) // spots of those whom he can challenge
    Q_PROPERTY(QString rival READ rival NOTIFY changed)       // whom he is about to
    Q_PROPERTY(QString offer MEMBER m_offer NOTIFY changed) // that he has got
    Q_PROPERTY(QString challenger READ challenger NOTIFY changed) // whose offer it is
    Q_PROPERTY(QString sideLeft READ sideLeft NOTIFY changed) // for him, if he takes it
    // How he stands with other players in this round, each as the spot and a text.
    Q_PROPERTY(QVariantList agreements READ agreements NOTIFY changed)

public:
    using Controller::Controller;

    void open(qint64 unit);
    void close();
    void endRound();

    Q_INVOKABLE void choose(int spot);
    Q_INVOKABLE void giveUp() { choose(-1); }
    Q_INVOKABLE void send(int door);
    Q_INVOKABLE void answer(bool accepts);
    Q_INVOKABLE QString amountText(int units) const;
    QVariantList agreements() const;

Q_SIGNALS:
    void changed();
    void unanswered(); // what he has asked of another

protected:
    void created() override;

private:
    struct Bet {
        Seat *seat = nullptr; // of the other player
        int units = 0;
        int door = 0;
    };
    struct News {
        int type = 0;
        int slot = 0;
        int units = 0;
        int door = 0;
    };
    static std::optional<News> read(InMessage &push);
    void hear(const News &news);
    void agree(Seat *seat, const QString &text);

    void forgetWhoLeft();
    QList<int> rivals() const;
    QString rival() const
    {
        return m_rivals.contains(m_rival) ? m_rival->player().nickName : QString();
    }
    QString challenger() const { return m_offered.seat ? m_offered.seat->player().nickName : QString(); }
    QString sideLeft() const { return nameOf(1 - m_offered.door); }
    static QString nameOf(int door);
    QString textOf(const Bet &bet, const QString &between) const;
    void request(int type, const Bet &bet, const std::function<void()> &onAccepted);

    Seats *m_seats = nullptr;
    Slider *m_slider = nullptr;
    qint64 m_unit = 0;
    QList<Seat *> m_rivals;
    QList<Seat *> m_asked; // of whom the server has yet to answer
    Seat *m_rival = nullptr;
    QString m_offer;
    Bet m_offered;
    double m_offeredSince = 0;
    std::unique_ptr<QObject> m_round = std::make_unique<QObject>(); // its requests end with it
    std::map<const Seat *, QStringList> m_agreements;
};
