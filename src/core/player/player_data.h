#pragma once

#include <string>
#include <vector>

#include "core/player/item_color.h"
#include "core/player/language_type.h"
#include "core/player/match3_stages.h"
#include "core/player/player_match3_data.h"
#include "core/player/quest_data.h"
#include "core/player/room_progress.h"
#include "core/player/stamina.h"

namespace game {

// The gems that wait in the piggy bank. Its times are UTC.
struct PiggyBankData {
    bool removed = false;       // gone for good
    bool enterPeriod = false;   // a buy period runs whose miss hasn't been counted
    bool smashLvl5Flag = false; // was bought at level 5
    int level = 1;
    int gemCount = 0;
    int missingCount = 0; // buy periods missed since the last purchase
    std::string nextLevelAvailaibleTime;
    std::string periodExpireTime;
    std::string periodAvailableTime;

    static void Fields(engine::Fields<PiggyBankData>& f);
};

// What the player has done so far, for ads and analytics; the flags say which milestones were reported.
struct TempData {
    int64_t lastTimeKWButonShowAd = 0; // local ticks
    int rewardedVideoCount = 0;
    int extra3MovesRewardCount = 0;
    int winLevelCount = 0;
    int loseLevelCount = 0;
    bool push_level_gequal44_event = false;
    bool push_40_times_gameover = false;
    int earnedGemCount = 0;
    bool push_earnedGemCount_event = false;
    bool push_freeGems7th_event = false;
    float spentIAP = 0; // US dollars
    bool push_spentIAP_event = false;

    static void Fields(engine::Fields<TempData>& f);
};

// The collector event: which pieces are collected, and how many there are.
struct PlayerCollectorData {
    ItemColor colorType = ItemColor::Red;
    ZVMatch3::ChipType itemType = ZVMatch3::ChipType::Chip;
    int itemCount = 0;
    int itemCountTmp = 0; // in the level being played
    int claimedItemCount = 0;
    int claimedPackIndex = -1;
    std::vector<int> claimedPacks;
    bool sliderCanMove = false;
    std::string collectorExpiredTime; // UTC
    bool isIntroduce = false;

    static void Fields(engine::Fields<PlayerCollectorData>& f);
};

// Everything that is known of the player, saved whole. Times are local unless it says otherwise.
struct PlayerData {
    std::string localFirstActiveTime;
    std::string localLastActiveTime; // when it was last saved
    int enterGameTimeCount = 0;
    int cointCount = 0; // the coins
    int gemCount = 0;
    int freeGemAdCounter = 0;
    std::string nextFreeGemAdTime;
    bool purchasedStartPack = false;
    std::string starterPackExpiredTime; // UTC
    int weeklyPackPurchaseNo = -5;
    int monthlyPackPurchaseNo = -5;
    int halloweenPackPurchaseNo = -5;
    std::string christmasPackPurchaseTime;
    std::string lastReceiveDailyBonusTime;
    int currentDailyBonusDay = 0;
    std::string nextFreeSpinAdsTime;
    std::string subSeniorMemberTime;
    bool isSeniorMember = false;
    std::string nextFreeSeniorGiftTime;
    std::string nextDiscountOutOfMoveTime;
    int boughtMoves = 0; // that no level has had yet
    std::string lastSpinTime;
    int freeSpinCount = 0;
    int countgameover = 0;  // levels lost
    int giam_movecount = 0; // moves fewer in levels 15 to 200
    int PlaySlotsNumber = 0;
    int WinStreakCount = 0;
    bool WinStreakAnim = false;
    bool WinStreakPopupShowed = false;
    bool alreadyNoAds = false;
    bool noAds = false;
    bool appRated = false;
    bool fbLiked = false;
    bool ytSub = false;
    int removeAds1dCount = 0;
    std::string removeAds1dExpiredTime;
    std::string startSessionTime;
    float sessionDurationPlay = 0;
    float durationPlay = 0;
    Stamina stamina;
    PiggyBankData piggyBankData;
    Match3::PlayerMatch3Data match3Data;
    PlayerBrightnestData brightnestData;
    QuestData questData;
    TempData tempData;
    Match3Stages match3Duvi;
    PlayerCollectorData collector;
    LanguageType currentLanguage = LanguageType::UNKNOWN;

    // The player. Read from the save when first asked for; don't keep the address across frames.
    static PlayerData& Current();

    // Limits of this run: 5 lives and 1 free spin, which a subscription raises.
    static int& MaxStaminaCount();
    static int& MaxFreeSpinCount();

    // A negative count takes; nothing falls below 0. Whoever calls tells the counters on the screen.
    void AddCoin(int count);
    void AddGem(int count);
    void AddStamina(int count) { stamina.Add(count); }

    static std::string GetFilePath();
    // To the disk, exactly as it is.
    bool Write() const;

    static void Fields(engine::Fields<PlayerData>& f);
};

} // namespace game
