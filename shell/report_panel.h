#pragma once

#include "core/pop_up.h"
#include "engine/button.h"
#include "engine/input_field.h"
#include "engine/label.h"
#include "shell/loading_control.h"

// A few words to the operators or to another player. What was typed stays in the field, but for
// feedback that has arrived.
class ReportPanel : public Controller {
    Q_OBJECT
    QML_ELEMENT
    Q_CLASSINFO("RegisterEnumClassesUnscoped", "false")
    Q_PROPERTY(PopUp *reportPanel MEMBER m_reportPanel)
    Q_PROPERTY(InputField *reportPanelIpf MEMBER m_reportPanelIpf)

public:
    static constexpr QLatin1StringView File{"Shell/ReportPanelView.qml"};
    static constexpr auto InLayer = LoadingControl::Layer::Panels;

    enum class Txt { Name, Caption };
    Q_ENUM(Txt)
    BOUND_LIST(Label, Txt, reportPanel_textList)

    enum class Btn { Send = 1 };
    Q_ENUM(Btn)
    BOUND_LIST(Button, Btn, report_btnList)

    enum class Mode { Report, Message, Feedback };

    using Controller::Controller;

    void openReportPanel(Mode mode, const QString &accountName = QStringLiteral("ADMIN"),
                         qint64 playerId = 0);
    Q_INVOKABLE void submitReportPanel();

private:
    Mode m_mode = Mode::Report;
    QString m_accountName;
    qint64 m_playerId = 0;
    PopUp *m_reportPanel = nullptr;
    InputField *m_reportPanelIpf = nullptr;
};
