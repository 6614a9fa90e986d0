/*
 * Hands out views from the pools and attaches them to components. A request picks a pool by type,
 * and where needed by chip type and colour, takes its next object and looks up the wanted
 * behaviour on it. A missing pool passes through these steps as null and comes out as an empty
 * reference, so callers check just the result. Going through ShownPool ties a view to
 * IsHudEnabled, while going through GetPool directly makes it available regardless.
 */
#include "core/scenes/component_pool.h"
#include "engine/lists.h"
#include "engine/log.h"
#include "match3/board/game/piece_creator.h"

// Views, as effects and the board's things take them from the pools.

namespace ZVMatch3 {

using engine::Ref;

namespace {

// What the pool hands out next; none without a pool.
Ref<engine::SceneObject> NextObject(ViewPool* pool, bool activate = true) {
    // The result is empty both without a pool and when the pool has nothing to give. With activate
    // false the object is handed out inactive and the caller has to switch it on.
    const auto next = pool ? pool->Next(activate) : Ref<engine::Component>();
    return next ? next->object : nullptr;
}

template <class T>
Ref<T> Next(ViewPool* pool, bool activate = true) {
    auto view = NextObject(pool, activate);
    return view ? view->Get<T>() : Ref<T>();
}

} // namespace

// Returning null here is what turns views off: the helpers below accept a null pool, so their
// callers need no check of their own.
ViewPool* PieceCreator::ShownPool(PieceType type) const { return IsHudEnabled() ? GetPool(type) : nullptr; }

ViewPool* PieceCreator::ShownPool(PieceType type, ChipType chipType) const {
    return IsHudEnabled() ? GetPool(type, chipType) : nullptr;
}

Ref<engine::SceneObject> PieceCreator::CreateView(const Slot& slot, ViewPool* pool) {
    auto view = NextObject(pool);
    // Placed in local coordinates at the centre of the cell.
    if (view) view->SetLocalPosition(slot.LocalPositionOfCenter());
    return view;
}

Ref<engine::SceneObject> PieceCreator::AddView(SlotComponent& component, const Slot& slot, ViewPool* pool) {
    auto view = CreateView(slot, pool);
    if (!view) return {};
    // Attaches the behaviours found on the object to the component. GetComponentBehaviour finds
    // them there afterwards, so AddView has to run before such a lookup.
    for (const auto& behaviour : view->GetAll<SlotComponentBehavoiour>()) component.Add(behaviour);
    return view;
}

void PieceCreator::AddLayeredView(SlotComponent& component, const Slot& slot, ViewPool* pool, ChipType look,
                                  int layer) {
    AddView(component, slot, pool);
    // Without a view there is nothing to initialise and the component stays as it is.
    if (auto* view = component.GetComponentBehaviour<MultiLayerItemView>()) view->Init(look, layer);
}

// ---- off with the other views

Ref<TransformView> PieceCreator::CreatePieceTypeBehaviour(ChipType chipType) {
    // Checked apart from the lookup, since a null from ShownPool could mean either views off or no
    // pool. This way the error is logged only for a pool that is really absent.
    if (!IsHudEnabled()) return {};
    ViewPool* pool = GetPool(PieceType::PowerupChip, chipType);
    if (!pool) {
        engine::LogError("NO POOL FOR {}", engine::NameOf(chipType));
        return {};
    }
    const auto view = NextObject(pool);
    if (!view) return {};
    if (auto look = view->Get<SolidPieceView>()) look->Init(chipType);
    return view->Get<TransformView>();
}

Ref<TransformView> PieceCreator::CreateGrowingElementPieceBehaviour() {
    return Next<TransformView>(ShownPool(PieceType::Chip, ChipType::GrowingElementPiece));
}

Ref<MonsterElementView> PieceCreator::CreateMonsterElementBehaviour() {
    return Next<MonsterElementView>(ShownPool(PieceType::MonsterElement));
}

Ref<CarpetSpreadView> PieceCreator::CreateCarpetSpread() {
    return Next<CarpetSpreadView>(ShownPool(PieceType::CarpetSpread));
}

Ref<BurriedElementView> PieceCreator::CreateBurriedElement() {
    // Handed out inactive, like the coin and the points.
    return Next<BurriedElementView>(ShownPool(PieceType::BurriedBunny), false);
}

Ref<engine::SceneObject> PieceCreator::CreateFlyingSaucer() {
    return NextObject(ShownPool(PieceType::FlyingSaucer));
}

Ref<TransformView> PieceCreator::CreateCoin() {
    return Next<TransformView>(ShownPool(PieceType::Coin), false);
}

Ref<TransformView> PieceCreator::CreatePointsDisplay() {
    return Next<TransformView>(ShownPool(PieceType::PointsDisplay), false);
}

Ref<FlyingPieceView> PieceCreator::CreateRocketPiece() {
    auto view = Next<FlyingPieceView>(ShownPool(PieceType::RocketPiece));
    // Init has already run when the caller gets the piece; the seeking missile is treated alike.
    if (view) view->Init();
    return view;
}

Ref<FlyingPieceView> PieceCreator::CreateSeekingMissile() {
    auto view = Next<FlyingPieceView>(ShownPool(PieceType::SeekingMissile));
    if (view) view->Init();
    return view;
}

// ---- there in any case

Ref<HammerAnimationView> PieceCreator::CreateHammerAnimationBehaviour() {
    // GetPool is asked directly, as in the functions below, so the HUD setting has no say in the
    // result.
    return Next<HammerAnimationView>(GetPool(PieceType::HammerAnimation));
}

Ref<LightingBolt> PieceCreator::CreateLightingBolt() {
    return Next<LightingBolt>(GetPool(PieceType::LightingBolt));
}

Ref<LightingBolt> PieceCreator::CreateLightingBoltChip() {
    return Next<LightingBolt>(GetPool(PieceType::LightingBoltChip));
}

Ref<LightingBolt> PieceCreator::CreateLightingBoltPowerup() {
    return Next<LightingBolt>(GetPool(PieceType::LightingBoltPowerup));
}

Ref<TransformView> PieceCreator::CreateChipFeather(Slot& slot, ItemColor itemColor) {
    const auto view = CreateView(slot, GetPool(PieceType::ChipFeather));
    if (!view) return {};
    if (auto feather = view->Get<ChipFeatherView>()) feather->Init(itemColor);
    return view->Get<TransformView>();
}

Ref<engine::SceneObject> PieceCreator::CreateParticles(const Chip& chip, PieceType pieceType,
                                                       ChipType chipType, ItemColor itemColor) {
    auto particles = NextObject(GetPool(pieceType, chipType, itemColor));
    // Taken from the chip's view and not from the centre of its cell, so particles appear at a
    // chip that is between cells. For a chip without a view the position is left as the pool gave
    // it.
    if (particles && chip.View()) particles->SetLocalPosition(chip.View()->LocalPosition());
    return particles;
}

Ref<ConveyorBeltView> PieceCreator::CreateConveyorBeltView() {
    return Next<ConveyorBeltView>(GetPool(PieceType::ConveyorBelt));
}

Ref<PipeView> PieceCreator::CreatePipeDontAddToSlot() { return Next<PipeView>(GetPool(PieceType::Pipe)); }

// ---- which pool

namespace {

template <class Fits>
ViewPool* FirstPool(const std::vector<PieceCreatorPool>& pools, PieceType type, const Fits& fits) {
    // The order of the list decides: the first fitting entry is returned, and later ones are not
    // tried even if that pool has nothing left.
    for (const PieceCreatorPool& each : pools)
        if (each.type == type && fits(each)) return each.pool.get();
    return nullptr;
}

} // namespace

ViewPool* PieceCreator::GetPool(PieceType type) const {
    // Ignores the lists of kinds and colours, so it can also return a pool meant for particular
    // kinds.
    return FirstPool(pieceCreatorPools, type, [](const PieceCreatorPool&) { return true; });
}

ViewPool* PieceCreator::GetPool(PieceType type, ChipType chipType) const {
    return FirstPool(pieceCreatorPools, type, [&](const PieceCreatorPool& each) {
        // A pool with an empty list never fits here; it can be reached by type alone.
        return engine::Contains(each.chipTypeList, chipType);
    });
}

ViewPool* PieceCreator::GetPool(PieceType type, ChipType chipType, ItemColor itemColor) const {
    return FirstPool(pieceCreatorPools, type, [&](const PieceCreatorPool& each) {
        // Both lists must name the value asked for. An empty colour list does not stand for all
        // colours.
        return engine::Contains(each.chipTypeList, chipType) &&
               engine::Contains(each.itemColorList, itemColor);
    });
}

} // namespace ZVMatch3
