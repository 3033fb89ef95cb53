#pragma once

#include "practice/deck.h"
#include "practice/practice_server.h"
#include "tests/peer.h"

#include <gtest/gtest.h>

// Somebody at a table, without a screen, who follows the match by what reaches him.
struct TablePlayer {
    TablePlayer(PracticeServer &practice, const QString &name, const GameTable &table,
                bool plays = true);
    virtual ~TablePlayer() = default;

    // The answer to a move: empty when it was accepted.
    QString move(const OutMessage &message);
    void follow() { peer.receiveAll(std::bind_front(&TablePlayer::read, this)); }
    // The whole table in the middle of a match, as he finds it when he comes in.
    void look();
    QString stateName() const { return stateNames.value(state); }

    virtual void read(Command command, InMessage message);
    virtual void readBoard(InMessage &message) = 0;

    Peer peer;
    Cards hand;
    QMap<int, QString> stateNames;
    QMap<int, qint64> results;
    int slot = -1;
    int turn = -1;
    int state = 0;
};

struct TableServerTest : testing::Test {
    explicit TableServerTest(const QString &game);

    bool runUntil(TablePlayer &player, const std::function<bool()> &holds);
    qint64 chipsAtTable() const;

    PracticeServer practice{QStringLiteral(BUILD_FOLDER "/practice")};
    GameTable &table;
};
