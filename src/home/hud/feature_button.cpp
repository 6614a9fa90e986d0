#include "home/hud/feature_button.h"

#include "core/popups/popup_system.h"
#include "services/reports/tracker.h"

namespace Decor {

void FeatureButton::Started() {
    Refresh();
    const game::FeatureRow& row = game::Features(feature);
    if (countdown && row.SecondsLeft() > 0) countdown->Begin(row.secondsLeft, {this, &FeatureButton::Leave});
}

void FeatureButton::Refresh() {
    if (notice) notice->SetActive(game::Features(feature).HasMarker());
}

void FeatureButton::ButtonPressed() {
    if (feature == game::Feature::FreeGemAds) KW::Tracker::LogEvent("free_gift_button");
    auto popup = Popup::PopupSystem::GetOpenBuilder().SetType(game::Features(feature).popup).Open();
    if (!popup) return;
    popup->preAnimateHideEvent = {this, &FeatureButton::Refresh};
    if (goesWhenAccepted) popup->acceptEvent = {this, &FeatureButton::Leave};
}

} // namespace Decor
