#pragma once

#include <string>

// Two games would save over each other. True if no other one has that folder: it is this one's then until it
// ends, however it ends.
bool LockDataFolder(const std::string& folder);
