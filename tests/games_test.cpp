/*
 * Holds the lists of games against each other, so that a game added in one place only is noticed.
 * Each needs its picture and scene, and those with seats need a practice game with the same name,
 * seats and stakes.
 */
#include "core/games.h"
#include "engine/scenes.h"
#include "practice/games.h"

#include <QFile>
#include <gtest/gtest.h>

using namespace Qt::StringLiterals;

static void expectPicture(QLatin1StringView name)
{
    EXPECT_TRUE(QFile::exists(u":/Lobby/art/games/%1.svg"_s.arg(name))) << name.data() << " lacks its picture";
}

TEST(GamesTest, EveryGameHasAllItsPlaces)
{
    for (const Game &game : allGames()) {
        const std::string name = game.name.toString().toStdString();
        expectPicture(game.icon);
        EXPECT_TRUE(SceneName::all().contains(game.entry)) << name << " lacks the scene " << game.entry.data();
        // Without seats there is no table, hence neither a table scene nor a practice game to look
        // for.
        if (game.seats == 0)
            continue;
        EXPECT_TRUE(SceneName::all().contains(game.scene)) << name << " lacks the scene " << game.scene.data();
        const TableGame *played = findTableGame(game.code);
        ASSERT_TRUE(played) << name << " lacks a line in practice/games.cpp";
        EXPECT_EQ(played->name, game.name);
        EXPECT_EQ(played->seats, game.seats) << name;
        // A chipsOfBet of 0 still means that one bet is needed.
        EXPECT_EQ(played->betsNeeded, std::max(1, game.newTable.chipsOfBet)) << name;
    }
    for (const SmallGame &game : smallGames()) {
        expectPicture(game.picture);
        EXPECT_TRUE(SceneName::all().contains(game.picture)) << game.picture.data() << " lacks its window";
    }
    // The other way round: a practice game the client doesn't list would never be found above.
    for (const TableGame &game : tableGames())
        EXPECT_TRUE(findGame(game.code)) << game.name.toStdString() << " lacks a line in core/games.cpp";
}
