/*
 * Checks that a template added to ContentAssistant can be made by its name at a given place and
 * angle, through the object found by main().
 */
#include "classic/levels/content_assistant.h"
#include "core/run_fixture.h"
#include "engine/draw/sprite_renderer.h"

using namespace game;
using engine::Vec3;

namespace {

struct SceneComponentsTest : RunTest {
    engine::SceneObject& New() { return app->scenes.Active().root->NewChild("thing"); }
};

TEST_F(SceneComponentsTest, ContentComesByName) {
    auto content = New().Add<ContentAssistant>();
    content->Add(engine::Template<engine::SpriteRenderer>("BlockCrush", [](engine::Builder& build) {
        return build.Child("crush").Add<engine::SpriteRenderer>();
    }));
    auto item = ContentAssistant::main()->GetItem("BlockCrush", {1, 2, 3}, engine::Euler(0, 0, 90));
    EXPECT_EQ(item->Position(), Vec3(1, 2, 3));
    EXPECT_NEAR(item->Euler().z, 90, 1e-3);
    // An unknown name gives an empty result and a log entry with that name, not a crash.
    EXPECT_FALSE(content->GetItem("Nothing"));
    EXPECT_TRUE(log.Has("Nothing"));
}

} // namespace
