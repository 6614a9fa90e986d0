/*
 * Runs the end of a plain piece and its life as a chameleon. SetPowerupChameleon marks the piece
 * and hangs an idle effect on it; DoDynamic then starts ChangeColor, which plays an effect and
 * asks the board for a chameleon of another colour on the piece's cell. GivenBack undoes the
 * marking.
 */
#include "classic/pieces/simple_chip.h"

#include "classic/board/board_manager.h"
#include "classic/content/effects.h"
#include "classic/levels/pool_names.h"
#include "classic/levels/utils.h"
#include "classic/play/board_events.h"
#include "classic/play/game_main.h"
#include "core/sound/sound_sfx.h"

namespace classic {

using engine::Ref;
using engine::Vec3;
using game::SFXIndex;

// The marks go before the base class takes over, so that the object doesn't come back into use as
// a chameleon.
void SimpleChip::GivenBack() {
    subType = SimpleChipSubType::None;
    aniType = IdleAnimationType::None;
    ObjChameleonIdle = nullptr;
    Chip::GivenBack();
}

engine::Routine SimpleChip::DestroyChipFunction() {
    canMove = false;
    SetIsMatching(true);
    const auto game = GameMain::main();
    if (increaseMoveCount) game->IncreaseMoveCount(5);
    // The piece vanishes at once, but keeps its place until the delay below is over.
    Utils::DisableAllSpriteRenderer(object);
    if (!isCollected)
        ShowEffect(SpawnStringEffect::GetSpawnEffectObjectSimpleChipCrush(id), object->Position(), 1);
    isCollected = false;
    co_await engine::Seconds{GameMain::BlockDropDelayTime};
    GiveBack();
}

void SimpleChip::SetPowerupChameleon() {
    subType = SimpleChipSubType::Chameleon;
    aniType = IdleAnimationType::Chameleon;
    ObjChameleonIdle = SpawnStringEffect::GetSpawnEffectObject(SpawnStringEffectType::ChameleonChipIdle);
    if (!ObjChameleonIdle) return;
    ObjChameleonIdle->SetParent(object, false);
    ObjChameleonIdle->SetLocalPosition(Vec3(0));
    Utils::EnableAllSpriteRenderer(ObjChameleonIdle); // it was hidden with the last one
}

void SimpleChip::PlayIdleAnimation(IdleAnimationType, std::shared_ptr<AnimationProperty>) {
    const auto idle = ObjChameleonIdle ? ObjChameleonIdle->Get<engine::Animator>() : Ref<engine::Animator>();
    if (idle && !idle->clips.empty()) idle->Play(idle->clips.front().name);
}

void SimpleChip::DoDynamic() {
    if (subType != SimpleChipSubType::Chameleon || destroying) return;
    // Counted here and not in ChangeColor, so that DoChameleonChangeColor can read the number
    // right after its loop.
    GameMain::main()->events->chameleonColorChanged++;
    Run(ChangeColor());
}

engine::Routine SimpleChip::ChangeColor() {
    constexpr float chameleonChangeDelay = 1;
    ShowEffect(SpawnStringEffectType::ChameleonChipAction, object->Position() - Vec3(0, 22, 0),
               chameleonChangeDelay);
    game::SoundSFX::Play(SFXIndex::ChameleonChangeColor);
    // The colour changes after 0.6 of the effect's 1 second, while the effect still covers the
    // piece.
    co_await engine::Seconds{chameleonChangeDelay - 0.4};
    const auto board = BoardManager::main();
    // Asked after the wait, since the piece may have no cell by then.
    const auto cell = Cell();
    if (board && cell)
        board->AddPowerup(cell->x, cell->y, Powerup::Chameleon,
                          board->boardData->GetRandomChipExceptOneColor(id));
}

} // namespace classic
