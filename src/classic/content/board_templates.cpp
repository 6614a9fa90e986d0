#include <fmt/core.h>

#include "classic/board/board_outline.h"
#include "classic/board/slot.h"
#include "classic/board/wall.h"
#include "classic/content/level_look.h"
#include "classic/content/template_table.h"

namespace classic {

using engine::Builder;
using engine::Ref;
using engine::SceneObject;
using engine::Template;

namespace {

Ref<Slot> SlotRecipe(Builder& build) {
    Builder cell = build.Child("SlotEmpty");
    cell.Add<engine::SpriteRenderer>()->sortingOrder = GroundOrder;
    cell.Add<SlotForChip>();
    cell.Add<SlotGravity>();
    return cell.Add<Slot>();
}

Ref<Slot> RailSlotRecipe(Builder& build) {
    Ref<Slot> slot = SlotRecipe(build);
    slot->object->Get<engine::SpriteRenderer>()->sprite = engine::GetSprite("classic/cell_rail");
    std::vector<std::string> rails = Levels("rail", 12);
    for (int again = 0; again < 4; ++again) rails.push_back(rails[size_t(again)]);
    AddLevelLook(Builder(*slot->object), rails, GroundOrder + 1);
    return slot;
}

Ref<Wall> WallRecipe(Builder& build) {
    Builder wall = build.Child("Wall");
    AddLook(wall, "wall", BlockerOrder);
    return wall.Add<Wall>();
}

// Something that is only seen.
void AddThing(TemplateTable& table, const std::string& name, const std::string& picture, int order) {
    table.Add(Template<SceneObject>(name, [name, picture, order](Builder& build) -> Ref<SceneObject> {
        Builder thing = build.Child(name);
        AddLook(thing, picture, order);
        return &thing.Object();
    }));
}

} // namespace

void AddBoardTemplates(TemplateTable& table) {
    table.Add(Template("SlotEmpty", SlotRecipe));
    table.Add(Template("SlotEmptyRail", RailSlotRecipe));
    table.Add(Template("Wall", WallRecipe));

    const std::tuple<const char*, const char*, int> things[] = {
        {"MilkLayer", "milk", LayerOrder},
        {"JellyLayer", "jelly", LayerOrder},
        {"BringDownStartInfo", "bring_down_start", LayerOrder},
        {"BringDownEndInfo", "bring_down_end", BlockerOrder},
        {"CowBell", "cow_bell", BlockerOrder},
        {"CreamTrailGate", "gate", LayerOrder},
        {"Eff_straw_arrow2", "gate_arrow", BlockerOrder},
        {"Eff_VQmode_fillmilk", "gate_milk", BlockerOrder},
        {"Eff_Saveginger_21", "gingerbread_1", LayerOrder - 10}, // under the rock candy
        {"Eff_Saveginger_42", "gingerbread_2", LayerOrder - 10},
        {"Eff_Saveginger_63", "gingerbread_3", LayerOrder - 10},
        {"Eff_Saveginger_84", "gingerbread_4", LayerOrder - 10},
        {"TutorialOutlineEffect", "hint_edge", EffectOrder},
        {"TutorialGuideCursor", "hint_hand", EffectOrder + 10},
        {"DragLine", "drag_line", EffectOrder},
        {"YarnImg", "yarn", BlockerOrder},
    };
    for (const auto& [name, picture, order] : things) AddThing(table, name, picture, order);
    for (int level = 1; level <= 3; ++level) {
        AddThing(table, fmt::format("ribbon_0{}_before", level), fmt::format("cloth_button_{}", level),
                 BlockerOrder + 1);
        AddThing(table, fmt::format("Obstacle_Knot_{}", level), fmt::format("knot_{}", level),
                 BlockerOrder + 1);
    }
    for (char color : std::string("ROYGBP"))
        AddThing(table, fmt::format("EffPotal{}", color), fmt::format("portal_{}", char(std::tolower(color))),
                 LayerOrder + 5);
    for (int type = 0; type < int(BoardOutlineType::Max); ++type) {
        std::string name = OutlineTemplate(BoardOutlineType(type));
        AddThing(table, name, "o" + name.substr(1), GroundOrder - 10); // "Outline_HT": "outline_HT"
    }
}

} // namespace classic
