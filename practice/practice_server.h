#pragma once

#include "practice/accounts.h"
#include "practice/bau_cua/rounds.h"
#include "practice/best_hands.h"
#include "practice/bots.h"
#include "practice/cash_out.h"
#include "practice/chess/ratings.h"
#include "practice/chess/records.h"
#include "practice/chess/waiting_room.h"
#include "practice/certificate.h"
#include "practice/content_server.h"
#include "practice/events.h"
#include "practice/house.h"
#include "practice/jackpots.h"
#include "practice/log_ins.h"
#include "practice/match_records.h"
#include "practice/mini_games/higher_lower.h"
#include "practice/mini_games/golden_eggs.h"
#include "practice/mini_games/poker_reels.h"
#include "practice/mini_games/prize_wheel.h"
#include "practice/pages.h"
#include "practice/places.h"
#include "practice/players.h"
#include "practice/portal.h"
#include "practice/chat_rooms.h"
#include "practice/private_mail.h"
#include "practice/rankings.h"
#include "practice/recharges.h"
#include "practice/session.h"
#include "practice/sharing.h"
#include "practice/shop.h"
#include "practice/slots/slot_games.h"
#include "practice/tables.h"
#include "practice/tai_xiu/rounds.h"
#include "practice/timetable.h"
#include "practice/transfers.h"

#include <QRandomGenerator>
#include <QWebSocketServer>

// Stands in for the game server on one machine. Each service of the portal registers the commands
// that it answers; what a test wants to go wrong is told here.
class PracticeServer : public QObject {
    Q_OBJECT

public:
    using Handler = std::function<void(Session &, InMessage &)>;
    enum class For { Everybody, Players };

    // Keeps its certificate in the folder.
    explicit PracticeServer(const QString &folder);
    ~PracticeServer() override;

    // A port of 0 is any free one.
    bool start(quint16 port = 0, quint16 contentPort = 0);
    quint16 port() const { return m_sockets.serverPort(); }
    // The file by which clients come to trust this server.
    QString certificate() const { return m_certificate.path; }

    // A command that is for players is refused to those who have not logged in.
    void on(Command command, Handler handler, For whom = For::Players);
    const QList<Session *> &sessions() const { return m_sessions; }
    Session *sessionOf(const Account &account) const;

    // Those who come from now on meet another server that keeps to the same messages.
    bool hasOtherHabits = false;

    // For tests: what happens to the next request of a command.
    void refuseNext(Command command, const QString &text) { m_faults[command.code()].refusal = text; }
    void answerLate(Command command, double seconds) { m_faults[command.code()].delay = seconds; }
    Timetable delays; // of late answers, apart from what the server does by itself
    // Never, though it does what was asked.
    void leaveUnanswered(Command command) { m_unanswered << command.code(); }
    void answerTwice(Command command) { m_faults[command.code()].twice = true; }
    // Sends only so many bytes of the answer, then ends the connection.
    void breakOff(Command command, int bytes) { m_faults[command.code()].brokenAt = bytes; }
    // Without a word; they may come back.
    void dropEverybody();

Q_SIGNALS:
    void entered(Session *session);
    void left(Session *session);

private:
    friend class Session;
    struct Fault {
        QString refusal;
        double delay = 0;
        bool twice = false;
        int brokenAt = -1;
    };
    struct Service {
        Handler handler;
        For whom;
    };

    void welcome(QWebSocket *socket);
    void handle(Session &session, Command command, InMessage &message);
    void deliver(Session &session, const OutMessage &answer);

    PracticeCertificate m_certificate;
    QWebSocketServer m_sockets;
    QList<Session *> m_sessions;
    QHash<quint16, Service> m_services;
    QHash<quint16, Fault> m_faults;
    QSet<quint16> m_unanswered;

public:
    ContentServer content{m_certificate};

    // The services of the portal; last, since they register with what stands above.
    Timetable timetable;
    QRandomGenerator random = QRandomGenerator::securelySeeded();
    Accounts accounts{this};
    Players players{this};
    MatchRecords matchRecords{this};
    Tables tables{this};
    Places places{this};
    Chess::Ratings chessRatings;
    Chess::Records chessRecords{this};
    Chess::WaitingRoom waitingRoom{this};
    Shop shop{this};
    CashOut cashOut{this};
    Transfers transfers{this};
    Sharing sharing{this};
    Recharges recharges{this};
    Events events{this};
    Rankings rankings{this};
    BestHands bestHands{this};
    Jackpots jackpots{this};
    House house{this};
    PokerReels pokerReels{this};
    Slots::SlotGames slotGames{this};
    HigherLower higherLower{this};
    PrizeWheel prizeWheel{this};
    GoldenEggs goldenEggs{this};
    TaiXiuRounds taiXiu{this};
    BauCuaRounds bauCua{this};
    Portal portal{this};
    Pages pages{this};
    LogIns logIns{this};
    ChatRooms chatRooms{this};
    PrivateMail privateMail{this};
    Bots bots{this};
};
