#pragma once

#include "engine/controller.h"

// Something worth knowing about the portal, told for a moment while a player chooses his table.
class GameTip : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString text MEMBER m_text CONSTANT)

public:
    explicit GameTip(QQuickItem *parent = nullptr);

protected:
    void created() override { startRoutine(this, run()); }

private:
    Routine run();

    QString m_text;
};
