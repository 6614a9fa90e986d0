/*
 * Takes a picture of a red home with a white icon and reads the middle pixel of the blurred
 * result, once with the icon and once after the hider has switched it off.
 */
#include "effects/decor_blur_image_manager.h"
#include "engine/app.h"
#include "engine/draw/camera.h"
#include "engine/draw/pictures.h"
#include "engine/draw/sprite_renderer.h"
#include "gtest/gtest.h"

using namespace engine;
using game::DecorBlurImageManager;

namespace {

// A red home with a white icon in its middle.
TEST(DecorBlurImageManager, TakesTheHomeWithoutItsIconsToTheBoard) {
    App app({.assetsFolder = ASSETS_FOLDER});
    // Nothing has been prepared yet, so there is no picture.
    EXPECT_FALSE(DecorBlurImageManager::ApplyBlur());
    SceneObject& home = *app.scenes.Active().root;
    auto camera = home.NewChild("camera").Add<Camera>();
    camera->object->SetPosition({0, 0, -10});
    camera->isMain = true;
    camera->background = {1, 0, 0, 1};
    auto icon = home.NewChild("icon").Add<SpriteRenderer>();
    icon->sprite = GetSprite("ui/rounded");
    icon->object->SetLocalScale(Vec3(5));

    // Green tells the two apart: white has it, the red background has none.
    auto middle = [] {
        auto blurred = std::dynamic_pointer_cast<RenderTexture>(DecorBlurImageManager::ApplyBlur());
        return ReadPixels(*blurred).At(blurred->width / 2, blurred->height / 2);
    };
    DecorBlurImageManager::PrepareBgTexture();
    EXPECT_GT(middle().g, 200);
    // PrepareBgTexture has to call this before it draws; otherwise the icon would still be in the
    // middle of the second picture.
    DecorBlurImageManager::IconHider() = [&] { icon->object->SetActive(false); };
    DecorBlurImageManager::PrepareBgTexture();
    EXPECT_LT(middle().g, 10);
    EXPECT_GT(middle().r, 200);
    EXPECT_FALSE(camera->target); // it shows the screen again
}

} // namespace
