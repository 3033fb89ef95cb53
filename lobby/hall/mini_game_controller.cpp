#include "lobby/hall/mini_game_controller.h"

#include "core/games.h"
#include "core/lucky_spins.h"
#include "engine/dimmer.h"
#include "engine/scenes.h"
#include "engine/tween.h"
#include "net/server_connection.h"
#include "shell/shortcuts.h"

using namespace Qt::StringLiterals;

// The shell loads it by this name when it first shows the launcher.
static const SceneName launcher{u"MiniGames"_s, u"qrc:/Lobby/MiniGamesView.qml"_s};

static constexpr QPointF Folded{0.01, 0.1};

// On a side of the field, so far above its middle.
struct Place {
    double side;
    double y;
};

static Place besideTable(const QString &scene)
{
    static const QHash<QString, Place> betweenSeats{
        {u"TLMN"_s, {0, 285}},   {u"TLMNFirst"_s, {0, 285}}, {u"Chan"_s, {0, 285}},
        {u"Phom"_s, {1, -42}},   {u"MauBinh"_s, {1, -52}},   {u"XiTo"_s, {1, -17}},
        {u"XiDach"_s, {1, -17}}, {u"Poker"_s, {0, -130}},
    };
    return betweenSeats.value(scene, {1, -90});
}

void MiniGameController::created()
{
    connect(&Scenes::instance(), &Scenes::loaded, this, &MiniGameController::rest);
    rest();
    // The bubble has its place, and so follows the window before this hears of it.
    for (const auto changed : {&QQuickItem::widthChanged, &QQuickItem::heightChanged})
        connect(m_bubble->parentItem(), changed, this, &MiniGameController::fitWindow);
    connect(&Scenes::instance(), &Scenes::loaded, this, [this](const QString &scene) {
        if (scene == u"Lobby")
            askForEvent();
    });
    connect(&LuckySpins::instance(), &LuckySpins::changed, this, &MiniGameController::spinsChanged);
    askForEvent();
    connect(&Dimming::instance(), &Dimming::changed, this, &MiniGameController::makeWay);
    connect(&Scenes::instance(), &Scenes::loaded, this, &MiniGameController::makeWay);
    connect(shell<Shortcuts>(), &Shortcuts::moved, this, &MiniGameController::makeWay);
}

void MiniGameController::makeWay()
{
    const QRectF area = m_bubble->mapRectToScene(m_bubble->boundingRect());
    const bool isCovered = Dimming::instance().isOn() || shell<Shortcuts>()->reach(area)
                           || Scenes::instance().current() == u"ReviewMatchScene";
    m_bubble->setVisible(m_panelOpen || !isCovered);
}

QString MiniGameController::spins() const
{
    return m_hasEvent ? u"QUAY : %1"_s.arg(LuckySpins::instance().count()) : QString();
}

QVariantList MiniGameController::games()
{
    QVariantList games;
    for (const SmallGame &game : smallGames())
        games << QVariantMap{{u"picture"_s, QString(game.picture)}, {u"name"_s, game.name.toString()}};
    return games;
}

void MiniGameController::askForEvent()
{
    server().askQuietly(OutMessage("MINIGAME.LUCKY_STATUS"), this, [this](InMessage &reply) {
        const bool hasEvent = reply.readByte() == 1;
        const int spins = reply.readInt();
        if (!reply.isOk())
            return;
        m_hasEvent = hasEvent;
        if (hasEvent)
            LuckySpins::instance().set(spins);
        Q_EMIT spinsChanged();
    });
}

void MiniGameController::fitWindow()
{
    if (m_isDocked)
        dock();
    else
        rest();
    if (m_gamesPanel->isVisible())
        placeGames();
}

// Until the player drags it elsewhere, it keeps to the places that are left free for it: a corner on the
// way to the tables, and the side of a table where nobody sits and no button lies. There it isn't next to
// his own clock, or its seconds would pass for his.
void MiniGameController::rest()
{
    if (m_isDocked)
        return;
    constexpr double WidePhone = 1900; // it has round corners and a camera at its sides
    const QSizeF screen = m_bubble->parentItem()->size();
    const double edge = screen.width() > WidePhone ? 56 : 0;
    const double half = m_bubble->width() / 2;
    const QString scene = Scenes::instance().current();
    const bool isLobby = scene == u"Lobby";
    Place place = besideTable(scene);
    double margin = std::max(12.0, edge);
    if (isLobby || scene == u"TableList" || scene == u"WaitChessScene") {
        constexpr double FromTop = 8;
        place = {1, screen.height() / 2 - half - FromTop};
        margin = std::max(isLobby ? 28.0 : 24.0, edge);
    }
    m_bubble->setAnchor({place.side, 0.5});
    m_bubble->setPlace({place.side == 0 ? half + margin : -half - margin, place.y});
    makeWay();
}

void MiniGameController::dock()
{
    m_isDocked = true;
    const QSizeF screen = m_bubble->parentItem()->size();
    const double half = m_bubble->width() / 2;
    const bool left = m_bubble->x() + half <= (screen.width() - half) / 2;
    constexpr double WayBack = 132; // its arrow lies in the upper left corner of most screens
    const double y = std::clamp(m_bubble->y() + half, half + (left ? WayBack : 0), screen.height() - half);
    m_bubble->setAnchor({left ? 0.0 : 1.0, 0.5});
    m_bubble->setPlace({left ? half : -half, screen.height() / 2 - y});
    makeWay();
}

// They grow out of the bubble, and stay on the screen where it is at the edge.
void MiniGameController::placeGames()
{
    constexpr double Gap = 24; // the bubble's spins are wider than it
    const double side = m_bubble->anchor().x();
    const double highest = (m_bubble->parentItem()->height() - m_gamesPanel->height()) / 2 - Gap;
    const QPointF place = m_bubble->place();
    const double middle = std::clamp(place.y(), -highest, highest);
    m_gamesPanel->setPivot({side, 0.5 + (place.y() - middle) / m_gamesPanel->height()});
    m_gamesPanel->setAnchor(m_bubble->anchor());
    m_gamesPanel->setPlace(place + QPointF((1 - 2 * side) * (m_bubble->width() / 2 + Gap), 0));
}

void MiniGameController::unfold()
{
    placeGames();
    if (!m_gamesPanel->isVisible())
        m_gamesPanel->setScaling(Folded);
    m_gamesPanel->show();
    m_gamesPanel->setEnabled(true);
    scaleTo(m_gamesPanel, 1, 0.5).ease(QEasingCurve::OutBack).id(u"miniGames"_s);
    setPanelOpen(true);
}

void MiniGameController::close()
{
    if (!m_panelOpen || !m_gamesPanel->isEnabled())
        return;
    m_gamesPanel->setEnabled(false);
    scaleTo(m_gamesPanel, Folded, 0.2).id(u"miniGames"_s).then([this] {
        m_gamesPanel->hide();
        setPanelOpen(false);
    });
}

void MiniGameController::openGame(const QString &picture)
{
    close();
    shell<Shortcuts>()->open(picture);
}

void MiniGameController::setPanelOpen(bool open)
{
    m_panelOpen = open;
    // The choice of games lies over the windows of those that are open.
    const int inFrontOfWindows = int(Shell::Layer::Panels);
    Shell::instance()->launcher()->setOrder(open ? inFrontOfWindows : 0);
    Q_EMIT panelOpenChanged();
    makeWay();
}
