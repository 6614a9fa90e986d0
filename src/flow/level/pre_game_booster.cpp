/*
 * Shows one start booster as free, missing, chosen or ready to be chosen. Init takes the config
 * and Refresh derives the whole look from the player's data and the choice. A tap hands the
 * definition to onClick by reference, so the owner can change the choice itself, and Refresh then
 * shows the result.
 */
#include "flow/level/pre_game_booster.h"

#include "core/inventory/player_inventory.h"
#include "core/player/player_data.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "match3/view/screen/goal_picture.h"

namespace ZVMatch3 {

void PreGameDialogBoosterPrefab::Init(const BoosterConfig& boosterConfig, bool wasStagePlayed,
                                      bool resetSelection) {
    booster.config = boosterConfig;
    wasPlayed = wasStagePlayed;
    if (resetSelection) booster.active = false;
    const GoalConfig piece{.chipType = boosterConfig.GetChipType(), .itemColor = ItemColor::Uncolored};
    ZVUtil::SetSprite(look.picture, GoalPicture(piece));
    Refresh();
}

void PreGameDialogBoosterPrefab::Refresh() {
    const BoosterType type = booster.config.boosterType;
    // Less than 1 remaining counts as over.
    isUnlimited = game::PlayerData::Current().match3Data.GetInfinityRemainingTime(type) >= 1;
    const int64_t count = game::PlayerInventory::Instance().OwnedCount(type);
    const bool isMissing = !isUnlimited && count < 1;
    // A choice lasts only while it can be paid from the stock: it falls when the booster becomes
    // free or the last one is gone.
    if (isUnlimited || isMissing) booster.active = false;
    // With three owned and none chosen the badge shows; once chosen, tick and glow take its place.
    const bool canBeChosen = !isUnlimited && !isMissing && !booster.active;
    ZVUtil::ChangeText(look.count, count);
    ZVUtil::SetActive(look.infinity, isUnlimited);
    ZVUtil::SetActive(look.plus, isMissing);
    ZVUtil::SetActive(look.badge, canBeChosen);
    ZVUtil::SetActive(look.tick, booster.active);
    ZVUtil::SetActive(look.glow, isUnlimited || booster.active);
    ZVUtil::SetActive(look.arrow, canBeChosen && wasPlayed);
}

void PreGameDialogBoosterPrefab::ButtonCallback_OnClick() {
    // What is free comes along anyway, so there is nothing to choose.
    if (IsUnlimited()) return;
    onClick(booster);
    Refresh();
}

namespace {

engine::Ref<PreGameDialogBoosterPrefab> Recipe(engine::ui::Builder& build) {
    const game::ShelfBooster look = game::AddShelfBooster(build);
    const engine::Ref<PreGameDialogBoosterPrefab> item =
        look.button->object->Add<PreGameDialogBoosterPrefab>();
    item->look = look;
    look.button->onClick += {item, &PreGameDialogBoosterPrefab::ButtonCallback_OnClick};
    return item;
}

} // namespace

const engine::Template<PreGameDialogBoosterPrefab> PreGameBooster{"PreGameBooster", Recipe};

} // namespace ZVMatch3
