#pragma once

#include "net/in_message.h"
#include "table/seat_player.h"

#include <QHash>

// The messages that are the same at every table, each read whole. A reader that meets the end too
// early fails the message.

// The server leads every player from state to state; the name says what he can do.
struct TableState {
    int id = 0;
    QString name;
    int kind = 0; // 1 where a play is a single card
};

struct Turn {
    static constexpr int Countdown = -2; // in place of a slot: a match is about to begin

    int slot = -1;
    int length = 0; // seconds
    int elapsed = 0;
};

struct TableData {
    QHash<int, TableState> states;
    int phase = 0; // the state of the table itself, where that differs from its players'
    int mySlot = -1;
    bool isPlaying = false;
    QList<SeatPlayer> players;
    int ownerSlot = -1;
    Turn turn;
    int state = 0;
    QHash<int, int> points; // of each slot
};

// Up to the board, which every game reads by itself.
TableData readTableData(InMessage &message);
// What the players of the slots have won against each other.
QHash<int, int> readMatchPoints(InMessage &message);

// A player who sits down; without a name the place of this slot has been left.
SeatPlayer readSeatChange(InMessage &message);
Turn readTurn(InMessage &message);

struct MatchResult {
    int slot = -1;
    int place = 0; // from 1 for the first to 4 for the last, or as a game counts them
    qint64 amount = 0;
    qint64 playerId = 0; // who sat there then

    bool operator==(const MatchResult &) const = default;
};
QList<MatchResult> readResults(InMessage &message);

// Cards that lie together on a board, open or counted.
struct CardGroup {
    int slot = 0; // below zero for the middle
    int position = 0; // among those of its slot
    int kind = 0; // 1 is the hand
    bool isOpen = false;
    int count = 0;
    QList<int> cards = {};
};
QList<CardGroup> readBoard(InMessage &message);
// By itself it knows only its kind and cards.
CardGroup readCardGroup(InMessage &message);

// Cards that go from one line to another. A slot below zero is the deck, or the middle.
struct CardMove {
    QList<int> ids;
    int fromSlot = 0;
    int fromLine = 0;
    int toSlot = 0;
    int toLine = 0;
    int position = 0;

    bool operator==(const CardMove &) const = default;
};
CardMove readMove(InMessage &message);
