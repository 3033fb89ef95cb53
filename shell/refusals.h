#pragma once

#include "net/command.h"

#include <QString>

// What the player sees when the server has refused a request, by the server's words.
void answerRefusal(Command command, const QString &text);
