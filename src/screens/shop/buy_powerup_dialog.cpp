/*
 * Sells a power-up for the currency its definition names. Show finds the dialog on the screen
 * stack and lets Init fill it before it is seen. Both buttons end in Close, which hides the dialog
 * and tells the caller whether something was bought.
 */
#include "screens/shop/buy_powerup_dialog.h"

#include <fmt/format.h>

#include "core/inventory/zv_player_settings.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/sound/zv_sound_system.h"
#include "core/texts/custom_localization.h"
#include "core/texts/zv_format.h"
#include "rewards/credit.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/stack/currency_purchase.h"
#include "screens/stack/screen_stack.h"

namespace ZVMatch3 {

using game::CustomLocalization::Get;

void BuyPowerupDialog::Show(const InitArguments& initArguments) {
    const auto dialog = FindOnStack<BuyPowerupDialog>();
    if (!dialog || !initArguments.powerup) return;
    dialog->Init(initArguments);
    BringToFront(*dialog);
    dialog->object->SetActive(true);
    ZVSoundSystem::Play(SFXType::FlyIn);
}

void BuyPowerupDialog::Init(const InitArguments& arguments) {
    // Kept for the buttons, which come later and read the power-up and the callback from here.
    // Show has already turned away a missing power-up.
    initArguments = arguments;
    const PowerupsDB::PowerupDefinition& powerup = *initArguments.powerup;
    ZVUtil::SetSprite(look.picture, engine::GetSprite(powerup.largeImage));
    ZVUtil::ChangeText(look.titleLabel, Get(powerup.name));
    ZVUtil::ChangeText(look.descriptionLabel, Get(powerup.description));
    ZVUtil::ChangeText(look.quantityLabel, fmt::format("x{}", powerup.buyQuanitty));
    ZVUtil::ChangeText(look.priceLabel, powerup.buyPrice.cost);
    ZVUtil::ChangeText(look.gemCountText,
                       ZVFormat::FormatPrice(Wallet().CurrencyCount(powerup.buyPrice.currency)));
}

void BuyPowerupDialog::ButtonCallback_OnBuy() {
    const PowerupsDB::PowerupDefinition& powerup = *initArguments.powerup;
    // Asked once, before paying: afterwards the wallet may no longer cover the price, and the
    // answer is needed again below.
    const bool canPay = Wallet().CanBuyItemWithPrice(powerup.buyPrice);
    if (canPay) {
        // Goods and payment belong in one save, so that neither is stored without the other. With
        // 2 owned and 3 in a pack, 5 are stored.
        game::SaveTogether([&] {
            powerup.SetOwnedCount(powerup.OwnedCount() + powerup.buyQuanitty);
            Wallet().BuyItem(powerup.buyPrice);
        });
        ZVSoundSystem::Play(SFXType::ButtonPress);
    }
    Close(canPay);
    // Comes after Close, so the caller has heard false before the purchase screen opens.
    if (!canPay) OpenCurrencyPurchase();
}

void BuyPowerupDialog::ButtonCallback_OnClose() {
    Close(false);
    ZVSoundSystem::Play(SFXType::CancelPress);
    ZVSoundSystem::Play(SFXType::Popupclose);
}

void BuyPowerupDialog::Close(bool isBought) {
    object->SetActive(false);
    // Called with false too, both for a cancel and for too little money. The dialog is hidden
    // first, so a callback that shows it again isn't undone.
    engine::Call(initArguments.onSuccess, isBought);
}

namespace {

engine::Ref<BuyPowerupDialog> Recipe(engine::ui::Builder& build) {
    const auto place = AddShade(build, "buy a power-up");
    auto dialog = place.Add<BuyPowerupDialog>();
    dialog->look = game::AddPurchaseBoosterLook(place);
    ShowCoinsForGems(place.Object());
    dialog->look.buy->onClick += {dialog, &BuyPowerupDialog::ButtonCallback_OnBuy};
    dialog->look.close->onClick += {dialog, &BuyPowerupDialog::ButtonCallback_OnClose};
    return dialog;
}

} // namespace

const engine::Template<BuyPowerupDialog> BuyPowerupDialogTemplate{"BuyPowerupDialog", Recipe};

} // namespace ZVMatch3
