#pragma once

#include <vector>

#include "core/basics/singletons.h"
#include "match3/board/levels/booster_config.h"
#include "rewards/gift.h"

namespace ZVMatch3 {

// What playing brings beside the prizes, an asset: start boosters for wins in a row, a gift box that fills
// with the stages that were passed, and a gift each day.
class GiftsDefinitionDB : public AssetSingleton<GiftsDefinitionDB> {
public:
    // Opens when so many stages more were passed than for the one before it.
    struct GiftDefinition {
        int stagesPassedToGive = 0;
        GiftsDefinition gifts;

        int previousStagePassedToGive = 0, totalStagesPassedToGive = 0; // set when the list is loaded

        struct StagesPassedDescriptor {
            int currentStagesPassed = 0, stagesNeededToPass = 0;
        };
        float Progress() const; // from 0 to 1
        StagesPassedDescriptor StagesPassed() const;
        bool IsAvailableToCollect() const { return Progress() >= 1; }
        void ClaimGifts() const;

        FIELDS(stagesPassedToGive, gifts)
    };
    std::vector<GiftDefinition> gifts;

    const GiftDefinition* CurrentGift() const; // the next one to be claimed; none after the last
    static int LastStageWhenGivenGift();
    static void ClaimGift(int stagePassedToGive);
    std::vector<const GiftDefinition*> GiftsTillStage(int stageIndex) const;
    struct CombinedGifts {
        int bombCount = 0, discoCount = 0, rocketCount = 0, hammerCount = 0, powerHammerCount = 0,
            coinsCount = 0;
    };
    static CombinedGifts GetCombinedGifts(const std::vector<const GiftDefinition*>& list);

    // The last one comes again and again.
    struct DailyGifts {
        struct DailyGift {
            GiftsDefinition gifts;
            int index = 0; // set when the list is loaded
            FIELDS(gifts)
        };
        int hoursTillDailyCoinsAvailable = 18;
        std::vector<DailyGift> gifts;

        void Init(); // numbers the list, and counts a new player's days from now on
        const DailyGift* CurrentDailyGift() const; // none in an empty list
        bool IsSelected(int index) const;
        game::TimeSpan TimeTillNext() const; // 0 when it is due, as the first one always is
        static void OnClaimedDailyCoins();

        FIELDS(hoursTillDailyCoinsAvailable, gifts)
    } dailyGifts;

    // Start boosters that grow with the stages passed at the first try, one after the other.
    struct BuildupBooster {
        struct BoosterGift {
            int totalGamesWonInARow = 0;
            std::vector<BoosterConfig> boosterConfig;
            int level = 0; // its rank, from 1; set when the list is loaded

            FIELDS(totalGamesWonInARow, boosterConfig)
        };
        bool isEnabled = false;
        int minStageBeforeEnabled = 0;
        std::vector<BoosterGift> boosters;

        const BoosterGift* GetBoosterGift() const; // for the next stage; may be none
        const BoosterGift* GetBoosterGiftForLevel(int level) const;

        FIELDS(isEnabled, minStageBeforeEnabled, boosters)
    } buildupBooster;

    void UpdateData() override;
    FIELDS(gifts, dailyGifts, buildupBooster)
};

} // namespace ZVMatch3
