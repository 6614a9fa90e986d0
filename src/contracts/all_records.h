#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/fields.h"

namespace contracts {

struct AnyRecord {
    std::string_view name; // as in the schema: "Lead.Leaderboard"
    const engine::Type* type;
    std::shared_ptr<void> (*make)();
};

template <class T>
AnyRecord Describe(std::string_view name) {
    return {name, &engine::TypeOf<T>, [] { return std::shared_ptr<void>(new T); }};
}

// Every record of the schema. For tests and tools: it brings the code of all of them along.
const std::vector<AnyRecord>& AllRecords();

} // namespace contracts
