/*
 * Holds what a scratch card is entered with: its fields, the offer of networks and face values,
 * and the cards whose arrival is still open. The offer comes through fetch() and is kept whole in
 * m_offer, whose lists the chosen indexes refer to. submit() relies on both, so it does nothing
 * before the offer is answered.
 */
#pragma once

#include "engine/drop_down.h"
#include "engine/input_field.h"
#include "lobby/payments/network_choice.h"
#include "lobby/payments/offer_page.h"

// Scratch cards of mobile networks. What became of one is told by mail.
class CardPage : public OfferPage {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(InputField *serial MEMBER m_serial)
    Q_PROPERTY(InputField *code MEMBER m_code)
    Q_PROPERTY(DropDown *faceValue MEMBER m_faceValue)
    Q_PROPERTY(NetworkChoice *networks READ networks CONSTANT)
    Q_PROPERTY(QString note READ note NOTIFY offersChanged)

public:
    // Counted after the blanks are removed; both limits are allowed.
    struct Lengths {
        int least = 0;
        int most = 0;
    };
    struct Network {
        QString code;
        QString name;
        Lengths codeLengths;
        Lengths serialLengths;
    };
    struct FaceValue {
        // In VND; submit() sends it to the server to name the chosen value.
        qint32 price = 0;
        qint32 gold = 0;
    };
    struct Offer {
        QList<FaceValue> faceValues;
        QList<Network> networks;
        QString note;
    };

    explicit CardPage(QQuickItem *parent = nullptr);

    void fetch() override;
    Q_INVOKABLE void submit();

protected:
    void becameVisible() override;

private:
    NetworkChoice *networks() { return &m_networks; }
    QString note() const { return m_offer.note; }
    void show(const Offer &offer);
    void clear();
    QString faultOf(const Network &network) const;
    void send(const OutMessage &card, const QString &purpose);
    void askWhetherItHasThem();

    InputField *m_serial = nullptr;
    InputField *m_code = nullptr;
    DropDown *m_faceValue = nullptr; // behind the hint to choose one
    NetworkChoice m_networks;
    Offer m_offer;
    // send() adds to it, and the end of the question behind the cards empties it, unless that was
    // replaced.
    QSet<qint64> m_underWay; // cards among the open payments
};
