/*
 * Checks how texts are marked up and shown. linkText turns plain text into markup in which only
 * web addresses are links, and a Label has to give the same address back when clicked.
 * TypeOutScript writes its final text into a Label bit by bit and can be paused, reset and
 * skipped.
 */
#include "core/link_text.h"
#include "core/type_out_script.h"
#include "tests/stage.h"

using namespace Qt::StringLiterals;

TEST(LinkText, MarksWebAddressesAndNothingElse)
{
    // Both values go into one arg() call, which leaves a %1 inside the address alone. Two calls in
    // a row would fill it in.
    const auto link = [](const QString &address, const QString &shown) {
        return u"<a href=\"%1\"><i>%2</i></a>"_s.arg(address, shown);
    };
    const QString a = link(u"https://a.vn/x"_s, u"https://a.vn/x"_s);
    const std::pair<QString, QString> cases[] = {
        {u"Không có gì"_s, u"Không có gì"_s},
        {u"Xem https://a.vn/x."_s, u"Xem "_s + a + u"."_s},
        {u"(https://a.vn/x) và \"https://a.vn/x\""_s, u"("_s + a + u") và &quot;"_s + a + u"&quot;"_s},
        {u"www.a.vn"_s, link(u"http://www.a.vn"_s, u"www.a.vn"_s)},
        {u"http://a.vn/?b=%1&c=\"><b>d"_s,
         link(u"http://a.vn/?b=%1&amp;c=&quot;&gt;&lt;b&gt;d"_s,
              u"http://a.vn/?b=%1&amp;c=&quot;&gt;&lt;b&gt;d"_s)},
        {u"http://a.vn/'b"_s, link(u"http://a.vn/&#39;b"_s, u"http://a.vn/'b"_s)},
        {u"<a href='file:///etc'>1</a> javascript:alert(1)"_s,
         u"&lt;a href='file:///etc'&gt;1&lt;/a&gt; javascript:alert(1)"_s},
    };
    for (const auto &[text, markup] : cases)
        EXPECT_EQ(linkText(text), markup);
}

TEST_F(StageTest, LinkOfAMessageTellsItsAddress)
{
    auto *message = qobject_cast<Label *>(
        create("Label { place: Qt.point(0, 0); width: 900; wrapMode: Text.Wrap }"));
    // The address itself contains &#39; as plain characters. It must be escaped once and read back
    // once, or an apostrophe would come out.
    const QString address = u"https://vantaro.example/?a='1'&b=&#39;2"_s;
    message->setProperty("markup", linkText(u"Tin của <Admin>:\n"_s + address + u"\n"
                                            "nhận 50,000 chip trước 20 giờ hôm nay, số lượng có hạn."_s));
    QStringList links;
    QObject::connect(message, &Label::linkClicked, [&](const QString &link) { links << link; });
    frame();
    const QPointF corner = message->mapToScene({0, 0});
    // The first click meets the line above the address and must open nothing; the second, a little
    // above the middle, meets the address. One entry in the list proves both.
    click(corner + QPointF(60, 20));
    click(corner + QPointF(60, message->height() / 2 - 15));
    EXPECT_EQ(links, QStringList{address});
    picture(u"link_text"_s);
}

TEST_F(StageTest, TextTypesItselfOut)
{
    auto *label = qobject_cast<Label *>(create("Label {}"));
    auto *script = qobject_cast<TypeOutScript *>(
        create("import Core\nTypeOutScript { totalTypeTime: 1; finalText: 'Nổ  hũ lớn' }"));
    script->setProperty("label", QVariant::fromValue(label));
    // The text has ten characters. The five seen here are N, ổ, both blanks and h.
    run(0.25);
    EXPECT_EQ(label->text().size(), 5) << "two blanks come with the letter behind them";
    EXPECT_TRUE(label->text().startsWith(u"Nổ  "_s));
    script->setOn(false);
    const QString paused = label->text();
    run(1);
    EXPECT_EQ(label->text(), paused);
    script->setOn(true);
    // The time before the pause counts: 0.25 + 0.8 seconds is just over the whole second, after
    // which the script turns itself off.
    run(0.8);
    EXPECT_EQ(label->text(), u"Nổ  hũ lớn"_s);
    EXPECT_FALSE(script->isOn());

    // Clears the label but doesn't start again; that takes setOn(true).
    script->reset();
    run(1);
    EXPECT_EQ(label->text(), u""_s);
    script->setOn(true);
    run(0.5);
    script->skip();
    EXPECT_EQ(label->text(), u"Nổ  hũ lớn"_s);
}
