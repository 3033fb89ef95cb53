#pragma once

#include <QList>
#include <QString>

#include <optional>

// A match that goes on without the player, since the connection was lost or he was dealt in on his way out.
// The list of its game offers the way back, and his next log-in leads there.
struct LostMatch {
    qint64 playerId = 0;
    QString game;
    int zone = 0;
    int table = 0;
    QString password;
    qint64 bet = 0;
    int betLevel = 0;
    int maxBet = 0;
    int tablePlaces = 0;
    QList<int> cards; // as he had arranged them
    bool isPutOff = false; // until he looks for a table of its game

    QString path() const;
    // He is at its table, which has to know what is known here.
    void choose() const;
};

inline std::optional<LostMatch> lostMatch; // until he sees a table, or its own has refused him
const LostMatch *lostMatchIn(const QString &game);
// While its table is still open.
void noteLostMatch();
// He goes elsewhere first.
void putOffLostMatch();
// He sees a table. True if it is that of his match.
bool endLostMatch();
