#include "slots/egypt/curtain_cells.h"

#include "engine/random.h"
#include "engine/tween.h"

using namespace Qt::StringLiterals;

void CurtainCells::created()
{
    for (QQuickItem *child : childItems()) {
        if (auto *picture = qobject_cast<Picture *>(child))
            m_pictures << picture;
    }
    m_curtain->setPlace({0, m_curtain->height()});
    shuffle();
}

// Neighbours differ.
void CurtainCells::shuffle()
{
    QList<int> symbols;
    int last = 1;
    while (symbols.size() < m_pictures.size()) {
        last = 1 + (last + randomBelow(m_symbols - 1)) % m_symbols;
        symbols << last;
    }
    show(symbols);
}

void CurtainCells::show(const QList<int> &symbols)
{
    for (int number = 0; number < m_pictures.size(); ++number)
        m_pictures[number]->setSource(face(symbols[number]));
}

void CurtainCells::moveCurtain(bool isClosed, double seconds)
{
    if (m_isClosed == isClosed)
        return;
    m_isClosed = isClosed;
    moveTo(m_curtain, {0, isClosed ? 0 : m_curtain->height()}, seconds).id(u"curtain"_s);
}

void CurtainCells::turn()
{
    moveCurtain(true, 1);
}

Routine CurtainCells::stopOn(QList<int> symbols)
{
    co_await seconds(0.1);
    show(symbols);
    moveCurtain(false, 0.25);
    co_await seconds(0.3);
}
