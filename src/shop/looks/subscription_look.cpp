/*
 * Builds the membership's picture: velvet in a gold frame, with the key above and a row of cards
 * below for what members get. The row is made from the game's own limits and rewards, so a change
 * to those shows here without an edit. The buttons do nothing until the caller connects them
 * through the references it gets back.
 */
#include "shop/looks/subscription_look.h"

#include "core/player/membership.h"
#include "shop/looks/goods.h"
#include "shop/store/senior_member_manager.h"

namespace game {

namespace ui = engine::ui;
using Popup::Hue;

namespace {

// Each hangs on a card of its own.
void AddBenefits(const ui::Builder& velvet) {
    GoodSettings daily = GoodOf(SeniorMemberManager::dailyGift);
    daily.count = "+" + daily.count;
    std::vector<GoodSettings> benefits{
        {.picture = "icons/no_ads"},
        {.picture = "ui/things/heart", .count = std::to_string(MemberLimits.lives), .hue = Hue::Red},
        {.picture = "icons/wheel", .count = "x" + std::to_string(MemberLimits.spins), .hue = Hue::Magenta},
        daily};
    for (const Reward& reward : SeniorMemberManager::WelcomeGoods()) benefits.push_back(GoodOf(reward));
    for (size_t i = 0; i < benefits.size(); i++) {
        // Centres the row on 0, whatever its length. Six cards stand from -440 to 440, and at a
        // width of 168 the outer ones end at 524, inside the velvet's 566; a seventh would reach
        // 612. The list starts with four entries, so size() - 1 can't wrap below zero.
        const float x = (float(i) - float(benefits.size() - 1) / 2) * 176;
        const auto card = Popup::AddShopCard(velvet, {x, -66}, {168, 206});
        // With a number to show, the picture sits 10 higher to leave room for it.
        benefits[i].at = {0, benefits[i].count.empty() ? 6 : 16};
        benefits[i].size = 112;
        AddGood(card, benefits[i]);
    }
}

} // namespace

SubscriptionLook AddSubscriptionLook(const ui::Builder& place) {
    SubscriptionLook look;
    Popup::AddLight(place, {.mood = Popup::Mood::Night, .at = {0, 60}});
    const auto board =
        place.Panel({.name = "frame", .picture = "ui/things/gold_frame", .at = {0, 10}, .size = {1240, 780}});
    const auto velvet =
        board.Image({.name = "velvet", .picture = "ui/things/velvet", .at = {0, 4}, .size = {1132, 664}});

    velvet.Image({.picture = "ui/things/stars", .at = {-80, 210}, .size = {1000, 200}});
    Popup::AddGlow(velvet, {0, 186}, 620, {1, 0.85f, 0.4f, 1});
    velvet.Image({.picture = "ui/things/key", .at = {8, 176}, .size = {470, 208}}).Turned(-8);
    Popup::AddChick(velvet, {.at = {-410, 142}, .size = 176, .face = Popup::Chick::Face::Happy});
    velvet.Image({.name = "crown", .picture = "ui/things/crown", .at = {-410, 256}, .size = {118, 91}});
    velvet.Image({.picture = "ui/things/treasure", .at = {406, 130}, .size = {226, 200}});
    AddBenefits(velvet);
    look.subscriptionText = velvet.Text(
        {.text = "...", .at = {0, -214}, .size = {1040, 66}, .fontSize = 40, .color = {1, 0.92f, 0.78f, 1}});
    Popup::AddRibbon(board, {.key = "membership", .width = 760, .hue = Hue::Magenta});
    look.buyButton = Popup::AddMainButton(board, {.name = "buy", .text = "4,99 €"});
    look.priceText = look.buyButton->label;
    const auto bought = board.Image({.name = "bought",
                                     .picture = "ui/mark_tick",
                                     .at = {0, 10},
                                     .size = {150, 150},
                                     .anchor = ui::Bottom});
    // The tick starts hidden; showing it is up to whoever holds boughtTag.
    look.boughtTag = bought.Hidden();
    const auto policy = Popup::AddButton(
        velvet, Popup::ButtonKind::Plain,
        {.name = "policy", .key = "privacy_policy", .at = {-412, -284}, .size = {270, 72}, .fontSize = 30});
    // The button is only 72 high, so its reach grows up and down but not sideways.
    Popup::WidenReach(policy, {0, 24});
    look.policy = policy;
    look.close = Popup::AddCloseButton(board);
    return look;
}

} // namespace game
