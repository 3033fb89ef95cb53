#pragma once

#include "core/list_request.h"

#include <array>

// What the server tells of past rounds of Tai Xiu: the dice of the last hundred, and one of them
// that the player taps on the road.
class TaiXiuRecords : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The game has them")
    // The newest round first; each is its sum and its three dice.
    Q_PROPERTY(QVariantList rounds MEMBER m_rounds NOTIFY changed)
    Q_PROPERTY(ListRequest *roundsRequest READ roundsRequest CONSTANT)
    Q_PROPERTY(QString newest MEMBER m_newest NOTIFY changed)
    Q_PROPERTY(QString newestSide MEMBER m_newestSide NOTIFY changed)
    Q_PROPERTY(QString newestDice MEMBER m_newestDice NOTIFY changed)
    // The one that he has tapped.
    Q_PROPERTY(bool showsMatch MEMBER m_showsMatch NOTIFY changed)
    Q_PROPERTY(ListRequest *matchRequest READ matchRequest CONSTANT)
    Q_PROPERTY(QString match MEMBER m_match NOTIFY changed) // its number; empty until it is known
    Q_PROPERTY(QList<int> matchDice MEMBER m_matchDice NOTIFY changed)
    Q_PROPERTY(QString matchResult MEMBER m_matchResult NOTIFY changed)

public:
    TaiXiuRecords();

    Q_INVOKABLE void askRounds();
    // By its place from the newest one, which is 0.
    Q_INVOKABLE void openMatch(int fromNewest);
    Q_INVOKABLE void closeMatch();

Q_SIGNALS:
    void changed();

private:
    struct Round {
        int number = 0;
        std::array<int, 3> dice{};
        int sum = 0;
    };
    static QList<Round> readRounds(InMessage &reply); // the oldest first
    void showRounds(const QList<Round> &rounds);
    void showMatch(const Round &round);
    ListRequest *roundsRequest() { return &m_roundsRequest; }
    ListRequest *matchRequest() { return &m_matchRequest; }

    int m_ended = 0; // rounds, as long as the game runs
    ListRequest m_roundsRequest{this};
    QVariantList m_rounds;
    QString m_newest;
    QString m_newestSide;
    QString m_newestDice;
    ListRequest m_matchRequest{this};
    bool m_showsMatch = false;
    QString m_match;
    QList<int> m_matchDice;
    QString m_matchResult;
};
