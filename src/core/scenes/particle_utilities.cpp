/*
 * Makes particle effects, steers them and ends them. UIZVParticleCreator finds an effect by its
 * name, makes a copy and remembers it until DestroyCreatedObjects. CollectParticle writes its own
 * values into a system and then runs a routine that pulls the particles to a target frame by
 * frame. The rest switches emission, or destroys an object once its particles are done.
 */
#include "core/scenes/particle_utilities.h"

#include <cmath>

#include "engine/lists.h"

namespace game {

using engine::ParticleSystem;
using engine::Ref;
using engine::SceneObject;

// ---- effects by name

const UIZVParticleCreator::ParticleSettings* UIZVParticleCreator::GetSettings(const std::string& name) const {
    return engine::FindIn(settings, name, &ParticleSettings::name);
}

void UIZVParticleCreator::CreateAndRunParticles(const std::string& name, Ref<SceneObject> origin) {
    if (const ParticleSettings* what = GetSettings(name)) CreateAndRunParticles(*what, origin);
}

void UIZVParticleCreator::CreateAndRunParticles(const ParticleSettings& what, Ref<SceneObject> origin) {
    if (!what.effect || !what.parent) return;
    const Ref<ParticleSystem> effect = engine::Instantiate(what.effect, what.parent.Get());
    SceneObject& made = *effect->object;
    created.push_back(&made);
    made.SetLocalPosition({0, 0, 0});
    made.SetLocalScale(engine::Vec3(1));
    made.SetLocalRotation(engine::Unturned);
    // The later step wins: the template's place and rotation replace the reset ones, and an origin
    // then replaces the place but not the rotation. The scale stays 1 in each case.
    if (what.keepTransform) {
        const SceneObject& sample = *what.effect.Sample()->object;
        made.SetPosition(sample.Position());
        made.SetRotation(sample.Rotation());
    }
    if (origin) made.SetPosition(origin->Position());
    made.SetActive(true);
    effect->Play();
}

void UIZVParticleCreator::DestroyCreatedObjects() {
    // The list is emptied before the loop, so a second call doesn't meet the same objects again.
    for (const Ref<SceneObject>& one : std::exchange(created, {})) engine::Destroy(one);
}

// ---- particles that are drawn to a target

void CollectParticle::Created() {
    // The setters below use the system unchecked, so they need one to be set.
    if (!particleSystem) return;
    SetRotateAngle(rotateAngle);
    SetDuration(duration);
    SetSpawnRate(spawnRate);
    SetLifeTime(lifeTime);
}

// Each setter writes the field and the system together, which keeps the two in step.
void CollectParticle::SetRotateAngle(float angle) { particleSystem->settings.spin = rotateAngle = angle; }
void CollectParticle::SetDuration(float seconds) { particleSystem->settings.duration = duration = seconds; }
void CollectParticle::SetSpawnRate(float rate) { particleSystem->settings.rate = spawnRate = rate; }
void CollectParticle::SetLifeTime(float seconds) { particleSystem->settings.lifetime = lifeTime = seconds; }

void CollectParticle::Play() {
    // Two routines at once would pull the particles twice in a frame.
    drawing.Stop();
    drawing = Run(Draw());
}

engine::Routine CollectParticle::Draw() {
    constexpr bool withChildren = false;
    particleSystem->Play(withChildren);
    while (true) {
        co_await engine::NextFrame{};
        if (!particleSystem) co_return;
        // Copied each frame, so the last known place remains the aim if the target goes away.
        if (targetTransform) targetPosition = targetTransform->Position();
        engine::Vec3 target = targetPosition;
        // Particles that follow the object are placed in its own space, so the target must be
        // brought there too.
        if (particleSystem->settings.followsObject) target = particleSystem->object->ToLocal(target);
        // A particle covers Share() to the 8th power of its remaining way in each frame: about
        // 0.004 at a share of 0.5, 0.43 at 0.9, and all of it at 1.
        for (engine::Particle& particle : particleSystem->particles)
            particle.position += (target - particle.position) * std::pow(particle.Share(), 8.0f);
    }
}

// ---- switches

void ParticleSystemHelper::SetEmmisionActive(Ref<ParticleSystem> particles, bool active) {
    if (particles) particles->emits = active;
}

void ParticleSystemHelper::SetEmmisionActiveRecursive(Ref<ParticleSystem> particles, bool active) {
    if (!particles) return;
    particles->emits = active;
    for (const SceneObject* child : particles->object->Children())
        SetEmmisionActiveRecursive(child->Get<ParticleSystem>(), active);
}

void DestroyParticleSystemAfterFinish::Started() {
    if (!ps) ps = object->Get<ParticleSystem>();
}

// Without a system this never destroys the object; being disabled still does.
void DestroyParticleSystemAfterFinish::Update() {
    if (ps && !ps->IsAlive()) engine::Destroy(object);
}

void DestroyParticleSystemAfterFinish::Disabled() { engine::Destroy(object); }

} // namespace game
