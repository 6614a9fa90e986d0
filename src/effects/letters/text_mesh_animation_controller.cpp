/*
 * Bends a grid of cells by the position of a wave, always from the vertices kept at rest, so the
 * shape depends on the current value alone and the wave can run either way.
 */
#include "effects/letters/text_mesh_animation_controller.h"

#include "effects/letters/text_sheet.h"
#include "engine/draw/sorting.h"

namespace game {

using engine::Clamp01;
using engine::Vec3;

void TextMeshAnimationController::Started() {
    engine::Mesh& mesh = *picture->mesh;
    mesh.Clear();
    // x starts at 0, so that x divided by the width runs from 0 to 1 like the wave.
    AddSheet(mesh, width, height, {0, -float(height) / 2});
    cachedVertices = mesh.vertices;
    picture->sortingLayer = engine::SortingLayerByName(sortingLayerName);
    picture->sortingOrder = sortingOrder;
    Animate(t);
}

void TextMeshAnimationController::Animate(float at) {
    const auto length = float(width);
    for (size_t i = 0; i < cachedVertices.size(); i++) {
        const Vec3 rest = cachedVertices[i];
        const float ahead = rest.x / length - at;
        const float fromWave = ahead * (ahead < 0 ? leftScale : rightScale);
        // The left end folds to the middle and the right end stays: at a width of 30, 0 goes to 15
        // and 30 to 30.
        const float folded = (rest.x + length) / 2;
        // Unfolding starts when the wave is `delay` ahead of the column's left and is complete one
        // whole width later.
        const float unfolded = translateCurve.Eval(Clamp01(delay - ahead));
        picture->mesh->vertices[i] = {engine::LerpUnclamped(folded, rest.x, unfolded),
                                      rest.y * scaleCurve.Eval(Clamp01(fromWave + 0.5f)), 0};
    }
}

} // namespace game
