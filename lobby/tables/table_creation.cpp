#include "lobby/tables/table_creation.h"

#include "core/global_state.h"
#include "engine/tween.h"
#include "lobby/tables/table_list.h"

using namespace Qt::StringLiterals;

static const QList<qint32> maxBets{10, 50, 100, 200, 500, 1000};

void TableCreation::created()
{
    m_maxBet->offer(maxBets, int(maxBets.size()) - 1);
}

void TableCreation::showCreateTablePanels(bool show)
{
    constexpr double Above = 1000;
    constexpr double Duration = 0.5;
    const QString motion = u"createTable"_s;
    m_dimmer->setEnabled(show);
    if (!show) {
        moveTo(m_body, {0, Above}, Duration).id(motion).then([this] { hide(); });
        return;
    }
    const TablePlaces *places = TableList::instance()->places();
    const Game *game = findGame(GlobalState::gameCode);
    if (!game || places->betAmounts().isEmpty())
        return;
    connect(m_bet, &TableChoice::changed, this, &TableCreation::showLock, Qt::UniqueConnection);
    connect(places, &TablePlaces::zonesChanged, this, &TableCreation::showLock,
            Qt::UniqueConnection); // he may win Gold meanwhile
    m_bet->offer(places->betAmounts(), places->suggestedLevel());
    m_maxBet->offer(maxBets, int(maxBets.size()) - 1);
    m_maxBet->setVisible(game->newTable.hasMaxBet);
    m_capsRaises = game->newTable.capsRaises;
    Q_EMIT capsRaisesChanged();
    m_seatsChoice->setVisible(game->newTable.hasFewSeats);
    m_body->setPlace({0, Above});
    Element::show();
    moveTo(m_body, {0, 0}, Duration).id(motion);
}

void TableCreation::showLock()
{
    m_isBetOpen = TableList::instance()->places()->isOpen(m_bet->index());
    Q_EMIT isBetOpenChanged();
}

QString TableCreation::chosen(const TableOption &option) const
{
    if (option.name == "maxBet"_L1)
        return QString::number(maxBet());
    const bool isForTwo = m_seatsChoice->isVisible() && m_seats == 2;
    return option.name == "maxNumberOfSlot"_L1 && isForTwo ? u"2"_s : QString(option.value);
}

void TableCreation::createTable()
{
    TableList::instance()->entry()->create(m_bet->index());
}
