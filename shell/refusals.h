#pragma once

#include <QString>

// What the player sees when the server has refused a request, by the server's words.
void answerRefusal(const QString &text);
