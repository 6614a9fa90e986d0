/*
 * Removes pieces from the board over time, and holds cells until their content is destroyed.
 * PieceRemovalAction can lock a cell against gravity, animates the piece by the Course its
 * subclass supplies, and then takes it out of the game. HoldAction locks its cells while a
 * subclass shows a preview or a blink, and frees them just before End does the destroying. In
 * both, Init must come before the first update, as it stores the slot or game that the updates
 * read.
 */
#include "match3/board/actions/destroy_actions.h"

#include "core/basics/zv_math.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/light_slot_component.h"

namespace ZVMatch3 {

// ---- one piece

template <class Settings>
PieceRemovalAction::Course PieceRemovalAction::CourseOf(const Settings& s) {
    Course course{.duration = s.duration,
                  .animationCurve = s.animationCurve,
                  .fromScale = s.fromScale,
                  .toScale = s.toScale,
                  .fromAlpha = s.fromAlpha,
                  .toAlpha = s.toAlpha,
                  .holdGravityOnChip = s.holdGravityOnChip,
                  .holdGravityDuration = s.holdGravityDuration};
    // Settings types without a lightIntensity keep the default of Course; the check is made at
    // compile time.
    if constexpr (requires { s.lightIntensity; }) course.lightIntensity = s.lightIntensity;
    return course;
}

// The slot is stored before GetCourse is called, because subclasses reach their settings through
// it. One that needs more than the slot must store that before it calls this.
void PieceRemovalAction::Init(SlotComponent& piece, Slot& from) {
    chip = &piece;
    slot = &from;
    const Course course = GetCourse();
    if (course.holdGravityOnChip) {
        chipLock = lockContainer.NewLock({.isSlotGravitySuspended = true});
        chipLock->LockSlot(slot);
    }
    if (auto* light = slot->Light(); light && course.lightIntensity > 0)
        light->AddLight(course.lightIntensity);
}

// The step time passed in is ignored: the timer runs by the board's currentDeltaTime. The end is
// checked before time is added, so the last pose stays for one step. With a duration of 0.1 and
// steps of 0.04 the timer reaches 0.12 in the third update, the share is clamped to 1, and the
// fourth update removes the piece.
void PieceRemovalAction::OnUpdate(float) {
    if (!hasBegun) Begin();
    hasBegun = true;
    const Course course = GetCourse();
    if (timer >= course.duration) {
        lockContainer.UnlockAll();
        chip->RemoveFromGame();
        isAlive = false;
        return;
    }
    timer += slot->game.board.currentDeltaTime;
    // Gravity can resume in the cell before the piece has vanished; if the hold is longer, the
    // removal releases it at the latest.
    if (chipLock && timer >= course.holdGravityDuration) {
        chipLock->UnlockAll();
        chipLock = nullptr;
    }
    if (auto* view = chip->View()) Show(*view, engine::Clamp01(timer / course.duration));
}

void PieceRemovalAction::Show(TransformView& view, float share) const {
    const Course course = GetCourse();
    const float progress = course.animationCurve.Eval(share);
    // Unclamped, so a curve that overshoots carries the scale past its end: from 1 to 2 at a
    // progress of 1.2 gives 2.2.
    const float scale = engine::LerpUnclamped(course.fromScale, course.toScale, progress);
    view.SetLocalScale({scale, scale, 1});
    view.SetAlpha(engine::Lerp(course.fromAlpha, course.toAlpha, progress));
}

namespace {

Match3Particles& ParticlesOf(const Slot& slot) { return slot.game.particles; }

} // namespace

bool DestroyChipAction::InitArguments::IsFromRocket() const {
    return destroyParams && destroyParams->IsHitByRocket();
}

// The arguments are stored first, because the base Init calls GetCourse, which reads the slot and
// the rocket hit from them.
void DestroyChipAction::Init(const InitArguments& arguments) {
    initArguments = arguments;
    PieceRemovalAction::Init(*arguments.chip, *arguments.slot);
}

// The rocket settings need both a hit by a rocket and the switch in the ordinary settings; without
// destroyParams a piece counts as not hit.
const DestroyChipActionSettings& DestroyChipAction::Settings() const {
    const Match3Settings& settings = initArguments.slot->game.Settings();
    return settings.destroyActionSettings.useRocketDestroySettings && initArguments.IsFromRocket()
               ? settings.destroyActionSettingsRocket
               : settings.destroyActionSettings;
}

PieceRemovalAction::Course DestroyChipAction::GetCourse() const { return CourseOf(Settings()); }

void DestroyChipAction::Begin() {
    const Chip& piece = *initArguments.chip;
    const auto effect = ParticlesOf(*slot).CreateParticles(
        piece, initArguments.IsFromRocket() ? PositionType::OnDestroyChipRocket : PositionType::OnDestroyChip,
        piece.chipType, piece.itemColor);
    auto* view = piece.GetComponentBehaviour<ChipView>();
    if (!view) return;
    view->SetBrightness(Settings().brightness);
    if (Settings().useChipAnimation) view->StartChipDestroyAnimation(effect);
}

// The push leads away from the bomb's cell, starting where the piece is drawn, which may lie off
// its cell while it moves. Without a view the last connected cell stands in. The particles are
// made here already, not in the first update.
void DestroyChipActionExplosion::Init(Chip& piece, Slot& from, IntVector2 bombOriginPostion,
                                      const SharedDestroyParams& destroyParams) {
    PieceRemovalAction::Init(piece, from);
    const Match3Game& game = from.game;
    const DestroyChipActionExplosionSettings& settings = game.Settings().destroyChipActionExplosionSettings;
    if (auto* view = piece.View()) {
        view->SetSortingLayer(settings.sorting);
        startPosition = view->LocalPosition();
    } else if (piece.lastConnectedSlot) {
        startPosition = piece.lastConnectedSlot->LocalPositionOfCenter();
    }
    engine::Vec3 away = startPosition - game.LocalPositionOfCenter(bombOriginPostion);
    away.z = 0;
    endPosition = startPosition + Direction(away) * settings.distance;
    if (!settings.useParticles) return;
    if (destroyParams && destroyParams->bombType == ChipType::DiscoBall)
        ParticlesOf(from).CreateParticles(from, PositionType::OnDestroyChipDiscoBomb);
    else
        ParticlesOf(from).CreateParticles(piece, PositionType::OnDestroyChipExplosion, piece.chipType,
                                          piece.itemColor);
}

PieceRemovalAction::Course DestroyChipActionExplosion::GetCourse() const {
    const DestroyChipActionExplosionSettings& s = slot->game.Settings().destroyChipActionExplosionSettings;
    return {.duration = s.duration,
            .animationCurve = s.animationCurve,
            .fromScale = s.fromScale,
            .toScale = 0,
            .holdGravityOnChip = s.holdGravityOnChip,
            .holdGravityDuration = s.holdGravityDuration,
            .lightIntensity = s.lightIntensity};
}

void DestroyChipActionExplosion::Show(TransformView& view, float share) const {
    const DestroyChipActionExplosionSettings& settings =
        slot->game.Settings().destroyChipActionExplosionSettings;
    const float progress = settings.animationCurve.Eval(share);
    view.SetLocalPosition(engine::LerpUnclamped(startPosition, endPosition, progress));
    // Without a scale curve of its own the shrinking follows the movement. With fromScale 1.2 and
    // `shrunk` 0.25 the scale is 1.2 * 0.75 = 0.9.
    const float shrunk = settings.useScaleCurve ? settings.scaleCurve.Eval(share) : progress;
    const float scale = settings.fromScale * (1 - shrunk);
    view.SetScalerScale({scale, scale, 1});
}

void DestroyChipActionGrow::Init(Chip& piece, Slot& from) {
    PieceRemovalAction::Init(piece, from);
    if (auto* view = piece.View())
        view->SetSortingLayer(from.game.Settings().destroyActionGrowSettings.sortingLayer);
}

PieceRemovalAction::Course DestroyChipActionGrow::GetCourse() const {
    return CourseOf(slot->game.Settings().destroyActionGrowSettings);
}

void DestroyFromGravityAction::Init(Chip& piece, Slot& from) {
    PieceRemovalAction::Init(piece, from);
    if (from.game.Settings().destroyFromGravityAction.activateParticles)
        ParticlesOf(from).CreateParticles(piece, PositionType::OnDestroyChip, piece.chipType,
                                          piece.itemColor);
}

PieceRemovalAction::Course DestroyFromGravityAction::GetCourse() const {
    return CourseOf(slot->game.Settings().destroyFromGravityAction);
}

PieceRemovalAction::Course DestroyBoxAction::GetCourse() const {
    return CourseOf(slot->game.Settings().destroyBoxActionSettings);
}

void DestroyBoxAction::Begin() {
    ParticlesOf(*slot).CreateParticles(slot->LocalPositionOfCenter(), PositionType::BoxDestroy, ChipType::Box,
                                       0);
}

// ---- held cells

void HoldAction::Init(Match3Game& on, const std::vector<Slot*>& slots) {
    game = &on;
    globalLock = lockContainer.NewLock();
    globalLock->SuspendAll();
    globalLock->LockSlots(slots);
}

// Begin runs once, in the first update, and gives the time to hold. The locks go before End, which
// destroys what is in these cells and would otherwise find them still locked. A hold of 0 ends in
// the first update without any Show.
void HoldAction::OnUpdate(float) {
    if (!hold) hold = Begin();
    if (timer >= *hold) {
        globalLock->UnlockAll();
        isAlive = false;
        End();
        return;
    }
    timer += game->FrameTime();
    Show(engine::Clamp01(timer / *hold));
}

namespace {

void SetBrightness(const Chip* chip, float brightness) {
    if (auto* view = chip ? chip->View() : nullptr) view->SetBrightness(brightness);
}

// A curve value of 0 gives the normal brightness 1 and a value of 1 the one in the settings: with
// brightness 3, a value of 0.5 gives 1 + 0.5 * 2 = 2.
float BlinkBrightness(const DestroyMatchingIslandBlinkActionSettings& settings, float share) {
    return 1 + settings.brightnessCurve.Eval(share) * (settings.brightness - 1);
}

} // namespace

void DestroyMatchingIslandAction::Init(const InitArguments& arguments) {
    initArguments = arguments;
    HoldAction::Init(*arguments.game, arguments.allSlots);
}

// Without a power-up slot the first matched cell is the origin, so allSlots must not be empty
// then. autoMatchDuration can only lengthen the hold: with a minimum of 0.2, 0.35 gives 0.35 and
// 0.1 gives 0.2.
float DestroyMatchingIslandAction::Begin() {
    const std::vector<Slot*>& slots = initArguments.allSlots;
    Slot* powerupSlot = initArguments.slotWherePowerupIsCreated;
    preview = game->Screen().NewMatchPreview({.game = *game,
                                              .originSlot = powerupSlot ? powerupSlot : slots.front(),
                                              .matchingSlots = slots,
                                              .ignoreSlots = slots});
    const SwipeAffectorSettings& settings = game->Settings().swipeAffectorSettings;
    return settings.useAutoMatchDuration ? std::max(settings.minAffectorDuration, settings.autoMatchDuration)
                                         : settings.minAffectorDuration;
}

void DestroyMatchingIslandAction::Show(float) {
    if (preview) preview->Update();
}

void DestroyMatchingIslandAction::End() {
    if (preview) {
        preview->GiveLightingBoltsTo(initArguments.boltCollection->bolts);
        preview->OnAfterDestroy();
        preview->Clear();
    }
    game->FinishDestroySlots(initArguments);
}

void DestroyMatchingIslandBlinkAction::Init(const InitArguments& arguments) {
    initArguments = arguments;
    HoldAction::Init(*arguments.game, arguments.allSlots);
}

float DestroyMatchingIslandBlinkAction::Begin() {
    return game->Settings().destroyIslandBlinkSettings.dulationToHold;
}

void DestroyMatchingIslandBlinkAction::Show(float share) {
    const auto& settings = game->Settings().destroyIslandBlinkSettings;
    if (!settings.useBlink) return;
    for (const Slot* slot : initArguments.allSlots)
        SetBrightness(slot->GetSlotComponent<Chip>(), BlinkBrightness(settings, share));
}

// The last blink pose needn't end at brightness 1, so it is put back before the cells are
// finished.
void DestroyMatchingIslandBlinkAction::End() {
    if (game->Settings().destroyIslandBlinkSettings.useBlink)
        for (const Slot* slot : initArguments.allSlots) SetBrightness(slot->GetSlotComponent<Chip>(), 1);
    game->FinishDestroySlots(initArguments);
}

void DestroyAfterAction::Init(const InitArguments& arguments) {
    initArguments = arguments;
    HoldAction::Init(*arguments.game, {arguments.slot});
}

float DestroyAfterAction::Begin() {
    // Drawn in any case, or the delay would change the rest of the game.
    const auto& settings = game->Settings().destroyAfterSettings;
    const float drawn = game->RandomRange(settings.dulationToHold, settings.durationToHoldMax);
    // The draw counts only if no delay was given: a delay of 0.5 wins over a draw of 0.3, a delay
    // of 0 leaves 0.3.
    return initArguments.delay > 0 ? initArguments.delay : drawn;
}

void DestroyAfterAction::Show(float share) {
    const auto& settings = game->Settings().destroyAfterSettings;
    if (settings.useBlink) SetBrightness(initArguments.chip, BlinkBrightness(settings, share));
}

// The chip must still be there when the hold ends, as DestroyBomb is called on it unchecked.
void DestroyAfterAction::End() {
    if (game->Settings().destroyAfterSettings.useBlink) SetBrightness(initArguments.chip, 1);
    initArguments.chip->DestroyBomb(initArguments.destroyParams);
}

} // namespace ZVMatch3
