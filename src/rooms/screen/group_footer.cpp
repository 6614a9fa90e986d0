/*
 * Shows the title of the room's current group in a strip at the bottom, and hides the strip when
 * there is no group or title.
 */
#include "rooms/screen/group_footer.h"

#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "screens/widgets/said.h"

namespace ZVMatch3 {

void GroupFooter::Init(const DecoratingScene& scene) {
    const DecoratingScene::GroupDefinition* group = scene.CurrentGroup();
    const bool isShown = enableFooter && group && ZVUtil::HasText(group->title);
    // Switches the whole strip, so no empty frame is left over. InitScene calls this each time it
    // shows the room.
    object->SetActive(isShown);
    if (isShown) ZVUtil::ChangeText(label, Said(group->title));
}

engine::Ref<GroupFooter> BuildGroupFooter(const engine::ui::Builder& build) {
    namespace ui = engine::ui;
    const auto place = build.Image(
        {.name = "group", .picture = "ui/toast", .at = {0, 64}, .size = {510, 92}, .anchor = ui::Bottom});
    auto footer = place.Add<GroupFooter>();
    footer->label =
        place.Text({.name = "title", .text = " ", .at = {0, 4}, .size = {450, 66}, .fontSize = 46});
    return footer;
}

} // namespace ZVMatch3
