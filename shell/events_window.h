/*
 * Declares a panel that holds events read from a server reply: rows for a list, and texts and a
 * link for the row that is picked. One request object serves the list first and the picked event
 * afterwards. The rows and the empty mark share one change signal, while the selection has its
 * own.
 */
#pragma once

#include "core/list_request.h"
#include "engine/button.h"
#include "engine/label.h"
#include "engine/tween.h"
#include "shell/shell.h"

// What the portal announces: a list, and beside it the event that the player has picked.
class EventsWindow : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Element *list MEMBER m_list)
    Q_PROPERTY(Element *detail MEMBER m_detail)
    Q_PROPERTY(Label *title MEMBER m_title)
    Q_PROPERTY(Label *content MEMBER m_content)
    Q_PROPERTY(Button *link MEMBER m_link)
    Q_PROPERTY(ListRequest *request READ request CONSTANT) // of the list, and then of the picked event
    Q_PROPERTY(QVariantList rows READ rows NOTIFY rowsChanged)
    Q_PROPERTY(bool isEmpty MEMBER m_isEmpty NOTIFY rowsChanged) // as the server says
    Q_PROPERTY(int selected READ selected NOTIFY selectedChanged)

public:
    static constexpr QLatin1StringView File{"Shell/EventsWindowView.qml"};
    static constexpr auto InLayer = Shell::Layer::Panels;

    using Controller::Controller;

    void open();
    Q_INVOKABLE void close();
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

    Tween slide(bool in);
    static QList<Event> readEvents(InMessage &reply);
    void showEvents(const QList<Event> &events);
    void showThatThereAreNone();
    ListRequest *request() { return &m_request; }

    // The view sets these through the MEMBER properties above. They are null before that, so
    // nothing may use them until the view is built.
    Element *m_list = nullptr;
    Element *m_detail = nullptr;
    Label *m_title = nullptr;
    Label *m_content = nullptr;
    Button *m_link = nullptr;

    ListRequest m_request{this};
    QList<Event> m_events;
    bool m_isEmpty = false;
    // No index of a list is -1, so at first no row counts as picked.
    int m_selected = -1;
};
