#pragma once

#include <memory>

#include "match3/board/levels/match3_stages_db.h"

namespace ZVMatch3 {

// A level made ready to be played in a stage, which may be none: a copy, as the level itself is an asset.
std::shared_ptr<LevelDefinition> CloneLevelAndApplyChanges(const LevelDefinition& level, const Stage* stage);

} // namespace ZVMatch3
