#pragma once

#include <cstdint>

namespace KW::AdButtonUtility {

// Local ticks at which it was first asked for: when the ads began.
std::int64_t StartPlayTime();
// A full-screen ad has just ended: the next one after a button has to wait.
void SaveShowAdTime();

} // namespace KW::AdButtonUtility
