/*
 * Picks a pool for an event and spawns an effect from it. The lookups filter the pools by position
 * type, in order of preference, then by chip type and level; the creating overloads pass the
 * result to Spawn, which places, starts and colours an instance before it activates it. A missing
 * pool, view or instance leads to an empty reference, not an error. The filtered list is one
 * shared member, so each lookup overwrites the previous one.
 */
#include "match3/board/interfaces/match3_particles.h"

#include <string>

#include "core/scenes/component_pool.h"
#include "core/scenes/match3_particle_system.h"
#include "engine/lists.h"
#include "engine/texts.h"
#include "match3/board/cells/slot.h"
#include "match3/board/pieces/chip.h"
#include "match3/board/settings/board_experiments.h"

namespace ZVMatch3 {

// Artists mark by name what a colour changes: "sparks_itemcolor_red" is seen with red pieces alone, and what
// ends in "ignore" keeps its own colours.
void Match3Particles::ItemColorModifier::Apply(engine::SceneObject& effect) const {
    // Without modifyColor this returns before any name is read, so marked systems keep their state
    // too.
    const auto group = modifyColor ? effect.Get<Match3ParticleSystem>() : nullptr;
    if (!group) return;
    // Both sides are lowered, so the case used in object names doesn't matter.
    const std::string mark = "_itemcolor_", wanted = mark + engine::Lower(engine::NameOf(itemColor));
    constexpr int shades = 5;
    for (const auto& system : group->GetAllParticleSystems()) {
        const std::string name = engine::Lower(system->object->name);
        // Sets the state both ways: a system switched off for one colour comes back when the same
        // object is coloured for its own.
        if (name.find(mark) != std::string::npos)
            system->object->SetActive(name.find(wanted) != std::string::npos);
        if (name.ends_with("ignore")) continue;
        system->settings.colors.clear();
        // The shares are 0, 0.25, 0.5, 0.75 and 1, both ends included. Without the cast, integer
        // division would make all but the last 0.
        for (int i = 0; i < shades; i++)
            system->settings.colors.push_back(engine::Lerp(colorMin, colorMax, float(i) / (shades - 1)));
    }
}

Match3Particles::Particles Match3Particles::Spawn(const PieceCreatorPool* from, engine::Vec3 position,
                                                  std::optional<ItemColor> itemColor) const {
    const auto made = from && from->pool && !disableParticles ? from->pool->Instantiate(false) : nullptr;
    if (!made) return {};
    engine::SceneObject& effect = *made->object;
    effect.SetLocalPosition(position);
    if (auto group = effect.Get<Match3ParticleSystem>()) group->StartParticleSystems();
    // An empty itemColor equals no modifier's colour, so effects spawned without one keep their
    // look. Only the first modifier for a colour counts.
    for (const ItemColorModifier& modifier : from->itemColorModifiers)
        if (modifier.itemColor == itemColor) {
            modifier.Apply(effect);
            break;
        }
    effect.SetActive(true);
    return &effect;
}

Match3Particles::Particles Match3Particles::CreateParticles(engine::Vec3 position, PositionType type) {
    return Spawn(GetPool(type), position);
}

Match3Particles::Particles Match3Particles::CreateParticles(engine::Vec3 position, PositionType type,
                                                            const engine::Quaternion& rotation) {
    Particles made = CreateParticles(position, type);
    if (made) made->SetLocalRotation(rotation);
    return made;
}

Match3Particles::Particles Match3Particles::CreateParticles(const Slot& slot, PositionType type) {
    return pieceCreatorPools.empty() ? Particles() : CreateParticles(slot.LocalPositionOfCenter(), type);
}

Match3Particles::Particles Match3Particles::CreateParticles(const Chip& chip, PositionType type,
                                                            ChipType chipType, ItemColor itemColor) {
    // The place comes from the view, so a chip that has none spawns nothing.
    const TransformView* view = chip.View();
    return view ? CreateParticles(view->LocalPosition(), type, chipType, itemColor) : Particles();
}

Match3Particles::Particles Match3Particles::CreateParticles(engine::Vec3 position, PositionType type,
                                                            ChipType chipType, ItemColor itemColor) {
    return Spawn(GetPool(type, chipType), position, itemColor);
}

Match3Particles::Particles Match3Particles::CreateParticles(engine::Vec3 position, PositionType type,
                                                            ChipType chipType, int level) {
    const PieceCreatorPool* pool = GetPool(type, chipType, level);
    // The fallback doesn't look at levelList. The second lookup rewrites the filtered list, but
    // the pools themselves lie in pieceCreatorPools, so pointers to them stay good.
    return Spawn(pool ? pool : GetPool(type, chipType), position);
}

Match3Particles::Particles Match3Particles::CreateParticlesWorld(engine::Vec3 world, PositionType type,
                                                                 ChipType chipType, ItemColor itemColor) {
    const PieceCreatorPool* pool = GetPool(type, chipType);
    // The parent is needed to turn the world position into a local one.
    if (!pool || !pool->pool || !pool->pool->parent) return {};
    engine::Vec3 position = pool->pool->parent->ToLocal(world);
    // Flattened after the conversion, so that the effect lies in the parent's own plane.
    position.z = 0;
    return Spawn(pool, position, itemColor);
}

// ---- which effect

const std::vector<const Match3Particles::PieceCreatorPool*>&
Match3Particles::GetPoolsForPositionType(PositionType type) {
    auto& fitting = positionTypeFilteredPools;
    fitting.clear();
    if (pieceCreatorPools.empty()) return fitting;
    const auto variant = static_cast<AbTestVariant>(BoardExperiments::Instance().match3ParticlesVariant);
    for (const PieceCreatorPool& pool : pieceCreatorPools) {
        if (pool.type != type) continue;
        // Pools listed as Normal, A, B, Normal, where A and B fit the variant, come out as B, A,
        // first Normal, second Normal. If the running variant is Normal itself, its pools take
        // this branch and the last one listed leads. Pools for other variants are dropped.
        if (pool.abTestVariant == variant || engine::Contains(pool.abTestVariantsList, variant))
            fitting.insert(fitting.begin(), &pool); // the last one listed is preferred
        else if (pool.abTestVariant == AbTestVariant::Normal)
            fitting.push_back(&pool);
    }
    return fitting;
}

const Match3Particles::PieceCreatorPool* Match3Particles::GetPool(PositionType type) {
    const auto& pools = GetPoolsForPositionType(type);
    // Takes the preferred pool whatever chip types it lists.
    return pools.empty() ? nullptr : pools.front();
}

const Match3Particles::PieceCreatorPool* Match3Particles::GetPool(PositionType type, ChipType chipType) {
    // A pool with an empty chipTypeList is never found here: the type has to be listed.
    for (const PieceCreatorPool* pool : GetPoolsForPositionType(type))
        if (engine::Contains(pool->chipTypeList, chipType)) return pool;
    return nullptr;
}

const Match3Particles::PieceCreatorPool* Match3Particles::GetPool(PositionType type, ChipType chipType,
                                                                  int level) {
    for (const PieceCreatorPool* pool : GetPoolsForPositionType(type))
        if (engine::Contains(pool->chipTypeList, chipType) && engine::Contains(pool->levelList, level))
            return pool;
    return nullptr;
}

} // namespace ZVMatch3
