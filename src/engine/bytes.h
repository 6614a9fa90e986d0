#pragma once

#include <cstdint>
#include <vector>

namespace engine {

using Bytes = std::vector<std::uint8_t>;

}
