#pragma once

#include "net/command.h"

#include <QString>

// What the player sees when the server has refused a request, by the server's words.
void answerRefusal(Command command, const QString &text);

// That he has too little for a table, whether he comes to it or is put out.
bool isForLackOfGold(const QString &reason);

// At a table in its line for remarks, where it covers no cards.
void tellAside(const QString &text);

// The server has said nothing to a request. The player hears it where he has asked, and what may have moved
// his Gold everywhere.
void answerSilence(Command command, const QObject *asker);
