/*
 * Shows a power-up growing and rising at its origin, flies it to the destination cell and has it
 * placed there by a PlacePowerupAction. Init locks the destination, and Work holds that lock
 * through the whole flight and lets go just before the placing. If no view can be made, the timing
 * and the placing stay the same.
 */
#include "match3/board/actions/animate_carry_piece.h"

#include "core/basics/enumerators_list.h"
#include "match3/board/actions/place_powerup_action.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"

namespace ZVMatch3 {

using engine::NextFrame;
using engine::Routine;
using engine::Vec3;

void AnimateCarryPiece::Init(const InitArguments& arguments) {
    initArguments = arguments;
    slotLock = lockContainer.NewLock();
    slotLock->SuspendAll();
    slotLock->LockSlot(arguments.destinationSlot);
}

Routine AnimateCarryPiece::Work() {
    Match3Game& game = *initArguments.game;
    const AnimateCarryPieceSettings& settings = game.Settings().animateCarryPieceSettings;
    const Vec3 origin = game.LocalPositionOfCenter(initArguments.originPosition);
    const Vec3 destination = initArguments.destinationSlot->LocalPositionOfCenter();
    view = game.CreatePieceTypeBehaviour(initArguments.chipType);
    if (view) {
        view->SetActive(true);
        view->SetSortingLayer(settings.sortingLayer);
        view->SetAlpha(1);
        view->SetLocalPosition(origin);
    }

    EnumeratorsList parts;
    parts.Add(Grow()).Add(Move(origin, origin + Vec3(0, settings.distanceWithMagicHat, 0),
                               settings.bombDuration, settings.bombCurve));
    while (parts.Update()) co_await NextFrame{};
    if (view) view->SetSortingLayer(settings.sortingLayerFly);
    // Starts from where the view really is, since a curve that doesn't end at 1 leaves it off the
    // planned height.
    co_await Move(view ? view->LocalPosition() : Vec3(0), destination, settings.travelDuration,
                  settings.travelCurve);

    // Start runs the new action's first update inside the call, so this lock has to be gone by
    // then.
    slotLock->UnlockAll();
    game.board.actionManager.Start<PlacePowerupAction>(
        PlacePowerupAction::Parameters{.game = &game,
                                       .powerup = initArguments.chipType,
                                       .slotWhereToPlacePowerup = initArguments.destinationSlot,
                                       .internalAnimation = true});
    game.Play(SFXType::CreatePowerup);
    // Until its light covers the place: the placed one only fades in.
    co_await Wait(0.12f);
    if (view) view->ForceRemoveFromGame();
}

// Both take their time without a view too.
Routine AnimateCarryPiece::Grow() {
    const AnimateCarryPieceSettings& settings = initArguments.game->Settings().animateCarryPieceSettings;
    co_await Wait(settings.scaleUpDuration, [&](float share) {
        const float grown = settings.scaleUpCurve.Eval(share);
        const float scale = engine::LerpUnclamped(settings.startScale, settings.scaleUpScale, grown);
        if (view) view->SetLocalScale({scale, scale, 1});
    });
}

// Taken by value because the routine goes on after the call's temporaries, such as `origin +
// Vec3(...)`, are gone.
Routine AnimateCarryPiece::Move(Vec3 from, Vec3 to, float duration, engine::Curve curve) {
    co_await Wait(duration, [&](float share) {
        if (view) view->SetLocalPosition(engine::LerpUnclamped(from, to, curve.Eval(share)));
    });
}

} // namespace ZVMatch3
