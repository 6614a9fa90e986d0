/*
 * Counts hits on a plant of three pots and sends out flowers when the last pot is reached. Direct
 * hits and hits on neighbouring cells both end in UpdateLevel, which moves the level on, collects
 * points and refreshes the view. On the third hit the level returns to 0 and CreateFlowers starts
 * one flight per flower, so the piece stays on the board and can be filled again. A flight is
 * given only a colour and a start; its target comes from RandomDesiredSlot later.
 */
#include "match3/mechanics/growing_element_chip.h"

#include "core/scenes/zv_util.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/animate_growing_element_on_chip.h"
#include "match3/mechanics/blockers.h"
#include "match3/mechanics/collect_points_action.h"

namespace ZVMatch3 {
namespace {

// The level therefore runs from 0 to 2 and never rests at 3.
constexpr int PotCount = 3;

} // namespace

GrowingElementChip::GrowingElementChip(ItemColor itemColor)
    : SlotComponent(Kind, 0,
                    Fixed | SlotAnswers{.isSlotMatchingSuspended = true,
                                        .isAvailableForDiscoBombSuspended = true,
                                        .isAvailableForDiscoBombWithBombsSuspended = true,
                                        .isCreatePowerupWithThisSlotSuspended = true,
                                        .isPreventingOtherChipsToFallIntoSlot = true,
                                        .isDestroyedByMatchingNextTo = true,
                                        .isMovingWithConveyor = true,
                                        .isIdle = true}),
      itemColor(itemColor) {}

bool GrowingElementChip::IsCompatibleWithPickupGoal(const ChipTypeDef& chipTypeDef) const {
    // Compared with Unknown, not with its own colour, so a plant of one set colour matches the
    // same goal as any other.
    return chipTypeDef.IsEqual({ChipType::GrowingElementPiece, ItemColor::Unknown});
}

void GrowingElementChip::OnUpdate(float deltaTime) { wobbleAnimation.Update(deltaTime); }

void GrowingElementChip::Wobble(const WobbleAnimationSettings* settings) {
    if (settings) wobbleAnimation.Init(settings, View());
}

SlotDestroyResolution GrowingElementChip::OnDestroySlotComponent(const SharedDestroyParams& destroyParams) {
    // A tap is used up without counting as a hit.
    if (destroyParams->isFromTap) return Resolution::Absorbed;
    UpdateLevel(destroyParams);
    // The third hit gives the same answer as the first two, because the piece is not removed.
    return Resolution::LayerHit;
}

SlotDestroyResolution
GrowingElementChip::OnDestroyNeighbourSlotComponent(Slot&, const SharedDestroyParams& destroyParams) {
    // A bomb that spares neighbours leaves the level as it is, and the hit is not reported as
    // absorbed.
    if (destroyParams->IsBombSparingNeighbours()) return Resolution::None;
    UpdateLevel(destroyParams);
    return Resolution::Absorbed;
}

void GrowingElementChip::UpdateLevel(const SharedDestroyParams& destroyParams) {
    Match3Game& game = slot->game;
    // From level 0, the hits lead to 1, then 2, then back to 0 with the flowers. The sound gets
    // the level before it is raised, so 0 and 1.
    if (currentLevel + 1 < PotCount) {
        game.Play(SFXType::GrowingElementGrowFlower, currentLevel);
        currentLevel++;
    } else {
        game.Play(SFXType::GrowingElementFinish);
        currentLevel = 0;
        // Comes before VisualUpdate, so the start positions are read while the view still shows
        // the full pots.
        CreateFlowers();
    }
    CollectPointsAction::OnBlockerDestroy(slot, destroyParams);
    VisualUpdate();
    slot->Wobble(&game.Settings().chipWobbleSettings);
}

void GrowingElementChip::VisualUpdate() {
    auto* view = GetComponentBehaviour<GrowingElementView>();
    if (!view) return;
    view->SetLevel(currentLevel);
    if (currentLevel == 0)
        view->StopAllAnimations();
    else
        view->StartAnimationFor(currentLevel - 1);
}

const std::vector<Slot*>& GrowingElementChip::ShuffledTargets(bool withChip) const {
    const Match3Board& board = slot->game.board;
    // The result is a reference to this one shared list, and the next call overwrites it. Whoever
    // needs two results must copy the first.
    targets.clear();
    for (Slot* each : board.sortedSlotsUpdateList)
        if (each->CanAttachGrowingElement() && (each->GetSlotComponent<Chip>() != nullptr) == withChip)
            targets.push_back(each);
    ZVUtil::Shuffle(targets, board.randomProvider);
    return targets;
}

Slot* GrowingElementChip::RandomDesiredSlot() const {
    // Cells with a piece come first; empty ones are tried only if there is none. The list is built
    // anew each time, so the answer fits the board of that moment.
    for (bool withChip : {true, false})
        if (const auto& found = ShuffledTargets(withChip); !found.empty()) return found.front();
    return nullptr;
}

// The pieces there are now decide how many flowers fly and in which colours. Where to, each finds out when it
// sets out.
void GrowingElementChip::CreateFlowers() {
    Match3Game& game = slot->game;
    // A copy on purpose: the next call clears the list that this one returned.
    std::vector<Slot*> models = ShuffledTargets(true);
    const std::vector<Slot*>& empty = ShuffledTargets(false);
    models.insert(models.end(), empty.begin(), empty.end());
    // With two pieces and five empty cells, this keeps both pieces and one empty cell. It only
    // ever shortens, so a crowded board may yield fewer than three flowers, or none.
    models.resize(std::min<size_t>(models.size(), PotCount));

    std::vector<ItemColor> colors;
    for (const Slot* model : models) {
        const Chip* chip = model->GetSlotComponent<Chip>();
        // An empty cell has no colour to lend, so one is drawn. The draw is made even when the
        // plant's own colour replaces it on the next line.
        const ItemColor color = chip ? chip->itemColor : game.board.RandomColor();
        colors.push_back(IsGeneratingSpecificColor() ? itemColor : color);
    }
    const auto* view = GetComponentBehaviour<GrowingElementView>();
    for (int pot = 0; pot < int(colors.size()); pot++) {
        game.board.actionManager.Start<AnimateGrowingElementOnChip>(
            AnimateGrowingElementOnChip::InitArguments{
                .game = &game,
                .itemColor = colors[pot],
                .worldPositionStart = view ? view->WorldPositionForElement(pot) : engine::Vec3(0),
                .growingElement = this});
    }
}

} // namespace ZVMatch3
