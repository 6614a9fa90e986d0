#pragma once

#include <string>

#include "engine/system/device.h"

// Where the game sends players who want to know more. Set them to the publisher's own.
namespace game::OutsidePages {

inline const std::string PrivacyPolicy = "https://brightnest.example/privacy";
inline const std::string TermsOfUse = "https://brightnest.example/terms";
inline const std::string SocialPage = "https://social.example/brightnest";
inline const std::string SocialApp = "social://page/brightnest"; // the same page in the network's app
inline const std::string VideoChannel = "https://video.example/brightnest";
inline const std::string StorePage = "https://store.example/apps/details?id="; // and the app's identifier
inline const std::string SupportMail = "support@brightnest.example";

// The game's own page in the store, where it is rated.
inline void OpenStorePage() {
    engine::Device& device = engine::Device::Get();
    device.OpenWeb(StorePage + device.appIdentifier);
}

} // namespace game::OutsidePages
