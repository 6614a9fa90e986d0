#pragma once

#include <optional>

#include "core/player/item_color.h"
#include "core/player/match3_enums.h"
#include "effects/square_cloth.h"
#include "engine/draw/sprite_renderer.h"
#include "match3/view/pieces/piece_edge.h"

namespace ZVMatch3 {

// How a picture is painted anew.
struct PieceHsv {
    float hue = 0, saturation = 1, brightness = 1; // degrees, and factors
    bool operator==(const PieceHsv&) const = default;

    // Without a material a renderer is drawn together with its neighbours: it gets one only if it needs it.
    void ApplyTo(engine::Renderer& renderer) const;
};

// Draws a piece's picture on a sheet of cloth, with a shadow that moves along. A sheet that no ClothDemo
// moves is stiff. All sheets share the atlas, so the pieces of a board are drawn in one call.
class SquareClothRenderer : public engine::Renderer {
public:
    ZVCloth::SquareCloth cloth; // moved by its ClothDemo
    engine::Vec3 origin{0};     // where the object stands in the sheet's space
    const engine::Sprite* sprite = nullptr;
    engine::Color color;
    bool hasShadow = true;
    engine::Ref<engine::SpriteRenderer> box; // behind it, if the colour settings want boxes
    std::optional<PieceEdge> edge;           // beyond which it isn't seen

    // The picture of the player's jewel pack; without one it keeps what it shows.
    void SetClothTexture(ChipType chipType, ItemColor itemColor);
    // Paints it anew as the selected colour settings say, where the app allows that.
    void UpdateMaterialSettings();

    void SetColor(const engine::Color& to) { color = to; }
    void SetAlpha(float alpha) { color.a = alpha; }
    void SetBrightness(float brightness); // 1 is normal
    void SetSortingLayers(int sortingLayerId, int sortingLayerOrder);

    void Draw(engine::DrawList& list) override;
    engine::Bounds WorldBounds() const override;

private:
    ItemColor itemColor = ItemColor::Unknown;
    std::optional<engine::Vec3> savedScale; // of the object, before it was painted anew
    PieceHsv hsv;
};

} // namespace ZVMatch3
