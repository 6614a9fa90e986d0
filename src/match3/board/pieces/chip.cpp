/*
 * Carries a piece through its time in a cell and picks the action that ends it. Each update
 * refreshes the view, moves the piece and checks for an exit. A hit goes through
 * OnDestroySlotComponent: a pickup loses a layer, while other pieces leave the cell and are then
 * fed to a monster, fired as a power-up, or destroyed plainly. The order matters: the piece leaves
 * its cell first, and from then on goals, game and effects are found through lastConnectedSlot,
 * which must still be set.
 */
#include "match3/board/pieces/chip.h"

#include "match3/board/actions/destroy_actions.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/mechanics/collect_coin_action.h"
#include "match3/mechanics/collect_goal_action.h"
#include "match3/mechanics/collect_points_action.h"
#include "match3/mechanics/disco_ball_actions.h"
#include "match3/mechanics/explosion_action.h"
#include "match3/mechanics/rocket_actions.h"
#include "match3/mechanics/seeking_missile_action.h"

// What happens to a piece in its cell, and how it ends. It never vanishes by itself: whatever takes it out is
// an action, which removes it from the game when it has shown how.

namespace ZVMatch3 {
namespace {

constexpr float DelayBetweenCoins = 0.15f; // seconds

template <class Action, class... Args>
void Start(Match3Game& game, Args&&... args) {
    game.board.actionManager.Start<Action>(std::forward<Args>(args)...);
}

// Goals count a flower as a kind of its own, in the colour of the piece that carries it.
ChipTypeDef FlowerOf(const Chip& chip) { return {ChipType::GrowingElementPiece, chip.itemColor}; }

// Where pickups are pushed away from.
IntVector2 CentreOf(const SlotDestroyParams& params) {
    // An explosion's centre wins over the match's first cell; with neither, the centre is the zero
    // position.
    if (params.isExplosion) return params.explosionCentre;
    return params.firstSlotOfMatch ? params.firstSlotOfMatch->position : IntVector2::zero;
}

// Who gets a piece. Moves need nobody: they go to their counter.
struct Receiver {
    GoalBase* goal = nullptr;
    MonsterElements::MonsterElementPieces* monster = nullptr;
};

// It flies there, at first away from the centre.
void Collect(Chip& chip, const Receiver& receiver, IntVector2 centre,
             const SharedDestroyParams& destroyParams) {
    // The piece has left its cell by now, so the last one it was connected to serves as the start
    // of the flight.
    Slot& from = *chip.lastConnectedSlot;
    Start<CollectGoalAction>(
        from.game, CollectGoalAction::CollectGoalParams{.goal = receiver.goal,
                                                        .monsterToFeed = receiver.monster,
                                                        .chip = &chip,
                                                        .game = &from.game,
                                                        .chipSlot = &from,
                                                        .isExplosion = destroyParams->isExplosion,
                                                        .explosionCentre = centre,
                                                        .destroyParams = destroyParams,
                                                        .collectMoreMovesCount = chip.MoreMovesCount()});
}

} // namespace

// ---- goals

void Chip::AddToGoalsAtStart(Match3Goals& goals) {
    // Counts the piece under its own kind and colour; a flower on it adds nothing here.
    goals.GetChipTypeCounter(ChipTypeDef::Create(*this)).countAtStart++;
}

bool Chip::IsCompatibleWithPickupGoal(const ChipTypeDef& chipTypeDef) const {
    // Either identity is enough: a red chip with a flower fits a goal for red chips and one for
    // red flowers.
    return ChipTypeDef::Create(*this).IsEqual(chipTypeDef) ||
           (hasGrowingElement && FlowerOf(*this).IsEqual(chipTypeDef));
}

GoalBase* Chip::GetActiveGoal() const {
    // Needs a piece that has been in a cell: there is no null check here, so callers must know
    // that it was.
    return lastConnectedSlot->game.goals.GetActiveGoal(ChipTypeDef::Create(*this));
}

GoalBase* Chip::GoalOfFlowerOrPiece() const {
    GoalBase* ofFlower =
        hasGrowingElement ? lastConnectedSlot->game.goals.GetActiveGoal(FlowerOf(*this)) : nullptr;
    // The flower's goal goes first; the piece's own is asked only when that one is missing or not
    // active.
    return ofFlower ? ofFlower : GetActiveGoal();
}

MonsterElements::MonsterElementPieces* Chip::PieceThatWillBeFedThisPiece() const {
    // A piece that was never in a cell has no board to ask.
    if (!lastConnectedSlot) return nullptr;
    return lastConnectedSlot->game.board.monsterElements.GetPieceThatNeedsFeeding(ChipTypeDef::Create(*this));
}

bool Chip::IsPartOfActiveGoal() const {
    if (!lastConnectedSlot) return false;
    // A piece with a flower isn't fed, just as in OnDestroySlotComponent, so a hungry monster
    // alone doesn't mark it as wanted.
    return (!hasGrowingElement && PieceThatWillBeFedThisPiece()) || GetActiveGoal();
}

void Chip::AttachGrowingElement(engine::Ref<TransformView> graphics) {
    growingElementGraphics = graphics;
    hasGrowingElement = true;
    // The flag is set and the answers refreshed before the view is looked at, so a piece without
    // graphics still carries its flower for goals and matching.
    RefreshAnswersAtRest();
    if (!graphics || !View()) return;
    View()->AddChild(*graphics);
    // Set after the parent, so that scale and position are relative to the piece's view.
    graphics->SetLocalScale(engine::Vec3(1));
    graphics->SetLocalPosition(engine::Vec3(0));
}

void Chip::DestroyGrowingElement() {
    // A second call does nothing. The piece itself stays; only the flower goes, and the answers
    // then allow a new one.
    if (!hasGrowingElement) return;
    if (growingElementGraphics) growingElementGraphics->ForceRemoveFromGame();
    hasGrowingElement = false;
    RefreshAnswersAtRest();
}

// ---- in its cell

void Chip::OnAddedToSlot(Slot&) {
    if (View()) View()->SetPartOfGoalActive(IsPartOfActiveGoal());
}

void Chip::Wobble(const WobbleAnimationSettings* settings) {
    // Without settings, a wobble that is under way goes on.
    if (settings) wobbleAnimation.Init(settings, View());
}

void Chip::OnUpdate(float deltaTime) {
    // Out of its cell the piece stands still here: the action that took it shows it from then on.
    if (!slot) return;
    if (TransformView* view = View()) UpdateView(*view, deltaTime);
    // The view was updated before this, so scale, jump and wobble go on while the piece rests. The
    // rest is for pieces that moved in this step, so an exit is noticed on arrival.
    if (!Move(deltaTime)) return;
    slot->OnSlotComponentMadeATransformChange(*this);
    if (IsFallingPickupElement() && slot->isExitForFallingChip && !slot->IsSlotGravitySuspended())
        DoDestroyFallingPickupElement();
}

void Chip::UpdateView(TransformView& view, float deltaTime) {
    jumpBehaviour.Update(*this, deltaTime);
    view.SetPartOfGoalActive(IsPartOfActiveGoal());
    wobbleAnimation.Update(deltaTime);

    const GeneralSettings& settings = slot->game.Settings().generalSettings;
    // A falling element is neither power-up nor pickup by its traits, so it gets the scale of
    // plain chips.
    float scale = IsPowerup()         ? settings.bombScaleMult
                  : IsPickupElement() ? settings.pickupScaleMult
                                      : settings.chipScaleMult;
    // Multiplies the scale of the kind instead of replacing it: 0.9 with a trap scale of 0.8 gives
    // 0.72. The piece's own hold on gravity doesn't count.
    if (slot->IsSlotGravitySuspendedByComponentOtherThan(this)) scale *= settings.trapScaleMult;
    view.SetSlotOffsetPosition(slot->offsetPosition);
    view.SetSlotLocalScale(slot->offsetScale * engine::Vec3(scale, scale, 1));
}

// ---- its cell is destroyed

SlotDestroyResolution Chip::OnDestroySlotComponent(const SharedDestroyParams& destroyParams) {
    // The parameters are shared by everything that this destruction reaches, so what is written
    // here is seen by the others.
    SlotDestroyParams& params = *destroyParams;
    if (!CanBeDestroyed() || (params.isHitByBomb && !Answers().canReactWithBomb)) return {};
    if (IsPickupElement()) {
        // Set before the layer is taken off, so the rocket stops even if the pickup has layers
        // left and stays.
        if (IsStoppingRocket()) params.isRocketStopped = true;
        DoDestroyLevel(destroyParams);
        // Reported as destroyed for a lost layer too, and what lies beneath is spared this hit.
        return {.isDestroyed = true, .stopPropagation = true};
    }
    // Held before the piece leaves, because slot no longer leads to the cell after RemoveFromSlot.
    Slot& from = *lastConnectedSlot;
    Match3Game& game = from.game;
    RemoveFromSlot();
    // A tap is reported as a move only here, once the piece has proved that it can be destroyed.
    if (params.isFromTap) game.OnUserMadeMove();
    GoalBase* goal = GetActiveGoal();
    // Here the piece's own goal comes first and the flower's second, the reverse of
    // GoalOfFlowerOrPiece.
    if (!goal && hasGrowingElement) goal = game.goals.GetActiveGoal(FlowerOf(*this));
    auto* monster = PieceThatWillBeFedThisPiece();

    // A power-up gets its points in DestroyBomb, when it fires; counting it here too would give
    // them twice.
    if (!IsPowerup()) CollectPointsAction::OnChipDestroy(*this, destroyParams);
    // Coins leave one after another: with three, they start after 0, 0.15 and 0.3 seconds.
    for (int i = 0; i < carriesCoins; i++)
        Start<CollectCoinAction>(
            game, CollectCoinAction::InitArguments{&game, &from, DelayBetweenCoins * float(i)});
    // A hungry monster goes before the power-up's effect and before any goal, unless the piece
    // carries a flower.
    if (monster && !hasGrowingElement)
        Collect(*this, {.monster = monster}, params.explosionCentre, destroyParams);
    else if (IsPowerup())
        DestroyPowerup(destroyParams);
    else
        DestroyPlain(destroyParams, goal);
    // No flag is set, so unlike a pickup the piece doesn't stop the hit from going on.
    return {};
}

void Chip::DestroyPowerup(const SharedDestroyParams& destroyParams) {
    const SlotDestroyParams& params = *destroyParams;
    Match3Game& game = lastConnectedSlot->game;
    // Rockets that cross fire across each other.
    if (IsRocket() && params.isHitByBomb && params.bombType == chipType) {
        // A horizontal rocket hit by a horizontal one becomes vertical, since firing along the
        // same line would add nothing. It must turn before DestroyBomb, which takes the direction
        // from chipType, and the view is set up again to match.
        Init(chipType == ChipType::HorizontalRocket ? ChipType::VerticalRocket : ChipType::HorizontalRocket,
             itemColor);
        if (auto* view = GetComponentBehaviour<SolidPieceView>()) view->Init(*this);
    }
    // With the setting on, a power-up hit by another one goes through the delayed action even if
    // its delay is 0. Disco balls are exempt, so their hits wait only for a real delay.
    const bool isWaiting = params.isHitByBomb && params.bombType != ChipType::DiscoBall &&
                           game.Settings().generalSettings.waitIfRocketHitsPowerup;
    if (params.activationDelay > 0 || isWaiting)
        Start<DestroyAfterAction>(game,
                                  DestroyAfterAction::InitArguments{&game, destroyParams, lastConnectedSlot,
                                                                    this, params.activationDelay});
    else
        DestroyBomb(destroyParams);
    // Counted once, whether the power-up fires now or later.
    if (params.IsFromSwapOrTap()) game.board.AddMatch();
}

void Chip::DestroyPlain(const SharedDestroyParams& destroyParams, GoalBase* goal) {
    SlotDestroyParams& params = *destroyParams;
    Slot& from = *lastConnectedSlot;
    Match3Game& game = from.game;
    // Building a power-up goes before the goal: the piece joins that animation and no collecting
    // flight starts here.
    if (params.isCreatingPowerupFromThisMatch)
        params.AddChipForPowerupCreateAnimation(this);
    else if (goal)
        Collect(*this, {.goal = goal}, params.explosionCentre, destroyParams);
    else if (params.isHitByBomb && params.isExplosion)
        Start<DestroyChipActionExplosion>(game, *this, from, params.explosionCentre, destroyParams);
    else
        Start<DestroyChipAction>(game, DestroyChipAction::InitArguments{this, &from, destroyParams});
}

// Also reached without DestroyPowerup, as it is public. It relies on lastConnectedSlot, and hands
// the piece itself to the actions, except for the missile.
void Chip::DestroyBomb(const SharedDestroyParams& destroyParams) {
    const SlotDestroyParams& params = *destroyParams;
    Slot& from = *lastConnectedSlot;
    Match3Game& game = from.game;
    // A disco ball gets no points at this place.
    if (IsPowerup() && chipType != ChipType::DiscoBall)
        CollectPointsAction::OnChipDestroy(*this, destroyParams);

    switch (chipType) {
    case ChipType::Bomb:
        return Start<ExplosionAction>(
            game, game,
            ExplosionAction::ExplosionSettings{.bombChip = this,
                                               .position = from.position,
                                               .radius = 3,
                                               .isHavingCarpet = params.isHavingCarpet,
                                               .isUsingBombAreaOfEffect = true});
    case ChipType::HorizontalRocket:
    case ChipType::VerticalRocket:
        return Start<FlyLineRocketAction>(game,
                                          FlyLineRocketAction::Params{.bombChip = this,
                                                                      .game = &game,
                                                                      .position = from.position,
                                                                      .rocketType = chipType,
                                                                      .prelock = true,
                                                                      .canUseScale = params.IsFromSwapOrTap(),
                                                                      .isHavingCarpet = params.isHavingCarpet,
                                                                      .swapParams = params.swapParams});
    case ChipType::DiscoBall: {
        DiscoParams disco;
        // Nobody has swapped a colour in, so the game chooses the one to clear.
        disco.InitWithItemColor(&from, game, game.BestItemColorForDiscoBomb());
        disco.originBomb = this;
        return Start<DiscoBallDestroyInstantAction>(game, disco);
    }
    case ChipType::SeekingMissle:
        Start<SeekingMissileAction>(game,
                                    SeekingMissileAction::Parameters{.game = &game,
                                                                     .startSlot = &from,
                                                                     .isHavingCarpet = params.isHavingCarpet,
                                                                     .doCrossExplosion = true});
        // The action is given the cell but not the piece, so nothing else would remove it.
        return RemoveFromGame();
    default: return;
    }
}

// ---- pickups

SlotDestroyResolution Chip::OnDestroyNeighbourSlotComponent(Slot&, const SharedDestroyParams& destroyParams) {
    // Only pickups answer to a match beside them, and not while something suspends matching in
    // their cell or the bomb spares neighbours.
    if (!IsPickupElement() || !CanBeDestroyed() || Answers().isSlotMatchingSuspended ||
        destroyParams->IsBombSparingNeighbours())
        return {};
    DoDestroyLevel(destroyParams);
    return {.isDestroyed = true};
}

// Takes off one layer and collects the pickup when none is left. The last layer is level 0: from
// level 1, the first hit leaves 0 and the piece stays, the second gives -1 and it goes.
void Chip::DoDestroyLevel(const SharedDestroyParams& destroyParams) {
    const IntVector2 centre = CentreOf(*destroyParams);
    if (chipType == ChipType::MoreMovesChip) { // it has a single layer: its level counts moves
        RemoveFromSlot();
        // Leaves before the level is lowered, because the count of moves is read from it: level 4
        // gives 5 moves. The empty receiver names neither goal nor monster.
        return Collect(*this, {}, centre, destroyParams);
    }
    itemLevel--;
    if (auto* view = GetComponentBehaviour<MultiLayerItemView>()) view->SetLayerIndex(itemLevel);
    if (itemLevel >= 0) return;
    RemoveFromSlot();
    // Asked after leaving the cell, which works because the goal is found through
    // lastConnectedSlot.
    if (GoalBase* goal = GetActiveGoal())
        Collect(*this, {.goal = goal}, centre, destroyParams);
    else
        Start<DestroyFromGravityAction>(lastConnectedSlot->game, *this, *lastConnectedSlot);
}

void Chip::DoDestroyFallingPickupElement() {
    if (!slot) return;
    // Taken before RemoveFromSlot, as the flight still has to start from this cell.
    Slot& from = *slot;
    Match3Game& game = from.game;
    RemoveFromSlot();
    // Told whether or not a goal is active; the flight below starts in both cases, with a null
    // goal if there is none.
    game.extraFallingChips.OnFallingElementPickup(*this);
    Start<CollectGoalAction>(game,
                             CollectGoalAction::CollectGoalParams{
                                 .goal = GetActiveGoal(), .chip = this, .game = &game, .chipSlot = &from});
    game.Play(SFXType::GingerbreadManRescue);
}

void Chip::RemoveFromGameWithPickupGoal(const SharedDestroyParams& destroyParams) {
    GoalBase* goal = GoalOfFlowerOrPiece();
    // Nobody wants it, so it goes at once; otherwise the action keeps it until it has been
    // collected.
    if (!goal) return RemoveFromGame();
    Match3Game& game = lastConnectedSlot->game;
    Start<CollectGoalAction>(game,
                             CollectGoalAction::CollectGoalParams{
                                 .goal = goal, .chip = this, .game = &game, .destroyParams = destroyParams});
}

} // namespace ZVMatch3
