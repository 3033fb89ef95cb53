#pragma once

#include "shell/conversation_pane.h"

// With whom the player has exchanged messages, and what was written with one of them.
class PrivateMessages : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(ConversationPane *conversation MEMBER m_conversation)
    Q_PROPERTY(QVariantList partners READ partners NOTIFY partnersChanged)
    Q_PROPERTY(bool isAwaited READ isAwaited NOTIFY partnersChanged)
    Q_PROPERTY(bool hasNobody READ hasNobody NOTIFY partnersChanged)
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
    // Each of them once: their letters begin with the newest.
    void showPartners(const QList<Letter> &letters);

    QVariantList partners() const;
    bool isAwaited() const { return m_page == ChatLines::Awaited; }
    bool hasNobody() const { return m_page == ChatLines::Known && m_partners.isEmpty(); }
    int selected() const { return m_selected; }

    ConversationPane *m_conversation = nullptr;
    QList<Letter> m_partners;
    ChatLines::Page m_page = ChatLines::Missing;
    int m_selected = -1;
};
