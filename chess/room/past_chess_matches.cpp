#include "chess/room/past_chess_matches.h"

#include "core/avatars.h"
#include "core/games.h"
#include "core/global_state.h"
#include "core/match_query.h"
#include "core/notices.h"
#include "engine/scenes.h"

#include <QDateTime>

using namespace Qt::StringLiterals;

static const SceneName pastMatches{u"ReviewMatchScene"_s, u"qrc:/Chess/ReviewMatchScene.qml"_s};

static QString written(QDate day)
{
    return day.toString(u"dd/MM/yyyy"_s);
}

void PastChessMatches::created()
{
    connect(&m_request, &ListRequest::changed, this, &PastChessMatches::changed);
    m_lastDay = QDate::currentDate();
    m_firstDay = m_lastDay.addDays(-7);
    connect(m_calendar, &DatePicker::picked, this, [this](QDate day) {
        *m_picked = day;
        Q_EMIT changed();
    });
    if (GlobalState::isLoggedIn)
        search();
}

QVariantList PastChessMatches::games()
{
    QVariantList games{QVariantMap{{u"key"_s, QString()}, {u"label"_s, u"Tất cả"_s}}};
    for (const Game &game : allGames()) {
        if (isChess(game.code))
            games << QVariantMap{{u"key"_s, QString(game.code)}, {u"label"_s, game.title.toString()}};
    }
    return games;
}

QString PastChessMatches::firstDay() const
{
    return written(m_firstDay);
}

QString PastChessMatches::lastDay() const
{
    return written(m_lastDay);
}

QString PastChessMatches::page() const
{
    if (place() > 0)
        return u"Trang %1"_s.arg((place() - 1) / PageSize + 1);
    const int before = -place() / PageSize; // how many pages lie behind it
    return before ? u"Trang Cuối - %1"_s.arg(before) : u"Trang Cuối"_s;
}

bool PastChessMatches::hasPrevious() const
{
    return place() != FirstPage && !isNewSearch() && (m_hasPrevious || place() != m_place);
}

bool PastChessMatches::hasNext() const
{
    return place() != LastPage && !isNewSearch() && (m_hasNext || place() != m_place);
}

void PastChessMatches::chooseGame(const QString &code)
{
    m_game = code;
    Q_EMIT changed();
    search();
}

void PastChessMatches::chooseFirstDay()
{
    pick(&m_firstDay);
}

void PastChessMatches::chooseLastDay()
{
    pick(&m_lastDay);
}

void PastChessMatches::pick(QDate *day)
{
    m_picked = day;
    m_calendar->open(*day);
}

void PastChessMatches::search()
{
    m_isNewSearch = true;
    ask(FirstPage);
}

void PastChessMatches::turnToFirst()
{
    ask(FirstPage);
}

void PastChessMatches::turnToLast()
{
    ask(LastPage);
}

void PastChessMatches::turnPage(bool next)
{
    if (next ? hasNext() : hasPrevious())
        ask(place() + (next ? PageSize : -PageSize));
}

static QVariantMap readMatch(InMessage &reply)
{
    const qint64 id = reply.readLong();
    const QString code = reply.readAscii();
    const QDateTime start = QDateTime::fromMSecsSinceEpoch(reply.readLong());
    const int seconds = reply.readInt() / 1000;
    int avatar = 0;
    QString opponent;
    reply.readRows(reply.readByte(), [&] {
        const bool isMe = reply.readLong() == GlobalState::playerId;
        const int number = reply.readShort();
        const QString name = reply.readAscii();
        if (isMe && !opponent.isEmpty())
            return;
        avatar = number;
        opponent = name;
    });
    const Game *game = findGame(code);
    return {{u"id"_s, QString::number(id)},
            {u"game"_s, code},
            {u"icon"_s, game ? QString(game->icon) : QString()},
            {u"title"_s, game ? game->title.toString() : QString()},
            {u"time"_s, start.toString(u"HH:mm  dd-MM-yyyy"_s)},
            {u"duration"_s, u"%1s"_s.arg(seconds)},
            {u"avatar"_s, GameUtil::avatarSource(avatar)},
            {u"opponent"_s, opponent}};
}

void PastChessMatches::ask(int place)
{
    m_asked = place;
    OutMessage question("LIST_MATCH");
    question.writeLong(GlobalState::reviewPlayerId).writeAscii(m_game);
    question.writeAscii(firstDay()).writeAscii(written(lastDayForServer(m_lastDay))).writeAscii({}).writeShort(place);
    const auto read = [](InMessage &reply) {
        return reply.readRows(reply.readByte(), [&]() -> QVariant { return readMatch(reply); });
    };
    m_request.ask(question, read, [=, this](const QVariantList &rows) { show(place, rows); });
}

// Beyond the first or the last page there is nothing: the one that he saw stays. Who has turned several
// at once may have passed some that have matches.
void PastChessMatches::show(int place, const QVariantList &rows)
{
    m_isNewSearch = false;
    const bool isEnd = place == FirstPage || place == LastPage;
    if (!rows.isEmpty() || isEnd) {
        m_rows = rows;
        m_place = rows.isEmpty() ? FirstPage : place;
        m_hasPrevious = m_place != FirstPage;
        m_hasNext = m_place != LastPage && !rows.isEmpty();
    } else if (place == m_place + PageSize) {
        m_hasNext = false;
    } else if (place == m_place - PageSize) {
        m_hasPrevious = false;
    }
    Q_EMIT changed();
}

void PastChessMatches::watch(const QString &id, const QString &game)
{
    const Game *played = findGame(game);
    if (!played || !SceneName::all().contains(tableScene(*played))) {
        GameUtil::showMessage(u"Tính năng đang phát triển."_s);
        return;
    }
    GlobalState::reviewMatchId = id.toLongLong();
    GlobalState::reviewGameCode = game;
    Scenes::instance().load(u"ChessReplayScene"_s);
}

void PastChessMatches::back()
{
    const QString &scene = GlobalState::reviewReturnScene;
    Scenes::instance().load(scene.isEmpty() ? u"Lobby"_s : scene);
}
