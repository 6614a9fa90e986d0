#include "rooms/model/animation_beats.h"

#include <algorithm>

namespace ZVMatch3::AnimationBeats {

bool TestSetup::ShouldBeOwned(const std::string& name) const {
    return std::ranges::find(objectsToOwn, name) != objectsToOwn.end();
}

} // namespace ZVMatch3::AnimationBeats
