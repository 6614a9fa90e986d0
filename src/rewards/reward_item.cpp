/*
 * Ends the life of a reward item in one of three ways: a flight to its counter, a shrinking on the
 * spot, or removal at once. In each of them Complete runs the waiting action before the object is
 * destroyed. RewardItemParticle changes only the flight: it stays where it is and lets a stream of
 * particles travel in its place.
 */
#include "rewards/reward_item.h"

#include "core/basics/frame_time.h"
#include "core/basics/zv_math.h"
#include "core/sound/audio_manager.h"

namespace game {

using engine::Vec3;

namespace {

constexpr float FlightTime = 0.65f;

} // namespace

void RewardItemController::SetCount(const std::string& count) {
    if (countLabel) countLabel->text = count;
}

void RewardItemController::SetAsCollectedMode() {
    engine::KillTweens(*object, true); // that let it grow into view
    if (countLabel) countLabel->object->SetActive(false);
    if (glowParticleSystem) glowParticleSystem->object->SetActive(false);
}

void RewardItemController::CollectWithTarget(Vec3 targetPosition, float delay) {
    Run(CollectWithTargetRoutine(targetPosition, delay));
}

void RewardItemController::ShrinkAway() {
    // The qualified call passes over the override in RewardItemParticle, which would switch the
    // picture off before it could shrink.
    RewardItemController::SetAsCollectedMode(); // its picture stays to the end
    engine::Scale(this, 0, 0.35f).OnComplete(this, &RewardItemController::TakeAway);
}

void RewardItemController::TakeAway() {
    Complete();
    engine::Destroy(object);
}

void RewardItemController::Complete() {
    // The member is emptied before the action runs, so an action that leads back here can't run
    // twice.
    const engine::Callback<> action = std::exchange(CompleteAction, {});
    action();
}

engine::Routine RewardItemController::CollectWithTargetRoutine(Vec3 target, float delay) {
    if (delay > 0) co_await engine::Seconds{delay};
    const float startScale = object->LocalScale().x;
    // The curve bends at the target's x and the start's height, so the item sets off sideways and
    // arrives vertically.
    const Vec3 from = object->Position(), bend{target.x, from.y, from.z};
    co_await During(FlightTime, [&](float share) {
        object->SetPosition(ZVMath::Bezier(share, from, bend, target));
        // It lands at half the size it had when the flight began: a scale of 0.8 ends at 0.4.
        object->SetLocalScale(Vec3((1 - 0.5f * share) * startScale));
    });
    AudioManager::Play_SFX(AudioClipId::AddReward);
    Complete();
    if (parentParticleSystem) parentParticleSystem->Stop();
    if (spriteRenderer) spriteRenderer->SetEnabled(false);
    engine::Destroy(object, 5); // once its trail has gone
}

void RewardItemParticle::SetAsCollectedMode() {
    RewardItemController::SetAsCollectedMode();
    if (parentParticleSystem) parentParticleSystem->object->SetActive(false);
    if (spriteRenderer) spriteRenderer->SetEnabled(false);
}

engine::Routine RewardItemParticle::CollectWithTargetRoutine(Vec3 target, float delay) {
    if (delay > 0) co_await engine::Seconds{delay};
    const Vec3 from = object->Position();
    // The particles' own up axis has to point at the target, hence the 90 degrees less: a target
    // straight above gives 0, one straight to the right gives -90.
    const float angle = glm::degrees(std::atan2(target.y - from.y, target.x - from.x)) - 90;
    collectParticles->targetPosition = target;
    collectParticles->object->SetPosition(from);
    collectParticles->object->SetEuler({0, 0, angle});
    collectParticles->SetSpawnRate(20);
    collectParticles->Play();
    co_await engine::Seconds{collectParticles->lifeTime};
    Complete();
    engine::Destroy(object, 3);
}

} // namespace game
