#pragma once

#include <functional>

#include "core/scenes/component_pool.h"
#include "core/scenes/visibility_helper.h"
#include "engine/motion/animator.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "rewards/gift.h"
#include "screens/dialogs/ui_wait_for_tap.h"

namespace ZVMatch3 {

// One gift, with its number.
class GiftBoxScreenGiftItem : public engine::Component {
public:
    struct GiftTypeStyle {
        Gift::GiftType giftType = Gift::GiftType::Coins;
        PowerupType powerupType = PowerupType::Hammer;
        BoosterType boosterType = BoosterType::BombBooster;
        std::string picture;
        ChipType chipTypeUsedForRepresentation = ChipType::Unknown; // a piece in place of the picture

        bool IsApplicable(const Gift& gift) const;
    };
    engine::Ref<engine::ui::Image> imageRepresentation;
    engine::Ref<engine::ui::Text> label;
    std::vector<GiftTypeStyle> giftStyles;

    void Init(const Gift& gift);
    const GiftTypeStyle* GetApplicableStyle(const Gift& gift) const; // none if there is no such one
};

// A box that a tap opens. What lies in it is the player's as soon as Show returns.
class GiftBoxScreen : public engine::Component {
public:
    struct ShowArguments {
        std::string title;
        std::function<void()> onComplete; // pops it; without one it pops itself
        GiftsDefinition giftsDefinition;  // empty: a set of everything
    };

    engine::Ref<engine::SceneObject> giftBoxContainer; // the closed box
    engine::Ref<engine::Animator> giftBoxAnimator;
    std::string giftBoxInAnimationName;
    engine::Ref<UIWaitForTap> waitForTap;
    engine::Ref<engine::SceneObject> openContainer; // and what was in it
    engine::Ref<engine::ui::RectTransform> shelf;   // as wide as its gifts need, and nearer if they are few
    engine::Ref<engine::ui::RectTransform> chick;   // on its corner
    ComponentPool<GiftBoxScreenGiftItem> giftItemPool;
    engine::Ref<engine::SceneObject> titleContainer; // hidden without a title
    engine::Ref<engine::ui::Text> titleText;
    float padding = 10;

    void Show(const ShowArguments& arguments);
    void Enabled() override;
    void Update() override { animation.Step(); }

private:
    void Init();
    void ShowGifts();
    engine::Routine InAnimation();

    ShowArguments showArguments;
    bool isCredited = false;
    engine::Routine animation;
};

extern const engine::Template<GiftBoxScreen> GiftBoxScreenTemplate;

} // namespace ZVMatch3
