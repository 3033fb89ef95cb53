/*
 * Opens the recharge panel behind a cover and fills its tabs with the ways to pay that the server
 * lists. opened() asks for the list on each opening, showTabs() keeps the tabs that have a page
 * here and opens one, and fetch() has that page load its offers.
 */
#include "lobby/payments/recharge_panel.h"

#include "core/content.h"
#include "core/global_state.h"
#include "engine/device/device.h"
#include "lobby/payments/offer_page.h"

using namespace Qt::StringLiterals;

RechargePanel::RechargePanel(QQuickItem *parent) : TabbedPanel(parent)
{
    connect(this, &ServicePanel::slides, this, [](bool in) {
        // The launcher makes way when the panel slides in, and comes back on the way out only for
        // a player who is logged in.
        Shell::instance()->showLauncher(!in && GlobalState::isLoggedIn);
    });
}

void RechargePanel::created()
{
    m_cover->moveInto(parentItem()); // it shows before the panel does
}

void RechargePanel::showRecharge()
{
    constexpr double Duration = 0.25;
    m_cover->setOpacity(0);
    m_cover->show();
    m_cover->drawLast();
    fadeTo(m_cover, 1, Duration).id(u"rechargeCover"_s).then([this] {
        // Opened while the cover is opaque. The cover is then drawn last again, so that it lies
        // over the panel and uncovers it as it fades.
        open();
        m_cover->drawLast();
        fadeTo(m_cover, 0, Duration).id(u"rechargeCover"_s).then([this] { m_cover->hide(); });
    });
}

static QList<TabbedPanel::Tab> readTabs(InMessage &reply)
{
    return reply.readRows(quint8(reply.readByte()), [&] {
        return TabbedPanel::Tab{reply.readAscii(), reply.readString().toUpper()};
    });
}

void RechargePanel::opened()
{
    // Taking the wish also resets it, so the next opening starts with the first tab again.
    const bool giftCodeFirst = std::exchange(GlobalState::openGiftCodeTab, false);
    setTabs({});
    OutMessage question("PAYMENT.LIST_EX");
    question.writeAscii(GameUtil::platformName).writeAscii(Device::instance().applicationVersion());
    question.writeAscii(GameUtil::brandTag).writeString(Shell::instance()->countryCode);
    m_tabList.ask(question, readTabs,
                  [=, this](const QList<Tab> &tabs) { showTabs(tabs, giftCodeFirst); });
}

void RechargePanel::showTabs(QList<Tab> tabs, bool giftCodeFirst)
{
    // The answer may come after the panel has closed.
    if (!isOpen())
        return;
    tabs.removeIf([this](const Tab &tab) { return !pageOf(tab.key); });
    setTabs(tabs);
    const auto isGiftCode = [](const Tab &tab) { return tab.key == u"GIFT"; };
    // If the gift tab was wished for but isn't listed, the first tab opens; with no tabs left,
    // none does.
    if (giftCodeFirst && std::any_of(tabs.cbegin(), tabs.cend(), isGiftCode))
        openTab(u"GIFT"_s);
    else if (!tabs.isEmpty())
        openTab(tabs.first().key);
}

void RechargePanel::fetch(const QString &key)
{
    // The cast gives null for a page that lists no offers, such as GiftCodePage, so nothing is
    // fetched there.
    if (auto *page = qobject_cast<OfferPage *>(pageOf(key)))
        page->fetch();
}
