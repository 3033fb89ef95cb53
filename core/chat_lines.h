#pragma once

#include "net/in_message.h"

#include <QAbstractListModel>
#include <QtQml/qqmlregistration.h>

#include <optional>

// What somebody has said. Names and texts are shown as they stand.
struct ChatLine {
    QString sender;
    QString text;
    QString picture = {}; // stands in place of the text; the server doesn't keep it

    bool operator==(const ChatLine &other) const
    {
        return sender == other.sender && text == other.text;
    }
};

// The end of a conversation, the oldest line first, whether or not a screen shows it: new lines
// are added at its end, older ones page by page before its beginning.
class ChatLines : public QAbstractListModel {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("A chat has it")
    Q_PROPERTY(QString preview READ preview NOTIFY changed)
    Q_PROPERTY(bool isAwaited READ isAwaited NOTIFY awaitedChanged) // a page of it

public:
    enum Look { Plain, Own, Mention, Admin };
    Q_ENUM(Look)

    explicit ChatLines(QObject *parent = nullptr);

    void clear();
    void await(bool page);
    bool isAwaited() const { return m_isAwaited; }
    // A server may tell one line in two ways. Two lines that come in the same way were said twice.
    enum Way { Message, Broadcast, Answer };
    void add(const ChatLine &line, Way way = Message);
    // A page is asked for by the number of lines that are held, and begins with its newest line.
    bool takesOlder() const;
    void addOlder(const QList<ChatLine> &page, int askedBehind);

    // The three newest lines, below each other.
    QString preview() const;

    int rowCount(const QModelIndex &parent = {}) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

Q_SIGNALS:
    void changed();
    void awaitedChanged();

private:
    struct News {
        ChatLine line;
        Way way;
        double time;
    };
    bool wasTold(const ChatLine &line, Way way);

    bool m_isAwaited = false;
    QList<ChatLine> m_lines;
    QList<News> m_news; // that may still come in another way
};

// A page as the server sends it, of a channel or between two players.
std::optional<QList<ChatLine>> readChatPage(InMessage &message);
