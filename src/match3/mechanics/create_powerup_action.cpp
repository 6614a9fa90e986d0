/*
 * Draws a group of chips together into one cell and puts a powerup there. AddChip has to be called
 * for each chip before Init, because Init takes them out of their cells and sets the locks. Work
 * then runs one MoveChip for each chip side by side with CreatePowerup. A chip that arrives goes
 * through HandOver, which removes it or sends it on to its goal. Two locks with different
 * lifetimes keep the emptied cells and the powerup's cell steady meanwhile.
 */
#include "match3/mechanics/create_powerup_action.h"

#include "core/basics/enumerators_list.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/interfaces/board_listeners.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/collect_goal_action.h"
#include "match3/mechanics/light_slot_component.h"

namespace ZVMatch3 {

using engine::NextFrame;
using engine::Routine;
using engine::Vec3;

// The chip is kept by pointer and must live until HandOver. The bolt may be none.
void CreatePowerupAction::AddChip(Chip& chip, engine::Ref<LightingBolt> bolt) {
    chipsToMove.push_back({&chip, bolt});
}

void CreatePowerupAction::Init(const CreateParams& params) {
    createParams = params;
    Match3Game& game = *params.game;
    const CreatePowerupActionSettings& settings = game.Settings().createPowerupActionSettings;
    // This one keeps the emptied cells from refilling for a short while. The next is stricter and
    // longer, and holds just the cell of the powerup. If that cell is also one of the emptied ones
    // it has both, and gravity stays off there until the second is gone.
    slotLock = lockContainer.NewLock({.isSlotGravitySuspended = true, .isChipGeneratorSuspended = true});
    powerupCreateLock = lockContainer.NewLock({.isSlotGravitySuspended = true,
                                               .isSlotMatchingSuspended = true,
                                               .isSlotSwipeSuspended = true,
                                               .isDestroySuspended = true,
                                               .isAttachGrowingElementSuspended = true});
    for (const ChipToMoveDescriptor& each : chipsToMove) {
        Chip& chip = *each.chip;
        chip.RemoveFromSlot();
        // The chip has left its cell but still knows it; MoveChip and HandOver rely on that as
        // well.
        slots.push_back(chip.lastConnectedSlot);
        if (auto* light = chip.lastConnectedSlot->Light())
            light->AddLightWithDuration(settings.lightIntensity, settings.lightDuration);
        if (settings.useParticles)
            game.particles.CreateParticles(chip, PositionType::OnDestroyChip, chip.chipType, chip.itemColor);
    }
    slotLock->LockSlots(slots);
    powerupCreateLock->LockSlot(game.GetSlot(params.positionWherePowerupWillBeCreated));
    game.Play(SFXType::CreatePowerup);
}

Routine CreatePowerupAction::Work() {
    const Match3Game& game = *createParams.game;
    const float holdDuration = game.Settings().createPowerupActionSettings.holdGravityDuration;
    EnumeratorsList all;
    for (size_t i = 0; i < chipsToMove.size(); i++) all.Add(MoveChip(chipsToMove[i], int(i)));
    all.Add(CreatePowerup());

    float held = 0; // the cells refill while pieces still fly
    for (; all.Update(); co_await NextFrame{}) {
        held += game.FrameTime();
        // Strictly more than the hold time: with 0.2 seconds and frames of 0.1, the cells open in
        // the third frame. From then on the call repeats without effect.
        if (held > holdDuration) slotLock->UnlockAll();
    }
    // If all routines finish early, the rest of the hold time is waited out here. The unlock after
    // it also covers the case where the time came out exactly equal and neither loop opened the
    // cells.
    for (; held < holdDuration; co_await NextFrame{}) held += game.FrameTime();
    slotLock->UnlockAll();
    powerupCreateLock->UnlockAll();
}

Routine CreatePowerupAction::MoveChip(ChipToMoveDescriptor descriptor, int index) {
    const Match3Game& game = *createParams.game;
    Chip& chip = *descriptor.chip;
    const CreatePowerupActionSettings& settings = game.Settings().createPowerupActionSettings;
    // Starts where the view is now, which need not be the centre of the cell, so that the chip
    // does not jump in the first frame.
    const Vec3 start =
        chip.View() ? chip.View()->LocalPosition() : chip.lastConnectedSlot->LocalPositionOfCenter();
    const Vec3 end = game.LocalPositionOfCenter(createParams.positionWherePowerupWillBeCreated);
    co_await During(settings.durationForChip, [&](float share) {
        const float progress = settings.positionCurve.Eval(share);
        const Vec3 position = engine::LerpUnclamped(start, end, progress);
        if (auto* view = chip.View()) {
            view->SetLocalPosition(position);
            const float scale = engine::Lerp(settings.chipStartScale, settings.chipEndScale, progress);
            view->SetLocalScale({scale, scale, 1});
            view->SetAlpha(engine::Lerp(settings.chipStartAlpha, settings.chipEndAlpha, progress));
        }
        // The end of the bolt follows the chip, and the bolt goes before the chip is handed over.
        if (descriptor.bolt) descriptor.bolt->SetEndPosition(position);
    });
    if (descriptor.bolt) descriptor.bolt->RemoveFromGame();
    HandOver(chip, index);
}

void CreatePowerupAction::HandOver(Chip& chip, int index) const {
    Match3Game& game = *createParams.game;
    const CreatePowerupActionSettings& settings = game.Settings().createPowerupActionSettings;
    Slot* from = chip.lastConnectedSlot;
    GoalBase* goal = chip.GoalOfFlowerOrPiece();
    // A chip that no goal wants is finished here. For the others a CollectGoalAction takes over.
    if (!goal) return chip.RemoveFromGame();
    CollectGoalAction::CollectGoalParams params{
        .goal = goal, .game = &game, .chipSlot = from, .skipScale = settings.skipScale, .smallScale = true};
    if (chip.chipType == ChipType::Chip && chip.isFeatherShown) { // a feather flies in its place
        game.particles.CreateParticles(from->LocalPositionOfCenter(), PositionType::OnDestroyChip,
                                       chip.chipType, chip.itemColor);
        params.moveTransform = game.CreateChipFeather(*from, chip.itemColor);
        // The chip is left out of the params, since the feather flies for it. That is why it can
        // be removed right here, while below it is passed on and must stay.
        game.board.actionManager.Start<CollectGoalAction>(params);
        return chip.RemoveFromGame();
    }
    params.chip = &chip;
    // Spreads the chips out in the order they were added: with a goalDelay of 0.05 the chip with
    // index 3 sets off after 0.15 seconds.
    params.delay = settings.goalDelay * float(index);
    game.board.actionManager.Start<CollectGoalAction>(params);
}

void CreatePowerupAction::LightAround(IntVector2 centre) const {
    Match3Game& game = *createParams.game;
    const CreatePowerupActionSettings& settings = game.Settings().createPowerupActionSettings;
    for (const Slot* slot : game.GetArea(centre, settings.lightRadius))
        if (auto* light = slot->Light()) light->AddLight(settings.powerupLigtIntensity);
}

Routine CreatePowerupAction::CreatePowerup() {
    Match3Game& game = *createParams.game;
    const IntVector2 position = createParams.positionWherePowerupWillBeCreated;
    Slot& slot = *game.GetSlot(position);
    const CreatePowerupActionSettings& settings = game.Settings().createPowerupActionSettings;
    game.particles.CreateParticles(slot, PositionType::BombCreate);
    game.particles.CreateParticles(slot, PositionType::PlacePowerupParticles);
    co_await During(settings.delayForPowerup);

    // The delay is over and the cell has to be free for the powerup, so a chip still in it goes
    // first.
    if (Chip* replaced = slot.GetSlotComponent<Chip>()) replaced->RemoveFromGame();
    Chip* powerup = game.CreatePowerupInSlot(slot, createParams.powerupToCreate);
    powerup->carriesCoins = createParams.addCoins;
    LightAround(position);
    // Told once the powerup is in its cell, before it has grown to full size.
    engine::Call(BoardListeners::Instance().powerupCreated, powerup->chipType);

    co_await During(settings.durationForPowerup, [&](float share) {
        // Asked for anew in each frame, as the powerup may be without a view; the time runs on
        // regardless.
        auto* view = powerup->View();
        if (!view) return;
        const float progress = settings.powerupCurve.Eval(share);
        const float scale = engine::LerpUnclamped(settings.startScale, 1.0f, progress);
        view->SetLocalScale({scale, scale, 1});
        view->SetAlpha(engine::Lerp(settings.startAlpha, 1.0f, progress));
    });
    // The cell stays closed to swipes, matches and destruction a little longer than the powerup
    // takes to appear. Chips may still be on their way when it opens.
    co_await During(settings.additionalKeepLock);
    powerupCreateLock->UnlockAll();
}

} // namespace ZVMatch3
