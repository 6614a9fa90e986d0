/*
 * Puts the chosen look of an item on its renderers and answers what the shop rules ask about it. A
 * look consists of one sprite and offset for each part, and the parts in subVisuals and the
 * entries of subVisualSpriteRenderers belong together by index.
 */
#include "home/items/design_item_view.h"

#include <algorithm>
#include <glm/common.hpp>

#include "engine/draw/pictures.h"

namespace Decor {

int DesignItemView::GetVariantCount() const {
    // The first part speaks for all, so no other part may have fewer looks; at() in SetVariant
    // would throw.
    return subVisuals.empty() ? 0 : int(subVisuals[0].collectionOfVariant.size());
}

engine::Rect DesignItemView::Place() const {
    // Starting at the icon gives an item without parts an empty rectangle there. All looks are
    // included, so the place stays the same whichever is chosen.
    engine::Vec2 low(icon->Position()), high = low;
    for (const SubVisual& part : subVisuals)
        for (const Variant& look : part.collectionOfVariant) {
            const engine::Rect shape = look.sprite->Bounds();
            low = glm::min(low, shape.Min() + engine::Vec2(look.offset));
            high = glm::max(high, shape.Max() + engine::Vec2(look.offset));
        }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

bool DesignItemView::IsDependenciesUnlocked(const DesignItemView* paid) const {
    return std::ranges::all_of(unlockDependencies, [paid](engine::Ref<DesignItemView> item) {
        // Empty entries don't block, and an item without dependencies passes.
        return !item || item->IsUnlocked() || item.Get() == paid;
    });
}

void DesignItemView::SetVariant(int variant) {
    primaryData->variantIndex = variant;
    // An index outside the looks leaves sprites and positions as they are.
    if (variant < DefaultVariantIndex || variant >= GetVariantCount()) return;
    for (size_t part = 0; part < subVisuals.size(); part++) {
        const SubVisual& visual = subVisuals[part];
        const Variant& look = variant == DefaultVariantIndex ? visual.defaultVariant
                                                             : visual.collectionOfVariant.at(size_t(variant));
        subVisualSpriteRenderers[part]->sprite = look.sprite;
        subVisualSpriteRenderers[part]->object->SetLocalPosition(look.offset);
    }
}

// Kept apart from SetVariant, so looks that are only tried don't change the outline.
void DesignItemView::UpdatePhysicsShape() {
    for (const auto& renderer : subVisualSpriteRenderers)
        if (auto collider = renderer->object->Get<engine::PolygonCollider2D>())
            collider->outlines =
                renderer->sprite ? engine::OutlineOf(renderer->sprite) : std::vector<engine::Polygon>();
}

void DesignItemView::SetVisualActive(bool active) {
    for (const auto& renderer : subVisualSpriteRenderers) renderer->object->SetActive(active);
}

} // namespace Decor
