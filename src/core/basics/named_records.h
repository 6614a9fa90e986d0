#pragma once

#include <string_view>
#include <vector>

namespace game {

// The first record of that name; none if there is none.
template <class T>
T* FindNamed(std::vector<T>& records, std::string_view name) {
    for (T& record : records)
        if (record.name == name) return &record;
    return nullptr;
}

} // namespace game
