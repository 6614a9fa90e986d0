/*
 * Draws a piece as a sheet of cloth points with a picture on it, and adapts picture, tint and
 * scale to the settings. SetClothTexture notes the colour by which UpdateMaterialSettings finds
 * its change, so it has to come first. Draw reads the points as they stand and pours the sheet
 * into the draw list, once for the shadow and once for the picture. WorldBounds measures the same
 * points from the same origin.
 */
#include "match3/view/pieces/square_cloth_renderer.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "core/inventory/config_base.h"
#include "engine/draw/pictures.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/view/pieces/jewel_pack_table.h"

namespace ZVMatch3 {

using engine::Vec2;
using engine::Vec3;

void SquareClothRenderer::SetClothTexture(ChipType chipType, ItemColor color) {
    itemColor = color;
    // A piece without display settings keeps its sprite, though its colour has been noted.
    if (auto* display = JewelPackTable::Instance().GetChipDisplaySettings(chipType, color))
        sprite = engine::GetSprite(display->displaySprite);
}

void SquareClothRenderer::UpdateMaterialSettings() {
    // Kept from the first call, because the scale is overwritten below. Without it, a change of
    // 1.2 applied twice would give 1.44.
    if (!savedScale) savedScale = object->LocalScale();
    if (!game::ConfigBase::Instance().changeChipOnDevice) return;
    const Match3Settings& settings = Match3Settings::Instance();
    const ChipChange* change = settings.GetChipChange(itemColor);
    if (!change) return;
    if (box) {
        box->object->SetActive(settings.GetColorSettings()->hasBoxes);
        PieceHsv{change->boxHue, change->boxSaturation, change->boxBrightness}.ApplyTo(*box);
    }
    // Without a change the default values go in, and ApplyTo then takes the renderer's material
    // away.
    hsv = change->change ? PieceHsv{change->hue, change->saturation, change->brightness} : PieceHsv();
    hsv.ApplyTo(*this);
    if (!change->change) return;
    if (!change->textureReplace.empty()) sprite = engine::GetSprite(change->textureReplace);
    object->SetLocalScale(*savedScale * change->scale);
}

void SquareClothRenderer::SetBrightness(float brightness) {
    // An equal value leaves the material untouched; otherwise hue and saturation stay as they were
    // last set.
    if (hsv.brightness == brightness) return;
    hsv.brightness = brightness;
    hsv.ApplyTo(*this);
}

void PieceHsv::ApplyTo(engine::Renderer& renderer) const {
    if (*this == PieceHsv()) {
        renderer.material = nullptr;
        return;
    }
    engine::Material& own = renderer.OwnMaterial();
    own.SetFloat("_ColorHSV_Hue_1", hue);
    own.SetFloat("_ColorHSV_Saturation_1", saturation);
    own.SetFloat("_ColorHSV_Brightness_1", brightness);
}

void SquareClothRenderer::SetSortingLayers(int sortingLayerId, int sortingLayerOrder) {
    sortingLayer = sortingLayerId;
    sortingOrder = sortingLayerOrder;
}

// ---- drawing

namespace {

// Two triangles for each cell of the sheet; a is the lower left corner:
//     d--e
//     | /|
//     a--b
void AddTriangles(const ZVCloth::SquareCloth& cloth, uint32_t first, std::span<uint32_t> indices) {
    // The indices count from the first vertex of this batch. Taking a + 1 as the right-hand
    // neighbour relies on the points of a row being stored side by side. Each cell writes six
    // indices, which is the room that Draw asks for.
    size_t i = 0;
    for (int r = 0; r < cloth.rowCount; r++)
        for (int c = 0; c < cloth.columnCount; c++) {
            const uint32_t a = first + cloth.GetPointIndex(c, r), b = a + 1;
            const uint32_t d = first + cloth.GetPointIndex(c, r + 1), e = d + 1;
            for (uint32_t corner : {a, d, b, b, d, e}) indices[i++] = corner;
        }
}

} // namespace

void SquareClothRenderer::Draw(engine::DrawList& list) {
    const auto& points = cloth.pointWorld.points;
    if (points.empty() || !sprite || color.a <= 0) return;
    const int corners = int(points.size()), cells = cloth.columnCount * cloth.rowCount;
    // One cell's part of the picture: with four columns each covers 0.25 of the width.
    const Vec2 share(1 / float(cloth.columnCount), 1 / float(cloth.rowCount));
    const Vec2 size = sprite->size / sprite->pixelsPerUnit;
    const engine::Mat4& toWorld = object->LocalToWorld();
    const Vec3 right(toWorld[0]), up(toWorld[1]), zero(toWorld[3]);
    const engine::Region where = list.Find(*sprite, glm::length(up) / sprite->pixelsPerUnit, material.get());
    const engine::Look look{.texture = where.texture, .material = material.get(), .masking = masking};

    // Adds one copy of the whole sheet, shifted in the piece's own space and in one tint.
    const auto pour = [&](Vec2 offset, engine::Color32 tint) {
        const auto room = list.Triangles(look, corners, cells * 6);
        for (int r = 0; r <= cloth.rowCount; r++)
            for (int c = 0; c <= cloth.columnCount; c++) {
                const size_t i = cloth.GetPointIndex(c, r);
                const Vec2 p = Vec2(points[i].currentPosition - origin) + offset;
                // Taken from the place in the grid and not from the moved point, so the picture
                // bends with the cloth.
                Vec2 uv = Vec2(c, r) * share;
                Vec3 corner = zero + right * p.x + up * p.y;
                if (edge) edge->Cut(corner, uv, right * size.x, up * size.y);
                // Stored under the point's own index, since AddTriangles refers to the corners by
                // it.
                room.vertices[i] = {.position = corner, .color = tint, .uv = where(uv)};
            }
        AddTriangles(cloth, room.first, room.indices);
    };
    // Poured first so that the picture covers it. It fades with the piece: at an alpha of 0.5 the
    // shadow has 0.11.
    if (hasShadow) pour({0.02f, -0.05f}, engine::Black.WithAlpha(0.22f * color.a));
    pour(Vec2(0), color);
}

engine::Bounds SquareClothRenderer::WorldBounds() const {
    engine::Rect all; // of an empty sheet
    if (const auto& points = cloth.pointWorld.points; !points.empty()) {
        Vec2 low(points.front().currentPosition), high = low;
        for (const auto& p : points) {
            low = glm::min(low, Vec2(p.currentPosition));
            high = glm::max(high, Vec2(p.currentPosition));
        }
        // The origin shifts the corner but not the size: points from 1 to 2 with the origin at 1.5
        // give a start of -0.5 and a width of 1.
        all = {low.x - origin.x, low.y - origin.y, high.x - low.x, high.y - low.y};
    }
    return engine::Bounds::Of(all, object->LocalToWorld());
}

} // namespace ZVMatch3
