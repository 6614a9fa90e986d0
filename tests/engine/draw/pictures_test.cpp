/*
 * Follows pictures from their name to the screen: GetSprite finds and measures a file in the
 * folders that were added, and a drawing of it is made later, as fine as it is seen. The tests
 * write SVG and PNG files into temporary folders, add these, and look at the screen or at what
 * DrawList gives. DropDrawnPictures forces drawings to be made anew, while sprites stay valid.
 */
#include <filesystem>
#include <fstream>
#include <numeric>
#include <thread>

#include "engine/draw/atlas.h"
#include "stage.h"

using namespace engine;

struct PicturesTest : Stage {};

TEST_F(PicturesTest, AreMeasuredWithoutBeingDrawn) {
    const Sprite* half = GetSprite("half");
    EXPECT_EQ(half->size, Vec2(40, 20));
    // 40 pixels are 2 units here, 20 to a unit, and the pivot stands a quarter from the left on
    // the lower edge.
    EXPECT_EQ(half->Bounds(), (Rect{-0.5f, 0, 2, 1}));
    EXPECT_EQ(GetSprite("frame")->border, (Border{10, 10, 10, 10}));
    EXPECT_EQ(GetSprite("half"), half);
    EXPECT_EQ(GetSprite(""), nullptr);
}

TEST_F(PicturesTest, AMissingOrDamagedOneIsNamedOnceAndCannotBeOverlooked) {
    std::string folder = testing::TempDir() + "pictures";
    std::filesystem::create_directories(folder);
    std::ofstream(folder + "/torn_outside.svg") << "no picture at all";
    std::ofstream(folder + "/torn_inside.svg") << "<svg width='40' height='40'><rect width='4'";
    AddPictureFolder(folder);
    for (std::string name : {"nowhere", "torn_outside", "torn_inside"}) {
        LogCapture log;
        auto thing = New({0, 0, 0}).Add<SpriteRenderer>();
        thing->sprite = GetSprite(name);
        Pixels picture = ScreenPicture();
        // A picture that cannot be had is drawn in this glaring colour instead of being left out.
        EXPECT_GT(std::count(picture.data.begin(), picture.data.end(), Color32(255, 0, 220)), 2) << name;
        // Asking and drawing again must not log again: one error for each name.
        GetSprite(name);
        ScreenPicture();
        EXPECT_TRUE(log.Has(name));
        EXPECT_EQ(log.errors, 1) << log.text;
        // Otherwise its colour would also count for the next name.
        DestroyNow(thing->object);
    }
}

TEST_F(PicturesTest, AreSharpAtEverySize) {
    // A step of the frame's edge, seen 32 times as large: an enlarged small picture would be soft there.
    auto thing = New({0, 0, 0}).Add<SpriteRenderer>();
    thing->sprite = GetSprite("frame");
    // The small size comes first, so a drawing too coarse for the large one already exists. At
    // scale 4 the inner edge of the frame, half a unit from the middle, lies at 2.
    for (float scale : {0.2f, 4.0f}) {
        thing->object->SetLocalScale({scale, scale, 1});
        See({0, 0});
    }
    EXPECT_EQ(See({1.8f, 0}), Green);
    EXPECT_EQ(See({2.2f, 0}), Red);
    DropDrawnPictures();
    EXPECT_EQ(See({1.8f, 0}), Green);
}

TEST_F(PicturesTest, AreDrawnAsFinelyAsTheyAreSeen) {
    const Lens wide{.layers = 1,
                    .halfHeight = 500,
                    .size = 50,
                    .slope = 0,
                    .nearest = 1,
                    .farthest = 100,
                    .position = {0, 0, -50},
                    .forward = {0, 0, 1}};
    Lens close = wide; // shows things ten times larger, from another place
    close.size = 5;
    close.position.z = 200;
    DrawList list;
    list.Clear({wide, close});
    // The densities are 500 / 50 = 10 and 500 / 5 = 100 pixels a unit. The wide lens reaches from
    // z = -49 to 50, the close one from 201 to 300; what neither reaches gets the finer value.
    const std::pair<float, float> cases[] = {
        {0, 10}, {250, 100}, {100, 100}}; // the last lies between the two
    for (auto [z, density] : cases) {
        list.Begin({.position = {0, 0, z}});
        EXPECT_EQ(list.PixelsPerUnit(), density) << z;
    }
}

TEST_F(PicturesTest, WhatIsSoftIsDrawnNoLargerThanItHasToBe) {
    const std::string folder = testing::TempDir() + "soft_pictures";
    std::filesystem::create_directories(folder);
    std::ofstream(folder + "/glow.svg") << "<svg width='48' height='48' data-growth='2'/>";
    AddPictureFolder(folder);
    DrawList list;
    list.Clear({{.layers = 1, .halfHeight = 540, .size = 5.4f, .slope = 0, .nearest = 0, .farthest = 1}});
    // Find gives the size as a share of the atlas page. The lens asks for 540 / 5.4 = 100 pixels a
    // unit, but a growth of 2 allows 48 * 2 = 96 pixels at most.
    const float pixels = list.Find(*GetSprite("glow"), 1).size.x * Atlas::PageSize;
    EXPECT_LE(pixels, 96);
}

TEST_F(PicturesTest, WhatAppearsIsDrawnOverItsFirstFrames) {
    const std::string folder = testing::TempDir() + "many_pictures";
    std::filesystem::create_directories(folder);
    for (int i = 0; i < 30; i++)
        std::ofstream(fmt::format("{}/many_{}.svg", folder, i)) << "<svg width='120' height='120'/>";
    AddPictureFolder(folder);
    DrawList list;
    // A frame draws only some of those that are new, and the earlier ones stay, so the count grows
    // from call to call. When isAppearing is false, Find must supply the rest at once.
    const auto drawn = [&](bool isAppearing) {
        app.Frame();
        list.Clear({{.layers = 1, .halfHeight = 540, .size = 5.4f, .slope = 0, .nearest = 0, .farthest = 1}});
        list.isAppearing = isAppearing;
        int count = 0;
        for (int i = 0; i < 30; i++)
            count += list.Find(*GetSprite(fmt::format("many_{}", i)), 0.01f).texture != nullptr;
        return count;
    };
    const int first = drawn(true), second = drawn(true);
    EXPECT_GT(first, 0);
    EXPECT_LT(first, second);
    EXPECT_LT(second, 30);
    EXPECT_EQ(drawn(false), 30) << "by now one would miss them";
}

TEST_F(PicturesTest, TheOutlineFollowsWhatIsSeen) {
    // A square ring with a gap of its own size in the middle, a speck beside it, and light around them.
    auto& outline = OutlineOf(GetSprite("ring"));
    ASSERT_EQ(outline.size(), 2u);
    // Four corners, from -0.5 to 0.3: neither the speck nor the light may widen the square.
    ASSERT_EQ(outline[0].size(), 4u);
    Vec2 low = outline[0][0], high = low;
    for (Vec2 p : outline[0]) low = glm::min(low, p), high = glm::max(high, p);
    EXPECT_EQ(low, Vec2(-0.5f, -0.5f));
    EXPECT_EQ(high, Vec2(0.3f, 0.3f));
    EXPECT_TRUE(OutlineOf(GetSprite("clear")).empty());
}

TEST_F(PicturesTest, AFolderThatIsAddedBringsNewOnesAndHidesOldOnes) {
    std::string folder = testing::TempDir() + "more_pictures";
    std::filesystem::create_directories(folder);
    for (const char* name : {"/half.svg", "/late.svg"})
        std::ofstream(folder + name) << "<svg width='7' height='7'/>";
    LogCapture log;
    // Taken before the folder is added: a hidden picture must leave its old sprite valid, and
    // removing the folder must bring back the same pointers, even the one for a missing name.
    const Sprite *own = GetSprite("half"), *ring = GetSprite("ring"), *missing = GetSprite("late");
    AddPictureFolder(folder);
    EXPECT_EQ(GetSprite("half")->size, Vec2(7));
    EXPECT_EQ(GetSprite("late")->size, Vec2(7));
    EXPECT_EQ(GetSprite("ring"), ring);
    EXPECT_EQ(own->size, Vec2(40, 20));
    RemovePictureFolder(folder);
    EXPECT_EQ(GetSprite("half"), own);
    EXPECT_EQ(GetSprite("late"), missing);
}

TEST_F(PicturesTest, ATextureAskedForByNameRepeats) {
    TexturePtr tile = GetTexture("tile");
    EXPECT_TRUE(tile->repeat);
    EXPECT_EQ(GetTexture("tile"), tile);
    EXPECT_FALSE(TextureOf(GetSprite("tile"))->repeat);
}

TEST_F(PicturesTest, PaintedOnesAreRenderedAlreadyAndKnowTheirPlace) {
    std::string folder = testing::TempDir() + "painted";
    std::filesystem::create_directories(folder);
    Pixels picture(40, 20, Green);
    // Rows begin at the bottom, so the first 400 pixels are the lower 10 rows of 40.
    std::fill(picture.data.begin() + 400, picture.data.end(), Red); // the upper half
    for (const char* name : {"/tree.png", "/unlisted.png"}) ASSERT_TRUE(SavePng(picture, folder + name));
    std::ofstream(folder + "/painted.json") << R"({
        "tree": {"size": [80, 40], "pixelsPerUnit": 16, "pivot": [0.5, 0], "border": [1, 2, 3, 4], "at": [-3.5, 2], "order": 3},
        "torn": {"size": [80, 40]}})";
    std::ofstream(folder + "/torn.png") << "no picture at all";
    AddPictureFolder(folder);

    const Sprite* tree = GetSprite("tree");
    // Measured by the list, not by the file of 40 by 20: 80 / 16 = 5 units wide and 40 / 16 = 2.5
    // high, with the pivot in the middle of the lower edge.
    EXPECT_EQ(tree->Bounds(), (Rect{-2.5f, 0, 5, 2.5f}));
    EXPECT_EQ(tree->border, (Border{1, 2, 3, 4}));
    const auto place = PlaceInPainting("tree");
    ASSERT_TRUE(place);
    EXPECT_EQ(place->at, Vec2(-3.5f, 2));
    EXPECT_EQ(place->order, 3);
    EXPECT_FALSE(place->icon);
    for (const char* name : {"half", "nowhere", ""}) EXPECT_FALSE(PlaceInPainting(name)) << name;

    auto thing = New({0, 0, 0}).Add<SpriteRenderer>();
    thing->sprite = tree;
    for (float size : {0.4f, 1.0f}) { // a small copy first, then the picture itself
        thing->object->SetLocalScale({size, size, 1});
        EXPECT_EQ(See({0, 0.7f * size}), Green);
        EXPECT_EQ(See({0, 2 * size}), Red);
        EXPECT_EQ(See({0, -0.1f}), Nothing);
    }

    LogCapture log;
    for (const char* name : {"unlisted", "torn"}) {
        // One has no entry in the list, the other no readable file; both still give something to
        // draw and are named in the log.
        EXPECT_FALSE(DrawPicture(name).data.empty());
        EXPECT_TRUE(log.Has(name));
    }
}

TEST_F(PicturesTest, LargeOnesThatSomebodyHoldsStayDrawn) {
    const std::string folder = testing::TempDir() + "large_pictures";
    std::filesystem::create_directories(folder);
    std::ofstream(folder + "/sky.svg") << "<svg width='1200' height='40'/>";
    AddPictureFolder(folder);
    Screen::Get().height = 1080;
    DrawList list;
    list.Clear({{.layers = 1, .halfHeight = 540, .size = 540, .slope = 0, .nearest = 0, .farthest = 1}});
    const Sprite* sky = GetSprite("sky");
    const TexturePtr held = TextureOf(sky);
    // At 540 / 540 = 1 pixel a unit a small drawing would do, but the texture already held is
    // used, and dropping the drawings leaves it in place.
    EXPECT_EQ(list.Find(*sky, 1).texture, held.get());
    DropDrawnPictures();
    EXPECT_EQ(list.Find(*sky, 1).texture, held.get());
}

// The colours tell which file was used: the house is green, its quarter-size copy in the folder
// small is blue. The house is 800 / 100 = 8 units wide, so 80 pixels on the screen, for which the
// copy's 200 are enough; at ten times the scale it takes 800.
struct PaintedTest : PicturesTest {
    std::string folder = testing::TempDir() + "more_painted";
    Ref<SpriteRenderer> thing;

    PaintedTest() {
        std::filesystem::create_directories(folder + "/small");
        std::ofstream(folder + "/painted.json") << R"({"house": {"size": [800, 400], "pixelsPerUnit": 100}})";
        SavePng(Pixels(800, 400, Green), folder + "/house.png");
        SavePng(Pixels(200, 100, Blue), folder + "/small/house.png");
        AddPictureFolder(folder);
        thing = New({0, 0, 0}).Add<SpriteRenderer>();
        thing->sprite = GetSprite("house");
    }
};

TEST_F(PaintedTest, IconsAreMadeOfTheSmallCopy) {
    EXPECT_EQ(See({0, 0}), Blue);
    thing->object->SetLocalScale(Vec3(10));
    EXPECT_EQ(See({0, 0}), Green);
}

TEST_F(PaintedTest, OneThatMayComeLateIsShownOnceItIsThere) {
    thing->object->SetLocalScale(Vec3(10));
    auto curtain = LetPicturesComeLate(), cover = LetPicturesComeLate();
    // Pictures may come late as long as one of the two is held.
    curtain.reset();
    // The limit keeps a picture that does not come from hanging the test.
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
    while (See({0, 0}) == Nothing && std::chrono::steady_clock::now() < end) std::this_thread::yield();
    EXPECT_EQ(See({0, 0}), Green);

    DropDrawnPictures();
    See({0, 0}); // begins to read it
    cover.reset();
    EXPECT_EQ(See({0, 0}), Green) << "from now on nothing may be missing";

    DropDrawnPictures();
    curtain = LetPicturesComeLate();
    // A fixed step makes the drawing wait for the file, although the curtain is held.
    app.clock.fixedDeltaTime = 0.1f;
    EXPECT_EQ(See({0, 0}), Green) << "on a set clock each run has to see the same";
}
