#include "core/type_out_script.h"

#include "engine/random.h"

void TypeOutScript::write(const QString &text)
{
    if (m_label)
        m_label->setText(text);
}

void TypeOutScript::setOn(bool on)
{
    if (on == m_on)
        return;
    m_on = on;
    setStepping(on);
    Q_EMIT onChanged();
}

void TypeOutScript::skip()
{
    write(m_finalText);
    setOn(false);
}

void TypeOutScript::reset()
{
    write({});
    m_typed = 0;
}

void TypeOutScript::step(double seconds)
{
    const qsizetype length = m_finalText.size();
    m_typed += m_totalTypeTime > 0 ? double(length) * seconds / m_totalTypeTime : 1;
    auto typed = qsizetype(m_typed + FrameClock::Rounding);
    // A blank comes with the letter behind it.
    while (typed < length && m_finalText[typed].isSpace())
        ++typed;
    if (typed >= length)
        return skip();

    constexpr double FlickerTime = 0.1;
    m_flickered += seconds;
    if (m_letter.isNull() || m_flickered >= FlickerTime) {
        m_letter = QChar(u'!' + randomBelow(u'~' - u'!'));
        m_flickered = 0;
    }
    write(m_finalText.first(typed) + m_letter);
}
