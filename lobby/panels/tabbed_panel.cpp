/*
 * Switches between the pages of a panel, one at a time. TabPages add themselves when created;
 * openTab() finds one by its key and starts slideIn(), which brings it from the right while the
 * former leaves to the left, and then calls fetch(). While m_slide runs, openTab() refuses other
 * tabs.
 */
#include "lobby/panels/tabbed_panel.h"

using namespace Qt::StringLiterals;

// Out of sight on the widest phones too.
static constexpr double Aside = 2200;

void TabPage::created()
{
    hide();
    QQuickItem *panel = parentItem();
    while (panel && !qobject_cast<TabbedPanel *>(panel))
        panel = panel->parentItem();
    qobject_cast<TabbedPanel *>(panel)->addPage(this);
}

// It takes no taps on its way.
static void slide(TabPage *page, QPointF place)
{
    page->setEnabled(false);
    Tweens::instance().stopAllOf(page);
    moveTo(page, place, ServicePanel::SlideSeconds);
}

void TabbedPanel::setTabs(const QList<Tab> &tabs)
{
    m_slide.stop();
    m_tabs = tabs;
    // With the old key kept, openTab() would take the same tab for open already and return.
    m_tab.clear();
    m_page = nullptr;
    for (TabPage *page : std::as_const(m_pages))
        page->hide();
    Q_EMIT slidingChanged();
    Q_EMIT tabsChanged();
    Q_EMIT tabChanged();
}

QVariantList TabbedPanel::tabs() const
{
    QVariantList tabs;
    for (const Tab &tab : m_tabs)
        tabs << QVariantMap{{u"key"_s, tab.key}, {u"label"_s, tab.label}};
    return tabs;
}

TabPage *TabbedPanel::pageOf(const QString &key) const
{
    const auto page = std::find_if(m_pages.cbegin(), m_pages.cend(),
                                   [&](const TabPage *page) { return page->key == key; });
    return page == m_pages.cend() ? nullptr : *page;
}

void TabbedPanel::openTab(const QString &key)
{
    TabPage *page = pageOf(key);
    // opened() may already open a tab, since ServicePanel::open() sets the open flag before
    // calling it.
    if (key == m_tab || !page || isSliding() || !isOpen())
        return;
    m_tab = key;
    Q_EMIT tabChanged();
    m_slide = runUntilHidden(slideIn(page));
    Q_EMIT slidingChanged();
}

Routine TabbedPanel::slideIn(TabPage *page)
{
    TabPage *before = std::exchange(m_page, page);
    if (before)
        slide(before, {-Aside, 0});
    page->setPlace({Aside, 0});
    page->show();
    slide(page, page->home);
    co_await seconds(SlideSeconds);
    if (before)
        before->hide();
    page->setEnabled(true);
    // The slot is stopped before the signal and fetch(), so that both find isSliding() false.
    m_slide.stop();
    Q_EMIT slidingChanged();
    fetch(page->key);
}

void TabbedPanel::open()
{
    if (!isOpen())
        setTabs(m_tabs); // what was open when it closed is so no longer
    ServicePanel::open();
}

void TabbedPanel::close()
{
    // A slide cut short here doesn't reach fetch(), so a closing panel asks for nothing.
    m_slide.stop();
    Q_EMIT slidingChanged();
    if (m_page)
        slide(m_page, {Aside, 0});
    ServicePanel::close();
}
