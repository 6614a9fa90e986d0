/*
 * Keeps a home button in step with its row in the feature table: whether it shows, its marker, its
 * rays and its countdown. Refresh does the main work and runs again whenever the player may have
 * come back, and before a press is acted on. The piggy bank builds on it with its own text and its
 * own idea of being on sale.
 */
#include "home/hud/feature_button.h"

#include "core/player/player_data.h"
#include "core/popups/popup_system.h"
#include "services/reports/tracker.h"
#include "shop/piggy_bank/piggy_bank_utility.h"

namespace Decor {

// The rays hang under a layer of their own and not under the button, so they don't vanish with it.
void FeatureButton::Disabled() {
    if (rays) rays->SetActive(false);
}

// Ends the old countdown and clears its text first, so it can be called again at any time. An
// offer without time left stays blank.
void FeatureButton::CountDown() {
    if (!countdown) return;
    countdown->End();
    countdown->text->SetText("");
    const game::FeatureRow& row = game::Features(feature);
    if (row.SecondsLeft() > 0) countdown->Begin(row.secondsLeft, {this, &FeatureButton::TimeIsUp});
}

void FeatureButton::TimeIsUp() {
    const game::FeatureRow& row = game::Features(feature);
    if (!row.Available()) return object->SetActive(false);
    countdown->Begin(row.secondsLeft, {this, &FeatureButton::TimeIsUp}); // the starter pack's next day
}

void FeatureButton::Accepted() {
    // Refresh can hide the button but not bring it back, so visibility is settled here first.
    object->SetActive(game::Features(feature).Available());
    Refresh();
}

void FeatureButton::Refresh() {
    const game::FeatureRow& row = game::Features(feature);
    if (!row.HasButton()) return object->SetActive(false); // bought, wherever that was
    if (notice) notice->SetActive(row.HasMarker());
    if (rays) rays->SetActive(object->IsActive() && IsOnSale());
}

void FeatureButton::ButtonPressed() {
    // The offer may have ended since the button was last drawn. If this hides it, the press comes
    // to nothing.
    Refresh();
    if (!object->IsActive()) return;
    const game::FeatureRow& row = game::Features(feature);
    if (row.takeGift && row.HasMarker()) return row.takeGift();
    if (feature == game::Feature::FreeGemAds) KW::Tracker::LogEvent("free_gift_button");
    const auto popup = Popup::Open(row.popup);
    if (popup && isForSale) popup->acceptEvent = {this, &FeatureButton::Accepted};
}

// ---- the piggy bank's

bool PiggyBankButton::IsOnSale() const { return game::PiggyBankUtility::CanSmash(); }

void PiggyBankButton::Refresh() {
    game::PiggyBankUtility::Initialize();
    FeatureButton::Refresh();
    const game::PiggyBankData& pig = game::PlayerData::Current().piggyBankData;
    const auto [least, most] = game::PiggyBankUtility::GetSmashRange(pig.level);
    // With a range of 100 to 300, 60 gems read "60/100"; once it is on sale, 150 read "150/300".
    valueText->SetText(std::to_string(pig.gemCount) + "/" + std::to_string(IsOnSale() ? most : least));
    CountDown();
}

void PiggyBankButton::Stash() {
    const int level = game::PlayerData::Current().piggyBankData.level;
    game::PiggyBankUtility::OnStash(game::PiggyBankUtility::GetBonusRange(level).GetRandom());
    Refresh();
}

void PiggyBankButton::Smash() {
    if (!IsOnSale()) return;
    game::PiggyBankUtility::OnSmashSucessful();
    Accepted();
}

} // namespace Decor
