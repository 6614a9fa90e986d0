#pragma once

#include <gtest/gtest.h>

#include "engine/app.h"
#include "engine/draw/camera.h"
#include "engine/draw/pictures.h"
#include "engine/draw/screen.h"
#include "engine/draw/sprite_renderer.h"

namespace engine {

// A small screen, 16 x 9 units with 10 pixels each, and things to stand before its camera.
struct Stage : testing::Test {
    Stage() {
        Screen::Get().width = 160;
        Screen::Get().height = 90;
        AddPictureFolder(PICTURES);
        camera = New({0, 0, -10}).Add<Camera>();
        camera->size = 4.5f;
        camera->background = Black;
        camera->isMain = true;
    }

    static constexpr const char* PICTURES = ASSETS_FOLDER "/../tests/engine/draw/pictures";

    SceneObject& New(Vec3 at) {
        SceneObject& made = app.scenes.Active().root->NewChild("thing");
        made.SetPosition(at);
        return made;
    }

    // A square of one colour, so many units wide.
    Ref<SpriteRenderer> Square(Color color, Vec3 at = Vec3(0), float side = 1) {
        auto made = New(at).Add<SpriteRenderer>();
        made->sprite = white.get();
        made->color = color;
        made->object->SetLocalScale(Vec3(side, side, 1));
        return made;
    }

    // What the player sees at a point of the world.
    Color32 See(Vec2 at) {
        Pixels picture = ScreenPicture();
        return picture.At(int((at.x + 8) * 10), int((at.y + 4.5f) * 10));
    }

    App app{{.dataFolder = testing::TempDir() + "stage"}};
    Ref<Camera> camera;
    std::shared_ptr<Sprite> white =
        SpriteFromTexture(std::make_shared<Texture>(Pixels(1, 1, {255, 255, 255, 255})), 1);

    static constexpr Color32 Red{255, 0, 0}, Green{0, 255, 0}, Blue{0, 0, 255}, Nothing{0, 0, 0};
};

inline std::ostream& operator<<(std::ostream& to, Color32 c) {
    return to << '(' << int(c.r) << ' ' << int(c.g) << ' ' << int(c.b) << ' ' << int(c.a) << ')';
}

} // namespace engine
