#include "net/out_message.h"

#include <QtEndian>

#include <limits>

static QByteArray ascii(const QString &text)
{
    QByteArray bytes;
    bytes.reserve(text.size());
    for (const QChar letter : text)
        bytes.append(letter.unicode() < 128 ? char(letter.unicode()) : '?');
    return bytes;
}

template <class Number>
OutMessage &OutMessage::writeNumber(Number value)
{
    const Number bigEndian = qToBigEndian(value);
    m_data.append(reinterpret_cast<const char *>(&bigEndian), sizeof bigEndian);
    return *this;
}

OutMessage::OutMessage(Command command) : m_command(command)
{
    writeShort(command.code());
}

OutMessage &OutMessage::writeByte(int value)
{
    return writeNumber(quint8(value));
}

OutMessage &OutMessage::writeShort(int value)
{
    return writeNumber(quint16(value));
}

OutMessage &OutMessage::writeInt(qint32 value)
{
    return writeNumber(value);
}

OutMessage &OutMessage::writeLong(qint64 value)
{
    return writeNumber(value);
}

OutMessage &OutMessage::writeString(const QString &text)
{
    m_isValid &= text.size() <= std::numeric_limits<qint16>::max();
    writeShort(int(text.size()));
    for (const QChar unit : text)
        writeShort(unit.unicode());
    return *this;
}

OutMessage &OutMessage::writeAscii(const QString &text)
{
    m_isValid &= text.size() <= std::numeric_limits<quint8>::max();
    writeByte(int(text.size()));
    m_data.append(ascii(text));
    return *this;
}

OutMessage &OutMessage::writeAsciiInt(const QString &text)
{
    writeInt(qint32(text.size()));
    m_data.append(ascii(text));
    return *this;
}

OutMessage &OutMessage::writeByteList(const QList<int> &values)
{
    m_isValid &= values.size() <= std::numeric_limits<qint16>::max();
    writeShort(int(values.size()));
    for (const int value : values)
        writeByte(value);
    return *this;
}
