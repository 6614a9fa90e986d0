#include "engine/fields.h"

#include <algorithm>

namespace engine {

Record::Record(std::vector<Field> listed, std::optional<Field> undeclared, const void* (*fresh)())
    : fields(std::move(listed)), undeclared(undeclared), fresh(fresh) {
    for (const Field& field : fields)
        if (field.number > 0) wire.push_back(&field);
    std::stable_sort(wire.begin(), wire.end(), [](auto* a, auto* b) { return a->number < b->number; });
}

const Field* Record::Find(std::string_view name) const {
    for (const Field& field : fields)
        if (field.name == name) return &field;
    return nullptr;
}

} // namespace engine
