#include "rooms/characters/character_speach_bubble.h"

#include "core/texts/custom_localization.h"
#include "effects/frames/bubble_image.h"

namespace ZVMatch3 {

namespace ui = engine::ui;
using engine::Ref;
using engine::Vec2;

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
    const float tip = canvas->object->ToLocal(object->Position()).x;
    const bool turnsLeft = tip + rect.Size().x * (1 - rect.Pivot().x) > canvas->Size().x / 2;
    const engine::Vec3 scale{turnsLeft ? -1 : 1, 1, 1};
    object->SetLocalScale(scale);
    label->object->SetLocalScale(scale); // still to be read
}

static Ref<CharacterSpeachBubble> Recipe(ui::Builder& build) {
    // The tip of the tail lies near the picture's lower left corner.
    auto all = build.Empty({.name = "speach bubble", .size = {430, 210}, .pivot = {0.1f, 0.04f}});
    auto bubble = all.Add<CharacterSpeachBubble>();
    bubble->mainCanvasGroup = all.Add<ui::CanvasGroup>();
    bubble->mainCanvasGroup->blocksTouches = false;

    auto shape = all.Empty({.name = "shape", .anchor = ui::Fill}).Add<game::BubbleImage>();
    shape->sprite = engine::GetSprite("ui/speech_bubble");
    for (auto* corner : {&shape->bottomLeft, &shape->bottomRight, &shape->topRight, &shape->topLeft}) {
        corner->controlPoint1 = {-0.02f, 1 / 3.0f}; // a little round
        corner->controlPoint2 = {0.02f, 1 / 3.0f};
    }
    bubble->label = all.Text({.name = "text",
                              .anchor = ui::Fill,
                              .margin = {30, 70, 30, 20},
                              .fontSize = 34,
                              .color = {0.24f, 0.19f, 0.4f, 1}});
    all.Object().SetActive(false);
    return bubble;
}

const engine::Template<CharacterSpeachBubble> CharacterSpeachBubbleTemplate{"CharacterSpeachBubble", Recipe};

} // namespace ZVMatch3
