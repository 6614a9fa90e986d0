/*
 * Holds what renderers have in common: box, number, material and place in the sorting. Being
 * enabled or disabled enters a renderer in Drawing or takes it out.
 */
#include "engine/draw/renderer.h"

#include <glm/common.hpp>

#include "engine/app.h"
#include "engine/draw/drawing.h"

namespace engine {

Bounds Bounds::Of(const Rect& rect, const Mat4& toWorld) {
    const Vec3 center(toWorld * Vec4(rect.Center(), 0, 1));
    // Absolute axes keep the reach positive under turns and mirroring. A 2 by 1 rectangle turned
    // by 90 degrees reaches 0.5 in x and 1 in y.
    const Vec3 reach =
        glm::abs(Vec3(toWorld[0])) * (rect.width / 2) + glm::abs(Vec3(toWorld[1])) * (rect.height / 2);
    return {center - reach, center + reach};
}

Renderer::Renderer() {
    struct Count {
        uint32_t last = 0;
    };
    number = ++App::Get().Own<Count>().last;
}

Material& Renderer::OwnMaterial() {
    // A material assigned since the last call differs from `own`, and is copied afresh.
    if (!own || own != material) {
        own = material ? std::make_shared<Material>(*material) : std::make_shared<Material>();
        material = own;
    }
    return *own;
}

void Renderer::Enabled() { Drawing::Get().Add(*this); }
void Renderer::Disabled() { Drawing::Get().Remove(*this); }

void Renderer::CopySettings(Renderer& to) const {
    to.sortingLayer = sortingLayer;
    to.sortingOrder = sortingOrder;
    to.masking = masking;
    // A private material is duplicated, so that changing one renderer leaves the other alone; a
    // shared one stays shared.
    to.material = own && own == material ? std::make_shared<Material>(*own) : material;
}

DrawnAt DrawnAt::Of(const SceneObject& object) {
    const Ref<Renderer> renderer = object.Get<Renderer>();
    if (!renderer) return {SortingLayerRank(0), 0};
    return {SortingLayerRank(renderer->sortingLayer), renderer->sortingOrder};
}

} // namespace engine
