#pragma once

#include <gmock/gmock.h>

#include "engine/app.h"
#include "engine/template.h"

namespace ZVMatch3 {

// A running app, and objects to put views on.
struct ViewsTest : testing::Test {
    engine::App app{{.dataFolder = testing::TempDir() + "views"}};
    engine::SceneObject& root = *app.scenes.Active().root;

    engine::Builder New(const char* name = "view") { return engine::Builder(root.NewChild(name)); }

    engine::Builder NewSleeping() { // as in a recipe
        engine::Builder made = New();
        made.Object().SetActive(false);
        return made;
    }

    void Frames(int count) {
        while (count--) app.Frame();
    }
};

} // namespace ZVMatch3
