#pragma once

#include "net/command.h"

#include <QByteArray>
#include <QList>
#include <QString>

// A message to the game server: the command's code, then its fields, all numbers with the high
// byte first. Numbers that are too wide for their field lose their high bits; a text that is
// too long for its length makes the whole message invalid, and it isn't sent.
class OutMessage {
public:
    explicit OutMessage(Command command);

    OutMessage &writeByte(int value);
    OutMessage &writeShort(int value);
    OutMessage &writeInt(qint32 value);
    OutMessage &writeLong(qint64 value);
    OutMessage &writeString(const QString &text);
    // Letters outside ASCII travel as "?".
    OutMessage &writeAscii(const QString &text);
    OutMessage &writeAsciiInt(const QString &text);
    OutMessage &writeByteList(const QList<int> &values);

    Command command() const { return m_command; }
    bool isValid() const { return m_isValid; }
    const QByteArray &toBytes() const { return m_data; }

private:
    template <class Number>
    OutMessage &writeNumber(Number value);

    Command m_command;
    QByteArray m_data;
    bool m_isValid = true;
};
