#include "engine/game_window.h"

#include "engine/painted.h"
#include "engine/scenes.h"
#include "engine/second_tap.h"

#include <QDir>
#include <QFontDatabase>
#include <QGuiApplication>
#include <QQmlEngine>
#include <QScreen>
#include <QStyleHints>

static void repaint(QQuickItem *item)
{
    if (auto *painted = qobject_cast<Painted *>(item))
        painted->repaint();
    for (QQuickItem *child : item->childItems())
        repaint(child);
}

GameWindow::GameWindow(QQmlEngine *engine)
{
    for (const QString &font : QDir(QStringLiteral(":/fonts")).entryList())
        QFontDatabase::addApplicationFont(QStringLiteral(":/fonts/") + font);
    engine->addImportPath(QStringLiteral("qrc:/")); // where the client's own modules are
    setColor(Qt::black);
    m_field.setParentItem(contentItem());
    m_field.setSize(Field);
    m_field.setTransformOrigin(QQuickItem::TopLeft);
    for (QQuickItem *layer : {&m_scenes, &m_kept}) {
        layer->setParentItem(&m_field);
        layer->setSize(Field);
    }
    for (Element *taking : {&m_patch, static_cast<Element *>(&m_shield)}) {
        taking->setParentItem(contentItem());
        taking->touch()->draggable = true;
        taking->hide();
    }
    connect(this, &QWindow::screenChanged, this, &GameWindow::fitThreshold);
    fitThreshold();
    connect(this, &QWindow::widthChanged, this, &GameWindow::fitField);
    connect(this, &QWindow::heightChanged, this, &GameWindow::fitField);
    fitField();

    Scenes::instance().setPlaces(engine, &m_scenes, &m_kept);
    FrameClock::instance().drive(this);
    connect(this, &QQuickWindow::afterAnimating, this, &Painted::paintAll);
}

// Lists and dragged elements go by the same setting.
void GameWindow::fitThreshold()
{
    QGuiApplication::styleHints()->setStartDragDistance(
        Touch::dragThreshold(screen()->physicalDotsPerInch()));
}

void GameWindow::fitField()
{
    const double scale = std::min(width() / Field.width(), height() / Field.height());
    m_field.setScale(scale);
    m_field.setPosition({(width() - Field.width() * scale) / 2,
                         (height() - Field.height() * scale) / 2});
    repaint(&m_field);
}

// Another finger may stay on the screen.
static std::optional<QPointF> liftedFinger(const QEvent *event)
{
    constexpr QEvent::Type Lifting[] = {QEvent::MouseButtonRelease, QEvent::TouchUpdate, QEvent::TouchEnd};
    if (std::ranges::find(Lifting, event->type()) == std::end(Lifting))
        return {};
    for (const QEventPoint &point : static_cast<const QPointerEvent *>(event)->points()) {
        if (point.state() == QEventPoint::Released)
            return point.position();
    }
    return {};
}

bool GameWindow::event(QEvent *event)
{
    if (const auto point = liftedFinger(event)) {
        m_lastTap = FrameClock::instance().unscaledTime();
        m_lastPoint = *point;
        if (takesTapAt(m_lastPoint)) { // he has seen what has opened
            m_patched.stop();
            m_patch.hide();
        }
    }
    return QQuickWindow::event(event);
}

void GameWindow::takeSecondTap()
{
    if (FrameClock::instance().unscaledTime() < m_lastTap + SecondTapSeconds)
        takeNoTaps();
}

Routine GameWindow::shield()
{
    m_shield.show();
    co_await unscaledSeconds(SecondTapSeconds);
    m_shield.hide();
}

Routine GameWindow::patch()
{
    constexpr double Wandering = 100; // of a finger between two taps, in units of the field
    const double reach = Wandering * fieldScale();
    m_patch.setSize({2 * reach, 2 * reach});
    m_patch.setPosition(m_lastPoint - QPointF(reach, reach));
    m_patch.show();
    co_await unscaledSeconds(LateTapSeconds);
    m_patch.hide();
}

bool GameWindow::takesTapAt(QPointF point) const
{
    return !m_patch.isVisible() || !m_patch.contains(m_patch.mapFromScene(point));
}

double pixelsPerUnit(const QQuickWindow *window)
{
    const auto *gameWindow = qobject_cast<const GameWindow *>(window);
    return window->effectiveDevicePixelRatio() * (gameWindow ? gameWindow->fieldScale() : 1);
}

void WindowFill::itemChange(ItemChange change, const ItemChangeData &data)
{
    Element::itemChange(change, data);
    if (change == ItemSceneChange && data.window) {
        connect(data.window, &QWindow::widthChanged, this, &WindowFill::cover);
        connect(data.window, &QWindow::heightChanged, this, &WindowFill::cover);
        cover();
    }
}

void WindowFill::cover()
{
    if (!window() || !parentItem())
        return;
    for (QQuickItem *outer = parentItem(); outer; outer = outer->parentItem()) {
        if (auto *fill = qobject_cast<WindowFill *>(outer)) {
            fill->cover(); // Qt tells what lies in it first
            break;
        }
    }
    const QRectF all = parentItem()->mapRectFromScene(QRectF(QPointF(), window()->size()));
    setPosition(all.topLeft());
    setSize(all.size());
}

Overlay::Overlay(QQuickItem *parent) : WindowFill(parent)
{
    touch(); // nothing below it can be tapped
    hide();
}

void Overlay::open()
{
    QQuickItem *field = parentItem();
    while (field->parentItem() != window()->contentItem())
        field = field->parentItem();
    if (field != parentItem()) {
        connect(parentItem(), &QQuickItem::visibleChanged, this, &Overlay::close);
        setParentItem(field);
    }
    drawLast();
    show();
    takeSecondTap(this);
}
