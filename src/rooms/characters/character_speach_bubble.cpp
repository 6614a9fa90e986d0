/*
 * Keeps a speech bubble readable and on the screen. Recipe builds it hidden, with its pivot at the
 * tip of the tail, and LateUpdate counts on that pivot: it measures from the tip to the far
 * corner, then mirrors and shifts the object from the place it has in this frame.
 */
#include "rooms/characters/character_speach_bubble.h"

#include <algorithm>

#include "core/texts/custom_localization.h"
#include "effects/frames/bubble_image.h"

namespace ZVMatch3 {

namespace ui = engine::ui;
using engine::Ref;
using engine::Vec2;

constexpr float CountersHeight = 100; // they take the upper edge of the screen

void CharacterSpeachBubble::SetText(const std::string& text) {
    if (game::CustomLocalization::Find(text))
        label->SetKey(text);
    else
        label->SetText(text);
}

void CharacterSpeachBubble::LateUpdate() {
    const Ref<ui::Canvas> canvas = ui::Canvas::Of(*object);
    if (!canvas) return;
    const ui::RectTransform& rect = ui::RectTransform::On(*object);
    const Vec2 edge = canvas->Size() / 2.0f - Vec2(0, CountersHeight),
               tip(canvas->object->ToLocal(object->Position()));
    // From the tip to the upper right corner: with the recipe's size and pivot that is 480 * 0.91
    // = 436.8 and 210 * 0.96 = 201.6.
    const Vec2 reach = rect.Size() * (Vec2(1) - rect.Pivot());
    const float lower = std::max(0.0f, tip.y + reach.y - edge.y);
    // The step aside counts too. On a canvas of 1000 by 2000 the edges are 500 and 900: a tip at
    // (100, 800) gives lower = 101.6, and 100 + 436.8 + 101.6 is beyond 500, so it turns and goes
    // 101.6 to the left and down.
    const float turn = tip.x + reach.x + lower > edge.x ? -1 : 1;
    object->SetLocalScale({turn, 1, 1});
    label->object->SetLocalScale({turn, 1, 1}); // still to be read
    object->SetLocalPosition(object->LocalPosition() + engine::Vec3(lower * turn, -lower, 0));
}

namespace {

Ref<CharacterSpeachBubble> Recipe(ui::Builder& build) {
    // The tip of the tail lies near the picture's lower left corner.
    const auto all = build.Empty({.name = "speach bubble", .size = {480, 210}, .pivot = {0.09f, 0.04f}});
    auto bubble = all.Add<CharacterSpeachBubble>();
    bubble->mainCanvasGroup = all.Add<ui::CanvasGroup>();
    bubble->mainCanvasGroup->blocksTouches = false;

    const auto shape = all.Empty({.name = "shape", .anchor = ui::Fill}).Add<game::BubbleImage>();
    shape->sprite = engine::GetSprite("ui/speech_bubble");
    shape->RoundSides();
    bubble->label = all.Text({.name = "text",
                              .anchor = ui::Fill,
                              .margin = {30, 70, 30, 20},
                              .fontSize = 40,
                              .color = {0.24f, 0.19f, 0.4f, 1}});
    all.Object().SetActive(false);
    return bubble;
}

} // namespace

const engine::Template<CharacterSpeachBubble> CharacterSpeachBubbleTemplate{"CharacterSpeachBubble", Recipe};

} // namespace ZVMatch3
