#include "engine/random.h"

#include <QRandomGenerator>

static QRandomGenerator &generator()
{
    static QRandomGenerator generator = QRandomGenerator::securelySeeded();
    return generator;
}

void seedRandom(quint32 seed)
{
    generator().seed(seed);
}

double randomUnit()
{
    return generator().generateDouble();
}

int randomBelow(int bound)
{
    return generator().bounded(bound);
}
