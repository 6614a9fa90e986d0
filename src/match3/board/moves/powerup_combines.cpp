/*
 * Lists the pairs of neighbouring pieces that fire together when swapped and scores what each pair
 * would hit. Fill collects the pairs from the board; their kind is not stored but read from the
 * two slots whenever GetCombineType or GetActionScore is called, so it follows the pieces that lie
 * there at that time. Scoring gathers the cells that this kind of pair hits and adds up the score
 * of each hit.
 */
#include "match3/board/moves/powerup_combines.h"

#include <algorithm>

#include "match3/board/game/board_geometry.h"
#include "match3/board/goals/match3_goals.h"
#include "match3/board/pieces/chip.h"

namespace ZVMatch3 {
namespace {

const Chip* ChipThatCanCombine(const Slot& slot) {
    const Chip* chip = slot.GetSlotComponent<Chip>();
    return chip && !slot.IsSlotGravitySuspended() && !slot.IsSlotSwapSuspended() ? chip : nullptr;
}

bool IsPartner(const Slot& slot, ChipType ofPowerup) {
    const Chip* chip = ChipThatCanCombine(slot);
    if (!chip) return false;
    // Ordinary power-ups combine only with another power-up; a disco ball also takes a coloured
    // piece.
    if (ofPowerup != ChipType::DiscoBall) return chip->IsPowerup();
    return !slot.IsLockedForDiscoBomb() && (chip->IsPowerup() || chip->CanFormColorMatches());
}

// What a missile carries to its target.
ChipType CarriedKind(const PowerupCombines::PowerupCombine& combine) {
    // Only asked for a missile with a rocket or a bomb, so without a rocket it must be a bomb.
    for (ChipType rocket : {ChipType::HorizontalRocket, ChipType::VerticalRocket})
        if (combine.Count(rocket)) return rocket;
    return ChipType::Bomb;
}

// What a disco ball turns the pieces of its colour into.
ChipType ReplacingKind(PowerupCombines::CombineType combineType, size_t index) {
    using enum PowerupCombines::CombineType;
    if (combineType == DiscoBallSeekingMissle) return ChipType::SeekingMissle;
    if (combineType == DiscoBallBomb) return ChipType::Bomb;
    // Rockets alternate: five pieces give three horizontal and two vertical ones.
    return index % 2 ? ChipType::VerticalRocket : ChipType::HorizontalRocket;
}

void Append(std::vector<Slot*>& slots, const std::vector<Slot*>& more) {
    slots.insert(slots.end(), more.begin(), more.end());
}

} // namespace

void PowerupCombines::Fill(const BoardGeometry& geometry) {
    combines.clear();
    for (Slot* slot : geometry.board.slots) {
        const Chip* chip = slot ? slot->GetSlotComponent<Chip>() : nullptr;
        if (!chip || !chip->IsPowerup() || !ChipThatCanCombine(*slot)) continue;
        for (Slot* neighbour : slot->NeigbourSlots()) {
            if (!IsPartner(*neighbour, chip->chipType) || Slot::IsPathBlockedBetween(slot, neighbour))
                continue;
            combines.push_back({slot, neighbour});
            // Both directions are listed, since many effects are centred on the second slot. A
            // disco ball stays first when its partner is a coloured piece, which lets
            // GetActionScore read the colour from the exchange slot. Two ordinary power-ups side
            // by side are met from each end, so both directions appear twice.
            if (chip->chipType != ChipType::DiscoBall) combines.push_back({neighbour, slot});
        }
    }
}

const std::vector<const PowerupCombines::PowerupCombine*>&
PowerupCombines::FilterCombines(CombineType combineType) {
    filteredCombines.clear();
    // These pointers lead into combines and are invalid after the next Fill.
    for (const PowerupCombine& combine : combines)
        if (combine.GetCombineType() == combineType) filteredCombines.push_back(&combine);
    return filteredCombines;
}

int PowerupCombines::PowerupCombine::Count(ChipType chipType) const {
    const auto isOfType = [&](const Slot* slot) {
        const Chip* chip = slot ? slot->GetSlotComponent<Chip>() : nullptr;
        return chip && chip->chipType == chipType;
    };
    // Each test counts as 0 or 1, so the sum is at most 2.
    return isOfType(powerupSlot) + isOfType(exchangeSlot);
}

int PowerupCombines::PowerupCombine::Count(ChipType chipType, ChipType chipType2) const {
    return Count(chipType) + Count(chipType2);
}

PowerupCombines::CombineType PowerupCombines::PowerupCombine::GetCombineType() const {
    using enum CombineType;
    const int missiles = Count(ChipType::SeekingMissle), bombs = Count(ChipType::Bomb),
              discoBalls = Count(ChipType::DiscoBall),
              rockets = Count(ChipType::HorizontalRocket, ChipType::VerticalRocket);
    // Pairs of one kind go first; past them each count is 0 or 1. A horizontal and a vertical
    // rocket bring rockets to 2 and so make a DoubleRocket.
    if (missiles == 2) return DoubleSeekingMissle;
    if (rockets == 2) return DoubleRocket;
    if (bombs == 2) return DoubleBomb;
    if (discoBalls == 2) return DoubleDiscoBall;
    if (discoBalls) {
        if (Count(ChipType::Chip)) return DiscoBallColor;
        if (missiles) return DiscoBallSeekingMissle;
        if (rockets) return DiscoBallRocket;
        return bombs ? DiscoBallBomb : Unknown;
    }
    if (missiles && rockets) return RocketSeekingMissle;
    if (bombs && rockets) return RocketBomb;
    return missiles && bombs ? BombSeekingMissle : Unknown;
}

ActionScore PowerupCombines::PowerupCombine::GetActionScore(BoardGeometry& geometry,
                                                            Match3Goals& goals) const {
    const CombineType combineType = GetCombineType();
    // exchangeSlot must be set here, although Count accepts null.
    const IntVector2 centre = exchangeSlot->position;
    ActionScore score;
    std::vector<Slot*> hits; // each as often as it is hit
    switch (combineType) {
    case CombineType::DoubleSeekingMissle:
        hits = geometry.GetSeekingMissleArea(centre);
        score.goalsCount = 3;
        break;
    case CombineType::DoubleRocket: hits = geometry.GetCross(centre, 0); break;
    case CombineType::RocketBomb: hits = geometry.GetCross(centre, 1); break;
    case CombineType::DoubleBomb: hits = geometry.GetArea(centre, 3); break;
    case CombineType::DoubleDiscoBall: hits = geometry.GetAllPlayingSlots(); break;
    case CombineType::DiscoBallColor:
        hits = geometry.SlotsInDiscoBallDestroy(exchangeSlot->GetSlotComponent<Chip>()->itemColor);
        break;
    case CombineType::DiscoBallSeekingMissle:
    case CombineType::DiscoBallRocket:
    case CombineType::DiscoBallBomb: {
        constexpr bool replaceWithBombs = true;
        // The partner is a power-up, so neither piece sets the colour and geometry picks one.
        const ItemColor color = geometry.BestItemColorForDiscoBomb(replaceWithBombs);
        const auto& replaced = geometry.SlotsInDiscoBallDestroy(color, replaceWithBombs);
        for (size_t i = 0; i < replaced.size(); i++)
            Append(hits, geometry.GetAreaOfEffect(ReplacingKind(combineType, i), replaced[i]->position));
        // One missile per replaced piece, each with a target beyond its area: six pieces give six
        // goals.
        if (combineType == CombineType::DiscoBallSeekingMissle) score.goalsCount = int(replaced.size());
        break;
    }
    case CombineType::RocketSeekingMissle:
    case CombineType::BombSeekingMissle: {
        hits = geometry.GetSeekingMissleArea(centre);
        const auto& targets = goals.BestSlotsForSeekingMissle(geometry, *exchangeSlot);
        // Without a target, only the area around the exchange slot counts.
        if (!targets.empty())
            Append(hits, geometry.GetAreaOfEffect(CarriedKind(*this), targets.front()->position));
        break;
    }
    case CombineType::Unknown: break;
    }

    const bool hasCarpet = std::ranges::any_of(hits, &Slot::CanCarpetSpreadFromHere);
    // Neighbours are included only for a disco ball with a coloured piece, as they are for an
    // ordinary colour match.
    for (Slot* slot : hits)
        score +=
            goals.ActionScoreForDestroyingSlot(slot, hasCarpet, combineType == CombineType::DiscoBallColor);
    return score;
}

} // namespace ZVMatch3
