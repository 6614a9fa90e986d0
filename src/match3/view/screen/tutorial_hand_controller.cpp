/*
 * Animates a hand that grows in, waits, moves from start to end with a trail behind it, and waits
 * again. Show stores the arguments and starts Animate, which Update then steps on; ScaleIn and
 * Move are parts that Animate awaits. They all read places, times and curves from initArguments,
 * which therefore has to keep its values while a round is running.
 */
#include "match3/view/screen/tutorial_hand_controller.h"

#include "core/basics/frame_time.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "engine/ui/builder.h"
#include "match3/view/ground/board_order.h"

namespace ZVMatch3 {

using engine::NextFrame;
using engine::Routine;
using engine::Vec3;

void TutorialHandController::Show(const InitArguments& arguments) {
    object->SetActive(true);
    initArguments = arguments;
    animation = Animate();
    // The first step is taken at once, so the hand is put at its start without waiting for the
    // next Update.
    animation.Step();
}

void TutorialHandController::Hide() {
    animation = {};
    object->SetActive(false);
}

Routine TutorialHandController::Animate() {
    const Settings& settings = initArguments.settings;
    do {
        // The recipe lists the trail here, so it is hidden while the hand jumps back to the start.
        // It is cleared before it is shown again, or the last round's line could reappear.
        ZVUtil::Hide(widgetsToHide);
        handContainer->SetLocalPosition(initArguments.startLocalPosition);
        ZVUtil::Show(handContainer);
        if (settings.scaleInDuration > 0) co_await ScaleIn();
        co_await Wait(settings.delayAfterScale);
        if (trail) trail->Clear();
        ZVUtil::Show(trail);
        const Vec3 way = initArguments.endLocalPosition - initArguments.startLocalPosition;
        // This is the squared distance, so places less than 0.00001 apart count as the same and
        // the hand stays where it is.
        if (glm::dot(way, way) >= 1e-10f) co_await Move();
        co_await Wait(settings.waitOnDestination);
        // Without this a repeating hand with no times to wait for could go round within a single
        // step and never return.
        co_await NextFrame{}; // also when all times are 0
    } while (initArguments.repeat);
    Hide();
}

Routine TutorialHandController::ScaleIn() {
    const Settings& settings = initArguments.settings;
    // The lambda runs after this function has returned. That works because settings refers to the
    // member and not to a local copy.
    return During(settings.scaleInDuration, [this, &settings](float share) {
        const float scale =
            glm::mix(settings.scaleHandFrom, settings.scaleHandTo, settings.scaleInCurve.Eval(share));
        handContainer->SetLocalScale(Vec3(scale));
        // The curve shapes the scale only; the alpha follows the plain share of the time.
        ZVUtil::SetAlpha(handAlpha, glm::mix(settings.alphaHandFrom, settings.alphaHandTo, share));
    });
}

Routine TutorialHandController::Move() {
    const Settings& settings = initArguments.settings;
    // Set here too, as ScaleIn is skipped when its duration is 0.
    handContainer->SetLocalScale(Vec3(settings.scaleHandTo));
    return During(settings.moveDuration, [this, &settings](float share) {
        handContainer->SetLocalPosition(glm::mix(initArguments.startLocalPosition,
                                                 initArguments.endLocalPosition,
                                                 settings.moveCurve.Eval(share)));
        ZVUtil::SetAlpha(handAlpha, glm::mix(settings.fromAlphaMove, settings.toAlphaMove, share));
    });
}

// ---- how it looks

namespace {

engine::Ref<TutorialHandController> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "tutorial hand"});
    auto hand = place.Add<TutorialHandController>();
    const auto container = place.Empty({.name = "hand"});
    hand->handContainer = container;
    hand->handAlpha = container.Add<engine::ui::CanvasGroup>();
    // Its fingertip is at the place that it shows.
    container.Image({.picture = "icons/hand", .size = {140, 140}, .pivot = {0.2f, 0.87f}});
    const auto trail = container.Empty({.name = "trail"});
    hand->trail = trail.Add<engine::TrailRenderer>();
    hand->trail->sortingOrder = BoardOrder::Lesson + 1;
    hand->trail->settings.color = {{{0, {1, 1, 1, 0.8f}}, {1, {1, 1, 1, 0}}}};
    hand->widgetsToHide = {trail};
    return hand;
}

} // namespace

const engine::Template<TutorialHandController> TutorialHand{"TutorialHand", Recipe};

} // namespace ZVMatch3
