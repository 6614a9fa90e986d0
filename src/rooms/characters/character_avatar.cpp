/*
 * Brings a character to life frame by frame. Update steps the pop-in, moves the point and weight
 * of its look, and then advances the running animation, which acts on the character through the
 * Avatar interface. LateUpdate hands the resulting look to the figure and lays the shadow on its
 * height. The speech bubble and the places of other characters, markers and things are reached
 * through decoratingScene, and without it the lookups find nothing.
 */
#include "rooms/characters/character_avatar.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "core/basics/frame_time.h"
#include "core/basics/zv_math.h"
#include "rooms/characters/character_figure.h"
#include "rooms/characters/character_speach_bubble.h"
#include "rooms/model/decorating_scene_config.h"

namespace ZVMatch3 {

using engine::Ref;
using engine::Vec3;

// ---- animations

CharacterAvatar::ChangeAnimationArguments CharacterAvatar::ChangeAnimationArguments::Create(
    const std::string& roomName, const std::string& sceneObjectName, int animationVariantIndex) {
    // If the config, the list or the variant is missing, the animation is null, and RunAnimation
    // completes at once.
    auto* config = DecoratingSceneConfig::Instance();
    AnimationsList* list = config ? config->GetAnimationsForSceneObject(roomName, sceneObjectName) : nullptr;
    return {.animation = list ? list->Get(animationVariantIndex) : nullptr};
}

void CharacterAvatar::RunAnimation(const ChangeAnimationArguments& arguments) {
    const ChangeAnimationArguments next = arguments; // it may be what is stopped
    StopAnimation();
    // With nothing to play it counts as done straight away, so whoever waits for onComplete isn't
    // left waiting.
    if (!next.animation) return engine::Call(next.onComplete);
    lastAnimation = next.animation;
    // This is set before StartAnimation, so calls that the animation makes back into the avatar
    // find it already running.
    running = next;
    next.animation->StartAnimation(*this);
}

void CharacterAvatar::RunAnimation(const std::string& sceneObjectName, float additionalTime) {
    auto arguments = ChangeAnimationArguments::Create(roomName, sceneObjectName, 0);
    arguments.additionalTime = additionalTime;
    RunAnimation(arguments);
}

void CharacterAvatar::StopAnimation() {
    lastAnimation = nullptr;
    running = {};
    HideSpeachBubble();
    if (!animator) return;
    // The flags go off before the idle state is played: one left on would lead the animator out of
    // idle again, as the steps of FigureSteps do.
    for (const std::string& name : animator->FlagNames()) animator->SetFlag(name, false);
    animator->Play(idleState);
}

bool CharacterAvatar::IsRunningDefaultAnimation() const {
    return lastAnimation && lastAnimation->animationList && lastAnimation->animationList->isDefaultAnimation;
}

void CharacterAvatar::Update() {
    const float deltaTime = FrameTime();
    animationEnum.Step();
    // Looking comes before the animation, so a gradual look that an animation begins in this frame
    // starts to move in the next.
    UpdateLookAt(deltaTime);
    UpdateAnimation(deltaTime);
}

void CharacterAvatar::UpdateAnimation(float deltaTime) {
    if (!IsAnimating()) return;
    CharacterAnimation& animation = *running.animation;
    // The extra time starts to run in the frame after the animation ended. With 0.5 seconds left
    // and frames of 0.25, the avatar stays busy for one more frame and completes in the second.
    if (!animation.IsAnimationActive()) running.additionalTime -= deltaTime;
    animation.UpdateAnimation(deltaTime, *this);
    if (animation.IsAnimationActive() || running.additionalTime > 0) return;
    // Emptied before the callback runs: onComplete may start the next animation, and clearing
    // afterwards would wipe that one out.
    engine::Call(std::exchange(running, {}).onComplete);
}

engine::Routine CharacterAvatar::DoPopIn() {
    return During(popInDuration, [this](float t) {
        // Unclamped, so a curve that rises above 1 makes the character overshoot its size: 1.1
        // between scales of 0 and 1 gives 1.1.
        object->SetLocalScale(engine::LerpUnclamped(startScale, endScale, popInCurve.Eval(t)));
    });
}

// ---- looking

void CharacterAvatar::UpdateLookAt(float deltaTime) {
    LookAtState& state = lookAtState;
    if (!state.isActive) return;
    state.time += deltaTime;
    float t = Share(state.time, state.duration);
    if (const auto* config = DecoratingSceneConfig::Instance())
        t = engine::Clamp01(config->headAnimationCurve.Eval(t));
    // Both values are blended from those kept at the start, not from the current ones, so the
    // curve alone shapes the movement. From a weight of 0.2 to 1, a t of 0.5 gives 0.6.
    lookAtWeight = engine::Lerp(state.weightAtStart, state.weight, t);
    headLookAt->SetPosition(engine::Lerp(state.startLookAtPosition, state.lookAtPosition, t));
    if (state.time >= state.duration) state.isActive = false;
}

void CharacterAvatar::LookAt(Vec3 position, float weight, float animateDuration) {
    if (!headLookAt) return;
    const Vec3 target = GetAcceptableHeadLookAtPosition(position);
    // At a weight of 0 the old point has no effect on the head, so it jumps to the target and just
    // the weight grows; otherwise the head would sweep over from a place that no longer matters.
    // It has to happen before the state below records the starting point.
    if (lookAtWeight <= 0) headLookAt->SetPosition(target);
    lookAtState = {.isActive = animateDuration > 0,
                   .lookAtPosition = target,
                   .startLookAtPosition = headLookAt->Position(),
                   .duration = animateDuration,
                   .weightAtStart = lookAtWeight,
                   .weight = weight};
    // Without a duration the state is inactive and UpdateLookAt won't touch it, so the end values
    // are set here.
    if (animateDuration > 0) return;
    lookAtWeight = weight;
    headLookAt->SetPosition(target);
}

void CharacterAvatar::ChangeLookAtWeight(float weight, float animateDuration) {
    if (!headLookAt) return;
    // Start and target are the same point, so the head turns to or from it by weight alone.
    lookAtState = {.isActive = true,
                   .lookAtPosition = headLookAt->Position(),
                   .startLookAtPosition = headLookAt->Position(),
                   .duration = animateDuration,
                   .weightAtStart = lookAtWeight,
                   .weight = weight};
}

void CharacterAvatar::StopLookAt() {
    // The point itself stays where it was. As the weight is 0, the next LookAt moves it without a
    // sweep.
    lookAtState = {};
    lookAtWeight = 0;
}

void CharacterAvatar::UpdateLookAtInAnimation(Vec3 position) {
    // Just the end of a running blend is moved; its start and its time stay, so a moving target is
    // followed without beginning anew.
    lookAtState.lookAtPosition = GetAcceptableHeadLookAtPosition(position);
}

// Moves the point into the range of the neck, first sideways and then in height. With both limits
// at 30 degrees, a point 2 ahead, 3 aside and 3 above the head may be 2 * 0.577 = 1.15 aside. That
// puts it 2.31 away along the ground, which allows 2.31 * 0.577 = 1.33 in height.
Vec3 CharacterAvatar::GetAcceptableHeadLookAtPosition(Vec3 position) const {
    if (!headBone) return position;
    const auto tangent = [](float degrees) { return std::tan(glm::radians(degrees)); };
    const Vec3 head = headBone->Position();
    Vec3 forward = object->Forward();
    // Only the heading counts: a tilted body must not tilt the plane in which the sideways limit
    // is measured.
    forward.y = 0;
    forward = Direction(forward);
    const Vec3 side = glm::cross(forward, Vec3(0, 1, 0));

    const float lateral = glm::dot(position - head, side);
    const float along = std::abs(glm::dot(position - head, forward));
    const float widest = along * tangent(maxHorizontalHeadAngleDeg);
    if (std::abs(lateral) > widest) {
        const Vec3 edge = head + forward * along + side * (lateral >= 0 ? widest : -widest);
        position.x = edge.x;
        position.z = edge.z;
    }
    // Measured anew, because the sideways limit may have brought the point nearer, and a shorter
    // way allows less height.
    const Vec3 way = position - head;
    const float steepest = std::hypot(way.x, way.z) * tangent(maxHeadAngleDeg);
    if (std::abs(way.y) > steepest) position.y = head.y + (way.y >= 0 ? steepest : -steepest);
    return position;
}

// After the animators: they would turn the head back.
void CharacterAvatar::LateUpdate() {
    if (figure) {
        // The step forward comes first, so the pose is worked out from the place where the
        // character is shown in this frame.
        figure->GoForward();
        figure->Pose(headLookAt ? headLookAt->Position() : Vec3(0), headLookAt ? lookAtWeight : 0);
    }
    if (!shadowTransform) return;
    const Vec3 place = shadowTransform->Position();
    // Done after the figure has walked; x and z are kept as they are, and only the height is held.
    shadowTransform->SetPosition({place.x, shadowy, place.z});
}

// ---- speaking

Ref<CharacterSpeachBubble> CharacterAvatar::SpeachBubble() {
    // StopAnimation comes here too, through HideSpeachBubble, so a character without a room or a
    // screen has to be allowed for.
    if (!decoratingScene || !decoratingScene->roomScreen) return {};
    return decoratingScene->roomScreen->GetSpeachBubble(*this);
}

void CharacterAvatar::ShowSpeachBubble(const std::string& text) {
    const auto bubble = SpeachBubble();
    if (!bubble) return;
    bubble->SetText(text);
    bubble->SetActive(true);
}

void CharacterAvatar::HideSpeachBubble() {
    if (auto bubble = SpeachBubble()) bubble->SetActive(false);
}

Vec3 CharacterAvatar::BubblePosition() const {
    const auto* config = DecoratingSceneConfig::Instance();
    return HeadPosition() + (config ? config->speachBubbleHeadOffset : Vec3(0));
}

// ---- what is around it

std::optional<Vec3> CharacterAvatar::HeadOf(const std::string& avatarName) const {
    // An empty result means either that the room has no player or that the player knows no such
    // character.
    const auto player = decoratingScene ? decoratingScene->animationPlayer : nullptr;
    return player ? player->HeadOf(avatarName) : std::nullopt;
}

std::optional<Vec3> CharacterAvatar::PlaceOfMarker(const std::string& name) const {
    const auto player = decoratingScene ? decoratingScene->animationPlayer : nullptr;
    return player ? player->PlaceOfMarker(name) : std::nullopt;
}

std::optional<Vec3> CharacterAvatar::PlaceOfObject(const std::string& name) const {
    const auto layer = decoratingScene ? decoratingScene->characterScene : nullptr;
    return layer ? layer->PlaceOfObject(name) : std::nullopt;
}

} // namespace ZVMatch3
