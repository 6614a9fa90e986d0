#pragma once

#include <gtest/gtest.h>

#include "engine/app.h"
#include "engine/draw/screen.h"
#include "engine/input/input.h"
#include "engine/input/pointer.h"
#include "engine/ui/builder.h"

namespace engine {

// A screen of the reference size with a canvas on it: a unit is a pixel, and (0, 0) the middle.
struct UiStage : testing::Test {
    UiStage() {
        Screen::Get().draws = false;
        SceneObject& root = *app.scenes.Active().root;
        camera = root.NewChild("camera").Add<Camera>();
        camera->object->SetPosition({3, 4, -10});
        camera->isMain = true;
        canvas = ui::Builder(root).Canvas({.camera = camera});
    }

    ui::Builder Build() { return ui::Builder(*canvas->object); }

    // From canvas units to screen pixels.
    static Vec2 Screen1080(Vec2 at) { return at + Vec2(960, 540); }

    void Press(Vec2 at) {
        InjectMouseButton(0, true, Screen1080(at));
        app.Frame();
    }

    void Move(Vec2 at) {
        InjectMouseMove(Screen1080(at));
        app.Frame();
    }

    void Release(Vec2 at) {
        InjectMouseButton(0, false, Screen1080(at));
        app.Frame();
    }

    void Click(Vec2 at) {
        Press(at);
        Release(at);
    }

    App app{{.dataFolder = testing::TempDir() + "ui"}};
    Ref<Camera> camera;
    Ref<ui::Canvas> canvas;
};

} // namespace engine
