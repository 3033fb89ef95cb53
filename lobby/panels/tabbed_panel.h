#pragma once

#include "lobby/panels/service_panel.h"

// What a tab shows. The panel slides it in when its tab is opened.
class TabPage : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString key MEMBER key NOTIFY keyChanged)
    Q_PROPERTY(QPointF home MEMBER home)

public:
    using Controller::Controller;

    QString key;
    QPointF home;

Q_SIGNALS:
    void keyChanged();

protected:
    void created() override;
};

// A service with several pages, which are known by the keys of their tabs. Each page asks for what it
// shows once it has arrived.
class TabbedPanel : public ServicePanel {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Each service has one of its own")
    Q_PROPERTY(QVariantList tabs READ tabs NOTIFY tabsChanged)
    Q_PROPERTY(QString tab MEMBER m_tab NOTIFY tabChanged)
    Q_PROPERTY(bool sliding READ isSliding NOTIFY slidingChanged) // and no other tab can be opened

public:
    struct Tab {
        QString key;
        QString label;
    };

    using ServicePanel::ServicePanel;

    Q_INVOKABLE void openTab(const QString &key);
    void open() override;
    void close() override;

    const QString &tab() const { return m_tab; }
    bool isSliding() const { return m_slide.isRunning(); }
    void addPage(TabPage *page) { m_pages << page; }

Q_SIGNALS:
    void tabsChanged();
    void tabChanged();
    void slidingChanged();

protected:
    // None of them is open yet.
    void setTabs(const QList<Tab> &tabs);
    // The page has arrived: it asks the server for its content. An answer that comes when another
    // one is open concerns nobody.
    virtual void fetch(const QString &key) = 0;
    TabPage *pageOf(const QString &key) const; // null for a tab that this client doesn't know

private:
    QVariantList tabs() const;
    Routine slideIn(TabPage *page);

    QList<Tab> m_tabs;
    QString m_tab;
    QList<TabPage *> m_pages;
    TabPage *m_page = nullptr;
    RoutineSlot m_slide;
};
