#include "net/in_message.h"

#include <QtEndian>

InMessage::InMessage(const QByteArray &bytes) : m_bytes(bytes)
{
    take(2);
}

QByteArray InMessage::take(qsizetype length)
{
    if (!m_isOk || length < 0 || length > m_bytes.size() - m_position) {
        m_isOk = false;
        return {};
    }
    const QByteArray field = QByteArray::fromRawData(m_bytes.constData() + m_position, length);
    m_position += length;
    return field;
}

template <class Number>
Number InMessage::readNumber()
{
    const QByteArray field = take(sizeof(Number));
    return m_isOk ? qFromBigEndian<Number>(field.constData()) : Number{};
}

template qint8 InMessage::readNumber<qint8>();
template qint16 InMessage::readNumber<qint16>();
template qint32 InMessage::readNumber<qint32>();
template qint64 InMessage::readNumber<qint64>();

QString InMessage::readString()
{
    const QByteArray field = take(2 * qsizetype(readShort()));
    QString text(field.size() / 2, Qt::Uninitialized);
    qFromBigEndian<char16_t>(field.constData(), text.size(), text.data());
    return text;
}

QString InMessage::readAscii()
{
    QString text = QString::fromLatin1(take(quint8(readByte())));
    for (QChar &letter : text) {
        if (letter.unicode() >= 128)
            letter = u'?';
    }
    return text;
}

QList<int> InMessage::readByteList()
{
    QList<int> values;
    for (const char byte : take(readShort()))
        values << qint8(byte);
    return values;
}

QStringList InMessage::readStringList()
{
    return readRows(readShort(), [this] { return readString(); });
}
