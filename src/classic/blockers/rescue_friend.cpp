/*
 * Keeps a friend on its cell until Rescue is called, then plays its leaving and hands it to the
 * goal counters. The board's count of remaining friends goes up in Initialize and down in Leave,
 * so each friend has to pass through both once.
 */
#include "classic/blockers/rescue_friend.h"

#include "classic/board/board_manager.h"
#include "classic/content/effects.h"
#include "classic/levels/utils.h"
#include "classic/play/game_main.h"
#include "classic/play/goal_counters.h"
#include "core/sound/sound_sfx.h"

namespace classic {

void RescueFriend::Initialize() {
    HoldCell();
    slot->RockCandyRemove();
    aniType = IdleAnimationType::GingermanUnderTile;
    BoardManager::main()->remainRescueFriendInBoard++;
}

void RescueFriend::Rescue() {
    if (destroying) return;
    // Set before Leave starts, so a second call can't lower the count or collect the friend twice.
    destroying = true;
    Run(Leave());
}

engine::Routine RescueFriend::Leave() {
    Busy leaving(&BusyCounters::matching);
    Utils::DisableAllSpriteRenderer(object);
    ShowEffect(SpawnStringEffectType::RescueFriendCrush, object->Position(), 1);
    game::SoundSFX::Play(game::SFXIndex::RescueBlockRemove);
    // Shown from the start, but thrown to the goal only after the one-second wait.
    const Spawned friendly = ShowEffect(SpawnStringEffectType::RescueFriendCollect, object->Position(), 0);
    co_await engine::Seconds{1};
    BoardManager::main()->remainRescueFriendInBoard--;
    const auto goals = GameMain::main()->goals;
    goals->PrevThrowCollectItem(CollectBlockType::RescueFriend);
    goals->ThrowCollectItem(friendly, CollectBlockType::RescueFriend, 0.1f,
                            engine::ObjectPool::Named("GameEffect"));
    RemoveBlock();
}

void RescueFriend::PlayIdleAnimation(IdleAnimationType, std::shared_ptr<AnimationProperty> property) {
    PlayInTurn(property);
}

} // namespace classic
