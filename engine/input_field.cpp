#include "engine/input_field.h"

void InputField::setText(const QString &text)
{
    const QString kept = text.left(maxLength);
    if (kept == m_text)
        return;
    m_text = kept;
    Q_EMIT textChanged();
}
