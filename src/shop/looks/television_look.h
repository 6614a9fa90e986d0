#pragma once

#include "core/popups/popup_pieces.h"

// A television on a shelf. It shows what an offer is about: no more ads, the game's page, its videos.
namespace game {

struct TelevisionSettings {
    std::string title, message; // keys of their texts
    std::string picture;        // on the screen
    int coins = 0;              // that it pays, on a sticker
};
extern const TelevisionSettings RemoveAds, FollowPage, FollowVideos;

struct TelevisionLook {
    engine::Ref<engine::ui::Text> priceText; // the button's label
    engine::Ref<engine::ui::Button> accept, close;
};
TelevisionLook AddTelevisionLook(const engine::ui::Builder& place, const TelevisionSettings& settings);

} // namespace game
