#pragma once

#include "engine/element.h"

// A line that the player types. It is never longer than its limit, whoever sets it.
class InputField : public Element {
    Q_OBJECT
    QML_NAMED_ELEMENT(InputFieldElement)
    Q_PROPERTY(QString text READ text WRITE setText NOTIFY textChanged)
    Q_PROPERTY(int maxLength MEMBER maxLength NOTIFY maxLengthChanged)

public:
    using Element::Element;

    QString text() const { return m_text; }
    void setText(const QString &text);

    int maxLength = 255; // what a text of a message holds

Q_SIGNALS:
    void textChanged();
    void maxLengthChanged();
    void submitted();

private:
    QString m_text;
};
