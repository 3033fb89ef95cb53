#pragma once

#include "engine/controller.h"
#include "net/server_connection.h"

// The shell: the overlay that stays over every scene, from the start of the game to its end. It
// begins each run, watches over the connection and holds the parts of the overlay; every part is
// a controller of its own, loaded when somebody first asks for it:
//
//     shell<ChatBox>()->showChatBox(Chat::Table);
class Shell : public Controller {
    Q_OBJECT
    QML_ELEMENT

public:
    // From the back to the front: what a tap opens lies over the floating windows.
    enum class Layer { Windows, Panels, Effects, Dialogs };

    explicit Shell(QQuickItem *parent = nullptr);

    static Shell *instance();

    // The content of a file, loaded once.
    Element *part(const QString &file, Layer layer);
    Element *layer(Layer layer) { return &m_layers[size_t(layer)]; }

    // The floating launcher of the mini-games: panels that fill the screen hide it, and show it
    // again when they close.
    void showLauncher(bool show);
    Element *launcher() { return &m_launcher; }

    // Until the server says it: every screen shows his name and his chips. Only the first refusal is told.
    void askWhoPlays(ServerConnection::How how = ServerConnection::Openly, double pause = 5);

    // Push subscription of this device, sent with every log-in; "null" without one.
    QString userID() const { return m_userID; }
    // As the lobby's look-up found it; sent with the log-in too, also with one that follows a lost connection
    // at once.
    static inline QString countryCode;

    // Begins anew with the player logged out.
    void restart();
    // The same, but the lobby lets him in again as he came the last time.
    void reconnect();

protected:
    void created() override;

private:
    void offerNewConnection();

    std::array<Element, 4> m_layers;
    Element m_launcher;
    QHash<QString, QPointer<Element>> m_parts;
    QString m_userID;
    RoutineSlot m_nextAttempt; // to ask who plays
    bool m_isOver = false;
};

// A part names its file and its layer. One that shows nothing of its own has neither.
template <class Part>
Part *shell()
{
    Shell *shell = Shell::instance();
    if constexpr (requires { Part::File; })
        return static_cast<Part *>(shell->part(Part::File, Part::InLayer));
    else if (Part *part = shell->findChild<Part *>({}, Qt::FindDirectChildrenOnly))
        return part;
    else
        return new Part(shell);
}
