/*
 * Runs the panel on which a thing is bought by dragging a button onto a ring. Show binds it to one
 * item and the screen, which the callbacks then use unchecked, so it has to come first. Update
 * keeps the ring on the thing, and the overrides pass purchase and closing on to the screen. The
 * flag showTutorialHand links them: it decides whether the hand comes back when the panel has
 * grown or a drag ends.
 */
#include "rooms/screen/confirm_purchase_panel.h"

#include <cmath>

#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/sound/zv_sound_system.h"
#include "engine/lists.h"
#include "rooms/screen/decorate_room_screen.h"
#include "screens/stack/screen_settings.h"
#include "screens/widgets/said.h"

namespace ZVMatch3 {

using engine::Ref;
using engine::Vec2;
using engine::Vec3;

void ConfirmPurchasePanel::Show(DecorateRoomSceneVisualItem& item, DecorateRoomScreen& newScreen) {
    visualItem = &item;
    screen = &newScreen;
    const GraphicsSceneConfig::VisualObject& thing = *item.visualObjectBehaviour->visualObject;
    const SceneObjectsDB::SceneObjectInfo& info = thing.sceneObjectInfo;
    // Set anew each time, so a tap on the last item's button has no effect on this one.
    showTutorialHand = info.autoSelect;

    const NamedSprites* own = engine::FindIn(iconSprites, info.iconSpriteName, &NamedSprites::name);
    // iconSprites must not be empty: its first entry stands in for an unknown name.
    const NamedSprites& sprites = own ? *own : iconSprites.front();
    ZVUtil::SetSprite(icon, sprites.iconSprite);
    ZVUtil::SetSprite(ring, sprites.backgroundSprite);
    ZVUtil::ChangeText(dragSourceItemNameText, Said(thing.DisplayName()));
    ZVUtil::ChangeText(dragSourcePriceText, info.price.cost);
    // A price of 1 isn't written out; the icon alone stands for it.
    ZVUtil::SetActive(dragSourcePriceText, info.price.cost > 1);

    // The ring is placed and kept within bounds first, because PlaceSource chooses the button's
    // side by where the ring ended up.
    dragTarget->object->SetPosition(HandlePosition());
    ZVUtil::UIUtil::RestrictRectTransform(dragTarget, constrainRect);
    PlaceSource();
    Begin();
    // The hand takes over the job of drawing attention. It appears later, through HasGrown.
    if (showTutorialHand) dragButton->StopAnimation();
}

void ConfirmPurchasePanel::PlaceSource() {
    const Vec3 target = dragTarget->object->LocalPosition(), center = centerPositionForTarget;
    // Towards the center on both axes. With center and falloff at zero, a ring at (200, -100)
    // gives (-1, 1), and at a distance of 300 the button goes to about (-212, 212). As x is 1 or
    // -1, normalizing can't divide by zero.
    Vec2 side(target.x <= center.x ? 1 : -1, target.y <= center.y ? 1 : -1);
    if (falloffDistanceForTarget.y > 0)
        side.y *= engine::Clamp01(std::abs(center.y) / falloffDistanceForTarget.y);
    dragSourceRectTransform->object->SetLocalPosition(
        Vec3(glm::normalize(side) * distanceOfSourceFromTarget, 0));
    // Near an edge the bounds win over the exact distance.
    ZVUtil::UIUtil::RestrictRectTransform(dragSourceRectTransform, constrainRect);
}

// The thing's handle is in picture pixels and the ring needs a world position; the screen knows
// the way between them.
Vec3 ConfirmPurchasePanel::HandlePosition() const {
    return screen->TransformPSDToWorldPoint(Vec2(visualItem->visualObjectBehaviour->IconHandlePosition()));
}

void ConfirmPurchasePanel::Update() {
    // Repeated each frame, so the ring follows when the picture moves. The item and its behaviour
    // are checked because the room can go while the panel still exists.
    if (visualItem && visualItem->visualObjectBehaviour) dragTarget->object->SetPosition(HandlePosition());
    DragToConfirm::Update();
}

// ---- what the button tells

void ConfirmPurchasePanel::OnPurchaseConfirmed() {
    // Cleared first, or the end of the drag would bring the hand back.
    showTutorialHand = false;
    screen->tutorialHand->Hide();
    screen->ConfirmPurchasePanelCallback_OnConfirm(*visualItem);
}

void ConfirmPurchasePanel::OnBackgroundClicked() {
    showTutorialHand = false;
    object->SetActive(false);
    screen->tutorialHand->Hide();
    screen->ConfirmPurchasePanelCallback_OnClosed();
    ZVSoundSystem::Play(SFXType::CancelPress);
}

void ConfirmPurchasePanel::OnDragStart() {
    // Hides the hand but keeps the flag, so OnDragEnd can show it again after a failed try.
    screen->tutorialHand->Hide();
    DragToConfirm::OnDragStart();
}

void ConfirmPurchasePanel::OnDragEnd() {
    ShowTutorialHandIfNeeded();
    DragToConfirm::OnDragEnd();
}

void ConfirmPurchasePanel::OnButtonClick() {
    // Whoever taps instead of dragging needs the hint. The flag then holds until the purchase, the
    // closing or the next Show.
    showTutorialHand = true;
    ShowTutorialHandIfNeeded();
}

void ConfirmPurchasePanel::ShowTutorialHandIfNeeded() {
    if (!showTutorialHand) return;
    dragTarget->object->SetLocalScale(Vec3(1));
    // Button and ring are brought into the screen's own space, whatever their parents are, so the
    // hand gets both ends in the same coordinates.
    const auto place = [this](const engine::SceneObject& thing) {
        return screen->object->ToLocal(thing.Position());
    };
    screen->tutorialHand->Show({.startLocalPosition = place(*dragSourceRectTransform->object),
                                .endLocalPosition = place(*dragTarget->object),
                                .repeat = true,
                                .settings = ScreenSettings::Get().tutorialHandSettings});
}

// ---- how it looks

Ref<ConfirmPurchasePanel> BuildConfirmPurchasePanel(const engine::ui::Builder& build) {
    namespace ui = engine::ui;
    const auto place = build.Empty({.name = "purchase", .anchor = ui::Fill});
    auto panel = place.Add<ConfirmPurchasePanel>();
    panel->constrainRect =
        place.Empty({.name = "within", .anchor = ui::Fill, .margin = {180, 170, 180, 120}});
    // Makes the drag target, from which the ring's image is taken next.
    BuildDragToConfirm(place, *panel);
    panel->ring = panel->dragTarget->object->Get<ui::Image>();
    panel->distanceOfSourceFromTarget = 300;
    const engine::Sprite* ring = engine::GetSprite("ui/drop_target");
    // Has to stay the first entry, as Show falls back on it. The kinds added below differ in their
    // icon and share the ring.
    panel->iconSprites = {{"", engine::GetSprite("icons/star"), ring}};
    for (const char* thing : {"window", "lamp", "plant", "table", "counter", "bed", "rug", "chest"})
        panel->iconSprites.push_back({thing, engine::GetSprite(std::string("icons/thing_") + thing), ring});
    place.Hidden();
    return panel;
}

} // namespace ZVMatch3
