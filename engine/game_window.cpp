#include "engine/game_window.h"

#include "engine/picture.h"
#include "engine/scenes.h"

#include <QDir>
#include <QFontDatabase>
#include <QQmlEngine>

// Pictures are drawn for the size in which they are seen.
static void redrawPictures(QQuickItem *item)
{
    if (auto *picture = qobject_cast<Picture *>(item))
        picture->polish();
    for (QQuickItem *child : item->childItems())
        redrawPictures(child);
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
    connect(this, &QWindow::widthChanged, this, &GameWindow::fitField);
    connect(this, &QWindow::heightChanged, this, &GameWindow::fitField);
    fitField();

    Scenes::instance().setPlaces(engine, &m_scenes, &m_kept);
    FrameClock::instance().drive(this);
}

void GameWindow::fitField()
{
    const double scale = std::min(width() / Field.width(), height() / Field.height());
    m_field.setScale(scale);
    m_field.setPosition({(width() - Field.width() * scale) / 2,
                         (height() - Field.height() * scale) / 2});
    redrawPictures(&m_field);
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
    const QRectF all = parentItem()->mapRectFromScene(QRectF(QPointF(), window()->size()));
    setPosition(all.topLeft());
    setSize(all.size());
}
