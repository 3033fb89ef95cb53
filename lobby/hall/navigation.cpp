#include "lobby/hall/navigation.h"

#include "core/lobby_gate.h"
#include "core/lost_match.h"
#include "core/notices.h"
#include "engine/scenes.h"
#include "lobby/tables/table_places.h"
#include "shell/shortcuts.h"

using namespace Qt::StringLiterals;

// The player stays where he is when the game is still to come.
static bool isBuilt(const QString &scene)
{
    const bool is = SceneName::all().contains(scene);
    if (!is)
        GameUtil::showMessage(u"Tính năng đang phát triển."_s);
    return is;
}

QVariantList Navigation::zones()
{
    QVariantList zones;
    for (const Game &game : allGames())
        zones << QVariantMap{{u"icon"_s, QString(game.icon)}, {u"name"_s, game.name.toString()}};
    return zones;
}

void Navigation::enterZone(const QString &icon)
{
    if (!LobbyGate::hasPlayer())
        return;
    const auto games = allGames();
    const auto game = std::find_if(games.begin(), games.end(),
                                   [&](const Game &game) { return game.icon == icon; });
    if (game == games.end() || !isBuilt(game->entry))
        return;
    GlobalState::gameCode = game->code;
    GlobalState::gameTitle = game->title.toString();
    GlobalState::table = {};
    TablePlaces::origin = Origin::Lobby;
    Scenes::instance().load(game->entry);
}

bool Navigation::returnToMatch()
{
    if (lostMatch && lostMatch->playerId != GlobalState::playerId)
        lostMatch.reset();
    if (!lostMatch || lostMatch->isPutOff)
        return false;
    enterZone(findGame(lostMatch->table.game)->icon);
    return true;
}

void Navigation::enterGame(const QString &icon)
{
    static const QHash<QString, QString> scenes{
        {u"chest"_s, u"Chest"_s}, {u"bird"_s, u"Bird"_s}, {u"fish"_s, u"Fish"_s}};

    stay();
    if (!LobbyGate::hasPlayer() || shell<Shortcuts>()->open(icon))
        return;
    if (const QString scene = scenes.value(icon); isBuilt(scene))
        m_open = startRoutine(this, open(icon, scene));
}

void Navigation::stay()
{
    m_open.stop();
    m_opening.clear();
    Q_EMIT openingChanged();
}

// What the player taps meanwhile goes first.
Routine Navigation::open(QString icon, QString scene)
{
    m_opening = icon;
    Q_EMIT openingChanged();
    co_await seconds(1);
    Scenes::instance().load(scene);
}
