/*
 * Changes the width of the screen while the camera runs and checks that its size follows, smallest
 * at 2520 and largest at 1440.
 */
#include "classic/scene/game_scene.h"
#include "core/screen_fixture.h"

using namespace classic;

namespace {

TEST_F(ScreenTest, TheClassicBoardFitsAScreenThatChangesItsShape) {
    camera->object->Add<GameCameraSetup>();
    for (auto [width, size] : {std::pair(2520, GameCameraSetup::minSize), {1440, GameCameraSetup::maxSize}}) {
        engine::Screen::Get().width = width;
        Run(0.1);
        EXPECT_FLOAT_EQ(camera->size, size);
    }
}

} // namespace
