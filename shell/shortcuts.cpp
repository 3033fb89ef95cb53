#include "shell/shortcuts.h"

#include "core/ui_drag.h"
#include "engine/game_window.h"
#include "engine/scenes.h"
#include "engine/second_tap.h"
#include "engine/tween.h"

using namespace Qt::StringLiterals;

void Shortcuts::openLuckyWheel() { open(u"LuckyWheel"_s, u"Vòng Quay May Mắn"_s, Order::Kept); }
void Shortcuts::openEggBreak() { open(u"EggBreak"_s, u"Đập Trứng"_s, Order::Kept); }
void Shortcuts::openCaoThap() { open(u"UpDown"_s, u"Cao Thấp"_s); }
void Shortcuts::openMiniPoker() { open(u"MiniPocker"_s, u"Minipoker"_s); }
void Shortcuts::openZombieSlot() { open(u"ZombieSlot"_s, u"Ancient"_s); }
void Shortcuts::openMiniGame3X3() { open(u"MiniGame3X3"_s, u"Direzi"_s); }
void Shortcuts::openSlotOneLine() { open(u"SlotOneLine"_s, u"Dadodi'd Ezuzud"_s); }
void Shortcuts::openTaiXiu() { open(u"TaiXiu"_s, u"Tài Xỉu"_s, Order::ToFront, 0.8); }
void Shortcuts::openBauCua() { open(u"Feast"_s, u"Bầu Cua"_s, Order::ToFront, 1); }

bool Shortcuts::openGame(const QString &picture)
{
    static const QHash<QString, void (Shortcuts::*)()> games{
        {u"lucky_wheel"_s, &Shortcuts::openLuckyWheel},
        {u"egg_break"_s, &Shortcuts::openEggBreak},
        {u"cao_thap"_s, &Shortcuts::openCaoThap},
        {u"mini_poker"_s, &Shortcuts::openMiniPoker},
        {u"slot_zombie"_s, &Shortcuts::openZombieSlot},
        {u"slot_3x3"_s, &Shortcuts::openMiniGame3X3},
        {u"slot_one_line"_s, &Shortcuts::openSlotOneLine},
        {u"tai_xiu"_s, &Shortcuts::openTaiXiu},
        {u"bau_cua"_s, &Shortcuts::openBauCua},
    };
    const auto open = games.value(picture);
    if (open)
        (this->*open)();
    return open;
}

bool Shortcuts::isAnyOpen() const
{
    return std::any_of(m_windows.cbegin(), m_windows.cend(), std::mem_fn(&Element::isVisible));
}

void Shortcuts::findFront()
{
    Element *front = nullptr;
    for (QQuickItem *window : childItems())
        front = window->isVisible() ? qobject_cast<Element *>(window) : front;
    if (std::exchange(m_front, front) != front)
        Q_EMIT frontChanged();
}

static constexpr double Cross = 44; // it stands on the upper right corner

bool Shortcuts::reach(const QRectF &ofWindow) const
{
    return std::any_of(m_windows.cbegin(), m_windows.cend(), [&](const Element *window) {
        const QRectF area = window->mapRectToScene(window->boundingRect().adjusted(0, -Cross, Cross, 0));
        return window->isVisible() && area.intersects(ofWindow);
    });
}

void Shortcuts::open(const QString &name, const QString &title, Order order, double growsTo)
{
    Element *window = load(name, title);
    if (order == Order::ToFront)
        window->drawLast();
    if (!window->isVisible())
        findRoom(window, growsTo > 0 ? growsTo : window->scaling().x());
    findFront();
    takeLateTap(this);
    if (growsTo == 0) {
        window->show();
        Q_EMIT opened(window);
        return;
    }
    scaleTo(window, 0.1, 0.05).id(name).then([=, this] {
        window->show();
        Q_EMIT opened(window);
        scaleTo(window, growsTo, 0.3).id(name).then([=, this] {
            // The screen may be smaller than when it was closed.
            for (UIDrag *handle : window->findChildren<UIDrag *>())
                handle->keepOnScreen();
            Q_EMIT moved();
        });
    });
}

static QRectF areaOf(const Element *window, QPointF place, double scale)
{
    QRectF area({}, window->size() * scale);
    area.moveCenter(place);
    return area;
}

// A little beside those that it would hide, or that would hide it. Of those below it the left side is seen,
// where no tap stakes Gold. Where the player has dragged it, it stays.
void Shortcuts::findRoom(Element *window, double scale)
{
    constexpr double Seen = 50; // of the lower one
    constexpr double Higher = 150; // or lower: their titles would still lie on each other
    Spot &spot = m_spots[window];
    if (window->place() != spot.given)
        return;
    QRectF area = areaOf(window, spot.own, scale);
    const auto makeRoom = [&](const Element *other) {
        if (other == window || !other->isVisible())
            return false;
        const QRectF taken = areaOf(other, other->place(), other->scaling().x());
        const bool isBehind = window->order() < other->order();
        const QRectF &upper = isBehind ? taken : area;
        const QRectF &lower = isBehind ? area : taken;
        if (!upper.adjusted(1 - Seen, -Higher, Seen - 1, Higher).contains(lower))
            return false;
        if (isBehind)
            area.moveRight(taken.right() + Seen);
        else
            area.moveLeft(taken.left() + Seen);
        return true;
    };
    while (std::any_of(m_windows.cbegin(), m_windows.cend(), makeRoom)) { }
    const bool fits = area.right() + Cross <= GameWindow::Field.width() / 2;
    spot.given = fits ? area.center() : spot.own;
    window->setPlace(spot.given);
}

Element *Shortcuts::load(const QString &name, const QString &title)
{
    Element *&window = m_windows[name];
    if (!window) {
        window = Scenes::instance().create(QUrl(SceneName::all().value(name)), this);
        window->setProperty("title", title);
        m_spots[window] = {window->place(), window->place()};
        connect(window, &Element::visibleChanged, this, &Shortcuts::anyOpenChanged);
        connect(window, &Element::visibleChanged, this, &Shortcuts::findFront);
        connect(window, &Element::visibleChanged, this, &Shortcuts::moved);
        connect(window, &Element::placeChanged, this, &Shortcuts::moved);
    }
    return window;
}
