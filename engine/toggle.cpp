#include "engine/toggle.h"

static ToggleGroup *groupOf(const QQuickItem *toggle)
{
    for (QQuickItem *item = toggle->parentItem(); item; item = item->parentItem()) {
        if (auto *group = qobject_cast<ToggleGroup *>(item))
            return group;
    }
    return nullptr;
}

static void collect(const QQuickItem *item, std::vector<Toggle *> &found)
{
    for (QQuickItem *child : item->childItems()) {
        if (auto *toggle = qobject_cast<Toggle *>(child))
            found.push_back(toggle);
        else
            collect(child, found);
    }
}

Toggle::Toggle(QQuickItem *parent) : Button(parent)
{
    connect(this, &Button::clicked, this, [this] { setChecked(!m_checked); });
}

void Toggle::setChecked(bool checked)
{
    const QPointer<ToggleGroup> group = groupOf(this);
    Toggle *other = nullptr;
    for (Toggle *toggle : group ? group->toggles() : std::vector<Toggle *>()) {
        if (toggle != this && toggle->m_checked)
            other = toggle;
    }
    const bool isLastOne = group && !group->mayBeEmpty && !other;
    if (checked == m_checked || (!checked && isLastOne))
        return;
    const QPointer<Toggle> alive = this;
    m_checked = checked;
    if (checked && other)
        other->setChecked(false);
    if (alive)
        Q_EMIT toggled(checked);
    if (alive && group && checked)
        Q_EMIT group->chosen(group->index());
}

std::vector<Toggle *> ToggleGroup::toggles() const
{
    std::vector<Toggle *> toggles;
    collect(this, toggles);
    return toggles;
}

int ToggleGroup::index() const
{
    const std::vector<Toggle *> all = toggles();
    const auto on = std::find_if(all.begin(), all.end(), std::mem_fn(&Toggle::isChecked));
    return on == all.end() ? -1 : int(on - all.begin());
}
