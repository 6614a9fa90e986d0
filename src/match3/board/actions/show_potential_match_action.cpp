/*
 * Shows a hint by pulsing the pieces of a move, nudging the one to be moved and drawing a border
 * round the cells. Init turns one of four kinds of hint into the same three lists: pulsing pieces,
 * cells to be swapped and border cells. Each update first checks those lists against the board,
 * then advances two independent clocks, Nudge for the offset and Flash for scale and brightness.
 * Whatever ends the hint goes through Stop and Clear, which undo the changes made to the views.
 */
#include "match3/board/actions/show_potential_match_action.h"

#include <algorithm>
#include <array>

#include "core/basics/frame_time.h"
#include "core/basics/zv_math.h"
#include "engine/log.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"

namespace ZVMatch3 {

using engine::Vec3;

// ---- which pieces

void ShowPotentialMatchAction::Init(const InitParams& params) {
    // Has to come before initParams is replaced, because it restores the former pieces through the
    // former game. On the first call there are no pieces and no renderer, so the null game is not
    // touched.
    Clear();
    initParams = params;
    listSlotsProvider.Init(*params.game);
    // The first kind present wins and the rest are ignored.
    if (params.tutorialMatch)
        ShowTutorialMatch(*params.tutorialMatch);
    else if (params.powerupCombine)
        ShowPowerups(params.powerupCombine->powerupSlot, params.powerupCombine->exchangeSlot);
    else if (params.powerupActivation)
        ShowPowerups(params.powerupActivation->powerupSlot, params.powerupActivation->exchangeSlot);
    else if (params.potentialMatch)
        ShowMove(*params.potentialMatch);
    // The lists that these point into will be filled again.
    initParams.powerupCombine = nullptr;
    initParams.powerupActivation = nullptr;
    initParams.potentialMatch = nullptr;

    if (params.game->slotsRendererPool) borderRenderer = params.game->slotsRendererPool->Next();
    // The border cells must all have been collected by now, as the provider is handed over here.
    if (borderRenderer) borderRenderer->ShowBorder(listSlotsProvider);
    Reset();
}

void ShowPotentialMatchAction::ShowTutorialMatch(const LevelDefinition::TutorialMatch& match) {
    for (IntVector2 position : match.matchingSlots) {
        const Slot* slot = initParams.game->GetSlot(position);
        if (!slot) {
            engine::LogError("(SHOULD NOT HAPPEN!) GETTING EMPTY SLOT FOR SAME COLOR");
            continue;
        }
        if (slot->Components().empty()) // an obstacle is lit too, and lies still
            engine::LogError("(SHOULD NOT HAPPEN!) GETTING EMPTY CHIP FOR SAME COLOR");
        AddPulsing(position);
        AddBorder(position);
    }
    AddBorder(match.exchangeSlot);
    AddBorder(match.slotToSwipe);
    // This piece may already be in the list as a still one; AddPulsing then gives the existing
    // entry its direction.
    AddPulsing(match.slotToSwipe, Direction(Vec3(match.exchangeSlot - match.slotToSwipe)));
    AddSwipe(match.slotToSwipe);
    AddSwipe(match.exchangeSlot);
}

// One power-up to be tapped, or two pieces of which at least one is.
void ShowPotentialMatchAction::ShowPowerups(Slot* powerupSlot, Slot* exchangeSlot) {
    for (const Slot* slot : {powerupSlot, exchangeSlot}) {
        if (!slot || !slot->GetSlotComponent<Chip>()) continue;
        // Only the first piece nudges, towards the second. With no second cell this is a tap, and
        // the piece just pulses.
        const bool isMoving = slot == powerupSlot && exchangeSlot;
        AddPulsing(slot->position,
                   isMoving ? Direction(Vec3(exchangeSlot->position - slot->position)) : Vec3(0));
        AddSwipe(slot->position);
        AddBorder(slot->position);
    }
}

void ShowPotentialMatchAction::ShowMove(const CompoundSlotsSet& move) {
    const IntVector2 from = move.swipeSlot.position, to = move.PositionOfSlotMissingForMatch();
    // A piece can belong to several sets of the same move; the Add methods keep it from being
    // listed twice.
    for (const SlotsSet* slotsSet : move.slotsSets)
        for (const RepresentationSlot& slot : slotsSet->sameColorSlots) {
            AddPulsing(slot.position);
            AddBorder(slot.position);
        }
    AddBorder(to);
    AddBorder(from);
    AddPulsing(from, Direction(Vec3(to - from)));
    AddSwipe(from);
    AddSwipe(to);
}

// Each once; nothing where there is no piece.
void ShowPotentialMatchAction::AddPulsing(IntVector2 position, Vec3 moveDirection) {
    Slot* slot = initParams.game->GetSlot(position);
    Chip* chip = slot ? slot->GetSlotComponent<Chip>() : nullptr;
    if (!chip) return;
    auto pair = std::ranges::find(matchingSlots, slot, &SlotChipPair::slot);
    // insert may move the storage, so the iterator it returns replaces the old one before it is
    // used below.
    if (pair == matchingSlots.end()) pair = matchingSlots.insert(pair, {slot, chip});
    // Added rather than assigned, so it does not matter whether the still or the moving mention
    // comes first. Naming the same direction twice would double the nudge.
    pair->moveDirection += moveDirection;
}

void ShowPotentialMatchAction::AddSwipe(IntVector2 position) {
    Slot* slot = initParams.game->GetSlot(position);
    // A missing cell is recorded as null on purpose of the check: canSwap rejects it, which makes
    // the whole hint invalid. An existing cell without a chip is acceptable.
    swipeSlots.push_back({slot, slot ? slot->GetSlotComponent<Chip>() : nullptr});
}

void ShowPotentialMatchAction::AddBorder(IntVector2 position) {
    if (!listSlotsProvider.ContainsPosition(position)) listSlotsProvider.AddSlot({position, true});
}

// ---- how long

bool ShowPotentialMatchAction::IsMatchStillValid() const {
    const Match3Game& game = *initParams.game;
    const Match3Board& board = game.board;
    // The counters are compared with the values passed to Init, so a move made since then shows up
    // even if the board has settled again.
    const bool hasBoardMoved =
        board.userMovesCount > initParams.userMoveWhenShow ||
        board.moveCountWhenConveyorTookAction > initParams.movesCountWhenConveyorTookAction ||
        game.IsConveyorMoving() || !game.IsBoardFullySettled();
    // An endless hint outlives changes on the board, but not the end of the game, and its pieces
    // are still checked below.
    if (board.isGameEnded || (hasBoardMoved && !initParams.stayInfiniteTime)) return false;
    const auto isHeld = [](const Slot* slot) {
        return slot->IsSlotMatchingSuspended() || slot->IsLockedForDiscoBomb();
    };
    const auto canMatch = [&](const SlotChipPair& pair) {
        return pair.chip->slot == pair.slot && !pair.chip->isRemovedFromGame && !isHeld(pair.slot);
    };
    // Stricter than canMatch, since these cells must also be free to swap and not held against
    // gravity.
    const auto canSwap = [&](const SlotChipPair& pair) {
        return pair.slot && (!pair.chip || pair.chip->slot == pair.slot) && !isHeld(pair.slot) &&
               !pair.slot->IsSlotGravitySuspended() && !pair.slot->IsSlotSwapSuspended();
    };
    return std::ranges::all_of(matchingSlots, canMatch) && std::ranges::all_of(swipeSlots, canSwap);
}

void ShowPotentialMatchAction::OnUpdate(float deltaTime) {
    // With dontStopWhenInvalid the pieces are not checked at all, so whoever started the hint has
    // to stop it.
    if (!initParams.dontStopWhenInvalid && !IsMatchStillValid()) {
        Stop();
        return;
    }
    Nudge(deltaTime);
    if (Flash(deltaTime)) return;
    // Set only when the flashes are used up, not when the hint is cut short by a change on the
    // board.
    timeWhenRanOut = initParams.game->board.currentTime;
    Stop();
}

void ShowPotentialMatchAction::Stop() {
    // A second call returns here, so it cannot reset views that something else has since taken
    // over.
    if (!isAlive) return;
    isAlive = false;
    Clear();
}

// Puts the pieces back too.
void ShowPotentialMatchAction::Clear() {
    // The views are restored before the list is emptied, as the list is the only record of which
    // were changed.
    for (const SlotChipPair& pair : matchingSlots)
        if (auto* view = pair.chip->View()) {
            view->SetShowMatchActionLocalScale(Vec3(1));
            view->SetLocalPotentialMatchOffsetPosition(Vec3(0));
            // Else it is another's: a pressed piece shines.
            if (initParams.game->Settings().showPotentialMatchesSettings.useBrightness)
                view->SetBrightness(1);
        }
    matchingSlots.clear();
    swipeSlots.clear();
    listSlotsProvider.Clear();
    if (borderRenderer && initParams.game->slotsRendererPool)
        initParams.game->slotsRendererPool->ReturnRenderer(borderRenderer);
    borderRenderer = {};
    phase = Phase::Grow;
    phaseTime = nudgeTime = nudgeRest = 0;
    flashes = 0;
}

// ---- the movement

bool ShowPotentialMatchAction::Flash(float deltaTime) {
    const ShowPotentialMatchActionSettings& settings =
        initParams.game->Settings().showPotentialMatchesSettings;
    // Indexed by Phase, so the order here must match the enum.
    const std::array durations{settings.duration, settings.stayBigDuration, settings.scaleDownDuration,
                               settings.waitBetweenFlashes}; // by phase
    // The time is tested before it grows, and the excess is dropped. With a duration of 0.25 and
    // steps of 0.1 it reaches 0.3, and the next update starts the new phase at 0.1.
    if (phaseTime > durations[size_t(phase)]) {
        phaseTime = 0;
        if (phase == Phase::Pause) {
            flashes++;
            // Counted at the end of a pause: with maxFlashes at 2, counts 1 and 2 go on and 3 ends
            // the hint.
            if (flashes > settings.maxFlashes && !initParams.stayInfiniteTime) return false;
            phase = Phase::Grow;
        } else {
            // Relies on the enum's order, with Pause last.
            phase = static_cast<Phase>(int(phase) + 1);
        }
    }
    phaseTime += deltaTime;
    ShowFlash();
    return true;
}

void ShowPotentialMatchAction::ShowFlash() const {
    // Nothing is written in these phases, so the pieces keep the scale last set.
    if (phase == Phase::StayBig || phase == Phase::Pause) return;
    const ShowPotentialMatchActionSettings& settings =
        initParams.game->Settings().showPotentialMatchesSettings;
    const float grown =
        phase == Phase::Grow
            ? settings.scaleAnimation.Eval(Share(phaseTime, settings.duration))
            : 1 - settings.scaleDownAnimation.Eval(Share(phaseTime, settings.scaleDownDuration));
    // With maxScale 1.2, a grown value of 0.5 gives 1.1, and 0 gives the normal size.
    const float scale = 1 + (settings.maxScale - 1) * grown;
    const float brightness =
        1 + (settings.brightnessMax - 1) * settings.brightnessCurve.Eval(Share(phaseTime, settings.duration));
    for (const SlotChipPair& pair : matchingSlots) {
        auto* view = pair.chip->View();
        if (!view) continue;
        // A piece whose cell is held against gravity is shown at normal size and brightness while
        // the others go on.
        const bool isHeld = pair.slot->IsSlotGravitySuspended();
        view->SetShowMatchActionLocalScale(isHeld ? Vec3(1) : Vec3(scale, scale, 1));
        if (settings.useBrightness && phase == Phase::Grow) view->SetBrightness(isHeld ? 1 : brightness);
    }
}

// There and back, again and again.
void ShowPotentialMatchAction::Nudge(float deltaTime) {
    const ShowPotentialMatchActionSettings& settings =
        initParams.game->Settings().showPotentialMatchesSettings;
    const float oneWay = settings.moveDuration;
    // One trip lasts twice moveDuration, so 0.5 means a second. After it the pieces stay put until
    // the rest exceeds moveDelay; a delay of 0 starts the next trip at once.
    if (nudgeTime > 2 * oneWay) {
        if (settings.moveDelay > 0 && nudgeRest <= settings.moveDelay) {
            nudgeRest += deltaTime;
            return;
        }
        nudgeTime = nudgeRest = 0;
    }
    nudgeTime += deltaTime;
    const float way = ThereAndBack(nudgeTime, oneWay);
    const float offset = settings.moveCurve.Eval(way) * settings.moveDistance;
    // Pieces that only pulse have a zero direction, so their offset stays zero.
    for (const SlotChipPair& pair : matchingSlots)
        if (auto* view = pair.chip->View())
            view->SetLocalPotentialMatchOffsetPosition(pair.moveDirection * offset);
}

} // namespace ZVMatch3
