#pragma once

#include <string>
#include <string_view>

namespace engine {

std::string Hash(std::string_view text); // 32 characters; equal for equal texts, in every run

} // namespace engine
