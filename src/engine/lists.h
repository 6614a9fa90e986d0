#pragma once

#include <functional>
#include <iterator>

// What is asked of lists, by the value of their elements or of one field:
//
//     if (Contains(levels, name, &Level::name)) ...
namespace engine {

// The first one; null if there is none.
template <class List, class Value, class Field = std::identity>
auto FindIn(List& list, const Value& value, Field field = {}) -> decltype(&*std::begin(list)) {
    for (auto& each : list)
        if (std::invoke(field, each) == value) return &each;
    return nullptr;
}

template <class List, class Value, class Field = std::identity>
bool Contains(const List& list, const Value& value, Field field = {}) {
    return FindIn(list, value, field);
}

// Where the first one stands; -1 if there is none.
template <class List, class Value, class Field = std::identity>
int IndexIn(const List& list, const Value& value, Field field = {}) {
    const auto* found = FindIn(list, value, field);
    return found ? int(found - std::data(list)) : -1;
}

} // namespace engine
