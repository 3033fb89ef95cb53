#pragma once

#include <QByteArray>
#include <QList>
#include <QString>

// A message from the game server, read field by field from the front. Counts and lengths come
// from outside: a read past the end gives an empty value and fails the message, so a decoder
// reads everything first, then asks isOk(), and only then does anything.
class InMessage {
public:
    InMessage() = default;
    // The whole message; reading begins behind the command's code.
    explicit InMessage(const QByteArray &bytes);

    int readByte() { return readNumber<qint8>(); }
    int readShort() { return readNumber<qint16>(); }
    qint32 readInt() { return readNumber<qint32>(); }
    qint64 readLong() { return readNumber<qint64>(); }
    QString readString();
    QString readAscii();
    QList<int> readByteList();
    QStringList readStringList();

    // Rows that follow their number: what `readRow` gives of each, or nothing if it keeps that by itself.
    // A negative number gives none, and a message that ends early no more.
    template <class ReadRow> auto readRows(int number, ReadRow readRow)
    {
        using Row = decltype(readRow());
        if constexpr (std::is_void_v<Row>) {
            for (; number > 0 && m_isOk; --number)
                readRow();
        } else {
            QList<Row> rows;
            readRows(number, [&] { rows << readRow(); });
            return rows;
        }
    }

    // What a server may leave out at the end: it counts only if it is there whole.
    template <class Fields> bool readIfWhole(Fields read)
    {
        InMessage rest = *this;
        read(rest);
        if (rest.isOk())
            *this = rest;
        return rest.isOk();
    }

    bool isOk() const { return m_isOk; }
    bool atEnd() const { return m_position == m_bytes.size(); }

private:
    template <class Number>
    Number readNumber();
    QByteArray take(qsizetype length);

    QByteArray m_bytes;
    qsizetype m_position = 0;
    bool m_isOk = true;
};
