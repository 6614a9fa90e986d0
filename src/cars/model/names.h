#pragma once

#include <string_view>

#include "engine/scene_object.h"

namespace ZVMatch3 {

// Whether a name holds a mark, in whatever letters.
bool IsNamed(const engine::SceneObject& object, std::string_view lowerCaseMark);

// Empty, or nothing but spaces.
bool IsBlank(std::string_view text);

template <class T>
engine::Ref<T> GetOrAdd(engine::SceneObject& object) {
    const engine::Ref<T> found = object.Get<T>();
    return found ? found : object.Add<T>();
}

} // namespace ZVMatch3
