/*
 * Carries out a player's swap: two power-ups are merged and set off, while other pairs trade
 * places and are traded back if nothing comes of it. Init has to come first, because it stores the
 * parameters and takes the lock on the cells that Work releases later. Work sorts the two pieces
 * into a PowerupList before they move and leaves the visible motion to a SwapChipsAction, which it
 * waits for. The effects are started as actions of their own on the board's action manager. A
 * separate small routine plays the nudge of a swap that is refused.
 */
#include "match3/board/actions/swap_actions.h"

#include <algorithm>

#include "core/basics/enumerators_list.h"
#include "core/basics/zv_math.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/disco_ball_actions.h"
#include "match3/mechanics/explosion_action.h"
#include "match3/mechanics/light_slot_component.h"
#include "match3/mechanics/rocket_actions.h"
#include "match3/mechanics/seeking_missile_action.h"

namespace ZVMatch3 {

using engine::NextFrame;
using engine::Routine;

namespace {

// Null for an empty cell and for a piece without a view, so callers test the result.
TransformView* ViewIn(const Slot* slot) {
    const Chip* chip = slot->GetSlotComponent<Chip>();
    return chip ? chip->View() : nullptr;
}

void SetBrightness(const Slot* slot, float brightness) {
    if (auto* view = ViewIn(slot)) view->SetBrightness(brightness);
}

} // namespace

// ---- what the two are

SwapToMatchAction::PowerupList SwapToMatchAction::PowerupList::Of(const Slot& slot1, const Slot& slot2) {
    // The order counts: the piece of slot1 goes in first, and DoMixPowerups relies on that when it
    // uses indices 0 and 1.
    PowerupList both;
    for (const Slot* slot : {&slot1, &slot2}) both.Add(slot->GetSlotComponent<Chip>());
    return both;
}

void SwapToMatchAction::PowerupList::Add(Chip* chip) {
    if (!chip) return;
    // The two tests are independent, so a piece may land in both lists, in one or in neither.
    if (chip->IsPowerup()) powerupList.push_back(chip);
    if (chip->CanFormColorMatches()) coloredChips.push_back(chip);
}

bool SwapToMatchAction::PowerupList::IsMixingDiscoBallWithColorElement() const {
    // A disco ball needs a colour to work on. Next to a colourless piece that is no power-up, this
    // is false and the swap brings nothing by itself.
    return CountChipType(ChipType::DiscoBall) == 1 && coloredChips.size() == 1;
}

bool SwapToMatchAction::PowerupList::IsContainingSingleActivateablePowerup() const {
    // A rocket beside a plain piece gives one power-up and no disco ball, hence true. A lone disco
    // ball is left to the test for a colour.
    return powerupList.size() == 1 && !CountChipType(ChipType::DiscoBall);
}

bool SwapToMatchAction::PowerupList::IsActivatingPowerup() const {
    return IsMixingPowerups() || IsMixingDiscoBallWithColorElement() ||
           IsContainingSingleActivateablePowerup();
}

Chip* SwapToMatchAction::PowerupList::FirstPowerup() const {
    return powerupList.empty() ? nullptr : powerupList.front();
}

ItemColor SwapToMatchAction::PowerupList::MixingColor() const {
    // Unknown stands for a pair without a coloured piece.
    return coloredChips.empty() ? ItemColor::Unknown : coloredChips.front()->itemColor;
}

Chip* SwapToMatchAction::PowerupList::PowerupOfType(ChipType type) const {
    for (Chip* chip : powerupList)
        if (chip->chipType == type) return chip;
    return nullptr;
}

// Null if both are of the given type, which is how LaunchMissiles recognises a pair of missiles.
Chip* SwapToMatchAction::PowerupList::OtherPowerup(ChipType type) const {
    for (Chip* chip : powerupList)
        if (chip->chipType != type) return chip;
    return nullptr;
}

int SwapToMatchAction::PowerupList::CountChipType(ChipType type) const { return CountChipTypes(type, type); }

// Passing the same type twice, as CountChipType does, still counts a piece once.
int SwapToMatchAction::PowerupList::CountChipTypes(ChipType type1, ChipType type2) const {
    return int(std::ranges::count_if(
        powerupList, [&](const Chip* chip) { return chip->chipType == type1 || chip->chipType == type2; }));
}

// ---- the swap

void SwapToMatchAction::Init(Match3Game& on, const SwapActionProperties& properties) {
    game = &on;
    swapProperties = properties;
    // Taken in Init and not in Work, so that the cells are already held while the action waits for
    // its first step.
    slotLock = lockContainer.NewLock({.isSlotGravitySuspended = true,
                                      .isChipGravitySuspended = true,
                                      .isSlotMatchingSuspended = true,
                                      .isDestroySuspended = true});
    slotLock->LockSlots({properties.slot1, properties.slot2});
}

Routine SwapToMatchAction::Work() {
    Slot* slot1 = swapProperties.slot1;
    Slot* slot2 = swapProperties.slot2;
    const SwitchSlotsArguments& arguments = swapProperties.switchSlotsArgument;
    const auto affectorExport = arguments.affectorExport;
    if (affectorExport && affectorExport->HasActions()) { // the preview has prepared it all
        // Let go first, or the lock would still forbid destruction and matching in the two cells
        // when the prepared actions run.
        slotLock->UnlockAll();
        game->OnUserMadeMove();
        affectorExport->ExecuteActions();
        co_return;
    }

    const SwapToMatchActionSettings& settings = game->Settings().swapToMatchActionSettings;
    if (auto* light = slot1->Light()) light->AddLight(settings.slot1LightIntensity);
    if (auto* light = slot2->Light()) light->AddLight(settings.slot2LightIntensity);
    // Read before the exchange. The lists hold pieces and not cells, so they stay valid when the
    // pieces have changed places.
    const PowerupList powerups = PowerupList::Of(*slot1, *slot2);
    if (powerups.IsMixingPowerups()) {
        co_await DoMixPowerups(powerups);
        co_return;
    }

    // If the pieces have been exchanged already, both the exchange here and the way back below are
    // left out.
    if (!arguments.isAlreadySwitched) {
        // On the way out the views move first and the board follows, so the cells keep their old
        // pieces until the animation has ended.
        if (!swapProperties.isInstant) co_await ShowSwap({.switchSlots = true});
        Slot::SwitchChips(slot1, slot2, swapProperties.isInstant);
    }
    // TakeEffect looks for matches and may destroy a power-up's cell, and this lock suspends both.
    slotLock->UnlockAll();
    // TakeEffect stands on the left so that it runs for pieces already switched too; the second
    // test decides just about the way back.
    if (!TakeEffect(powerups) && !arguments.isAlreadySwitched) {
        // UnlockAll has kept the flags, so the same four suspensions hold again. They end with the
        // lock itself.
        slotLock->LockSlots({slot1, slot2});
        // Here the board goes first. ShowSwap without switchSlots sends each piece to the centre
        // of its own cell, which is the right target only once the pieces are back.
        Slot::SwitchChips(slot1, slot2, swapProperties.isInstant);
        if (!swapProperties.isInstant) co_await ShowSwap({});
    }
    // If FirePowerup has passed the bolts on, an empty set is left here and the effect keeps its
    // own.
    if (swapProperties.bolts) RemoveFromGame(*swapProperties.bolts);
}

bool SwapToMatchAction::TakeEffect(const PowerupList& powerups) {
    Slot* slot1 = swapProperties.slot1;
    Slot* slot2 = swapProperties.slot2;
    Matches& matches = game->board.findMatchesOutside.FindAllMatches();
    // The swapped cells go in even without a match, so that a lone power-up is snapped into place
    // too. Doubles are possible and do no harm: two separate matches of three give 2 + 3 + 3 = 8
    // entries for 6 cells.
    allSlotsInMatch = {slot1, slot2};
    bool isMatching = false;
    for (const Slot* slot : {slot1, slot2})
        if (Island* island = matches.GetIsland(slot->position)) {
            isMatching = island->isFromSwap = true;
            const auto& slots = island->AllSlots();
            allSlotsInMatch.insert(allSlotsInMatch.end(), slots.begin(), slots.end());
        }
    // Leaving before OnUserMadeMove keeps a fruitless swap from being reported as a move.
    if (!isMatching && !powerups.IsActivatingPowerup()) return false;

    if (swapProperties.isInstant)
        for (Slot* slot : allSlotsInMatch) SnapIntoPlace(*slot);
    game->OnUserMadeMove();
    const auto swapParams = std::make_shared<SwapParams>(
        SwapParams{slot1->position, slot2->position, swapProperties.switchSlotsArgument.affectorExport});
    // Both can happen in one swap: a rocket trades places with a piece that completes a match, the
    // match is processed, and then the rocket fires.
    if (isMatching) game->ProcessMatches(matches, swapParams);
    FirePowerup(powerups, swapParams);
    return true;
}

Routine SwapToMatchAction::ShowSwap(SwapChipsAction::SwapChipsParams params) {
    // Callers fill in only what differs between the trips; the game and the cells are the same for
    // all.
    params.game = game;
    params.slot1 = swapProperties.slot1;
    params.slot2 = swapProperties.slot2;
    // Kept in a shared pointer so that isAlive can still be read even if the action manager has
    // dropped the finished action.
    const auto swap = std::make_shared<SwapChipsAction>();
    swap->Init(params);
    game->board.actionManager.AddAction(swap);
    while (swap->isAlive) co_await NextFrame{};
    // Not sooner, or they would be dull for a frame before they go back.
    for (const Slot* slot : {params.slot1, params.slot2}) SetBrightness(slot, 1);
}

void SwapToMatchAction::SnapIntoPlace(Slot& slot) const {
    // The offset and the integrator are reset along with the view, so that nothing of an earlier
    // motion remains in the cell.
    slot.offsetPosition = engine::Vec3(0);
    slot.positionIntegrator.SetPosition(engine::Vec3(0));
    slot.positionIntegrator.ResetAcceleration();
    if (auto* view = ViewIn(&slot)) view->SetLocalPosition(slot.LocalPositionOfCenter());
}

void SwapToMatchAction::FirePowerup(const PowerupList& powerups,
                                    const std::shared_ptr<SwapParams>& swapParams) {
    // Pairs of power-ups have left Work before this point, so at most one is here. For a plain
    // match neither branch applies.
    if (powerups.IsMixingDiscoBallWithColorElement()) {
        Chip* discoBall = powerups.PowerupOfType(ChipType::DiscoBall);
        DiscoParams params;
        params.InitWithItemColor(discoBall->lastConnectedSlot, *game, powerups.MixingColor());
        params.originBomb = discoBall;
        params.isInstant = swapProperties.isInstant;
        // The exchange leaves an empty set behind, so the clean-up at the end of Work doesn't
        // touch the bolts in use.
        if (swapProperties.bolts) // they are the effect's from now on, and no longer the input's
            params.bolts = std::make_shared<LightingBolts>(std::exchange(*swapProperties.bolts, {}));
        params.affectorDuration = swapProperties.switchSlotsArgument.affectorDuration;
        Start<DiscoBallDestroyAction>(params);
    } else if (powerups.IsContainingSingleActivateablePowerup()) {
        const auto destroyParams = std::make_shared<SlotDestroyParams>();
        destroyParams->swapParams = swapParams;
        destroyParams->isFromSwap = true;
        // The power-up goes off through the destruction of its cell, with isFromSwap telling that
        // a swap was the cause.
        powerups.FirstPowerup()->lastConnectedSlot->OnDestroySlot(destroyParams);
    }
}

// ---- two power-ups

template <class Action, class... Params>
void SwapToMatchAction::Start(Params&&... params) const {
    // Defined here and not in the header, so it can be instantiated in this file alone.
    game->board.actionManager.Start<Action>(std::forward<Params>(params)...);
}

// The list is taken by value, so the coroutine owns it across its co_await.
Routine SwapToMatchAction::DoMixPowerups(PowerupList powerups) {
    Slot* slot1 = swapProperties.slot1;
    Slot* slot2 = swapProperties.slot2;
    // Asked before the effect starts, since that may change the cells.
    const bool isHavingCarpet = slot1->CanCarpetSpreadFromHere() || slot2->CanCarpetSpreadFromHere();
    const IntVector2 position = slot2->position;
    // They meet in the second cell. On the board they stay where they were.
    if (swapProperties.isInstant) {
        // Both indices exist, because Work comes here only with more than one power-up.
        if (auto* view = powerups.powerupList[0]->View())
            view->SetLocalPosition(slot2->LocalPositionOfCenter());
        if (auto* view = powerups.powerupList[1]->View())
            view->SetLocalPosition(slot1->LocalPositionOfCenter());
    } else {
        // The given positions take precedence over switchSlots. With cells (3,4) and (4,4) both
        // pieces head for (4,4), so the second one stays put.
        co_await ShowSwap({.moveToSpecificPos = true,
                           .positionToMoveSlot1 = position,
                           .positionToMoveSlot2 = position,
                           .switchSlots = true});
    }
    game->particles.CreateParticles(*slot2, PositionType::BombCombine);
    // The effect may begin with these two cells.
    slotLock->UnlockAll();
    FireMix(powerups, isHavingCarpet);
    game->OnUserMadeMove();
}

void SwapToMatchAction::FireMix(const PowerupList& powerups, bool isHavingCarpet) const {
    using enum PowerupCombines::CombineType;
    // Worked out from the cells, which still hold their own pieces on this path. It has to precede
    // the branches, some of which remove them.
    const PowerupCombines::PowerupCombine pair{swapProperties.slot1, swapProperties.slot2};
    switch (pair.GetCombineType()) {
    case DiscoBallSeekingMissle:
    case DiscoBallRocket:
    case DiscoBallBomb: return MultiplyByDiscoBall(powerups, isHavingCarpet);
    // The number serves for rows and columns alike: 1 gives one of each, 3 gives three of each.
    case DoubleRocket: return FireRockets(powerups, 1, isHavingCarpet);
    case RocketBomb: return FireRockets(powerups, 3, isHavingCarpet);
    case DoubleSeekingMissle:
    case RocketSeekingMissle:
    case BombSeekingMissle: return LaunchMissiles(powerups, isHavingCarpet);
    case DoubleBomb: return Explode(powerups, 4, false);
    case DoubleDiscoBall: // the whole board
        // The longer side is enough from any cell: on a board of 9 by 7 the radius is 9, while two
        // cells are at most 8 apart along a side.
        return Explode(powerups, std::max(game->board.size.x, game->board.size.y), isHavingCarpet);
    default: return;
    }
}

// The pieces of one colour become power-ups like the other.
void SwapToMatchAction::MultiplyByDiscoBall(const PowerupList& powerups, bool isHavingCarpet) const {
    // FireMix comes here only with one disco ball and one other power-up, so neither lookup
    // returns null.
    Chip* discoBall = powerups.PowerupOfType(ChipType::DiscoBall);
    DiscoParams params;
    constexpr bool replaceWithBombs = true;
    // The game picks the colour here, whereas a swap with a coloured piece takes that piece's.
    const ItemColor color = game->BestItemColorForDiscoBomb(replaceWithBombs);
    params.InitWithItemColor(discoBall->lastConnectedSlot, *game, color, replaceWithBombs);
    params.otherBomb = powerups.OtherPowerup(ChipType::DiscoBall);
    params.bombType = params.otherBomb->chipType;
    params.originBomb = discoBall;
    params.isHavingCarpet = isHavingCarpet;
    Start<DiscoBallDestroyAction>(params);
}

void SwapToMatchAction::FireRockets(const PowerupList& powerups, int lines, bool isHavingCarpet) const {
    // The two pieces are handed to the action and not removed here, unlike in the missile and
    // explosion mixes. The delay applies to three lines, not to one.
    Start<FlyCrossRocketAction>(
        FlyCrossRocketAction::FlyParams{.game = game,
                                        .originPosition = swapProperties.slot2->position,
                                        .rows = lines,
                                        .columns = lines,
                                        .prelockAll = true,
                                        .useDelayBetweenRowsAndColumns = lines > 1,
                                        .isHavingCarpet = isHavingCarpet,
                                        .bombChips = powerups.powerupList,
                                        .affectorExport = swapProperties.switchSlotsArgument.affectorExport});
}

// Two become three; a single one carries the other power-up.
void SwapToMatchAction::LaunchMissiles(const PowerupList& powerups, bool isHavingCarpet) const {
    for (Chip* chip : powerups.powerupList) chip->RemoveFromGame();
    // With a rocket and a missile this is the rocket, whose type the single missile then carries.
    const Chip* carried = powerups.OtherPowerup(ChipType::SeekingMissle);
    if (!carried)
        return Start<ComboSeekingMissileAction>(
            ComboSeekingMissileAction::Parameters{.rocketsCount = 3,
                                                  .game = game,
                                                  .startSlot = swapProperties.slot2,
                                                  .isHavingCarpet = isHavingCarpet});
    Start<SeekingMissileAction>(SeekingMissileAction::Parameters{.hasOtherChip = true,
                                                                 .otherChipType = carried->chipType,
                                                                 .game = game,
                                                                 .startSlot = swapProperties.slot2,
                                                                 .isHavingCarpet = isHavingCarpet,
                                                                 .doCrossExplosion = true});
}

void SwapToMatchAction::Explode(const PowerupList& powerups, int radius, bool isHavingCarpet) const {
    for (Chip* chip : powerups.powerupList) chip->RemoveFromGame();
    Start<ExplosionAction>(*game,
                           ExplosionAction::ExplosionSettings{.position = swapProperties.slot2->position,
                                                              .radius = radius,
                                                              .isHavingCarpet = isHavingCarpet});
}

// ---- the pieces change places

void SwapChipsAction::Init(const SwapChipsParams& params) {
    chipParams = params;
    // This lock is the action's own and comes on top of the one SwapToMatchAction holds on the
    // same cells during the animation.
    slotLock = lockContainer.NewLock({.isSlotGravitySuspended = true, .isSlotMatchingSuspended = true});
    slotLock->LockSlots({params.slot1, params.slot2});
}

Routine SwapChipsAction::Work() {
    const SwapChipsParams& params = chipParams;
    for (const Slot* slot : {params.slot1, params.slot2})
        SetBrightness(slot, params.game->Settings().swapChipsActionSettings.brightness);
    // The default target is a piece's own cell, which serves the way back. With cells (2,5) and
    // (3,5), switchSlots turns the targets into (3,5) and (2,5).
    IntVector2 to1 = params.slot1->position, to2 = params.slot2->position;
    if (params.moveToSpecificPos) {
        to1 = params.positionToMoveSlot1;
        to2 = params.positionToMoveSlot2;
    } else if (params.switchSlots) {
        std::swap(to1, to2);
    }
    // Both moves are advanced in the same loop, so the pieces cross at the same time.
    EnumeratorsList moves;
    moves.Add(MoveSingle(params.slot1, to1)).Add(MoveSingle(params.slot2, to2, params.scaleDownChip2));
    while (moves.Update()) co_await NextFrame{};

    // Released before the callback, so that it finds the cells free of this lock.
    slotLock->UnlockAll();
    engine::Call(params.onComplete);
}

// It takes its time without a view too.
Routine SwapChipsAction::MoveSingle(Slot* slot, IntVector2 to, bool isShrinking) {
    if (!slot->GetSlotComponent<Chip>()) co_return;
    const SwapChipsActionSettings& settings = chipParams.game->Settings().swapChipsActionSettings;
    // The start is where the piece is seen, not the centre of its cell; on the way back the two
    // differ.
    const auto* startView = ViewIn(slot);
    const engine::Vec3 start = startView ? startView->LocalPosition() : engine::Vec3(0);
    const engine::Vec3 end = chipParams.game->LocalPositionOfCenter(to);
    co_await During(settings.duration, [&](float share) {
        // Looked up anew at each step, since the piece or its view may go while the move is
        // running.
        auto* view = ViewIn(slot);
        if (!view) return;
        // Unclamped, so a curve may overshoot: from 0 to 100, a value of 1.1 gives 110.
        view->SetLocalPosition(engine::LerpUnclamped(start, end, settings.moveCurve.Eval(share)));
        // Shrinking comes on top of the move. A curve value of 0.25 leaves a scale of 0.75.
        if (isShrinking) view->SetLocalScale(engine::Vec3(1 - settings.scaleCurve.Eval(share)));
    });
}

// ---- the nudge

void ShowSwapNotPossibleAction::Init(const SwapChipsParams& params) {
    chipParams = params;
    slotLock = lockContainer.NewLock({.isSlotGravitySuspended = true, .isSlotMatchingSuspended = true});
    // Only the nudged piece's cell is held; the neighbour stays free.
    slotLock->LockSlot(params.slot1);
}

Routine ShowSwapNotPossibleAction::Work() {
    Match3Game& game = *chipParams.game;
    Slot* slot = chipParams.slot1;
    const ShowSwapNotPossibleActionSettings& settings = game.Settings().showSwapNotPossibleActionSettings;
    // The neighbour's cell supplies the direction, and moveDistance how far the piece goes.
    const engine::Vec3 direction = Direction(engine::Vec3(chipParams.positionToMoveSlot1 - slot->position));
    const engine::Vec3 start = slot->LocalPositionOfCenter();
    const engine::Vec3 end = start + direction * settings.moveDistance;

    const Chip* chip = slot->GetSlotComponent<Chip>(); // it may change its cell before the end
    SetBrightness(slot, settings.brightness);
    co_await MoveSingle(start, end, settings.moveCurve);
    // The shake comes at the turning point. Where the target has no slot, it is left out.
    if (chipParams.wobble)
        if (Slot* refusing = game.GetSlot(chipParams.positionToMoveSlot1))
            refusing->Wobble(&game.Settings().chipWobbleSettings);
    // Each leg takes the full duration, so a setting of 0.1 makes 0.2 for both.
    co_await MoveSingle(end, start, settings.moveOutCurve);
    // Restored on the remembered piece, because the cell may hold another by now.
    if (chip && chip->View()) chip->View()->SetBrightness(1);
    slotLock->UnlockAll();
}

Routine ShowSwapNotPossibleAction::MoveSingle(engine::Vec3 from, engine::Vec3 to, engine::Curve curve) {
    const Slot* slot = chipParams.slot1;
    // An empty cell ends the leg at once, without waiting out the duration.
    if (!slot->GetSlotComponent<Chip>()) co_return;
    co_await During(chipParams.game->Settings().showSwapNotPossibleActionSettings.duration, [&](float share) {
        if (auto* view = ViewIn(slot))
            view->SetLocalPosition(engine::LerpUnclamped(from, to, curve.Eval(share)));
    });
}

} // namespace ZVMatch3
