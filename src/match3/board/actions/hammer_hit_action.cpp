#include "match3/board/actions/hammer_hit_action.h"

#include "match3/board/game/match3_game.h"
#include "match3/mechanics/rocket_actions.h"
#include "services/reports/service_reports.h"

namespace ZVMatch3 {

using engine::NextFrame;

void HammerHitAction::OnUpdate(float) {
    if (!animationAction) animationAction = DoAnimation();
    animationAction.Step();
}

engine::Routine HammerHitAction::DoAnimation() {
    Match3Game& game = *initArguments.game;
    game.Play(SFXType::HammerStart);
    game.board.powerupAnimationsInProgress++;
    auto view = game.CreateHammerAnimationBehaviour();
    if (view) {
        view->Init(initArguments.completeArguments.initArguments.powerup->Type());
        view->SetLocalPosition(initArguments.completeArguments.targetSlot->LocalPositionOfCenter());
    }
    while (view && view->AnimationTime() < view->TimeWhenHammerHit() && view->AnimationNormalizedTime() < 1)
        co_await NextFrame{};
    ActivatePowerup();
    game.board.powerupAnimationsInProgress--;
    while (view && view->AnimationNormalizedTime() < 1) co_await NextFrame{};
    if (view) view->RemoveFromGame();
    isAlive = false;
}

void HammerHitAction::ActivatePowerup() {
    Match3Game& game = *initArguments.game;
    Slot& target = *initArguments.completeArguments.targetSlot;
    const PowerupType type = initArguments.completeArguments.initArguments.powerup->Type();
    game::ServiceReports::Get().Event("click_use_hammer", {{"status", "true"}});

    if (type == PowerupType::PowerHammer) {
        game.board.actionManager.Start<FlyCrossRocketAction>(FlyCrossRocketAction::FlyParams{
            .game = &game, .originPosition = target.position, .prelockAll = true});
        game.particles.CreateParticles(target, PositionType::OnHammerPowerHit);
        game.Play(SFXType::PowerHammerHit);
        game.Play(SFXType::powerhammernew);
    } else if (type == PowerupType::Hammer) {
        auto destroyParams = std::make_shared<SlotDestroyParams>();
        destroyParams->isNeigbourDestroySuspended = true;
        destroyParams->isHavingCarpet =
            game.board.carpet.IsCarpetPossible() && !target.IsBlockingCarpetSpread();
        target.OnDestroySlot(destroyParams);
        game.particles.CreateParticles(target, PositionType::OnHammerHit);
        game.Play(SFXType::HammerHit);
        game.Play(SFXType::hammernew);
    }
}

} // namespace ZVMatch3
