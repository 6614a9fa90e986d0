/*
 * Loads and keeps the board settings and answers the lookups in them. Instance compares the asset
 * name that the experiments ask for with the one last asked for, and calls Load when they differ;
 * the result stays in the App's LoadedSettings. The lookups read the loaded values and change
 * nothing. Those that return a pointer give null when nothing fits.
 */
#include "match3/board/settings/match3_settings.h"

#include "engine/assets.h"
#include "engine/lists.h"
#include "match3/board/settings/board_experiments.h"

namespace ZVMatch3 {
namespace {

const std::string UsualName = "ZVMatch3.Match3Settings";

struct LoadedSettings {
    const BoardExperiments& experiments = BoardExperiments::Instance(); // asked thousands of times a frame
    std::shared_ptr<Match3Settings> settings;
    std::string experimentsName; // as it was when they were loaded
};

std::shared_ptr<Match3Settings> Load(const std::string& experimentsName) {
    // An empty name gives npos too, so it counts as blank.
    const bool isBlank = experimentsName.find_first_not_of(" \t\r\n") == std::string::npos;
    const std::string& name = isBlank ? UsualName : experimentsName;
    engine::LogInfo("Loading singleton from {}", name);
    auto settings = engine::Resources::Load<Match3Settings>(name);
    // For a blank name the usual asset has just been tried, so only a named one gets this second
    // attempt.
    if (!settings && !isBlank) settings = engine::Resources::Load<Match3Settings>(UsualName);
    // The result is never null, which Instance relies on when it dereferences it.
    return settings ? settings : std::make_shared<Match3Settings>();
}

} // namespace

Match3Settings& Match3Settings::Instance() {
    auto& loaded = engine::App::Get().Own<LoadedSettings>();
    const std::string& experimentsName = loaded.experiments.settingsDBName;
    // The name is compared as it was asked for, even if Load had to use something else, so a
    // missing asset is not looked for again on each call.
    if (!loaded.settings || loaded.experimentsName != experimentsName) {
        // This lets go of the previous settings, so references from earlier calls must not be kept
        // across a change of name.
        loaded.settings = Load(experimentsName);
        loaded.experimentsName = experimentsName;
    }
    return *loaded.settings;
}

const ChipColorSettings* Match3Settings::GetColorSettings() const {
    // A negative selection turns into a huge unsigned number, so the one comparison below rejects
    // it as well as an index past the end.
    const auto index = size_t(selectedColorSettings);
    return index < colorSettings.size() ? &colorSettings[index] : nullptr;
}

// Only the colour is compared; the entry's change flag is left to the caller.
const ChipChange* ChipColorSettings::GetChipChange(ItemColor itemColor) const {
    return engine::FindIn(chipChanges, itemColor, &ChipChange::itemColor);
}

const ChipChange* Match3Settings::GetChipChange(ItemColor itemColor) const {
    // The list searched is that of the selected set, not the chipChanges directly in
    // Match3Settings.
    const ChipColorSettings* selected = GetColorSettings();
    return selected ? selected->GetChipChange(itemColor) : nullptr;
}

const MonsterColorSettings* Match3Settings::GeMonsterColorSettings(ItemColor itemColor) const {
    return engine::FindIn(monsterColorSettings, itemColor, &MonsterColorSettings::itemColor);
}

const ChipDisplaySettings* Match3Settings::GetChipDisplaySettings(ChipType chipType,
                                                                  ItemColor itemColor) const {
    return FindDisplay(chipDisplays, chipType, itemColor);
}

const ChipDisplaySettings* FindDisplay(const std::vector<ChipDisplaySettings>& displays, ChipType chipType,
                                       ItemColor itemColor) {
    // With other types itemColor may hold any value, since an entry then fits by its type alone.
    const bool byColor = chipType == ChipType::Chip || chipType == ChipType::MonsterChip;
    for (const ChipDisplaySettings& each : displays)
        if (each.chipType == chipType && (!byColor || each.itemColor == itemColor)) return &each;
    return nullptr;
}

engine::Color PipeSettings::GetColor(int index) const {
    // Has to come first, as the remainder below would divide by zero. With three colours, index 5
    // gives 5 % 3 = 2, the last one.
    if (colorSettings.empty()) return engine::White;
    return colorSettings[size_t(index) % colorSettings.size()].color;
}

engine::Color CollectPointsActionSettings::GetColor(ItemColor itemColor) const {
    const auto* found = engine::FindIn(itemColors, itemColor, &ColorForItemColor::itemColor);
    // A listed colour that was left at its default gives all zeros, not white.
    return found ? found->color : engine::White;
}

const ShowPotentialMatchActionSettings::ShowSettingsModifier*
ShowPotentialMatchActionSettings::GetSettingsModifier(ShowPotentialMatchSetting setting) const {
    return engine::FindIn(showSettingsModifiers, setting, &ShowSettingsModifier::setting);
}

ShowPotentialMatchActionSettings::ShowPotentialMatchTimes
ShowPotentialMatchActionSettings::GetPotentialTimesAction(ShowPotentialMatchSetting setting,
                                                          bool hasPowerupCombines, int userMovesCount) const {
    // Generic because this struct and its modifiers are separate types that share these four
    // member names.
    const auto timesOf = [&](const auto& from) -> ShowPotentialMatchTimes {
        if (hasPowerupCombines)
            return {from.idleTimeBeforePowerupCombine, from.boardIdleTimeBeforePowerupCombine};
        return {from.idleTimeBeforeShowMatch, from.boardIdleTimeBeforeShowMatch};
    };
    const ShowSettingsModifier* modifier = GetSettingsModifier(setting);
    // The move count plays no part here. The defaults give 2 and 2 seconds, or 1 and 0.5 with
    // power-up combines.
    if (!modifier) return timesOf(*this);

    ShowPotentialMatchTimes times = timesOf(*modifier);
    if (modifier->useMaxTime) {
        // With a time of 4 that moves to 2 over 10 moves, 5 moves give t = 0.5 and a time of 3.
        // Combines start from their own times but move towards the same two maximums.
        const float t =
            engine::InverseLerp(0, float(modifier->userMovesBeforeMaxTime), float(userMovesCount));
        times.idleTimeBeforeShowMatch =
            engine::Lerp(times.idleTimeBeforeShowMatch, modifier->idleTimeBeforeShowMatchMax, t);
        times.boardIdleTimeBeforeShowMatch =
            engine::Lerp(times.boardIdleTimeBeforeShowMatch, modifier->boardIdleTimeBeforeShowMatchMax, t);
    }
    return times;
}

} // namespace ZVMatch3
