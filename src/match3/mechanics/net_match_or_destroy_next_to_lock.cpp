/*
 * Keeps a cell covered by layers and takes one off for each hit that counts. The factory functions
 * choose the answers, sound and wobble that make it a net, a box or a chain, and the methods read
 * these properties instead of asking for a subclass. Hits on the cell and beside it both end in
 * DestroyLayer, which reports the hit to points and goals, lowers `blockerLevel` and removes the
 * cover at 0.
 */
#include "match3/mechanics/net_match_or_destroy_next_to_lock.h"

#include "match3/board/actions/destroy_actions.h"
#include "match3/board/game/match3_game.h"
#include "match3/mechanics/blockers.h"
#include "match3/mechanics/collect_points_action.h"

namespace ZVMatch3 {
namespace {

using InitProperties = NetMatchOrDestroyNextToLock::InitProperties;

// Common to all three. A chain has nothing more, so it lacks isDestroyedByMatchingNextTo and
// OnDestroyNeighbourSlotComponent answers Shield for it.
const SlotAnswers Cover = Fixed | SlotAnswers{.isAvailableForDiscoBombWithBombsSuspended = true,
                                              .isPowerupReplacementSuspended = true,
                                              .isBlockingChip = true,
                                              .isBlockingCarpetSpread = true,
                                              .isMovingWithConveyor = true,
                                              .isIdle = true};
constexpr SlotAnswers NetAnswers{.isDestroyedByMatchingNextTo = true};
constexpr SlotAnswers BoxAnswers{.isSlotMatchingSuspended = true,
                                 .isAvailableForDiscoBombSuspended = true,
                                 .isBlockingBurriedElement = true,
                                 .isDestroyedByMatchingNextTo = true};

} // namespace

// Counts as a Box for goals and particles. The rest stays at the defaults: one layer, order 50
// against the box's 100, no sound and no wobble.
InitProperties InitProperties::Net() {
    return {.chipType = ChipType::Box, .answers = Cover | NetAnswers, .canFallthroughPickup = true};
}

InitProperties InitProperties::Box(int boxLevel, const WobbleAnimationSettings* wobble) {
    return {.chipType = ChipType::Box,
            .level = boxLevel,
            .sortingOrder = 100,
            .answers = Cover | BoxAnswers,
            .wobbleSettings = wobble,
            .soundType = SFXType::BreakBox};
}

InitProperties InitProperties::Chain(int chainLevel, const WobbleAnimationSettings* wobble) {
    return {.chipType = ChipType::Chain,
            .level = chainLevel,
            .answers = Cover,
            .wobbleSettings = wobble,
            .soundType = SFXType::BreakChain};
}

NetMatchOrDestroyNextToLock::NetMatchOrDestroyNextToLock(const InitProperties& properties)
    : SlotComponent(Kind, properties.sortingOrder, properties.answers), initProperties(properties) {
    // Only this number goes down; `initProperties.level` keeps the layers it began with.
    blockerLevel = properties.level;
}

void NetMatchOrDestroyNextToLock::AddToGoalsAtStart(Match3Goals& goals) {
    // Goals count layers, not covers: a box with 3 layers adds 3, and DestroyLayer reports to the
    // goal once per layer.
    goals.GetChipTypeCounter({initProperties.chipType, ItemColor::Unknown}).countAtStart += blockerLevel;
}

bool NetMatchOrDestroyNextToLock::IsCompatibleWithPickupGoal(const ChipTypeDef& chipTypeDef) const {
    return chipTypeDef.chipType == initProperties.chipType;
}

void NetMatchOrDestroyNextToLock::OnUpdate(float deltaTime) { wobbleAnimation.Update(deltaTime); }

void NetMatchOrDestroyNextToLock::Wobble(const WobbleAnimationSettings* settings) {
    // The argument only says whether to wobble; how it does so comes from its own properties.
    if (settings && initProperties.wobbleSettings)
        wobbleAnimation.Init(initProperties.wobbleSettings, View());
}

SlotDestroyResolution
NetMatchOrDestroyNextToLock::OnDestroySlotComponent(const SharedDestroyParams& destroyParams) {
    return destroyParams->isFromTap ? Resolution::Absorbed : DestroyLayer(destroyParams);
}

SlotDestroyResolution
NetMatchOrDestroyNextToLock::OnDestroyNeighbourSlotComponent(Slot&,
                                                             const SharedDestroyParams& destroyParams) {
    if (!Answers().isDestroyedByMatchingNextTo) return Resolution::Shield;
    return destroyParams->IsBombSparingNeighbours() ? Resolution::None : DestroyLayer(destroyParams);
}

SlotDestroyResolution NetMatchOrDestroyNextToLock::DestroyLayer(const SharedDestroyParams& destroyParams) {
    // Taken now because the cover may leave its slot below, while the cell is still needed for the
    // result.
    Slot& at = *slot;
    Match3Game& game = at.game;
    const ChipType chipType = initProperties.chipType;
    CollectPointsAction::OnBlockerDestroy(&at, destroyParams);
    CollectBlockerGoal(at, chipType, destroyParams);
    // The sound gets the level before the hit and the particles further down the one after it:
    // with 2 layers, 2 and then 1.
    if (initProperties.soundType) game.Play(*initProperties.soundType, blockerLevel);
    blockerLevel--;
    ShowLayers(*this);
    at.Wobble(initProperties.wobbleSettings);
    if (blockerLevel < 1 && chipType == ChipType::Box) { // as nets do, it breaks in an action of its own
        // It leaves the slot but not the game here, as the action is handed this object to work
        // on.
        RemoveFromSlot();
        game.board.actionManager.Start<DestroyBoxAction>(*this, at);
        return LastLayerHit(at, initProperties.canFallthroughPickup);
    }
    // Reached by chains at each hit, and by boxes and nets only while layers are left.
    game.particles.CreateParticles(at.LocalPositionOfCenter(), PositionType::BoxDestroy, chipType,
                                   blockerLevel);
    if (blockerLevel > 0) return Resolution::LayerHit;
    RemoveFromGame();
    return LastLayerHit(at, initProperties.canFallthroughPickup);
}

} // namespace ZVMatch3
