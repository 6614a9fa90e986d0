/*
 * Builds three tables of pooled kinds, in which a kind's value is the index of its row, and takes
 * objects from the pools by them. A request goes from the enumerator through Find to its row, and
 * Take then asks the pool of that family for the row's template. A value outside the table or a
 * missing pool leads to an empty row or an empty result, not to an error.
 */
#include "classic/levels/pool_names.h"

#include "engine/pools.h"

namespace classic {
namespace {

// The header makes its enums from the same lists in the same order, which is what lets a value
// serve as an index here.
#define SPAWN(value, name) {#value, name},
constexpr SpawnName BlockNames[] = {
#include "classic/levels/spawn_blocks.inc"
};
constexpr SpawnName EffectNames[] = {
#include "classic/levels/spawn_effects.inc"
};
constexpr SpawnName PlayingNames[] = {
#include "classic/levels/spawn_game_playing.inc"
};
#undef SPAWN

template <class Kind>
const SpawnName& Find(std::span<const SpawnName> all, Kind value) {
    static constexpr SpawnName none;
    // A negative value becomes a huge size_t and fails the same test as one that is too large.
    return size_t(value) < all.size() ? all[size_t(value)] : none;
}

Spawned Take(std::string_view pool, const SpawnName& what) {
    const auto named = engine::ObjectPool::Named(pool);
    return named ? named->Take(what.Pooled()) : Spawned();
}

} // namespace

std::span<const SpawnName> SpawnStringBlock::All() { return BlockNames; }
std::string_view SpawnStringBlock::Get(SpawnStringBlockType value) { return Find(All(), value).name; }

Spawned SpawnStringBlock::GetSpawnBlockObject(SpawnStringBlockType value) {
    return Take("Blocks", Find(All(), value));
}

std::span<const SpawnName> SpawnStringEffect::All() { return EffectNames; }
std::string_view SpawnStringEffect::Get(SpawnStringEffectType value) { return Find(All(), value).name; }

Spawned SpawnStringEffect::GetSpawnEffectObject(SpawnStringEffectType value) {
    return Take("GameEffect", Find(All(), value));
}

std::span<const SpawnName> SpawnStringGamePlaying::All() { return PlayingNames; }

std::string_view SpawnStringGamePlaying::Get(SpawnStringGamePlayingType value) {
    return Find(All(), value).name;
}

Spawned SpawnStringGamePlaying::GetSpawnObject(SpawnStringGamePlayingType value) {
    return Take("GamePlaying", Find(All(), value));
}

} // namespace classic
