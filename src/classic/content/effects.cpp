/*
 * Places pooled effects in the world or under a parent and gives them back to their pools, at once
 * or later. A time above 0 schedules the return right away through ToPool; with 0 that is left to
 * the caller.
 */
#include "classic/content/effects.h"

#include "classic/levels/utils.h"
#include "core/basics/frame_time.h"
#include "engine/motion/tween.h"
#include "engine/pools.h"

namespace classic {

using engine::SceneObject;
using engine::Vec3;
namespace Utils = game::Utils;

void ToPool(Spawned spawned, float delay) {
    if (!spawned) return;
    if (auto pool = engine::ObjectPool::Of(spawned)) pool->GiveBack(spawned, delay);
}

void ChildrenToPool(SceneObject& parent) {
    // Walks a copy of the list, so that a child leaving its parent on the way back can't upset the
    // loop.
    for (SceneObject* child : std::vector(parent.Children())) ToPool(child);
}

Spawned ShowEffect(Spawned effect, Vec3 position, float seconds) {
    if (!effect) return {};
    effect->SetPosition(position);
    if (seconds > 0) ToPool(effect, seconds);
    return effect;
}

Spawned ShowEffectOn(SceneObject& parent, SpawnStringEffectType what, Vec3 localPosition, float seconds) {
    Spawned effect = SpawnStringEffect::GetSpawnEffectObject(what);
    if (!effect) return {};
    effect->SetParent(&parent, false);
    effect->SetLocalPosition(localPosition);
    effect->SetLocalRotation(engine::Unturned);
    effect->SetLocalScale(Vec3(1));
    if (seconds > 0) ToPool(effect, seconds);
    return effect;
}

Vec3 ControlOfThrow(Vec3 from, Vec3 to) { return {(from.x + to.x) / 2, std::max(from.y, to.y) + 300, 0}; }

engine::Routine ThrowDrop(Spawned drop, Vec3 from, Vec3 to) {
    const Vec3 control = ControlOfThrow(from, to);
    // An earlier throw ends with the drop shrunk to 0, so a reused one needs its size back.
    if (drop) drop->SetLocalScale(Vec3(1));
    co_await game::During(1, [&](float t) {
        if (drop) drop->SetPosition(Utils::Bezier(t, from, control, to));
    });
    if (!drop) co_return;
    engine::Scale(drop, 0, 0.1f); // it sinks in
    // Half a second leaves the shrinking of 0.1 seconds time to finish.
    ToPool(drop, 0.5f);
}

} // namespace classic
