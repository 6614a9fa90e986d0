#include "core/saving/zv_uid.h"

#include <random>

#include "core/saving/zv_file_io.h"

namespace game {

const std::string& InstallIdStore::InstallId() {
    if (!uid.empty()) return uid;
    if (ZVFileIO::FileExists(filePath))
        uid = ZVFileIO::ReadText(filePath).value_or("");
    else
        Reset();
    return uid;
}

void InstallIdStore::Save() const { ZVFileIO::Write(filePath, uid); }

void InstallIdStore::Reset() {
    uid = NewGuid();
    Save();
}

std::string InstallIdStore::NewGuid() {
    // Not from the app's sources: two installs with the same seed must differ.
    std::random_device device;
    const uint32_t a = device(), b = device(), c = device(), d = device();
    // The marks of a random GUID: version 4, variant 1.
    return fmt::format("{:08x}-{:04x}-4{:03x}-{:04x}-{:04x}{:08x}", a, b >> 16, b & 0xfff,
                       (c >> 16 & 0x3fff) | 0x8000, c & 0xffff, d);
}

} // namespace game
