#pragma once

#include "net/in_message.h"
#include "net/out_message.h"

#include <QAbstractListModel>
#include <QtQml/qqmlregistration.h>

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
    Q_PROPERTY(QStringList preview READ preview NOTIFY changed)
    Q_PROPERTY(Page page READ page NOTIFY pageChanged)

public:
    enum Look { Plain, Own, Mention, Admin };
    Q_ENUM(Look)

    explicit ChatLines(QObject *parent = nullptr);

    void clear();
    // A server may tell one line in two ways. Two lines that come in the same way were said twice.
    enum Way { Message, Broadcast, Answer };
    // False if it stands there already.
    bool add(const ChatLine &line, Way way = Message);

    // A page is asked for by the number of lines that are held, and begins with its newest line.
    bool takesOlder() const;
    void addOlder(const QList<ChatLine> &page, int askedBehind);
    void askOlder(const OutMessage &question, ChatLine (*shown)(const ChatLine &line) = nullptr);
    // What has become of the last one that was asked for.
    enum Page { Known, Awaited, Missing };
    Q_ENUM(Page)
    Page page() const { return m_page; }
    void setPage(Page page);

    // The three newest lines, each without breaks.
    QStringList preview() const;

    int rowCount(const QModelIndex &parent = {}) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    QHash<int, QByteArray> roleNames() const override;

Q_SIGNALS:
    void changed();
    void pageChanged();

private:
    struct News {
        ChatLine line;
        Way way;
        double time;
    };
    bool wasTold(const ChatLine &line, Way way);

    Page m_page = Known;
    bool m_isAsking = false; // for older ones
    QList<ChatLine> m_lines;
    QList<News> m_news; // that may still come in another way
};
