/*
 * Runs one gesture at a time through `mouseParams`, from the press to the finished move. Each
 * frame DoUpdate first advances the displacement or the preview, then lets UpdateSimple handle
 * press, drag and release, and moves the follower last. A drag that starts a swap preview may
 * exchange the two pieces on the board before the move is made, so a gesture that ends without a
 * move has to put them back. EndGesture is the common way out: it frees the locks, clears the
 * preview and resets `mouseParams`. What the preview has prepared must therefore be collected
 * before it is called.
 */
#include "match3/view/input/player_input.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "engine/app.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"

namespace ZVMatch3 {

using engine::Vec2;
using engine::Vec3;

engine::Ref<PlayerInput> AddPlayerInput(Match3Game& game) {
    // On the game's own object: the two go together, and no lock outlives its cells.
    auto player = game.object->Add<PlayerInput>();
    engine::Builder board(*game.boardContainer);
    player->follower = FollowerTemplate.Build(board);
    player->follower->SetActive(false);
    game.input = player;
    return player;
}

void PlayerInput::Init(Match3Game& on) {
    game = &on;
    findMatches.Init(on.board);
    // The lock is created once and reused: gestures add cells to it and take them off, and a
    // second Init keeps it.
    if (!mainLock)
        mainLock = lockContainer.NewLock({.isSlotGravitySuspended = true,
                                          .isChipGravitySuspended = true,
                                          .isChipGeneratorSuspended = true,
                                          .isSlotMatchingSuspended = true,
                                          .isDestroySuspended = true,
                                          .isAvailableForDiscoBombSuspended = true,
                                          .isAvailableForSeekingMissileSuspended = true,
                                          .isAttachGrowingElementSuspended = true});
}

void PlayerInput::Enabled() {
    if (follower) follower->SetActive(false);
}

void PlayerInput::Destroyed() {
    compositeAffector.Clear();
    lockContainer.UnlockAll();
}

void PlayerInput::DoUpdate(float) {
    if (!game || !input || !mainCamera) return;
    const PlayerInputSettings& settings = Settings();
    // A released gesture that waits takes the other branch whatever the mode, so its preview goes
    // on and can reach its end.
    if (!mouseParams.isWaitingForPreview && (settings.enableBouncyMode || settings.inputLineMode)) {
        UpdateDisplace();
    } else {
        UpdateDisplaceIntegration(); // or what trembles would wander off
        if (mouseParams.hasPreview) compositeAffector.Update();
    }
    UpdateSimple();
    UpdateFollower();
}

bool PlayerInput::IsActive() const {
    // A press on a cell that cannot be swapped leaves firstHitSlot empty and does not count as
    // active.
    return mouseParams.isWaitingForPreview || (mouseParams.firstHitSlot && mouseParams.isMouseDown);
}

const PlayerInputSettings& PlayerInput::Settings() const { return game->Settings().playerInputSettings; }

// ---- where

Vec3 PlayerInput::WorldPoint(Vec2 screenPoint) const {
    const float z = game->boardContainer ? game->boardContainer->Position().z : 0;
    // The third coordinate is the distance from the camera: with the board at z 0 and the camera
    // at -10 it is 10. The result is then set onto the board's plane.
    Vec3 point = mainCamera->ScreenToWorld(Vec3(screenPoint, std::abs(z - mainCamera->object->Position().z)));
    point.z = z;
    return point;
}

Vec3 PlayerInput::LocalMatch3Pos(Vec2 screenPoint) const {
    return game->WorldToBoardPosition(WorldPoint(screenPoint));
}

Vec3 PlayerInput::LocalUIPos(Vec2 screenPoint) const {
    const Vec3 point = WorldPoint(screenPoint);
    return Vec3(Vec2(screen ? screen->ToLocal(point) : point), 0);
}

Slot* PlayerInput::GetSlotFromMousePosition(Vec2 screenPoint) const {
    return game->GetSlot(game->ClosestBoardPositionFromLocalPosition(LocalMatch3Pos(screenPoint)));
}

bool PlayerInput::Track::IsUp(const InputHandler& input) const {
    return isMouseDown && !input.IsDown(touchId);
}

// A track that already follows a finger gets no second one. Presses that find no cell are passed
// over, and Press relies on that when it uses the cell without a null check.
const InputHandler::PointerData* PlayerInput::NewPress(const Track& track) const {
    if (track.isMouseDown) return nullptr;
    return input->NewPress([this](Vec2 at) { return GetSlotFromMousePosition(at) != nullptr; });
}

// ---- press

void PlayerInput::UpdateSimple() {
    if (mouseParams.isWaitingForPreview) {
        const bool isHurried = NewPress(mouseParams); // who begins the next move has seen enough of this one
        // The release has already cleared isMouseDown, so a new press is noticed here while the
        // preview waits. OnMouseUp resets the gesture, and the rest of this call can then take up
        // that press.
        if (!compositeAffector.CanFinish(isHurried)) return;
        OnMouseUp();
    }
    const bool isInterrupted = game->IsUserInteractionSuspended() ||
                               (mouseParams.IsUp(*input) && input->IsCanceled(mouseParams.touchId));
    if (isInterrupted) {
        // Once the preview has changed the board there is no way back, so the gesture ends as a
        // move. Otherwise it is dropped; with no gesture running that exchanges nothing, as Undo
        // stops at empty slots.
        if (!compositeAffector.HasChangedBoard()) return Drop();
        return OnMouseUpStart();
    }
    if (const auto* finger = NewPress(mouseParams)) Press(*finger);
    // Also as it is let go: a quick swipe moves in its last moment, or only then.
    if (mouseParams.isMouseDown && mouseParams.firstHitSlot) Drag();
    // A swap preview can ask to end while the finger is still down; the move then does not wait
    // for the release.
    const bool hasEnoughOfIt =
        mouseParams.state == State::SwapActivated && mouseParams.hasPreview && compositeAffector.WantsToEnd();
    if (mouseParams.IsUp(*input) || hasEnoughOfIt) OnMouseUpStart();
}

void PlayerInput::Press(const InputHandler::PointerData& finger) {
    mouseParams.touchId = finger.pointerId;
    mouseParams.isMouseDown = true;
    const Vec2 at = finger.startPosition; // it may have moved on since
    mouseParams.mouseDownPositon = LocalMatch3Pos(at);
    game->particles.CreateParticles(mouseParams.mouseDownPositon, PositionType::ChipTap);
    Slot* slot = GetSlotFromMousePosition(at);
    slot->Wobble(&game->Settings().chipWobbleSettings);
    // The finger is followed even so, but without firstHitSlot it cannot drag, and its release
    // ends in Drop.
    if (slot->IsSlotSwapSuspended()) return;

    mouseParams.firstHitSlot = slot;
    // The piece is remembered itself, as it may stand in another cell when EndGesture resets its
    // looks.
    mouseParams.chip = slot->GetSlotComponent<Chip>();
    if (mouseParams.chip && mouseParams.chip->View()) mouseParams.chip->View()->SetBrightness(chipBrightness);
    mouseParams.mouseDownUIPosition = LocalUIPos(at);
    mainLock->LockSlot(slot);
    TryActivateTap();
}

// Drag calls this again each time, so a cell that becomes ready while it is held is still
// activated. The state check keeps that from happening twice.
void PlayerInput::TryActivateTap() {
    Slot* slot = mouseParams.firstHitSlot;
    if (!slot || mouseParams.slotToSwitchWith || mouseParams.state != State::Touch) return;
    mainLock->UnlockAllAndSaveToTemporaryList();
    const bool canBeTapped = slot->CanBeTappedToActivate() && !slot->IsSlotSwapSuspended();
    // The lock goes back on before the early return, so a cell that cannot be tapped stays held.
    mainLock->LockTemporaryListAndClear();
    if (!canBeTapped) return;
    mouseParams.state = State::TapActivated;
    CompositeAffector::InitArguments arguments{game.Get(), {}};
    arguments.AddSwipedSlot(slot);
    compositeAffector.Init(std::move(arguments));
    mouseParams.hasPreview = true;
    game->Play(SFXType::ChipTap);
}

// ---- drag

void PlayerInput::Drag() {
    TryActivateTap();
    // Once a partner has been chosen, further movement cannot change it.
    if (mouseParams.slotToSwitchWith) return;
    const Vec2 at = input->Position(mouseParams.touchId);
    const Vec2 drag(useUISizeToSwitch ? LocalUIPos(at) - mouseParams.mouseDownUIPosition
                                      : LocalMatch3Pos(at) - mouseParams.mouseDownPositon);
    // The width of a cell counts for both axes: with cells 2 wide and sizeToSwitch 0.5 the finger
    // must go further than 1.
    const float threshold = useUISizeToSwitch ? uiSizeToSwitch : game->slotPhysicalSize.x * sizeToSwitch;
    const float dx = std::abs(drag.x), dy = std::abs(drag.y);
    // An exact diagonal has no main direction and waits for more movement. A drag of zero length
    // also leaves here, before the division by its length.
    if (dx == dy || std::max(dx, dy) <= threshold) return;
    // The longer side divided by the length is the cosine of the angle to the axis. With a limit
    // of 0.85, a drag of (3, 1) gives about 0.95 and passes, while (3, 2) gives about 0.83 and
    // ends the gesture.
    if (std::max(dx, dy) / glm::length(drag) < angleToSwitch) return Cancel();
    const IntVector2 direction =
        dx > dy ? IntVector2{drag.x >= 0 ? 1 : -1, 0} : IntVector2{0, drag.y >= 0 ? 1 : -1};
    const IntVector2 position = mouseParams.firstHitSlot->position + direction;
    TrySwitchSlotsSimple(game->GetSlot(position), position);
}

void PlayerInput::TrySwitchSlotsSimple(Slot* partner, IntVector2 partnerPosition) {
    // Copied first, because Cancel resets `mouseParams` and the position is still needed after it.
    const IntVector2 position = mouseParams.firstHitSlot->position;
    mainLock->UnlockAllAndSaveToTemporaryList();
    compositeAffector.ReleaseLocks();
    const bool isRepeated = partner && partner == mouseParams.lastTestedSlotToSwitchWith;
    const State next = TrySwitchSlotsSimpleInner(partner);
    if (next != State::SwapActivated && !isRepeated)
        game->Play(SFXType::ChipSwap); // not sixty times a second
    switch (next) {
    // StartSwapPreview has locked both cells by now, so the saved list is not put back.
    case State::SwapActivated: break;
    case State::CancelSwap:
        // The gesture is ended first, here and in the next case, so that the board starts its own
        // movement with the gesture's locks already off.
        Cancel();
        game->TryShowSwitchNotPossible(position, partnerPosition);
        break;
    case State::SwapToNothingActivated:
        Cancel();
        game->TrySwitchSlots(position, partnerPosition, false);
        break;
    default:
        // The drag has done nothing, so both sets of locks return and the gesture goes on as
        // before.
        mainLock->LockTemporaryListAndClear();
        compositeAffector.ApplyLocks();
        return;
    }
    DoSwipeParticlesBetweenSlots(position, partnerPosition);
}

// What becomes of the gesture; the same as before while the drag does nothing.
PlayerInput::State PlayerInput::TrySwitchSlotsSimpleInner(Slot* partner) {
    Slot* slot = mouseParams.firstHitSlot;
    const State state = mouseParams.state;
    // A drag held towards the same neighbour comes here each frame, and the answer is kept instead
    // of searching for matches again. Only the last partner is remembered, so going to another one
    // and back tests anew.
    if (partner && partner == mouseParams.lastTestedSlotToSwitchWith) return state;
    mouseParams.lastTestedSlotToSwitchWith = partner;
    // A wall or a blocked cell gives a nudge if a tap preview was showing, and otherwise a swap
    // that leads nowhere.
    if (!partner || partner->IsSlotSwapSuspended() || slot->IsSlotSwipingSuspended() ||
        slot->IsSlotSwipingSuspendedForSlot(partner) || slot->IsSwipeSuspendedTo(*partner))
        return state == State::TapActivated ? State::CancelSwap : State::SwapToNothingActivated;
    if (!slot->GetSlotComponent<Chip>()) return state;

    const auto [island, partnerIsland] = IslandsAfterSwap(slot, partner);
    const auto powerups = SwapToMatchAction::PowerupList::Of(*slot, *partner);
    // A power-up makes the swap worthwhile even when neither cell ends up in a match.
    if (!island && !partnerIsland && powerups.powerupList.empty()) return State::SwapToNothingActivated;
    // A lone disco ball without a coloured piece beside it has no target. Leaving here also keeps
    // StartSwapPreview from taking the front of an empty coloredChips.
    const bool isAimedAtNothing = powerups.powerupList.size() == 1 &&
                                  powerups.CountChipType(ChipType::DiscoBall) &&
                                  powerups.coloredChips.empty();
    if (isAimedAtNothing) return state;
    StartSwapPreview(partner, island, partnerIsland, powerups);
    return State::SwapActivated;
}

// Tries the swap on the real board: exchange, search, exchange back. Both exchanges belong
// together, as the caller goes on to list the power-ups with the pieces in their old places. The
// islands are used in the same drag step, before findMatches searches again.
std::array<const Island*, 2> PlayerInput::IslandsAfterSwap(Slot* slot, Slot* partner) {
    Slot::SwitchChips(slot, partner, false);
    const Matches& matches = findMatches.FindAllMatches();
    Slot::SwitchChips(slot, partner, false);
    return {matches.GetIsland(slot->position), matches.GetIsland(partner->position)};
}

void PlayerInput::StartSwapPreview(Slot* partner, const Island* island, const Island* partnerIsland,
                                   const SwapToMatchAction::PowerupList& powerups) {
    Slot* slot = mouseParams.firstHitSlot;
    mouseParams.slotToSwitchWith = partner;
    mouseParams.state = State::SwapActivated;
    mainLock->LockSlots({slot, partner});
    CompositeAffector::InitArguments arguments{game.Get(), {}};
    if (powerups.IsMixingPowerups()) {
        // The pieces stay where they are and isSlotSwitched stays false, so the exchange is left
        // to the board.
        arguments.AddSwipedSlot(slot).SetMix(partner);
    } else if (const Chip* discoBall = powerups.PowerupOfType(ChipType::DiscoBall)) {
        // Nothing is exchanged here either, but the board is told not to do it. `exchange` stays
        // empty, so a later Undo has nothing to put back.
        mouseParams.isSlotSwitched = true;
        // The ball's own cell is the origin, whichever of the two pieces was dragged.
        auto& swiped = arguments.AddSwipedSlot(discoBall->lastConnectedSlot);
        swiped.isDiscoCombine = true;
        swiped.mixSlot = powerups.coloredChips.front()->lastConnectedSlot;
    } else {
        ExchangePieces(arguments, island, partnerIsland);
    }
    compositeAffector.Init(std::move(arguments));
    mouseParams.hasPreview = true;
    game->Play(SFXType::ChipSwap);
}

void PlayerInput::ExchangePieces(CompositeAffector::InitArguments& arguments, const Island* island,
                                 const Island* partnerIsland) {
    Slot* slot = mouseParams.firstHitSlot;
    Slot* partner = mouseParams.slotToSwitchWith;
    Slot::SwitchChips(slot, partner, true);
    mouseParams.isSlotSwitched = true;
    // The pieces are read after the switch, so each is stored with the cell it stands in now. Undo
    // compares against exactly this.
    mouseParams.exchange = {{slot, partner},
                            {slot->GetSlotComponent<Chip>(), partner->GetSlotComponent<Chip>()}};
    // The positions cross over: the piece now in `to` came from `from`, and its slide starts
    // there.
    const auto add = [&](Slot* to, const Island* match, const Slot* from) {
        auto& swiped = arguments.AddSwipedSlot(to);
        swiped.cameFromPosition = from->position;
        if (match) swiped.SetMatch(*match);
    };
    add(slot, island, partner);
    // If both cells lie in one island, only the first gets the match; otherwise the same cells
    // would be previewed twice.
    add(partner, partnerIsland == island ? nullptr : partnerIsland, slot);
}

// ---- release

void PlayerInput::OnMouseUpStart() {
    mouseParams.isMouseDown = false;
    if (!mouseParams.firstHitSlot) return Drop();
    // Without a preview there is nothing to wait for. A press that led to no swap goes on to
    // OnMouseUp as a tap.
    if (!mouseParams.hasPreview || compositeAffector.CanFinish()) return OnMouseUp();
    mouseParams.isWaitingForPreview = true;
}

// The order matters: the preview hands over its results first, then EndGesture clears it and frees
// the cells, and only then is the board asked for the move. The pressed cell is known to exist
// here, as OnMouseUpStart drops a gesture without one.
void PlayerInput::OnMouseUp() {
    SwitchSlotsArguments arguments;
    arguments.isAlreadySwitched = mouseParams.isSlotSwitched;
    if (mouseParams.hasPreview) compositeAffector.AddToSwitchSlotArguments(arguments);
    Gesture made = EndGesture();
    const bool isTaken =
        made.slotToSwitchWith ? MakeSwap(made, arguments) : MakeTap(*made.firstHitSlot, arguments);
    // A refused move takes over no bolts, so they are removed here.
    if (!isTaken && arguments.bolts) RemoveFromGame(*arguments.bolts);
    arguments.Clear(); // what the move has not taken
}

bool PlayerInput::MakeSwap(Gesture& gesture, SwitchSlotsArguments& arguments) {
    arguments.pos1 = gesture.firstHitSlot->position;
    arguments.pos2 = gesture.slotToSwitchWith->position;
    arguments.instant = true;
    // The preview may have exchanged the pieces already, so a refusal has to put them back.
    if (!game->TrySwitchSlots(arguments)) {
        gesture.exchange.Undo();
        return false;
    }
    if (arguments.affectorExport) arguments.affectorExport->ExecuteOnAfterDestroy();
    return true;
}

bool PlayerInput::MakeTap(const Slot& slot, const SwitchSlotsArguments& arguments) {
    if (slot.IsSlotTouchingSuspended()) return false;
    // A tap is passed on as a swap whose two positions are the same cell.
    game->TapOnSlot(slot.position, std::make_shared<SwapParams>(
                                       SwapParams{slot.position, slot.position, arguments.affectorExport}));
    return true;
}

// Switches back only if both pieces still stand where the preview put them; if either has gone or
// been replaced, both cells are left alone. An empty exchange stops at the first null slot.
void PlayerInput::Exchange::Undo() {
    for (int i = 0; i < 2; i++)
        if (!slots[i] || slots[i]->GetSlotComponent<Chip>() != chips[i]) return;
    Slot::SwitchChips(slots[0], slots[1], true);
}

// EndGesture returns the old gesture by value, so its exchange can still be undone after the
// preview and the locks are gone.
void PlayerInput::Drop() { EndGesture().exchange.Undo(); }

// Needs no Undo, as it is called before a swap preview has exchanged anything. The finger may
// still be down, but it is no longer followed.
void PlayerInput::Cancel() {
    EndGesture();
    ResetDisplace();
    mouseParamsDisplace = {};
}

PlayerInput::Gesture PlayerInput::EndGesture() {
    mainLock->UnlockAll();
    compositeAffector.Clear();
    // Resets the gesture and keeps a copy in one step, so the caller can still read what it was.
    const Gesture ended = std::exchange(mouseParams, {});
    if (ended.chip && ended.chip->View()) {
        ended.chip->View()->SetLocalScale(Vec3(1));
        ended.chip->View()->SetBrightness(1);
    }
    return ended;
}

void PlayerInput::DoSwipeParticlesBetweenSlots(IntVector2 from, IntVector2 to) {
    const IntVector2 way = to - from;
    // The effect is turned from the +x direction, and x is looked at first. From (2, 3) to (2, 4)
    // the way is (0, 1), which gives 90 degrees; a step to the right gives 0.
    const float angle = way.x < 0 ? 180.0f : way.y > 0 ? 90.0f : way.y < 0 ? -90.0f : 0.0f;
    game->particles.CreateParticles(game->LocalPositionOfCenter(from), PositionType::ChipSwipeHorizontal,
                                    engine::AngleAxis(angle, {0, 0, 1}));
}

} // namespace ZVMatch3
