/*
 * Describes the packs that are sold for a limited time and builds their screens. A PackSettings
 * names the product and its decoration; AddSuitcase takes the goods from the sales rules, lets
 * Arranged place them, and adds the prices and the button. AddPackLook puts light, ribbon,
 * countdown and close button around one suitcase, while AddStarterPackLook sets two side by side
 * and shares those parts between them.
 */
#include "shop/looks/pack_look.h"

#include <fmt/format.h>

#include "engine/draw/screen.h"
#include "shop/store/sales.h"

namespace game {

namespace ui = engine::ui;
using Popup::Hue;
using Popup::Mood;

// What isn't named here falls back to the defaults in PackSettings: a brown suitcase, a red ribbon
// and the mood of the sea.
const PackSettings StarterPack{.productId = "starter_pack_1", .title = "starter_pack"};
const PackSettings LargeStarterPack{
    .productId = "starter_pack_2", .title = "starter_pack", .suitcase = "purple", .hue = Hue::Purple};
const PackSettings WeeklyPack{.productId = "weekly_pack",
                              .title = "weekly_pack",
                              .suitcase = "blue",
                              .hue = Hue::Red,
                              .mood = Mood::Win};
const PackSettings MonthlyPack{.productId = "monthly_pack",
                               .title = "monthly_pack",
                               .suitcase = "purple",
                               .hue = Hue::Blue,
                               .mood = Mood::Win};
const PackSettings HalloweenPack{.productId = "halloween_pack",
                                 .title = "halloween_pack",
                                 .suitcase = "brown",
                                 .hue = Hue::Purple,
                                 .mood = Mood::Night,
                                 .guest = "ui/things/pumpkin"};
const PackSettings ChristmasPack{.productId = "christmas_pack",
                                 .title = "christmas_pack",
                                 .suitcase = "green",
                                 .hue = Hue::Red,
                                 .mood = Mood::Hard,
                                 .hat = "ui/things/santa_hat"};

namespace {

// One or two large goods stand behind a row of the others.
std::vector<GoodSettings> Arranged(const std::vector<Reward>& rewards) {
    // There must be at least one reward, because goods[0] is placed without asking. The order of
    // the rewards counts: the first ones become the large goods.
    std::vector<GoodSettings> goods;
    for (const Reward& reward : rewards) goods.push_back(GoodOf(reward));
    // Up to five goods have one large one and at most four in the row; a sixth becomes the second
    // large one, so the row never needs more than four for a pack of six.
    const size_t large = goods.size() > 5 ? 2 : 1;
    for (size_t i = large; i < goods.size(); i++) {
        // Centres the row around 0 in steps of 208. Six goods leave four for it, at x -312, -104,
        // 104 and 312; three goods leave two, at -104 and 104.
        goods[i].at = {(float(i - large) - float(goods.size() - large - 1) / 2) * 208, -46};
        goods[i].size = 176;
    }
    // A single large good stands in the middle; with two, it makes room on the right.
    goods[0].at = {large == 1 ? 0 : -170, 178};
    goods[0].size = 250;
    if (large == 1) return goods;
    goods[1].at = {180, 178};
    goods[1].size = 210;
    return goods;
}

// A suitcase with its goods and its price: all but what stands on the screen only once.
PackLook AddSuitcase(const ui::Builder& place, const PackSettings& s) {
    PackLook look;
    // The colour is part of the picture's name, so a new one needs a picture called suitcase_ and
    // that colour.
    place.Panel({.name = "suitcase", .picture = "ui/things/suitcase_" + s.suitcase, .at = {0, -30}});
    look.startPos = place.Empty({.name = "start", .at = {0, -20}});
    // look.rewards keeps the order of GoodsOf, so an index means the same reward in both.
    for (const GoodSettings& good : Arranged(GoodsOf(s.productId)))
        look.rewards.push_back(AddGood(place, good));
    Popup::AddSticker(place, {.text = fmt::format("-{}%", PackDiscount), .at = {440, 256}});
    look.fakePriceText = AddOldPrice(place, {0, -206});
    look.buy = Popup::AddMainButton(place.Empty({.at = {0, -318}}), {.name = "buy", .text = "4,99 €"});
    look.priceText = look.buy->label;
    return look;
}

// Two suitcases side by side fill a screen of 4:3; a wider one shows them larger.
struct Widening : engine::Component {
    void Update() override {
        const engine::Screen& screen = engine::Screen::Get();
        const float ratio = float(screen.width) / float(screen.height);
        // At 4:3 the ratio times 0.75 is just 1; at 3:2 it gives 1.125; at 16:9 it would give 1.33
        // and is held at 1.27. A narrower screen stays at 1. The casts above keep the division
        // from dropping its fraction.
        object->SetLocalScale(engine::Vec3(engine::Clamp(ratio * 0.75f, 1, 1.27f)));
    }
};

} // namespace

PackLook AddPackLook(const ui::Builder& place, const PackSettings& s) {
    const auto light = Popup::AddLight(place, {.mood = s.mood, .at = {0, 60}});
    PackLook look = AddSuitcase(place, s);
    look.lightTransform = light;
    look.title = Popup::AddRibbon(
        place, {.key = s.title, .at = {0, 366}, .width = 760, .hue = s.hue, .anchor = ui::Center});
    // A guest takes the chick's place, so a hat is only drawn where no guest is set.
    if (s.guest.empty()) {
        const auto chick =
            Popup::AddChick(place, {.at = {-470, 132}, .size = 170, .face = Popup::Chick::Face::Happy});
        if (!s.hat.empty()) chick.Image({.picture = s.hat, .at = {14, 104}, .size = {170, 138}}).Turned(6);
    } else {
        place.Image({.picture = s.guest, .at = {-484, 110}, .size = {230, 202}});
    }
    // It ends the ads, too.
    const Popup::Sticker noAds = Popup::AddSticker(place, {.at = {470, 86}, .size = 160, .hue = Hue::Yellow});
    ui::Builder(*noAds.back->object).Image({.picture = "icons/no_ads", .size = {120, 120}});
    look.timeText = AddCountdown(place, {-520, 466});
    // The pill around the time, so that clock and text can be shown or hidden together.
    look.timeObject = look.timeText->object->Parent();
    look.close = Popup::AddCloseButton(place, {630, 440}, ui::Center);
    return look;
}

StarterPackLook AddStarterPackLook(const ui::Builder& place) {
    const auto light = Popup::AddLight(place, {.mood = Mood::Sea, .at = {0, 60}});
    StarterPackLook look;
    const auto stand = place.Empty({.name = "stand", .at = {0, -60}});
    // Called once by hand, so that the stand has its scale right away instead of waiting for its
    // first update.
    stand.Add<Widening>()->Update();
    Popup::AddPlank(stand, {0, -286}, {1400, 60}, Popup::NoShadow);
    // The scale of 0.66 applies to the suitcase's whole content, so AddSuitcase can use the same
    // numbers as on a screen of its own.
    look.small = AddSuitcase(stand.Empty({.at = {-350, 0}}).Scaled(0.66f), StarterPack);
    look.large = AddSuitcase(stand.Empty({.at = {350, 0}}).Scaled(0.66f), LargeStarterPack);
    look.small.title =
        Popup::AddRibbon(place, {.key = "starter_pack", .at = {0, 330}, .width = 800, .anchor = ui::Center});
    // Both looks refer to the same ribbon; a text written to one title shows for both.
    look.large.title = look.small.title;
    Popup::AddChick(stand, {.at = {0, -178}, .size = 140, .face = Popup::Chick::Face::Happy});
    // Light, time and close button are set in small alone. In large these references stay empty,
    // so code that handles either look must not count on them.
    look.small.lightTransform = light;
    look.small.timeText = AddCountdown(place, {-520, 466});
    look.small.timeObject = look.small.timeText->object->Parent();
    look.small.close = Popup::AddCloseButton(place, {630, 440}, ui::Center);
    return look;
}

} // namespace game
