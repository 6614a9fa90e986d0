/*
 * Gives the special pieces their look while they are made, their idle motion and their behaviour
 * when hit. SimpleBomb and LineBomb go off in DestroyChipFunction, which notes cell and colour,
 * leaves the cell, hits others through the board and gives the piece back last. RainbowBomb and
 * CandyChip act in Crushed and hand over to BombMixEffect, whose effect takes their place. The
 * colour is the piece's `id`; below 0 there is none, and the coloured crush effect is left out.
 */
#include "classic/pieces/bombs.h"

#include "classic/board/board_manager.h"
#include "classic/content/effects.h"
#include "classic/levels/pool_names.h"
#include "classic/levels/utils.h"
#include "classic/pieces/bomb_mix_effect.h"
#include "classic/pieces/crush_line.h"
#include "classic/play/game_main.h"
#include "core/basics/execute_utility.h"
#include "core/sound/sound_sfx.h"

namespace classic {

using engine::Ref;
using engine::Seconds;
using engine::Vec3;
using game::SFXIndex;
namespace SoundSFX = game::SoundSFX;

namespace {

// What is seen while a piece comes into being; then the piece itself. It stays in its place for the first
// `fixed` of these seconds.
engine::Routine ComeIntoBeing(Chip* chip, Spawned making, float scale, float fixed, float seconds) {
    chip->canMove = fixed == 0;
    if (making) {
        // As a child of the piece the picture follows it if it moves meanwhile.
        making->SetParent(chip->object, false);
        making->SetLocalPosition(Vec3(0));
        making->SetLocalScale(Vec3(scale));
        Utils::EnableAllSpriteRenderer(making); // it was hidden if the last one went off in it
    }
    if (fixed > 0) co_await Seconds{fixed};
    chip->canMove = true;
    // `seconds` includes the fixed part, so only the rest is waited for: with 0.7 in all and 0.2
    // fixed, 0.5 would remain.
    co_await Seconds{seconds - fixed};
    ToPool(making);
    // A piece that is going off has hidden its sprites, and switching them on now would make it
    // appear again.
    if (!chip->destroying) Utils::EnableAllSpriteRenderer(chip->object);
}

void PlayForATime(engine::Ref<engine::Animator> animator, Chip& chip, const AnimationProperty& property) {
    if (!animator) return;
    animator->SetTrigger("SetIdle");
    // A loop is started and left running; otherwise StopIdle follows after the time given in the
    // property.
    if (property.isLoop) return;
    // The animator can be gone when the delay is over, so the Ref is captured and tested again.
    game::DelayDo(&chip, Seconds{property.time}, [animator] {
        if (animator) animator->SetTrigger("StopIdle");
    });
}

} // namespace

// ---- bomb

SimpleBomb::SimpleBomb() {
    chipType = ChipType::SimpleBomb;
    aniType = IdleAnimationType::SimpleBomb;
    powerId = 2;
}

void SimpleBomb::ShowCreateEffect() {
    Chip::ShowCreateEffect();
    // The picture is scaled along with the piece that carries it, and the inverse cancels that:
    // for a piece at 0.8 it gets 1.25, and 0.8 * 1.25 = 1. With 0 as the fixed time the bomb can
    // move at once.
    Run(ComeIntoBeing(this, SpawnStringBlock::GetSpawnBlockObjectBombMake(id), 1 / baseScale.x, 0, 0.5f));
}

void SimpleBomb::PlayIdleAnimation(IdleAnimationType, std::shared_ptr<AnimationProperty>) {
    Utils::PlayChildrenParticleSystem(object);
}

// Reduces a distance to one straight side, that of the longer part: (2, 0) gives Right, (0, -2)
// gives Bottom and (0, 0) gives Null.
Side SimpleBomb::FindRollingDirection(int dx, int dy) {
    const Side h = Utils::SideAt(std::clamp(dx, -1, 1), 0), v = Utils::SideAt(0, std::clamp(dy, -1, 1));
    if (std::abs(dx) != std::abs(dy)) return std::abs(dx) > std::abs(dy) ? h : v;
    if (dx == 0) return Side::Null;
    // Draws from the game's own random numbers, so a call more or less changes what is drawn
    // afterwards.
    return engine::App::Get().random.Range(0, 2) ? h : v; // slantwise: one of the two
}

engine::Routine SimpleBomb::DestroyChipFunction() {
    canMove = false;
    SetIsMatching(true);
    // Everything needed from the cell is copied before ParentRemove, after which the piece no
    // longer stands in it.
    const Ref<Slot> cell = Cell();
    const int color = id, x = cell->x, y = cell->y;
    const bool isPaintedJelly = cell->IsPaintedJelly;
    ParentRemove();
    // The hits follow a frame later, outside the call that set this bomb off, so a row of bombs
    // that set off each other doesn't nest.
    co_await engine::NextFrame{};
    SoundSFX::PlayCap(SFXIndex::SimpleBombRemove);
    Utils::DisableAllSpriteRenderer(object);
    if (color >= 0)
        ShowEffect(SpawnStringEffect::GetSpawnEffectObjectSimpleBombCrush(color), object->Position(), 1);
    ClearAround(x, y, color, isPaintedJelly);
    GiveBack();
}

// Hits 13 cells: the square of 3 by 3 and one more cell beyond it on each of the four straight
// arms. Colour and jelly are handed in, because the bomb has left its cell by then.
void SimpleBomb::ClearAround(int x, int y, int color, bool isPaintedJelly) {
    // Jelly is carried outwards along each arm.
    static const std::vector<BoardPosition> arms[] = {
        {{0, 0}}, {{1, 0}, {2, 0}}, {{-1, 0}, {-2, 0}}, {{0, 1}, {0, 2}}, {{0, -1}, {0, -2}},
        {{1, 1}}, {{1, -1}},        {{-1, 1}},          {{-1, -1}}};
    const auto board = BoardManager::main();
    for (const auto& arm : arms) {
        // Made anew for each arm, so jelly found on one isn't carried along another.
        Hit hit{.fromCrushId = color, .doPaintJelly = isPaintedJelly};
        for (BoardPosition at : arm) {
            const Ref<Slot> near = board->GetSlot(x + at.x, y + at.y);
            // The order within an arm matters: paint on (1, 0) is carried to (2, 0), but paint on
            // (2, 0) doesn't come back to (1, 0).
            if (near && near->IsPaintedJelly) hit.doPaintJelly = true;
            hit.crushDir = FindRollingDirection(at.x, at.y);
            // Tests the edge of the board and not `near`, so a place on the board without a slot
            // is still passed to SlotCrush.
            if (BoardManager::IsInside(x + at.x, y + at.y)) board->SlotCrush(x + at.x, y + at.y, hit);
        }
    }
    // The middle has had its ordinary hit as the first arm; this one carries the score of the bomb
    // and leaves the chip out.
    board->SlotCrush(x, y, {.scoreType = ScoreType::CrushItem5x1, .includeCrushChip = false});
}

// ---- line bombs

LineBomb::LineBomb(ChipType type) {
    chipType = type;
    aniType = IdleAnimationType::ColorHVBomb;
    powerId = 1;
}

void LineBomb::ShowCreateEffect() {
    Chip::ShowCreateEffect();
    const Spawned making = chipType == ChipType::HBomb ? SpawnStringBlock::GetSpawnBlockObjectHBombMake(id)
                                                       : SpawnStringBlock::GetSpawnBlockObjectVBombMake(id);
    // The bomb stays in its cell for the drop delay, and its picture remains for 0.3 seconds
    // beyond that, however long the delay is.
    constexpr float fixed = GameMain::BlockDropDelayTime;
    Run(ComeIntoBeing(this, making, 1, fixed, fixed + 0.3f));
}

void LineBomb::PlayIdleAnimation(IdleAnimationType, std::shared_ptr<AnimationProperty>) {
    Utils::PlayChildrenParticleSystem(object);
}

engine::Routine LineBomb::DestroyChipFunction() {
    canMove = false;
    SetIsMatching(true);
    const auto board = BoardManager::main();
    const Ref<Slot> cell = Cell();
    const int color = id, x = cell->x, y = cell->y;
    const bool isAcross = chipType == ChipType::HBomb, isPaintJelly = cell->IsPaintedJelly;
    SoundSFX::PlayCap(SFXIndex::HVBombRemoveRand1of2);
    Utils::DisableAllSpriteRenderer(object);
    if (color >= 0) {
        ShowEffect(isAcross ? SpawnStringEffect::GetSpawnEffectObjectHBombCrush(color)
                            : SpawnStringEffect::GetSpawnEffectObjectVBombCrush(color),
                   object->Position(), 1.2f);
        // The bomb keeps its cell during this wait, unlike a simple bomb, which leaves before its
        // effect is shown. Without a colour there is neither effect nor wait.
        co_await Seconds{0.2};
    }
    ParentRemove();
    // Awaited to its end, so the score and the return to the pool come after the whole line.
    co_await CrushLine(x, y, isAcross, {.fromCrushId = color, .doPaintJelly = isPaintJelly});
    board->SlotCrush(x, y, {.scoreType = ScoreType::CrushItem4x1, .includeCrushChip = false});
    GiveBack();
}

// ---- rainbow bomb

RainbowBomb::RainbowBomb() {
    chipType = ChipType::RainbowBomb;
    aniType = IdleAnimationType::Rainbow;
    powerId = 3;
}

void RainbowBomb::ShowCreateEffect() {
    Chip::ShowCreateEffect();
    Run(ComeIntoBeing(this, SpawnStringBlock::GetSpawnBlockObject(SpawnStringBlockType::RainbowBombMake), 1,
                      GameMain::BlockDropDelayTime, 0.7f));
}

void RainbowBomb::PlayIdleAnimation(IdleAnimationType, std::shared_ptr<AnimationProperty> property) {
    PlayForATime(animator, *this, *property);
    // The particles accompany the timed animation, not the looping one.
    if (!property->isLoop) Utils::PlayChildrenParticleSystem(object);
}

// A crush makes it clear the colour that it came from.
void RainbowBomb::Crushed(int fromCrushId, Side) {
    // Noted before the piece is hidden, since the effect is to stand in the same holder.
    const Ref<SlotForChip> holder = parentSlot;
    HideChip();
    BombMixEffect::GoOff(SpawnStringBlockType::RainbowChipMixEffect, holder, fromCrushId);
}

// ---- small candy

CandyChip::CandyChip() {
    chipType = ChipType::CandyChip;
    aniType = IdleAnimationType::SmallCandy;
    powerId = 3;
}

void CandyChip::ShowCreateEffect() {
    Chip::ShowCreateEffect();
    Run(ComeIntoBeing(this, SpawnStringBlock::GetSpawnBlockObject(SpawnStringBlockType::SmallCandyMake), 1,
                      GameMain::BlockDropDelayTime, 0.58f));
}

void CandyChip::PlayIdleAnimation(IdleAnimationType, std::shared_ptr<AnimationProperty> property) {
    PlayForATime(animator, *this, *property);
}

// Just removes the resting candy, without an effect of its own. Roll calls it after noting the
// cell and then sets the rolling one there.
void CandyChip::CrushCandyChip() { GiveBack(); }

namespace {

// It rolls away across the hit, or on if it was hit slantwise.
Side DrawWay(Side crushDir) {
    using enum Side;
    auto& random = engine::App::Get().random;
    // Drawn before the direction is looked at, so a slanted hit uses up a random number too, and a
    // hit without direction goes on to draw a side as well.
    const bool isForwards = random.Range(0, 2) == 1; // of the two ways across, the one to the right or up
    switch (crushDir) {
    case Top:
    case Bottom: return isForwards ? Right : Left;
    case Right:
    case Left: return isForwards ? Top : Bottom;
    case Null: return engine::OneOf(Utils::straightSides, random);
    default: return crushDir;
    }
}

} // namespace

// The colour of the hit is dropped, as the rolling candy gets -1 for both of its colours.
void CandyChip::Crushed(int, Side crushDir) { BombMixEffect::Roll(*this, DrawWay(crushDir)); }

} // namespace classic
