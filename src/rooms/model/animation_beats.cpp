/*
 * Tells whether a test setup's list of objects to own holds a given name.
 */
#include "rooms/model/animation_beats.h"

#include "engine/lists.h"

namespace ZVMatch3::AnimationBeats {

bool TestSetup::ShouldBeOwned(const std::string& name) const { return engine::Contains(objectsToOwn, name); }

} // namespace ZVMatch3::AnimationBeats
