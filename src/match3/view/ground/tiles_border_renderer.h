#pragma once

#include "engine/draw/mesh_renderer.h"
#include "engine/template.h"
#include "match3/board/interfaces/board_screen.h"

namespace ZVMatch3 {

// Adds a rectangle to a mesh; the second one is its part of the texture.
void AddQuad(engine::Mesh& mesh, const engine::Rect& where, const engine::Rect& uv);

// Draws cells, or the border around them, as one mesh. It is made anew with each call, and kept until the
// next. A cell's fill is the whole texture. Those of borders are 4 x 4 squares:
//
//     o t t o     o  corners that point outwards      t  a side
//     t i i t     i  corners that point inwards
//     t i i t
//     o t t o
class TilesBorderRenderer : public engine::MeshRenderer, public TilesRenderer {
public:
    float slotSize = 1;       // in units, as the next two
    float borderSize = 0.25f; // how thick the border is
    float borderOffset = 0;   // how far it reaches into the cells
    // Cells that meet at a corner only have borders of their own, and the fill leaves room for a border that
    // lies within the cells. Otherwise the border runs around both.
    bool dontConnectDiagonalSlots = false;

    void SetSlotSize(float size) override { slotSize = size; }
    void ShowSlots(const TilesSlotsProvider& cells) override;
    void ShowBorder(const TilesSlotsProvider& cells) override;
    void SetActive(bool active) override { object->SetActive(active); }

private:
    struct Cell;
    template <class AddCell>
    void BuildMesh(const TilesSlotsProvider& cells, const AddCell& addCell);
    void AddPart(const Cell& cell, const engine::Rect& part); // a share of the cell, and of the texture
    void AddSlot(const Cell& cell);
    void AddCutSlot(const Cell& cell); // without the corners where the border turns inwards
    void AddSides(const Cell& cell);
    void AddCorners(const Cell& cell);
};

// Lends renderers for the borders of hints, and makes them when there are none left.
class SlotsRendererPool : public engine::Component, public TilesRendererPool {
public:
    engine::Ref<engine::SceneObject> parent;
    engine::Template<TilesBorderRenderer> prefab;

    engine::Ref<TilesRenderer> Next() override;
    void ReturnRenderer(engine::Ref<TilesRenderer> renderer) override;

private:
    std::vector<engine::Ref<TilesRenderer>> availableBorderRenderers;
};

} // namespace ZVMatch3
