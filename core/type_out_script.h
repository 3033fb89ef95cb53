#pragma once

#include "engine/label.h"

// Types a text out on a label; a letter flickers where it types.
class TypeOutScript : public Element {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Label *label MEMBER m_label)
    Q_PROPERTY(QString finalText MEMBER m_finalText)
    // Seconds for the whole text; without them every frame types a letter.
    Q_PROPERTY(double totalTypeTime MEMBER m_totalTypeTime)
    Q_PROPERTY(bool on READ isOn WRITE setOn NOTIFY onChanged)

public:
    explicit TypeOutScript(QQuickItem *parent = nullptr) : Element(parent) { setStepping(true); }

    bool isOn() const { return m_on; }
    void setOn(bool on);

    // Shows the whole text.
    Q_INVOKABLE void skip();
    // Back to the first letter; it types on if it was typing.
    Q_INVOKABLE void reset();

Q_SIGNALS:
    void onChanged();

protected:
    void step(double seconds) override;

private:
    void write(const QString &text);

    QPointer<Label> m_label;
    QString m_finalText;
    double m_totalTypeTime = 0;
    bool m_on = true;
    double m_typed = 0;
    double m_flickered = 0;
    QChar m_letter;
};
