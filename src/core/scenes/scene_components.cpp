/*
 * Small components that each change the object they stand on, or the sprites given to them.
 * Sorting and random turning happen once, when the component starts or is enabled, while RotateY
 * works at each update. What needs time, ending an effect or repeating a tween, runs as a routine
 * begun in Started.
 */
#include "core/scenes/scene_components.h"

#include "core/basics/frame_time.h"
#include "engine/app.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/motion/tween_player.h"

namespace game {

using engine::ParticleSystem;

void ParticleEffect::Started() {
    const auto particles = object->Get<ParticleSystem>();
    if (!particles) return;
    particles->sortingLayer = engine::SortingLayerByName(sortingLayer);
    particles->sortingOrder = sortingOrder;
    const engine::ParticleSettings& settings = particles->settings;
    // A particle born at the very end still has its longest life before it: a duration of 2 s and
    // a lifetime up to 1.5 s make 3.5 s.
    if (killAfterLifetime) Run(End(settings.duration + settings.lifetime.to));
}

engine::Routine ParticleEffect::End(float after) {
    co_await engine::Seconds{after};
    engine::Destroy(object);
}

void ParticleEffectIncChildren::Started() {
    for (const auto& particles : object->AllInChildren<ParticleSystem>()) {
        particles->sortingLayer = engine::SortingLayerByName(sortingLayer);
        particles->sortingOrder = sortingOrder;
    }
}

void TweenLoopAnimation::Started() {
    if (object->Get<engine::TweenPlayer>()) Run(Repeat());
}

engine::Routine TweenLoopAnimation::Repeat() {
    while (true) {
        // The delay runs from one start to the next, as the routine doesn't wait for the tween to
        // end.
        co_await engine::Seconds{delay};
        if (auto player = object->Get<engine::TweenPlayer>()) player->Play();
    }
}

void RandomRotateOnEnable::Enabled() {
    const float angle = engine::App::Get().random.Range(minRotation, maxRotation);
    object->SetLocalRotation(engine::AngleAxis(angle, rotationAxis));
}

void RotateY::Update() {
    engine::Vec3 angles = object->Euler();
    angles.y += FrameTime();
    object->SetEuler(angles);
}

void SpriteGroup::SetAlpha(float alpha) {
    for (const auto& sprite : sprites)
        if (sprite) sprite->color.a = alpha;
}

void SpriteGroup::SetAnimated(std::string_view name, float value) {
    // Values of other names are ignored.
    if (name == "alphaValue") SetAlpha(value);
}

void ZVSetSortingLayer::Enabled() {
    const auto mesh = object->Get<engine::MeshRenderer>();
    if (!mesh) return;
    mesh->sortingLayer = sortingLayer.sortingLayerId;
    mesh->sortingOrder = sortingLayer.sortingOrder;
}

} // namespace game
