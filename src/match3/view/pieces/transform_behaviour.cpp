/*
 * Moves, scales, paints and sorts the pictures of one thing on the board. Its position goes to the
 * object itself, while offsets and scale factors are kept apart and combined on the body's
 * transforms, so that one effect doesn't overwrite another. Each change of position also finds
 * anew the edge beyond which the pictures are cut. Painting reaches only its own renderers, but
 * sorting and cutting go on to the children.
 */
#include "match3/view/pieces/transform_behaviour.h"

#include <glm/geometric.hpp>

#include "match3/board/game/match3_game.h"

namespace ZVMatch3 {

using engine::Vec3;

void SetShown(engine::Ref<engine::SceneObject> object, bool shown) {
    if (object && object->IsSetActive() != shown) object->SetActive(shown);
}

// The visitor is compiled for both kinds of renderer. With auto& it can reach edge and color,
// which each kind declares for itself; with engine::Renderer& it sees just the common base.
template <class Visit>
void TransformBehaviour::ForEachPicture(const Visit& visit) const {
    for (const auto& sprite : spriteRenderers)
        if (sprite) visit(*sprite);
    for (const auto& cloth : clothRenderers)
        if (cloth) visit(*cloth);
}

const engine::Renderer* TransformBehaviour::FirstPicture() const {
    for (const auto& sprite : spriteRenderers)
        if (sprite) return sprite.Get();
    for (const auto& cloth : clothRenderers)
        if (cloth) return cloth.Get();
    return nullptr;
}

// Where a new piece comes from there is no cell: it appears from under the edge of its own.
std::optional<PieceEdge> TransformBehaviour::EntranceEdge() const {
    // Slot centres and local positions lie in the parent's space, but the edge is given in world
    // space.
    const auto toWorld = [&](Vec3 point) { return engine::Vec2(object->Parent()->ToWorld(point)); };
    // A pipe's mouth goes before the slot until ShowWhole clears it. HideBeyond only stores it:
    // the pictures are cut at the next SetLocalPosition.
    if (pipeMouth) return {{toWorld(pipeMouth->point), glm::normalize(engine::Vec2(pipeMouth->inwards))}};
    const Slot* slot = piece ? piece->slot : nullptr;
    if (!slot || !slot->canGenerateChip) return {};
    // A side counts only if no slot lies against the pull. For down = (0, -1) the cell asked for
    // is the one above, outwards is (0, 1), and the edge lies half a slot above the centre.
    for (IntVector2 down : slot->gravity.ForceDirections()) {
        if (slot->game.GetSlot(slot->position - down)) continue;
        const Vec3 centre = slot->LocalPositionOfCenter(), outwards(-down.x, -down.y, 0);
        // Exactly on the centre, whatever its depth, a piece has arrived and needs no edge.
        if (engine::Vec2(centre) != engine::Vec2(object->LocalPosition()))
            return {
                {toWorld(centre + outwards * (slot->game.slotPhysicalSize.x / 2)), engine::Vec2(outwards)}};
    }
    return {};
}

void TransformBehaviour::SetLocalPosition(Vec3 to) {
    object->SetLocalPosition(to);
    // Must follow the move, as EntranceEdge reads the new position.
    Cut(EntranceEdge());
}

void TransformBehaviour::Cut(const std::optional<PieceEdge>& edge) {
    // An empty edge is written too, which is how an earlier cut is lifted.
    ForEachPicture([&](auto& picture) { picture.edge = edge; });
    for (const auto& text : textRenderers) // as a whole
        if (text) text->SetEnabled(!edge || edge->Beyond(text->object->Position()) <= 0);
    for (const auto& child : children)
        if (child) child->Cut(edge);
}

// These come in every step for every piece, and mostly change nothing.
void TransformBehaviour::Place(Vec3& term, Vec3 to) {
    // The term is one of the three offsets. With (0, 1, 0) and (0.5, 0, 0) in two of them, the
    // body stands at (0.5, 1, 0).
    if (term == to) return;
    term = to;
    if (offsetTransform)
        offsetTransform->SetLocalPosition(slotOffsetPosition + localOffsetPosition +
                                          localPotentialMatchOffsetPosition);
}

void TransformBehaviour::Size(Vec3& factor, Vec3 to) {
    // The factor is kept even without a scaler. The product replaces whatever SetScalerScale was
    // last given directly.
    factor = to;
    SetScalerScale(TotalLocalScale());
}

void TransformBehaviour::SetScalerScale(Vec3 to) {
    if (scalerTransform && scalerTransform->LocalScale() != to) scalerTransform->SetLocalScale(to);
}

Vec3 TransformBehaviour::WorldToLocalPosition(Vec3 world) const {
    const engine::SceneObject* parent = object->Parent();
    return parent ? parent->ToLocal(world) : world;
}

// ---- how it is painted

void TransformBehaviour::SetAlpha(float alpha) {
    ForEachPicture([&](auto& picture) { picture.color.a = alpha; });
    for (const auto& text : textRenderers)
        if (text) text->color.a = alpha;
}

void TransformBehaviour::SetColor(const engine::Color& color) {
    // Replaces alpha as well, so a SetAlpha that should last has to come after this.
    ForEachPicture([&](auto& picture) { picture.color = color; });
    for (const auto& text : textRenderers)
        if (text) text->color = color;
}

void TransformBehaviour::SetBrightness(float brightness) {
    // A sprite that already has a material must also be given 1, or it would keep its former
    // brightness.
    for (const auto& sprite : spriteRenderers)
        // A plain sprite is drawn together with its neighbours; it stays so as long as it can.
        if (sprite && (sprite->material || brightness != 1))
            sprite->OwnMaterial().SetFloat("_ColorHSV_Brightness_1", brightness);
    for (const auto& cloth : clothRenderers)
        if (cloth) cloth->SetBrightness(brightness);
}

void TransformBehaviour::SetText(const std::string& text) {
    for (const auto& each : textRenderers)
        if (each) each->text = text;
}

// ---- whom it covers

void TransformBehaviour::SetSortingLayer(const SpriteSortingSettings& to) {
    ForEachPicture([&](engine::Renderer& picture) {
        picture.sortingLayer = to.sortingLayerId;
        picture.sortingOrder = to.sortingOrder;
    });
    // A missing child still uses up a number, so the others keep the order that AddChild gave
    // them: above 10 they get 11, 12 and so on.
    int order = to.sortingOrder;
    for (const auto& child : children) {
        order++;
        if (child) child->SetSortingLayer({to.sortingLayerId, order});
    }
}

void TransformBehaviour::SaveSortingLayerSettings() {
    // A new save replaces the last one. Children and texts aren't in it.
    sortingSettings.clear();
    ForEachPicture([&](engine::Renderer& picture) {
        sortingSettings.push_back({&picture, {picture.sortingLayer, picture.sortingOrder}});
    });
}

void TransformBehaviour::ResetSortingLayerSettings() {
    for (const auto& [renderer, saved] : sortingSettings) {
        // The renderer may have been destroyed since the save.
        if (!renderer) continue;
        renderer->sortingLayer = saved.sortingLayerId;
        renderer->sortingOrder = saved.sortingOrder;
    }
}

// ---- its parts

void TransformBehaviour::SetPartOfGoalActive(bool active) { SetShown(partOfGoalContainer, active); }
void TransformBehaviour::SetShadowActive(bool active) { SetShown(shadowTransform, active); }

void TransformBehaviour::AddChild(TransformView& view) {
    auto* child = dynamic_cast<TransformBehaviour*>(&view);
    if (!child) return;
    child->object->SetParent(childrenContainer ? childrenContainer.Get() : object);
    children.emplace_back(child);
    // Without a picture of its own there is no order to build on, and the child keeps its own.
    if (const engine::Renderer* own = FirstPicture())
        child->SetSortingLayer({own->sortingLayer, own->sortingOrder + int(children.size())});
}

void TransformBehaviour::RemoveFromGame() {
    if (destroyWhenRemovedFromGame) ForceRemoveFromGame();
}

} // namespace ZVMatch3
