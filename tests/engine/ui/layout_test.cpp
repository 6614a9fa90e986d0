/*
 * Checks where rectangles end up, mostly as boxes in canvas units. Most tests run no frame between
 * a change and the reading: asking a rectangle for its size or corners, or an object for its
 * position, has to bring everything it depends on up to date. That goes down from the screen
 * through the canvas and its anchors, and up from a text through the columns around it. The last
 * test loads a scene to see that this already holds when the first component's Created() is
 * called.
 */
#include "ui_stage.h"

using namespace engine;

struct UiLayout : UiStage {
    static void ExpectBox(const ui::RectTransform& rect, Vec2 low, Vec2 high) {
        // In units of the canvas, from its middle.
        SceneObject* top = rect.object;
        while (top->Parent()) top = top->Parent();
        // Corners 0 and 2 lie opposite each other, at the lower left and the upper right, so these
        // two give the whole box.
        auto corners = rect.WorldCorners();
        Vec3 a = top->ToLocal(corners[0]), b = top->ToLocal(corners[2]);
        EXPECT_NEAR(a.x, low.x, 0.01f);
        EXPECT_NEAR(a.y, low.y, 0.01f);
        EXPECT_NEAR(b.x, high.x, 0.01f);
        EXPECT_NEAR(b.y, high.y, 0.01f);
    }
};

TEST_F(UiLayout, ACanvasFillsItsCamerasViewInUnitsOfTheReference) {
    struct Case {
        int width, height;
        float match;
        Vec2 units;
    };
    // The reference is 1920 x 1080. A match of 1 goes by the height and 0 by the width: 1440 /
    // 1920 = 0.75, and 1080 / 0.75 = 1440 units of height. At 0.5 the two ratios meet in their
    // geometric mean: 2520 / 1920 = 1.3125 and 1 give a scale of about 1.1456, hence 2199.6 x
    // 942.7.
    for (const Case& c : {Case{1920, 1080, 0.5f, {1920, 1080}}, Case{960, 540, 0.5f, {1920, 1080}},
                          Case{1440, 1080, 1, {1440, 1080}}, Case{1440, 1080, 0, {1920, 1440}},
                          Case{2520, 1080, 0.5f, {2199.6f, 942.7f}}}) {
        Screen::Get().width = c.width;
        Screen::Get().height = c.height;
        canvas->match = c.match;
        const ui::RectTransform& rect = *ui::RectTransform::Of(*canvas->object);
        EXPECT_NEAR(rect.Size().x, c.units.x, 0.1f);
        EXPECT_NEAR(rect.Size().y, c.units.y, 0.1f);
        // Its corners are those of the view, wherever the camera stands.
        Vec3 low = camera->WorldToScreen(rect.WorldCorners()[0]),
             high = camera->WorldToScreen(rect.WorldCorners()[2]);
        EXPECT_NEAR(low.x, 0, 0.05f);
        EXPECT_NEAR(low.y, 0, 0.05f);
        EXPECT_NEAR(high.x, c.width, 0.05f);
        EXPECT_NEAR(high.y, c.height, 0.05f);
    }
}

// What looks for touches may be the first to bring it up to date.
TEST_F(UiLayout, ACanvasFollowsTheScreenWhoeverReadsItFirst) {
    const auto filled = Build().Empty({.anchor = ui::Fill});
    canvas->match = 1;
    canvas->FitView();
    EXPECT_EQ(filled.Rect().Size(), Vec2(1920, 1080));
    Screen::Get().width = 1440;
    // Neither FitView() nor a frame comes in between, and it is a child that is asked, not the
    // canvas.
    EXPECT_EQ(filled.Rect().Size(), Vec2(1440, 1080));
}

TEST_F(UiLayout, RectanglesFollowTheirAnchors) {
    auto panel = Build().Panel({.at = {100, 0}, .size = {400, 200}});
    ExpectBox(panel.Rect(), {-100, -100}, {300, 100});
    auto corner = panel.Empty({.at = {-30, -20}, .size = {60, 40}, .anchor = ui::TopRight});
    auto filled = panel.Empty({.anchor = ui::Fill, .margin = {10, 20, 30, 40}});
    auto bar =
        panel.Empty({.size = {0, 50}, .anchor = ui::FillBottom, .pivot = {0.5f, 0}, .margin = {5, 0, 5, 0}});
    // The panel covers -100 to 300 and -100 to 100. The corner piece has its middle 30 and 20 in
    // from {300, 100}, at {270, 80}. The margins count left, bottom, right, top: -100 + 10, -100 +
    // 20, 300 - 30, 100 - 40.
    ExpectBox(corner.Rect(), {240, 60}, {300, 100});
    ExpectBox(filled.Rect(), {-90, -80}, {270, 60});
    ExpectBox(bar.Rect(), {-95, -100}, {295, -50});

    // It grows around its middle at {100, 0}, to -200 to 400 and -200 to 200, and its upper right
    // corner takes the corner piece along.
    panel.Rect().SetSize({600, 400});
    ExpectBox(corner.Rect(), {340, 160}, {400, 200});
    ExpectBox(filled.Rect(), {-190, -180}, {370, 160});
    // Its object's pose is right too, without any rectangle being read before.
    panel.Rect().SetSize({400, 200});
    // Half the panel's width less the distance from the edge: 200 - 30.
    EXPECT_NEAR(corner.Object().LocalPosition().x, 170, 0.01f);
    EXPECT_EQ(corner.Rect().AnchoredPosition(), Vec2(-30, -20));
}

TEST_F(UiLayout, MovingTheObjectMovesTheRectangle) {
    auto panel = Build().Panel({.size = {400, 200}});
    auto thing = panel.Empty({.at = {-10, 0}, .size = {20, 20}, .anchor = ui::Right});
    // The right edge is 200 from the panel's middle, so 150 becomes an anchored place of -50. With
    // a width of 500 the edge is at 250, and the object comes to 200; its depth of 7 is left
    // alone.
    thing.Object().SetLocalPosition({150, 5, 7});
    panel.Rect().SetSize({500, 200}); // the place from the edge is what stays
    EXPECT_EQ(thing.Rect().AnchoredPosition(), Vec2(-50, 5));
    EXPECT_EQ(thing.Object().LocalPosition(), Vec3(200, 5, 7));

    // Another parent: at first where it was, and then with the new one's size.
    auto other = Build().Panel({.at = {0, 300}, .size = {100, 100}});
    Vec3 before = thing.Object().Position();
    thing.Object().SetParent(&other.Object());
    EXPECT_NEAR(glm::distance(thing.Object().Position(), before), 0, 1e-4f);
    // On the canvas the thing is at {200, 5}, which is {200, -295} from the middle of the new
    // parent. That one's right edge is at 50, so 150 remain.
    EXPECT_NEAR(thing.Rect().AnchoredPosition().x, 150, 0.01f);
    EXPECT_NEAR(thing.Rect().AnchoredPosition().y, -295, 0.01f);
}

TEST_F(UiLayout, RowsColumnsAndGridsArrangeWhatIsShown) {
    auto row = Build().Row({.spacing = 10, .padding = {5, 6, 7, 8}});
    auto a = row.Empty({.size = {100, 40}});
    auto b = row.Empty({.size = {50, 80}});
    auto c = row.Empty({.size = {30, 20}});
    // The padding counts left, bottom, right, top as well: 5 + 100 + 10 + 50 + 10 + 30 + 7 = 212,
    // and the tallest child gives 6 + 80 + 8 = 94. The children are centred between the paddings,
    // which puts their middle at -1.
    EXPECT_EQ(row.Rect().Size(), Vec2(212, 94));
    ExpectBox(a.Rect(), {-101, -21}, {-1, 19});
    ExpectBox(c.Rect(), {69, -11}, {99, 9});
    b.Object().SetActive(false);
    // A hidden child takes its spacing with it: 212 - 50 - 10 = 152. The height falls back to the
    // next tallest, 6 + 40 + 8.
    EXPECT_EQ(row.Rect().Size(), Vec2(152, 54));
    ExpectBox(c.Rect(), {39, -11}, {69, 9});
    // The order of the siblings is the order in the row.
    c.Object().SetSiblingIndex(0);
    ExpectBox(c.Rect(), {-71, -11}, {-41, 9});
    DestroyNow(&c.Object());
    EXPECT_EQ(row.Rect().Size(), Vec2(112, 54));

    auto column = Build().Column({.size = {200, 300}, .spacing = 20, .align = {0, 1}, .stretch = true});
    auto top = column.Empty({.size = {10, 50}}), below = column.Empty({.size = {10, 30}});
    // Stretched, both take the column's width of 200 instead of their own 10. They start at the
    // top, at 150, with 20 between them.
    ExpectBox(top.Rect(), {-100, 100}, {100, 150});
    ExpectBox(below.Rect(), {-100, 50}, {100, 80});

    auto grid = Build().Grid({.size = {330, 400}, .cell = {100, 50}, .spacing = {10, 10}});
    std::vector<ui::RectTransform*> cells;
    for (int i = 0; i < 5; i++) cells.push_back(&grid.Empty({}).Rect());
    // Three cells with their gaps take 320 of the 330, and what is left over is halved, so the
    // first begins at -160. The fifth stands beneath the second: a row that isn't full keeps to
    // the columns above it.
    ExpectBox(*cells[2], {60, 150}, {160, 200});
    ExpectBox(*cells[4], {-50, 90}, {50, 140});
}

// A list in a column in a column: what a text asks for reaches all the way up.
TEST_F(UiLayout, AGrowingTextPushesWhatStandsBelow) {
    auto outer = Build().Column({.spacing = 10});
    auto inner = outer.Column({});
    auto text = inner.Text({.text = "one", .size = {200, 0}, .fontSize = 40});
    auto below = outer.Empty({.size = {100, 100}});
    const float height = outer.Rect().Size().y;
    text->SetText("one two three four five six seven eight nine ten");
    const float grown = outer.Rect().Size().y - height;
    EXPECT_GT(grown, 60);
    // The last child still ends at the outer column's lower edge, so its middle is half its height
    // of 100 above that.
    EXPECT_NEAR(below.Rect().AnchoredPosition().y, -outer.Rect().Size().y / 2 + 50, 0.01f);
}

TEST_F(UiLayout, TextsWithAKeyFollowTheLanguage) {
    auto row = Build().Row({});
    auto text = row.Text({.key = "yes"});
    // Without a source a key stands for itself.
    EXPECT_EQ(text->GetText(), "yes");
    std::string language = "en";
    ui::TextSource::Get().Set(
        [&](const std::string& key) { return language == "en" ? key + "!" : "natürlich"; });
    EXPECT_EQ(text->GetText(), "yes!");
    const float width = row.Rect().Size().x;
    language = "de";
    // The source merely reads a variable, so the texts have to be told that its answers are
    // different now.
    ui::TextSource::Get().LanguageChanged();
    EXPECT_GT(row.Rect().Size().x, width * 1.2f);
    EXPECT_EQ(text->GetText(), "natürlich");
    // A text set by hand gives up its key, and the next change of language passes it by.
    text->SetText("fixed");
    ui::TextSource::Get().LanguageChanged();
    EXPECT_EQ(text->GetText(), "fixed");
}

namespace {

struct Reader : Component {
    Ref<ui::RectTransform> area;
    float width = 0;
    Vec3 place{0};
    // Reads the area at once, before any frame or picture could have arranged the canvas.
    void Created() override {
        width = area->WorldCorners()[2].x - area->WorldCorners()[0].x;
        place = area->object->Position();
    }
};

} // namespace

TEST_F(UiLayout, IsRightInTheFirstHookOfAScene) {
    Ref<Reader> reader;
    app.scenes.Register("play", [&](Builder& build) {
        // The reader is made first, before the camera, the canvas and the area it reads. Its
        // Created() has to wait until the whole scene is built, or there would be no area yet.
        reader = build.Child("first").Add<Reader>();
        Builder eye = build.Child("camera").At({0, 0, -10});
        auto seen = eye.Add<Camera>();
        auto top = ui::Builder(build).Canvas({.camera = seen});
        auto half = top.Empty({.anchor = {{0.5f, 0}, {1, 1}}});
        reader->area = half;
    });
    app.scenes.LoadNow("play");
    // The camera sees 10 units of height, so about 17.78 of width at 16:9. The right half is 8.89
    // wide and has its middle 4.44 from the camera's.
    const float viewWidth = 10 * 16 / 9.0f;
    EXPECT_NEAR(reader->width, viewWidth / 2, 1e-3f);
    EXPECT_NEAR(reader->place.x, viewWidth / 4, 1e-3f);
}
