#pragma once

#include <QString>

#include <span>

// What the server is told of a new table: names and values, in this order.
struct TableOption {
    QLatin1StringView name;
    QLatin1StringView value = {};
};
struct TableOptions {
    std::span<const TableOption> list = {};
    int count = int(list.size()); // as the message gives it
    bool isForQuickPlay = false;  // a table that the player sets up himself has none
};

struct NewTable {
    // Its bet is at most this part of the player's chips, 0 for the lowest one.
    int chipsOfBet = 0;
    // The same for the bet of "Chơi ngay". At the table from which he comes it may be twice that part.
    int chipsOfOffer = 100;
    TableOptions options = {};
    bool hasMaxBet = false;   // which its owner chooses
    bool capsRaises = false;  // it limits each of them, and not all that a player bets
    bool hasFewSeats = false; // two players are enough, if he says so
};

// From where a player comes to a list of tables. Who was put out of one has lost its zone, too.
enum class Origin { Lobby, Table, PutOut };

// A game that has an icon in the lobby.
struct Game {
    QLatin1StringView icon;  // the code of its icon, and the name of its picture
    QStringView name;        // below the icon
    QLatin1StringView code;  // by which the server and the open tables know it
    QStringView title;
    QLatin1StringView entry; // the scene that the lobby opens

    // Games at tables: their scene, and where the server leaves those whom it puts out.
    QLatin1StringView scene = {};
    int seats = 0;
    Origin putOut = Origin::Table;
    NewTable newTable = {};
};

// How the window of a small game opens.
struct Opening {
    double growsTo = 0;  // its scale in the end; 0 for one that is there at once
    bool inFront = true; // also if it was open behind another one
};

// A game in a window that floats over every screen.
struct SmallGame {
    QLatin1StringView picture; // the name of that, and of its window
    QStringView name;          // in the launcher
    Opening opening = {};
    QStringView title = name; // of its window
};

// In the order of their icons.
std::span<const Game> allGames();
// By the server's code; null for one that isn't known.
const Game *findGame(const QString &code);
// Those at the boards, which share their rooms and the records of their players.
bool isChess(const QString &code);
// In the order of the launcher.
std::span<const SmallGame> smallGames();
// Tien Len has two of them, and a setting says which one opens.
QString tableScene(const Game &game);
