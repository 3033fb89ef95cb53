#pragma once

#include <QObject>
#include <QtQml/qqmlregistration.h>

#include <memory>
#include <optional>

class SeatedTable;

// Whether somebody plays at a board or watches. He asks for it, and the answer or his seat shows what has
// become of it; while both seats are taken he waits for one.
class ClientMode : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(bool waits MEMBER m_waits NOTIFY changed)
    Q_PROPERTY(bool asks MEMBER m_asks NOTIFY changed) // and may hear of it at any moment

public:
    explicit ClientMode(SeatedTable *table);

    // 1 sits down, 0 gets up and watches.
    void ask(int mode);
    void seatsChanged();

Q_SIGNALS:
    void changed();

private:
    void accepted();
    void setAsks(bool asks);

    SeatedTable *m_table;
    std::optional<int> m_asked;
    std::unique_ptr<QObject> m_asker; // a new one each time, so that no answer passes for that to the next
    bool m_asks = false;
    bool m_isSeated = false;
    bool m_waits = false;
};
