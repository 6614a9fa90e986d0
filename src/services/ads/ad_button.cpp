#include "services/ads/ad_button.h"

#include "engine/input/pointer.h"
#include "services/ads/ad_button_utility.h"

namespace KW {

void AdButton::Clicked(const engine::Pointer& pointer) {
    const bool mayFollow = showAd && pointer.button == 0 && IsInteractable();
    const bool isForced = forceShowAd;
    Button::Clicked(pointer); // this may be the end of it
    if (mayFollow) AdButtonUtility::ShowAds(isForced);
}

} // namespace KW
