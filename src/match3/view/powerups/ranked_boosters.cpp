/*
 * Shows start boosters as a line of pictures, and puts them on a banner that pops up and goes
 * again. Init turns a rank level into a list by way of the gifts database, while Show draws
 * whatever list it is given, so a dialog can pass its own. The banner fills its container before
 * it starts to move.
 */
#include "match3/view/powerups/ranked_boosters.h"

#include "core/popups/popup_pieces.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "engine/motion/tween.h"
#include "match3/view/powerups/gifts_definition_db.h"
#include "match3/view/screen/goal_picture.h"

namespace ZVMatch3 {

void RankedBoostersContainer::Init(int rankLevel) {
    GiftsDefinitionDB* gifts = GiftsDefinitionDB::Instance();
    const auto* gift = gifts ? gifts->buildupBooster.GetBoosterGiftForLevel(rankLevel) : nullptr;
    // A missing database and a level without a gift both become an empty list, which hides the
    // container.
    Show(gift ? gift->boosterConfig : std::vector<BoosterConfig>());
}

void RankedBoostersContainer::Show(const std::vector<BoosterConfig>& boosters) {
    ZVUtil::SetActive(mainContainer, !boosters.empty());
    images.Clear();
    for (const BoosterConfig& booster : boosters)
        ZVUtil::SetSprite(images.Next(), GoalPicture({.chipType = booster.GetChipType(),
                                                      .itemColor = ItemColor::Uncolored}));
    // With 3 pictures from before and 2 boosters now, the third is hidden here.
    images.HideNotUsed();
}

void RankedBoostersStartAnimation::Show(int rankLevel) {
    constexpr float growing = 0.35f, shrinking = 0.25f;
    boosters->Init(rankLevel);
    object->SetActive(true);
    object->SetLocalScale(engine::Vec3(0.3f));
    // An earlier run still under way would otherwise switch the banner off in the middle of this
    // one.
    engine::KillTweens(object);
    // The three parts add up to timeToLive: at 1.8 seconds the wait is 1.8 - 0.35 - 0.25 = 1.2. A
    // life of 0.6 or less leaves no time to read the banner.
    engine::Sequence()
        .Append(engine::Scale(object, 1, growing).SetEase(engine::Ease::OutBack))
        .Wait(timeToLive - growing - shrinking)
        .Append(engine::Scale(object, 0, shrinking)
                    .SetEase(engine::Ease::InBack)
                    .OnComplete(object, &engine::SceneObject::SetActive, false));
}

// ---- how it looks

namespace {

namespace ui = engine::ui;

engine::Ref<RankedBoostersStartAnimation> Recipe(ui::Builder& build) {
    const auto band = build.Empty({.name = "head start", .size = {660, 320}});
    auto banner = band.Add<RankedBoostersStartAnimation>();
    // Shrinking begins at 1.8 - 0.25 = 1.55 seconds, so at 1.6 the banner is already on its way
    // out. Change both times together.
    banner->boosterDelay = 1.6f; // it would hide where they come
    banner->timeToLive = 1.8f;
    const auto card = Popup::AddShopCard(band, {0, 0}, {660, 320}, true);
    Popup::AddGlow(card, {0, -30}, 300);
    Popup::AddRibbon(card, {.key = "head_start", .width = 620, .hue = Popup::Hue::Green});
    banner->boosters = AddRankedBoosters(
        card.Row({.name = "boosters", .at = {0, -34}, .size = {600, 160}, .spacing = 30}), 160);
    return banner;
}

} // namespace

engine::Ref<RankedBoostersContainer> AddRankedBoosters(const ui::Made<ui::RectTransform>& line, float size) {
    auto container = line.Add<RankedBoostersContainer>();
    // The line itself is what hides when there are no boosters; a caller may set a larger object
    // afterwards.
    container->mainContainer = line;
    container->images.parent = line;
    // The size is captured by value, because the pool uses this recipe after the function has
    // returned.
    const auto booster = [size](engine::Builder& build) -> engine::Ref<ui::Image> {
        return ui::Builder(build).Image({.name = "booster", .size = {size, size}, .keepsAspect = true});
    };
    container->images.prefab = {"RankedBooster", booster};
    return container;
}

const engine::Template<RankedBoostersStartAnimation> RankedBoostersBanner{"RankedBoosters", Recipe};

} // namespace ZVMatch3
