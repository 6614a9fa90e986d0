#include "classic/idle/animation_object.h"

namespace classic {

void AnimationObject::Started() { animator = object->Get<engine::Animator>(); }

} // namespace classic
