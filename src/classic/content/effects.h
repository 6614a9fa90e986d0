#pragma once

#include "classic/levels/pool_names.h"
#include "engine/math.h"

namespace classic {

// An effect of the pools at a place of the world, for some seconds; 0: until it is given back. Without a
// picture of it there is none.
Spawned ShowEffect(Spawned effect, engine::Vec3 position, float seconds);
inline Spawned ShowEffect(SpawnStringEffectType what, engine::Vec3 position, float seconds) {
    return ShowEffect(SpawnStringEffect::GetSpawnEffectObject(what), position, seconds);
}

inline Spawned ShowEffect(SpawnStringGamePlayingType what, engine::Vec3 position, float seconds) {
    return ShowEffect(SpawnStringGamePlaying::GetSpawnObject(what), position, seconds);
}

// The same as a child, at a place relative to it.
Spawned ShowEffectOn(engine::SceneObject& parent, SpawnStringEffectType what, engine::Vec3 localPosition,
                     float seconds);
// Back to whichever pool it is from, at once or later; nothing if it is there already.
void ToPool(Spawned spawned, float delay = 0);
void ChildrenToPool(engine::SceneObject& parent); // those that are from one

// What bends the high curve of something thrown, for Utils::Bezier.
engine::Vec3 ControlOfThrow(engine::Vec3 from, engine::Vec3 to);
// A drop on its way from one cell to another, in a high curve of a second.
engine::Routine ThrowDrop(Spawned drop, engine::Vec3 from, engine::Vec3 to);

} // namespace classic
