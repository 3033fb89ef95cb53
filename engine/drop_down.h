#pragma once

#include "engine/element.h"

// Picks one of several texts from a list that opens over everything else.
class DropDown : public Element {
    Q_OBJECT
    QML_NAMED_ELEMENT(DropDownElement)
    Q_PROPERTY(QStringList options READ options WRITE setOptions NOTIFY changed)
    Q_PROPERTY(int index READ index WRITE choose NOTIFY changed)
    Q_PROPERTY(QString text READ text NOTIFY changed)

public:
    using Element::Element;

    QStringList options() const { return m_options; }
    void setOptions(const QStringList &options); // keeps the position, as far as there is one

    int index() const { return m_index; }
    Q_INVOKABLE void choose(int index);

    QString text() const { return m_options.value(m_index); }

Q_SIGNALS:
    void changed();
    void chosen(int position);

private:
    QStringList m_options;
    int m_index = 0;
};
