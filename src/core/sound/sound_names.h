#pragma once

#include <cmath>
#include <string>
#include <string_view>

#include "engine/fields.h"
#include "engine/sound/sound_clip.h"

namespace game {

// "GiftOpen" is the file gift_open.
std::string SoundFileOf(std::string_view name);

// The sound that is named like a value of an enumeration; none if the value has no name.
template <class Id>
engine::SoundClipPtr SoundOf(Id id) {
    return engine::GetSound(SoundFileOf(engine::NameOf(id)));
}

// How much faster a sound plays to be heard so many half tones higher.
inline float PitchOf(int halfTones) { return std::pow(2.0f, float(halfTones) / 12); }

} // namespace game
