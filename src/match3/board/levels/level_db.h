#pragma once

#include <memory>
#include <string>
#include <vector>

#include "match3/board/levels/level_definition.h"

namespace ZVMatch3 {

// A named list of levels, an asset.
struct LevelDB {
    std::string _currentLevelName; // in the editor
    std::vector<LevelDefinition> levels;

    // The default one, and one by name; the default again if there is none of that name. Loaded on first use;
    // null only when there is no asset at all.
    static LevelDB* Instance();
    static LevelDB* NamedInstance(const std::string& levelDBName);

    LevelDefinition* Get(const std::string& levelName); // the first of that name, or none
    int CurrentLevelIndex() const;

    void Loaded();
    FIELDS(_currentLevelName, levels)
};

// Names a level.
struct LevelReference {
    std::string levelDBName; // empty for the default one
    std::string levelName;

    LevelDB* GetLevelDB() const;
    LevelDefinition* Level() const; // none if there is none

    bool operator==(const LevelReference&) const = default;
    FIELDS(levelDBName, levelName)
};

} // namespace ZVMatch3
