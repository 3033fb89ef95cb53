#include "shell/events_window.h"

#include "core/formats.h"
#include "core/link_text.h"
#include "core/notices.h"
#include "engine/device/links.h"

using namespace Qt::StringLiterals;

void EventsWindow::open()
{
    slide(true);
    show();
    showEvents({});
    m_request.ask(OutMessage("EVENT.LIST"), &readEvents, [this](const QList<Event> &events) {
        showEvents(events);
        if (events.isEmpty())
            showThatThereAreNone();
        else
            showEventDetail(0);
    });
}

void EventsWindow::close()
{
    m_request.giveUp(); // or what it shows would hold the window
    slide(false).then([this] { hide(); });
}

Tween EventsWindow::slide(bool in)
{
    Shell::instance()->showLauncher(!in);
    setEnabled(in);
    moveTo(m_list, {in ? 40.0 : -760.0, 0}, 0.3).id(u"eventList"_s);
    return moveTo(m_detail, {in ? -56.0 : 1020.0, 0}, 0.3).id(u"eventDetail"_s);
}

QList<EventsWindow::Event> EventsWindow::readEvents(InMessage &reply)
{
    return reply.readRows(reply.readByte(), [&] {
        const qint32 id = reply.readInt();
        const QString title = GameUtil::stripTags(reply.readString());
        const QString summary = GameUtil::stripTags(reply.readString());
        return Event{id, title, summary, reply.readString()};
    });
}

// One card in the middle says so.
void EventsWindow::showThatThereAreNone()
{
    m_isEmpty = true;
    m_title->setText(u"Sự kiện"_s);
    Q_EMIT rowsChanged();
    moveTo(m_detail, {(m_detail->width() - width()) / 2, 0}, 0.3).id(u"eventDetail"_s);
}

void EventsWindow::showEvents(const QList<Event> &events)
{
    m_events = events;
    m_isEmpty = false;
    m_selected = -1;
    Q_EMIT rowsChanged();
    m_title->setText({});
    m_content->setText({});
    m_link->hide();
}

QVariantList EventsWindow::rows() const
{
    QVariantList rows;
    for (const Event &event : m_events) {
        rows << QVariantMap{{u"title"_s, GameUtil::truncateText(event.title, 20)},
                            {u"summary"_s, GameUtil::truncateText(event.summary, 45)}};
    }
    return rows;
}

void EventsWindow::showEventDetail(int row)
{
    const Event &event = m_events[row];
    m_selected = row;
    Q_EMIT selectedChanged();
    m_title->setText(event.title);
    m_content->setText({});
    const QString link = browserAddress(event.link);
    m_link->setVisible(isWebAddress(QUrl(link)));
    m_link->setAction([=] { GameUtil::openPage(link); });

    const auto readContent = [](InMessage &reply) {
        reply.readInt();
        reply.readString(); // title
        reply.readString(); // summary
        return GameUtil::stripTags(reply.readString());
    };
    m_request.ask(OutMessage("EVENT.DETAIL").writeInt(event.id), readContent,
                  [this](const QString &content) { m_content->setText(content); });
}
