#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/bytes.h"

namespace game {

std::string ToBase64(const engine::Bytes& bytes);
// None if the text is anything but Base64 with its padding.
std::optional<engine::Bytes> FromBase64(std::string_view text);

} // namespace game
