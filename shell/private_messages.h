#pragma once

#include "core/list_request.h"
#include "shell/conversation_pane.h"

// With whom the player has exchanged messages, and what was written with one of them.
class PrivateMessages : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(ConversationPane *conversation MEMBER m_conversation)
    Q_PROPERTY(QVariantList partners READ partners NOTIFY partnersChanged)
    Q_PROPERTY(ListRequest *request READ request CONSTANT)
    Q_PROPERTY(int selected READ selected NOTIFY selectedChanged)

public:
    using Controller::Controller;

    Q_INVOKABLE void selectPmPartner(int row);

Q_SIGNALS:
    void partnersChanged();
    void selectedChanged();

protected:
    void becameVisible() override;

private:
    void requestPmPartners();
    // Each of them once: their letters begin with the newest. He goes on where he has begun to write.
    void showPartners(const QList<Letter> &letters);

    QVariantList partners() const;
    ListRequest *request() { return &m_request; }
    int selected() const { return m_selected; }

    ConversationPane *m_conversation = nullptr;
    ListRequest m_request{this};
    QList<Letter> m_partners;
    int m_selected = -1;
};
