/*
 * Decides which two pieces combine, and creates, starts and ends the effect that takes over a
 * cell. Mix serves a swap and GoOff an effect without one: both get a piece through New, let it
 * hold its cells and start its Play routine, while Roll puts a rolling candy in the place of a
 * resting one. Held cells get no falling pieces. End scores and gives the effect back, and
 * GivenBack resumes gravity in the cells that are still held.
 */
#include "classic/pieces/bomb_mix_effect.h"

#include "classic/levels/map_data.h"
#include "classic/pieces/bombs.h"
#include "classic/pieces/mix_effects.h"
#include "classic/play/game_main.h"
#include "core/sound/sound_sfx.h"
#include "engine/lists.h"

namespace classic {

using engine::Ref;
using engine::Vec3;
using game::SFXIndex;

namespace {

// Two kinds in no particular order and what they make.
struct Pair {
    ChipType a, b;
    SpawnStringBlockType effect;
};
using enum ChipType;
using Effect = SpawnStringBlockType;
// A combination needs one row, since Find tries both orders. A plain chip combines with nothing
// but a rainbow bomb.
constexpr Pair Pairs[] = {
    {SimpleBomb, SimpleBomb, Effect::SimpleSimpleMixEffect},
    {VBomb, VBomb, Effect::HVBombMixEffect},
    {HBomb, HBomb, Effect::HVBombMixEffect},
    {HBomb, VBomb, Effect::HVBombMixEffect},
    {VBomb, SimpleBomb, Effect::SimpleVBombMixEffect},
    {HBomb, SimpleBomb, Effect::SimpleHBombMixEffect},
    {RainbowBomb, SimpleChip, Effect::RainbowChipMixEffect},
    {RainbowBomb, RainbowBomb, Effect::RainbowRainbowMixEffect},
    {RainbowBomb, SimpleBomb, Effect::RainbowSimpleMixEffect},
    {RainbowBomb, HBomb, Effect::RainbowHBombMixEffect},
    {RainbowBomb, VBomb, Effect::RainbowVBombMixEffect},
    {CandyChip, CandyChip, Effect::LargeCandyMixEffect},
    {CandyChip, HBomb, Effect::SmallCandyHVBombMixEffect},
    {CandyChip, VBomb, Effect::SmallCandyHVBombMixEffect},
    {CandyChip, SimpleBomb, Effect::SmallCandySimpleBombMixEffect},
    {CandyChip, RainbowBomb, Effect::SmallCandyRainbowBombMixEffect},
};

// The first match counts, so a second row for the same two kinds would have no effect. The pointer
// goes into the constant table and stays valid.
const Pair* Find(ChipType a, ChipType b) {
    for (const Pair& p : Pairs)
        if ((p.a == a && p.b == b) || (p.a == b && p.b == a)) return &p;
    return nullptr;
}

} // namespace

bool BombMixEffect::ContainsPair(ChipType a, ChipType b) { return Find(a, b) != nullptr; }

void BombMixEffect::HandedOut() {
    Chip::HandedOut();
    DontFall();
    SetIsMatching(true);
    canMove = false;
    // Pooled pieces are used again, so the colours of the last use must not remain; -1 stands for
    // no colour.
    id = targetId = subId = -1;
}

void BombMixEffect::GivenBack() {
    // The list is emptied before the first cell is resumed, so whatever that sets off no longer
    // finds these cells held, and the next use begins with none.
    for (auto& slot : std::exchange(held, {}))
        if (slot) slot->ResumeGravity();
    Chip::GivenBack();
}

void BombMixEffect::Hold(Ref<Slot> slot) {
    if (!slot) return;
    slot->PauseGravity(0);
    // Listed once even if it is held twice, so GivenBack resumes it once.
    if (!engine::Contains(held, slot)) held.push_back(slot);
}

void BombMixEffect::LetGo(Ref<Slot> slot) {
    // Gravity is resumed only for a cell that was in the list, so letting go a second time does
    // nothing.
    if (std::erase(held, slot) > 0 && slot) slot->ResumeGravity();
}

Ref<BombMixEffect> BombMixEffect::NewEffect(SpawnStringBlockType what, Ref<SlotForChip> holder, int targetId,
                                            int subId) {
    const auto made = holder ? SpawnStringBlock::GetSpawnBlockObject(what) : Spawned();
    auto effect = made ? made->Get<BombMixEffect>() : Ref<BombMixEffect>();
    if (!effect) return {};
    effect->id = effect->targetId = targetId;
    effect->subId = subId;
    made->SetParent(holder->object, false);
    // Measured from the holder, which has just become the parent, so zero puts the effect right on
    // it.
    made->SetLocalPosition(Vec3(0));
    effect->TakeOver(*holder);
    return effect;
}

void BombMixEffect::Mix(ChipType a, ChipType b, Ref<SlotForChip> slot, Ref<SlotForChip> slotFrom,
                        int targetId, int subId, Side swapDirection) {
    const Pair* pair = Find(a, b);
    if (!pair || !slot || !slotFrom) return;
    const Ref<Slot> to = slot->slot, from = slotFrom->slot;
    // One painted cell is enough for both to be painted. It has to happen before the effect
    // begins, because Blow reads the jelly of the effect's cell.
    if (to->IsPaintedJelly || from->IsPaintedJelly) {
        to->jelly->PaintJelly();
        from->jelly->PaintJelly();
    }
    const auto effect = New<BombMixEffect>(pair->effect, slot, targetId, subId);
    if (!effect) return;
    effect->Hold(to);
    effect->Hold(from);
    const bool isCandyBomb = pair->effect == Effect::SmallCandySimpleBombMixEffect;
    game::SoundSFX::Play(SFXIndex::Fusion, false, isCandyBomb ? 0.2f : 0);
    effect->Begin({to, from, swapDirection});
}

void BombMixEffect::Roll(Chip& candy, Side side) {
    // Cell and holder are noted first: crushing gives the candy back, and the rolling one needs
    // both.
    const Ref<Slot> cell = candy.Cell();
    const Ref<SlotForChip> holder = candy.parentSlot;
    if (auto* small = dynamic_cast<classic::CandyChip*>(&candy)) small->CrushCandyChip();
    if (auto effect = New<SmallCandyMixEffect>(Effect::SmallCandyMixEffect, holder, -1, -1))
        effect->Rolling(side, cell);
}

KeptChip BombMixEffect::GoOff(SpawnStringBlockType what, Ref<SlotForChip> holder, int color,
                              bool isCandyMix) {
    const auto effect = New<BombMixEffect>(what, holder, color, -1);
    if (!effect) return {};
    // Set before Begin, so that the Play routine finds it from its first step on.
    effect->isCandyMix = isCandyMix;
    effect->Hold(holder->slot);
    // There was no swap, so `from` stays empty and the direction Null; a Play routine that is
    // started this way has to manage without them.
    effect->Begin({.slot = holder->slot});
    return KeptChip(effect);
}

// Reads the jelly at the moment of the call, so paint that reached the cell after the start counts
// as well.
Hit BombMixEffect::Blow() const {
    const Ref<Slot> cell = Cell();
    return {.fromCrushId = id, .doPaintJelly = cell && cell->IsPaintedJelly, .subId = subId};
}

// The combination itself scores as its own cell is hit once more.
void BombMixEffect::End(Ref<Slot> at, ScoreType score) {
    // The chip is left out of this hit, since the one in the cell can be the effect itself, which
    // leaves through GiveBack afterwards.
    if (at) BoardManager::main()->SlotCrush(at->x, at->y, {.scoreType = score, .includeCrushChip = false});
    GiveBack();
}

} // namespace classic
