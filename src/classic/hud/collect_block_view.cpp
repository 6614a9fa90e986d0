/*
 * Shows a goal beside the board and keeps its count up to date. SetData stores the kind and the
 * picture's scale before it calls UpdateTargetCount, which reads both. An update writes the number
 * and pulses, and at 0 ShowDone swaps the number for a tick. A cream trail has no number and goes
 * by the state of the game instead.
 */
#include "classic/hud/collect_block_view.h"

#include "classic/board/board_manager.h"
#include "classic/hud/collect_icon_table.h"
#include "classic/play/cream_trail.h"
#include "classic/play/game_main.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "engine/motion/ui_tweens.h"

namespace classic {

namespace ui = engine::ui;
using engine::Ref;
using engine::Vec3;
namespace ZVUtil = game::ZVUtil;

const engine::Sprite* CollectBlockView::GetCollectSprite(CollectBlockType type,
                                                         const std::string& blockType) {
    CollectIconTable* table = CollectIconTable::Instance();
    // There is no picture for the type Null, nor while there is no table.
    return type == CollectBlockType::Null || !table ? nullptr : table->GetSprite(blockType);
}

void CollectBlockView::SetData(CollectBlockType type, int count, const engine::Sprite* sprite) {
    collectType = type;
    targetImage->sprite = sprite;
    using enum CollectBlockType;
    // The range relies on the enum listing G3 before G1; whatever lies between them counts as dug
    // too.
    const bool isDug = type == DiggingCandy || (type >= DiggingTreasure_G3 && type <= DiggingTreasure_G1);
    targetImageScale = isDug ? 1.15f : 1; // their pictures are small
    // Hidden first, since the update below may show it again.
    ZVUtil::Hide(check);
    UpdateTargetCount(count);
}

namespace {

void Pulse(engine::SceneObject& what, float scale, float back) {
    // Stops a pulse that is still running, so that two don't pull at one scale. The end is a fixed
    // size: 1.15 goes to 1.725 and back to 1.15, however quickly the counts follow each other.
    engine::KillTweens(what);
    engine::Sequence()
        .Append(engine::Scale(what, 1.5f * scale, 0.2f))
        .Append(engine::Scale(what, scale, back));
}

} // namespace

void CollectBlockView::UpdateTargetCount(int count) {
    targetCount = std::max(count, 0);
    const auto game = GameMain::main();
    if (collectType == CollectBlockType::CreamTrailConnect) {
        ZVUtil::Hide(targetCountText);
        if (game && game->creamTrail->isConnectedOnlyCreamTrail) ZVUtil::Show(check);
        return;
    }
    const auto board = BoardManager::main();
    // For friends the text shows the board's own number, while targetCount still decides about the
    // tick.
    const bool isFriend = collectType == CollectBlockType::RescueFriend && board;
    ZVUtil::ChangeText(targetCountText, isFriend ? board->remainRescueFriendInBoard : targetCount);
    Pulse(*targetImage->object, targetImageScale, 0.4f);
    Pulse(*targetCountText->object, 1, 0.2f);
    if (targetCount == 0) ShowDone();
}

void CollectBlockView::ShowDone() {
    ZVUtil::Hide(targetCountText);
    ZVUtil::Show(check);
    // Starts from nothing; OutBack overshoots the full size a little before it settles.
    check->SetLocalScale(Vec3(0));
    engine::Scale(check, 1, 0.3f).SetEase(engine::Ease::OutBack);
}

namespace {

Ref<CollectBlockView> Recipe(ui::Builder& build) {
    const auto place = build.Empty({.name = "goal", .size = {230, 104}});
    auto view = place.Add<CollectBlockView>();
    view->targetImage =
        place.Image({.name = "picture", .at = {-50, 0}, .size = {100, 100}, .keepsAspect = true});
    view->targetCountText = place.Text({.name = "count",
                                        .at = {58, 0},
                                        .size = {110, 78},
                                        .fontSize = 66,
                                        .color = {0.42f, 0.2f, 0.12f, 1}});
    view->check = place.Image({.name = "tick", .picture = "icons/tick", .at = {54, 0}, .size = {78, 78}});
    return view;
}

} // namespace

const engine::Template<CollectBlockView> CollectBlockTemplate{"CollectBlock", Recipe};

} // namespace classic
