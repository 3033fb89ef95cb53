#include "core/player_profile.h"

#include "core/global_state.h"

// Other screens do without them: a part that ends early leaves the rest empty.
static void readRecords(InMessage message, PlayerProfile &profile)
{
    message.readAscii();
    message.readAscii();
    profile.titles << message.readAscii();
    message.readByte();
    message.readAscii();
    message.readString();
    message.readAscii();
    message.readString();
    message.readLong();
    message.readRows(message.readByte(), [&] {
        message.readAscii();
        message.readAscii();
    });
    message.readRows(message.readByte(), [&] {
        message.readAscii();
        message.readString();
        message.readString();
        message.readAscii();
        message.readString();
        message.readAscii();
    });
    message.readRows(message.readByte(), [&] {
        GameStanding standing;
        standing.game = message.readAscii();
        message.readString();
        message.readString();
        standing.wins = message.readInt();
        standing.losses = message.readInt();
        standing.draws = message.readInt();
        standing.level = message.readShort();
        standing.score = message.readLong();
        standing.progress = message.readLong();
        standing.goal = message.readLong();
        if (message.isOk())
            profile.standings << standing;
    });
    profile.isFriend = message.readByte() == 1;
    message.readRows(message.readByte(), [&] {
        Achievement achievement;
        message.readAscii();
        achievement.title = message.readString();
        achievement.description = message.readString();
        achievement.picture = int(message.readLong());
        achievement.time = message.readLong();
        achievement.game = message.readAscii();
        if (message.isOk())
            profile.achievements << achievement;
    });
}

std::optional<PlayerProfile> readPlayerProfile(InMessage &message)
{
    PlayerProfile profile;
    profile.accountName = message.readAscii();
    profile.displayName = message.readString();
    profile.avatar = message.readAscii();
    message.readByte();
    profile.titles << message.readAscii();
    profile.status = message.readString();
    profile.chipBalance = message.readLong();
    profile.manBalance = message.readLong();
    profile.phoneNumber = message.readAscii();
    if (!message.isOk())
        return std::nullopt;
    readRecords(message, profile);
    return profile;
}

void askPlayerProfile(qint64 playerId, const QString &accountName, QObject *owner,
                      std::function<void(const PlayerProfile &)> onProfile,
                      std::function<void()> onFailed, ServerConnection::How how)
{
    OutMessage question("PLAYER_PROFILE");
    question.writeLong(playerId).writeByte(15).writeAscii({});
    const auto onReply = [=](InMessage &answer) {
        if (const auto profile = readPlayerProfile(answer))
            onProfile(*profile);
        else if (onFailed)
            onFailed();
    };
    const auto onEnd = [=](RequestEnd end) {
        if (onFailed && end != RequestEnd::Lost)
            onFailed();
    };
    const auto isHis = [=](InMessage &answer) {
        return accountName.isEmpty() || answer.readAscii().compare(accountName, Qt::CaseInsensitive) == 0;
    };
    server().ask(question, owner, onReply, onEnd, how, isHis);
}

void rememberOwnProfile(const PlayerProfile &profile)
{
    GlobalState::accountName = profile.accountName;
    GlobalState::displayName = profile.displayName;
    GlobalState::avatarId = profile.avatar;
    GlobalState::chipBalance = profile.chipBalance;
    GlobalState::manBalance = profile.manBalance;
    GlobalState::phoneNumber = profile.phoneNumber;
    Q_EMIT GlobalState::events().playerChanged();
}
