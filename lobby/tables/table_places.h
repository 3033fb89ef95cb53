#pragma once

#include "core/games.h"
#include "core/global_state.h"
#include "net/server_connection.h"

#include <QObject>
#include <QVariantList>
#include <QtQml/qqmlregistration.h>

// The way down to the zones of a game, and the bets that are played there, four to a zone.
class TablePlaces : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(QVariantList zones READ zones NOTIFY zonesChanged)
    Q_PROPERTY(bool hasOpenBet READ hasOpenBet NOTIFY zonesChanged)
    Q_PROPERTY(QVariantMap suggestion READ suggestion NOTIFY suggestionChanged)
    Q_PROPERTY(QString wayToGold READ wayToGold NOTIFY suggestionChanged)
    Q_PROPERTY(bool hasFailed MEMBER m_hasFailed NOTIFY failedChanged)

public:
    static constexpr int LevelsOfZone = 4;

    explicit TablePlaces(QObject *list);

    // Whoever opens a list says it, or moves the player before it begins.
    static inline Origin origin = Origin::Table;
    // Therefore the server has put him out of his table; for the next list.
    static inline bool wasTooDear = false;

    // Goes to a zone from there, and asks for the bets.
    void getBetAmtList();
    // The same from the top: the server may think that he is somewhere else.
    Q_INVOKABLE void beginAnew();
    // Up to the lobby, from a zone or from a table in it.
    static void leave(bool isAtTable);
    static OutMessage move(Command command, const QString &place);

    bool hasFailed() const { return m_hasFailed; }
    const QList<qint32> &betAmounts() const { return m_betAmounts; }
    // For his chips; the lowest one if he is short of them.
    int suggestedLevel() const;
    bool isOpen(int level) const { return m_isOpen.value(level); }
    bool isTooHigh(int level) const { return GlobalState::chipBalance < chipsFor(level); }
    // What he should have for a bet; which ones are open is up to the server.
    qint64 chipsFor(int level) const;
    bool hasOpenBet() const { return m_isOpen.contains(true); }
    // Once, when it is known for which bets he still has enough, or nobody can say it.
    bool takeNewsOfTooDearTable();

Q_SIGNALS:
    void zonesChanged();
    void suggestionChanged();
    void failedChanged();

private:
    void goOn();
    void askBets(ServerConnection::How how = ServerConnection::Openly);
    void setFailed(bool failed);
    int offeredLevel() const;
    QVariantMap bet(int level) const;
    QVariantList zones() const;
    QVariantMap suggestion() const;
    QString wayToGold() const; // empty while a bet is open to him

    bool m_wasTooDear = std::exchange(wasTooDear, false);
    QStringList m_way; // the places that are still ahead
    bool m_hasFailed = false;
    QList<qint32> m_betAmounts;
    QList<bool> m_isOpen;
};
