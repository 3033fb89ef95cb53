#pragma once

#include "lobby/tables/table_messages.h"

#include <QVariantMap>

// How long the players of a table may think, and what its owner has barred.
struct TableTerms {
    static constexpr int NoLimit = -1;
    static const QStringList variants;

    int gameMinutes = 0;
    int moveSeconds = NoLimit;
    int addedSeconds = 0;
    int variant = 0;

    explicit TableTerms(const QHash<QString, QString> &options = {});

    QString game() const;
    QString move() const;
};

// As a scene shows a table: its players and terms.
QVariantMap describe(const ZoneTableData &table);
