#include "classic/pieces/bomb_mix_effect.h"

#include <algorithm>

#include "classic/board/slot_for_chip.h"

namespace classic {
namespace {

struct Pair {
    ChipType a, b;
    SpawnStringBlockType effect;
};
using enum ChipType;
using Effect = SpawnStringBlockType;
constexpr Pair pairs[] = {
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

const Pair* Find(ChipType a, ChipType b) {
    auto found = std::ranges::find_if(
        pairs, [&](const Pair& p) { return (p.a == a && p.b == b) || (p.a == b && p.b == a); });
    return found == std::end(pairs) ? nullptr : &*found;
}

} // namespace

bool BombMixEffect::ContainsPair(ChipType a, ChipType b) { return Find(a, b) != nullptr; }

void BombMixEffect::Mix(ChipType, ChipType, engine::Ref<SlotForChip>, engine::Ref<SlotForChip>, int, int,
                        Side) {}

void BombMixEffect::Roll(Chip&, Side) {}

} // namespace classic
