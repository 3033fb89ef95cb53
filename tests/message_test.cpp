/*
 * Checks the byte format of messages from both sides. OutMessage appends fields behind a two-byte
 * command number, and InMessage reads them back in the same order. Each remembers a failure, so
 * isValid or isOk can be asked after a whole chain of calls.
 */
#include "net/in_message.h"
#include "net/out_message.h"

#include "tests/stage.h"

static QByteArray fields(const OutMessage &message)
{
    // Cuts off the command number, so that the cases show just the bytes of their field.
    return message.toBytes().mid(2).toHex(' ');
}

TEST(MessageTest, FieldsAreWrittenHighByteFirst)
{
    const auto message = [] { return OutMessage("PONG"); };
    // Numbers that are too large keep their low bytes: 300 is 01 2c, of which writeByte leaves 2c.
    // The length in front of a text has two bytes in writeString, one in writeAscii and four in
    // writeAsciiInt. A letter outside ASCII becomes 3f, a question mark.
    const std::pair<OutMessage, QByteArray> cases[] = {
        {message().writeByte(300), "2c"},
        {message().writeByte(-1), "ff"},
        {message().writeShort(65541), "00 05"},
        {message().writeShort(-2), "ff fe"},
        {message().writeInt(1), "00 00 00 01"},
        {message().writeLong(300), "00 00 00 00 00 00 01 2c"},
        {message().writeString({}), "00 00"},
        {message().writeString(QStringLiteral("Hi")), "00 02 00 48 00 69"},
        {message().writeString(QStringLiteral("ạ")), "00 01 1e a1"},
        {message().writeAscii(QStringLiteral("ab")), "02 61 62"},
        {message().writeAscii(QStringLiteral("é")), "01 3f"},
        {message().writeAsciiInt(QStringLiteral("a")), "00 00 00 01 61"},
        {message().writeByteList({3, 51}), "00 02 03 33"},
    };
    for (const auto &[written, bytes] : cases)
        EXPECT_EQ(fields(written), bytes);
    EXPECT_EQ(message().toBytes().toHex(), "012c");
    EXPECT_EQ(OutMessage("EGYPT.GLORY_BOARD").toBytes().toHex(), "045b");
}

TEST(MessageTest, TextThatIsTooLongForItsLengthIsRefused)
{
    EXPECT_TRUE(OutMessage("PONG").writeAscii(QString(255, u'a')).isValid());
    EXPECT_FALSE(OutMessage("PONG").writeAscii(QString(256, u'a')).isValid());
    // The two bytes of this length are signed when read, so 32767 is the limit.
    EXPECT_FALSE(OutMessage("PONG").writeString(QString(32768, u'a')).isValid());
}

TEST(MessageTest, FieldsAreReadBack)
{
    InMessage message(OutMessage("PONG")
                          .writeByte(200)
                          .writeShort(-2)
                          .writeInt(-70000)
                          .writeLong(1LL << 40)
                          .writeString(QStringLiteral("Đặt 😀"))
                          .writeAscii(QStringLiteral("abc"))
                          .writeByteList({0, 127, -128})
                          .writeShort(1)
                          .writeString(QStringLiteral("một"))
                          .toBytes());
    // Bytes are signed when read: 200 - 256 = -56.
    EXPECT_EQ(message.readByte(), -56);
    EXPECT_EQ(message.readShort(), -2);
    EXPECT_EQ(message.readInt(), -70000);
    EXPECT_EQ(message.readLong(), 1LL << 40);
    EXPECT_EQ(message.readString(), QStringLiteral("Đặt 😀"));
    EXPECT_EQ(message.readAscii(), QStringLiteral("abc"));
    EXPECT_EQ(message.readByteList(), QList<int>({0, 127, -128}));
    // A list is a short with the count and then the strings, as the last two writes spell out.
    EXPECT_EQ(message.readStringList(), QStringList({QStringLiteral("một")}));
    EXPECT_TRUE(message.isOk() && message.atEnd());
}

TEST(MessageTest, ReadPastTheEndFailsTheMessage)
{
    const auto from = [](const char *hex) { return InMessage(QByteArray::fromHex(hex)); };
    EXPECT_FALSE(from("01").isOk());
    // Seven bytes follow the command number, one less than a long needs.
    InMessage shortLong = from("012c00000000000000");
    EXPECT_EQ(shortLong.readLong(), 0);
    EXPECT_FALSE(shortLong.isOk());
    // The length 80 00 reads as -32768.
    InMessage negativeCount = from("012c80000048");
    EXPECT_EQ(negativeCount.readString(), QString());
    EXPECT_FALSE(negativeCount.isOk());
    // The count promises 32767 strings, but the bytes end after a single empty one.
    InMessage endlessList = from("012c7fff0000");
    endlessList.readStringList();
    EXPECT_FALSE(endlessList.isOk());
}

TEST(MessageTest, RowsEndWithTheirNumberOrWithTheMessage)
{
    // A count of 2 leaves the third number unread, which is no failure. The count ff reads as -1
    // and gives no rows. With 7f the second read runs past the end; its 0 stays in the list, and
    // reading stops there.
    const std::tuple<QByteArray, QList<int>, bool> cases[] = {
        {"012c 02 0005 0006 0007", {5, 6}, true},
        {"012c ff 0005", {}, true},
        {"012c 7f 0005", {5, 0}, false},
    };
    for (const auto &[hex, rows, isWhole] : cases) {
        InMessage message(QByteArray::fromHex(hex));
        EXPECT_EQ(message.readRows(message.readByte(), [&] { return message.readShort(); }), rows);
        EXPECT_EQ(message.isOk(), isWhole);
    }
}
