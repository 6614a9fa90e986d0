/*
 * Makes a deep copy of a level for play, exchanges its buried elements and, if a stage is given
 * and the test is on, tunes the move hints to that stage. The level passed in stays as it is.
 */
#include "match3/view/screen/level_clone.h"

#include "core/inventory/zv_test.h"

namespace ZVMatch3 {
namespace {

// Hints adapt to how far the player is, and how often the stage was tried.
void AdaptHints(LevelDefinition& level, const Stage& stage) {
    const int index = stage.index, timesPlayed = stage.TimesPlayed();
    const bool isEarly = index < 30, isHard = stage.difficulty_ != Difficulty::Normal;
    if (index < 16) return;
    if (isHard && (isEarly || timesPlayed > 0)) return;
    if (isEarly && timesPlayed > 1) return;
    level.suggestMoveSetting = ShowPotentialMatchSetting::FastMedium;
    // Stages 16 to 29 are helped at multiples of 3, such as 18. Later ones are helped up to two
    // plays, at even indices, and from 71 on at all.
    const bool isHelping = isEarly ? index % 3 == 0 : timesPlayed <= 2 && (index > 70 || index % 2 == 0);
    if (isHelping && level.suggestMoveType == SuggestMoveType::Normal)
        level.suggestMoveType = SuggestMoveType::GoodOnFirstAndLast2;
}

} // namespace

std::shared_ptr<LevelDefinition> CloneLevelAndApplyChanges(const LevelDefinition& level, const Stage* stage) {
    auto clone = std::make_shared<LevelDefinition>(level.Clone());
    clone->ExchangeBurriedElementsForSmallOnes();
    if (stage && game::ZVTest::ShowAdaptiveShowMatch()) AdaptHints(*clone, *stage);
    return clone;
}

} // namespace ZVMatch3
