#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/bytes.h"

// Keeps what must not be lost twice: as an entry of the settings store and as a file in the data folder, both
// under the item's name. They differ when only one could be written, or when the settings were damaged: then
// the younger copy counts, and takes the place of the other. Either stands in for one that is missing or
// broken.
namespace game::ZVFileIO {

bool FileExists(const std::string& name); // either copy
std::string FullPath(const std::string& name);

// Both copies, each replaced whole or not at all. False if one failed.
bool Write(const std::string& name, const std::string& text);
bool Write(const std::string& name, const engine::Bytes& bytes);

std::optional<std::string> ReadText(const std::string& name);
// The youngest copy that `accepts` takes. One that it refuses is set aside, so that the next save destroys
// nothing.
std::optional<engine::Bytes> Read(const std::string& name,
                                  const std::function<bool(const engine::Bytes&)>& accepts);

} // namespace game::ZVFileIO
