/*
 * Derives from a piece's kind how it jumps and what it answers while at rest. Init sets kind and
 * colour, picks the jump and then refreshes the answers; gaining or losing a flower refreshes them
 * too. Whatever changes either must do the same, or the cell goes on acting on old answers.
 */
#include "match3/board/pieces/chip.h"
#include "match3/board/settings/match3_settings.h"

// What a piece is by its kind. How it falls and how it ends stands in chip.cpp.

namespace ZVMatch3 {
namespace {

const ChipJumpBehaviourSettings* JumpSettingsOf(ChipType type) {
    const Match3Settings& settings = Match3Settings::Instance();
    switch (type) {
    case ChipType::BunnyChip:
    case ChipType::CookiePickup:
    case ChipType::FallingGingerbreadMan:
    case ChipType::MoreMovesChip: return &settings.chipJumpSettings;
    case ChipType::Bomb: return &settings.bombJumpSettings;
    case ChipType::HorizontalRocket: return &settings.horizontalRocketJumpSettings;
    case ChipType::VerticalRocket: return &settings.verticalRocketJumpSettings;
    case ChipType::DiscoBall: return &settings.discoBallJumpSettings;
    case ChipType::SeekingMissle: return &settings.seekingMissleJumpSettings;
    // Plain chips end here, and without settings the jump's Update does nothing.
    default: return nullptr;
    }
}

} // namespace

// A new piece is a plain red chip with valid answers even before Init.
Chip::Chip() : MovingPiece(Kind, 10, {}) { RefreshAnswersAtRest(); }

void Chip::Init(ChipType type, ItemColor color) {
    chipType = type;
    itemColor = color;
    // Drops a running jump, which belongs to the former kind. Level, coins and flower are left
    // alone, so a rocket that turns keeps them.
    jumpBehaviour = {};
    jumpBehaviour.settings = JumpSettingsOf(type);
    RefreshAnswersAtRest();
}

void Chip::RefreshAnswersAtRest() {
    // Stricter than matching by colour: a MonsterChip can match but isn't plain.
    const bool isPlain = chipType == ChipType::Chip;
    SetAnswersAtRest({.isPlaceBubbleSuspended = !isPlain && chipType != ChipType::Bomb,
                      .isAttachGrowingElementSuspended = !isPlain || hasGrowingElement,
                      .isPreventingOtherChipsToFallIntoSlot = true,
                      .isPreventingReplaceByOtherChips = !isPlain,
                      .isDestroyedByMatchingNextTo = IsPickupElement(),
                      .canReactWithBomb = true,
                      .isMovedByGravity = true,
                      .isMovingWithConveyor = true,
                      .isIdle = !IsFallingPickupElement()}); // a falling element looks for its exit
}

// Hits can't destroy a falling element; it leaves through an exit instead.
bool Chip::CanBeDestroyed() const { return !IsFallingPickupElement() && !IsDestroySuspended(); }

} // namespace ZVMatch3
