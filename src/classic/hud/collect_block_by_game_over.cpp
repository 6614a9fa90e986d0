/*
 * Shows one goal after a lost level, as a picture with either a count or a tick below it. Recipe
 * builds the parts, SetData puts in the picture and hides the tick, and UpdateTargetCount then
 * decides between the two.
 */
#include "classic/hud/collect_block_by_game_over.h"

#include <fmt/core.h>

#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"

namespace classic {

namespace ui = engine::ui;
using engine::Ref;
namespace ZVUtil = game::ZVUtil;

void CollectBlockByGameOver::SetData(CollectBlockType, int remainCount, int targetCount,
                                     const engine::Sprite* sprite) {
    // UpdateTargetCount shows the tick but doesn't hide it, so a view that is used again has to
    // lose its old one here.
    ZVUtil::Hide(ObjCheck);
    ImageTarget->sprite = sprite;
    // Goes by the sprite, so it has to follow the line above.
    ImageTarget->SetNativeSize();
    UpdateTargetCount(remainCount, targetCount);
}

void CollectBlockByGameOver::UpdateTargetCount(int remainCount, int targetCount) {
    if (!TextTargetCount) return;
    // Without a tick to show, a goal of 0 falls back to the count.
    const bool isDone = targetCount < 1 && ObjCheck;
    if (isDone) {
        ZVUtil::Show(ObjCheck);
        ZVUtil::Hide(TextTargetCount);
    } else {
        ZVUtil::Show(TextTargetCount);
        // 3 and 20 give "3 /20" with the 3 in red; a negative target reads as 0.
        ZVUtil::ChangeText(TextTargetCount, fmt::format("<color=#ff0000ff>{} </color>/{}", remainCount,
                                                        std::max(targetCount, 0)));
    }
    const float scale = isDone ? 1.3f : 1.6f;
    ImageTarget->object->SetLocalScale({scale, scale, 1});
}

void CollectBlockByGameOver::SetDataForTreasure(int remainCount, int) {
    ZVUtil::ChangeText(TextTreasureHeader, fmt::format("{}  more", remainCount));
}

namespace {

Ref<CollectBlockByGameOver> Recipe(ui::Builder& build) {
    const auto place = build.Empty({.name = "goal", .size = {230, 200}});
    auto view = place.Add<CollectBlockByGameOver>();
    view->ImageTarget = place.Image({.name = "picture", .at = {0, 36}, .size = {68, 68}});
    // Tick and count share one place, as UpdateTargetCount leaves only one of them visible.
    view->ObjCheck = place.Image({.name = "tick", .picture = "icons/tick", .at = {0, -62}, .size = {64, 64}});
    const auto text = [&](const char* name, engine::Vec2 at, float size) {
        return place.Text({.name = name,
                           .at = at,
                           .size = {230, size * 1.3f},
                           .fontSize = size,
                           .color = {0.42f, 0.2f, 0.12f, 1}});
    };
    view->TextTargetCount = text("count", {0, -62}, 48);
    view->TextTreasureHeader = text("header", {0, 118}, 36);
    view->TextTreasureFooter = text("footer", {0, -112}, 36);
    return view;
}

} // namespace

const engine::Template<CollectBlockByGameOver> CollectBlockByGameOverTemplate{"CollectBlockByGameOver",
                                                                              Recipe};

} // namespace classic
