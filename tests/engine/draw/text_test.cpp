/*
 * Checks how a string becomes placed letters. A string, a style and a box go through LayOut, and
 * the tests read the letters' places and colours, the number of lines, the extent and the chosen
 * size from the TextLayout that comes back. The tests of line breaking share LineStarts, which
 * turns a layout into a short list of indices. The last test goes further, through a TextRenderer
 * and the camera of Stage, and counts pixels in the picture.
 */
#include "engine/draw/font.h"
#include "engine/draw/text_renderer.h"
#include "stage.h"

using namespace engine;

struct TextTest : Stage {
    // The first letter's place in each line, counted in letters.
    static std::vector<size_t> LineStarts(const TextLayout& layout) {
        // Spaces make no letters, so they aren't counted: "one two three" on three lines gives 0,
        // 3, 6. Heights are compared exactly, so the letters of one line must share the very same
        // y.
        std::vector<size_t> starts;
        for (size_t i = 0; i < layout.letters.size(); i++)
            if (i == 0 || layout.letters[i].at.y != layout.letters[i - 1].at.y) starts.push_back(i);
        return starts;
    }
};

TEST_F(TextTest, LinesBreakWhereTheLanguageAllows) {
    struct Case {
        const char* text;
        float width;
        std::vector<size_t> starts;
    };
    const Case cases[] = {
        {"one two three", 1000, {0}},        {"one two three", 3.5f, {0, 3, 6}},
        {"one\ntwo", 1000, {0, 3}},          {"one two", 0, {0}}, // no box
        {"unbreakable one", 3, {0, 11}},                          // too long for any line
        {"关卡完成了", 2.1f, {0, 2, 4}},                          // 2 to a line
        {"关卡完成。", 2.1f, {0, 2, 3}},                          // a line never begins with the full stop
        {"いっぱい", 1.1f, {0, 2, 3}},                            // nor with a small sign
        {"12 <b> & <color=#12>", 1000, {0}},                      // what is no tag of ours is text
    };
    for (const Case& c : cases) {
        TextLayout layout = LayOut(c.text, {.size = 1, .bold = false}, {0, 0, c.width, 10});
        EXPECT_EQ(LineStarts(layout), c.starts) << c.text;
        EXPECT_EQ(layout.lines, int(c.starts.size())) << c.text;
    }
}

// No more lines than needed, but no word alone on the last, and Japanese words stay whole where they can.
TEST_F(TextTest, CentredLinesAreEvenAndKeepPhrases) {
    struct Case {
        const char* text;
        float width;
        std::vector<size_t> starts;
    };
    const Case cases[] = {
        {"nine nine nine nine nine nine a", 15, {0, 12}}, // not 24: "a" would be alone
        {"フォローしてコインをもらおう！", 13, {0, 6}},    {"フォローしてコインをもらおう！", 10.1f, {0, 6}},
        {"すでにシニアメンバーです。", 10.1f, {0, 3, 10}}, {"关注我们，领取金币！", 9.1f, {0, 5}},
    };
    for (const Case& c : cases)
        EXPECT_EQ(LineStarts(LayOut(c.text, {.size = 1}, {0, 0, c.width, 10})), c.starts) << c.text;
    // Left-aligned text isn't evened out, except to keep a single word from standing alone. Six
    // words fit into 15, so eight break after the sixth, at letter 24, while six and "a" break at
    // 12.
    const TextStyle left{.size = 1, .align = TextAlign::MiddleLeft};
    EXPECT_EQ(LineStarts(LayOut("nine nine nine nine nine nine a", left, {0, 0, 15, 10})).back(), 12u);
    EXPECT_EQ(LineStarts(LayOut("nine nine nine nine nine nine nine nine", left, {0, 0, 15, 10})).back(),
              24u);
}

TEST_F(TextTest, TagsColourLettersAndTakeNoRoom) {
    TextLayout plain = LayOut("a red b", {}, {}), tagged = LayOut("a <color=#ff000080>red</color> b", {}, {});
    EXPECT_EQ(plain.extent, tagged.extent);
    // The spaces and the tag make no letters: a, r, e, d, b. So 1 and 3 are the ends of "red", and
    // 4 is the "b" after the closing tag.
    ASSERT_EQ(tagged.letters.size(), 5u);
    EXPECT_EQ(tagged.letters[1].color, Color32(255, 0, 0, 128));
    EXPECT_TRUE(tagged.letters[3].tagged);
    EXPECT_FALSE(tagged.letters[4].tagged);
}

TEST_F(TextTest, BrokenBytesAreShownAsSuch) {
    // A byte UTF-8 never uses, a character cut short, an overlong form and a lead byte of five.
    // The first literal is split because "\xffb" would be read as one escape.
    for (const char* text : {"a\xff"
                             "b",
                             "a\xe5\x85", "\xc0\xafz", "\xf8\x88\x80\x80\x80"})
        EXPECT_FALSE(LayOut(text, {}, {}).letters.empty());
}

TEST_F(TextTest, BestFitIsTheLargestSizeThatFits) {
    TextStyle style{.bestFit = true, .minSize = 5, .maxSize = 60};
    Rect box{0, 0, 300, 80};
    TextLayout fitted = LayOut("Collect thirty of these before the time is over", style, box);
    EXPECT_LE(fitted.extent.x, 300.1f);
    EXPECT_LE(fitted.extent.y, 80.1f);
    // The same text one tenth larger must overflow the height, so the fitted size can't be far
    // below the largest possible.
    style.bestFit = false;
    style.size = fitted.size * 1.1f;
    EXPECT_GT(LayOut("Collect thirty of these before the time is over", style, box).extent.y, 80);
    style.bestFit = true;
    EXPECT_EQ(LayOut("OK", style, box).size, 60);
    // Four letters about as wide as they are high need some 240 units at size 60. There is height
    // for two lines, yet shrinking is preferred to breaking.
    EXPECT_EQ(LayOut("打开我！", style, {0, 0, 225, 200}).lines, 1) << "a little smaller, but whole";
    // Nothing fits here, and the size stops at minSize.
    EXPECT_EQ(LayOut("Unbreakableandmuchtoolongforthisbox", style, {0, 0, 10, 10}).size, 5);
}

TEST_F(TextTest, StandsWhereItIsAligned) {
    Rect box{-100, -50, 200, 100};
    auto at = [&](TextAlign align) { return LayOut("III", {.size = 20, .align = align}, box).letters[0].at; };
    EXPECT_EQ(at(TextAlign::UpperLeft).x, -100);
    EXPECT_NEAR(at(TextAlign::MiddleCenter).x, (at(TextAlign::UpperRight).x - 100) / 2, 0.01f);
    EXPECT_GT(at(TextAlign::UpperRight).x, 50);
    // The letter's y is its baseline, which lies half a capital's height below the middle of the
    // box.
    EXPECT_NEAR(at(TextAlign::MiddleCenter).y, -20 * Font::CapitalHeight / 2, 0.01f);
    EXPECT_GT(at(TextAlign::UpperLeft).y, 25);
    EXPECT_LT(at(TextAlign::LowerLeft).y, -40);
}

TEST_F(TextTest, InTheWorldItSortsLikeASpriteAndCoversItsBounds) {
    auto text = New({0, 0, 0}).Add<TextRenderer>();
    text->text = "II";
    text->style.size = 6;
    text->color = Red;
    Bounds bounds = text->WorldBounds();
    EXPECT_NEAR(bounds.Center().x, 0, 0.01f);
    auto count = [&] {
        Pixels picture = ScreenPicture();
        return std::count(picture.data.begin(), picture.data.end(), Red);
    };
    EXPECT_GT(count(), 100);
    // Both have the same sorting order, and the square, added later, hides the text until
    // sortingOrder lifts it.
    Square(Green, {0, 0, 0}, 8);
    EXPECT_EQ(count(), 0);
    text->sortingOrder = 1;
    EXPECT_GT(count(), 100);
    text->text = "";
    EXPECT_EQ(count(), 0);
}
