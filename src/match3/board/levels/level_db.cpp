/*
 * Finds levels by name in a loaded list and brings their numbers into range. A LevelReference goes
 * through NamedInstance to a list and through Get to a level. A wrong list name can therefore
 * still find its level, in the default list.
 */
#include "match3/board/levels/level_db.h"

#include <algorithm>

#include "engine/assets.h"
#include "engine/lists.h"
#include "engine/log.h"

namespace ZVMatch3 {

LevelDB* LevelDB::Instance() { return engine::Resources::Load<LevelDB>("ZVMatch3.LevelDB").get(); }

LevelDB* LevelDB::NamedInstance(const std::string& levelDBName) {
    LevelDB* named = engine::Resources::Load<LevelDB>(levelDBName).get();
    return named ? named : Instance();
}

namespace {

// A slip in one level's numbers must not take the memory of the game.
void Limit(int& number, int most, const LevelDefinition& level) {
    if (number >= 0 && number <= most) return;
    engine::LogError("Level {} has a {} where 0 to {} can be", level.name, number, most);
    number = std::clamp(number, 0, most);
}

} // namespace

void LevelDB::Loaded() {
    // The limits come first, as EnsureSizeAndInit makes width times height cells: at most 100 *
    // 100 = 10000.
    for (LevelDefinition& level : levels) {
        Limit(level.size.width, 100, level);
        Limit(level.size.height, 100, level);
        Limit(level.goals.movesCount, 1000, level);
        // Colors casts 0 to numChips - 1 to ItemColor, so Gray is the last it can reach.
        Limit(level.numChips, int(ItemColor::Gray) + 1, level);
        level.EnsureSizeAndInit();
    }
}

LevelDefinition* LevelDB::Get(const std::string& levelName) {
    return engine::FindIn(levels, levelName, &LevelDefinition::name);
}

int LevelDB::CurrentLevelIndex() const {
    // An unknown name gives 0, even when the list is empty.
    return std::max(engine::IndexIn(levels, _currentLevelName, &LevelDefinition::name), 0);
}

LevelDB* LevelReference::GetLevelDB() const { return LevelDB::NamedInstance(levelDBName); }

LevelDefinition* LevelReference::Level() const {
    LevelDB* levels = GetLevelDB();
    LevelDefinition* level = levels ? levels->Get(levelName) : nullptr;
    if (!level) engine::LogErrorOnce("No level \"{}\" in \"{}\"", levelName, levelDBName);
    return level;
}

} // namespace ZVMatch3
