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
    const game::FeatureRow& row = game::Features(feature);
    if (feature == game::Feature::PiggyBank)
        game::PiggyBankUtility::OnSmashMissed();
    else if (row.Available()) // the starter pack begins another day
        return countdown->Begin(row.secondsLeft, {this, &FeatureButton::TimeIsUp});
    object->SetActive(false);
}

void FeatureButton::Accepted() {
    object->SetActive(game::Features(feature).Available());
    Refresh();
    CountDown();
}

void FeatureButton::Refresh() {
    if (!game::Features(feature).HasButton()) return object->SetActive(false); // bought, wherever that was
    if (notice) notice->SetActive(game::Features(feature).HasMarker());
    const bool canSmash = game::PiggyBankUtility::CanSmash();
    if (rays) rays->SetActive(object->IsActive() && (!valueText || canSmash));
    if (!valueText) return;
    const game::PiggyBankData& pig = game::PlayerData::Current().piggyBankData;
    const auto [least, most] = game::PiggyBankUtility::GetSmashRange(pig.level);
    valueText->SetText(std::to_string(pig.gemCount) + "/" + std::to_string(canSmash ? most : least));
}

void FeatureButton::ButtonPressed() {
    Refresh();
    if (!object->IsActive()) return;
    if (feature == game::Feature::FreeGemAds) KW::Tracker::LogEvent("free_gift_button");
    auto popup = Popup::Open(game::Features(feature).popup);
    if (popup && isForSale) popup->acceptEvent = {this, &FeatureButton::Accepted};
}

} // namespace Decor
