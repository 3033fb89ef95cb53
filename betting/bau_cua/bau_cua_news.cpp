/*
 * Turns the room's messages into plain structures, reading fields strictly in the order they are
 * sent. Fields without use are still read, or those after them would shift. Nothing here checks
 * whether reading succeeded; the room asks isOk() before it uses a result.
 */
#include "betting/bau_cua/bau_cua_news.h"

using namespace Qt::StringLiterals;

namespace BauCuaNews {

Entry readEntry(InMessage &reply)
{
    // The second pot sent goes to index 2 and the third to index 1; the stakes after them need no
    // such swap.
    constexpr size_t Board[] = {0, 2, 1, 3, 4, 5}; // there the crab comes before the shrimp
    static const QStringList names{u"Bầu"_s, u"Tôm"_s, u"Cua"_s, u"Cá"_s, u"Gà"_s, u"Hươu"_s};
    Entry entry;
    entry.isOpen = reply.readString().contains(u"bet"_s);
    entry.seconds = reply.readByte();
    for (int face = 0; face < Faces; ++face)
        reply.readInt();
    for (const size_t face : Board)
        entry.pots[face] = reply.readLong();
    for (qint64 &stake : entry.stakes)
        stake = reply.readLong();
    entry.thrown = reply.readRows(reply.readByte(), [&] {
        Dice dice;
        // A name that isn't in the list gives -1, which is Unknown.
        for (const QString &name : reply.readString().split(u'-'))
            dice << int(names.indexOf(name));
        return dice;
    });
    entry.number = reply.readInt();
    return entry;
}

Amounts readPots(InMessage &push)
{
    for (int face = 0; face < Faces; ++face)
        push.readInt();
    Amounts pots{};
    for (qint64 &pot : pots)
        pot = push.readLong();
    return pots;
}

Dice readDice(InMessage &push)
{
    for (int die = 0; die < 3; ++die)
        push.readByte();
    const QStringList faces = push.readString().split(u'-');
    Dice dice;
    for (int die = 0; die < 3; ++die) {
        // Faces are sent from 1, so 6 becomes 5. A missing or unreadable one counts as 0 and
        // becomes -1, again Unknown.
        const int face = faces.value(die).toInt() - 1;
        dice << (face < Faces ? face : Unknown);
    }
    return dice;
}

// Each entry ends with a semicolon: 3-20000;5-10000; The amounts may have decimals.
Amounts readPrizes(InMessage &push)
{
    QStringList entries = push.readString().split(u';');
    // The last semicolon leaves an empty piece behind it.
    entries.removeLast();
    Amounts prizes{};
    for (const QString &entry : std::as_const(entries)) {
        const int face = entry.section(u'-', 0, 0).toInt() - 1;
        const double amount = entry.section(u'-', 1).toDouble();
        if (face >= 0 && face < Faces && amount > 0 && amount < 1e15)
            prizes[size_t(face)] += qint64(amount);
    }
    return prizes;
}

} // namespace BauCuaNews
