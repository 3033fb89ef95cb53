/*
 * A tab where a gift code is typed; the shell's GiftCode does the redeeming.
 */
#pragma once

#include "engine/input_field.h"
#include "lobby/panels/tabbed_panel.h"
#include "lobby/payments/gift_code.h"

class GiftCodePage : public TabPage {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(InputField *code MEMBER m_code)
    Q_PROPERTY(Payment *payment READ payment CONSTANT)

public:
    using TabPage::TabPage;

    Q_INVOKABLE void redeem()
    {
        shell<GiftCode>()->redeem(m_code->text(),
                                  QStringLiteral("được nạp thành công. Tài khoản của bạn "
                                                 "được tặng "));
    }

protected:
    /* A code left from an earlier visit doesn't come back. */
    void becameVisible() override { m_code->setText({}); }

private:
    /* Shared through the shell, so a code sent from another panel shows as under way here too. */
    static Payment *payment() { return shell<GiftCode>()->payment(); }

    InputField *m_code = nullptr;
};
