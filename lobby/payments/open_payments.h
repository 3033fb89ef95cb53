#pragma once

#include <QObject>
#include <QSet>

// Payments of which the player doesn't know yet what came of them. Each is noted on the device when it goes
// out, so that he hears of it also if the game has ended meanwhile, and before he pays twice. The shell has
// them: with it end the warnings that name them, and all that were under way.
class OpenPayments : public QObject {
    Q_OBJECT

public:
    using QObject::QObject;

    // The number that it has from now on. No code of a card or a gift belongs in its purpose.
    qint64 begin(const QString &purpose, QStringView whereToLook);
    // Answered in time, or its outcome stays open: he hears that now, or when he is back in the lobby, for at
    // a table it would cover his cards.
    void end(const QSet<qint64> &numbers, bool isAnswered);
    // The player who has come to the lobby. What a warning names is over when he has closed that.
    void tell();

private:
    QSet<qint64> m_untold; // under way, or in a warning that he hasn't closed
};
