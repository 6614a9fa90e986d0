/*
 * Reads and writes enumerations by their size in memory, and picks a record's wire fields from its
 * listed ones.
 */
#include "engine/fields.h"

#include <algorithm>
#include <span>

#include "engine/lists.h"

namespace engine {

int64_t EnumValue(const Type& type, const void* value) {
    switch (type.size) {
    case 1: return *static_cast<const int8_t*>(value);
    case 2: return *static_cast<const int16_t*>(value);
    case 4: return *static_cast<const int32_t*>(value);
    default: return *static_cast<const int64_t*>(value);
    }
}

// Writes only the type's own bytes; a larger number is cut: 300 in one byte becomes 44.
void SetEnum(const Type& type, void* value, int64_t number) {
    switch (type.size) {
    case 1: *static_cast<int8_t*>(value) = int8_t(number); break;
    case 2: *static_cast<int16_t*>(value) = int16_t(number); break;
    case 4: *static_cast<int32_t*>(value) = int32_t(number); break;
    default: *static_cast<int64_t*>(value) = number;
    }
}

// Null for a type without names, too, though any value is allowed there.
const EnumName* FindName(const Type& type, int64_t number) {
    const std::span names(type.names, type.nameCount);
    return FindIn(names, number, &EnumName::value);
}

Record::Record(std::vector<Field> listed, std::optional<Field> undeclared, const void* (*fresh)())
    : fields(std::move(listed)), undeclared(undeclared), fresh(fresh) {
    // These pointers lead into this record's own fields, which must not grow or move afterwards.
    for (const Field& field : fields)
        if (field.number > 0) wire.push_back(&field);
    // Stable, so fields sharing a number keep their listed order.
    std::ranges::stable_sort(wire, [](auto* a, auto* b) { return a->number < b->number; });
}

// Finds WireOnly fields, too, but not the undeclared one.
const Field* Record::Find(std::string_view name) const { return FindIn(fields, name, &Field::name); }

} // namespace engine
