#pragma once

#include "engine/label.h"
#include "shell/shell.h"

class InMessage;

// Tells all players who has just won a jackpot, as soon as the screen leaves room for it and as long as it
// does. Nothing in it moves: what doesn't fit comes in three steps. A newer win takes the place of the one
// that is shown or waits.
class JackpotNotice : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Element *banner MEMBER m_banner)
    Q_PROPERTY(Label *heading MEMBER m_heading)
    Q_PROPERTY(Label *notice MEMBER m_notice)
    Q_PROPERTY(QColor highlight MEMBER m_highlight)
    Q_PROPERTY(bool wide MEMBER m_isWide NOTIFY wideChanged)

public:
    static constexpr QLatin1StringView File{"Shell/JackpotNoticeView.qml"};
    static constexpr auto InLayer = Shell::Layer::Effects;

    using Controller::Controller;

    void hear(InMessage &push);

Q_SIGNALS:
    void wideChanged();

private:
    struct News {
        QString player;
        QString game;
        QString bet;
        QString win;
        bool isDue = false; // nobody has heard of it yet
    };
    Routine tell(News news);
    Routine show(News news);
    bool stand();
    void write(const News &news, int step);

    Element *m_banner = nullptr;
    Label *m_heading = nullptr;
    Label *m_notice = nullptr;
    QColor m_highlight;
    bool m_isWide = false;
    RoutineSlot m_showing;
};
