#include "chess/room/table_terms.h"

#include "core/avatars.h"
#include "core/formats.h"

#include <QRegularExpression>

using namespace Qt::StringLiterals;

const QStringList TableTerms::variants{u"Bình thường"_s, u"Liệt tốt 1"_s, u"Liệt tốt 5"_s,
                                       u"Liệt mã 2 tốt 5"_s, u"Nghĩ 50s"_s};

// Some servers write the unit behind it.
static int numberIn(const QString &text)
{
    static const QRegularExpression number(u"-?\\d+"_s);
    return number.match(text).captured().toInt();
}

TableTerms::TableTerms(const QHash<QString, QString> &options)
    : gameMinutes(numberIn(options.value(u"matchDuration"_s)))
    , moveSeconds(numberIn(options.value(u"turnDuration"_s)))
    , addedSeconds(numberIn(options.value(u"accDuration"_s)))
    , variant(numberIn(options.value(u"blockSoftware"_s)))
{
    if (moveSeconds <= 1)
        moveSeconds = NoLimit;
}

QString TableTerms::game() const
{
    return u"%1'/ván"_s.arg(gameMinutes);
}

QString TableTerms::move() const
{
    if (moveSeconds == NoLimit)
        return u"∞'/nước"_s;
    return moveSeconds < 60 ? u"%1s/nước"_s.arg(moveSeconds) : u"%1'/nước"_s.arg(moveSeconds / 60);
}

QVariantMap describe(const ZoneTableData &table)
{
    QVariantList players;
    for (const ZoneTableData::Player &player : table.players) {
        players << QVariantMap{{u"name"_s, player.name},
                               {u"avatar"_s, GameUtil::avatarSource(player.avatar)},
                               {u"chips"_s, GameUtil::formatMoney(player.chips)}};
    }
    const TableTerms terms(table.options);
    return {{u"players"_s, players},
            {u"game"_s, terms.game()},
            {u"move"_s, terms.move()},
            {u"added"_s, u"%1s"_s.arg(terms.addedSeconds)},
            {u"variant"_s, TableTerms::variants.value(terms.variant)}};
}
