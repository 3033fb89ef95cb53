#pragma once

#include "engine/controller.h"
#include "engine/tween.h"

// A card that slides in from above the table and out again. It has several pages, of which one is
// shown at a time.
class SlidingCard : public Controller {
    Q_OBJECT
    QML_NAMED_ELEMENT(SlidingCardElement)
    Q_PROPERTY(Element *card MEMBER m_card)
    Q_PROPERTY(QString page READ page NOTIFY pageChanged)

public:
    using Controller::Controller;

    Q_INVOKABLE void open(const QString &page);
    Q_INVOKABLE void close();
    // Empty while it is closed or about to be.
    QString page() const { return m_page; }

Q_SIGNALS:
    void pageChanged();
    void closed(const QString &page);

private:
    Element *m_card = nullptr;
    QString m_page;
    Tween m_motion;
};
