/*
 * Runs a slime that spreads over the board: one parent block and the child blocks that grow from
 * it. Breeding() starts DoBreeding, which lists the pieces touching the body, picks one and has
 * Grow put a child on its cell. Both classes share CanBreeding: a hit on the parent or on a child
 * clears it, and the next DoBreeding spends its turn setting it again. objCrushedEffect marks a
 * stunned parent until WakeUp takes it away, and isCrushed ends the breeding for good.
 */
#include "classic/blockers/green_slime.h"

#include <set>

#include "classic/board/board_manager.h"
#include "classic/content/effects.h"
#include "classic/levels/utils.h"
#include "classic/play/cream_trail.h"
#include "classic/play/game_main.h"
#include "core/sound/sound_sfx.h"

namespace classic {

using engine::Ref;
using engine::Seconds;
using engine::Vec3;
using game::SFXIndex;
using Effect = SpawnStringEffectType;
namespace SoundSFX = game::SoundSFX;

// ---- its body

void GreenSlimeChild::Initialize(Ref<GreenSlimeParent> parent) {
    parentSlime = parent;
    HoldCell();
    // Gravity stays off in this cell while the child stands; Pop turns it on again after the block
    // is removed.
    slot->slotGravity->SetEnabled(false);
}

void GreenSlimeChild::BlockCrush(int, int) {
    if (destroying || !TakesHit()) return;
    // Set before Pop starts, so hits during its 0.333 seconds are dropped and it can't run twice.
    destroying = true;
    // This costs the parent its next breeding but doesn't start the stun effect there.
    if (parentSlime) parentSlime->CanBreeding = false;
    SoundSFX::PlayCap(SFXIndex::GreenSlimeRemove);
    Utils::DisableAllSpriteRenderer(object);
    ShowEffect(Effect::GreenSlimePop, object->Position(), 1);
    Run(Pop());
}

engine::Routine GreenSlimeChild::Pop() {
    Busy popping(&BusyCounters::matching);
    co_await Seconds{0.333};
    // Kept in a local because the cell is still needed after RemoveBlock.
    const Ref<Slot> cell = slot;
    RemoveBlock();
    cell->slotGravity->SetEnabled(true);
    GameMain::main()->creamTrail->CheckRescueGingerMan(cell->x, cell->y);
}

// ---- hits

void GreenSlimeParent::Initialize() {
    HoldCell();
    BoardManager::main()->listSlime.push_back(this);
}

void GreenSlimeParent::BlockCrush(int, int) {
    // A parent that is stunned, or just being stunned, ignores further hits, so they neither
    // restart the effect nor lengthen the stun.
    if (GameMain::main()->isMagicHammerUsing || isCrushed || isEffecting || objCrushedEffect) return;
    CanBreeding = false;
    Run(Stun());
}

engine::Routine GreenSlimeParent::Stun() {
    isEffecting = true;
    Utils::DisableAllSpriteRenderer(object);
    SoundSFX::PlayCap(SFXIndex::GreenSlimeParentHit);
    ShowEffect(Effect::GreenSlimeParentStunStart, object->Position(), 0.167f);
    co_await Seconds{0.167};
    SoundSFX::Play(SFXIndex::GreenSlimeParentStun);
    objCrushedEffect = ShowEffectOn(*object, Effect::GreenSlimeParentStunLoop, Vec3(0), 0);
    // Cleared only after the loop effect is stored, so BlockCrush has a flag or an effect to stop
    // it throughout the stun.
    isEffecting = false;
}

engine::Routine GreenSlimeParent::WakeUp() {
    if (!objCrushedEffect) co_return;
    // The field is emptied before the wait, so a second call returns at once instead of giving
    // back the same effect twice.
    ToPool(std::exchange(objCrushedEffect, nullptr));
    ShowEffect(Effect::GreenSlimeParentStunEnd, object->Position(), 0.333f);
    co_await Seconds{0.333};
    Utils::EnableAllSpriteRenderer(object);
}

void GreenSlimeParent::CrushByBooster(Match3::BoosterType kind) {
    if (kind != Match3::BoosterType::Hammer || isCrushed) return;
    isCrushed = true;
    Run(Die());
}

engine::Routine GreenSlimeParent::Die() {
    // WakeUp shows the sprites again when it ends a stun, so they have to be hidden after it. The
    // block isn't removed at the end: a dead parent keeps its cell.
    co_await WakeUp();
    Utils::DisableAllSpriteRenderer(object);
    SoundSFX::PlayCap(SFXIndex::GreenSlimeParentHit);
    ShowEffectOn(*object, Effect::GreenSlimeParentDeathStart, Vec3(0), 0.417f);
    co_await Seconds{0.417};
    ShowEffectOn(*object, Effect::GreenSlimeParentDeathLoop, Vec3(0), 0);
}

// ---- growing

std::vector<Ref<Slot>> GreenSlimeParent::FindAvailableSlot() const {
    const auto board = BoardManager::main();
    // A breadth-first walk in which `body` is also the queue, starting at the parent's cell.
    // `searched` keeps a child that is touched from two sides from being queued twice. Free cells
    // aren't filtered: one that touches two parts fills two entries, so next to a cell with one
    // entry it holds two of the three chances.
    std::vector<Ref<Slot>> available, body{slot};
    std::set<int> searched;
    for (size_t i = 0; i < body.size(); i++) // it becomes longer
        for (Side side : Utils::straightSides) {
            const Ref<Slot> near = board->GetNearSlot(body[i]->x, body[i]->y, side);
            if (!near) continue;
            if (!near->block && near->GetChip())
                available.push_back(near); // as often as it is touched
            else if (near->block && near->block->blockType == IBlockType::GreenSlimeChild &&
                     searched.insert(BoardManager::Key(near->x, near->y)).second)
                body.push_back(near);
        }
    return available;
}

engine::Routine GreenSlimeParent::DoBreeding() {
    if (isCrushed) co_return;
    // Read and set again in one step. After a hit in turn 5, that turn's call finds false, sets
    // true and returns; turn 6, without another hit, wakes the parent and grows.
    const bool mayGrow = std::exchange(CanBreeding, true);
    if (!mayGrow) co_return;
    BoardHold hold;
    Busy growing(&BusyCounters::animate);
    co_await WakeUp();
    const std::vector<Ref<Slot>> available = FindAvailableSlot();
    if (!available.empty()) {
        // Not awaited, so both run side by side. Growing starts at 0.5 seconds and reaching takes
        // 0.667, which places the child at about 1.167, shortly before the parent's sprites return
        // at 1.217.
        Run(ShowBreeding());
        co_await Seconds{0.5};
        co_await Grow(engine::OneOf(available, engine::App::Get().random));
    }
    SlotGravity::Reshading();
}

engine::Routine GreenSlimeParent::ShowBreeding() {
    Utils::DisableAllSpriteRenderer(object);
    SoundSFX::Play(SFXIndex::GreenSlimeParentBreed);
    ShowEffect(Effect::GreenSlimeParentBreed, object->Position(), 1.217f);
    co_await Seconds{1.217};
    // The parent may have been hit or hammered during the wait, and its sprites would then show
    // along with the stun or death effect.
    if (!isCrushed && !objCrushedEffect && !isEffecting) Utils::EnableAllSpriteRenderer(object);
}

engine::Routine GreenSlimeParent::Grow(Ref<Slot> target) {
    SoundSFX::Play(SFXIndex::GreenSlimeMake, false, 0.3f);
    co_await ReachFor(target);
    // The cell was free when it was picked, but ReachFor has waited since then.
    if (!target || target->block) co_return;
    const auto made = BoardManager::main()->PutBlock(target->x, target->y, "Obstacle_Slime_idle",
                                                     "GreenSlimeChild_", IBlockType::GreenSlimeChild);
    if (auto* child = dynamic_cast<GreenSlimeChild*>(made.Get())) child->Initialize(this);
}

// Out of a part of the body beside it.
engine::Routine GreenSlimeParent::ReachFor(Ref<Slot> target) {
    // `side` is the direction of growth, so the part is looked up on the mirrored side: a part to
    // the left of the target grows to the right. Parts of another parent's slime count as well.
    const auto partBehind = [x = target->x, y = target->y](Side side) {
        const auto near = BoardManager::main()->GetNearSlot(x, y, Utils::MirrorSide(side));
        return near ? near->block : Ref<BlockInterface>();
    };
    std::vector<Side> ways;
    for (Side side : Utils::straightSides)
        if (auto part = partBehind(side); part && (part->blockType == IBlockType::GreenSlime ||
                                                   part->blockType == IBlockType::GreenSlimeChild))
            ways.push_back(side);
    if (ways.empty()) co_return;
    const Side way = engine::OneOf(ways, engine::App::Get().random);
    const Ref<BlockInterface> part = partBehind(way);
    const bool isChild = part->blockType == IBlockType::GreenSlimeChild;
    // Only a child has to be hidden here; ShowBreeding has already hidden the parent that is
    // growing.
    if (isChild) {
        Utils::DisableAllSpriteRenderer(part->object);
        ShowEffect(AtSide(Effect::GreenSlimeBreedingStartT, way), part->object->Position(), 0.667f);
    }
    ShowEffect(AtSide(Effect::GreenSlimeBreedingEndT, way), part->object->Position(), 0.667f);
    co_await Seconds{0.667};
    // A child hit during the wait has had its sprites switched off by BlockCrush and must stay
    // hidden.
    if (isChild && part && !part->destroying) Utils::EnableAllSpriteRenderer(part->object);
}

} // namespace classic
