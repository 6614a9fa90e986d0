/*
 * Describes particle effects as data: pools filed under a position type, an experiment variant,
 * chip types and levels, with optional changes of colour. A caller names the event and the place
 * and gets a reference to the spawned object. Creating and looking up are not const, because the
 * lookups rewrite a member list.
 */
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "core/player/item_color.h"
#include "core/player/match3_enums.h"
#include "engine/math.h"
#include "engine/ref.h"
#include "engine/scene_object.h"
#include "match3/board/interfaces/piece_creator_pool.h"

namespace ZVMatch3 {

class Chip;
class Slot;

// Spawns the particle effects of the board, by what happens, to what and where. Without pools it spawns
// nothing.
class Match3Particles {
public:
    // The explicit numbers keep each value fixed when entries are moved or added.
    enum class PositionType {
        OnDestroyChip = 0,
        OnExplosion = 1,
        OnSeekingMissleExplosion = 2,
        BoxDestroy = 3,
        OnRocketStart = 4,
        MagicHatCreate = 5,
        PipeExitParticle = 6,
        PipeEnterParticle = 7,
        OnHammerHit = 8,
        OnHammerPowerHit = 9,
        BombCombine = 10,
        ChipSwipeHorizontal = 11,
        ChipSwipeVertical = 12,
        MissleHitTarget = 13,
        OnDestroyChipDiscoBomb = 14,
        OnDestroyChipLightStart = 15,
        OnDestroyChipPowerupCreate = 16,
        BombCreate = 17,
        BubblesDestroy = 18,
        BubblesCreate = 19,
        OnUIGoalCollected = 20,
        BurriedElementBreak = 21,
        PlacePowerupParticles = 22,
        OnDestroyChipCollect = 23,
        OnDestroyChipExplosion = 24,
        OnDestroyChipRocket = 25,
        BurriedElementTravelParticle = 26,
        ChipTap = 27,
        GoalComplete = 28,
    };
    // The running experiment's number is cast to this type, so the values must agree with it.
    // Normal is also the fallback for the other variants.
    enum class AbTestVariant {
        Normal = 0,
        CandyType = 1,
        CandyAnimType = 2,
        BurriedTest = 3,
        BarryChipTest = 4
    };

    // Describes the change for one piece colour. With modifyColor off it changes nothing, yet it
    // still ends the search for a modifier of that colour.
    struct ItemColorModifier {
        ItemColor itemColor = ItemColor::Red;
        bool modifyColor = false;
        engine::Color colorMin, colorMax;

        void Apply(engine::SceneObject& effect) const;
    };
    // Within this class the name hides the namespace's PieceCreatorPool, which is keyed by
    // PieceType.
    struct PieceCreatorPool {
        PositionType type = PositionType::OnDestroyChip;
        AbTestVariant abTestVariant = AbTestVariant::Normal;
        // Further variants that this pool serves, besides abTestVariant.
        std::vector<AbTestVariant> abTestVariantsList;
        std::vector<ChipType> chipTypeList;
        // Read only by the lookup that is given a level.
        std::vector<int> levelList;
        std::vector<ItemColorModifier> itemColorModifiers;
        // May be empty; then nothing is spawned.
        std::shared_ptr<ViewPool> pool;
    };
    using Particles = engine::Ref<engine::SceneObject>; // none when nothing was spawned

    // Stops the spawning only; the lookups still answer.
    bool disableParticles = false;
    // The lookups hand out pointers into this vector, so adding or removing pools makes earlier
    // results invalid.
    std::vector<PieceCreatorPool> pieceCreatorPools;

    // Places are in the board's space.
    Particles CreateParticles(engine::Vec3 position, PositionType type);
    Particles CreateParticles(engine::Vec3 position, PositionType type, const engine::Quaternion& rotation);
    Particles CreateParticles(const Slot& slot, PositionType type);
    // The chip gives only the position; kind and colour are the caller's to name.
    Particles CreateParticles(const Chip& chip, PositionType type, ChipType chipType, ItemColor itemColor);
    Particles CreateParticles(engine::Vec3 position, PositionType type, ChipType chipType,
                              ItemColor itemColor);
    // Prefers a pool listed for the level, then takes one that fits the chip type alone.
    Particles CreateParticles(engine::Vec3 position, PositionType type, ChipType chipType, int level);
    Particles CreateParticlesWorld(engine::Vec3 world, PositionType type, ChipType chipType,
                                   ItemColor itemColor);

    // Those for the running experiment first; valid until the next call.
    const std::vector<const PieceCreatorPool*>& GetPoolsForPositionType(PositionType type);
    const PieceCreatorPool* GetPool(PositionType type);
    const PieceCreatorPool* GetPool(PositionType type, ChipType chipType);
    const PieceCreatorPool* GetPool(PositionType type, ChipType chipType, int level);

private:
    Particles Spawn(const PieceCreatorPool* from, engine::Vec3 position,
                    std::optional<ItemColor> itemColor = {}) const;

    std::vector<const PieceCreatorPool*> positionTypeFilteredPools;
};
using PositionType = Match3Particles::PositionType;

} // namespace ZVMatch3
