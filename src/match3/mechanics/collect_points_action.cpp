/*
 * Turns destruction on the board into points that pop up as text and join the score. Each static
 * operation filters one kind of destruction (a matched island, a single chip, a cell, a blocker),
 * works out the amount and place, and starts an action on the board's action manager. Init then
 * stores the arguments and Work plays the text. The operations for chips, cells and blockers share
 * scoreAdded of the destroy params, so a later one can tell that points were already given.
 */
#include "match3/mechanics/collect_points_action.h"

#include <algorithm>

#include "match3/board/actions/destroy_actions.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"

namespace ZVMatch3 {

using engine::Routine;
using engine::Vec3;

namespace {

const CollectPointsActionSettings& Settings() {
    return Match3Settings::Instance().collectPointsActionSettings;
}

void Start(const CollectPointsAction::InitArguments& arguments) {
    arguments.game->board.actionManager.Start<CollectPointsAction>(arguments);
}

} // namespace

// The amount grows by one full desiredCount with each match, up to six times. With desiredCount 10
// the third match gives matchesCount 2 and count 30; the sixth and all later ones give 60. A move
// without matches counts like the first.
void CollectPointsAction::InitArguments::SetCount(int desiredCount, int numMatches) {
    matchesCount = std::clamp(numMatches - 1, 0, 5);
    count = desiredCount * (matchesCount + 1);
}

// ---- what brings how many

void CollectPointsAction::OnIslandDestroy(const DestroyIslandArguments& arguments) {
    Match3Game& game = *arguments.game;
    const std::vector<Slot*>& slots = arguments.allSlots;
    if (!Settings().enabled || slots.empty()) return;

    InitArguments points{.game = &game};
    std::vector<const Slot*> slotsWithGoals;
    Vec3 sum(0);
    for (Slot* slot : slots) {
        sum += slot->LocalPositionOfCenter();
        if (game.goals.FreshActionScoreForDestroyingSlot(slot).goalsCount > 0) slotsWithGoals.push_back(slot);
        // The last chip found decides the colour; without chips it stays Unknown.
        if (const Chip* chip = slot->GetSlotComponent<Chip>()) points.itemColor = chip->itemColor;
    }
    // Goal cells come before the island as a whole. An island of four with two goal cells brings
    // two texts with the plain count, without the match factor, and nothing for the other two
    // cells.
    if (!slotsWithGoals.empty()) {
        points.count = Settings().count;
        for (const Slot* slot : slotsWithGoals) {
            points.localPosition = slot->LocalPositionOfCenter();
            Start(points);
        }
        return;
    }
    const Slot* powerupSlot = arguments.slotWherePowerupIsCreated;
    if (powerupSlot && !Settings().enableForPowerupCreate) return;
    const int slotsCount = int(slots.size());
    // A new powerup pays per cell and then per match: powerupCount 10, four cells and the second
    // match give 10 * 4 * 2 = 80. A plain match pays the same for any size. Its text stands at the
    // mean of the cell centres, and the check for empty slots above keeps that division from being
    // by zero.
    points.SetCount(powerupSlot ? Settings().powerupCount * slotsCount : Settings().count,
                    game.board.CurrentMoveMatches());
    points.localPosition = powerupSlot ? powerupSlot->LocalPositionOfCenter() : sum / float(slotsCount);
    Start(points);
}

// Works from the last cell the chip was in, and a chip that never had one brings nothing. Unlike
// OnBlockerDestroy it needs destroyParams to be set.
void CollectPointsAction::OnChipDestroy(Chip& chip, const SharedDestroyParams& destroyParams) {
    Slot* slot = chip.lastConnectedSlot;
    if (!slot || !Settings().enabled || chip.IsPickupElement()) return;
    // Matches count as a whole.
    if (chip.chipType == ChipType::Chip && !destroyParams->isHitByBomb) return;
    if (chip.IsPowerup() && destroyParams->IsFromSwapOrTap() && !Settings().enableForPowerupBlow) return;
    const bool isForGoal = chip.IsPartOfActiveGoal();
    if (isForGoal && !Settings().enableForGoals) return;

    Match3Game& game = slot->game;
    const ActionScore score = game.goals.FreshActionScoreForDestroyingSlot(slot);
    const bool hitsGoal = isForGoal || score.goalsCount > 0;
    // Past this line the chip has hit a goal, lost a blocker or is a powerup; any other chip ends
    // here.
    if (!hitsGoal && destroyParams->chipBlockersDestroyed <= 0 && !chip.IsPowerup()) return;
    InitArguments points{.count = Settings().count,
                         .localPosition = slot->LocalPositionOfCenter(),
                         .game = &game,
                         .itemColor = chip.itemColor};
    // The match factor is for a powerup that hit neither goal nor obstacle. In the other cases the
    // plain count stands and matchesCount stays 0, which also keeps the text at its smaller size.
    if (chip.IsPowerup() && !hitsGoal && score.obstaclesDestroyed <= 0)
        points.SetCount(Settings().powerupCount, game.board.CurrentMoveMatches());
    Start(points);
    // Makes OnSlotDestroy and OnBlockerDestroy pass over the same destruction. This operation does
    // not look at it, so several chips that share the params can each bring points.
    destroyParams->scoreAdded++;
}

void CollectPointsAction::OnSlotDestroy(Slot& slot, const SharedDestroyParams& destroyParams) {
    // The cell pays just when a chip blocker broke while no chip was destroyed and no points were
    // given yet, so one hit is not paid twice.
    if (!Settings().enabled || destroyParams->scoreAdded > 0 || destroyParams->chipsDestroyed > 0 ||
        destroyParams->chipBlockersDestroyed == 0)
        return;
    Start({.count = Settings().count, .localPosition = slot.LocalPositionOfCenter(), .game = &slot.game});
    destroyParams->scoreAdded++;
}

void CollectPointsAction::OnBlockerDestroy(Slot* slot, const SharedDestroyParams& destroyParams) {
    if (!slot || !destroyParams || !Settings().enabled || destroyParams->scoreAdded > 0) return;
    Start({.count = Settings().blockerCount,
           .localPosition = slot->LocalPositionOfCenter(),
           .game = &slot->game,
           .isBlocker = true,
           .itemColor = ItemColor::Uncolored});
    destroyParams->scoreAdded++;
}

// ---- the points

void CollectPointsAction::Init(const InitArguments& arguments) { initArguments = arguments; }

Routine CollectPointsAction::Work() {
    const CollectPointsActionSettings& settings = Settings();
    const InitArguments& points = initArguments;
    const engine::Ref<TransformView> view = points.game->CreatePointsDisplay();
    if (view) {
        view->SetLocalPosition(points.localPosition);
        view->SetText(std::to_string(points.count));
        view->SetColor(settings.GetColor(points.itemColor));
        view->SetActive(true);
    }
    // The board waits for it. So it takes its time unseen too, and the game goes the same way; but then its
    // points don't count.
    const bool isSeen = bool(view);

    const float combo = Share(float(points.matchesCount), float(settings.maxMatches));
    // A blocker's text has one fixed size. Others end between scaleTo and scaleToEnd, the further
    // along the more matches the move had.
    const float endScale = points.isBlocker
                               ? settings.scaleToBlocker
                               : engine::LerpUnclamped(settings.scaleTo, settings.scaleToEnd, combo);
    co_await During(settings.appearDuration, [&](float share) {
        if (!view) return;
        view->SetLocalScale(
            Vec3(engine::LerpUnclamped(settings.scaleFrom, endScale, settings.scaleCurve.Eval(share))));
        view->SetAlpha(engine::Lerp(settings.fadeFrom, settings.fadeTo, share));
    });
    // Counted between the two phases, so the score rises when the text has fully appeared and not
    // when it has gone.
    if (isSeen) points.game->OnScoreAdded(points.count);

    co_await During(settings.travelDuration, [&](float share) {
        if (!view) return;
        view->SetLocalPosition(points.localPosition + settings.travelOffset * share);
        // Starts from fadeTo, where the first phase left the alpha, so that the two phases join.
        view->SetAlpha(
            engine::Lerp(settings.fadeTo, settings.finalAlpha, settings.travelFadeCurve.Eval(share)));
    });
    if (view) view->ForceRemoveFromGame();
}

} // namespace ZVMatch3
