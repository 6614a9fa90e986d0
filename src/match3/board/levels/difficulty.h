#pragma once

#include "engine/fields.h"

namespace ZVMatch3 {

// Of a stage. Hard ones pay more and look different.
enum class Difficulty { Normal = 0, Hard = 1, Nightmare = 2 };
constexpr auto EnumNames(Difficulty) {
    using enum Difficulty;
    return engine::Names<Difficulty>({{"Normal", Normal}, {"Hard", Hard}, {"Nightmare", Nightmare}});
}

} // namespace ZVMatch3
