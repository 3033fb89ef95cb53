#pragma once

#include <QtGlobal>

// Chance in the client: what is drawn for looks only. Tests choose the row by a seed.
void seedRandom(quint32 seed);
double randomUnit();           // from 0 up to but not including 1
int randomBelow(int bound);    // from 0 up to but not including the bound
