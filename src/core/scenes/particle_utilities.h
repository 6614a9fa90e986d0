#pragma once

#include <string>
#include <vector>

#include "engine/motion/particles.h"
#include "engine/template.h"

namespace game {

// Makes the effects of a part of the UI by name, and removes them when it is filled anew.
class UIZVParticleCreator : public engine::Component {
public:
    struct ParticleSettings {
        std::string name;
        engine::Template<engine::ParticleSystem> effect;
        engine::Ref<engine::SceneObject> parent;
        bool keepTransform = false; // it stands and is turned as the template says
    };
    std::vector<ParticleSettings> settings;

    const ParticleSettings* GetSettings(const std::string& name) const; // none if there is no such one
    // At the place of another thing, or else in the middle of its parent.
    void CreateAndRunParticles(const std::string& name, engine::Ref<engine::SceneObject> origin);
    void CreateAndRunParticles(const ParticleSettings& what, engine::Ref<engine::SceneObject> origin);
    void DestroyCreatedObjects();

private:
    std::vector<engine::Ref<engine::SceneObject>> created;
};

// Draws the particles of a system to a target: they fly freely at first and reach it at the end of their
// lives.
class CollectParticle : public engine::Component {
public:
    engine::Ref<engine::ParticleSystem> particleSystem;
    engine::Ref<engine::SceneObject> targetTransform; // none: targetPosition
    engine::Vec3 targetPosition{0};
    float spawnRate = 10; // particles a second
    float duration = 1, lifeTime = 1;
    float rotateAngle = 0; // degrees a second

    void Play();
    void SetRotateAngle(float angle);
    void SetDuration(float seconds);
    void SetSpawnRate(float rate);
    void SetLifeTime(float seconds);
    float GetDuration() const { return particleSystem->settings.duration; }
    float GetParticleMoveDuration() const { return particleSystem->settings.lifetime.to; }

    void Created() override;

private:
    engine::Routine Draw();

    engine::Running drawing;
};
using CollectParticles = CollectParticle; // as the pop-ups call it

namespace ParticleSystemHelper {

// What lives already lives on.
void SetEmmisionActive(engine::Ref<engine::ParticleSystem> particles, bool active);
// Also below it, as far as there is one particle system beneath the other.
void SetEmmisionActiveRecursive(engine::Ref<engine::ParticleSystem> particles, bool active);

} // namespace ParticleSystemHelper

// Destroys its object when its particles have ended, or when it is hidden.
class DestroyParticleSystemAfterFinish : public engine::Component {
public:
    engine::Ref<engine::ParticleSystem> ps; // none: that of its object

    void Started() override;
    void Update() override;
    void Disabled() override;
};

} // namespace game

namespace ZVMatch3 {
using game::UIZVParticleCreator;
} // namespace ZVMatch3
