/*
 * Switches one ad reward between its looks by showing and hiding its parts. Each setter sets all
 * the parts that differ, so they can be called in any order and again on the same object. The heap
 * of coins is left alone by them and stays visible in each look.
 */
#include "screens/widgets/free_coin_ad_reward.h"

#include "core/popups/popup_pieces.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/sound/zv_sound_system.h"

namespace ZVMatch3 {

void _UIFreeCoinAdReward::SetAsCurrent(int rewardCount) {
    // Comes first because it hides the glow, which is then shown again.
    SetAsNext(rewardCount);
    ZVUtil::Show(selectImage);
}

void _UIFreeCoinAdReward::SetAsNext(int rewardCount) {
    ZVUtil::ChangeText(rewardText, "+" + std::to_string(rewardCount));
    ZVUtil::Show(rewardText);
    ZVUtil::Show(bgImage);
    ZVUtil::Hide(selectImage);
    ZVUtil::Hide(claimedObject);
}

void _UIFreeCoinAdReward::SetAsClaimed() {
    ZVUtil::Hide(rewardText);
    ZVUtil::Hide(bgImage);
    ZVUtil::Hide(selectImage);
    // Sounds at each call, so this is more than a change of looks.
    ZVSoundSystem::Play(SFXType::GiftOpen);
    ZVUtil::Show(claimedObject);
}

engine::Ref<engine::ui::Image> _UIFreeCoinAdReward::GetIconImage() const {
    // Looks by name among the direct children only. If none is called that, the result is empty.
    for (engine::SceneObject* child : object->Children())
        if (child->name == "Image") return child->Get<engine::ui::Image>();
    return {};
}

namespace {

namespace ui = engine::ui;

engine::Ref<_UIFreeCoinAdReward> Recipe(ui::Builder& build) {
    const auto place = build.Empty({.name = "reward", .size = {230, 250}});
    auto reward = place.Add<_UIFreeCoinAdReward>();
    // Made before the coins so that it shines from behind them.
    const auto glow = place.Empty({.name = "selected", .at = {0, -20}});
    Popup::AddGlow(glow, {0, 0}, 300, {1, 0.68f, 0, 1});
    reward->selectImage = glow;
    reward->bgImage = place.Image({.name = "shadow",
                                   .picture = "ui/ground_shadow",
                                   .at = {0, -104},
                                   .size = {180, 26},
                                   .color = {1, 1, 1, 0.5f}});
    // GetIconImage finds this by its name, so the two must be changed together.
    place.Image({.name = "Image", .picture = "ui/coins_heap", .at = {0, -28}, .size = {196, 148}});
    reward->rewardText = place.Text({.name = "count",
                                     .text = "+0",
                                     .at = {0, -94},
                                     .size = {220, 70},
                                     .fontSize = 62,
                                     .style = Popup::Letters(Popup::Hue::Brown)});
    reward->claimedObject =
        place.Image({.name = "claimed", .picture = "ui/mark_tick", .at = {0, -40}, .size = {110, 110}});
    // Nothing is hidden yet: glow, count and tick all show until one of the setters is called.
    return reward;
}

} // namespace

const engine::Template<_UIFreeCoinAdReward> FreeCoinAdReward{"FreeCoinAdReward", Recipe};

} // namespace ZVMatch3
