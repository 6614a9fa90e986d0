/*
 * Starts one tween of 0.2 s for each kind of target, lets them all run together for four frames
 * and checks that every value is exactly at its goal. Several share an object or a component, so
 * they must not disturb each other.
 */
#include <gtest/gtest.h>

#include "engine/app.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/motion/ui_tweens.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/text.h"

using namespace engine;

TEST(UiTweensTest, EveryKindOfThingReachesItsEnd) {
    App app{{.dataFolder = testing::TempDir() + "ui_tweens"}};
    SceneObject& object = app.scenes.Active().root->NewChild("panel");
    auto rect = object.Add<ui::RectTransform>();
    auto group = object.Add<ui::CanvasGroup>();
    auto slider = object.Add<ui::Slider>();
    auto image = object.NewChild("image").Add<ui::Image>();
    auto text = object.NewChild("text").Add<ui::Text>();
    auto sprite = object.NewChild("sprite").Add<SpriteRenderer>();
    auto material = std::make_shared<Material>();

    MoveAnchored(rect, {30, 40}, 0.2f);
    Fade(group, 0.5f, 0.2f);
    SlideTo(slider, 0.7f, 0.2f);
    FillTo(image, 0.25f, 0.2f);
    Tint(image, Black, 0.2f);
    Fade(text, 0, 0.2f);
    Fade(sprite, 0.1f, 0.2f);
    Fade(material, 0.3f, 0.2f);
    // A getter and a setter stand in for a member pointer when the value is not a plain field. The
    // material is no component and is held by shared pointer.
    AnimateField(
        material, [](Material& m) { return m.GetFloat("_Brightness"); },
        [](Material& m, float v) { m.SetFloat("_Brightness", v); }, 1.5f, 0.2f);
    for (int i = 0; i < 4; i++) app.Frame(0.1);

    EXPECT_EQ(rect->AnchoredPosition(), Vec2(30, 40));
    EXPECT_EQ(group->alpha, 0.5f);
    EXPECT_EQ(slider->Value(), 0.7f);
    EXPECT_EQ(image->fillAmount, 0.25f);
    EXPECT_EQ(image->color, Black);
    // Fading changes only the alpha and leaves the colour white.
    EXPECT_EQ(text->color, White.WithAlpha(0));
    EXPECT_EQ(sprite->color.a, 0.1f);
    EXPECT_EQ(material->MainColor().a, 0.3f);
    EXPECT_EQ(material->GetFloat("_Brightness"), 1.5f);
}
