#pragma once

#include "engine/element.h"

#include <QMetaEnum>

class Controller;

class BoundListBase {
public:
    virtual ~BoundListBase() = default;
    // What the scene has not bound, or has bound to an element of another kind.
    virtual QStringList faults() const = 0;

protected:
    explicit BoundListBase(Controller *owner);
};

// Elements of a scene by their positions in a list. A destroyed element is null.
template <class Type, class Position>
class BoundList : public BoundListBase {
public:
    BoundList(Controller *owner, const char *name) : BoundListBase(owner), m_name(name) {}

    Type *operator[](Position position) const { return at(int(position)); }
    Type *at(int position) const { return m_elements.value(position); }

    void bind(const QVariantMap &elements)
    {
        for (auto entry = elements.begin(); entry != elements.end(); ++entry)
            m_elements[entry.key().toInt()] = qobject_cast<Type *>(entry.value().value<QObject *>());
    }

    QStringList faults() const override
    {
        QStringList faults;
        const QMetaEnum positions = QMetaEnum::fromType<Position>();
        for (int i = 0; i < positions.keyCount(); ++i) {
            if (!at(positions.value(i))) {
                faults << QStringLiteral("%1 has no %2 at %3")
                              .arg(QLatin1String(m_name),
                                   QLatin1String(Type::staticMetaObject.className()),
                                   QLatin1String(positions.key(i)));
            }
        }
        return faults;
    }

private:
    const char *m_name;
    QHash<int, QPointer<Type>> m_elements;
};

// Declares a list that the scene binds by the names of an enum class:
//
//     enum class Door { Even, Odd };
//     Q_ENUM(Door)
//     BOUND_LIST(Label, Door, bets)
//
//     bets: ({ [XocDiaTable.Door.Even]: evenBet, [XocDiaTable.Door.Odd]: oddBet })
#define BOUND_LIST(Type, Position, name)                                                           \
    Q_PROPERTY(QVariantMap name READ name##Binding WRITE name##Bind)                               \
public:                                                                                            \
    BoundList<Type, Position> name{this, #name};                                                   \
    QVariantMap name##Binding() const { return {}; }                                               \
    void name##Bind(const QVariantMap &elements) { name.bind(elements); }

// The C++ side of a scene or a panel. Its elements must be bound when it is created.
class Controller : public Element {
    Q_OBJECT
    QML_ANONYMOUS

public:
    using Element::Element;

protected:
    void componentComplete() override;

private:
    friend class BoundListBase;
    std::vector<const BoundListBase *> m_lists;
};
