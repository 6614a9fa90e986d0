#pragma once

#include <optional>
#include <string>

// The tables of the classic board lie on the disk as encrypted text.
namespace pellimo::DataEncryption {

// 32 characters, the same wherever tables are written and read.
extern const std::string key;

std::string EncryptString(const std::string& text); // empty if it fails
// None for what is no encrypted text.
std::optional<std::string> DecryptString(const std::string& text);

} // namespace pellimo::DataEncryption
