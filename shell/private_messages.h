#pragma once

#include "core/chat_lines.h"
#include "engine/controller.h"
#include "engine/input_field.h"

// With whom the player has exchanged messages, and what was written with one of them.
class PrivateMessages : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(InputField *field MEMBER m_field)
    Q_PROPERTY(QVariantList partners READ partners NOTIFY partnersChanged)
    Q_PROPERTY(bool hasNobody READ hasNobody NOTIFY partnersChanged)
    Q_PROPERTY(int selected READ selected NOTIFY selectedChanged)
    Q_PROPERTY(ChatLines *lines READ lines CONSTANT)

public:
    using Controller::Controller;

    Q_INVOKABLE void selectPmPartner(int row);
    Q_INVOKABLE void requestPmConversation();
    Q_INVOKABLE void send();

Q_SIGNALS:
    void partnersChanged();
    void selectedChanged();

protected:
    void created() override;
    void becameVisible() override;

private:
    struct Partner {
        qint64 id;
        QString name;
        int avatar;
        bool isOnline;
    };

    static std::optional<QList<Partner>> readPartners(InMessage &reply);
    void requestPmPartners();
    void showPartners(const QList<Partner> &partners);
    bool isOpen(qint64 partner) const;

    QVariantList partners() const;
    bool hasNobody() const { return m_areKnown && m_partners.isEmpty(); }
    int selected() const { return m_selected; }
    ChatLines *lines() { return &m_lines; }

    InputField *m_field = nullptr;
    QList<Partner> m_partners;
    bool m_areKnown = false;
    int m_selected = -1;
    bool m_isSending = false;
    ChatLines m_lines;
};
