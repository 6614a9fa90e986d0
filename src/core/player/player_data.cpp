/*
 * Gives access to the player's record, changes its coins and gems, and writes it to the disk.
 * Current goes through Model, which reads the save on first use and owns the record; listeners
 * held by the app hear of gems. The Fields functions name each saved member, and the same list
 * serves for writing and for reading, so a member that isn't listed there doesn't outlast the run.
 */
#include "core/player/player_data.h"

#include "core/basics/saturate.h"
#include "core/player/membership.h"
#include "core/player/model.h"
#include "core/player/player_listeners.h"
#include "engine/app.h"
#include "engine/callback.h"
#include "engine/files.h"
#include "engine/json.h"

namespace game {
namespace {

// The limits aren't part of the save. They begin as the plain ones, and Model sets them anew
// through SetLimitsOf once it has the player.
struct Held {
    PlayerLimits limits = PlainLimits;
};

} // namespace

PlayerListeners& PlayerListeners::Instance() { return engine::App::Get().Own<PlayerListeners>(); }

PlayerData& PlayerData::Current() {
    Model& model = Model::Instance();
    // Cheap after the first time, but needed on each call: quests can be read only once their
    // listener is there, which may be later than the first access.
    model.Load();
    return model.playerData;
}

// A reference, because SetLimitsOf writes the new limit through it.
int& PlayerData::MaxStaminaCount() { return engine::App::Get().Own<Held>().limits.lives; }
int& PlayerData::MaxFreeSpinCount() { return engine::App::Get().Own<Held>().limits.spins; }

// Saturating, since a plain sum could overflow an int. Unlike AddGem, this tells no listener.
void PlayerData::AddCoin(int count) { cointCount = AddSaturated(cointCount, count); }

void PlayerData::AddGem(int count) {
    gemCount = AddSaturated(gemCount, count);
    const PlayerListeners& listeners = PlayerListeners::Instance();
    // Spending doesn't lower what was earned. With 790 earned, a gift of 15 makes 805 and reports
    // the milestone; spending 100 afterwards leaves the 805.
    if (count > 0) {
        tempData.earnedGemCount = AddSaturated(tempData.earnedGemCount, count);
        if (tempData.earnedGemCount >= 800 && !tempData.push_earnedGemCount_event) {
            // Set before the call, so a listener that adds gems itself doesn't cause a second
            // report.
            tempData.push_earnedGemCount_event = true;
            engine::Call(listeners.earned800Gems);
        }
    }
    // Runs for gains and for spending, and passes the count that was asked for, even if the sum
    // was cut off at a limit.
    engine::Call(listeners.gemsChanged, count);
}

std::string PlayerData::GetFilePath() { return engine::App::Get().settings.dataFolder + "/playerdata.txt"; }

// Writes the record as it stands in memory. Model::Save first brings the play time, the quests and
// the room up to date, so a direct call can leave their latest changes out.
bool PlayerData::Write() const {
    // Model::ReadSave checks the file for damage and may turn to an earlier copy, so these options
    // and that method have to fit together.
    return engine::ReplaceFile(GetFilePath(), engine::ToJson(*this), engine::Before::Stays,
                               engine::Sum::Kept);
}

void PiggyBankData::Fields(engine::Fields<PiggyBankData>& f) {
    using T = PiggyBankData;
    f("removed", &T::removed);
    f("enterPeriod", &T::enterPeriod);
    f("smashLvl5Flag", &T::smashLvl5Flag);
    f("level", &T::level);
    f("gemCount", &T::gemCount);
    f("missingCount", &T::missingCount);
    // The text is the key in the save, so its spelling has to stay even if the member is renamed.
    f("nextLevelAvailaibleTime", &T::nextLevelAvailaibleTime);
    f("periodExpireTime", &T::periodExpireTime);
    f("periodAvailableTime", &T::periodAvailableTime);
}

// The flags are saved along with the counters; otherwise a milestone already passed would be
// reported again in the next run.
void TempData::Fields(engine::Fields<TempData>& f) {
    using T = TempData;
    f("lastTimeKWButonShowAd", &T::lastTimeKWButonShowAd);
    f("rewardedVideoCount", &T::rewardedVideoCount);
    f("extra3MovesRewardCount", &T::extra3MovesRewardCount);
    f("winLevelCount", &T::winLevelCount);
    f("loseLevelCount", &T::loseLevelCount);
    f("push_level_gequal44_event", &T::push_level_gequal44_event);
    f("push_40_times_gameover", &T::push_40_times_gameover);
    f("earnedGemCount", &T::earnedGemCount);
    f("push_earnedGemCount_event", &T::push_earnedGemCount_event);
    f("push_freeGems7th_event", &T::push_freeGems7th_event);
    f("spentIAP", &T::spentIAP);
    f("push_spentIAP_event", &T::push_spentIAP_event);
}

void QuestData::Fields(engine::Fields<QuestData>& f) {
    using T = QuestData;
    f("currentDateTime", &T::currentDateTime);
    f("unboxProgress1", &T::unboxProgress1);
    f("unboxProgress2", &T::unboxProgress2);
    f("unboxProgress3", &T::unboxProgress3);
    // Entry i of data and entry i of types describe one quest. Model fills allQuest from them
    // after loading and rebuilds both from it before saving, which is why allQuest itself isn't
    // listed. A quest that can't be read is dropped from the group and pool indices too, to keep
    // the positions in step.
    f("data", &T::data);
    f("types", &T::types);
    f("groupIndices", &T::groupIndices);
    f("poolIndices", &T::poolIndices);
}

void PlayerCollectorData::Fields(engine::Fields<PlayerCollectorData>& f) {
    using T = PlayerCollectorData;
    f("colorType", &T::colorType);
    f("itemType", &T::itemType);
    f("itemCount", &T::itemCount);
    f("itemCountTmp", &T::itemCountTmp);
    f("claimedItemCount", &T::claimedItemCount);
    // Starts at -1, which is no valid index, until a pack is claimed.
    f("claimedPackIndex", &T::claimedPackIndex);
    f("claimedPacks", &T::claimedPacks);
    f("sliderCanMove", &T::sliderCanMove);
    f("collectorExpiredTime", &T::collectorExpiredTime);
    f("isIntroduce", &T::isIntroduce);
}

// The order and the spelling are those of the save.
void PlayerData::Fields(engine::Fields<PlayerData>& f) {
    using T = PlayerData;
    f("localFirstActiveTime", &T::localFirstActiveTime);
    f("localLastActiveTime", &T::localLastActiveTime);
    f("enterGameTimeCount", &T::enterGameTimeCount);
    f("cointCount", &T::cointCount);
    f("gemCount", &T::gemCount);
    f("freeGemAdCounter", &T::freeGemAdCounter);
    f("nextFreeGemAdTime", &T::nextFreeGemAdTime);
    f("purchasedStartPack", &T::purchasedStartPack);
    f("starterPackExpiredTime", &T::starterPackExpiredTime);
    f("weeklyPackPurchaseNo", &T::weeklyPackPurchaseNo);
    f("monthlyPackPurchaseNo", &T::monthlyPackPurchaseNo);
    f("halloweenPackPurchaseNo", &T::halloweenPackPurchaseNo);
    f("christmasPackPurchaseTime", &T::christmasPackPurchaseTime);
    f("lastReceiveDailyBonusTime", &T::lastReceiveDailyBonusTime);
    f("currentDailyBonusDay", &T::currentDailyBonusDay);
    f("nextFreeSpinAdsTime", &T::nextFreeSpinAdsTime);
    f("subSeniorMemberTime", &T::subSeniorMemberTime);
    f("isSeniorMember", &T::isSeniorMember);
    f("nextFreeSeniorGiftTime", &T::nextFreeSeniorGiftTime);
    f("nextDiscountOutOfMoveTime", &T::nextDiscountOutOfMoveTime);
    f("boughtMoves", &T::boughtMoves);
    f("lastSpinTime", &T::lastSpinTime);
    f("freeSpinCount", &T::freeSpinCount);
    f("countgameover", &T::countgameover);
    f("giam_movecount", &T::giam_movecount);
    f("PlaySlotsNumber", &T::PlaySlotsNumber);
    f("WinStreakCount", &T::WinStreakCount);
    f("WinStreakAnim", &T::WinStreakAnim);
    f("WinStreakPopupShowed", &T::WinStreakPopupShowed);
    f("alreadyNoAds", &T::alreadyNoAds);
    f("noAds", &T::noAds);
    f("appRated", &T::appRated);
    f("fbLiked", &T::fbLiked);
    f("ytSub", &T::ytSub);
    f("removeAds1dCount", &T::removeAds1dCount);
    f("removeAds1dExpiredTime", &T::removeAds1dExpiredTime);
    f("startSessionTime", &T::startSessionTime);
    f("sessionDurationPlay", &T::sessionDurationPlay);
    f("durationPlay", &T::durationPlay);
    // From here on most members are records with fields of their own, nested under these keys.
    f("stamina", &T::stamina);
    f("piggyBankData", &T::piggyBankData);
    f("match3Data", &T::match3Data);
    f("brightnestData", &T::brightnestData);
    f("questData", &T::questData);
    f("tempData", &T::tempData);
    f("match3Duvi", &T::match3Duvi);
    f("collector", &T::collector);
    // A new player gets the device's language here.
    f("currentLanguage", &T::currentLanguage);
}

} // namespace game
