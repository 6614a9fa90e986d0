#pragma once

#include "core/lasting_parts.h"
#include "engine/draw/camera.h"
#include "engine/draw/screen.h"
#include "engine/input/input.h"
#include "engine/ui/builder.h"
#include "run_fixture.h"

// The same with a screen of 1920 x 1080, a scene that can be touched, and what lasts over all scenes.
struct ScreenTest : RunTest {
    ScreenTest() { Begin(); }

    void Begin() {
        engine::Screen::Get().draws = false;
        game::MakeLastingParts();
        engine::SceneObject& root = *app->scenes.Active().root;
        camera = root.NewChild("camera").Add<engine::Camera>();
        camera->object->SetPosition({0, 0, -10});
        camera->isMain = true;
        canvas = engine::ui::Builder(root).Canvas({.camera = camera});
    }

    engine::ui::Builder Build() { return engine::ui::Builder(*canvas->object); }

    void Run(double seconds) {
        for (int i = 0; i < int(seconds * 60 + 0.5); i++) app->Frame();
    }

    // A finger at a place in units of the canvas, (0, 0) in the middle.
    void Tap(engine::Vec2 at) {
        at += engine::Vec2(960, 540);
        engine::InjectMouseButton(0, true, at);
        app->Frame();
        engine::InjectMouseButton(0, false, at);
        app->Frame();
    }

    engine::Ref<engine::Camera> camera;
    engine::Ref<engine::ui::Canvas> canvas;
};
