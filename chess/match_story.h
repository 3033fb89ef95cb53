#pragma once

#include "chess/match_record.h"

// What is told of a recorded match, as marked-up texts.
struct MatchStory {
    QString heading;
    QString details;
    QString endHeading;
    QString endDetails;
};

MatchStory tell(const MatchRecord &record, const QString &game, bool isWestern);
