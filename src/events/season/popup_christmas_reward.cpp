/*
 * Shows the streak reward that is owed and pays it when the pop-up goes away. Show starts Appear,
 * which replays the last win on the panel, lets the goods fly from the tree to restingPlace and
 * then sets isThere, without which CanClose refuses. The goods and their doubling come from
 * StreakReward, whose Credit is called in Close.
 */
#include "events/season/popup_christmas_reward.h"

#include "core/popups/blocking_image.h"
#include "engine/motion/tween.h"
#include "events/season/streak_reward.h"

namespace game {

using engine::Ref;

// This is the very object that StreakReward::Goods multiplies by, so a factor changed through it
// reaches the payment too.
const Doubling& PopupChristmasReward::Ad() const { return StreakReward::doubling; }
std::vector<Reward> PopupChristmasReward::Goods() const { return StreakReward::Goods(); }

void PopupChristmasReward::Show() {
    PopupOwedReward::Show();
    if (isThere) return; // it comes back from behind another pop-up
    // Set before the animation, so a pop-up destroyed halfway through it still pays.
    wasSeen = true;
    Run(Appear());
}

//     0 s    the panel grows into view
//     0.75   the last win is added to its bar
//     1.75   the reward leaves the tree
//     2.75   it can be taken
engine::Routine PopupChristmasReward::Appear() {
    const int wins = StreakReward::OwedWins();
    // With two wins to a gift, 4 owed wins give step 1, the second gift of the tree.
    const Ref<engine::SceneObject> node = christmasPanel->rewardTree[StreakReward::StepOf(wins)];
    christmasPanel->wins = wins; // the streak may have ended since
    christmasPanel->ResetRewardTree();
    christmasPanel->ShowWinStreak();
    // The bar starts one win short, at 3 for 4 owed wins, so that the last one can be seen
    // arriving.
    christmasPanel->winstreakSlider->SetSilently(float(wins - 1) / ChristmasPanel::WinsOfBar);
    christmasPanel->ButtonInfor->SetActive(false);
    node->SetActive(true);
    look.hint->SetAlpha(0);
    co_await engine::Seconds{0.75};
    christmasPanel->DoAnimation();
    co_await engine::Seconds{1};
    node->SetActive(false);
    // Goods that are there already are not added a second time.
    if (currencyRewards.empty() && playRewards.empty()) AddGoods();
    // Growth and flight both take one second, which the wait below covers before isThere lets the
    // player close.
    ForEachItem([&](RewardItemController& item) {
        item.object->SetPosition(node->Position());
        item.object->SetLocalScale(engine::Vec3(0.8f)); // as large as on the tree
        engine::Scale(&item, 1.5f, 1).SetEase(engine::Ease::OutCubic);
        engine::Move(&item, restingPlace->Position(), 1).SetEase(engine::Ease::OutCubic);
    });
    co_await engine::Seconds{1};
    isThere = true;
    engine::Fade(look.hint, 1, 0.2f);
}

void PopupChristmasReward::Close(bool forceDestroying) {
    // Paid only on the final close and only after Show; a pop-up removed before it was shown
    // leaves the reward owed.
    if (forceDestroying && wasSeen) StreakReward::Credit();
    PopupReward::Close(forceDestroying);
}

// ---- how it looks: the tree at the left, and a gift that opens beside it

namespace {

Ref<PopupChristmasReward> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "win streak's reward", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupChristmasReward>();
    RewardLook& look = popup->look;
    look.darkBgImage = place.Panel({.name = "darkness", .anchor = engine::ui::Fill, .color = engine::Clear});
    look.darkBgImage->object->Add<Popup::BlockingImage>()->pointerDownAction = {
        popup, &PopupReward::PlayCollectItems};
    const auto gift = place.Empty({.name = "gift"});
    look.gift = gift;
    Popup::AddLight(gift, {.mood = Popup::Mood::Sea, .at = {230, -200}, .size = 2600});
    Popup::AddConfetti(gift);
    gift.Image({.picture = "ui/things/gift_box", .at = {230, -480}});
    Popup::AddChick(gift,
                    {.at = {560, -400}, .face = Popup::Chick::Face::Happy, .leftWing = 50, .rightWing = 50});
    look.title = Popup::AddRibbon(gift, {.key = "reward",
                                         .at = {230, 424},
                                         .width = 640,
                                         .hue = Popup::Hue::Red,
                                         .anchor = engine::ui::Center});
    look.hint = gift.Text({.key = "tap_to_continue",
                           .at = {210, -474},
                           .size = {440, 70},
                           .fontSize = 50,
                           .style = Popup::Letters(Popup::Hue::Magenta)});
    popup->restingPlace = &gift.Empty({.name = "reward", .at = {230, 120}}).Object();

    popup->christmasPanel =
        place.Empty({.name = "tree", .at = {-390, -10}}).Scaled(1.3f).Make(ChristmasPanelTemplate);
    popup->AddOffer(place, {230, -210});
    return popup;
}

} // namespace

const engine::Template<PopupChristmasReward> PopupChristmasRewardTemplate{"PopupChristmasReward", Recipe};

} // namespace game
