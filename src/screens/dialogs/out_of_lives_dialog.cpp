/*
 * Shows the player's lives and sells the missing ones. Enabling the dialog takes a first reading
 * into initState; from then on each refresh reads the energy anew into currentState, tells the
 * opener what has changed since the opening, and redraws. The price, the texts and the choice of
 * style all follow from currentState. Those callbacks may close the dialog, so the code checks
 * that the object is still active before it goes on.
 */
#include "screens/dialogs/out_of_lives_dialog.h"

#include "core/basics/frame_time.h"
#include "core/inventory/energy_control_config.h"
#include "core/inventory/energy_manager.h"
#include "core/inventory/zv_player_settings.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/sound/zv_sound_system.h"
#include "core/texts/zv_format.h"
#include "rewards/credit.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/stack/currency_purchase.h"
#include "screens/stack/screen_stack.h"
#include "shop/looks/lives_shop_look.h"

namespace ZVMatch3 {

void OutOfLivesDialog::Show(const LivesPriceConfig::PriceConfig& price, Action whenAllLivesRefilled,
                            Action whenMinLivesAvailable, Action whenHidden) {
    // Everything is stored before the push, because Init runs as soon as the dialog is enabled and
    // already needs the price and the callbacks.
    priceConfig = price;
    onAllLivesRefilled = std::move(whenAllLivesRefilled);
    onMinLivesAvailable = std::move(whenMinLivesAvailable);
    onHide = std::move(whenHidden);
    PushDialog(*this);
    ZVSoundSystem::Play(SFXType::PopupOpen);
}

void OutOfLivesDialog::Init() {
    initState = Now();
    time = 0;
    Refresh();
}

void OutOfLivesDialog::Refresh() {
    UpdateState();
    if (object->IsActive()) UpdateVisuals(); // else its opener has closed it
}

OutOfLivesDialog::State OutOfLivesDialog::Now() {
    EnergyManager& energy = EnergyManager::Instance();
    return {energy.OwnedPlayCoins(), float(energy.SecToNextCoin())};
}

// Without a config the most is 0. Price then asks for 0 lives, and the refill button merely hides
// the dialog.
int OutOfLivesDialog::MaxLives() {
    const auto config = game::EnergyControlConfig::Instance();
    return config ? config->totalCoin : 0;
}

game::SingleCurrencyPrice OutOfLivesDialog::Price() const {
    // With 2 lives of at most 5 this is the price of 3. The lower bound of 0 matters when the
    // player holds more than the maximum.
    return priceConfig.GetPriceForLives(std::max(MaxLives() - currentState.lives, 0));
}

void OutOfLivesDialog::UpdateState() {
    currentState = Now();
    // Compared with the count at the opening, not with the last refresh. Opened at 0 and now at 1,
    // it calls at every refresh until the dialog is closed; opened at 2, it doesn't call at all.
    if (initState.lives == 0 && currentState.lives > 0) engine::Call(onMinLivesAvailable);
    if (!object->IsActive()) return; // closed by that
    // The second condition keeps a dialog that was opened with full lives silent.
    if (currentState.lives == MaxLives() && currentState.lives > initState.lives)
        engine::Call(onAllLivesRefilled);
}

void OutOfLivesDialog::UpdateVisuals() {
    const int lives = currentState.lives, most = MaxLives();
    ZVUtil::ChangeText(coinsLabel, ZVFormat::FormatPrice(Wallet().CurrencyCount(CurrencyType::coins)));
    ZVUtil::ChangeText(priceLabel, Price().cost);
    ZVUtil::ChangeText(livesCountLabel, lives);
    ZVUtil::ChangeText(timeCountLabel,
                       ZVFormat::FormatTimeSpan(game::TimeSpan::FromSeconds(currentState.secsToNextLife)));
    engine::Call(showHearts, lives, most);
    // Everything is hidden first, then one style shows its part. No lives is tested before full,
    // so a maximum of 0 still gives the style for no lives.
    ZVUtil::Hide(widgetsToHide);
    (lives == 0 ? noLivesStyle : lives >= most ? fullLivesStyle : someLivesStyle).Apply();
}

void OutOfLivesDialog::Update() {
    time += FrameTime();
    if (time < 1) return;
    // Starts from zero again instead of carrying the rest over, so refreshes are at least a second
    // apart and drift a little.
    time = 0;
    Refresh();
}

void OutOfLivesDialog::ButtonCallback_RefillLives() {
    ZVSoundSystem::Play(SFXType::ButtonPress);
    // The last reading may be almost a second old, and a life may have come since. Price uses
    // currentState, so it has to be fresh before the player pays.
    currentState = Now();
    if (currentState.lives >= MaxLives()) return Hide();
    if (!Wallet().CanBuyItemWithPrice(Price())) return OpenCurrencyPurchase();
    game::SaveTogether([this] {
        Wallet().BuyItem(Price());
        EnergyManager::Instance().FillEnergy();
    });
    // Refreshing now lets the opener hear of the full lives at once instead of at the next tick.
    Refresh();
}

void OutOfLivesDialog::Hide() {
    // The opener may call this from a callback and the player by a button; once the object is
    // inactive, neither the sounds nor onHide are repeated.
    if (!object->IsActive()) return;
    CloseDialog(*this);
    ZVSoundSystem::Play(SFXType::CancelPress);
    ZVSoundSystem::Play(SFXType::Popupclose);
    engine::Call(onHide);
}

// ---- how it looks

namespace {

namespace ui = engine::ui;
using Popup::Hue;

engine::Ref<OutOfLivesDialog> Recipe(ui::Builder& build) {
    const auto place = AddShade(build, "lives");
    auto dialog = place.Add<OutOfLivesDialog>();
    // The lives shop's look is reused: its offer of a life for an ad is switched off and the
    // refill button moves to the centre.
    const game::LivesShopLook look = game::AddLivesShopLook(place);
    ShowCoinsForGems(*look.refill->object);
    look.lifeByAd->object->SetActive(false);
    Popup::CenterMainButton(look.refill);
    const ui::Builder cabinet(*look.close->object->Parent());
    const auto chick = cabinet.Object().InChildren<Popup::Chick>(true);
    // Look and chick are captured by value, since this function's locals are gone when the hearts
    // are drawn. The chick may be missing from the look.
    dialog->showHearts = [look, chick](int lives, int most) {
        game::ShowHearts(look, lives, most);
        if (chick) chick->SetFace(lives < most ? Popup::Chick::Face::Sad : Popup::Chick::Face::Happy);
    };
    dialog->livesCountLabel = look.staminaCountText;
    dialog->timeCountLabel = look.staminaTimeText;
    dialog->priceLabel = look.txtGemPrice;
    dialog->coinsLabel = AddCounter(place, {560, -64}, "icons/coin");

    // Full, there is nothing to wait for and nothing to buy.
    const engine::Ref<engine::SceneObject> countdown = look.staminaTimeText->object->Parent();
    const engine::Ref<engine::SceneObject> full = cabinet.Text({.key = "full",
                                                                .at = {170, -92},
                                                                .size = {480, 120},
                                                                .fontSize = 90,
                                                                .style = Popup::Letters(Hue::Green)});
    const engine::Ref<engine::SceneObject> refill = look.refill->object;
    // Must name every widget that one of the styles shows, or it would stay visible after a change
    // of style.
    dialog->widgetsToHide = {countdown, full, refill};
    dialog->noLivesStyle.shown = dialog->someLivesStyle.shown = {countdown, refill};
    dialog->fullLivesStyle.shown = {full};
    look.refill->onClick += {dialog, &OutOfLivesDialog::ButtonCallback_RefillLives};
    look.close->onClick += {dialog, &OutOfLivesDialog::Hide};
    CloseOnBack(place, look.close);
    return dialog;
}

} // namespace

const engine::Template<OutOfLivesDialog> OutOfLivesDialogTemplate{"OutOfLivesDialog", Recipe};

} // namespace ZVMatch3
