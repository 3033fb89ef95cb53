#pragma once

#include "practice/accounts.h"

// Gives cards of mobile networks for chips. A request is carried out after a while; until then its
// player can take it back, and gets his chips back.
class CashOut : public QObject {
public:
    struct Network {
        QString code;
        QString name;
    };
    struct Offer {
        qint32 faceValue;
        qint32 price;
    };

    // Until a request is carried out.
    static constexpr double Seconds = 60;

    explicit CashOut(PracticeServer *server);

    QList<Network> networks;
    QList<Offer> offers;

    // What players have paid and not got back.
    qint64 chips() const;

private:
    enum class State { Waiting, Done, Cancelled };
    struct Request {
        int id;
        qint64 player;
        QString title;
        qint32 price;
        qint64 time;
        State state = State::Waiting;
        QString card = {}; // its code, once it has been given
    };

    static QString inWords(State state);
    void tellOffers(Session &session);
    void exchange(Session &session, InMessage &request);
    void carryOut(int id);
    void cancel(Session &session, InMessage &request);
    void tellRequests(Session &session);
    void tellAllRequests(Session &session);
    void tellPolicy(Session &session);
    Request *find(int id);

    PracticeServer *m_server;
    QList<Request> m_requests; // the newest first
};
