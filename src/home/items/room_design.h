#pragma once

#include <optional>

#include "engine/template.h"
#include "home/items/design_item_view.h"

// A room as its author writes it. The file assets/streaming/<room>/room.json holds a RoomDesign, and the
// pictures stand beside it in pictures/: those of an item are named after it, `sofa_0`, `sofa_1`... for its
// looks, three unless `variantCount` says otherwise, and `sofa_default` for what is there before it is
// bought.
//
//     { "type": "Decor.RoomDesign",
//       "scenery": [{ "name": "kitchen" }],
//       "items": [
//         { "id": "sofa", "displayName": "kitchen_sofa", "costToUnlock": { "value": 250 },
//           "variantCosts": [{}, { "type": "Gem", "value": 3 }, { "type": "Ads", "value": 1 }],
//           "icon": { "x": -12, "y": 4 } } ] }
//
// Pictures that were cut out of a painting know their place, their order and that of the icon; those of
// others are said here.
namespace Decor {

// A picture of the room.
struct RoomPart {
    std::string name;   // of an item's part the first half of the pictures' names; empty: the item's id
    int order = 0;      // who stands before whom; the highest is in front
    engine::Vec2 at{0}; // its middle, from that of the room

    FIELDS(name, order, at)
};

struct DecompressedDesignItem : game::DesignItemData {
    std::vector<RoomPart> parts{{}}; // their looks have the same number
    engine::Vec2 icon{0};            // where it can be bought, from the room's middle
    DesignItemEffectType effectType = DesignItemEffectType::HorizontalBlendWithParticle;
    std::vector<std::string> unlockDependencies; // ids of what must be bought before its icon is offered
    std::vector<game::Dialogue> dialogues;

    static void Fields(engine::Fields<DecompressedDesignItem>& f);
};

// How much of a room is seen on screens of different shapes, where that differs from other rooms.
struct RoomFitScreen {
    engine::Vec2 minCameraRatio{4, 3};
    float maxCameraOrthoSize = 35;
    engine::Vec2 maxCameraRatio{21, 9};
    float minCameraOrthoSize = 25;

    FIELDS(minCameraRatio, maxCameraOrthoSize, maxCameraRatio, minCameraOrthoSize)
};

struct RoomDesign {
    std::vector<RoomPart> scenery; // what is always there
    std::vector<DecompressedDesignItem> items;
    std::optional<RoomFitScreen> fit;

    FIELDS(scenery, items, fit)
};

// On the room that was made of it.
class RoomView : public engine::Component {
public:
    std::vector<engine::Ref<DesignItemView>> items; // in the order of the file
    std::optional<RoomFitScreen> fit;
};

engine::Ref<RoomView> RoomRecipe(engine::Builder& build, const RoomDesign& design);

// As the app starts: from then on bundles can hold rooms.
void RegisterRooms();

} // namespace Decor
