#pragma once

#include <string>

#include "core/basics/singletons.h"

namespace game {

// An id of this install, made up when first asked for and kept from then on.
class InstallIdStore {
public:
    explicit InstallIdStore(std::string filePath) : filePath(std::move(filePath)) {}

    const std::string& InstallId(); // empty if the stored one can't be read
    void Save() const;
    void Reset(); // a new one
    static std::string NewGuid();

    const std::string filePath;

private:
    std::string uid;
};

struct ZVUID : Singleton<ZVUID>, InstallIdStore {
    ZVUID() : InstallIdStore("zvuid.txt") {}
};

struct ZVUIDPrivate : Singleton<ZVUIDPrivate>, InstallIdStore {
    ZVUIDPrivate() : InstallIdStore("zvuid_private.txt") {}
};

} // namespace game
