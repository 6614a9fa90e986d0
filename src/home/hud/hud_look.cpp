/*
 * Builds the home's controls onto the canvas and returns the references that the scene needs
 * later. BuildHomeHud first makes the DirectUIView, since every other builder enters its controls
 * there, together with the direction in which they hide. The counters are fixed, whereas the round
 * buttons for offers and events come from the Rows table and depend on what the player has now.
 * Taps lead to pop-ups, to transition events or to pages outside the game. What is built later
 * lies over what was built earlier.
 */
#include "home/hud/hud_look.h"

#include "core/player/player_data.h"
#include "core/popups/chick.h"
#include "core/popups/popup_light.h"
#include "core/popups/popup_pieces.h"
#include "core/popups/popup_system.h"
#include "core/sound/audio_manager.h"
#include "engine/system/device.h"
#include "home/hud/subscription_panel.h"
#include "home/items/transition_event.h"
#include "rewards/counter_places.h"
#include "services/basics/outside_pages.h"
#include "shop/piggy_bank/piggy_bank_utility.h"

namespace Decor {

using engine::Ref;
using engine::Vec2;
using game::Feature;
using game::PopupType;
namespace ui = engine::ui;

namespace {

// In multiples of a control's own size: the counter panel, 120 high, hides 144 beyond the top
// edge.
constexpr Vec2 ToTop{0, 1.2f}, ToBottom{0, -1.2f}, ToLeft{-1.2f, 0}, ToRight{1.2f, 0};
constexpr engine::Color Ink{0.17f, 0.14f, 0.28f, 1};

// Enters a control for sliding. It has to happen while the HUD is being built, before
// DirectUIView::Created reads the list.
template <class T>
void Add(DirectUIView& view, const T& made, Vec2 hides) {
    view.parts.push_back({&made.Rect(), hides});
}

// ---- the counters

struct Counter {
    Ref<ui::Image> icon;
    ui::Made<ui::Button> pill;
};

Counter BuildCounter(const ui::Builder& panel, const std::string& name, const std::string& icon,
                     const game::CounterPlace& place) {
    const auto pill = panel.Button({.name = name,
                                    .picture = "ui/counter_pill",
                                    .at = place.at,
                                    .size = {236, 68},
                                    .anchor = place.anchor,
                                    .pivot = {0, 0.5f}});
    // Adds to the touch area in height and not in width.
    Popup::WidenReach(pill, {0, 24});
    // A panel takes touches, also where it stands out over the pill's end.
    return {pill.Panel({.picture = icon, .size = {92, 92}, .anchor = ui::Left}), pill};
}

Ref<CountingText> BuildNumber(const ui::Builder& pill) {
    // The wide side margins keep the number clear of the icon at one end and the plus at the
    // other.
    const auto text =
        pill.Text({.name = "count", .anchor = ui::Fill, .margin = {52, 4, 64, 8}, .fontSize = 42});
    auto number = text.Add<CountingText>();
    number->label = text;
    return number;
}

// A tap leads to more.
ui::Made<ui::Image> AddPlus(const Counter& counter) {
    return counter.pill.Panel(
        {.picture = "ui/mark_plus", .at = {-6, 0}, .size = {60, 60}, .anchor = ui::Right});
}

void BuildLives(const ui::Builder& panel, CurrencyUIView& view) {
    const auto lives = BuildCounter(panel, "lives", "icons/heart", game::LivesCounter);
    // Building on the icon's own object makes the number and the infinity sign children of the
    // heart, so they move with it.
    const ui::Builder heart(*lives.icon->object);
    view.staminaText = heart.Text({.at = {0, 2}, .fontSize = 44});
    view.staminaInfinityImage = heart.Image({.picture = "icons/infinity", .at = {0, 2}, .size = {56, 56}});
    const ui::TextSettings text{.anchor = ui::Fill, .margin = {48, 4, 40, 8}, .fontSize = 40};
    // Both texts fill the same place in the pill, as the number and the infinity sign share theirs
    // on the heart. Nothing is hidden here: which of them shows is left to the view.
    view.staminaStatusText = lives.pill.Text(text);
    view.staminaFullText = lives.pill.Text(text);
    view.staminaFullText->SetKey("full");
    // The view gets hold of this plus, unlike those of gems and coins, which stay as they are
    // built.
    view.staminaPlus = &AddPlus(lives).Object();
    lives.pill.OnClick(Ref(&view), &CurrencyUIView::OnStaminaClicked);
}

void BuildCurrencies(const ui::Builder& screen, HomeHud& hud) {
    const auto panel =
        screen.Empty({.name = "currencies", .size = {0, 120}, .anchor = ui::FillTop, .pivot = {0.5f, 1}});
    // Goes into currencyPanel and not into parts, so that DirectUIView::Hide can leave the
    // counters on screen.
    hud.view->currencyPanel = {panel, ToTop};
    const auto view = panel.Add<CurrencyUIView>();
    hud.currencies = view;
    BuildLives(panel, *view);

    const auto gems = BuildCounter(panel, "gems", "icons/gem", game::GemCounter);
    view->gemText = BuildNumber(gems.pill);
    AddPlus(gems);
    gems.pill.OnClick(view, &CurrencyUIView::OnGemClicked);
    hud.gemIcon = gems.icon;

    const auto coins = BuildCounter(panel, "coins", "icons/coin", game::CoinCounter);
    view->coinText = BuildNumber(coins.pill);
    AddPlus(coins);
    coins.pill.OnClick(view, &CurrencyUIView::OnCoinClicked);
    hud.coinIcon = coins.icon;

    // Gives the view a star text to refer to, though the home shows none.
    view->starText = panel.Text({.name = "stars"}).Hidden();
}

// ---- offers and events

struct FeatureKind {
    Feature feature;
    const char *name, *icon;
    bool isOffer = false; // for a time, with rays of light, and only once
};

// Fills up from its first place, so that it has no gaps.
struct ButtonRow {
    ui::Anchor anchor;
    Vec2 first, step, hides;
    std::vector<std::vector<FeatureKind>> places; // each for the first of its features that is there
};

// Within a place the order is the priority: if the Christmas and the weekly pack both have a
// button, just the Christmas one appears. The bottom row starts at 550 because the fixed buttons
// for rooms, edit and piece look stand before it at 100, 240 and 380.
const ButtonRow Rows[] = {
    {ui::TopLeft,
     {92, -165},
     {0, -140},
     ToLeft,
     {{{Feature::StarterPack, "starter pack", "icons/suitcase", true}},
      {{Feature::ChristmasPack, "christmas pack", "icons/santa_hat", true},
       {Feature::HalloweenPack, "halloween pack", "icons/pumpkin", true},
       {Feature::MonthlyPack, "monthly pack", "icons/shop_bag", true},
       {Feature::WeeklyPack, "weekly pack", "icons/picnic_basket", true}},
      {{Feature::PiggyBank, "piggy bank", "icons/piggy_bank"}}}},
    {ui::TopRight,
     {-92, -230},
     {0, -140},
     ToRight,
     {{{Feature::FreeGemAds, "free gems", "icons/gift"}},
      {{Feature::Spin, "spin", "icons/wheel"}},
      {{Feature::SlotMachine, "slot machine", "icons/stove"}}}},
    {ui::BottomLeft,
     {550, 92},
     {140, 0},
     ToBottom,
     {{{Feature::DailyBonus, "daily bonus", "icons/calendar"}},
      {{Feature::DailyQuest, "daily quests", "icons/quest_scroll"}},
      {{Feature::Collector, "collector", "icons/trophy"}},
      {{Feature::Subscription, "subscription", "icons/crown"}},
      {{Feature::RemoveAds, "remove ads", "icons/no_ads"}}}},
};

// Rays of light turn behind what is offered for a time. They slide away with their button, so they count as
// large as that.
ui::Made<ui::RectTransform> BuildRays(const ui::Builder& lights, ui::Anchor anchor, Vec2 at) {
    // Scaling leaves the size at 124 while the rays are drawn 248 wide. A hide to the side is thus
    // 1.2 × 124 = 148.8, the same as for the button.
    auto place = lights.Empty({.name = "rays", .at = at, .size = {124, 124}, .anchor = anchor}).Scaled(2);
    const auto rays = place.Add<Popup::LightRays>();
    rays->inner = {1, 0.93f, 0.55f, 0.95f};
    rays->outer = {1, 0.75f, 0.2f, 0.6f};
    rays->count = 12;
    rays->degreesPerSecond = 30;
    // They reach well beyond their button and would catch taps meant for what lies around it.
    rays->takesTouches = false;
    return place;
}

// Builds one button with just the parts its kind needs. Offers and the piggy bank have an end, and
// so get rays and a countdown; removing ads is for sale too, but has neither.
Ref<FeatureButton> BuildFeature(const ui::Builder& screen, const ui::Builder& lights, DirectUIView& view,
                                const ButtonRow& row, const FeatureKind& kind, Vec2 at) {
    const bool isPig = kind.feature == Feature::PiggyBank;
    const bool hasEnd = kind.isOffer || isPig;
    const auto place = screen.Empty({.name = "feature", .at = at, .size = {124, 124}, .anchor = row.anchor});
    Add(view, place, row.hides);
    const auto pig = isPig ? place.Add<PiggyBankButton>() : Ref<PiggyBankButton>();
    // The conditional runs one branch only, so the object gets a single component. For the piggy
    // bank it is the derived one, whose overrides then answer through the base reference.
    const Ref<FeatureButton> feature = isPig ? pig : place.Add<FeatureButton>();
    feature->feature = kind.feature;
    feature->isForSale = hasEnd || kind.feature == Feature::RemoveAds;
    const auto button = Popup::AddRoundButton(place, kind.name, kind.icon, ui::Center, {0, 0});
    button.OnClick(feature, &FeatureButton::ButtonPressed);
    const auto addLine = [&](float y) {
        return place.Text({.at = {0, y},
                           .size = {170, 44},
                           .fontSize = 32,
                           .style = {.outline = 0.12f, .outlineColor = Ink}});
    };
    // The piggy bank's value takes the line at -64, which pushes its time down to -100. Offers
    // have no value, and their time stands at -64.
    if (pig) pig->valueText = addLine(-64);
    if (hasEnd) {
        const auto rays = BuildRays(lights, row.anchor, at);
        // A part of its own, as the rays are not children of the button and would stay behind when
        // it slides out.
        Add(view, rays, row.hides);
        feature->rays = &rays.Object();
        const auto time = addLine(isPig ? -100 : -64);
        feature->countdown = time.Add<game::CountdownText>();
        feature->countdown->text = time;
    }
    const auto notice =
        button.Panel({.name = "notice", .picture = "ui/badge", .at = {-8, -8}, .anchor = ui::TopRight});
    notice.Text({.text = "!", .at = {0, 3}, .fontSize = 40});
    // Hidden at first; FeatureButton::Refresh shows it when the feature has a marker.
    feature->notice = notice.Hidden();
    return feature;
}

// Who has no button now stays away for this visit.
void BuildFeatures(const ui::Builder& screen, DirectUIView& view) {
    // Comes before the rows below ask whether the piggy bank has a button.
    game::PiggyBankUtility::Initialize();
    // A single layer for the rays of all rows. Made before the first button, it keeps one offer's
    // rays from covering its neighbour.
    const auto lights = screen.Empty({.name = "lights", .anchor = ui::Fill}); // beneath all buttons
    for (const ButtonRow& row : Rows) {
        Vec2 at = row.first;
        for (const std::vector<FeatureKind>& place : row.places) {
            const auto here = std::ranges::find_if(
                place, [](const FeatureKind& kind) { return game::Features(kind.feature).HasButton(); });
            // Skips without moving on, which closes the gap. On the right the places are at -230,
            // -370 and -510; without the spin, the slot machine moves up from -510 to -370.
            if (here == place.end()) continue;
            view.features.push_back(BuildFeature(screen, lights, view, row, *here, at));
            at += row.step;
        }
    }
}

// Between the counters and the round buttons: a chick with a crown and its key. Gems would look like a gift.
void BuildSubscriptionPanel(const ui::Builder& screen, DirectUIView& view) {
    const auto place =
        screen.Empty({.name = "membership", .at = {1102, -58}, .size = {208, 100}, .anchor = ui::TopLeft});
    // Hides upward like the counters, but as an ordinary part, so it leaves even when the counters
    // stay.
    Add(view, place, ToTop);
    const auto offer = place.Empty({}); // grows on its own: the place may slide away meanwhile
    const auto panel = offer.Add<SubscriptionPanel>();
    const auto button =
        offer.Button({.name = "membership offer", .picture = "ui/counter_pill", .size = {208, 76}});
    button.OnClick(panel, &SubscriptionPanel::Pressed);
    Popup::AddChick(button, {.at = {-58, -2}, .size = 60, .face = Popup::Chick::Face::Happy});
    button.Image({.name = "crown", .picture = "ui/things/crown", .at = {-58, 36}, .size = {42, 32}});
    button.Image({.name = "key", .picture = "ui/things/key", .at = {34, 0}, .size = {120, 53}}).Turned(-8);
}

void BuildPlayButton(const ui::Builder& screen, HomeHud& hud) {
    const auto play = screen.Button({.name = "play",
                                     .picture = "home/play_normal",
                                     .at = {-230, 122},
                                     .size = {400, 190},
                                     .anchor = ui::BottomRight});
    Add(*hud.view, play, ToBottom);
    hud.play = play;
    // The button's own image and the number on it are passed to the view, whose Started puts in
    // the picture and outline for the difficulty. The normal picture is what remains if it finds
    // no match.
    hud.view->playFace = play.Object().Get<ui::Image>();
    hud.view->playLevel =
        play.Text({.at = {70, 8}, .size = {190, 120}, .fontSize = 92, .style = {.outline = 0.1f}});
}

// ---- what lies outside the game

// The first time a pop-up asks, and pays for it.
void FollowPage() {
    // Once the like is recorded, the app is tried first, and the web page opens if the app can't
    // be.
    engine::Device& device = engine::Device::Get();
    if (!game::PlayerData::Current().fbLiked)
        Popup::Open(PopupType::PopupLikeFb);
    else if (!device.OpenApp(game::OutsidePages::SocialApp))
        device.OpenWeb(game::OutsidePages::SocialPage);
}

// Asks by pop-up until the subscription is recorded; after that it goes straight to the web.
void FollowVideos() {
    if (!game::PlayerData::Current().ytSub)
        Popup::Open(PopupType::PopupSubYoutube);
    else
        engine::Device::Get().OpenWeb(game::OutsidePages::VideoChannel);
}

} // namespace

HomeHud BuildHomeHud(const ui::Builder& screen) {
    const auto all = screen.Empty({.name = "hud", .anchor = ui::Fill});
    HomeHud hud;
    hud.view = all.Add<DirectUIView>();
    BuildCurrencies(all, hud);
    BuildFeatures(all, *hud.view);
    BuildSubscriptionPanel(all, *hud.view);

    // For the fixed round buttons, which sit at the top right or along the bottom; the anchor
    // alone decides the edge they leave by. Each goes through Add, so it slides with the rest.
    const auto add = [&](const char* name, const char* icon, ui::Anchor anchor, Vec2 at, auto onClick) {
        const auto button = Popup::AddRoundButton(all, name, icon, anchor, at);
        button.OnClick(onClick);
        Add(*hud.view, button, anchor == ui::TopRight ? ToTop : ToBottom);
        return button;
    };
    // Makes a tap handler that plays the opening sound and then raises the event. The event is
    // captured by value, because the handler runs long after this call has returned.
    const auto raise = [](UITransitionEventId event) {
        return [event] {
            game::AudioManager::Play_SFX(game::AudioClipId::PanelIn);
            Raise(event);
        };
    };
    add("settings", "icons/settings", ui::TopRight, {-92, -80}, [] { Popup::Open(PopupType::PopupSetting); });
    add("like", "icons/thumb", ui::TopRight, {-232, -80}, FollowPage);
    add("videos", "icons/television", ui::TopRight, {-372, -80}, FollowVideos);
    // Kept in the result, since the tutorial has to point at this button.
    hud.rooms =
        add("rooms", "icons/home", ui::BottomLeft, {100, 92}, raise(UITransitionEventId::ShowRoomView));
    add("edit", "icons/brush", ui::BottomLeft, {240, 92}, raise(UITransitionEventId::ShowEdit));
    add("piece look", "pieces/red", ui::BottomLeft, {380, 92},
        [] { Popup::Open(PopupType::PopupSelectJewel); });
    // Built last, so it lies over the other controls of the HUD.
    BuildPlayButton(all, hud);
    return hud;
}

} // namespace Decor
