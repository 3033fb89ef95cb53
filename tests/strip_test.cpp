#include "core/global_state.h"
#include "core/loop_text.h"
#include "engine/label.h"
#include "tests/stage.h"

using namespace Qt::StringLiterals;

namespace {

struct TickerTest : StageTest {
    LoopText *ticker = qobject_cast<LoopText *>(
        create("import Core\n"
               "LoopText { width: 600; height: 60\n"
               "    Label { text: 'Chào mừng bạn' }\n"
               "    Label { text: 'Chúc bạn chơi game vui vẻ!' } }"));

    QList<Label *> labels() const { return ticker->findChildren<Label *>(Qt::FindDirectChildrenOnly); }
    QSet<QString> texts() const
    {
        QSet<QString> texts;
        for (const Label *label : labels())
            texts << label->text();
        return texts;
    }
    ~TickerTest() override { GlobalState::isLoggedIn = false; }
};

} // namespace

TEST_F(TickerTest, TextsComeInFromTheRight)
{
    EXPECT_EQ(labels()[0]->x(), 0);
    EXPECT_EQ(labels()[1]->x(), labels()[0]->width() + 100);
    std::set<double> steps;
    double before = labels()[0]->x();
    for (int i = 0; i < 1200; ++i) {
        frame();
        const double x = labels()[0]->x();
        if (x > before)
            EXPECT_GE(x, ticker->width()) << "it popped up in sight";
        else if (x < before)
            steps.insert(before - x);
        before = x;
    }
    EXPECT_EQ(steps, std::set{3.0}) << "it moves by whole pixels, always as many";
}

TEST_F(TickerTest, BearsHeadlinesOncePlayerIsLoggedIn)
{
    const QSet<QString> greeting = texts();
    run(30);
    EXPECT_EQ(texts(), greeting);
    ticker->onLoginSuccess({u"A"_s, u"B"_s, u"C"_s});
    run(30);
    EXPECT_EQ(texts(), greeting);
    GlobalState::isLoggedIn = true;
    run(30);
    QSet<QString> seen;
    for (int i = 0; i < 20; ++i) {
        run(10);
        seen += texts();
    }
    EXPECT_EQ(seen, (QSet{u"A"_s, u"B"_s, u"C"_s}));
    ticker->onLoginSuccess({u"C"_s});
    run(30);
    EXPECT_EQ(texts(), QSet{u"C"_s});
}
