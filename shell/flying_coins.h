#pragma once

#include "engine/tween.h"
#include "shell/shell.h"

// Coins that change hands or rain from a win, over everything but the dialogs. Any number of
// flights can be under way; a coin that has landed flies again.
class FlyingCoins : public Controller {
    Q_OBJECT
    QML_ELEMENT

public:
    static constexpr QLatin1StringView File{"Shell/FlyingCoinsView.qml"};
    static constexpr auto InLayer = Shell::Layer::Effects;

    enum class Kind {
        Line,      // one after the other, to another place
        Volcano,   // out of a place, to land around and below it
        FireWorks, // in all directions, in two waves
    };

    using Controller::Controller;

    // From the middle of an element, wherever it hangs; only a line leads to another one.
    void flyCoins(Kind kind, int count, const Element *from, const Element *to = nullptr,
                  double delay = 0);
    // Ends all flights, for those who leave the table.
    void delCoins();

private:
    Routine line(int count, QPointF from, QPointer<const Element> to, double delay);
    Routine volcano(int count, QPointF from);
    Routine fireWorks(int count, QPointF from);

    Element *coinAt(QPointF place);
    void fly(Element *coin, Tween flight, double shrinkSeconds);

    QList<Element *> m_coins;
};
