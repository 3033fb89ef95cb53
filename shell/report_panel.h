#pragma once

#include "core/pop_up.h"
#include "engine/button.h"
#include "engine/input_field.h"
#include "engine/label.h"
#include "shell/shell.h"

// A few words to the operators or to another player. What was typed stays in the field until it has
// arrived; feedback is forgotten when the panel closes.
class ReportPanel : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(PopUp *panel MEMBER m_panel)
    Q_PROPERTY(Label *caption MEMBER m_caption)
    Q_PROPERTY(Label *name MEMBER m_name)
    Q_PROPERTY(InputField *field MEMBER m_field)
    Q_PROPERTY(Button *send MEMBER m_send)

public:
    static constexpr QLatin1StringView File{"Shell/ReportPanelView.qml"};
    static constexpr auto InLayer = Shell::Layer::Panels;

    enum class Mode { Report, Message, Feedback };

    using Controller::Controller;

    void openReportPanel(Mode mode, const QString &accountName = QStringLiteral("ADMIN"),
                         qint64 playerId = 0);
    Q_INVOKABLE void submit();

protected:
    void created() override;

private:
    void thank(const QString &text, Mode mode, bool isStillOpen);

    PopUp *m_panel = nullptr;
    Label *m_caption = nullptr;
    Label *m_name = nullptr;
    InputField *m_field = nullptr;
    Button *m_send = nullptr;

    int m_openings = 0;
    Mode m_mode = Mode::Report;
    QString m_accountName;
    qint64 m_playerId = 0;
};
