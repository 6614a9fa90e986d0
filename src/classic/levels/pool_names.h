/*
 * Lists the kinds of pooled objects and offers shorthands that pick one out of a family by its
 * number. A shorthand adds the number to the first enumerator of the family and passes the sum to
 * the general getter of its namespace, which looks up the row and takes the object from the pool.
 * This rests on the order of the lists: a family has to stand together, with its members in the
 * order in which callers count. The number isn't checked against the length of the family.
 */
#pragma once

#include <span>
#include <string_view>

#include "classic/levels/sides.h"
#include "engine/scene_object.h"

// Everything that comes and goes on the classic board is handed out by three pools:
//
//     auto bomb = SpawnStringBlock::GetSpawnBlockObjectHBomb(color);
//     auto flash = SpawnStringEffect::GetSpawnEffectObject(SpawnStringEffectType::RainbowThrow);
//
// The lists name each kind and its template. One without a template's name is pooled under its own.
namespace classic {

// Takes the first argument alone; the source expands the same lists again for its tables. An entry
// put anywhere in a list therefore lands at the same place in the enum and in the table, but
// shifts the values of all that follow it.
#define SPAWN(value, name) value,
enum class SpawnStringBlockType {
#include "classic/levels/spawn_blocks.inc"
};
enum class SpawnStringEffectType {
#include "classic/levels/spawn_effects.inc"
};
enum class SpawnStringGamePlayingType {
#include "classic/levels/spawn_game_playing.inc"
};
#undef SPAWN

// A row of the tables. They are constexpr, so the views can only point to text that lives as long
// as the program.
struct SpawnName {
    std::string_view kind, name;
    // The key for the pool. Get returns `name` as it stands, even if empty, while the taking of an
    // object falls back to `kind`.
    std::string_view Pooled() const { return name.empty() ? kind : name; }
};
using Spawned = engine::Ref<engine::SceneObject>; // none without the pool, or if that lacks the template

// The kinds of one family stand in a row: by colour, which counts from 0, or as they are listed.
template <class Kind>
constexpr Kind Nth(Kind first, int n) {
    // Nothing keeps n inside the family: -1 gives the kind listed just before `first`, and one too
    // many gives whatever comes after the last. The look-up in the source notices only a value
    // outside the whole list.
    return Kind(int(first) + n);
}

// Where there is one for each straight side.
template <class Kind>
constexpr Kind AtSide(Kind top, game::Side side) {
    // The distance from Top is the offset, so the four kinds have to be listed as Top, Bottom,
    // Right, Left. Left gives 4 - 1 = 3, the fourth of them; Null would give -1, which is outside
    // the family.
    return Nth(top, int(side) - int(game::Side::Top));
}

namespace SpawnStringBlock {

std::span<const SpawnName> All();                 // by their values
std::string_view Get(SpawnStringBlockType value); // empty if it has none
Spawned GetSpawnBlockObject(SpawnStringBlockType value);

// The colour has to be 0 or more, here and in the other shorthands by colour. A piece without one
// has the id -1, and that would pick the kind listed before the red one.
inline Spawned GetSpawnBlockObjectSimpleChip(int color) {
    return GetSpawnBlockObject(Nth(SpawnStringBlockType::SimpleBlockRed, color));
}

inline Spawned GetSpawnBlockObjectSimpleBomb(int color) {
    return GetSpawnBlockObject(Nth(SpawnStringBlockType::BombRed, color));
}

inline Spawned GetSpawnBlockObjectHBomb(int color) {
    return GetSpawnBlockObject(Nth(SpawnStringBlockType::HBombRed, color));
}

inline Spawned GetSpawnBlockObjectVBomb(int color) {
    return GetSpawnBlockObject(Nth(SpawnStringBlockType::VBombRed, color));
}

// Counts through the things to be brought down, beginning with the hat, and not through colours.
// The swallowing effect counts from its own hat, so both families need the same order if one
// number is to serve for both.
inline Spawned GetSpawnBlockObjectBringDown(int kind) {
    return GetSpawnBlockObject(Nth(SpawnStringBlockType::BringDownObjectHat, kind));
}

inline Spawned GetSpawnBlockObjectPlusMoveChip(int color) {
    return GetSpawnBlockObject(Nth(SpawnStringBlockType::PlusMoveChipRed, color));
}

// What is seen while a bomb comes into being, not the bomb itself. The new piece carries it as a
// child for a while and then returns it to the pool.
inline Spawned GetSpawnBlockObjectBombMake(int color) {
    return GetSpawnBlockObject(Nth(SpawnStringBlockType::BombMakeRed, color));
}

inline Spawned GetSpawnBlockObjectHBombMake(int color) {
    return GetSpawnBlockObject(Nth(SpawnStringBlockType::HBombMakeRed, color));
}

inline Spawned GetSpawnBlockObjectVBombMake(int color) {
    return GetSpawnBlockObject(Nth(SpawnStringBlockType::VBombMakeRed, color));
}

} // namespace SpawnStringBlock

namespace SpawnStringEffect {

std::span<const SpawnName> All();
std::string_view Get(SpawnStringEffectType value);
Spawned GetSpawnEffectObject(SpawnStringEffectType value);

inline Spawned GetSpawnEffectObjectSimpleChipCrush(int color) {
    return GetSpawnEffectObject(Nth(SpawnStringEffectType::SimpleChipCrushRed, color));
}

inline Spawned GetSpawnEffectObjectSimpleBombCrush(int color) {
    return GetSpawnEffectObject(Nth(SpawnStringEffectType::BombCrushRed, color));
}

inline Spawned GetSpawnEffectObjectHBombCrush(int color) {
    return GetSpawnEffectObject(Nth(SpawnStringEffectType::HBombCrushRed, color));
}

inline Spawned GetSpawnEffectObjectVBombCrush(int color) {
    return GetSpawnEffectObject(Nth(SpawnStringEffectType::VBombCrushRed, color));
}

// There is a single effect for all colours, so the number is ignored; the signature is still that
// of the functions which depend on it.
inline Spawned GetSpawnEffectObjectRainbowThrow(int) {
    return GetSpawnEffectObject(SpawnStringEffectType::RainbowThrow);
}

inline Spawned GetSpawnEffectObjectHBombBombMixCrush(int) {
    return GetSpawnEffectObject(SpawnStringEffectType::HBombBombMixCrush);
}

inline Spawned GetSpawnEffectObjectVBombBombMixCrush(int) {
    return GetSpawnEffectObject(SpawnStringEffectType::VBombBombMixCrush);
}

inline Spawned GetSpawnEffectObjectHVBombMixCrush(int) {
    return GetSpawnEffectObject(SpawnStringEffectType::HVBombMixCrush);
}

inline Spawned GetSpawnEffectObjectJamShoot(int color) {
    return GetSpawnEffectObject(Nth(SpawnStringEffectType::JamShootRed, color));
}

inline Spawned GetSpawnEffectObjectJamSpread(int color) {
    return GetSpawnEffectObject(Nth(SpawnStringEffectType::JamSpreadRed, color));
}

inline Spawned GetSpawnEffectObjectSmallCandyHVMixMake(int color) {
    return GetSpawnEffectObject(Nth(SpawnStringEffectType::SmallCandyHVMixMakeRed, color));
}

inline Spawned GetSpawnEffectObjectSmallCandyHVMixRemove(int color) {
    return GetSpawnEffectObject(Nth(SpawnStringEffectType::SmallCandyHVMixRemoveRed, color));
}

inline Spawned GetSpawnEffectObjectSmallCandyHVMixLine(int color) {
    return GetSpawnEffectObject(Nth(SpawnStringEffectType::SmallCandyHVMixLineRed, color));
}

inline Spawned GetSpawnEffectObjectSmallCandyBombMixMake(int color) {
    return GetSpawnEffectObject(Nth(SpawnStringEffectType::SmallCandyBombMixMakeRed, color));
}

inline Spawned GetSpawnEffectObjectSmallCandyBombMixRemove(int color) {
    return GetSpawnEffectObject(Nth(SpawnStringEffectType::SmallCandyBombMixRemoveRed, color));
}

inline Spawned GetSpawnEffectObjectSmallCandyBombMixLine(int color) {
    return GetSpawnEffectObject(Nth(SpawnStringEffectType::SmallCandyBombMixLineRed, color));
}

inline Spawned GetSpawnEffectObjectBringDownSwallow(int kind) {
    return GetSpawnEffectObject(Nth(SpawnStringEffectType::BringDownEffectSwallowHat, kind));
}

} // namespace SpawnStringEffect

namespace SpawnStringGamePlaying {

std::span<const SpawnName> All();
std::string_view Get(SpawnStringGamePlayingType value);
// Without shorthands by number: the caller names the kind, or steps to it from the first of a
// family.
Spawned GetSpawnObject(SpawnStringGamePlayingType value);

} // namespace SpawnStringGamePlaying
} // namespace classic
