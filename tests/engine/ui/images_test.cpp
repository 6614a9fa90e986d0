/*
 * Draws small scenes of the ui and looks at single pixels of the result. The fixture shrinks the
 * stage's screen, and See() turns places of the canvas into a string of '#' and '.', so that each
 * expectation reads as a little picture. ScreenPicture() shows the state of the moment; the test
 * of large pictures runs app.Frame() before it as well, because there it matters what is seen from
 * frame to frame. Two graphics made for the tests note what drawing asks of them: how finely to
 * draw, and how often to build a mesh.
 */
#include <filesystem>
#include <fmt/format.h>
#include <fstream>
#include <set>

#include "engine/ui/mesh_image.h"
#include "ui_stage.h"

using namespace engine;

// A small screen with 10 units to a pixel.
struct UiImages : UiStage {
    UiImages() {
        // A tenth of 1920 x 1080 both ways, so the canvas keeps its size in units while a picture
        // has few pixels.
        Screen::Get().width = 192;
        Screen::Get().height = 108;
        camera->background = Black;
    }
    // What is seen at places of the canvas: a '#' for each that isn't black.
    std::string See(std::initializer_list<Vec2> places) {
        Pixels picture = ScreenPicture();
        std::string seen;
        // The canvas's middle is pixel (96, 54) and rows count upwards: {-150, 150} is read at
        // (81, 69).
        for (Vec2 at : places) seen += picture.At(int(96 + at.x / 10), int(54 + at.y / 10)).r > 0 ? '#' : '.';
        return seen;
    }
};

TEST_F(UiImages, AreFilledFromTheirSide) {
    using From = ui::Image::FillFrom;
    auto image = Build().Image({.size = {400, 400}, .kind = ui::Image::Kind::Filled});
    struct {
        From from;
        float amount;
        const char*
            seen; // at the left, right, top and bottom; at the upper right, lower right, ... clockwise
    } const cases[] = {
        {From::Left, 0.3f, "#.....##"},
        {From::Right, 0.3f, ".#..##.."},
        {From::Top, 0.3f, "..#.#..#"},
        {From::Bottom, 0.3f, "...#.##."},
        {From::Left, 1, "########"},
        {From::Left, 0, "........"},
        {From::Clockwise, 0.2f, "....#..."},
        {From::Clockwise, 0.3f, ".#..#..."},
        {From::CounterClockwise, 0.6f, "#.##..##"},
    };
    // The image reaches from -200 to 200. From the left, 0.3 of it ends at -200 + 0.3 * 400 = -80,
    // so the three places at x = -150 are lit. A turned filling starts at the top: 0.3 of a turn
    // is 108 degrees, which takes in the upper right at 45 and the right side at about 94, but not
    // the lower right at 135.
    for (const auto& c : cases) {
        image->fillFrom = c.from;
        image->fillAmount = c.amount;
        // The middles of the sides lie a little off the lines at which a turned filling ends.
        EXPECT_EQ(See({{-150, -10},
                       {150, 10},
                       {-10, 150},
                       {10, -150},
                       {150, 150},
                       {150, -150},
                       {-150, -150},
                       {-150, 150}}),
                  c.seen)
            << int(c.from) << ' ' << c.amount;
    }
}

TEST_F(UiImages, AreSeenInsideTheMasksAndAsFaintAsTheirGroups) {
    auto outer = Build().Empty({.size = {400, 400}});
    outer.Add<ui::Mask>();
    auto inner = outer.Empty({.at = {200, 0}, .size = {400, 200}});
    inner.Add<ui::Mask>();
    inner.Image({.size = {2000, 2000}});
    // The outer mask leaves x from -200 to 200, the inner one x from 0 to 400 and y from -100 to
    // 100. What is seen lies in both: x from 0 to 200, y from -100 to 100.
    EXPECT_EQ(See({{-50, 0}, {50, 0}, {150, 50}, {150, 150}, {250, 0}}), ".##..");

    outer.Add<ui::CanvasGroup>()->alpha = 0.5f;
    inner.Add<ui::CanvasGroup>()->alpha = 0.5f;
    // The groups multiply: 0.5 * 0.5 * 255 is about 64. The pixel is the place {50, 0}, which was
    // lit above.
    EXPECT_NEAR(ScreenPicture().At(101, 54).r, 64, 1);
    // On a canvas of its own it still belongs to them.
    inner.Add<ui::Canvas>();
    EXPECT_NEAR(ScreenPicture().At(101, 54).r, 64, 1);
    EXPECT_EQ(See({{150, 150}, {250, 0}}), "..");
}

namespace {

// Notes how finely it should be drawn: pixels for a unit of its own.
struct Fineness : ui::Graphic {
    float seen = 0;
    // The world scale includes that of the parents, so a parent's scale shows in the product
    // unless the list makes up for it.
    void Draw(DrawList& list, Look, Color) override { seen = object->WorldScale().x * list.PixelsPerUnit(); }
};

} // namespace

TEST_F(UiImages, AreDrawnForTheSizeThatLasts) {
    auto popup = Build().Empty({.size = {400, 400}});
    popup.Add<ui::CanvasGroup>()->restsAtOne = true;
    auto card = popup.Empty({.size = {100, 100}});
    const auto inside = card.Add<Fineness>();
    const auto beside = Build().Empty({.size = {100, 100}}).Add<Fineness>();
    // One pixel to ten units is 0.1, and the popup's own scale must not change that. The last
    // round leaves the popup at 1, so the 2 given to the card below accounts for the 0.2 alone.
    for (float scale : {0.25f, 1.1f, 1.0f}) {
        inside->object->Parent()->SetLocalScale(Vec3(scale));
        ScreenPicture();
        EXPECT_NEAR(inside->seen, 0.1f, 1e-4f) << scale;
        EXPECT_NEAR(beside->seen, 0.1f, 1e-4f) << scale;
    }
    inside->object->SetLocalScale(Vec3(2));
    ScreenPicture();
    EXPECT_NEAR(inside->seen, 0.2f, 1e-4f) << "what is larger for good is drawn larger";
}

// A chick's feet come no earlier than the chick.
TEST_F(UiImages, OfWhatAppearsAreSeenTogether) {
    // Back to one unit a pixel, since the fixture has made the screen small.
    Screen::Get().width = 1920;
    Screen::Get().height = 1080;
    const std::string folder = testing::TempDir() + "large_pictures";
    std::filesystem::create_directories(folder);
    AddPictureFolder(folder);
    auto popup = Build().Empty({.size = {1900, 200}});
    popup.Add<ui::CanvasGroup>()->alpha = 0.5f;
    constexpr int Count = 9;
    for (int i = 0; i < Count; i++) {
        const std::string name = fmt::format("large_{}", i);
        // The stream is a temporary and closes its file at the end of the statement, before the
        // image that asks for the picture is built.
        std::ofstream(fmt::format("{}/{}.svg", folder, name))
            << "<svg width='200' height='200'><rect width='200' height='200' fill='white'/></svg>";
        popup.Image({.picture = name, .at = {200 * (i - Count / 2), 0}});
    }
    Build().Image({.at = {0, 300}, .size = {100, 100}}); // stands beside it
    std::set<int> seen;
    for (int frame = 0; frame < 10; frame++) {
        app.Frame();
        const Pixels picture = ScreenPicture();
        int count = 0;
        for (int i = 0; i < Count; i++) count += picture.At(960 + 200 * (i - Count / 2), 540).r > 0;
        // A set keeps each count once, so a single frame with some but not all of the pictures
        // would leave a third number in it.
        seen.insert(count);
        // Waiting is a matter of the popup's group: the image outside it is fully white from the
        // first frame on.
        EXPECT_EQ(picture.At(960, 840).r, 255);
    }
    EXPECT_EQ(seen, std::set({0, Count}));
}

namespace {

// A triangle in its rectangle's lower left half.
struct Wedge : ui::MeshImage {
    int builds = 0;
    void BuildMesh(ui::MeshBuilder& mesh) override {
        builds++;
        auto corners = Rect().LocalCorners();
        // Corner 0 is the lower left one and 2 the upper right one, which is left out. The
        // triangle below counts the mesh's own vertices, not the corners.
        for (int i : {0, 1, 3}) mesh.AddVertex({.position = corners[i], .color = color});
        mesh.AddTriangle(0, 1, 2);
    }
};

} // namespace

TEST_F(UiImages, AreSeenOnlyOutsideAShapeOrOnlyInside) {
    auto shape = Build().Empty({.size = {400, 400}}).Add<Wedge>();
    shape->material = std::make_shared<Material>("StencilOnly");
    shape->material->SetInt("_Stencil", 1);
    auto image = Build().Image({.size = {600, 600}});
    image->material = std::make_shared<Material>();
    image->material->SetInt("_Stencil", 1);
    image->material->SetInt("_StencilComp", int(Compare::NotEqual));
    // The places lie in the wedge, in the empty half of its rectangle, and outside the rectangle.
    // The '.' also tells that the shape marks the stencil without leaving a colour of its own.
    EXPECT_EQ(See({{-100, -100}, {100, 100}, {250, 0}}), ".##");
    image->material->SetInt("_StencilComp", int(Compare::Equal));
    EXPECT_EQ(See({{-100, -100}, {100, 100}, {250, 0}}), "#..");
}

TEST_F(UiImages, MayHaveAMeshThatIsBuiltWhenSomethingChanged) {
    auto place = Build().Empty({.size = {400, 400}});
    auto wedge = place.Add<Wedge>();
    EXPECT_EQ(See({{-100, -100}, {100, 100}}), "#.");
    // Draws once more without looking anywhere; as nothing has changed, the mesh must be kept.
    See({});
    EXPECT_EQ(wedge->builds, 1);
    place.Rect().SetSize({800, 800});
    EXPECT_EQ(See({{-300, -300}, {100, 100}}), "#.");
    wedge->color = Clear;
    EXPECT_EQ(See({{-300, -300}}), ".");
    wedge->Rebuild();
    See({});
    // One build for the first picture, then one each for the new size, the new colour and the call
    // of Rebuild().
    EXPECT_EQ(wedge->builds, 4);

    ui::MeshBuilder mesh;
    mesh.AddQuad({});
    mesh.AddQuad({});
    // Each quad brings four vertices and two triangles, so the second one's indices are the first
    // one's plus 4.
    EXPECT_EQ(mesh.triangles, (std::vector<uint32_t>{0, 1, 2, 2, 3, 0, 4, 5, 6, 6, 7, 4}));
}
