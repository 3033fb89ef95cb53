#pragma once

#include "core/games.h"
#include "engine/controller.h"
#include "engine/label.h"
#include "engine/slider.h"
#include "engine/toggle.h"
#include "lobby/table_entry.h"

// The panel on which the player sets up a table of his own.
class TableCreation : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")
    Q_PROPERTY(Element *maxBetGroup MEMBER m_maxBetGroup)
    Q_PROPERTY(Element *fourPlayersGroup MEMBER m_fourPlayersGroup)

public:
    enum class Sld { Bet, MaxBet };
    Q_ENUM(Sld)
    BOUND_LIST(Slider, Sld, slider)

    enum class Tog { FourPlayers };
    Q_ENUM(Tog)
    BOUND_LIST(Toggle, Tog, tog)

    enum class Rtf { BetBubble, Body, MaxBetBubble };
    Q_ENUM(Rtf)
    BOUND_LIST(Element, Rtf, sliderRtf)

    enum class Txt { Bet, MaxBet };
    Q_ENUM(Txt)
    BOUND_LIST(Label, Txt, sliderTxt)

    using Controller::Controller;

    Q_INVOKABLE void showCreateTablePanels(bool show);
    Q_INVOKABLE void changeSliderValue(Sld which, int by);
    Q_INVOKABLE void createTable();

    int maxBet() const;
    // The value of an option of the new table.
    QString chosen(const TableOption &option, TableEntry::Way way) const;

protected:
    void created() override;

private:
    void showChoice(Txt text, Rtf bubble, qint64 amount, bool isRight);
    void showBet();
    void showMaxBet();

    Element *m_maxBetGroup = nullptr;
    Element *m_fourPlayersGroup = nullptr;
};
