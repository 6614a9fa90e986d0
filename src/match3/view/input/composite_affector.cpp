/*
 * Chooses the previews for a gesture and runs them as one. Init() undoes the last gesture,
 * collects the cells involved and adds previews by what the swiped cells hold: a disco ball with a
 * colour, a pair of power-ups, a single power-up or a match. Update() then advances the previews
 * and the common clock, against which CanFinish() and WantsToEnd() measure. When the move is made,
 * AddToSwitchSlotArguments() passes the previews and their actions on to it. The two functions at
 * the end make single previews that their caller has to run.
 */
#include "match3/view/input/composite_affector.h"

#include <algorithm>

#include "core/basics/frame_time.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/view/input/disco_chip_affectors.h"
#include "match3/view/input/match_chip_affector.h"
#include "match3/view/input/reach_chip_affectors.h"
#include "match3/view/input/slot_motions.h"

namespace ZVMatch3 {

using engine::Vec3;

namespace {

// The areas of a BombChipAffector.
constexpr bool Plus = true, Square = false;

// Draws two power-ups together.
class CombineChipAffectors final : public ChipAffectorBase {
public:
    // Both slots must be there, since Update() and Clear() use them unchecked. The bolt may be
    // missing; the pieces then draw together without it.
    void Init(Slot* swiped, Slot* mix, Match3Game& on) {
        slot = swiped;
        mixSlot = mix;
        game = &on;
        bolt = on.CreateLightingBoltPowerup();
        if (bolt) bolt->Init(slot, mixSlot);
    }

    void Update() override {
        const CombineChipAffectorsSettings& settings = game->Settings().combineChipAffectorSettings;
        time += game->FrameTime();
        // The scale grows from 1 along with the share: a maxScale of 1.2 and a share of 0.5 give
        // 1.1.
        const float share = Share(time, settings.durationToGetClose);
        DrawNear(*slot, *mixSlot, settings.normalizedClosePosition * share,
                 1 + (settings.maxScale - 1) * share);
        // Comes after DrawNear(), so that the bolt follows where the slots are in this step.
        if (bolt) bolt->SetPositionFromSlots();
    }

    void Clear() override {
        ChipAffectorBase::Clear();
        if (bolt) bolt->RemoveFromGame();
        // The offsets belong to the slots and outlive this preview, so they have to be put back
        // here.
        for (Slot* each : {slot, mixSlot}) {
            each->offsetPosition = Vec3(0);
            each->offsetScale = Vec3(1);
        }
    }

private:
    Slot* slot = nullptr;
    Slot* mixSlot = nullptr;
    Match3Game* game = nullptr;
    engine::Ref<LightingBolt> bolt;
    float time = 0;
};

} // namespace

// ---- a cell of the gesture

ChipType CompositeAffector::SwipedSlot::GetChipType() const {
    const Chip* chip = slot->GetSlotComponent<Chip>();
    return chip ? chip->chipType : ChipType::Unknown;
}

bool CompositeAffector::SwipedSlot::IsPowerup() const { return TraitsOf(GetChipType()).isPowerup; }

void CompositeAffector::SwipedSlot::SetMix(Slot* with) {
    mixSlot = with;
    // Worked out from the pieces that are in the two slots now; it does not follow later changes.
    mixClass = SwapToMatchAction::PowerupList::Of(*slot, *with);
}

void CompositeAffector::SwipedSlot::SetMatch(const Island& island) {
    matchingSlots = island.AllSlots();
    isCreatingPowerup = island.IsCreatingPowerup();
}

// ---- putting it together

template <class Affector, class... Arguments>
void CompositeAffector::Add(Arguments&&... arguments) {
    auto affector = std::make_shared<Affector>();
    affector->Init(std::forward<Arguments>(arguments)...);
    chipAffectors.push_back(std::move(affector));
}

void CompositeAffector::Init(InitArguments arguments) {
    // The old previews must go before new ones are added: their Clear() resets slot offsets, which
    // the new gesture may use on the same slots.
    Clear();
    initArguments = std::move(arguments);
    ignoreSlots.clear();
    // The list has to be complete before the first preview is made, because match previews receive
    // all of it. With a single loop, the first would not know the cells of the second. A cell may
    // be listed twice.
    for (const SwipedSlot& swiped : initArguments.swipedSlots) {
        ignoreSlots.push_back(swiped.slot);
        ignoreSlots.insert(ignoreSlots.end(), swiped.matchingSlots.begin(), swiped.matchingSlots.end());
    }
    for (const SwipedSlot& swiped : initArguments.swipedSlots) AddPreviews(swiped);
}

// At most one of the first three previews is added. The disco ball with a colour is tested first,
// because it has a mixSlot too and would otherwise be taken for a pair of power-ups. The match
// preview is independent of them, so a swiped power-up can get both its own preview and the slide.
void CompositeAffector::AddPreviews(const SwipedSlot& swiped) {
    if (swiped.isDiscoCombine)
        Add<DiscoChipAffector>(swiped.slot, swiped.mixSlot, *initArguments.game);
    else if (swiped.mixSlot)
        AddPair(swiped);
    else if (swiped.IsPowerup())
        AddPowerup(swiped);
    if (!swiped.cameFromPosition) return; // else it slides into its cell, matching or not
    Add<MatchChipAffector>(MatchChipAffector::InitArguments{.game = initArguments.game,
                                                            .originSlot = swiped.slot,
                                                            .matchingSlots = swiped.matchingSlots,
                                                            .ignoreSlots = ignoreSlots,
                                                            .isCreatingPowerup = swiped.isCreatingPowerup,
                                                            .cameFromPosition = swiped.cameFromPosition});
}

void CompositeAffector::AddPair(const SwipedSlot& swiped) {
    using PowerupType = BombChipAffector::PowerupType;
    Match3Game& game = *initArguments.game;
    Slot* at = swiped.mixSlot;
    Add<CombineChipAffectors>(swiped.slot, at, game);

    // The order of the tests decides. A single disco ball wins over whatever is with it, and the
    // seeking type comes last, so it takes a rocket or a bomb as partner. Pairs that fit no
    // branch, such as two disco balls, just draw together.
    const auto& pair = swiped.mixClass;
    const int rockets = pair.CountChipTypes(ChipType::HorizontalRocket, ChipType::VerticalRocket);
    const int bombs = pair.CountChipType(ChipType::Bomb);
    if (pair.CountChipType(ChipType::DiscoBall) == 1) {
        const Chip* other = pair.OtherPowerup(ChipType::DiscoBall);
        constexpr bool replaceWithBombs = true;
        const ItemColor color = game.BestItemColorForDiscoBomb(replaceWithBombs);
        // The ball can be at either end of the swipe, so the slots come from the pieces
        // themselves; the affector wants the ball's slot first.
        Add<DiscoChipCombineWithPowerupAffector>(
            pair.PowerupOfType(ChipType::DiscoBall)->lastConnectedSlot, other->lastConnectedSlot,
            other->chipType, game,
            game.SlotsThatCanParticipateInDiscoBallAffectedArea(color, replaceWithBombs));
    } else if (rockets == 2) {
        Add<PowerCrossChipAffector>(at, game, 0); // one row and one column
    } else if (rockets == 1 && bombs == 1) {
        Add<PowerCrossChipAffector>(at, game, 1); // three of each
    } else if (bombs == 2) {
        Add<BombChipAffector>(at, game, 3, Square, PowerupType::Block);
    } else if (pair.CountChipType(ChipType::SeekingMissle) == 1) {
        Add<BombChipAffector>(at, game, 1, Plus, PowerupType::Seeking);
    }
}

void CompositeAffector::AddPowerup(const SwipedSlot& swiped) {
    using PowerupType = BombChipAffector::PowerupType;
    Match3Game& game = *initArguments.game;
    switch (swiped.GetChipType()) {
    case ChipType::SeekingMissle:
        return Add<BombChipAffector>(swiped.slot, game, 1, Plus, PowerupType::Seeking);
    case ChipType::Bomb: return Add<BombChipAffector>(swiped.slot, game, 2, Square, PowerupType::Bomb);
    case ChipType::VerticalRocket: return Add<LineChipAffector>(swiped.slot, game, IntVector2::up);
    case ChipType::HorizontalRocket: return Add<LineChipAffector>(swiped.slot, game, IntVector2::right);
    // Other types, a lone disco ball among them, get no preview of their own here.
    default: return;
    }
}

// ---- while it runs

void CompositeAffector::Update() {
    affectorDuration += initArguments.game->FrameTime();
    for (const auto& affector : chipAffectors) affector->Update();
}

void CompositeAffector::ReleaseLocks() {
    for (const auto& affector : chipAffectors) affector->ReleaseLocks();
}

void CompositeAffector::ApplyLocks() {
    for (const auto& affector : chipAffectors) affector->ApplyLocks();
}

void CompositeAffector::Clear() {
    affectorDuration = 0;
    // The member is already empty while the previews are cleared, and the loop keeps the old list
    // alive until it ends. initArguments stay as they were, so MinDuration() still answers for the
    // last gesture.
    for (const auto& affector : std::exchange(chipAffectors, {})) affector->Clear();
}

float CompositeAffector::MinDuration() const {
    if (initArguments.swipedSlots.empty()) return 0;
    const Match3Settings& settings = initArguments.game->Settings();
    const SwipeAffectorSettings& swipe = settings.swipeAffectorSettings;
    // The first rule that fits wins. A disco ball in the swiped cell has its own time even when
    // mixed, while one in mixSlot falls under the time for mixes. A bomb with disableBombLighting
    // needs no time, even if it matches as well.
    const auto durationOf = [&](const SwipedSlot& swiped) -> float {
        const ChipType type = swiped.GetChipType();
        if (type == ChipType::DiscoBall) return settings.discoBallAffectorSettings.minDuration;
        if (swiped.mixSlot) return swipe.minAffectorDurationMix;
        if (type == ChipType::Bomb && settings.playerInputSettings.disableBombLighting) return 0;
        if (swiped.IsPowerup()) return settings.seekingMissleAffectorSettings.minAffectorDuration;
        if (!swiped.IsMatching()) return 0;
        return swiped.isCreatingPowerup ? swipe.minAffectorDurationPowerup : swipe.minAffectorDuration;
    };
    float duration = 0;
    for (const SwipedSlot& swiped : initArguments.swipedSlots)
        duration = std::max(duration, durationOf(swiped));
    return duration;
}

bool CompositeAffector::CanFinish(bool isHurried) const {
    // Hurrying waives the waiting time but not the consent of the previews: one that is still
    // changing the board holds the move back. Without previews, time alone decides.
    return (isHurried || affectorDuration >= MinDuration()) &&
           std::ranges::all_of(chipAffectors, [](const auto& affector) { return affector->CanFinish(); });
}

bool CompositeAffector::HasChangedBoard() const {
    return std::ranges::any_of(chipAffectors,
                               [](const auto& affector) { return affector->HasChangedBoard(); });
}

bool CompositeAffector::WantsToEnd() const {
    if (!initArguments.game) return false;
    const SwipeAffectorSettings& settings = initArguments.game->Settings().swipeAffectorSettings;
    // A mixSlot in one swiped cell is enough to keep the gesture from ending by itself.
    return settings.hasMaxAffectorDuration && affectorDuration > settings.maxMaxAffectorDuration &&
           std::ranges::none_of(initArguments.swipedSlots, &SwipedSlot::mixSlot);
}

void CompositeAffector::AddToSwitchSlotArguments(SwitchSlotsArguments& arguments) {
    arguments.affectorDuration = affectorDuration;
    arguments.bolts = std::make_shared<LightingBolts>();
    InputAffectorExport& affectorExport = arguments.GetAffectorExport();
    // The previews are shared with the export, not moved out of this list, so a later Clear() here
    // clears them too.
    for (const auto& affector : chipAffectors) {
        affector->AddToInputAffectorExport(affectorExport);
        affectorExport.AddChipAffector(affector);
    }
}

// ---- without a gesture

std::shared_ptr<ChipAffectorBase> NewMatchPreview(const MatchPreviewArguments& arguments) {
    // No swipe brought a piece here, so cameFromPosition is not given.
    auto preview = std::make_shared<MatchChipAffector>();
    preview->Init({.game = &arguments.game,
                   .originSlot = arguments.originSlot,
                   .matchingSlots = arguments.matchingSlots,
                   .ignoreSlots = arguments.ignoreSlots});
    return preview;
}

std::shared_ptr<ChipAffectorBase> NewDiscoPreview(const DiscoPreviewArguments& arguments) {
    auto preview = std::make_shared<DiscoChipAffector>();
    preview->Init(arguments.originSlot, arguments.game, arguments.affectedSlots, arguments.itemColor);
    return preview;
}

} // namespace ZVMatch3
