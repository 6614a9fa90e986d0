#include "home/hud/feature_button.h"

#include "core/player/player_data.h"
#include "core/popups/popup_system.h"
#include "services/reports/tracker.h"
#include "shop/piggy_bank/piggy_bank_utility.h"

namespace Decor {

void FeatureButton::Disabled() {
    if (rays) rays->SetActive(false);
}

void FeatureButton::CountDown() {
    if (!countdown) return;
    countdown->End();
    countdown->text->SetText("");
    const game::FeatureRow& row = game::Features(feature);
    if (row.SecondsLeft() > 0) countdown->Begin(row.secondsLeft, {this, &FeatureButton::TimeIsUp});
}

void FeatureButton::TimeIsUp() {
    // It was missed, maybe so long ago that it is for sale again.
    if (feature == game::Feature::PiggyBank) return Refresh();
    const game::FeatureRow& row = game::Features(feature);
    if (!row.Available()) return object->SetActive(false);
    countdown->Begin(row.secondsLeft, {this, &FeatureButton::TimeIsUp}); // the starter pack's next day
}

void FeatureButton::Accepted() {
    object->SetActive(game::Features(feature).Available());
    Refresh();
}

void FeatureButton::Refresh() {
    const bool isPig = feature == game::Feature::PiggyBank;
    if (isPig) game::PiggyBankUtility::Initialize();
    const game::FeatureRow& row = game::Features(feature);
    if (!row.HasButton()) return object->SetActive(false); // bought, wherever that was
    if (notice) notice->SetActive(row.HasMarker());
    const bool isOnSale = !isPig || game::PiggyBankUtility::CanSmash();
    if (rays) rays->SetActive(object->IsActive() && isOnSale);
    if (isPig) ShowPig();
}

void FeatureButton::ShowPig() {
    const game::PiggyBankData& pig = game::PlayerData::Current().piggyBankData;
    const auto [least, most] = game::PiggyBankUtility::GetSmashRange(pig.level);
    const int goal = game::PiggyBankUtility::CanSmash() ? most : least;
    if (valueText) valueText->SetText(std::to_string(pig.gemCount) + "/" + std::to_string(goal));
    CountDown();
}

void FeatureButton::Stash() {
    const int level = game::PlayerData::Current().piggyBankData.level;
    game::PiggyBankUtility::OnStash(game::PiggyBankUtility::GetBonusRange(level).GetRandom());
    Refresh();
}

void FeatureButton::Smash() {
    if (!game::PiggyBankUtility::CanSmash()) return;
    game::PiggyBankUtility::OnSmashSucessful();
    Accepted();
}

void FeatureButton::ButtonPressed() {
    Refresh();
    if (!object->IsActive()) return;
    const game::FeatureRow& row = game::Features(feature);
    if (row.takeGift && row.HasMarker()) return row.takeGift();
    if (feature == game::Feature::FreeGemAds) KW::Tracker::LogEvent("free_gift_button");
    const auto popup = Popup::Open(row.popup);
    if (popup && isForSale) popup->acceptEvent = {this, &FeatureButton::Accepted};
}

} // namespace Decor
