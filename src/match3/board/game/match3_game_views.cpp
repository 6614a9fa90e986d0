/*
 * Takes views from the pools and prepares them for their use: placed at a slot, tied to a
 * component, given a colour or a look. The methods end in NextObject, which turns a missing pool
 * into an empty Ref, so callers have to be ready to get nothing. Those that go through ShownPool,
 * or ask for the HUD themselves, give nothing while it is off; the others take their pool
 * directly. Slot and component are touched only by the few methods that are given them.
 */
#include "core/scenes/component_pool.h"
#include "engine/log.h"
#include "match3/board/game/match3_game.h"

// Views, as effects and the board's things take them from the pools.

namespace ZVMatch3 {

using engine::Ref;

namespace {

// What the pool hands out next; none without a pool.
Ref<engine::SceneObject> NextObject(ViewPool* pool, bool activate = true) {
    // With activate false the pool is asked for an object that is not yet switched on.
    auto next = pool ? pool->Next(activate) : Ref<engine::Component>();
    return next ? next->object : nullptr;
}

// Empty in three cases: there is no pool, the pool gives nothing, or the object has no T.
template <class T>
Ref<T> Next(ViewPool* pool, bool activate = true) {
    auto view = NextObject(pool, activate);
    return view ? view->Get<T>() : Ref<T>();
}

} // namespace

// Null while the HUD is off, which NextObject takes like a missing pool, so the methods using this
// need no test of their own.
ViewPool* Match3Game::ShownPool(PieceType type) const { return IsHudEnabled() ? GetPool(type) : nullptr; }
ViewPool* Match3Game::ShownPool(PieceType type, ChipType chipType) const {
    return IsHudEnabled() ? GetPool(type, chipType) : nullptr;
}

// Only places the view at the centre of the slot; no component knows of it yet. AddView does that
// part.
Ref<engine::SceneObject> Match3Game::CreateView(const Slot& slot, ViewPool* pool) {
    auto view = NextObject(pool);
    if (view) view->SetLocalPosition(slot.LocalPositionOfCenter());
    return view;
}

Ref<engine::SceneObject> Match3Game::AddView(SlotComponent& component, const Slot& slot, ViewPool* pool) {
    auto view = CreateView(slot, pool);
    if (!view) return {};
    // An object may carry several such behaviours, and the component needs them all to reach them
    // later through GetComponentBehaviour.
    for (const auto& behaviour : view->GetAll<SlotComponentBehavoiour>()) component.Add(behaviour);
    return view;
}

void Match3Game::AddLayeredView(SlotComponent& component, const Slot& slot, ViewPool* pool, ChipType look,
                                int layer) {
    // The layered view is looked up through the component and not in the result of AddView, so
    // this relies on AddView having registered it first. Without one the look and layer are
    // dropped.
    AddView(component, slot, pool);
    if (auto* view = component.GetComponentBehaviour<MultiLayerItemView>()) view->Init(look, layer);
}

// ---------------------------------------------------------------- off with the other views

Ref<TransformView> Match3Game::CreatePieceTypeBehaviour(ChipType chipType) {
    // Asked here and not through ShownPool, so that the error below is logged only for a pool that
    // is really absent, not for a HUD that is off.
    if (!IsHudEnabled()) return {};
    ViewPool* pool = GetPool(PieceType::PowerupChip, chipType);
    if (!pool) {
        engine::LogError("NO POOL FOR {}", engine::NameOf(chipType));
        return {};
    }
    auto view = NextObject(pool);
    if (!view) return {};
    // The look is optional: an object without a SolidPieceView is still returned by its
    // TransformView.
    if (auto look = view->Get<SolidPieceView>()) look->Init(chipType);
    return view->Get<TransformView>();
}

// The pool must be listed under Chip with GrowingElementPiece among its chip types. Recolor passes
// the result straight on, empty or not.
Ref<TransformView> Match3Game::CreateGrowingElementPieceBehaviour() {
    return Next<TransformView>(ShownPool(PieceType::Chip, ChipType::GrowingElementPiece));
}

Ref<MonsterElementView> Match3Game::CreateMonsterElementBehaviour() {
    return Next<MonsterElementView>(ShownPool(PieceType::MonsterElement));
}

Ref<CarpetSpreadView> Match3Game::CreateCarpetSpread() {
    return Next<CarpetSpreadView>(ShownPool(PieceType::CarpetSpread));
}

// Passes false for activate, as the coin and the points display do, so switching the view on is
// left to whoever takes it.
Ref<BurriedElementView> Match3Game::CreateBurriedElement() {
    return Next<BurriedElementView>(ShownPool(PieceType::BurriedBunny), false);
}

Ref<engine::SceneObject> Match3Game::CreateFlyingSaucer() {
    return NextObject(ShownPool(PieceType::FlyingSaucer));
}

Ref<TransformView> Match3Game::CreateCoin() { return Next<TransformView>(ShownPool(PieceType::Coin), false); }

Ref<TransformView> Match3Game::CreatePointsDisplay() {
    return Next<TransformView>(ShownPool(PieceType::PointsDisplay), false);
}

Ref<FlyingPieceView> Match3Game::CreateRocketPiece() {
    auto view = Next<FlyingPieceView>(ShownPool(PieceType::RocketPiece));
    // Done on every take, since an object from a pool may have been in use before.
    if (view) view->Init();
    return view;
}

Ref<FlyingPieceView> Match3Game::CreateSeekingMissile() {
    auto view = Next<FlyingPieceView>(ShownPool(PieceType::SeekingMissile));
    if (view) view->Init();
    return view;
}

// ---------------------------------------------------------------- there in any case

Ref<HammerAnimationView> Match3Game::CreateHammerAnimationBehaviour() {
    return Next<HammerAnimationView>(GetPool(PieceType::HammerAnimation));
}

Ref<LightingBolt> Match3Game::CreateLightingBolt() {
    return Next<LightingBolt>(GetPool(PieceType::LightingBolt));
}

Ref<LightingBolt> Match3Game::CreateLightingBoltChip() {
    return Next<LightingBolt>(GetPool(PieceType::LightingBoltChip));
}

Ref<LightingBolt> Match3Game::CreateLightingBoltPowerup() {
    return Next<LightingBolt>(GetPool(PieceType::LightingBoltPowerup));
}

// Placed at the slot but not added to any of its components, so the slot won't look after it.
Ref<TransformView> Match3Game::CreateChipFeather(Slot& slot, ItemColor itemColor) {
    auto view = CreateView(slot, GetPool(PieceType::ChipFeather));
    if (!view) return {};
    if (auto feather = view->Get<ChipFeatherView>()) feather->Init(itemColor);
    return view->Get<TransformView>();
}

Ref<engine::SceneObject> Match3Game::CreateParticles(const Chip& chip, PieceType pieceType, ChipType chipType,
                                                     ItemColor itemColor) {
    // Type, chip type and colour must all fit one pool entry. A colour that is not listed gives no
    // particles, even if the chip type is.
    auto particles = NextObject(GetPool(pieceType, chipType, itemColor));
    // Placed at the chip's view and not at its slot, so they appear where a moving chip is seen.
    // Without a view they stay where the pool left them.
    if (particles && chip.View()) particles->SetLocalPosition(chip.View()->LocalPosition());
    return particles;
}

Ref<PipeView> Match3Game::CreatePipeDontAddToSlot() { return Next<PipeView>(GetPool(PieceType::Pipe)); }

Ref<ConveyorBeltView> Match3Game::CreateConveyorBeltView() {
    return Next<ConveyorBeltView>(GetPool(PieceType::ConveyorBelt));
}

} // namespace ZVMatch3
