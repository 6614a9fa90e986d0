/*
 * Renders a black full-screen image over a white background with a 300 by 300 mask below it, then
 * reads pixels back to see where the white shows.
 */
#include "core/screen_fixture.h"
#include "home/hud/invert_mask_image.h"

using namespace engine;

namespace {

TEST_F(ScreenTest, AMaskCutsAHoleIntoAPicture) {
    Screen::Get().draws = true;
    camera->background = White;
    auto mask = Build().Empty({.name = "mask", .size = {300, 300}}).Add<Decor::StencilMask>();
    mask->sprite = GetSprite("effects/soft_dot");
    auto dark = Build().Empty({.name = "dark", .anchor = ui::Fill}).Add<Decor::InvertMaskImage>();
    dark->color = Black;
    app->Frame();
    const Pixels picture = ScreenPicture();
    const auto brightness = [&](int x, int y) { return int(picture.At(x, y).r); };
    EXPECT_GT(brightness(960, 540), 250);
    EXPECT_LT(brightness(700, 540), 5);
    // 148 is just within half the mask's 300, so a square hole would be bright here.
    EXPECT_LT(brightness(960 + 148, 540 + 148), 5); // the hole has the picture's shape
}

} // namespace
