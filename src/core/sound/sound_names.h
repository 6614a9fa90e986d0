#pragma once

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

} // namespace game
