#pragma once

#include "engine/label.h"
#include "engine/tween.h"
#include "shell/loading_control.h"

class InMessage;

// Tells all players who has just won a jackpot, on a banner over every screen. A newer win takes
// the place of the one shown.
class JackpotNotice : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")
    Q_PROPERTY(QColor highlight MEMBER m_highlight)

public:
    static constexpr QLatin1StringView File{"Shell/JackpotNoticeView.qml"};
    static constexpr auto InLayer = LoadingControl::Layer::Effects;

    enum class Rtf { Pot = 2, Banner = 3 };
    Q_ENUM(Rtf)
    BOUND_LIST(Element, Rtf, ldRtfs)

    enum class Txt { Notice = 13 };
    Q_ENUM(Txt)
    BOUND_LIST(Label, Txt, ldTextList)

    using Controller::Controller;

    void hear(InMessage &push);
    void showNotifyAll(const QString &player, const QString &game, const QString &bet,
                       const QString &win);
    void openNotifyAll(bool open);

private:
    QColor m_highlight;
    Tween m_slide;
    RoutineHandle m_end;
};
