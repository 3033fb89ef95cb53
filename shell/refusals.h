#pragma once

#include "net/command.h"

#include <QString>

// What the player sees when the server has refused a request, by the server's words.
void answerRefusal(Command command, const QString &text);

// The server has said nothing to a request, and the player may be waiting for it.
void answerSilence(Command command);
