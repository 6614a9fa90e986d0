/*
 * Shows the buy button of one thing in the room and the dashed markers around it. Init ties the
 * item to its thing and screen and starts a routine, which Update steps once per frame after it
 * has moved the button to the thing. The routine waits, pops the button up and then swings it
 * without end. HideButton drops the routine together with the button.
 */
#include "rooms/screen/decorate_room_scene_visual_item.h"

#include "core/basics/frame_time.h"
#include "core/popups/popup_pieces.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "engine/draw/pictures.h"
#include "rooms/screen/decorate_room_screen.h"
#include "screens/stack/screen_settings.h"

namespace ZVMatch3 {

using engine::NextFrame;
using engine::Ref;
using engine::Vec3;

void DecorateRoomSceneVisualItem::Init(VisualObjectBehaviour& thing, DecorateRoomScreen& itsScreen, int index,
                                       float delay) {
    // The markers are made here, before SetMarkersActive switches them off below.
    thing.InitMarkers(marker);
    visualObjectBehaviour = &thing;
    screen = &itsScreen;
    buyButtonContanier->SetActive(IsOnOffer());
    ZVUtil::ChangeText(price, thing.visualObject->sceneObjectInfo.price.cost);
    SetPositionOfBuyButton();
    thing.SetVisualState();
    thing.SetMarkersActive(false);
    animationCoroutine = DoAnimation(index, delay);
    // The first step runs at once and sets the start scale, or the button could be seen at full
    // size until the first Update.
    animationCoroutine.Step();
}

// Asked again after the delay in DoAnimation, so it reads the present state each time. Without a
// scene nothing is on offer.
bool DecorateRoomSceneVisualItem::IsOnOffer() const {
    const GraphicsSceneConfig::VisualObject& thing = *visualObjectBehaviour->visualObject;
    const auto scene = screen->Scene();
    return scene && !thing.IsOwned() && thing.IsUnlocked(*scene);
}

void DecorateRoomSceneVisualItem::SetPositionOfBuyButton() {
    const engine::Vec2 handle(visualObjectBehaviour->IconHandlePosition());
    // From picture pixels to the world and then into the item's own space; z is dropped so the
    // button stays in the item's plane.
    const Vec3 at = object->ToLocal(screen->TransformPSDToWorldPoint(handle));
    buyButtonContanier->SetLocalPosition({at.x, at.y, 0});
    buyButtonContanier->SetLocalScale(visualObjectBehaviour->IconHandleScale());
    buyButtonContanier->SetLocalRotation(visualObjectBehaviour->IconHandleRotation());
}

// Its animation ends as well, or the lines around the thing would still come.
void DecorateRoomSceneVisualItem::HideButton() {
    animationCoroutine = {};
    buyButtonContanier->SetActive(false);
}

// Unlike DoAnimation it doesn't ask whether the thing is on offer.
void DecorateRoomSceneVisualItem::ShowMarkers() { visualObjectBehaviour->SetMarkersActive(true); }

void DecorateRoomSceneVisualItem::ButtonCallback_OnBuyButton() {
    screen->VisualItemCallback_OnBuyItemPressed(*this);
}

void DecorateRoomSceneVisualItem::Update() {
    // The routine stops here too, as it would use the missing behaviour.
    if (!visualObjectBehaviour) return; // its room has gone
    SetPositionOfBuyButton();
    animationCoroutine.Step();
}

engine::Routine DecorateRoomSceneVisualItem::DoAnimation(int index, float delay) {
    const VisualItemAnimationSettings& settings = ScreenSettings::Get().visualItemAnimationSettings;
    animationOffsetTransform->SetLocalPosition(Vec3(0));
    animationTransform->SetLocalScale(settings.startScale);
    // Buttons appear one after another: with a delay of 0.2 and 0.1 per index, the one with index
    // 3 waits 0.5 seconds.
    delay += settings.delayPerIndex * float(index);
    float waited = 0;
    // The last frame mostly overshoots. With frames of 0.2 a delay of 0.5 ends at 0.6, and the
    // surplus 0.1 is passed to During, so the rhythm doesn't depend on the frame rate.
    for (; waited < delay; waited += FrameTime()) co_await NextFrame{};
    // The thing may have been bought during the wait, so the offer is checked anew.
    visualObjectBehaviour->SetMarkersActive(IsOnOffer());

    co_await During(settings.durationOfPop, waited - delay, [&](float t) {
        animationTransform->SetLocalScale(
            engine::LerpUnclamped(settings.startScale, Vec3(1), settings.popCurve.Eval(t)));
    });
    const float half = settings.loopDuration;
    // Without a loop the scale is set outright, since the pop curve needn't end at exactly 1.
    if (half <= 0) {
        animationTransform->SetLocalScale(Vec3(1));
        co_return;
    }
    // Has no end of its own; it goes on until the routine is replaced or dropped. The first swing
    // is set before the first wait, so no frame is lost after the pop.
    for (float time = 0;; co_await NextFrame{}) {
        time += FrameTime();
        const float swing = settings.loopCurve.Eval(ThereAndBack(time, half));
        // loopScaleOffset is the scale reached at swing 1, not an amount added to 1. The offset
        // grows in step: 20 upwards is 10 at swing 0.5.
        animationTransform->SetLocalScale(engine::LerpUnclamped(Vec3(1), settings.loopScaleOffset, swing));
        animationOffsetTransform->SetLocalPosition(settings.loopOffset * swing);
    }
}

// ---- how it looks

namespace {

namespace ui = engine::ui;

Ref<game::DistortedSprite> MarkerRecipe(engine::Builder& build) {
    auto marker = build.Child("marker").Add<game::DistortedSprite>();
    marker->distortedImageRenderer.sprite = engine::GetSprite("ui/dashes");
    marker->distortedImageRenderer.color = engine::White;
    marker->distortedImageRenderer.innerColor = {1, 1, 1, 0.14f};
    return marker;
}

Ref<DecorateRoomSceneVisualItem> Recipe(ui::Builder& build) {
    const auto place = build.Empty({.name = "thing"});
    auto item = place.Add<DecorateRoomSceneVisualItem>();
    // A template, from which the thing makes its markers in Init.
    item->marker = engine::Template<game::DistortedSprite>("marker", MarkerRecipe);

    // Three nested objects, so that no writer undoes another: the container follows the thing,
    // "offset" takes the swing's movement and "scaled" its size. As the scale is innermost, it
    // doesn't stretch the movement.
    const auto container = place.Empty({.name = "container"});
    item->buyButtonContanier = container;
    const auto offset = container.Empty({.name = "offset"});
    item->animationOffsetTransform = offset;
    const auto scaled = offset.Empty({.name = "scaled"});
    item->animationTransform = scaled;

    // It stands on its tip.
    const auto button = scaled.Button(
        {.name = "buy", .picture = "home/item_icon", .size = {130, 150}, .pivot = {0.5f, 0.04f}});
    button.OnClick(item, &DecorateRoomSceneVisualItem::ButtonCallback_OnBuyButton);
    const auto tag =
        button.Image({.name = "price", .picture = "icons/star", .at = {46, -34}, .size = {82, 82}});
    // The text is a placeholder until Init writes the price.
    item->price =
        tag.Text({.text = "1", .at = {0, -3}, .fontSize = 40, .style = Popup::Letters(Popup::Hue::Brown)});
    return item;
}

} // namespace

const engine::Template<DecorateRoomSceneVisualItem> BuyButton{"DecorateRoomSceneVisualItem", Recipe};

} // namespace ZVMatch3
