/*
 * Draws one large scene of sprites, panels, texts and a blurred copy of them, saves it for the eye
 * and checks that two runs give the same bytes. Draw builds the scene through Show and Write,
 * renders it into a small texture, blurs that, and only then adds the copy, which therefore is not
 * in its own picture.
 */
#include "engine/draw/render_texture.h"
#include "engine/draw/text_renderer.h"
#include "stage.h"

using namespace engine;

// Everything that can be drawn, in one picture to look at: gallery.png in the folder for temporary files.
struct GalleryTest : Stage {
    Ref<SpriteRenderer> Show(const char* name, Vec3 at, int order = 0) {
        auto made = New(at).Add<SpriteRenderer>();
        made->sprite = GetSprite(name);
        made->sortingOrder = order;
        return made;
    }
    Ref<TextRenderer> Write(const char* text, Vec3 at, float size) {
        auto made = New(at).Add<TextRenderer>();
        made->text = text;
        made->style.size = size;
        made->sortingOrder = 5;
        return made;
    }

    Pixels Draw() {
        Screen::Get().width = 1280;
        Screen::Get().height = 720;
        camera->background = {0.34f, 0.39f, 0.62f, 1};
        for (int i = 0; i < 6; i++) {
            auto gem = Show("gem", {-7 + i * 0.8f, 3, 0}, i % 2);
            if (i == 3) gem->OwnMaterial().SetFloat("_ColorHSV_Hue_1", 120);
            if (i == 4) gem->OwnMaterial().SetFloat("_ColorHSV_Saturation_1", 0);
            if (i == 5) gem->OwnMaterial().SetFloat("_ColorHSV_Brightness_1", 1.4f);
        }
        auto panel = Show("panel", {3, 2, 0});
        panel->mode = SpriteRenderer::Mode::Sliced;
        panel->size = {8.4f, 4};
        auto tiles = Show("tile", {-7.5f, -4, 0});
        tiles->mode = SpriteRenderer::Mode::Tiled;
        tiles->size = {4, 1};

        TextStyle title{.size = 0.8f, .outline = 0.08f, .shadow = {0, -0.06f}};
        Write("Level complete! 128", {3, 3, 0}, 0.8f)->style = title;
        Write("Уровень пройден", {3, 2, 0}, 0.7f)->color = {0.4f, 0.2f, 0.1f, 1};
        // The first text got a copy of the style, so it keeps 0.8.
        title.size = 0.6f;
        Write("关卡完成 レベルクリア 레벨", {3, 1.1f, 0}, 0.6f)->style = title;
        auto tale =
            Write("The <color=#ffd23c>quick</color> fox jumps over the lazy dog, which sleeps on and on.",
                  {-4.5f, 0, 0}, 1);
        tale->box = {6, 3};
        // This replaces the whole style, also the size given to Write; the fit is sought between
        // 0.1 and 2.
        tale->style = {.wrap = true, .bestFit = true, .minSize = 0.1f, .maxSize = 2};

        // A blurred copy of all that, in the corner.
        camera->target = std::make_shared<RenderTexture>(320, 180, true);
        camera->Render();
        auto blurred = std::make_shared<RenderTexture>(320, 180);
        Blur(*camera->target, *blurred);
        camera->target = nullptr;
        auto copy = SpriteFromTexture(blurred, 50);
        New({4, -2.5f, 0}).Add<SpriteRenderer>()->sprite = copy.get();
        // The renderer has only a bare pointer to the copy, which must therefore live until the
        // picture is taken.
        return ScreenPicture();
    }
};

TEST_F(GalleryTest, ShowsAll) {
    Pixels picture = Draw();
    EXPECT_TRUE(SavePng(picture, testing::TempDir() + "gallery.png"));
    // The blurred copy of the panel is as light as the panel.
    EXPECT_GT(picture.At(1055, 172).r, 200);
}

TEST(GalleryRuns, AreTheSameToTheByte) {
    struct Run : GalleryTest {
        void TestBody() override {}
    };
    // Each stage is a temporary that ends with its own initialiser, so the first is gone before
    // the second is made.
    auto first = std::make_unique<Run>()->Draw(), second = std::make_unique<Run>()->Draw();
    EXPECT_EQ(first.data, second.data);
}
