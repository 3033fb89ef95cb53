#pragma once

#include "engine/button.h"

// A switch, a tab or a box to tick. A change made by code is reported like one made by a tap.
class Toggle : public Button {
    Q_OBJECT
    QML_NAMED_ELEMENT(ToggleElement)
    Q_PROPERTY(bool checked READ isChecked WRITE setChecked NOTIFY toggled)

public:
    explicit Toggle(QQuickItem *parent = nullptr);

    bool isChecked() const { return m_checked; }
    void setChecked(bool checked);

Q_SIGNALS:
    void toggled(bool isOn);

private:
    bool m_checked = false;
};

// Of the toggles that lie in it one is on, or at most one. They count in the order of the scene.
class ToggleGroup : public Element {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool mayBeEmpty MEMBER mayBeEmpty)

public:
    using Element::Element;

    std::vector<Toggle *> toggles() const;
    int index() const;
    void choose(int index) { toggles().at(size_t(index))->setChecked(true); }

    bool mayBeEmpty = false;

Q_SIGNALS:
    void chosen(int index);
};
