#pragma once

#include "core/known_table.h"

#include <QObject>
#include <QStringList>

enum class Money { Chip, Man };

// To a table of the game that the player is looking at, by somebody who sits there.
struct Invitation {
    QString host;
    KnownTable table;
};

// What outlives a screen: who plays, which game and table were chosen, and what one screen leaves
// for the next. Screens read and write the fields; the signals come from events().
class GlobalState : public QObject {
    Q_OBJECT

public:
    static GlobalState &events();

    // The player. A log-out clears all of this.
    static inline bool isLoggedIn = false;
    static inline QString loginType; // "log" after an account log-in, "fb" after a social one
    static inline qint64 playerId = 0;
    static inline QString accountName; // empty until his profile has come
    static inline QString displayName;
    static inline QString avatarId;
    static inline QString ownAvatarSprite; // the source of the picture
    static inline QString chosenAvatar;    // in place of the one that his id gives him
    static inline QString phoneNumber;     // empty while none is verified
    static inline qint64 chipBalance = 0;
    static inline qint64 previousChipBalance = 0;
    static inline qint64 manBalance = 0;
    static inline int unreadLetters = 0;
    static inline int eventCount = 0; // in the portal
    static inline bool canTransfer = false;
    static inline bool canCashOut = false;
    static inline bool storeReviewMode = false;
    static inline bool openGiftCodeTab = false; // the recharge screen opens on its "GIFT" tab

    // Where the player is, and where he goes back to.
    static inline QString gameCode;
    static inline QString gameTitle;
    static inline bool comesBack = false; // into his account, after a lost connection

    // The table that has let him in, until he comes to a list from the lobby.
    static inline KnownTable table;
    static inline int clientMode = 0; // what he does there: 0 watches, 1 plays

    // The chess match that he looks at again. A log-out clears this too.
    static inline QString reviewReturnScene;
    static inline QString reviewGameCode;
    static inline qint64 reviewMatchId = 0;
    static inline qint64 reviewPlayerId = 0;

    // Texts that one screen leaves for the next.
    static inline QString pendingNotEnoughText; // not shown: the list offers more Gold in words of its own
    static inline QString pendingToast;

    // What players seem to say of themselves; the last digit of an id chooses the line.
    static const QStringList cannedStatusLines;

    static bool isProfileKnown() { return !accountName.isEmpty(); }
    static bool hasVerifiedPhone() { return phoneNumber.trimmed().size() > 6; }
    static void setMoney(Money kind, qint64 amount);
    static void chooseAvatar(const QString &source);
    static void setUnread(int letters);
    // At log-out, and when the connection is lost. Open screens go on listening.
    static void resetState();

Q_SIGNALS:
    void moneyChanged(Money kind);
    // His profile has arrived, with names and balances.
    void playerChanged();
    void avatarChosen();
    void unreadChanged();
    void gameExit(const QString &gameCode, int amount);
    // Whoever can use it, in whatever scene.
    void invited(const Invitation &invitation);
};
