/*
 * Sells one pack of boosters for gems in a pop-up. SetData must come first: it stores the pack and
 * the price that the buy button later uses, and fills the labels. Pressing buy checks the balance,
 * hands out the pack, charges for it, reports through Answer and closes; a player short of gems is
 * sent on to the gem store.
 */
#include "match3/view/powerups/popup_purchase_booster.h"

#include "core/player/player_data.h"
#include "core/popups/popup_animation_utility.h"
#include "core/popups/popup_system.h"
#include "core/scenes/zv_util_ui.h"
#include "core/sound/sound_sfx.h"
#include "core/sound/zv_sound_system.h"
#include "core/texts/custom_localization.h"
#include "engine/draw/pictures.h"
#include "rewards/credit.h"

namespace game {

void PopupPurchaseBooster::SetData(const ZVMatch3::PowerupsDB::PowerupDefinition& powerup) {
    // Two goods are told apart here: PowerHammer gives the power hammer reward and every other
    // type the plain hammer. Anything else on sale goes through the other overload.
    const auto goods = powerup.type == PowerupType::PowerHammer ? RewardType::IngameBoosterM3PowerHammer
                                                                : RewardType::IngameBoosterM3Hammer;
    SetData({goods, powerup.buyQuanitty}, powerup.buyPrice.cost, CustomLocalization::Get(powerup.name),
            CustomLocalization::Get(powerup.description), powerup.largeImage);
}

void PopupPurchaseBooster::SetData(Reward offered, int cost, const std::string& title,
                                   const std::string& description, const std::string& picture) {
    pack = offered;
    price = cost;
    ZVUtil::ChangeText(look.titleLabel, title);
    ZVUtil::ChangeText(look.descriptionLabel, description);
    ZVUtil::ChangeText(look.quantityLabel, "x" + std::to_string(pack.count));
    ZVUtil::ChangeText(look.priceLabel, price);
    ZVUtil::SetSprite(look.picture, engine::GetSprite(picture));
}

void PopupPurchaseBooster::Refresh() {
    ZVUtil::ChangeText(look.gemCountText, PlayerData::Current().gemCount);
}

void PopupPurchaseBooster::Show() {
    AnimateShow(1);
    PopupAnimationUtility::AnimateScale(look.main, engine::Ease::OutBack, 0.25f, 1, 0.25f);
    // The counter is put in its hidden place first, so that each showing slides it in from there.
    gemSnapPos.SetPositionVisibility(false);
    gemSnapPos.Show(0.35f).SetEase(engine::Ease::OutBack);
}

void PopupPurchaseBooster::Close(bool forceDestroying) {
    if (forceDestroying) Answer(false);
    AnimateClose(forceDestroying);
}

void PopupPurchaseBooster::Answer(bool isBought) {
    // The flag is set before the event is raised, so a listener that closes the pop-up in turn
    // can't cause a second answer.
    if (!std::exchange(isAnswered, true)) acceptEvent(isBought);
}

void PopupPurchaseBooster::ButtonCallback_OnPressed() {
    if (!canClose || isAnswered) return;
    // Kept from before the payment, because the balance drops below: with 60 gems and a price of
    // 50, 10 are left, and a test made at the end would open the gem store after a good purchase.
    const bool canPay = PlayerData::Current().gemCount >= price;
    if (canPay && pack.count > 0) {
        // The payment travels with the credit as a callback; at a price of 50 it adds -50 gems.
        Credit({pack}, [this] { PlayerData::Current().AddGem(-price); });
        Refresh();
        SoundSFX::Play(SFXIndex::BuyBooster);
        Answer(true);
    }
    CloseInternal();
    if (!canPay) Popup::Open(PopupType::PopupGemStore);
}

void PopupPurchaseBooster::ButtonCallback_OnHide() {
    if (!canClose) return;
    CloseInternal();
    ZVSoundSystem::Play(SFXType::CancelPress);
}

namespace {

engine::Ref<PopupPurchaseBooster> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "buy a booster", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupPurchaseBooster>();
    popup->look = AddPurchaseBoosterLook(place);
    // The look has to be filled before this line, which takes the counter from it, and before its
    // buttons are wired.
    popup->gemSnapPos = {popup->look.gems, {0, 1.2f}};
    popup->look.buy->onClick += {popup, &PopupPurchaseBooster::ButtonCallback_OnPressed};
    popup->look.close->onClick += {popup, &PopupPurchaseBooster::ButtonCallback_OnHide};
    return popup;
}

} // namespace

const engine::Template<PopupPurchaseBooster> PurchaseBooster{"PopupPurchaseBooster", Recipe};

} // namespace game
