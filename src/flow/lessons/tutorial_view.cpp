/*
 * Darkens the screen except for some holes and points at them. White holes on one canvas are drawn
 * by a camera of their own into a texture, which a second canvas multiplies with the screen; that
 * canvas also carries the touch panel, the buttons, the hand and the speaker. Holes are placed one
 * by one, or by HighlightTarget, whose single hole LateUpdate moves along with its target. The
 * list of holes also decides where the speaker stands, so they should be placed before Show, which
 * arranges him.
 */
#include "flow/lessons/tutorial_view.h"

#include <algorithm>

#include "core/popups/popup_animation_utility.h"
#include "core/texts/localization_text.h"
#include "engine/draw/screen.h"
#include "engine/motion/ui_tweens.h"
#include "flow/lessons/place_on_screen.h"

namespace Match3 {

using engine::Ref;
using engine::Vec2;
namespace ui = engine::ui;

namespace {

constexpr float CircleSize = 256;  // of one of size 1, in reference pixels
constexpr float TapMargin = 24.8f; // the button is so much larger than its hole
constexpr float Night = 0.75f;     // how dark it gets, from 0 to 1

Vec2 ScreenSize() { return {engine::Screen::Get().width, engine::Screen::Get().height}; }

} // namespace

// ---- coming and going

bool TutorialView::FitMask() {
    const engine::Screen& screen = engine::Screen::Get();
    // Half the screen each way, so 1920 by 1080 gives 960 by 540. The lower bound of 1 avoids an
    // empty texture when the window has no size.
    const int width = std::max(screen.width / 2, 1), height = std::max(screen.height / 2, 1); // fine enough
    const engine::RenderTexturePtr& mask = maskCamera->target;
    if (mask && mask->width == width && mask->height == height) return false;
    maskCamera->target = std::make_shared<engine::RenderTexture>(width, height, true);
    // The picture would otherwise go on showing the old texture after a change of size.
    rawImage->texture = maskCamera->target;
    return true;
}

void TutorialView::Show() {
    object->SetActive(true);
    // The mask camera needs its texture before it is switched on.
    FitMask();
    maskCamera->SetEnabled(true);
    speaker->object->SetActive(true);
    SpeakBesideHoles();

    // A Hide may still be fading, and its end would clear the holes and switch the whole view off
    // again.
    KillTweens(rawImage);
    Fade(rawImage, Night, fadeTime).OnComplete(this, [](TutorialView& me) {
        me.skipButton->object->SetActive(me.showSkipButton);
    });
}

void TutorialView::Hide(bool keepActive) {
    // Stops LateUpdate from following the target, so its going during the fade isn't reported as
    // lost. The holes themselves stay until the darkness is gone, or they would close before the
    // player's eyes.
    hasTarget = false;
    SetPartsActive(false);
    KillTweens(rawImage);
    Fade(rawImage, 0, fadeTime).OnComplete(this, [keepActive](TutorialView& me) {
        me.ClearMasks();
        me.maskCamera->SetEnabled(false);
        if (!keepActive) me.object->SetActive(false);
    });
}

void TutorialView::SetInvisibleActive() {
    object->SetActive(true);
    SetPartsActive(false);
    maskCamera->SetEnabled(false); // before the first Show it would draw on the screen itself
    KillTweens(rawImage);
    rawImage->SetAlpha(0);
}

// The blocking panel is not in this list, which is why touches are still kept while all these
// parts are off and the object is active.
void TutorialView::SetPartsActive(bool flag) {
    for (engine::SceneObject* part :
         {triggerButton->object, skipButton->object, hand->object, speaker->object, rim->object})
        part->SetActive(flag);
}

// ---- what is said

void TutorialView::SetText(const std::string& key) {
    tutorialText->SetKey(key);
    ShowText();
}

void TutorialView::SetTextColor(const std::string& key, const std::string& colorHex) {
    game::ApplyTextColorWithKey(tutorialText, key, colorHex);
    ShowText();
}

void TutorialView::ShowText() {
    game::PopupAnimationUtility::AnimateScale(bubble, engine::Ease::OutBack, 0.8f, 1, 0.2f);
}

// Where the holes leave more room: at the left or right edge, looking towards them.
void TutorialView::SpeakBesideHoles() {
    // Cells lie about the middle of a board, and its goals at the left: those stay free.
    float lean = hasTarget ? 0 : -100 * float(slotMasks.size());
    // Places count from the middle, so a positive sum means holes on the right. Two cells at 50
    // and 120 give -200 + 170 = -30, and the speaker goes right; a followed thing at 50 gives 50,
    // and he goes left.
    for (const auto& mask : slotMasks) lean += mask->Rect().AnchoredPosition().x;
    const bool isAtRight = lean < 0;
    const float side = isAtRight ? -1 : 1;
    speaker->SetAnchor(isAtRight ? ui::BottomRight : ui::BottomLeft);
    speaker->SetAnchoredPosition({0, 0});
    character->object->SetLocalScale({side, 1, 1});
    character->Rect().SetAnchoredPosition({side * 200, 0});
    // Only the shape is mirrored. The text is its sibling below the bubble, and would read
    // backwards if the bubble itself were turned.
    textBaseImage->object->SetLocalScale({side, 1, 1});
    PlaceBubble(side);
}

// What is said stands beside the head, or above it where it would cover a hole, or lower. For a thing on a
// narrow screen it is above first: beside it would cover what the thing belongs to.
void TutorialView::PlaceBubble(float side) {
    // Two rectangles overlap if their middles are closer than half their added sizes on both axes:
    // for a bubble of 600 by 230 and a hole of 100 by 100, closer than 350 across and 165 up. The
    // bubble is anchored to the speaker, the holes to the middle, so its place is taken by way of
    // the screen. It has to be active for that, as PlaceOnScreen finds nothing hidden; both
    // callers of SpeakBesideHoles make sure of it.
    const auto isCovered = [this](Ref<ui::Image> mask) {
        const Vec2 apart = glm::abs(OnCanvas(game::PlaceOnScreen(bubble->object)->Center()) -
                                    mask->Rect().AnchoredPosition());
        return glm::all(glm::lessThan(apart, (bubble->Size() + mask->Rect().Size()) / 2.0f));
    };
    Vec2 places[] = {{side * 640, 330}, {side * 340, 550}, {side * 640, 180}};
    if (hasTarget && canvas->Size().x < 1600) std::swap(places[0], places[1]);
    for (const Vec2& place : places) {
        bubble->SetAnchoredPosition(place);
        // If all three places cover a hole, the last one tried stays.
        if (std::ranges::none_of(slotMasks, isCovered)) break;
    }
}

// ---- holes

// From the middle of the screen, in reference pixels.
Vec2 TutorialView::OnCanvas(Vec2 screenPosition) const {
    // On a screen of 3840 by 2160 with a canvas scale of 2, the pixel (2120, 1080) becomes (100,
    // 0).
    return (screenPosition - ScreenSize() / 2.0f) / canvas->Scale();
}

Ref<ui::Image> TutorialView::PlaceMask(Vec2 screenPosition, Vec2 size) {
    // The hole stands on the masks' canvas but is measured by the other one. Both are built with
    // the same match, so that their reference pixels agree; change them together.
    const Ref<ui::Image> mask =
        ui::Builder(*canvasMask->object)
            .Image({.name = "hole", .picture = "ui/hole", .at = OnCanvas(screenPosition), .size = size});
    slotMasks.push_back(mask);
    return mask;
}

Ref<ui::Image> TutorialView::PlaceSlotMask(Vec2 screenPosition) {
    const auto camera = engine::Camera::Main();
    // The camera's size is half the height it sees, and 540 is half of 1080 reference pixels. A
    // size of 5 gives 108 for each unit, and so a hole of 108 by 108 at a slotSize of 1.
    const float unit = camera ? 540 / camera->size : 100; // in reference pixels
    return PlaceMask(screenPosition, Vec2(slotSize * unit));
}

Ref<ui::Image> TutorialView::PlaceSlotCombinedMask(Vec2 screenPosition, Vec2 offset, float angle) {
    // The offset is added in screen pixels, before PlaceMask converts them: on a screen 2160 high,
    // 1 is 30 pixels.
    const auto mask = PlaceSlotMask(screenPosition + offset * (ScreenSize().y * 15 / 1080));
    const Vec2 cell = mask->Rect().Size();
    // A cell of 108 becomes 162 by 108, lying flat until the angle turns it; 90 makes it upright.
    mask->Rect().SetSize({cell.x * 1.5f, cell.y});
    mask->object->SetLocalEuler({0, 0, angle});
    return mask;
}

Ref<ui::Image> TutorialView::PlaceCircleMask(Vec2 screenPosition, float size) {
    const auto mask = PlaceMask(screenPosition, Vec2(CircleSize * size));
    mask->kind = ui::Image::Kind::Stretched;
    return mask;
}

Ref<ui::Image> TutorialView::PlaceImageMask(Vec2 screenPosition, Ref<ui::Image> targetImage) {
    const auto mask = PlaceMask(screenPosition, targetImage->Rect().Size());
    mask->sprite = targetImage->sprite;
    // A coloured hole would tint the screen it is multiplied with. The material is the hole's own,
    // so these values don't reach other pictures.
    mask->material = std::make_shared<engine::Material>(); // white, whatever its colours
    mask->material->SetFloat("_ColorHSV_Saturation_1", 0);
    mask->material->SetFloat("_ColorHSV_Brightness_1", 100);
    return mask;
}

void TutorialView::ClearMasks() {
    hasTarget = false;
    // The list is emptied before the holes are destroyed, so it never holds dead ones afterwards.
    // A hole that has gone already is passed over.
    for (const auto& mask : std::exchange(slotMasks, {}))
        if (mask) engine::Destroy(mask->object);
}

bool TutorialView::HighlightTarget(Ref<engine::SceneObject> thing, Vec2 padding) {
    ClearMasks();
    // Only a placeholder: FollowTarget moves and sizes the first hole, so there has to be one. The
    // holes of before are cleared first to make it the first.
    PlaceMask({0, 0}, {1, 1});
    target = thing;
    targetPadding = padding;
    hasTarget = FollowTarget();
    rim->object->SetActive(hasTarget);
    triggerButton->object->SetActive(hasTarget);
    return hasTarget;
}

bool TutorialView::FollowTarget() {
    const auto place = game::PlaceOnScreen(target, targetPadding);
    if (!place) return false;
    // What lies beyond the edge can't be touched.
    const Vec2 edge = canvas->Size() / 2.0f - Vec2(8);
    // For a canvas of 1920 by 1080 the edge is (952, 532), so a thing from 900 to 1100 across gets
    // a hole from 900 to 952.
    const Vec2 low = glm::clamp(OnCanvas(place->Min()), -edge, edge);
    const Vec2 high = glm::clamp(OnCanvas(place->Max()), -edge, edge);
    const Vec2 middle = (low + high) / 2.0f, size = high - low;

    auto& hole = slotMasks.front()->Rect();
    hole.SetAnchoredPosition(middle);
    hole.SetSize(size);
    rim->Rect().SetAnchoredPosition(middle);
    // The rim reaches 12 beyond the hole on each side.
    rim->Rect().SetSize(size + Vec2(24));
    ui::RectTransform& button = ui::RectTransform::On(*triggerButton->object);
    button.SetAnchoredPosition(middle);
    button.SetSize(size + Vec2(TapMargin));
    if (isHandOnTrigger) { // a little to the lower right, to leave the thing free; but all of it is seen
        // Up is positive, hence the -1. A hole of 100 by 300 puts the tip 20 to the right of its
        // middle and 30 below, where the limit of 30 holds.
        const Vec2 tip = middle + glm::min(size * 0.2f, Vec2(30)) * Vec2(1, -1);
        ui::RectTransform::On(*hand->object)
            .SetAnchoredPosition({std::min(tip.x, edge.x - 100), std::max(tip.y, 110 - edge.y)});
    }
    return true;
}

void TutorialView::LateUpdate() {
    if (hasTarget && !FollowTarget()) {
        // Cleared before the call, so that the loss is told once, and so that a new target set by
        // the listener isn't wiped out afterwards.
        hasTarget = false;
        onTargetLost();
    }
    // A window may change its shape.
    if (maskCamera->IsEnabled() && FitMask() && speaker->object->IsActive()) SpeakBesideHoles();
}

// Copies the hole's place and size once; unlike in HighlightTarget, the button doesn't follow if
// the hole is moved later.
void TutorialView::SetTriggerInvisible(Ref<ui::Image> mask) {
    triggerButton->object->SetActive(true);
    ui::RectTransform& rect = ui::RectTransform::On(*triggerButton->object);
    rect.SetAnchoredPosition(mask->Rect().AnchoredPosition());
    rect.SetSize(mask->Rect().Size() + Vec2(TapMargin));
}

// ---- the hand

void TutorialView::SetHand(Vec2 screenPosition, std::string_view clip) {
    hand->object->SetActive(true);
    ui::RectTransform::On(*hand->object).SetAnchoredPosition(OnCanvas(screenPosition));
    hand->Play(clip);
    // Otherwise FollowTarget would pull the hand back to the target in the next frame.
    isHandOnTrigger = false;
}

void TutorialView::SetHandOnTrigger() {
    SetHand({0, 0}, "TutorialHandTouch");
    // Has to come after SetHand, which clears it. The place given there doesn't matter, as
    // FollowTarget sets the real one at once. It needs the hole that HighlightTarget made.
    isHandOnTrigger = true;
    FollowTarget();
}

// ---- how it is made

namespace {

using engine::Animated;
using engine::AnimationClip;

// The hand appears, waits until 0.25, moves until 0.9 and then stays. It has faded out by 1.3, so
// its jump back to the start at 1.4 isn't seen.
AnimationClip Drag(std::string name, Animated axis, float way) {
    return {.name = std::move(name),
            .length = 1.4f,
            .loops = true,
            .tracks = {{"hand", axis, {{{0, 0}, {0.25f, 0}, {0.9f, way}, {1.4f, way}}}},
                       {"hand", Animated::Scale, {{{0, 1.2f}, {0.25f, 1}, {0.9f, 1}, {1.2f, 1.2f}}}},
                       {"hand", Animated::Alpha, {{{0, 0}, {0.2f, 1}, {1, 1}, {1.3f, 0}}}}}};
}

// First and last keys are equal, so the loop has no jump. From 0.35 to 0.5 the finger rests on the
// spot itself, a little smaller, as if pressing.
const AnimationClip Touch{
    .name = "TutorialHandTouch",
    .length = 0.9f,
    .loops = true,
    .tracks = {{"hand", Animated::X, {{{0, 14}, {0.35f, 0}, {0.5f, 0}, {0.9f, 14}}}},
               {"hand", Animated::Y, {{{0, -22}, {0.35f, 0}, {0.5f, 0}, {0.9f, -22}}}},
               {"hand", Animated::Scale, {{{0, 1.1f}, {0.35f, 0.95f}, {0.5f, 0.95f}, {0.9f, 1.1f}}}}}};

// So far from the cameras of all scenes, and of the pop-ups, that none sees what another shows.
Ref<engine::Camera> BuildCamera(const engine::Builder& build, const char* name, float z, int order) {
    auto camera = build.Child(name).At({0, 0, z}).Add<engine::Camera>();
    camera->order = order;
    camera->farthest = 100;
    return camera;
}

void BuildSpeaker(const ui::Builder& screen, TutorialView& view) {
    const auto speaker = screen.Empty({.name = "speaker", .size = {0, 0}, .anchor = ui::BottomLeft});
    view.speaker = speaker;
    // With the pivot at the middle of the lower edge, the neighbour stands on the edge of the
    // screen and is mirrored on the spot.
    view.character = speaker.Image(
        {.name = "character", .picture = "people/gardener_glad", .size = {372, 456}, .pivot = {0.5f, 0}});

    const auto bubble = speaker.Empty({.name = "bubble", .size = {600, 230}});
    view.bubble = bubble;
    view.textBaseImage = bubble.Empty({.name = "shape", .anchor = ui::Fill}).Add<game::BubbleImage>();
    view.textBaseImage->sprite = engine::GetSprite("ui/speech_bubble");
    view.textBaseImage->takesTouches = false; // a touch anywhere goes on
    view.textBaseImage->RoundSides();
    view.tutorialText = bubble.Text({.name = "text",
                                     .anchor = ui::Fill,
                                     .margin = {44, 62, 44, 24},
                                     .fontSize = 44,
                                     .color = {0.24f, 0.19f, 0.4f, 1}});
}

Ref<TutorialView> TutorialViewRecipe(ui::Builder& build) {
    const ui::Builder all(build.Child("TutorialView"));
    auto view = all.Add<TutorialView>();

    view->maskCamera = BuildCamera(all, "mask camera", -7000, 190);
    view->maskCamera->background = {0.2f, 0.16f, 0.42f, 1};
    view->canvasMask = all.Canvas({.name = "masks", .camera = view->maskCamera, .match = 1});

    const auto camera = BuildCamera(all, "camera", -8000, 200);
    // Clearing the colours too would wipe out the scene that is to be darkened.
    camera->clearing = engine::Clearing::Depth;
    const auto screen = all.Canvas({.camera = camera, .match = 1});
    view->canvas = screen;
    view->rawImage = screen.RawImage({.name = "darkness", .anchor = ui::Fill, .color = {1, 1, 1, 0}});
    view->rawImage->material = std::make_shared<engine::Material>();
    view->rawImage->material->state.blend = engine::Blend::Multiply;
    // Parts built later lie above earlier ones, so the panel has to come before the buttons, or it
    // would take their touches.
    view->blockingPanel = screen.Panel({.name = "blocking panel", .anchor = ui::Fill, .color = engine::Clear})
                              .Add<game::TouchPanel>();
    view->rim = screen.Image({.name = "rim", .picture = "ui/hole_rim"});
    view->triggerButton = screen.Panel({.name = "trigger", .color = engine::Clear}).Add<ui::Button>();
    BuildSpeaker(screen, *view);

    // SetHand moves this root, while the clips move the picture named hand below it. So the same
    // clip plays around any place, and the two never overwrite each other.
    const auto hand = screen.Empty({.name = "hand root"});
    hand.Image({.name = "hand", .picture = "icons/hand", .size = {150, 150}, .pivot = {0.2f, 0.87f}});
    view->hand = hand.Add<engine::Animator>();
    // Negative ways lead down and to the left.
    view->hand->clips = {Touch, Drag("TutorialHandMoveBottom", Animated::Y, -130),
                         Drag("TutorialHandMoveLeft", Animated::X, -130)};
    view->skipButton = screen.Button({.picture = "ui/button_blue",
                                      .key = "skip",
                                      .at = {-165, -70},
                                      .size = {270, 96},
                                      .anchor = ui::TopRight});
    // Nothing is seen or keeps touches until Show or SetInvisibleActive.
    all.Object().SetActive(false);
    return view;
}

} // namespace

const engine::Template<TutorialView> TutorialViewTemplate{"TutorialView", TutorialViewRecipe};

} // namespace Match3
