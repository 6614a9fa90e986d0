/*
 * Draws whole frames of the game and judges them by their pixels: how bright a point is, how much
 * neighbours differ, whether blue outweighs red. The fixture covers the canvas with a background
 * and sixty pieces; a test then takes a picture, opens a pop-up or loads a scene, lets frames pass
 * and takes another. Drawing is switched on just while a picture is taken.
 */
#include "core/player/model.h"
#include "core/popups/popup_blur_effect.h"
#include "core/popups/popup_language.h"
#include "core/popups/popup_system.h"
#include "core/scenes/load_scene.h"
#include "core/screen_fixture.h"
#include "core/texts/custom_localization.h"
#include "engine/draw/sprite_renderer.h"

using namespace game;
using engine::Color32;
using engine::Pixels;

namespace {

// What the player sees. Each picture is also saved, to be looked at, in the folder for temporary files.
struct ScreenPicturesTest : ScreenTest {
    ScreenPicturesTest() {
        Model::Instance().Load();
        CustomLocalization::Load();
        Build().Image({.picture = "backgrounds/level_garden"});
        const char* pieces[] = {"red", "yellow", "green", "blue", "purple", "orange"};
        // A grid of 12 columns and 5 rows, from (-825, -360) to (825, 360). Squares modulo 6 run
        // 0, 1, 4, 3, 4, 1, so neighbours in a row differ and Sharpness has edges to count.
        for (int i = 0; i < 60; i++)
            Build().Image({.picture = std::string("pieces/") + pieces[i * i % 6],
                           .at = {float(i % 12) * 150 - 825, float(i / 12) * 180 - 360}});
    }
    Pixels Picture(const std::string& name) {
        engine::Screen::Get().draws = true;
        // Three frames, so taking a picture also moves the game on by 0.05 seconds.
        Run(0.05);
        Pixels picture = engine::ScreenPicture();
        engine::Screen::Get().draws = false;
        engine::SavePng(picture, testing::TempDir() + name + ".png");
        return picture;
    }
    static int Brightness(Color32 c) { return c.r + c.g + c.b; }
    // How much neighbours at the left of the pop-up differ.
    static int Sharpness(const Pixels& picture) {
        int sum = 0;
        for (int y = 20; y < 1080; y += 20)
            for (int x = 1; x < 300; x++)
                sum += std::abs(Brightness(picture.At(x, y)) - Brightness(picture.At(x - 1, y)));
        return sum;
    }
    void OpenPopup() {
        Popup::PopupSystem::GetOpenBuilder().SetType(PopupType::PopupLanguage).Open();
        Run(0.3);
    }
};

TEST_F(ScreenPicturesTest, TheGameIsDarkBehindAPopup) {
    const Pixels before = Picture("game");
    OpenPopup();
    const Pixels dark = Picture("popup_dark");
    EXPECT_LT(Brightness(dark.At(60, 1000)), Brightness(before.At(60, 1000)) * 0.4);
    EXPECT_GT(Brightness(dark.At(720, 900)), 300); // the ribbon isn't
}

TEST_F(ScreenPicturesTest, OrOutOfFocus) {
    auto system = Popup::PopupSystem::Instance();
    // Has to replace the effect before the pop-up opens.
    system->bgEffect = engine::Instantiate(PopupBlurEffectTemplate, system->rootTransform->object->Parent());
    system->bgEffect->object->SetSiblingIndex(0);
    const Pixels before = Picture("game");
    OpenPopup();
    const Pixels blurred = Picture("popup_blurred");
    EXPECT_LT(Sharpness(blurred), Sharpness(before) / 2);
    EXPECT_GT(Brightness(blurred.At(60, 1000)), Brightness(before.At(60, 1000)) / 2);
    system->ClosePopup();
    Run(0.3);
    // Byte for byte: 0.3 seconds after closing, neither blur nor pop-up may leave a trace.
    EXPECT_EQ(Picture("game_again").data, before.data);
}

TEST_F(ScreenPicturesTest, TheLoadingScreenCoversAll) {
    // An empty scene under this name is enough to load.
    app->scenes.Register("Match3Game", [](engine::Builder&) {});
    const Pixels before = Picture("game");
    LoadSceneUtility::LoadScene("Match3Game");
    Run(0.25);
    Picture("loading_falls");
    Run(0.4);
    // Taken 45 frames after the call: 15 and 24 from Run, and three for each of the two pictures.
    const Pixels loading = Picture("loading");
    for (int x : {5, 1915})
        for (int y : {5, 1075}) EXPECT_GT(loading.At(x, y).b, loading.At(x, y).r) << x << ", " << y;
    Run(0.6);
    Picture("loading_rises");
}

} // namespace
