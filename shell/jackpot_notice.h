#pragma once

#include "engine/label.h"
#include "engine/tween.h"
#include "shell/loading_control.h"

class InMessage;

// Tells all players who has just won a jackpot, on a strip at the upper edge of every screen where it
// covers nobody and nothing that is used. A newer win takes the place of the one shown.
class JackpotNotice : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Element *spot MEMBER m_spot) // which the scene leaves free
    Q_PROPERTY(Element *banner MEMBER m_banner)
    Q_PROPERTY(Element *room MEMBER m_room) // for the text
    Q_PROPERTY(Label *notice MEMBER m_notice)
    Q_PROPERTY(QColor highlight MEMBER m_highlight)

public:
    static constexpr QLatin1StringView File{"Shell/JackpotNoticeView.qml"};
    static constexpr auto InLayer = LoadingControl::Layer::Effects;

    using Controller::Controller;

    void hear(InMessage &push);
    // A scene may have a better place for it than the usual one.
    void standIn(const QObject *scene, const QRectF &place);

protected:
    void created() override;

private:
    Routine tell(QString player, QString game, QString bet, QString win);
    void standInScene();
    void slide(bool in);

    Element *m_spot = nullptr;
    Element *m_banner = nullptr;
    Element *m_room = nullptr;
    Label *m_notice = nullptr;
    QColor m_highlight;
    QPointer<const QObject> m_scene;
    QRectF m_place;
    Tween m_slide;
    Tween m_run;
    RoutineHandle m_end;
};
