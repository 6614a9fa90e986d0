#include "services/ad_button.h"

#include "services/ad_button_utility.h"

namespace KW {

// Listening first would put the ad before the button's work, so it waits for the end of the press.
void AdButton::Created() {
    onClick += {this, [](AdButton& me) {
                    engine::App::Get().Post([shows = me.showAd, forced = me.forceShowAd] {
                        if (shows) AdButtonUtility::ShowAds(forced);
                    });
                }};
}

} // namespace KW
