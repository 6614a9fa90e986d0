#pragma once

#include <string>

// Where the game sends players who want to know more. Set them to the publisher's own.
namespace game::OutsidePages {

inline const std::string privacyPolicy = "https://brightnest.example/privacy";
inline const std::string termsOfUse = "https://brightnest.example/terms";
inline const std::string socialPage = "https://social.example/brightnest";
inline const std::string socialApp = "social://page/brightnest"; // the same page in the network's app
inline const std::string videoChannel = "https://video.example/brightnest";
inline const std::string storePage = "https://store.example/apps/details?id="; // and the app's identifier
inline const std::string supportMail = "support@brightnest.example";

} // namespace game::OutsidePages
