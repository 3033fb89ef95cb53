#pragma once

#include <QObject>
#include <QtQml/qqmlregistration.h>

#include <optional>

class SeatedTable;

// Whether somebody plays at a board or watches. He asks for it, and the answer or his seat shows what has
// become of it; while both seats are taken he waits for one.
class ClientMode : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(bool waits MEMBER m_waits NOTIFY changed)

public:
    explicit ClientMode(SeatedTable *table);

    // 1 sits down, 0 gets up and watches.
    void ask(int mode);
    void seatsChanged();

Q_SIGNALS:
    void changed();

private:
    void accepted();

    SeatedTable *m_table;
    std::optional<int> m_asked;
    bool m_isSeated = false;
    bool m_waits = false;
};
