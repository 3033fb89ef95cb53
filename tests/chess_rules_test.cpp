#include "chess/rules.h"
#include "tests/chess_pieces.h"

#include <gtest/gtest.h>

using namespace Qt::StringLiterals;

static QList<int> sorted(QList<int> squares)
{
    std::sort(squares.begin(), squares.end());
    return squares;
}

TEST(ChessRules, TheSquaresOfEachPieceAreLit)
{
    const QString chinese = u"xiangqi"_s;
    const QString hidden = u"mystery_xiangqi"_s;
    const QString western = u"chess"_s;
    struct Case {
        QString game;
        QString pieces; // the first one is tapped
        QList<int> lit;
    };
    for (const Case &each : QList<Case>{
             {chinese, u"49@1 57@10"_s, {12}},
             {chinese, u"49@10 57@11"_s, {27, 29}},
             {chinese, u"25@38 -57@28"_s, {22}},
             {chinese, u"25@2 -57@18 58@10"_s, {22}},
             {chinese, u"33@0 -57@27 34@1"_s, {9, 18, 27}},
             {chinese, u"41@8 -57@6 -58@3 57@17"_s, {3, 7}},
             {chinese, u"57@45"_s, {46, 54}},
             {chinese, u"57@89"_s, {88}},
             {chinese, u"-57@0"_s, {1}},
             {chinese, u"-57@50"_s, {41}},
             {chinese, u"17@13 -57@5"_s, {3, 5, 21, 23}},
             {chinese, u"8@4 -8@85"_s, {3, 5, 13}},
             {hidden, u"17@40"_s, {30, 32, 48, 50}},
             {hidden, u"17?@3"_s, {13}},
             {hidden, u"25@38"_s, {18, 22, 54, 58}},
             {hidden, u"57=49@1 58@10"_s, {12}},
             {western, u"40@0"_s, {10, 17}},
             {western, u"24@0 48@8 -48@3"_s, {1, 2, 3}},
             {western, u"52@12 -40@20"_s, {}},
             {western, u"52@12 -40@28"_s, {20}},
             {western, u"48@8 -40@15 -41@17"_s, {16, 17, 24}},
             {western, u"-55@55 40@46 41@48"_s, {39, 46, 47}},
             {western, u"48@56"_s, {}},
         }) {
        const Rules &rules = *Rules::of(each.game);
        const Position position(piecesOf(each.pieces));
        EXPECT_EQ(sorted(rules.targets(position, position.pieces().first())), each.lit)
            << each.pieces.toStdString();
    }
}

static void play(const Rules &rules, Position &position, int from, int to,
                 const QList<Position::Change> &changes = {})
{
    const auto step = rules.step(position, from, to);
    ASSERT_TRUE(step);
    position.play(*step, changes);
}

TEST(ChessRules, APawnThatHasGoneTwoSquaresIsTakenWhereItPassedAndComesBack)
{
    const Rules &rules = *Rules::of(u"chess"_s);
    Position position(piecesOf(u"-51@27 -53@29 52@12 8@4"_s));
    play(rules, position, 12, 28);
    EXPECT_EQ(sorted(rules.targets(position, *position.at(27))), (QList<int>{19, 20}));
    EXPECT_EQ(sorted(rules.targets(position, *position.at(29))), (QList<int>{20, 21}));
    play(rules, position, 27, 20);
    EXPECT_FALSE(position.at(28));
    ASSERT_EQ(position.taken(true).size(), 1);
    EXPECT_EQ(position.taken(true).first().takenIn, 2);

    EXPECT_EQ(position.takeBack()->victim, 52);
    EXPECT_EQ(position.at(28)->id, 52);
    play(rules, position, 29, 21); // another move ends the chance
    play(rules, position, 4, 5);
    EXPECT_EQ(rules.targets(position, *position.at(27)), QList<int>{19});
}

TEST(ChessRules, KingAndRookCastleWhileBothStandWhereTheyBegan)
{
    const Rules &rules = *Rules::of(u"chess"_s);
    Position position(piecesOf(u"8@4 24@0 25@7 -8@60 -24@56"_s));
    const auto castles = [&](int king, int to) {
        return rules.targets(position, *position.at(king)).contains(to);
    };
    EXPECT_FALSE(castles(4, 2)); // nothing is known of them
    position.setCastling(true, false);
    EXPECT_TRUE(castles(4, 2) && castles(4, 6));
    EXPECT_FALSE(castles(60, 58));
    EXPECT_TRUE(rules.keepsCastling(position, true));

    play(rules, position, 4, 2);
    EXPECT_EQ(position.at(3)->id, 24);
    position.takeBack();
    EXPECT_TRUE(position.at(0) && castles(4, 2));
    play(rules, position, 7, 15);
    play(rules, position, 15, 7);
    EXPECT_TRUE(castles(4, 2));
    EXPECT_FALSE(castles(4, 6));
    EXPECT_TRUE(rules.keepsCastling(position, true));
    play(rules, position, 4, 5);
    play(rules, position, 5, 4);
    EXPECT_FALSE(castles(4, 2));
    EXPECT_FALSE(rules.keepsCastling(position, true));
}

TEST(ChessRules, WhatIsTurnedOverOrPromotedIsCoveredOrAPawnAgainWhenTheMoveIsTakenBack)
{
    const Rules &hidden = *Rules::of(u"mystery_xiangqi"_s);
    Position position = hidden.start();
    play(hidden, position, 19, 82, {{41, 34}, {-49, -61}});
    EXPECT_EQ(position.at(82)->code, 34);
    const Position::Piece victim = position.taken(false).first();
    EXPECT_TRUE(victim.isOpen && victim.wasCovered && victim.code == -61);
    position.takeBack();
    EXPECT_FALSE(position.at(19)->isOpen || position.at(82)->isOpen);
    EXPECT_FALSE(position.takeBack());

    const Rules &western = *Rules::of(u"chess"_s);
    Position ending(piecesOf(u"52@52 -48@8"_s));
    EXPECT_TRUE(western.promotes(*ending.at(52), 60) && western.promotes(*ending.at(8), 0));
    play(western, ending, 52, 60);
    ending.change({52, 16});
    EXPECT_EQ(western.kindOf(ending.at(60)->code), Rules::Kind::Queen);
    ending.takeBack();
    EXPECT_EQ(ending.at(52)->code, 52);
}
