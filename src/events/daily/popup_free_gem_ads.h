#pragma once

#include <vector>

#include "core/popups/popup_base.h"
#include "core/scenes/countdown_text.h"
#include "engine/template.h"
#include "events/daily/free_gifts.h"
#include "events/looks/free_gifts_look.h"

namespace game {

// A gift on the shelf.
struct UIFreeGemAdReward {
    const FreeGemAdsDataPack* data;
    engine::Ref<engine::SceneObject> place; // on which it slides in
    GiftCard card;

    void SetAsCurrent() const { Show(true); }
    void SetAsNext() const { Show(false); }
    void SetAsClaimed() const { place->SetActive(false); }

private:
    void Show(bool isCurrent) const;
};

// The current gift and the next three. A taken one leaves, and the others move up.
class PopupFreeGemAds : public Popup::PopupBase {
public:
    void WatchAds(); // takes the current gift, whatever it asks for
    void CloseButtonPressed() { CloseInternal(); }

    void Show() override;
    void Close(bool forceDestroying) override { AnimateClose(forceDestroying); }

    FreeGiftsLook look;
    engine::Ref<CountdownText> countdown;
    std::vector<UIFreeGemAdReward> freeGemAdRewards; // the current one first

private:
    void Fill();
    void BeginAnew(); // the cycle is over
    void UpdateRewardPack();
    void MoveUp();
    static void OnRewardSucessful(const FreeGemAdsDataPack& gift);

    bool canWatchAds = true; // no taken gift is being shown
};

extern const engine::Template<PopupFreeGemAds> PopupFreeGemAdsTemplate;

} // namespace game
