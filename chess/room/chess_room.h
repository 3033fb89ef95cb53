#pragma once

#include "chess/room/chess_table_creation.h"
#include "chess/room/chosen_table.h"
#include "chess/room/room_tables.h"
#include "lobby/tables/tables_screen.h"
#include "net/out_message.h"

// The way to the boards of a chess game: the player chooses a room, and in it a table.
class ChessRoom : public TablesScreen {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")
    Q_PROPERTY(QVariantList rooms MEMBER m_rooms NOTIFY changed)
    Q_PROPERTY(int room READ room NOTIFY changed)
    Q_PROPERTY(int channel MEMBER m_channel NOTIFY changed) // 0 or 1
    Q_PROPERTY(Stage stage MEMBER m_stage NOTIFY changed)
    Q_PROPERTY(RoomTables *tables READ tables CONSTANT)
    Q_PROPERTY(int firstShown MEMBER m_firstShown) // of the tables, on the screen
    Q_PROPERTY(int awaited MEMBER m_awaited NOTIFY awaitedChanged) // the table that was tapped, or none
    Q_PROPERTY(bool hasVariants READ hasVariants CONSTANT)
    Q_PROPERTY(bool showsPastMatches READ showsPastMatches CONSTANT)
    Q_PROPERTY(ChessTableCreation *creation MEMBER m_creation)
    Q_PROPERTY(ChosenTable *chosen MEMBER m_chosen)
    Q_PROPERTY(ChosenTable *invitation MEMBER m_invitation)

public:
    static constexpr int BetsOfRoom = 4;
    enum class Stage { OnTheWay, Refused, Here };
    Q_ENUM(Stage)

    explicit ChessRoom(QQuickItem *parent = nullptr);

    // Null while another scene is open.
    static ChessRoom *instance();

    Q_INVOKABLE void chooseRoom(int room);
    Q_INVOKABLE void chooseChannel(int channel);
    Q_INVOKABLE void tryAgain();

    Q_INVOKABLE void openTable(int id);
    // Nor does its card open late, over what he has tapped since.
    void forgetTapped();
    // To play, or to watch.
    Q_INVOKABLE void enter(ChosenTable *chosen, bool plays);
    Q_INVOKABLE void playAtOnce();
    void create(const OutMessage &request, int level, const QString &password);

    Q_INVOKABLE void openPastMatches();

    int room() const { return m_room; }
    RoomTables *tables() { return &m_tables; }
    qint32 bet(int level) const { return m_tables.bets.value(level); }

Q_SIGNALS:
    void changed();
    void awaitedChanged();

protected:
    void entered() override;
    void beInvited(const Invitation &invitation) override;

private:
    static constexpr int NoTable = -1;

    static KnownTable tableIn(int room, int number);
    void comeIn();
    void goOn();
    Routine visit();
    RoutineOf<bool> readRoom();
    bool showRooms(std::optional<InMessage> bets, std::optional<InMessage> rooms);
    Routine lookAtTables();
    void hearOfTable(InMessage &news);
    void setStage(Stage stage);

    void showInvitation();
    Routine open(ChosenTable::Place place);
    Routine openInvitation(ChosenTable::Place place);
    void setAwaited(int table);
    void leaveCard();

    void go(RoutineOf<bool> way);
    RoutineOf<bool> findSeat();

    static bool hasVariants();
    static bool showsPastMatches() { return !GlobalState::storeReviewMode; }

    QList<OutMessage> m_way; // the steps that are still ahead
    Stage m_stage = Stage::OnTheWay;
    QVariantList m_rooms;
    int m_room = 0;
    int m_channel = 0;
    bool m_knowsRooms = false; // as they are since he came to this one
    RoomTables m_tables{this};
    int m_firstShown = 0;
    RoutineSlot m_visit;
    RoutineSlot m_looking;
    RoutineSlot m_opening; // a card
    int m_awaited = NoTable;
    std::optional<ChosenTable::Place> m_invited; // the newest one, until he has seen it
    ChessTableCreation *m_creation = nullptr;
    ChosenTable *m_chosen = nullptr;
    ChosenTable *m_invitation = nullptr;
};
