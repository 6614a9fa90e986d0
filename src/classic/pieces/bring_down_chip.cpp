/*
 * A piece that no crush can destroy looks in each frame whether it stands in a goal cell; once it
 * does, it counts itself off and runs its kind's own Collect. Both routines read the cell's
 * position, show the piece leaving, free the cell with ParentRemove and end with GiveBack, so the
 * piece stays out of its pool until its effect is over.
 */
#include "classic/pieces/bring_down_chip.h"

#include "classic/board/slot.h"
#include "classic/input/animation_assistant.h"
#include "classic/levels/pool_names.h"
#include "classic/levels/utils.h"
#include "classic/play/game_main.h"
#include "classic/play/goal_counters.h"
#include "engine/motion/tween.h"

namespace classic {

using engine::Vec3;

void CollectedPiece::Update() {
    Chip::Update();
    // Crackers are collected as they fall past a bell.
    if (destroying || !parentSlot || (chipType == ChipType::BringDown && IsMoving())) return;
    const auto game = GameMain::main();
    const auto swaps = AnimationAssistant::main();
    const auto cell = Cell();
    if (!game || !game->IsPlaying() || (swaps && swaps->Swaping) || !cell || !cell->bringDownEndSlot) return;
    // Set before Collect starts: the next Update then returns early, and the piece is counted and
    // collected once.
    destroying = true;
    game->goals->targetBringDownRemainCount--;
    Run(Collect());
}

engine::Routine BringDownChip::Collect() {
    const auto game = GameMain::main();
    game->goals->PrevThrowCollectItem(CollectBlockType::BringDown);
    canMove = false;
    SetIsMatching(true);
    Utils::DisableAllSpriteRenderer(object);
    const auto pool = engine::ObjectPool::Named("GameEffect");
    const auto light = SpawnStringEffect::GetSpawnEffectObject(SpawnStringEffectType::BringDownEffectLight);
    const auto thing = SpawnStringEffect::GetSpawnEffectObjectBringDownSwallow(int(spriteType));
    const Vec3 at = Cell()->object->Position();
    if (light) light->SetPosition(at);
    if (thing) {
        thing->SetPosition(at);
        thing->SetLocalScale(baseScale);
    }
    co_await engine::Seconds{0.5};
    canMove = true;
    if (light) pool->GiveBack(light);
    ParentRemove();
    co_await engine::NextFrame{};
    if (thing) game->goals->ThrowCollectItem(thing, CollectBlockType::BringDown, 0, pool);
    SetIsMatching(false);
    co_await engine::Seconds{1};
    GiveBack();
}

engine::Routine OreoCracker::Collect() {
    SetIsMatching(true);
    // Has to be read before ParentRemove, after which Cell() gives none. The piece then glides
    // there while its cell is already free for the next one.
    const Vec3 end = Cell()->object->Position();
    ParentRemove();
    co_await engine::Move(this, end, 0.15f).SetEase(engine::Ease::Linear).UntilDone();
    GameMain::main()->goals->DecreaseCollect(CollectBlockType::OreoCracker);
    GiveBack();
}

} // namespace classic
