/*
 * Hands QML the finished texts of a recorded match, with a heading and details for the match and
 * another pair for its end.
 */
#pragma once

#include "chess/match_record.h"

#include <QtQml/qqmlregistration.h>

// What is told of a recorded match, as marked-up texts.
struct MatchStory {
    Q_GADGET
    QML_ANONYMOUS
    Q_PROPERTY(QString heading MEMBER heading)
    Q_PROPERTY(QString details MEMBER details)
    Q_PROPERTY(QString endHeading MEMBER endHeading)
    Q_PROPERTY(QString endDetails MEMBER endDetails)

public:
    // tell fills these four by position, so their order matters.
    QString heading;
    QString details;
    QString endHeading;
    QString endDetails;
};

MatchStory tell(const MatchRecord &record, const QString &game, bool isWestern);
