#pragma once

#include <map>
#include <string>
#include <string_view>

namespace engine {

// Sources play in groups; each group has a volume that is set by name, in decibels.
//
//     Mixer::Get().Set("MusicVolume", -80);    // silence
class Mixer {
public:
    static Mixer& Get(); // the one of this run

    void Set(std::string_view group, float decibels);
    float Volume(std::string_view group) const; // in decibels; 0 if it was never set
    float Gain(std::string_view group) const;   // what that makes of a sound: 0 at -80 or less

private:
    std::map<std::string, float, std::less<>> volumes;
};

} // namespace engine
