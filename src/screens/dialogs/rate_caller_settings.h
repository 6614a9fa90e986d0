#pragma once

#include "contracts/save_records.h"
#include "core/basics/singletons.h"

namespace ZVMatch3 {

// When to ask for a rating, an asset, and how the player has answered. Every change is saved.
class RateCallerSettings : public AssetSingleton<RateCallerSettings> {
public:
    struct RateIntervalConfig {
        int _levelsPassedThreshold = 0;

        bool ShouldShow(int levelsPassed) const { return levelsPassed >= _levelsPassedThreshold; }
        FIELDS(_levelsPassedThreshold)
    };

    inline static const std::string RateFilename = "internalRB.byte";
    ProtoModels::AppRateDAO model;
    int minStagesBetweenRates = 5;
    std::vector<RateIntervalConfig> checkIntervals; // one for each time that it is asked

    const RateIntervalConfig* CheckInterval() const; // of the next time; none after the last
    bool ShouldShow(int levelsPassed) const;
    void OnDialogShow();
    void OnUserRated();
    void OnUserNotLike();
    void Reset(); // who doesn't like the game still doesn't
    int TimesShown() const { return model.timesRateShown; }
    int64_t LastShownTime() const { return model.timestampWhenAskedForRate; }

    void Save() const;
    void ReloadModel();
    void UpdateData() override;

    FIELDS(minStagesBetweenRates, checkIntervals)
};

} // namespace ZVMatch3
