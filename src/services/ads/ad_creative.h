#pragma once

#include <string>

namespace game {

// What the stand-ins of the ad networks advertise: each ad unit always has the same of these.
struct AdCreative {
    const char* name;
    const char* picture;
    const char* background;
};
const AdCreative& CreativeOf(const std::string& adUnitId);

} // namespace game
