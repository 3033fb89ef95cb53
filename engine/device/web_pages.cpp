#include "engine/device/web_pages.h"

#include "engine/device/links.h"

#include <QQmlComponent>
#include <QQmlEngine>
#include <QQuickWindow>

#include <unistd.h>

using namespace Qt::StringLiterals;

static const QString Content = u"webContent"_s;

// As text, since a compiled import would start the browser engine together with the game.
// A page starts no programs of the device, and its cookies and storage go with it: the next one may
// be another player's.
static const QByteArray View = R"(
    import QtQuick
    import QtWebView
    import QtWebEngine

    WebView {
        readonly property WebEngineProfile profile: WebEngineProfile { }

        transformOrigin: Item.TopLeft
        Component.onCompleted: {
            const page = children[0]
            page.profile = profile
            page.settings.unknownUrlSchemePolicy = WebEngineSettings.DisallowUnknownUrlSchemes
        }
    }
)";
static const QByteArray Notice = "import QtQuick\nimport Engine\n"
                                 "Label { anchors.fill: parent; wrapMode: Text.Wrap;"
                                 "        horizontalAlignment: Text.AlignHCenter }";

// As root the browser engine would end the whole program, unless its sandbox is off.
static bool canEmbed()
{
    return geteuid() != 0 || qEnvironmentVariableIsSet("QTWEBENGINE_DISABLE_SANDBOX");
}

static QQuickItem *fill(QQuickItem *frame, const QByteArray &qml)
{
    QQmlComponent component(qmlEngine(frame));
    component.setData(qml, {});
    auto *content = component.isReady()
        ? qobject_cast<QQuickItem *>(component.beginCreate(qmlContext(frame))) : nullptr;
    if (!content)
        return nullptr;
    content->setObjectName(Content);
    content->setParent(frame);
    content->setParentItem(frame);
    component.completeCreate();
    return content;
}

// Pages take their size for pixels of the window, whatever the frame is scaled to.
static void fit(QQuickItem *view)
{
    const QQuickItem *frame = view->parentItem();
    const QSizeF pixels = frame->mapRectToScene(frame->boundingRect()).size();
    view->setSize(pixels);
    view->setScale(frame->width() / pixels.width());
}

void WebPages::open(QQuickItem *frame, const QString &address)
{
    close(frame);
    QQuickItem *view = isWebAddress(QUrl(address)) && canEmbed() ? fill(frame, View) : nullptr;
    if (view) {
        fit(view);
        connect(frame->window(), &QWindow::widthChanged, view, [=] { fit(view); });
        connect(frame->window(), &QWindow::heightChanged, view, [=] { fit(view); });
        connect(view, SIGNAL(urlChanged()), this, SLOT(followPage()));
        view->setProperty("url", QUrl(address));
        return;
    }
    const QString failure = Links::instance().openPage(address);
    fill(frame, Notice)->setProperty("text", failure.isEmpty()
        ? u"Trang này đã mở trong trình duyệt"_s : failure);
}

void WebPages::close(QQuickItem *frame)
{
    for (auto *content : frame->findChildren<QQuickItem *>(Content, Qt::FindDirectChildrenOnly)) {
        content->setVisible(false);
        content->deleteLater();
    }
}

void WebPages::followPage()
{
    const auto *view = static_cast<QQuickItem *>(sender());
    Q_EMIT addressChanged(view->parentItem(), view->property("url").toString());
}
