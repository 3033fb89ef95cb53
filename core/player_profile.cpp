#include "core/player_profile.h"

#include "core/global_state.h"
#include "net/server_connection.h"

// Behind ranks, achievements and records, which no screen shows from here.
static bool readIsFriend(InMessage &message)
{
    const auto skipAscii = [&](int count) {
        while (count-- > 0)
            message.readAscii();
    };
    const auto skipEach = [&](const std::function<void()> &entry) {
        for (int left = message.readByte(); left > 0 && message.isOk(); --left)
            entry();
    };

    skipAscii(3);
    message.readByte();
    message.readAscii();
    message.readString();
    message.readAscii();
    message.readString();
    message.readLong();
    skipEach([&] { skipAscii(2); });
    skipEach([&] {
        message.readAscii();
        message.readString();
        message.readString();
        message.readAscii();
        message.readString();
        message.readAscii();
    });
    skipEach([&] {
        message.readAscii();
        message.readString();
        message.readString();
        for (int i = 0; i < 3; ++i)
            message.readInt();
        message.readShort();
        for (int i = 0; i < 3; ++i)
            message.readLong();
    });
    return message.readByte() == 1;
}

std::optional<PlayerProfile> readPlayerProfile(InMessage &message)
{
    PlayerProfile profile;
    profile.accountName = message.readAscii();
    profile.displayName = message.readString();
    profile.avatar = message.readAscii();
    message.readByte();
    message.readAscii();
    message.readString();
    profile.chipBalance = message.readLong();
    profile.manBalance = message.readLong();
    profile.phoneNumber = message.readAscii();
    if (!message.isOk())
        return std::nullopt;
    profile.isFriend = readIsFriend(message); // the rest does without
    return profile;
}

void askPlayerProfile(qint64 playerId, QObject *owner,
                      std::function<void(const PlayerProfile &)> onProfile,
                      std::function<void()> onFailed)
{
    OutMessage question("PLAYER_PROFILE");
    question.writeLong(playerId).writeByte(15).writeAscii({});
    const auto onReply = [=](InMessage &answer) {
        if (const auto profile = readPlayerProfile(answer))
            onProfile(*profile);
        else if (onFailed)
            onFailed();
    };
    server().ask(question, owner, onReply, [=](RequestEnd how) {
        if (onFailed && how != RequestEnd::Lost)
            onFailed();
    });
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
