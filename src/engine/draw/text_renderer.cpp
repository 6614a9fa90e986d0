/*
 * Draws a text at an object in the world and keeps its layout until text, style or box differ from
 * those it was made of; drawing and measuring share that layout.
 */
#include "engine/draw/text_renderer.h"

namespace engine {

const TextLayout& TextRenderer::Layout() const {
    if (made.text != text || made.box != box || made.style != style) {
        const Rect around{-box.x / 2, -box.y / 2, box.x, box.y};
        made = {text, style, box, LayOut(text, style, around)};
    }
    return made.layout;
}

void TextRenderer::Draw(DrawList& list) {
    if (text.empty()) return;
    DrawText(list, Layout(), style, color, object->LocalToWorld(),
             {.material = material.get(), .masking = masking});
}

Bounds TextRenderer::WorldBounds() const {
    // Where the box is without a size, the text stands around its aligned edge.
    const Vec2 extent = Layout().extent;
    const Vec2 before = RoomBefore(style.align);
    // A box without a size leaves negative room: a centred text 4 units wide starts at (0 - 4) *
    // 0.5 = -2 and reaches to 2.
    const float x = -box.x / 2 + (box.x - extent.x) * before.x;
    const float top = box.y / 2 - (box.y - extent.y) * before.y;
    return Bounds::Of({x, top - extent.y, extent.x, extent.y}, object->LocalToWorld());
}

void TextRenderer::CopyTo(SceneObject& other) const {
    const Ref<TextRenderer> copy = other.Add<TextRenderer>();
    CopySettings(*copy);
    copy->text = text;
    copy->style = style;
    copy->color = color;
    copy->box = box;
}

} // namespace engine
