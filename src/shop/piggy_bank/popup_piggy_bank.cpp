/*
 * Draws the pig from the player's data and starts its sale through the store. Each Show redraws
 * everything and remembers which product is on screen; the buy button compares that with the pig's
 * present state before it sells. The recipe builds the look, starts the countdown of the sale
 * period and connects the buttons.
 */
#include "shop/piggy_bank/popup_piggy_bank.h"

#include "core/player/player_data.h"
#include "core/popups/popup_system.h"
#include "core/scenes/countdown_text.h"
#include "core/scenes/zv_util.h"
#include "core/texts/custom_localization.h"
#include "shop/piggy_bank/piggy_bank_utility.h"
#include "shop/store/sales.h"

namespace game {

using engine::Ref;

void PopupPiggyBank::Show() {
    AnimateShow();
    ShowPig();
}

void PopupPiggyBank::ShowPig() {
    productId = PiggyBankUtility::GetIapProductId();
    const PiggyBankData& pig = PlayerData::Current().piggyBankData;
    const auto [least, most] = PiggyBankUtility::GetSmashRange(pig.level);
    look.gemText->SetNumber(pig.gemCount);
    ShowRange(look, least, most);
    // Measured against the most it holds, not the least that can be bought: 60 gems at level 1 can
    // be bought, but fill 60 / 80 = 0.75.
    const float share = float(pig.gemCount) / float(most);
    look.progress->SetSilently(share);
    FillPig(look, share);

    // One flag drives both sets of objects, so either the offer or the invitation to play shows,
    // not both.
    const bool canSmash = PiggyBankUtility::CanSmash();
    ZVUtil::SetActive(look.buyButton, canSmash);
    ZVUtil::SetActive(look.pigFull, canSmash);
    ZVUtil::SetActive(look.smashText, canSmash);
    ZVUtil::SetActive(look.timeObject, canSmash);
    ZVUtil::SetActive(look.playButton, !canSmash);
    ZVUtil::SetActive(look.normalText, !canSmash);
    // At level 1 this gives the first text from 60 to 79 gems and the second at 80.
    look.smashText->SetKey(pig.gemCount < most ? "piggy_open" : "piggy_full");
    look.normalText->SetText(CustomLocalization::GetWith("piggy_hungry", least));
    look.priceText->SetText(IAPManager::Instance()->GetPrice(productId));
}

void PopupPiggyBank::PressPlayButton() { Popup::Open(PopupType::PopupGameStart); }

// Both tests are needed. A fall from level 3 to 2 changes the product id, but level 5 is followed
// by level 5, so there only the missing gems tell that it was bought.
void PopupPiggyBank::PressBuyButton() {
    // Its time ran out meanwhile, and it fell to another level, or an earlier order came and emptied it.
    if (productId != PiggyBankUtility::GetIapProductId() || !PiggyBankUtility::CanSmash()) return ShowPig();
    Sell(productId, "popup_piggy_bank", {.replaces = this, .spacing = {2, 2}});
}

namespace {

Ref<PopupPiggyBank> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "piggy bank", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupPiggyBank>();
    popup->look = AddPiggyBankLook(place);
    const PiggyBankLook& look = popup->look;
    Popup::TurnRays(*look.lightTransform, -30);
    const auto countdown = look.timeText->object->Add<CountdownText>();
    countdown->text = look.timeText;
    // The remaining time is capped at one period of 24 h, so hours are enough.
    countdown->showsDays = false;
    countdown->Begin(PiggyBankUtility::Get_RemainingTime_To_PeriodExpired);
    look.playButton->onClick += {popup, &PopupPiggyBank::PressPlayButton};
    look.buyButton->onClick += {popup, &PopupPiggyBank::PressBuyButton};
    look.close->onClick += {popup, &PopupPiggyBank::PressClose};
    return popup;
}

} // namespace

const engine::Template<PopupPiggyBank> PopupPiggyBankTemplate{"PopupPiggyBank", Recipe};

} // namespace game
