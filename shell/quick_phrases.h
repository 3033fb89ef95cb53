#pragma once

#include <QStringList>

// What players of a game like to say at its table; other games have nothing ready.
QStringList quickPhrases(const QString &gameCode);
