/*
 * Builds the layers of a board's ground and hands them to the game. Cells, belts and hints get
 * renderers that are stored in the game's own fields. Baskets, lawn, snow, foam and the beds of
 * buried elements become overlays instead, each with a function that tells which cells belong to
 * it; AreaOverlay::Render asks that function and redraws on a change. Sorting orders, not the
 * order of creation, are given to settle what covers what.
 */
#include "match3/view/ground/board_surface.h"

#include <glm/geometric.hpp>

#include "match3/board/game/match3_game.h"
#include "match3/mechanics/basket_blocker.h"
#include "match3/mechanics/bubbles.h"
#include "match3/mechanics/slot_color_slate.h"
#include "match3/mechanics/snow_cover.h"
#include "match3/view/ground/board_areas.h"
#include "match3/view/ground/board_order.h"
#include "match3/view/ground/surface_recipe.h"

namespace ZVMatch3 {

using engine::Ref;

namespace {

constexpr float BorderSize = 0.3125f, BorderOffset = 0.125f; // as the pictures are drawn

// False also where the board has no slot, so it can be asked for any position.
template <class T>
bool Holds(const Match3Game& game, IntVector2 position) {
    const Slot* slot = game.GetSlot(position);
    return slot && slot->GetSlotComponent<T>();
}

// Counts slates of at least that many layers: one with blockerLevel 2 is in the areas of both
// HasLawn<1> and HasLawn<2>, and the second is drawn over the first.
template <int Layers>
bool HasLawn(const Match3Game& game, IntVector2 position) {
    const Slot* slot = game.GetSlot(position);
    const auto* slate = slot ? slot->GetSlotComponent<SlotColorSlate>() : nullptr;
    return slate && slate->blockerLevel >= Layers;
}

// One that falls, or that a belt carries, is drawn before it is there.
bool HasRestingBasket(const Match3Game& game, IntVector2 position) {
    const Slot* slot = game.GetSlot(position);
    const auto* basket = slot ? slot->GetSlotComponent<BasketBlocker>() : nullptr;
    // A basket without a view does not count yet. The distance has a tolerance because positions
    // that were animated need not match exactly.
    return basket && basket->View() && !slot->IsMoving() &&
           glm::distance(basket->View()->LocalPosition(), slot->LocalPositionOfCenter()) < 0.01f;
}

bool HasBurriedElement(const Match3Game& game, IntVector2 position) {
    return game.board.burriedElements.ContainsPosition(position);
}

// What is drawn as one wherever it lies.
struct Area {
    const char* picture;
    int order;
    bool (*isInArea)(const Match3Game&, IntVector2);
};
// The picture's path also serves as the name of the overlay's object. An order one below Buried or
// Bubble puts the area just behind what is drawn at that order.
constexpr Area Areas[] = {{"board/burried_area", BoardOrder::Buried - 1, HasBurriedElement},
                          {"board/slate_area_1", BoardOrder::Slate - 2, HasLawn<1>},
                          {"board/slate_area_2", BoardOrder::Slate - 1, HasLawn<2>},
                          {"board/snow_area", BoardOrder::Snow, Holds<SnowCover>},
                          {"board/foam_area", BoardOrder::Bubble - 1, Holds<BubblesPieceBlocker>}};

Ref<TilesBorderRenderer> HintBorder(engine::Builder& build) {
    return AddBorder(build, {"board/hint_border", BoardOrder::Light, 0.25f, 0.125f});
}

} // namespace

// The container is dereferenced at once, so it must exist. A second call would add another surface
// and append the overlays again.
void AddBoardSurface(Match3Game& game) {
    const engine::Builder surface = engine::Builder(*game.boardContainer).Child("surface");
    game.slotsRenderer = AddFill(surface, "board/tile", BoardOrder::Tile);
    game.borderRenderer = AddBorder(surface, {"board/border", BoardOrder::Border, BorderSize, BorderOffset});

    // From back to front: floor at -860, holes at -859, the belt at -840 and its border at -839.
    game.conveyorSlotsRenderer = AddFill(surface, "board/belt_floor", BoardOrder::Floor);
    game.conveyorHoleRenderer = AddArea(surface, "board/hole_area", BoardOrder::Floor + 1);
    game.conveyorBorderRenderer =
        AddBorder(surface, {"board/belt_border", BoardOrder::Belt + 1, BorderSize, BorderOffset});

    const auto hints = surface.Child("hints").Add<SlotsRendererPool>();
    hints->parent = hints->object;
    // The pool gets the function itself; no hint border is built here.
    hints->prefab = {"hint", HintBorder};
    game.slotsRendererPool = hints;

    // The function is kept as a plain pointer, so whatever is passed must not capture anything.
    const auto addOverlay = [&](const char* name, auto isInArea) {
        auto overlay = surface.Child(name).Add<AreaOverlay>();
        overlay->isInArea = isInArea;
        game.overlays.push_back(overlay);
        return overlay;
    };
    const auto baskets = addOverlay("baskets", HasRestingBasket);
    const auto [fill, border] =
        AddFramedArea(engine::Builder(*baskets->object), "board/basket_floor", "board/basket_border",
                      BoardOrder::Obstacle - 2); // before the pieces that are in them
    baskets->slotsRenderer = fill;
    baskets->borderRenderer = border;
    for (const Area& each : Areas) {
        const auto overlay = addOverlay(each.picture, each.isInArea);
        // The slotsRenderer of these overlays stays null, which Render allows for.
        overlay->borderRenderer = AddArea(engine::Builder(*overlay->object), each.picture, each.order);
    }
}

} // namespace ZVMatch3
