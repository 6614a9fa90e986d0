/*
 * Turns a camera around a centre, steered by fingers or sent to named places. Two angles in the
 * state and the settings in use decide where it stands; whatever changes them calls
 * UpdateCameraPosition afterwards. Update first steps a running blend and lets fingers in only
 * when there is none. Named places come from a setup's own list, which can be read from markers in
 * the scene, or else from CarsDB. A second camera mirrors the first below the floor.
 */
#include "cars/model/car_camera.h"

#include <algorithm>

#include "cars/model/cars_db.h"
#include "core/basics/frame_time.h"
#include "engine/lists.h"

namespace ZVMatch3 {

using engine::Quaternion;
using engine::Ref;
using engine::Vec2;
using engine::Vec3;
using Settings = CarCamera::Settings;

namespace {

// The tilt is applied first and the turn around the upright axis after it, so turning never
// changes the height. With an arm of -10 along z, a tilt of 30 lifts the camera by 5.
Quaternion Around(float horizontal, float vertical) {
    return engine::AngleAxis(horizontal, {0, 1, 0}) * engine::AngleAxis(vertical, {1, 0, 0});
}

} // namespace

Vec2 CarCamera::InertiaSettings::GetInertia(Vec2 displace) const {
    // Each axis is limited by itself, so a slanting swipe can be longer than maxVelocity in all.
    return {engine::Clamp(displace.x, -maxVelocity, maxVelocity),
            engine::Clamp(displace.y, -maxVelocity, maxVelocity)};
}

void CarCamera::Init(Ref<InputHandler> input) {
    inputHandler = input;
    // A copy that blends write into, so the settings given at the start stay as they were.
    usedSettings = settings;
    state = {settings.startHorizontalAngle, settings.startVerticalAngle};
    UpdateCameraPosition();
}

// ---- where it stands

void CarCamera::UpdateCameraPosition() {
    if (!camera) return;
    const Vec3 center = usedSettings.RotationCenter(*object);
    const Vec3 at =
        center + Around(state.horizontalAngle, state.verticalAngle) * Vec3(0, 0, usedSettings.cameraDistance);
    camera->object->SetPosition(at);
    // Needs a cameraDistance other than 0, or there is no direction to look in.
    camera->object->SetRotation(engine::LookRotation(center - at));
    camera->fieldOfView = usedSettings.fov;
}

// At a speed of 0.2, a drag of 50 turns by 10 degrees. The horizontal angle is never wrapped and
// may pass 360, which is why others compare it through DeltaAngle; the vertical one is held within
// its range.
void CarCamera::Move(Vec2 distance) {
    state.horizontalAngle += distance.x * usedSettings.horizontalAngleSpeed;
    state.verticalAngle =
        engine::Clamp(state.verticalAngle - distance.y * usedSettings.verticalAngleSpeed,
                      usedSettings.verticalAngleRange.min, usedSettings.verticalAngleRange.max);
    UpdateCameraPosition();
}

// ---- fingers

void CarCamera::Update() {
    if (animation.Step()) return;
    UpdateInputHandler();
    // With this set, the start angles are put back every frame, over whatever the fingers have
    // just done.
    if (!useSettingsStartAngles) return;
    state = {usedSettings.startHorizontalAngle, usedSettings.startVerticalAngle};
    UpdateCameraPosition();
}

void CarCamera::UpdateInputHandler() {
    if (!inputHandler) return;
    if (!inputState.isDown) {
        const InputHandler::PointerData* pointer = inputHandler->FirstDownPointer();
        if (!pointer) return UpdateInertia();
        // The first frame of a touch only notes where it is. Movement counts from the next one, so
        // the camera does not jump to the finger.
        inputState = {.isDown = true, .touchId = pointer->pointerId, .lastPosition = pointer->position};
        return;
    }
    if (!inputHandler->IsDown(inputState.touchId)) {
        // Inertia is left as it is, for UpdateInertia to use up from the next frame without a
        // finger.
        inputState.isDown = false;
        return;
    }
    const Vec2 position = inputHandler->Position(inputState.touchId);
    const Vec2 delta = position - inputState.lastPosition;
    // Smoothed over frames, so that one jerk at the end does not decide the drift: with an
    // affinity of 0.5, steady moves of 10 give 5, then 7.5. The camera itself follows the
    // unsmoothed delta.
    inputState.inertia =
        engine::Lerp(inputState.inertia, inertiaSettings.GetInertia(delta), inertiaSettings.affinityToNew);
    inputState.lastPosition = position;
    Move(delta);
}

// It drifts on to the right and upwards only.
void CarCamera::UpdateInertia() {
    Vec2& inertia = inputState.inertia;
    if (std::max(inertia.x, inertia.y) < inertiaSettings.minInertia) return;
    // Unscaled time lets it run down even while the game's time stands still.
    inertia = engine::Lerp(inertia, Vec2(0),
                           engine::App::Get().clock.unscaledDeltaTime * inertiaSettings.dragSpeed);
    Move(inertia);
}

// ---- named places

void CarCamera::AnimateIntoSettings(const AnimateIntoSettingsArguments& arguments) {
    // Drops finger and drift, so that no old movement goes on after the blend. A finger still down
    // is then taken up as a new touch.
    inputState = {};
    // Replaces a blend that is under way; the new one starts from the settings which that one has
    // reached.
    animation = Blend(arguments);
    animation.Step();
}

void CarCamera::AnimateIntoNamed(std::string_view name) {
    if (const Settings* place = GetCarCamera(name)) AnimateIntoSettings(*place);
}

const Settings* CarCamera::GetCarCamera(std::string_view name) const {
    return cameraSetups ? cameraSetups->GetCarCamera(name) : nullptr;
}

// Takes its arguments by value, since it goes on over many frames after its caller has returned;
// next refers to that copy.
engine::Routine CarCamera::Blend(AnimateIntoSettingsArguments to) {
    const BlendSettings& settings = CarsDB::Get().blendSettings;
    const Settings& next = to.newSettings;
    const Settings from = usedSettings;
    if (from == next && !to.updateAngle) co_return; // it would only keep fingers waiting
    const auto angles = state;
    // The shorter way round: from 350 to 10 it is +20, not -340. Without updateAngle the angles
    // stay as the player left them.
    const Vec2 turn = to.updateAngle
                          ? Vec2(engine::DeltaAngle(angles.horizontalAngle, next.startHorizontalAngle),
                                 engine::DeltaAngle(angles.verticalAngle, next.startVerticalAngle))
                          : Vec2(0);
    co_await During(settings.blendDuration, [&](float t) {
        const float w = engine::Clamp01(settings.blendCurve.Eval(t));
        state = {angles.horizontalAngle + turn.x * w, angles.verticalAngle + turn.y * w};
        // Sent elsewhere on its way, it starts from there.
        usedSettings.enableRotationCenter = true;
        usedSettings.rotationCenter =
            engine::Lerp(from.RotationCenter(*object), next.RotationCenter(*object), w);
        usedSettings.cameraDistance = engine::Lerp(from.cameraDistance, next.cameraDistance, w);
        usedSettings.fov = engine::Lerp(from.fov, next.fov, w);
        UpdateCameraPosition();
    });
    // Also brings in what is not blended, such as the speeds and the range of the vertical angle.
    usedSettings = next;
    UpdateCameraPosition();
}

// Waits for the routine before, stepping it itself, then turns no further than needed to see a
// side that faces outwards. From angle 0 to a side at 90 it stops at 60, which is 30 short; a side
// already within 30 degrees moves nothing.
engine::Routine CarCamera::TurnIntoSight(engine::Routine before, Vec3 outwards) {
    constexpr float seenWithin = 30; // degrees
    while (before.Step()) co_await engine::NextFrame{};
    if (Vec2(outwards.x, outwards.z) == Vec2(0)) co_return; // from above it is seen everywhere
    // The camera stands on the negative side of its angle, hence the signs: a side facing (0, 0,
    // -1) is seen straight on from angle 0.
    const float facing = glm::degrees(std::atan2(-outwards.x, -outwards.z));
    const float off = engine::DeltaAngle(state.horizontalAngle, facing);
    if (std::abs(off) <= seenWithin) co_return;
    Settings there = usedSettings;
    there.startHorizontalAngle = facing - std::copysign(seenWithin, off);
    there.startVerticalAngle = state.verticalAngle;
    co_await Blend({.newSettings = there, .updateAngle = true});
}

// ---- the mirror

void FloorMirror::LateUpdate() {
    // The floor lies at height 0: an eye at (0, 3, -10) is mirrored to (0, -3, -10), and its view
    // is tipped the same way. LateUpdate lets the eye move first, or the mirror would lag a frame
    // behind.
    const Vec3 turned(1, -1, 1);
    camera->object->SetPosition(eye->object->Position() * turned);
    camera->object->SetRotation(engine::LookRotation(eye->object->Forward() * turned));
    camera->fieldOfView = eye->fieldOfView;
    camera->fixedAspect = eye->Aspect();
}

// ---- markers

std::optional<Settings> CameraSettings::LoadSettings() const {
    if (!camera || !lookAtTransform) return {};
    const Vec3 at = lookAtTransform->Position(), way = at - camera->object->Position();
    const float distance = glm::length(way);
    // Works back from the marker's place to the angles that UpdateCameraPosition would need.
    // Looking at the origin from (0, 5, -5), it gets a tilt of 45, a turn of 0 and a distance of
    // -7.07, negative because the arm points backwards.
    return Settings{.settingsName = object->name,
                    .cameraDistance = -distance,
                    .verticalAngleRange = {0, 45},
                    .fov = camera->fieldOfView,
                    .startVerticalAngle = distance > 0 ? glm::degrees(std::asin(-way.y / distance)) : 0,
                    .startHorizontalAngle = glm::degrees(std::atan2(way.x, way.z)),
                    .horizontalAngleSpeed = 0.2f,
                    .verticalAngleSpeed = 0.2f,
                    .enableRotationCenter = true,
                    .rotationCenter = at,
                    .changeAnglesAtStart = changeAnglesAtStart};
}

void CameraLookAt::Update() {
    if (lookAt) object->SetRotation(engine::LookRotation(lookAt->Position() - object->Position()));
}

const Settings* CameraSetups::GetCarCamera(std::string_view cameraName) const {
    // A setup's own place wins over one of the same name in CarsDB. The pointer leads into the
    // list, so it must not be kept across LoadFromTransforms.
    const Settings* own = engine::FindIn(cameraSettings, cameraName, &Settings::settingsName);
    return own ? own : CarsDB::Get().GetCarCamera(roomName, cameraName);
}

void CameraSetups::LoadFromTransforms() {
    cameraSettings.clear();
    for (engine::SceneObject* child : object->Children()) {
        // Every child is switched off, with or without a marker: its camera only shows a place and
        // should not draw.
        child->SetActive(false);
        const auto marker = child->Get<CameraSettings>();
        if (auto view = marker ? marker->LoadSettings() : std::nullopt) cameraSettings.push_back(*view);
    }
}

} // namespace ZVMatch3
