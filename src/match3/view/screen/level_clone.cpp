#include "match3/view/screen/level_clone.h"

#include "core/inventory/zv_test.h"

namespace ZVMatch3 {
namespace {

// Hints adapt to how far the player is, and how often the stage was tried.
void AdaptHints(LevelDefinition& level, const Stage& stage) {
    const int index = stage.index, timesPlayed = stage.TimesPlayed();
    if (index < 16) return;
    if (stage.difficulty_ != Difficulty::Normal && (index < 30 || timesPlayed > 0)) return;

    bool isHelping;
    if (index < 30) {
        if (timesPlayed > 1) return;
        isHelping = index % 3 == 0;
    } else {
        isHelping = timesPlayed <= 2 && (index > 70 || index % 2 == 0);
    }
    level.suggestMoveSetting = ShowPotentialMatchSetting::FastMedium;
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
