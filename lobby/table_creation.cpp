#include "lobby/table_creation.h"

#include "core/formats.h"
#include "core/global_state.h"
#include "engine/tween.h"
#include "lobby/table_list.h"

using namespace Qt::StringLiterals;

static constexpr int maxBetChoices[] = {10, 50, 100, 200, 500, 1000};
static constexpr int LastChoice = std::size(maxBetChoices) - 1;

void TableCreation::created()
{
    slider[Sld::MaxBet]->setUp(0, LastChoice, LastChoice);
    connect(slider[Sld::Bet], &Slider::chosen, this, &TableCreation::showBet);
    connect(slider[Sld::MaxBet], &Slider::chosen, this, &TableCreation::showMaxBet);
}

void TableCreation::showCreateTablePanels(bool show)
{
    constexpr double Above = 1000;
    constexpr double Duration = 0.5;
    Element *body = sliderRtf[Rtf::Body];
    const QString motion = u"createTable"_s;
    if (!show) {
        moveTo(body, {0, Above}, Duration).id(motion).then([this] { hide(); });
        return;
    }
    const TablePlaces *places = TableList::instance()->places();
    const Game *game = findGame(GlobalState::gameCode);
    if (!game || places->betAmounts().isEmpty())
        return;
    m_maxBetGroup->setVisible(game->hasMaxBet);
    m_fourPlayersGroup->setVisible(game->hasFewSeats);
    slider[Sld::Bet]->setUp(0, int(places->betAmounts().size()) - 1, places->suggestedLevel());
    slider[Sld::MaxBet]->setUp(0, LastChoice, LastChoice);
    showBet();
    showMaxBet();
    body->setPlace({0, Above});
    Element::show();
    moveTo(body, {0, 0}, Duration).id(motion);
}

void TableCreation::changeSliderValue(Sld which, int by)
{
    slider[which]->setValue(slider[which]->value() + by);
}

void TableCreation::showBet()
{
    const int level = slider[Sld::Bet]->value();
    const qint32 amount = TableList::instance()->places()->betAmounts().value(level);
    showChoice(Txt::Bet, Rtf::BetBubble, amount, level > 6);
}

void TableCreation::showMaxBet()
{
    showChoice(Txt::MaxBet, Rtf::MaxBetBubble, maxBet(), slider[Sld::MaxBet]->value() > 2);
}

// The bubble leans towards the middle of the panel; its text stays readable when it is mirrored.
void TableCreation::showChoice(Txt text, Rtf bubble, qint64 amount, bool isRight)
{
    const QPointF side(isRight ? 1 : -1, 1);
    sliderTxt[text]->setText(GameUtil::formatMoney(amount));
    sliderTxt[text]->setScaling(side);
    sliderRtf[bubble]->setScaling(side);
    sliderRtf[bubble]->setPlace({isRight ? -105.0 : 140.0, 60});
}

int TableCreation::maxBet() const
{
    return maxBetChoices[slider[Sld::MaxBet]->value()];
}

QString TableCreation::chosen(const TableOption &option, TableEntry::Way way) const
{
    if (option.name == "maxBet"_L1)
        return QString::number(maxBet());
    const bool isForTwo = way == TableEntry::Way::Panel && m_fourPlayersGroup->isVisible()
                          && !tog[Tog::FourPlayers]->isChecked();
    return option.name == "maxNumberOfSlot"_L1 && isForTwo ? u"2"_s : QString(option.value);
}

void TableCreation::createTable()
{
    TableList::instance()->entry()->create(slider[Sld::Bet]->value());
}
