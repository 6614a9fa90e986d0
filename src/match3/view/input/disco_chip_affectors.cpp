/*
 * Previews what a disco ball will do. Begin() locks the target slots, aims bolts that leave one
 * after another and shows a saucer; Update() then moves the bolts and makes the slots they are
 * aimed at tremble. The two affectors differ in Prepare(), called when a bolt is aimed, and in
 * what its arrival brings. With a colour, bolts to neighbouring slots light up. With a power-up,
 * the pieces are replaced on the board during the preview, and an exported action fires them
 * afterwards.
 */
#include "match3/view/input/disco_chip_affectors.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "core/basics/frame_time.h"
#include "core/basics/zv_math.h"
#include "match3/board/actions/destroy_actions.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/create_powerup_action.h"
#include "match3/mechanics/disco_ball_actions.h"
#include "match3/view/input/slot_motions.h"

namespace ZVMatch3 {

using engine::Vec3;

// ---- both

void DiscoBallPreview::Begin(Match3Game& on, Slot* discoBall, Slot* partner, const std::vector<Slot*>& slots,
                             const Aim& aim, Lock* lock) {
    game = &on;
    originSlot = discoBall;
    otherSlot = partner;
    lock->LockSlots(slots);
    // The partner joins after the locking, so this lock leaves it out, but it gets a bolt and
    // trembles like the others.
    std::vector<Slot*> affected = slots;
    if (partner) affected.push_back(partner);

    const DiscoBallAffectorSettings& settings = on.Settings().discoBallAffectorSettings;
    distanceLight.lightIntensity = settings.lightIntensity;
    // Spreads the starts over delayTime: with 0.6 and three slots they are 0, 0.2 and 0.4. The
    // partner is last. With no slots the loop does not run, so nothing is divided by zero.
    for (size_t i = 0; i < affected.size(); i++)
        AimAt(affected[i], settings.delayTime * float(i) / float(affected.size()));
    ShowSaucer(aim);
}

void DiscoBallPreview::AimAt(Slot* slot, float delay) {
    if (auto* light = slot->Light()) light->AddLight(distanceLight);
    // This reference points into the vector, so Prepare() must not add to boltSlots. The entry is
    // kept even if no bolt could be made, as the slot still trembles and counts as reached in
    // time.
    BoltSlot& boltSlot = boltSlots.emplace_back();
    boltSlot.delay = delay;
    boltSlot.slot = slot;
    boltSlot.bolt = game->CreateLightingBoltPowerup();
    if (boltSlot.bolt) {
        boltSlot.bolt->Init(originSlot, slot);
        boltSlot.bolt->SetEndPositionFromLerp(0);
    }
    Prepare(boltSlot);
}

void DiscoBallPreview::ShowSaucer(const Aim& aim) {
    saucer = game->CreateFlyingSaucer();
    if (!saucer) return;
    if (auto view = saucer->Get<FlyingSaucerView>()) view->Init(aim.chipType, aim.itemColor);
    saucer->SetLocalPosition(originSlot->LocalPositionOfCenter());
    saucer->SetActive(true);
}

void DiscoBallPreview::Update() {
    const DiscoBallAffectorSettings& settings = game->Settings().discoBallAffectorSettings;
    const float deltaTime = game->FrameTime();
    angle += deltaTime * settings.angleSpeed;
    // The bolts still see the time of the step before, so the first call runs at 0.
    for (size_t i = 0; i < boltSlots.size(); i++) UpdateBolt(i);

    time += deltaTime;
    distanceLight.intensityMult = settings.intensityCurve.Eval(Share(time, settings.timeToFullIntensity));
    if (!otherSlot) return;
    const float near = Share(time, settings.durationToGetClose);
    // The partner is among boltSlots too, where Tremble() sets its scale to 1. Its pull and growth
    // therefore have to come after the bolts.
    DrawNear(*otherSlot, *originSlot, settings.normalizedClosePosition * near,
             1 + (settings.maxScale - 1) * near);
}

void DiscoBallPreview::UpdateBolt(size_t index) {
    const BoltSlot& each = boltSlots[index];
    const bool hasLeft = time >= each.delay;
    const float outDuration = game->Settings().discoBallAffectorSettings.outDuration;
    // Time in flight counts from the bolt's own delay: with a delay of 0.2, at time 0.3 it has
    // flown for 0.1.
    const float way = hasLeft ? Share(time - each.delay, outDuration) : 0;
    if (each.bolt) {
        each.bolt->SetActive(hasLeft);
        each.bolt->SetEndPositionFromLerp(way);
    }
    for (const auto& bolt : each.neighbourBolts)
        if (bolt) bolt->SetActive(way >= 1);
    if (!hasLeft) return;
    // Called again in each step after the arrival, so an override that acts once must remember
    // that it has.
    if (way >= 1) Arrive(index);
    Tremble(*each.slot);
}

void DiscoBallPreview::Tremble(Slot& slot) const {
    const DiscoBallAffectorSettings& settings = game->Settings().discoBallAffectorSettings;
    Vec3 away = slot.LocalPositionOfCenter() - originSlot->LocalPositionOfCenter();
    away.z = 0;
    const float distance = glm::length(away);
    // The offset grows with the square of the distance: with a phaseOffsetMult of 0.5, slots at 1
    // and 2 units are 0.5 and 2 ahead of the ball's phase. Slots equally far away tremble
    // together.
    const float phase = angle + settings.phaseOffsetMult * distance * distance;
    const Vec3 target = Direction(away) * (settings.amplitude * ZVMath::Tremble(phase));
    PullSlot(slot, target, settings.displacePull * game->FrameTime());
    slot.offsetScale = Vec3(1);
}

void DiscoBallPreview::TakeLightsOff() {
    for (const BoltSlot& each : boltSlots)
        if (auto* light = each.slot->Light()) {
            // The light that changes over time is replaced by its intensity of this moment, so its
            // share does not vanish at once when the preview ends.
            light->RemoveLight(distanceLight);
            light->AddLight(distanceLight.GetCurrentIntensity(*light));
        }
}

void DiscoBallPreview::Clear() {
    ChipAffectorBase::Clear();
    // Must run before boltSlots is emptied, since that list tells which slots carry the light.
    TakeLightsOff();
    for (BoltSlot& each : boltSlots) {
        if (each.bolt) each.bolt->RemoveFromGame();
        RemoveFromGame(each.neighbourBolts);
    }
    boltSlots.clear();
    if (originSlot) originSlot->offsetScale = Vec3(1);
    engine::Destroy(saucer);
    saucer = nullptr;
}

// ---- with a colour

void DiscoChipAffector::Init(Slot* origin, Match3Game& on, const std::vector<Slot*>& slots,
                             ItemColor itemColor) {
    Init(origin, nullptr, on, slots, itemColor);
}

void DiscoChipAffector::Init(Slot* origin, Slot* other, Match3Game& on) {
    constexpr bool replaceWithBombs = false;
    // The partner must hold a piece, as its colour picks the slots to aim at.
    const ItemColor itemColor = other->GetSlotComponent<Chip>()->itemColor;
    Init(origin, other, on, on.SlotsThatCanParticipateInDiscoBallAffectedArea(itemColor, replaceWithBombs),
         itemColor);
}

void DiscoChipAffector::Init(Slot* origin, Slot* other, Match3Game& on, const std::vector<Slot*>& slots,
                             ItemColor itemColor) {
    // Suspends gravity and chip generators in the target slots, where the preview with a power-up
    // suspends everything.
    Begin(on, origin, other, slots, {ChipType::Chip, itemColor},
          lockContainer.NewLock({.isSlotGravitySuspended = true, .isChipGeneratorSuspended = true}));
    on.Play(SFXType::DiscoBallElectricity);
}

void DiscoChipAffector::Prepare(BoltSlot& boltSlot) {
    for (Slot* neighbour : boltSlot.slot->NeigbourSlots()) {
        // Just neighbours that a match beside them destroys get a bolt. It stays hidden until the
        // main bolt has reached this slot; a neighbour of several targets gets one from each.
        if (!neighbour->IsDestroyedByMatchingNextTo()) continue;
        const auto bolt = game->CreateLightingBoltChip();
        if (!bolt) continue;
        bolt->Init(boltSlot.slot, neighbour);
        bolt->HideParticle();
        bolt->SetActive(false);
        boltSlot.neighbourBolts.push_back(bolt);
    }
}

// ---- with a power-up

namespace {

// Fires what the preview has made, one after the other.
class ExecuteAction final : public IAffectorExportAction {
public:
    struct InitArguments {
        Match3Game* game = nullptr;
        Slot* originSlot = nullptr;
        Slot* powerupSlot = nullptr;
        std::vector<Slot*> slots;
    };
    explicit ExecuteAction(InitArguments arguments) : initArguments(std::move(arguments)) {}

    void Execute() override {
        const auto& [game, originSlot, powerupSlot, slots] = initArguments;
        Chip* discoBall = originSlot->GetSlotComponent<Chip>();
        // The ball is out of its slot before anything is hit. That is why the growing at the end
        // has to be given lastConnectedSlot.
        if (discoBall) discoBall->RemoveFromSlot(); // it leaves the game when it has grown out
        const auto destroyParams = HitByDiscoBall();
        // Read before the slots are hit. If either of the two can spread carpet, all slots hit
        // below carry it.
        destroyParams->isHavingCarpet =
            originSlot->CanCarpetSpreadFromHere() || powerupSlot->CanCarpetSpreadFromHere();
        powerupSlot->OnDestroySlot(destroyParams);
        const float delay = game->Settings().discoBallAffectorSettings.activationDelay;
        for (size_t i = 0; i < slots.size(); i++) {
            // The same parameters serve all hits, with just the delay changed: an activationDelay
            // of 0.1 gives 0, 0.1, 0.2 and so on.
            destroyParams->activationDelay = delay * float(i);
            slots[i]->OnDestroySlot(destroyParams);
        }
        if (discoBall)
            game->board.actionManager.Start<DestroyChipActionGrow>(*discoBall, *discoBall->lastConnectedSlot);
    }

    // The pieces have been replaced by now, so cancelling cannot take the move back: it is counted
    // and carried out.
    void OnCancel() override {
        initArguments.game->OnUserMadeMove();
        Execute();
    }

private:
    InitArguments initArguments;
};

} // namespace

void DiscoChipCombineWithPowerupAffector::Init(Slot* origin, Slot* powerupSlot, ChipType powerupType,
                                               Match3Game& on, const std::vector<Slot*>& slots) {
    bombType = powerupType;
    Lock* lock = lockContainer.NewLock();
    lock->SuspendAll();
    Begin(on, origin, powerupSlot, slots, {powerupType, ItemColor::Uncolored}, lock);
    // Made after Begin() has filled boltSlots, because both lists are read by the same index. The
    // ball and its partner keep their pieces.
    for (const BoltSlot& each : boltSlots)
        replacements.push_back({.shouldReplace = each.slot != powerupSlot && each.slot != origin});
}

void DiscoChipCombineWithPowerupAffector::Prepare(BoltSlot& boltSlot) {
    if (boltSlot.bolt) boltSlot.bolt->HideParticle();
}

void DiscoChipCombineWithPowerupAffector::Arrive(size_t index) {
    Replacement& replacement = replacements[index];
    if (!replacement.shouldReplace || replacement.isReplaced) return;
    replacement.isReplaced = true;
    replacement.action = ReplaceChipWithPowerup(*boltSlots[index].slot);
}

std::shared_ptr<BoardAction> DiscoChipCombineWithPowerupAffector::ReplaceChipWithPowerup(Slot& slot) const {
    // The old piece leaves first, counting towards its goal, to make room for the power-up. An
    // empty slot gets one too.
    if (Chip* chip = slot.GetSlotComponent<Chip>()) chip->RemoveFromGameWithPickupGoal(HitByDiscoBall());
    auto action = std::make_shared<CreatePowerupAction>();
    action->Init({.game = game,
                  .positionWherePowerupWillBeCreated = slot.position,
                  .powerupToCreate = PowerupByDiscoBall(bombType, *game)});
    game->board.actionManager.AddAction(action);
    return action;
}

bool DiscoChipCombineWithPowerupAffector::CanFinish() const {
    return std::ranges::all_of(replacements, [](const Replacement& each) {
        // The action is empty until the piece is replaced, so isReplaced has to be tested first.
        // The move waits until all creating actions have ended; with nothing to replace it can go
        // at once.
        return !each.shouldReplace || (each.isReplaced && !each.action->isAlive);
    });
}

bool DiscoChipCombineWithPowerupAffector::HasChangedBoard() const {
    return std::ranges::any_of(replacements, &Replacement::isReplaced);
}

void DiscoChipCombineWithPowerupAffector::AddToInputAffectorExport(InputAffectorExport& affectorExport) {
    std::vector<Slot*> replaced;
    // Keeps the order in which the bolts left, so the power-ups fire in that order too. The
    // partner is left out, because ExecuteAction hits its slot separately.
    for (size_t i = 0; i < boltSlots.size(); i++)
        if (replacements[i].shouldReplace) replaced.push_back(boltSlots[i].slot);
    affectorExport.AddAction(std::make_shared<ExecuteAction>(
        ExecuteAction::InitArguments{game, originSlot, otherSlot, std::move(replaced)}));
}

} // namespace ZVMatch3
