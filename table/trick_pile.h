#pragma once

#include "table/felt.h"

// The middle of the table: the cards of the last play, and those of the earlier ones above them.
class TrickPile : public Element {
    Q_OBJECT
    QML_NAMED_ELEMENT(TrickPileElement)
    Q_PROPERTY(Element *flash MEMBER m_flash)

public:
    using Element::Element;

    // The cards fly here. What lay here makes way.
    void play(const QList<Card *> &cards);
    // They have been here before the player came.
    void lay(const QList<Card *> &cards);
    // The match is over: the play that ended it lies alone and straight.
    void showLast();
    void clear();

    // The cards to beat.
    const QList<int> &lastPlay() const { return m_lastPlay; }

protected:
    void created() override;

private:
    void makeWayFor(const QList<Card *> &cards);
    QPointF placeOf(const Card *card, qsizetype position) const;
    void land(Card *card);

    Element *m_flash = nullptr;
    QList<Card *> m_top;
    QList<Card *> m_below;
    QList<int> m_lastPlay;
    double m_size = LyingSize; // of the cards when they have landed
};
