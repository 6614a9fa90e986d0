/*
 * Runs two hats that stay in their cell and send something out when they are hit: one a bunny for
 * a goal, the other a power-up. A hit comes in through one of the two OnDestroy methods, which
 * decides whether it counts, and a launch then sets the hat's timers back to 0. OnUpdate adds the
 * passing time to those timers, and ShowItem turns it into the place and size of the item in the
 * view. For the power-up hat the timers also decide when it can launch again, while the bunny hat
 * takes a hit at any time.
 */
#include "match3/mechanics/magic_hat.h"

#include "core/basics/frame_time.h"
#include "match3/board/actions/animate_carry_piece.h"
#include "match3/board/actions/place_powerup_action.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/blockers.h"
#include "match3/mechanics/collect_goal_action.h"
#include "match3/mechanics/seeking_missile_action.h"

namespace ZVMatch3 {
namespace {

const SlotAnswers HatAnswers = Fixed | SlotAnswers{.isSlotMatchingSuspended = true,
                                                   .isAvailableForDiscoBombSuspended = true,
                                                   .isAvailableForDiscoBombWithBombsSuspended = true,
                                                   .isCreatePowerupWithThisSlotSuspended = true,
                                                   .isDestroyedByMatchingNextTo = true,
                                                   .isMovingWithConveyor = true};

// Both hats go by one section of the tuning.
const MagicHatSettings& Settings() { return Match3Settings::Instance().magicHatSettingsBomb; }

// How far what is in the hat has come out after so many seconds.
void ShowItem(MagicHatView* view, float time) {
    // Both hats may be without a view; their timers run on all the same.
    if (!view) return;
    // The time may be below 0, since the bunny hat takes its delay off first, or far above the
    // duration, since its timer starts at 100.
    const MagicHatSettings& s = Settings();
    const float t = Share(time, s.durationForBunnyUp);
    // Unclamped, so a curve that goes above 1 carries the item past its end: between offsets 0 and
    // 10, a value of 1.2 gives 12.
    view->SetBunny(engine::LerpUnclamped(s.bunnyOffsetIn, s.bunnyOffsetOut, s.positionCurve.Eval(t)),
                   engine::LerpUnclamped(s.bunnyScaleIn, s.bunnyScaleOut, s.scaleCurve.Eval(t)));
}

void ShowLaunch(const Slot& from) {
    from.game.particles.CreateParticles(from.LocalPositionOfCenter(), PositionType::MagicHatCreate,
                                        ChipType::MagicHat, ItemColor::Unknown);
    from.game.Play(SFXType::BunnyOutOfHat);
}

} // namespace

// ---- bunnies

MagicHat::MagicHat() : SlotComponent(Kind, 10, HatAnswers) {}

void MagicHat::Init(engine::Ref<MagicHatView> view) {
    hatBehaviour = view;
    // Puts the bunny in its place at once, without moving the timer on.
    OnUpdate(0);
}

bool MagicHat::IsCompatibleWithPickupGoal(const ChipTypeDef& chipTypeDef) const {
    return chipTypeDef.chipType == ChipType::BunnyChip;
}

void MagicHat::OnUpdate(float deltaTime) {
    timeSinceBunnyCollected += deltaTime;
    ShowItem(hatBehaviour.Get(), timeSinceBunnyCollected - Settings().delayUp);
}

SlotDestroyResolution MagicHat::OnDestroySlotComponent(const SharedDestroyParams& destroyParams) {
    if (destroyParams->isFromTap) return Resolution::Absorbed;
    CreateBunny(destroyParams);
    return Resolution::LayerHit;
}

SlotDestroyResolution MagicHat::OnDestroyNeighbourSlotComponent(Slot&,
                                                                const SharedDestroyParams& destroyParams) {
    if (destroyParams->IsBombSparingNeighbours()) return Resolution::None;
    CreateBunny(destroyParams);
    return Resolution::Absorbed;
}

// The bunny is a real chip, made in the hat's own cell and handed at once to the action that
// collects it. The goal is looked up by the type of that chip, so the chip has to be made first.
void MagicHat::CreateBunny(const SharedDestroyParams& destroyParams) {
    Match3Game& game = slot->game;
    Chip* bunny = game.CreateCharacterInSlot(*slot, ChipType::BunnyChip);
    game.board.actionManager.Start<CollectGoalAction>(
        CollectGoalAction::CollectGoalParams{.goal = game.goals.GetActiveGoal(ChipTypeDef::Create(*bunny)),
                                             .chip = bunny,
                                             .game = &game,
                                             .chipSlot = slot,
                                             .isMagicHat = true,
                                             .explosionCentre = slot->position + IntVector2::down,
                                             .destroyParams = destroyParams});
    // Starts the delay anew. With a delayUp of 0.5, ShowItem gets -0.5 now and reaches 0 half a
    // second later, when the rise begins. A hit before then still makes another bunny.
    timeSinceBunnyCollected = 0;
    ShowLaunch(*slot);
}

// ---- power-ups

MagicHatBomb::MagicHatBomb() : SlotComponent(Kind, 10, HatAnswers) {}

void MagicHatBomb::Init(engine::Ref<MagicHatView> view, int itemCount, ChipType type) {
    hatBehaviour = view;
    chipType = type;
    // A count of 3 removes the hat with its third launch. A count of 0 hides the number, and
    // FireRocket then never removes the hat. These fields are set before the view is checked, as
    // the rules need them without one too.
    hasBombsCount = itemCount >= 1;
    bombsCount = itemCount;
    if (!view) return;
    view->Init(chipType);
    view->SetCountActive(hasBombsCount);
    view->SetCount(bombsCount - bombsFired);
    ShowItem(view.Get(), timeSinceUp);
}

// Either the delay has run out, or the board has settled in a later move than that of the last
// launch: launched at settled move 4, it is ready at 5 even if delayUp has not passed.
bool MagicHatBomb::IsUp() const {
    return timeSinceMissleLaunched >= Settings().delayUp ||
           (slot && lastBombLaunchedMove < slot->game.board.lastSettledMove);
}

void MagicHatBomb::OnUpdate(float deltaTime) {
    timeSinceMissleLaunched += deltaTime;
    // Held at 0 until the hat is ready, so the item starts to rise at that moment. A hit may thus
    // launch it while it is still on its way up.
    timeSinceUp = IsUp() ? timeSinceUp + deltaTime : 0;
    ShowItem(hatBehaviour.Get(), timeSinceUp);
}

SlotDestroyResolution MagicHatBomb::OnDestroySlotComponent(const SharedDestroyParams& destroyParams) {
    if (destroyParams->isFromTap) return Resolution::Absorbed;
    // Missiles would launch each other for ever.
    const bool isHitByMissile =
        destroyParams->isHitByBomb && destroyParams->bombType == ChipType::SeekingMissle;
    // Returns before any timer is touched, so hits on a hat that is not ready don't prolong its
    // wait.
    if (!IsUp() || isHitByMissile) return Resolution::CountedOnly;
    FireRocket();
    return Resolution::LayerHit;
}

SlotDestroyResolution
MagicHatBomb::OnDestroyNeighbourSlotComponent(Slot&, const SharedDestroyParams& destroyParams) {
    if (destroyParams->IsBombSparingNeighbours() || !IsUp()) return Resolution::None;
    FireRocket();
    return Resolution::Absorbed;
}

void MagicHatBomb::FireRocket() {
    Slot& at = *slot;
    Match3Game& game = at.game;
    // The count, the move and the timers are all written before anything is started, so a hit that
    // comes back during the launch meets the new state.
    bombsFired++;
    lastBombLaunchedMove = game.board.lastSettledMove;
    timeSinceMissleLaunched = timeSinceUp = 0; // what it launches may hit it at once
    if (chipType == ChipType::MagicHatBomb)
        Carry(ChipType::Bomb);
    else if (chipType == ChipType::MagicHatRocket)
        Carry(game.RandomRange(0, 100) <= 50 ? ChipType::VerticalRocket : ChipType::HorizontalRocket);
    else
        game.board.actionManager.Start<SeekingMissileAction>(
            SeekingMissileAction::Parameters{.game = &game, .startSlot = &at});
    ShowLaunch(at);
    if (hatBehaviour) hatBehaviour->SetCount(bombsCount - bombsFired);
    // Comes last, because the lines above still need the hat's cell and view.
    if (hasBombsCount && bombsFired >= bombsCount) RemoveFromGame();
}

// Where no cell suits the power-up nothing flies, but FireRocket has already counted the launch
// and restarted the wait.
void MagicHatBomb::Carry(ChipType powerup) {
    Match3Game& game = slot->game;
    if (Slot* target = PlacePowerupAction::GetSlotThatCanBeReplacedWithPowerup(game, powerup))
        game.board.actionManager.Start<AnimateCarryPiece>(AnimateCarryPiece::InitArguments{
            .game = &game, .chipType = powerup, .originPosition = slot->position, .destinationSlot = target});
}

} // namespace ZVMatch3
