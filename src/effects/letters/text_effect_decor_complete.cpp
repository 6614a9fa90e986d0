/*
 * Shows a text as a texture on a grid of cells and bends that grid in each frame. Started builds
 * the grid and keeps its vertices at rest; Deform works out the shown ones from these and the two
 * progress values. The Animator's clip sends the values in through SetAnimated. The recipe draws
 * the localized text once, when the effect is built, and sets curves that fit the clip.
 */
#include "effects/letters/text_effect_decor_complete.h"

#include "core/texts/custom_localization.h"
#include "effects/letters/text_picture.h"
#include "effects/letters/text_sheet.h"
#include "engine/draw/sorting.h"
#include "engine/motion/animator.h"

namespace game {

using engine::Vec2;
using engine::Vec3;

void TextEffectDecorComplete::SetAnimated(std::string_view name, float value) {
    // The names have to match those in the tracks of Show. Other names are ignored.
    if (name == "blow") blowProgress = value;
    if (name == "bounce") bounceProgress = value;
}

void TextEffectDecorComplete::Started() {
    engine::Mesh& mesh = *picture->mesh;
    mesh.Clear();
    // Centred on the origin, so that x runs from -15 to 15 at a width of 30 and Deform can take
    // its size as the distance from the middle.
    AddSheet(mesh, width, height, -Vec2(width, height) / 2.0f);
    // Deform starts from this copy each time. Starting from the mesh itself would add each frame's
    // shift to the last.
    cachedVertices = mesh.vertices;
    picture->sortingLayer = engine::SortingLayerByName(sortingLayerName);
    picture->sortingOrder = sortingOrder;
    Deform();
}

void TextEffectDecorComplete::Deform() {
    constexpr float frontWidth = 0.65f;
    const float bounce = bounceCurve.Eval(bounceProgress);
    for (size_t i = 0; i < cachedVertices.size(); i++) {
        const Vec3 rest = cachedVertices[i];
        const float distance = std::abs(rest.x) / (float(width) / 2);
        // With the front at 0, a vertex at distance 0.325 has a blow time of 0.5, and from 0.65 on
        // it is 0. At a progress of -0.65 even the middle has 0.
        const float blowTime = 1 - engine::Clamp01((distance - blowProgress) / frontWidth);
        const float push = distance * bounce;
        // The signs push both halves away from the middle, or towards it while the bounce is
        // negative. The push grows with the distance along x, so the middle column stays put.
        const float y = rest.y + (rest.y >= 0 ? push : -push) * bounceY;
        // With the recipe's curves, a blow time of 0 flattens a column to a line at y = -2, and 1
        // gives it its full height.
        picture->mesh->vertices[i] = {
            rest.x + (rest.x >= 0 ? push : -push) * bounceX,
            scaleCurve.Eval(blowTime) * y - (1 - tweenScaleCurve.Eval(blowTime)) * 2, 0};
    }
}

// ---- how it is made

namespace {

using engine::Animated;

// From beyond the middle, where all is folded, over the ends, and back.
engine::AnimationClip Show() {
    // The -0.65 is the negative of frontWidth in Deform, so the two must change together, or the
    // middle would not be folded at the start. The bounce sets in at 0.7 s, while the front is
    // still moving.
    return {.name = "show",
            .length = 5.5f,
            .tracks = {{"",
                        Animated::Value,
                        {{{0, -0.65f}, {0.3f, -0.65f}, {1.1f, 1}, {4.9f, 1}, {5.5f, -0.65f}}},
                        "blow"},
                       {"", Animated::Value, {{{0.7f, 0}, {2.2f, 1}}}, "bounce"}}};
}

engine::Ref<TextEffectDecorComplete> Recipe(engine::Builder& build, const std::string& key) {
    const engine::Builder show = build.Child(key);
    const engine::Builder title = show.Child("title");
    auto effect = title.Add<TextEffectDecorComplete>();
    // Started deforms the sheet with this value, so it is folded from the start.
    effect->blowProgress = -0.65f;
    effect->scaleCurve = {{{0, 0, 0, 3}, {0.6f, 1.25f}, {1, 1}}};
    effect->tweenScaleCurve = {{{0, 0, 0, 2}, {0.7f, 1.1f}, {1, 1}}};
    effect->bounceCurve = {{{0, 0}, {0.15f, 1}, {0.35f, -0.6f}, {0.55f, 0.35f}, {0.75f, -0.15f}, {1, 0}}};
    effect->bounceX = 0.8f;
    effect->bounceY = 0.6f;
    effect->picture = title.Add<engine::MeshRenderer>();
    effect->picture->material = std::make_shared<engine::Material>();
    // The picture's size equals the sheet's default width and height in units. If one changes
    // without the other, the text is stretched.
    effect->picture->material->SetMainTexture(
        TextPicture(CustomLocalization::Get(key), {.size = {30, 10},
                                                   .pixelsPerUnit = 48,
                                                   .style = {.wrap = false,
                                                             .outline = 0.09f,
                                                             .outlineColor = {0.45f, 0.1f, 0.35f, 1},
                                                             .shadow = {0, -0.06f}},
                                                   .color = {1, 0.9f, 0.45f, 1}}));
    title.Add<engine::Animator>()->clips = {Show()};
    return effect;
}

} // namespace

engine::Template<TextEffectDecorComplete> TextEffectOf(const std::string& key) {
    // The key is captured by value, because the recipe may run long after this call has returned.
    return {"TextEffectDecorComplete", [key](engine::Builder& build) { return Recipe(build, key); }};
}

const engine::Template<TextEffectDecorComplete> TextEffectDecorCompleteTemplate =
    TextEffectOf("room_complete");

} // namespace game
