/*
 * Builds one picture for several offers, a television on a shelf, and takes what differs between
 * them from a TelevisionSettings: ribbon, screen and sticker. A further offer needs only another
 * constant, not a change to AddTelevisionLook.
 */
#include "shop/looks/television_look.h"

namespace game {

namespace ui = engine::ui;
using Popup::Hue;

// A const is local to its file by default; the extern declaration in the header is what lets other
// files link to these three. This one gives no coins, so the count stays 0 and no sticker is
// added.
const TelevisionSettings RemoveAds{
    .title = "remove_ads", .message = "remove_ads_hint", .picture = "icons/no_ads"};
const TelevisionSettings FollowPage{
    .title = "like_page", .message = "follow_hint", .picture = "icons/thumb", .coins = 500};
const TelevisionSettings FollowVideos{
    .title = "video_channel", .message = "follow_hint", .picture = "icons/play", .coins = 500};

TelevisionLook AddTelevisionLook(const ui::Builder& place, const TelevisionSettings& s) {
    TelevisionLook look;
    Popup::AddLight(place, {.mood = Popup::Mood::Win, .at = {0, 60}, .hasRays = false});
    Popup::AddPlank(place, {0, -252}, {1240, 64}, Popup::NoShadow);
    place.Image({.picture = "ui/ground_shadow", .at = {0, -214}, .size = {860, 36}});
    const auto set = place.Panel({.name = "television", .picture = "ui/things/television", .at = {0, 82}});
    const auto screen = set.Empty({.name = "screen", .at = {-76, -32}, .size = {560, 310}});
    screen.Image({.picture = s.picture, .at = {0, 72}, .size = {184, 184}});
    screen.Text({.key = s.message,
                 .at = {0, -84},
                 .size = {530, 130},
                 .fontSize = 56,
                 .style = Popup::Letters(Hue::Blue)});
    Popup::AddRibbon(place,
                     {.key = s.title, .at = {0, 400}, .width = 820, .hue = Hue::Red, .anchor = ui::Center});
    if (s.coins > 0)
        Popup::AddSticker(place, {.text = std::to_string(s.coins),
                                  .at = {480, 210},
                                  .size = 210,
                                  .hue = Hue::Yellow,
                                  .icon = "icons/coin"});
    Popup::AddChick(place, {.at = {-530, -130}, .size = 180, .face = Popup::Chick::Face::Happy});
    look.accept = Popup::AddMainButton(place.Empty({.at = {0, -366}}), {.name = "accept", .key = "ok"});
    // The button starts with the text of the key "ok"; an offer that has a price can write it over
    // that through priceText.
    look.priceText = look.accept->label;
    look.close = Popup::AddCloseButton(place, {630, 440}, ui::Center);
    return look;
}

} // namespace game
