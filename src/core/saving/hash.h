#pragma once

#include <string>

namespace game::Hash {

std::string getHashSha256(const std::string& text); // as Base64

} // namespace game::Hash
