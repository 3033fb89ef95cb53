#pragma once

#include "core/pop_up.h"
#include "engine/controller.h"
#include "engine/drop_down.h"
#include "engine/input_field.h"

// The panel on which the player sets up a board of his own.
class ChessTableCreation : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(PopUp *panel MEMBER m_panel)
    Q_PROPERTY(InputField *name MEMBER m_name)
    Q_PROPERTY(InputField *password MEMBER m_password)
    Q_PROPERTY(DropDown *game MEMBER m_game)
    Q_PROPERTY(DropDown *move MEMBER m_move)
    Q_PROPERTY(DropDown *added MEMBER m_added)
    Q_PROPERTY(DropDown *variant MEMBER m_variant)
    Q_PROPERTY(QStringList bets MEMBER m_bets NOTIFY changed) // of the room
    Q_PROPERTY(int bet MEMBER m_bet NOTIFY changed)

public:
    using Controller::Controller;

    // The amounts that are played for in a room, in short.
    static QStringList betsOf(int room, const QList<qint32> &amounts);

    Q_INVOKABLE void open();
    Q_INVOKABLE void createTable();

Q_SIGNALS:
    void changed();

protected:
    void created() override;

private:
    PopUp *m_panel = nullptr;
    InputField *m_name = nullptr;
    InputField *m_password = nullptr;
    DropDown *m_game = nullptr;
    DropDown *m_move = nullptr;
    DropDown *m_added = nullptr;
    DropDown *m_variant = nullptr;
    QStringList m_bets;
    int m_bet = 0;
    int m_room = -1; // for which the bet was chosen
};
