/*
 * Fills a player's card in two steps: what the table knows is shown at once, and friendship and
 * records follow when the server has answered. m_player is set first, because the answer is
 * checked against it and the buttons act on it. The properties of the card share the signal
 * changed(), so it is emitted once after a group of fields has been set. Records are kept for
 * chess games only.
 */
#include "shell/player_info.h"

#include "core/avatars.h"
#include "core/formats.h"
#include "core/games.h"
#include "core/global_state.h"
#include "shell/report_panel.h"

#include <QDateTime>

using namespace Qt::StringLiterals;

static QString aboutHimself(const PlayerProfile &profile)
{
    QStringList parts = profile.titles + QStringList{profile.status};
    // Empty parts would leave a dot with nothing beside it.
    parts.removeAll({});
    return parts.join(u" · ");
}

void PlayerInfo::showPlayerInfo(const Player &player, Mode mode, bool hasRecords)
{
    m_player = player;
    m_mode = mode;
    // Empty means not known yet, so isKnown() is false until the profile arrives, although
    // isFriend() already says no.
    m_isFriend.reset();
    m_isChanging = false;
    // Lets go of the receiver of a friend request made on the card before, whose answer would
    // otherwise be taken for this player.
    m_change.reset();
    m_hasRecords = hasRecords;
    // His own card without records has nothing to wait for, so it asks the server nothing.
    m_isAwaited = hasRecords || mode != Mode::Me;
    // Clears the records of the player who was shown before.
    setRecords({});
    Q_EMIT changed();
    const QStringList &lines = GlobalState::cannedStatusLines;
    m_name->setText(player.accountName);
    m_status->setText(hasRecords ? QString() : lines.value(int(player.id % lines.size())));
    const bool isMe = mode == Mode::Me; // at a table he may have less before him
    m_chip->setText(GameUtil::formatMoney(isMe ? GlobalState::chipBalance : player.chip));
    m_man->setText(GameUtil::formatMoney(isMe ? GlobalState::manBalance : player.man));
    m_avatar->setSource(player.avatar);
    m_panel->open();
    if (!m_isAwaited)
        return;
    askPlayerProfile(player.id, player.accountName, m_panel, [=, this](const PlayerProfile &profile) {
        if (player.id != m_player.id)
            return; // it is his own card by now
        m_isAwaited = false;
        m_isFriend = profile.isFriend;
        if (hasRecords) {
            m_status->setText(aboutHimself(profile));
            setRecords(profile);
        }
        Q_EMIT changed();
    }, [this] {
        m_isAwaited = false;
        Q_EMIT changed();
    });
}

void PlayerInfo::setRecords(const PlayerProfile &profile)
{
    m_standings.clear();
    for (const GameStanding &standing : profile.standings) {
        if (!isChess(standing.game))
            continue;
        // A goal of 0 counts as 1, to avoid dividing by it. Progress 3 of 4 gives 0.75, and 12 of
        // 10 is held at 1, while the text below still says 12/10.
        const double progress = double(standing.progress) / std::max<qint64>(1, standing.goal);
        m_standings << QVariantMap{
            {u"title"_s, findGame(standing.game)->title.toString()},
            {u"level"_s, standing.level},
            {u"results"_s, u"%1 thắng  %2 hòa  %3 thua"_s.arg(standing.wins)
                               .arg(standing.draws).arg(standing.losses)},
            {u"score"_s, QString::number(standing.score)},
            {u"progress"_s, std::clamp(progress, 0.0, 1.0)},
            {u"steps"_s, u"%1/%2"_s.arg(standing.progress).arg(standing.goal)}};
    }
    m_achievements = profile.achievements;
    // Filtered here and not in trophies(), so a picture and its achievement have the same index in
    // showAchievement().
    m_achievements.removeIf([](const Achievement &achieved) { return !isChess(achieved.game); });
}

QStringList PlayerInfo::trophies() const
{
    QStringList trophies;
    for (const Achievement &achieved : m_achievements)
        trophies << GameUtil::avatarSource(achieved.picture);
    return trophies;
}

void PlayerInfo::showAchievement(int index)
{
    // An index outside the list gives an empty achievement instead of a crash.
    const Achievement achieved = m_achievements.value(index);
    const QString day = QDateTime::fromMSecsSinceEpoch(achieved.time).toString(u"dd-MM-yyyy"_s);
    // One call fills all three places at once, so a %2 inside a title stays as it is.
    m_story->setText(u"Thành tích: %1\nMô tả: %2\nNgày đạt: %3"_s.arg(
        achieved.title, achieved.description, day));
    m_trophy->setSource(GameUtil::avatarSource(achieved.picture));
    m_achievement->open();
}

void PlayerInfo::report()
{
    m_panel->hide();
    shell<ReportPanel>()->openReportPanel(ReportPanel::Mode::Report, m_player.accountName,
                                          m_player.id);
}

void PlayerInfo::writeMessage()
{
    m_panel->hide();
    // Unlike a report, a message goes without the id, by name alone.
    shell<ReportPanel>()->openReportPanel(ReportPanel::Mode::Message, m_player.accountName);
}

// Where a card shows records it stays open, and the server knows the player by his name alone.
void PlayerInfo::changeFriend()
{
    if (!m_hasRecords)
        m_panel->close();
    // Settled before the request goes out, so the answer sets what was asked for then. A
    // friendship that isn't known yet counts as none.
    const bool makesFriend = !isFriend();
    OutMessage request(makesFriend ? Command("FRIEND.CREATE") : Command("FRIEND.DELETE"));
    if (!m_hasRecords)
        request.writeLong(m_player.id);
    request.writeAscii(m_player.accountName);
    const auto setChanging = [this](bool isChanging) {
        m_isChanging = isChanging;
        Q_EMIT changed();
    };
    // Makes isKnown() false until the request has ended or three seconds have passed.
    setChanging(true);
    // Must come before m_change is replaced, since the old request is found by its address.
    if (m_change)
        server().forget(request.command(), m_change.get()); // that answer may be lost
    m_change = std::make_unique<QObject>();
    server().tell(request, m_change.get(), [=, this](InMessage &) {
        m_isFriend = makesFriend;
        setChanging(false);
    }, [=](RequestEnd) { setChanging(false); });
    // Only the waiting ends here. The request is not forgotten, so an answer that comes later can
    // still set the friendship, unless a new try or another card has replaced its receiver.
    server().callWhenOverdue(m_change.get(), 3, [=] { setChanging(false); }); // he may try again
}

void PlayerInfo::kick()
{
    m_panel->close();
    server().tell(OutMessage("KICK_PLAYER").writeAscii(m_player.accountName), this);
}
