/*
 * Moves a blocker by letting it change places with a neighbouring piece, while a second kind first
 * looks for a special piece to attack. MoveCrow runs the virtual DoMoveCrow, which filters cells
 * through Neighbours, draws one at random and hands it to FlyTo or Attack. Both mark the piece
 * before their first wait, and Neighbours skips marked pieces, so two crows do not go after the
 * same one. A hit takes another path: BlockCrush sets destroying, and RemoveCrow plays the
 * departure, serves the goal and removes the block.
 */
#include "classic/blockers/crow.h"

#include "classic/board/board_manager.h"
#include "classic/content/effects.h"
#include "classic/hud/throw_collect_item.h"
#include "classic/levels/utils.h"
#include "classic/pieces/chip.h"
#include "classic/play/board_events.h"
#include "classic/play/game_main.h"
#include "classic/play/goal_counters.h"
#include "core/sound/sound_sfx.h"
#include "engine/motion/tween.h"

namespace classic {

using engine::Ref;
using engine::Seconds;
using engine::Vec3;
using game::SFXIndex;
using Playing = SpawnStringGamePlayingType;
namespace SoundSFX = game::SoundSFX;

Crow::Kind Crow::Its() const {
    return {CollectBlockType::Crow, Playing::CrowMove, Playing::CrowBeAttacked, Playing::CrowRemove, 0.9f};
}

MagicalCrow::Kind MagicalCrow::Its() const {
    return {CollectBlockType::MagicalCrow, Playing::MagicalCrowMove, Playing::MagicalCrowBeAttacked,
            Playing::MagicalCrowRemove, 0.8f};
}

void Crow::Initialize() {
    HoldCell();
    aniType = IdleAnimationType::Crow;
    ObjHide = object->Child("look");
    if (ObjHide) ObjHide->SetLocalScale(Vec3(Its().size));
    BoardManager::main()->listCrowBlock.push_back(this);
}

void MagicalCrow::Initialize() {
    Crow::Initialize();
    // Set after the base call, which puts the plain crow's type here.
    aniType = IdleAnimationType::MagicalCrow;
}

void Crow::PlayIdleAnimation(IdleAnimationType, std::shared_ptr<AnimationProperty> property) {
    PlayInTurn(property);
}

void MagicalCrow::PlayIdleAnimation(IdleAnimationType type, std::shared_ptr<AnimationProperty> property) {
    // IsPlayedAs also says yes to the plain crow's type, so such calls can arrive here; they are
    // dropped.
    if (type != IdleAnimationType::Crow) PlayInTurn(property);
}

// ---- driven away

void Crow::BlockCrush(int, int) {
    if (destroying || !TakesHit()) return;
    // Set before the routine starts, so that further hits and new moves are refused while the crow
    // is still leaving.
    destroying = true;
    Run(RemoveCrow());
}

namespace {

// One that flies away over the board, head first.
Spawned TakeOff(Playing what, Vec3 from) {
    constexpr float longestFlight = 3; // seconds
    const Spawned crow = ShowEffect(what, from, 0);
    if (!crow) return {};
    // The object comes from a pool and may have been faded out by an earlier RemoveCrow, so scale,
    // turn and alpha are all set anew.
    crow->SetLocalScale(Vec3(1));
    crow->SetLocalEuler(Vec3(0));
    for (auto& sprite : crow->AllInChildren<engine::SpriteRenderer>(true)) {
        sprite->sortingLayer = engine::SortingLayerByName("GameEffect");
        sprite->color.a = 1;
    }
    // The flight runs on the flying object's own component, not on the blocker, which RemoveCrow
    // takes away soon after.
    crow->Get<ThrowCollectItem>()->Run(Utils::LookAtTarget(crow, longestFlight));
    return crow;
}

} // namespace

engine::Routine Crow::RemoveCrow() {
    const auto goals = GameMain::main()->goals;
    const Kind its = Its();
    Busy leaving(&BusyCounters::matching);
    std::erase(BoardManager::main()->listCrowBlock, Ref<Crow>(this));
    if (its.goal == CollectBlockType::Crow) SoundSFX::PlayCap(SFXIndex::CrowHit);
    goals->PrevThrowCollectItem(its.goal);
    if (ObjHide) ObjHide->SetActive(false);
    ShowEffect(its.attacked, object->Position(), 0.583f);
    co_await Seconds{0.583};
    const Spawned crow = TakeOff(its.leaving, object->Position());
    // When the goal is already met, the crow fades while it drifts 68 to the left and 68 up, both
    // within the same 0.583 seconds.
    if (goals->Remaining(its.goal) == 0 && crow) { // nobody waits for it
        for (auto& sprite : crow->AllInChildren<engine::SpriteRenderer>()) engine::Fade(sprite, 0, 0.583f);
        engine::MoveLocal(crow, crow->LocalPosition() + Vec3(-68, 68, 0), 0.583f);
        SoundSFX::Play(SFXIndex::CrowFlyShort);
    } else {
        SoundSFX::Play(SFXIndex::CrowFly);
    }
    goals->ThrowCollectItem(crow, its.goal, 0.1f, engine::ObjectPool::Named("GamePlaying"));
    // The block goes last, so the cell stays held while the hit effect plays.
    RemoveBlock();
}

// ---- flying

template <class Wanted>
std::vector<Ref<Slot>> Crow::Neighbours(const Wanted& wanted) const {
    std::vector<Ref<Slot>> found;
    for (Side side : Utils::straightSides) {
        Ref<Slot> near = BoardManager::main()->GetNearSlot(slot->x, slot->y, side);
        // A cell with a block counts as having no piece, so crows never change places with each
        // other or with other blockers.
        Ref<Chip> chip = near && !near->block ? near->GetChip() : Ref<Chip>();
        if (chip && !chip->isLockOnCrowMove && !chip->targetAttakMagicCrow && wanted(*chip))
            found.push_back(near);
    }
    return found;
}

namespace {

Ref<Slot> Draw(const std::vector<Ref<Slot>>& cells) {
    return cells.empty() ? Ref<Slot>() : engine::OneOf(cells, engine::App::Get().random);
}

} // namespace

void Crow::Look(Slot& at) {
    // A move straight up or down keeps the old direction.
    if (at.x != slot->x) dir = at.x > slot->x ? Side::Right : Side::Left;
    // Not the picture, or its idle motion would turn it upside down.
    object->SetLocalScale(Facing());
}

engine::Routine Crow::DoMoveCrow() {
    if (destroying) co_return;
    // With no free neighbour the crow stays where it is for this turn.
    if (Ref<Slot> target = Draw(Neighbours([](const Chip&) { return true; }))) co_await FlyTo(target);
}

engine::Routine Crow::FlyTo(Ref<Slot> target) {
    constexpr float lift = 0.0833f;
    const float time = GameMain::CrowMovingTime;
    Look(*target);
    // Kept in this form because the piece is asked for again after the wait, when it may be gone;
    // ChangePlaces allows for that.
    const KeptChip carried = target->GetChip();
    carried.Get()->isLockOnCrowMove = true;
    if (ObjHide) ObjHide->SetActive(false);
    SoundSFX::PlayCap(SFXIndex::CrowMove);
    // The wings start late and fly for a shorter time, so they land together with the piece: with
    // a time of 0.5, 0.0833 of delay and 0.4167 of flight.
    if (Spawned wings = ShowEffect(Its().flying, object->Position(), time)) {
        wings->SetLocalScale(Facing());
        engine::Move(wings, target->object->Position(), time - lift)
            .SetEase(engine::Ease::Linear)
            .SetDelay(lift);
    }
    engine::Move(carried.Get(), slot->object->Position(), time).SetEase(engine::Ease::Linear);
    co_await Seconds{time};
    ChangePlaces(target, carried);
    if (ObjHide) ObjHide->SetActive(true);
}

void Crow::ChangePlaces(Ref<Slot> target, const KeptChip& carried) {
    const Ref<Slot> from = slot;
    // Cleared only if the cell still holds this crow, so another block that has taken it is left
    // alone.
    if (from->block == Ref<BlockInterface>(this)) from->SetBlock(nullptr);
    // Must be read before the target's own flag is switched off below: the cell left behind takes
    // over the gravity of the one the crow moves into.
    from->gravity = target->gravity;
    if (auto chip = carried.Get()) {
        from->SetChip(chip);
        chip->object->SetLocalPosition(Vec3(0));
        chip->isLockOnCrowMove = false;
    }
    slot = target;
    target->SetBlock(this);
    target->gravity = false;
    object->SetLocalPosition(Vec3(0));
}

engine::Routine MagicalCrow::DoMoveCrow() {
    if (destroying) co_return;
    const Ref<Slot> prey =
        Draw(Neighbours([](const Chip& chip) { // special pieces, but none that a goal waits for
            return chip.destroyable && chip.chipType != ChipType::SimpleChip &&
                   chip.chipType != ChipType::NumberChocolate;
        }));
    if (prey) {
        co_await Attack(prey);
        co_return;
    }
    // After this frame the others have marked their prey, and the plain move will not pick it. The
    // plain move also checks destroying again, as a hit may have come in between.
    co_await engine::NextFrame{}; // others may choose their prey first
    co_await Crow::DoMoveCrow();
}

engine::Routine MagicalCrow::Attack(Ref<Slot> target) {
    GameMain::main()->events->magicalCrowHitCount++;
    const KeptChip prey = target->GetChip();
    // Marked before the first wait, so that no other crow chooses this piece during the attack.
    prey.Get()->targetAttakMagicCrow = this;
    Look(*target);
    if (ObjHide) ObjHide->SetActive(false);
    if (Spawned wand = ShowEffect(Playing::MagicalCrowAttack, object->Position(), 1.117f))
        wand->SetLocalScale(Facing());
    // The waits add up along the wand effect of 1.117 seconds: sound at 0.26, strike at 0.6, piece
    // hidden at 0.7, crow seen again at 1.1.
    co_await Seconds{0.26};
    SoundSFX::Play(SFXIndex::CrowBoomBlock);
    co_await Seconds{0.34};
    ShowEffect(Playing::MagicalCrowAttackedBlock, target->object->Position(), 0.667f);
    co_await Seconds{0.1};
    // The piece may have gone in the 0.7 seconds since it was chosen.
    if (auto chip = prey.Get()) chip->HideChip();
    co_await Seconds{0.4};
    if (ObjHide) ObjHide->SetActive(true);
}

} // namespace classic
