/*
 * Runs a blocker that counts turns and then closes a random plain piece into a chocolate jail.
 * ShotChocolate is the entry for each turn: it skips a stunned turn, ends the stun effect, counts,
 * and shoots when the rest is over. isActing covers the stun and the shot. A hammer that arrives
 * during either leaves only isCrushed behind, and EndAct then runs Break.
 */
#include "classic/blockers/pastry_bag.h"

#include "classic/board/board_manager.h"
#include "classic/content/effects.h"
#include "classic/levels/utils.h"
#include "classic/pieces/chip.h"
#include "classic/play/game_main.h"
#include "core/sound/sound_sfx.h"

namespace classic {

using engine::Ref;
using engine::Seconds;
using engine::Vec3;
using game::SFXIndex;
using Effect = SpawnStringEffectType;
namespace SoundSFX = game::SoundSFX;

namespace {

constexpr Vec3 PosOffset{1.7f, 10, 0}, EffectPosOffset{0, 0, -1};

} // namespace

void PastryBag::Initialize() {
    HoldCell();
    object->SetLocalPosition(PosOffset);
    aniType = IdleAnimationType::PastryBag;
    const auto board = BoardManager::main();
    // Board data of 0 or less still gives one turn of rest.
    makeTurnCount = std::max(board->boardData->param1(slot->x, slot->y), 1);
    board->listPastryBag.push_back(this);
}

void PastryBag::BlockCrush(int, int) {
    if (GameMain::main()->isMagicHammerUsing || isCrushed) return;
    // Set even during a shot or an earlier stun, so the hit still costs the next turn; only the
    // effect is left out then.
    isStunned = true;
    if (!isActing && !mObjCrushedEffect) Run(Stun());
}

engine::Routine PastryBag::Stun() {
    isActing = true;
    Utils::DisableAllSpriteRenderer(object);
    ShowEffect(Effect::PastryBagStunStart, object->Position() + EffectPosOffset, 0.583f);
    SoundSFX::PlayCap(SFXIndex::PastryBagStun);
    co_await Seconds{0.583};
    // Has to be stored before EndAct, because Break relies on WakeUp to take the loop away.
    mObjCrushedEffect = ShowEffectOn(*object, Effect::PastryBagStunLoop, EffectPosOffset, 0);
    co_await EndAct();
}

engine::Routine PastryBag::WakeUp() {
    if (!mObjCrushedEffect) co_return;
    ToPool(std::exchange(mObjCrushedEffect, nullptr));
    ShowEffect(Effect::PastryBagStunEnd, object->Position() + EffectPosOffset, 0.15f);
    co_await Seconds{0.15};
    Utils::EnableAllSpriteRenderer(object);
}

engine::Routine PastryBag::ShotChocolate() {
    // The flag is used up here. A stunned turn returns before the counter, so it doesn't count as
    // rest, and the stun effect stays until the next turn without a hit.
    const bool restsThisTurn = std::exchange(isStunned, false);
    if (isCrushed || restsThisTurn) co_return;
    co_await WakeUp();
    currentTurnCount++;
    // With makeTurnCount 2 the counter reaches 1 and 2 and returns; at 3 it shoots and starts
    // again from 0, so every third counted turn has a shot.
    if (currentTurnCount <= makeTurnCount) co_return;
    currentTurnCount = 0;
    isActing = true;
    co_await DoShotChocolate();
    co_await EndAct();
}

engine::Routine PastryBag::EndAct() {
    isActing = false;
    if (isCrushed) co_await Break(); // by a hammer that came meanwhile
}

std::vector<Ref<Slot>> PastryBag::Targets() const {
    const auto board = BoardManager::main();
    const MapBoardData& map = *board->boardData;
    std::vector<Ref<Slot>> cells;
    for (auto& chip : board->Chips()) {
        const auto cell = chip->Cell();
        const BoardPosition at(cell->x, cell->y);
        // Besides plain pieces that aren't being destroyed, this asks for a cell without block,
        // rail or tunnel that isn't listed among the generators' drop cells.
        if (chip->chipType == ChipType::SimpleChip && !chip->destroying && !cell->block &&
            !cell->isRailRoad && map.tunnel(at.x, at.y) == 0 && !map.dicGeneratorDropBlock.contains(at) &&
            !map.dicGeneratorSpecialDropBlock.contains(at))
            cells.push_back(cell);
    }
    return cells;
}

engine::Routine PastryBag::DoShotChocolate() {
    const auto board = BoardManager::main();
    const std::vector<Ref<Slot>> cells = Targets();
    // The counter is already back at 0, so a turn without a target is followed by a full rest.
    if (cells.empty()) co_return;
    const Ref<Slot> target = engine::OneOf(cells, engine::App::Get().random);
    BoardHold hold;
    Busy shooting(&BusyCounters::animate);
    // The jail is created before the first wait but stays hidden until the drop has landed.
    // Creation may give nothing, hence the checks on `jail`.
    const auto jail = board->CompatibleCreateBlock(target->x, target->y, IBlockType::ChocolateJail);
    if (jail) Utils::DisableAllSpriteRenderer(jail->object);
    Utils::DisableAllSpriteRenderer(object);
    ShowEffect(Effect::PastryBagAction, object->Position() + EffectPosOffset, 1.667f);
    SoundSFX::Play(SFXIndex::PastryBagAction, false, 0.416f);
    co_await Seconds{0.567};
    const Vec3 from = object->Position() + Vec3(0, 30, -1), to = target->object->Position();
    Run(ThrowDrop(ShowEffect(Effect::ThrowingChocolateDrop, from, 0), from, to));
    co_await Seconds{1.08};
    // 0.567 and 1.08 make 1.647 seconds, so the bag's sprites return 0.02 before the 1.667 of its
    // action effect are over and it doesn't vanish in between.
    Utils::EnableAllSpriteRenderer(object);
    co_await Seconds{0.02};
    ShowEffect(Effect::ChocolateJailMake, to + Vec3(0, -34, -1), 1.083f);
    SoundSFX::Play(SFXIndex::PastryBagChocolateJailCreate, false, 0.333f);
    co_await Seconds{1.083};
    // The jail can be hit while the effects play; one that is being destroyed must not be shown
    // again.
    if (jail && !jail->destroying) Utils::EnableAllSpriteRenderer(jail->object);
    SlotGravity::Reshading();
}

void PastryBag::CrushByBooster(Match3::BoosterType kind) {
    if (kind != Match3::BoosterType::Hammer || isCrushed) return;
    isCrushed = true;
    // During an act the flag is enough, and the stun or shot plays to its end before EndAct breaks
    // the bag.
    if (!isActing) Run(Break());
}

engine::Routine PastryBag::Break() {
    // WakeUp may turn the sprites on, so they are hidden after it. Nothing here removes the block:
    // a broken bag keeps its cell.
    co_await WakeUp();
    Utils::DisableAllSpriteRenderer(object);
    ShowEffectOn(*object, Effect::PastryBagDamaged, EffectPosOffset, 0.833f);
    co_await Seconds{0.833};
    ShowEffectOn(*object, Effect::PastryBagCrushed, EffectPosOffset, 0);
}

void PastryBag::PlayIdleAnimation(IdleAnimationType, std::shared_ptr<AnimationProperty>) {
    if (animator) animator->SetTrigger("SetIdle");
}

} // namespace classic
