#pragma once

#include "core/win_banner.h"
#include "engine/picture.h"
#include "table/passing_text.h"
#include "windows/floating_game.h"

// A wheel of twelve prizes. The server draws one, and the wheel comes to rest on it.
class LuckyWheel : public FloatingGame {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Picture *avatar MEMBER m_avatar)
    Q_PROPERTY(Label *player MEMBER m_player)
    Q_PROPERTY(Element *balance MEMBER m_balance)
    Q_PROPERTY(Element *wheel MEMBER m_wheel)
    Q_PROPERTY(Element *pointer MEMBER m_pointer)
    Q_PROPERTY(Element *prize MEMBER m_prize)
    Q_PROPERTY(Label *amount MEMBER m_amount)
    Q_PROPERTY(WinBanner *banner MEMBER m_banner)
    Q_PROPERTY(PassingText *notice READ notice CONSTANT)
    Q_PROPERTY(int spins READ spins NOTIFY spinsChanged)
    Q_PROPERTY(QVariantList packs MEMBER m_packs NOTIFY packsChanged) // of spins, with their prices
    // What its sectors bear, clockwise: nothing until the server has drawn one, and so named its prize.
    Q_PROPERTY(QStringList prizes MEMBER m_prizes NOTIFY prizesChanged)
    Q_PROPERTY(QString lastTurn MEMBER m_lastTurn NOTIFY lastTurnChanged)
    Q_PROPERTY(bool turning MEMBER m_isTurning NOTIFY turningChanged)

public:
    explicit LuckyWheel(QQuickItem *parent = nullptr);

    PassingText *notice() { return &m_notice; }
    int spins() const;
    Q_INVOKABLE void spin();
    Q_INVOKABLE void buySpins(int count);
    Q_INVOKABLE void openRecharge();

Q_SIGNALS:
    void spinsChanged();
    void packsChanged();
    void prizesChanged();
    void lastTurnChanged();
    void turningChanged();

protected:
    void created() override;
    void opened() override;
    // While it only shows what has been won already, the player may leave.
    bool mayClose() const override { return FloatingGame::mayClose() || m_isWon; }
    void stayOpen() override;
    void rest() override;

private:
    static constexpr int Sectors = 12;
    struct Prize {
        int sector = 0;
        qint64 amount = 0;
        bool isJackpot = false;
        qint64 turn = 0;
    };
    static std::optional<Prize> readPrize(InMessage &message);

    void askForSpins();
    Routine spinOnce();
    Routine buy(int count);
    Routine turnOn();
    Routine comeToRest(double at, double seconds);
    Routine showPrize(qint64 amount);
    void showTurn(double degrees);
    void setTurning(bool isTurning);

    Picture *m_avatar = nullptr;
    Label *m_player = nullptr;
    Element *m_balance = nullptr;
    Element *m_wheel = nullptr;
    Element *m_pointer = nullptr;
    Element *m_prize = nullptr;
    Label *m_amount = nullptr;
    WinBanner *m_banner = nullptr;
    PassingText m_notice;
    QVariantList m_packs;
    QStringList m_prizes = QStringList(Sectors);
    QString m_lastTurn;
    bool m_isTurning = false;
    double m_speed = 0; // in degrees per second, while it is kept turning
    bool m_isWon = false;
};
