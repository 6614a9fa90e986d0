#include "classic/board/slot.h"
#include "classic/board/wall.h"
#include "classic/content/look.h"
#include "classic/content/template_table.h"

namespace classic {

using engine::Builder;
using engine::Ref;
using engine::Template;

namespace {

Ref<Slot> SlotRecipe(Builder& build) {
    Builder cell = build.Child("SlotEmpty");
    auto ground = cell.Add<engine::SpriteRenderer>();
    ground->sortingOrder = GroundOrder;
    cell.Add<SlotForChip>();
    cell.Add<SlotGravity>();
    return cell.Add<Slot>();
}

Ref<Wall> WallRecipe(Builder& build) {
    Builder wall = build.Child("Wall");
    AddLook(wall, "wall", LayerOrder);
    return wall.Add<Wall>();
}

} // namespace

void AddBoardTemplates(TemplateTable& table) {
    table.Add(Template("SlotEmpty", SlotRecipe));
    table.Add(Template("SlotEmptyRail", SlotRecipe));
    table.Add(Template("Wall", WallRecipe));
}

} // namespace classic
