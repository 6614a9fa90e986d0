/*
 * Registers the recipes for the board's slots and walls and for the pictures shown on it.
 * AddBoardTemplates is the way in: it adds three recipes that return their main component, then
 * hands rows of name, picture, drawing order and optional life to AddThing, which wraps each in a
 * recipe that returns the object itself. A life function runs on a new object after its picture is
 * added, and gives it an idle motion or a flight. Names are the keys here, so a changed name has
 * to change wherever the template is asked for.
 */
#include <fmt/core.h>

#include "classic/board/board_outline.h"
#include "classic/board/slot.h"
#include "classic/board/wall.h"
#include "classic/content/idle_motion.h"
#include "classic/content/level_look.h"
#include "classic/content/template_table.h"
#include "classic/hud/throw_collect_item.h"
#include "classic/idle/board_idles.h"

namespace classic {

using engine::Builder;
using engine::Ref;
using engine::SceneObject;
using engine::Template;

namespace {

// Gives the renderer an order but no sprite. RailSlotRecipe starts from this same object and fills
// the sprite in, so a component added here reaches rail slots too.
Ref<Slot> SlotRecipe(Builder& build) {
    const Builder cell = build.Child("SlotEmpty");
    cell.Add<engine::SpriteRenderer>()->sortingOrder = GroundOrder;
    cell.Add<SlotForChip>();
    cell.Add<SlotGravity>();
    cell.Add<SlotJelly>();
    cell.Add<SlotMilk>();
    return cell.Add<Slot>();
}

Ref<Slot> RailSlotRecipe(Builder& build) {
    Ref<Slot> slot = SlotRecipe(build);
    slot->object->Get<engine::SpriteRenderer>()->sprite = engine::GetSprite("classic/cell_rail");
    // The names are copied because the list grows below. It needs at least four entries, as the
    // loop reads indices 0 to 3; twelve names become sixteen, with 12 to 15 repeating 0 to 3.
    std::vector<std::string> rails = Levels("rail", 12);
    // The last four pictures are the first ones again.
    for (int again = 0; again < 4; again++) rails.push_back(rails[again]);
    // A Builder around the finished slot's object lets the rail be added to it afterwards, one
    // order above the ground sprite.
    AddLevelLook(Builder(*slot->object), rails, GroundOrder + 1);
    return slot;
}

Ref<Wall> WallRecipe(Builder& build) {
    const Builder wall = build.Child("Wall");
    AddLook(wall, "wall", BlockerOrder);
    return wall.Add<Wall>();
}

// Something that is only seen. Some come to life.
using Life = void (*)(const Builder&);
void AddThing(TemplateTable& table, const std::string& name, const std::string& picture, int order,
              Life life = nullptr) {
    // Captures by value: the recipe can run long after the caller's strings, many of them
    // temporaries from fmt::format, are gone.
    table.Add(Template<SceneObject>(name, [=](Builder& build) -> Ref<SceneObject> {
        const Builder thing = build.Child(name);
        AddLook(thing, picture, order);
        // A null life leaves a still picture. The look is added first, so a life function finds it
        // in place.
        if (life) life(thing);
        return &thing.Object();
    }));
}

// Each instance is a plain function, so it fits the Life pointer in the table below. The motion is
// chosen by the aniType of the component just added.
template <class Idle>
void Idles(const Builder& thing) {
    AddIdleMotion(thing, thing.Add<Idle>()->aniType);
}

void IsFigure(const Builder& thing) {
    thing.Add<AnimationGingermanUnderTile>();
    thing.Add<ThrownCollectGinger>();
    AddFigureMotion(thing);
}

} // namespace

void AddBoardTemplates(TemplateTable& table) {
    table.Add(Template("SlotEmpty", SlotRecipe));
    table.Add(Template("SlotEmptyRail", RailSlotRecipe));
    table.Add(Template("Wall", WallRecipe));

    // Rows are name, picture, order, life. Names and pictures are independent: renaming one
    // doesn't touch the other.
    const std::tuple<const char*, const char*, int, Life> things[] = {
        {"MilkLayer", "milk", LayerOrder, Idles<AnimationMilk>},
        {"JellyLayer", "jelly", LayerOrder, nullptr},
        {"Obstacle_pastrybag_tray", "tray", LayerOrder, nullptr},
        {"BringDownStartInfo", "bring_down_start", LayerOrder + 4, Idles<AnimationBringdownEntry>},
        {"BringDownEndInfo", "bring_down_end", BlockerOrder, Idles<AnimationBringdownExit>},
        {"CowBell", "cow_bell", BlockerOrder, nullptr},
        {"CreamTrailGate", "gate", LayerOrder + 4, nullptr},
        {"Eff_straw_arrow2", "gate_arrow", BlockerOrder, Idles<AnimationCreamTrailExit>},
        {"Eff_VQmode_fillmilk", "gate_milk", BlockerOrder, nullptr},
        {"Eff_Saveginger_21", "gingerbread_1", LayerOrder - 10, IsFigure}, // under the rock candy
        {"Eff_Saveginger_42", "gingerbread_2", LayerOrder - 10, IsFigure},
        {"Eff_Saveginger_63", "gingerbread_3", LayerOrder - 10, IsFigure},
        {"Eff_Saveginger_84", "gingerbread_4", LayerOrder - 10, IsFigure},
        {"TutorialOutlineEffect", "hint_edge", EffectOrder, nullptr},
        {"TutorialGuideCursor", "hint_hand", EffectOrder + 10, nullptr},
        {"DragLine", "drag_line", EffectOrder, nullptr},
        {"YarnImg", "yarn", BlockerOrder, nullptr},
    };
    for (const auto& [name, picture, order, life] : things) AddThing(table, name, picture, order, life);
    for (int level = 1; level <= 3; level++) {
        AddThing(table, fmt::format("ribbon_0{}_before", level), fmt::format("cloth_button_{}", level),
                 BlockerOrder + 1);
        AddThing(table, fmt::format("Obstacle_Knot_{}", level), fmt::format("knot_{}", level),
                 BlockerOrder + 1);
    }
    // tolower returns an int; without the cast back to char, fmt would write a number into the
    // picture name.
    for (char color : ColorLetters)
        AddThing(table, fmt::format("EffPotal{}", color), fmt::format("portal_{}", char(std::tolower(color))),
                 LayerOrder + 5, Idles<AnimationRailPortal>);
    // Counts on the outline types running from 0 without gaps up to Max.
    for (int type = 0; type < int(BoardOutlineType::Max); type++) {
        const std::string name = OutlineTemplate(BoardOutlineType(type));
        // Only the first letter is swapped for a small one, so the name must not be empty and has
        // to begin with the capital.
        AddThing(table, name, "o" + name.substr(1), LayerOrder + 3); // "Outline_HT": "outline_HT"
    }
}

} // namespace classic
