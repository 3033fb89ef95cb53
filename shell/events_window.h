#pragma once

#include "engine/button.h"
#include "engine/label.h"
#include "net/server_connection.h"
#include "shell/loading_control.h"

// What the portal announces: a list, and beside it the event that the player has picked.
class EventsWindow : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")
    Q_PROPERTY(QVariantList rows READ rows NOTIFY rowsChanged)
    Q_PROPERTY(int selected READ selected NOTIFY selectedChanged)

public:
    static constexpr QLatin1StringView File{"Shell/EventsWindowView.qml"};
    static constexpr auto InLayer = LoadingControl::Layer::Panels;

    enum class Goj { Waiting };
    Q_ENUM(Goj)
    BOUND_LIST(Element, Goj, loadingGojList)

    enum class Rtf { Detail = 0, List = 1 };
    Q_ENUM(Rtf)
    BOUND_LIST(Element, Rtf, ldRtfs)

    enum class Txt { Title, Detail = 9 };
    Q_ENUM(Txt)
    BOUND_LIST(Label, Txt, ldTextList)

    enum class Btn { Link = 0 };
    Q_ENUM(Btn)
    BOUND_LIST(Button, Btn, ldBtns)

    using Controller::Controller;

    Q_INVOKABLE void openNoti(bool open);
    Q_INVOKABLE void showEventDetail(int row);

    QVariantList rows() const;
    int selected() const { return m_selected; }

Q_SIGNALS:
    void rowsChanged();
    void selectedChanged();

private:
    struct Event {
        qint32 id;
        QString title;
        QString summary;
        QString link;
    };

    void readEvents(InMessage &reply);
    void showEvents(const QList<Event> &events);
    void stopWaiting(RequestEnd how);

    QList<Event> m_events;
    int m_selected = -1;
};
