/*
 * Checks what a player owns and how it outlasts a restart: starting values, saving, recovery from
 * damaged files, room progress, quests, and lives and boosters that depend on time. Tests reach
 * the data through PlayerData::Current(), write it with Model::Save() and call Restart() so that
 * the next access has to load it again. Where a test supplies its own save, the file is put in
 * place before the player is first asked for, since that access loads it. Pass() moves the clock
 * against which lives and boosters are reckoned.
 */
#include <csignal>
#include <sys/wait.h>
#include <unistd.h>

#include "core/player/model.h"
#include "core/player/player_listeners.h"
#include "core/run_fixture.h"
#include "engine/files.h"
#include "engine/json.h"

using namespace game;
using testing::ElementsAre;
using testing::SizeIs;

namespace {

// Asks for the current player at each call, so tests that restart get the newly loaded one and not
// a reference from before.
PlayerData& Player() { return PlayerData::Current(); }

struct PlayerTest : RunTest {
    // Reads the file as it is on disk. The result is dereferenced unchecked, so a save must have
    // been written before.
    std::string Saved() { return *engine::ReadText(PlayerData::GetFilePath()); }
};

TEST_F(PlayerTest, BeginsWithSomethingToSpend) {
    // Has to be set before the first Player(), as a new player takes the language from the device:
    // ChineseTraditional becomes CHINESE.
    engine::Device::Get().language = engine::Language::ChineseTraditional;
    PlayerData& player = Player();
    EXPECT_EQ(player.cointCount, 350);
    EXPECT_EQ(player.gemCount, 0);
    EXPECT_EQ(player.stamina.count, 5);
    EXPECT_EQ(player.match3Data.level, 1);
    EXPECT_THAT(player.match3Data.ingameBooster, ElementsAre(2, 2, 2, 2, 2));
    EXPECT_THAT(player.match3Data.headStartBoosterCounts, ElementsAre(2, 2, 2));
    EXPECT_EQ(player.match3Data.jewelPackId, "jp");
    ASSERT_TRUE(player.brightnestData.GetCurrentUnlockedRoomData());
    EXPECT_EQ(player.brightnestData.currentRoomId, 1);
    EXPECT_EQ(player.currentLanguage, LanguageType::CHINESE);
}

TEST_F(PlayerTest, ComesBackAsSaved) {
    Player().AddCoin(1000);
    Player().match3Duvi.passedStages = 4;
    // The stages are not part of the save: the text below holds passedStages alone, and after the
    // restart the list is empty although it had two entries.
    Player().match3Duvi.stages.resize(2);
    Player().collector.itemType = ZVMatch3::ChipType::Bomb;
    // These flags and the hammers have no check of their own after the restart. The comparison of
    // both saved texts at the end covers them.
    Player().match3Data.showTutorialStartBooster[1] = true;
    Player().match3Data.showTutorialIngameBooster[1] = true;
    Player().match3Data.AddIngameBooster(Match3::BoosterType::Hammer, 7);
    Model::Instance().Save();
    std::string saved = Saved();
    // Position 0 means that the file begins with exactly this text, so the order of the fields is
    // checked along with the date.
    EXPECT_EQ(saved.find(R"({"localFirstActiveTime":"2026-12-22 12:00:00","localLastActiveTime":)"), 0u);
    EXPECT_NE(saved.find(R"("match3Duvi":{"passedStages":4},)"), saved.npos);
    // An infinityTime of -1 stands for no unlimited lives; it is written out like any other value.
    EXPECT_NE(saved.find(
                  R"("stamina":{"count":5,"lastTimeAdded":"","lastTimeInfinityAdded":"","infinityTime":-1})"),
              saved.npos);

    Restart();
    EXPECT_EQ(Player().cointCount, 1350);
    EXPECT_EQ(Player().match3Duvi.passedStages, 4);
    EXPECT_THAT(Player().match3Duvi.stages, SizeIs(0));
    EXPECT_EQ(Player().collector.itemType, ZVMatch3::ChipType::Bomb);
    Model::Instance().Save();
    // Saving what was just loaded must give the same text, so a field that is lost or altered on
    // the way shows up here.
    EXPECT_EQ(Saved(), saved);
}

// A save of somebody who has played for long: nothing in it is as at the beginning. It stays as it is,
// whatever comes to be saved later.
constexpr auto LongPlayed =
    R"({"localFirstActiveTime":"2026-01-01 12:00:00","localLastActiveTime":"2026-12-22 12:00:00",)"
    R"("enterGameTimeCount":1,"cointCount":2,"gemCount":3,"freeGemAdCounter":4,"nextFreeGemAdTime":"a",)"
    R"("purchasedStartPack":true,"starterPackExpiredTime":"b","weeklyPackPurchaseNo":5,)"
    R"("monthlyPackPurchaseNo":6,"halloweenPackPurchaseNo":7,"christmasPackPurchaseTime":"c",)"
    R"("lastReceiveDailyBonusTime":"d","currentDailyBonusDay":8,"nextFreeSpinAdsTime":"e",)"
    R"("subSeniorMemberTime":"f","isSeniorMember":true,"nextFreeSeniorGiftTime":"g",)"
    R"("nextDiscountOutOfMoveTime":"h","boughtMoves":9,"lastSpinTime":"i","freeSpinCount":10,)"
    R"("countgameover":11,"giam_movecount":12,"PlaySlotsNumber":13,"WinStreakCount":14,"WinStreakAnim":true,)"
    R"("WinStreakPopupShowed":true,"alreadyNoAds":true,"noAds":true,"appRated":true,"fbLiked":true,)"
    R"("ytSub":true,"removeAds1dCount":15,"removeAds1dExpiredTime":"j","startSessionTime":"k",)"
    R"("sessionDurationPlay":1.5,"durationPlay":2.5,)"
    R"("stamina":{"count":3,"lastTimeAdded":"l","lastTimeInfinityAdded":"m","infinityTime":16},)"
    R"("piggyBankData":{"removed":true,"enterPeriod":true,"smashLvl5Flag":true,"level":5,"gemCount":17,)"
    R"("missingCount":18,"nextLevelAvailaibleTime":"n","periodExpireTime":"o","periodAvailableTime":"p"},)"
    R"("match3Data":{"level":19,"turnPlay":20,"ingameBooster":[1,2,3,4,5],"headStartBoosterCounts":[6,7,8],)"
    R"("headStartBoosterInfinities":[{"lastTimeInfinityAdded":"q","infinityTime":21}],)"
    R"("showTutorialStartBooster":[true,false,true],"showTutorialIngameBooster":[true,true,false,true,true],)"
    R"("jewelPackId":"r","unlockedJewelPackIds":["jp","r"]},)"
    R"("brightnestData":{"currentRoomId":2,"unlockedRoomData":[{"roomId":2,"enterTimeCount":22,)"
    R"("boughtItemData":[{"id":"s","variantIndex":1,"variantUnlockedBits":3}],"heardStartDialogs":true}]},)"
    R"("questData":{"currentDateTime":"t","unboxProgress1":true,"unboxProgress2":true,"unboxProgress3":true,)"
    R"("data":["u"],"types":["v"],"groupIndices":[1],"poolIndices":[2]},)"
    R"("tempData":{"lastTimeKWButonShowAd":23,"rewardedVideoCount":24,"extra3MovesRewardCount":25,)"
    R"("winLevelCount":26,"loseLevelCount":27,"push_level_gequal44_event":true,"push_40_times_gameover":true,)"
    R"("earnedGemCount":28,"push_earnedGemCount_event":true,"push_freeGems7th_event":true,"spentIAP":3.5,)"
    R"("push_spentIAP_event":true},"match3Duvi":{"passedStages":29},)"
    R"("collector":{"colorType":1,"itemType":2,"itemCount":30,"itemCountTmp":31,"claimedItemCount":32,)"
    R"("claimedPackIndex":33,"claimedPacks":[34],"sliderCanMove":true,"collectorExpiredTime":"w",)"
    R"("isIntroduce":true},"currentLanguage":2})";

TEST_F(PlayerTest, ASavedPlayerLosesNothing) {
    // Written before the first Player(), which therefore loads this save and doesn't begin a new
    // player.
    engine::ReplaceFile(PlayerData::GetFilePath(), LongPlayed);
    Player();
    Model::Instance().Save();
    PlayerData player;
    ASSERT_TRUE(engine::FromJson(Saved(), player));
    // Had the save lost a value, say gemCount 0 in place of 3, this text would hold the 0, while
    // reading the first save over it brings back the 3 and the two texts differ. Fields the first
    // save doesn't know keep their values and disturb nothing.
    const std::string kept = engine::ToJson(player, engine::JsonStyle::Pretty);
    // The first save, read over what is kept, changes nothing.
    engine::ReadJson(LongPlayed, &player, engine::TypeOf<PlayerData>, "the save");
    EXPECT_EQ(kept, engine::ToJson(player, engine::JsonStyle::Pretty));
    // Many times in that save are single letters and no dates. Carrying them through a load and a
    // save must not log an error either.
    EXPECT_EQ(log.errors, 0) << log.text;
}

TEST_F(PlayerTest, ALaterLoadKeepsWhatWasWonSinceTheSave) {
    Model::Instance().Save(); // nothing is loaded: nothing is written
    EXPECT_FALSE(engine::FileExists(PlayerData::GetFilePath()));
    Player();
    Model::Instance().Save();
    Player().AddCoin(50);
    // The file still holds 350 coins. Were Load() to read it again over a player already in
    // memory, the 50 won since would be gone.
    Model::Instance().Load();
    EXPECT_EQ(Player().cointCount, 400);
}

// What a crash, a full disk or a hand may leave in place of the save.
TEST_F(PlayerTest, ADamagedSaveNeverMakesANewPlayer) {
    // The first save holds 350 + 50 = 400 coins, the second 450. When the second is damaged the
    // first has to come back, so 400 is expected below, neither 450 nor the 350 of a new player.
    Player().AddCoin(50);
    Model::Instance().Save();
    Player().AddCoin(50);
    Model::Instance().Save();
    std::string good = Saved(), misspelt = good;
    // The m becomes an l, which leaves well-formed JSON with an unknown name. Parsing alone would
    // accept it and leave match3Data as at the beginning.
    misspelt[misspelt.find("match3Data")] ^= 1; // one changed bit, and the levels would be lost
    // In turn: an empty file, the changed bit, a text cut in half, well-formed JSON that is no
    // object, and a file full of zero bytes.
    for (const std::string& damaged : {std::string(), misspelt, good.substr(0, good.size() / 2),
                                       std::string("[]"), std::string(200, '\0')}) {
        engine::ReplaceFile(PlayerData::GetFilePath(), damaged);
        Restart();
        EXPECT_EQ(Player().cointCount, 400) << damaged;
        EXPECT_FALSE(
            engine::FileExists(PlayerData::GetFilePath())); // or a save would keep it as the good copy
        // Two saves set up the next round like the first one: a current file with an earlier good
        // copy behind it, now both with 400 coins.
        Model::Instance().Save();
        Model::Instance().Save();
    }
    // Without the .sum file the save has to be judged by its content alone, and a single brace is
    // no complete JSON.
    engine::DeleteFile(PlayerData::GetFilePath() + ".sum");
    engine::ReplaceFile(PlayerData::GetFilePath(), "{");
    Restart();
    EXPECT_EQ(Player().cointCount, 400);
    EXPECT_FALSE(engine::FileExists(PlayerData::GetFilePath()));
    // Nothing was saved since the recovery, so the good copy must still be there for a second
    // start. Loading it may not use it up.
    Restart();
    EXPECT_EQ(Player().cointCount, 400);
}

// A process that does nothing but save is killed again and again.
TEST_F(PlayerTest, AKillAtAnyMomentOfASaveNeverMakesANewPlayer) {
    // The child raises this count before each save, so the number found after a restart tells how
    // far its saves got.
    Player().countgameover = 1;
    Model::Instance().Save();
    // On a busy machine it takes longer until a save gets through.
    for (int round = 0; round < 25 || (round < 200 && Player().countgameover == 1); round++) {
        int before = Player().countgameover;
        // The child works on its own copy of the memory. Its counts reach this process through the
        // files alone, which is why the parent restarts before it looks.
        pid_t child = fork();
        if (child == 0)
            for (;;) {
                Player().countgameover++;
                Model::Instance().Save();
            }
        // The wait grows by 977 microseconds a round, from 2 ms to about 25 ms in the 25th, so
        // that the kill hits different moments of a save.
        usleep(useconds_t(2000 + round * 977));
        kill(child, SIGKILL);
        // Waits until the child is really gone, or it could still be writing while the parent
        // loads.
        waitpid(child, nullptr, 0);
        Restart();
        // Equal is fine, as the child may have been killed before its first save was complete. A
        // smaller number would mean that something already saved was lost.
        ASSERT_GE(Player().countgameover, before);
    }
    // Without a single completed save of a child the rounds above would have proved nothing.
    EXPECT_GT(Player().countgameover, 1);
}

TEST_F(PlayerTest, ClearedDataStaysAway) {
    Player().AddCoin(50);
    Model::Instance().Save();
    // The second save makes sure that an earlier good copy exists too. ClearData() has to remove
    // both, or the restart would recover 400 coins.
    Model::Instance().Save();
    Model::Instance().ClearData();
    Restart();
    EXPECT_EQ(Player().cointCount, 350);
    EXPECT_FALSE(engine::FileExists(PlayerData::GetFilePath())); // or a save would keep it as the good copy
}

TEST_F(PlayerTest, ShortBoosterListsAreReplaced) {
    // There are five boosters for use in a level, so a list of three is replaced as a whole and
    // not filled up: the sevens are gone. Three is the right length for the start boosters, and
    // their nines stay. The unknown name does no harm.
    engine::ReplaceFile(
        PlayerData::GetFilePath(),
        R"({"match3Data":{"ingameBooster":[7,7,7],"headStartBoosterCounts":[9,9,9]},"unknown":1})");
    EXPECT_THAT(Player().match3Data.ingameBooster, ElementsAre(2, 2, 2, 2, 2));
    EXPECT_THAT(Player().match3Data.headStartBoosterCounts, ElementsAre(9, 9, 9));
    // The save has no such date, so loading sets it to the present time.
    EXPECT_EQ(Player().localFirstActiveTime, "2026-12-22 12:00:00");
}

TEST_F(PlayerTest, TellsOfGems) {
    std::vector<int> changes;
    int milestones = 0;
    PlayerListeners::Instance().gemsChanged = [&](int change) { changes.push_back(change); };
    PlayerListeners::Instance().earned800Gems = [&] { milestones++; };
    Player().AddGem(3);
    Player().AddGem(-5);
    // Taking 5 from 3 stops at zero, yet the listener is told of the full -5. Spending doesn't
    // lower what counts as earned, which stays at 3.
    EXPECT_EQ(Player().gemCount, 0);
    EXPECT_EQ(Player().tempData.earnedGemCount, 3);
    // Earned gems reach 3 + 797 = 800 here and the milestone is told. The next gem makes 801 and
    // must not tell it again.
    Player().AddGem(797);
    Player().AddGem(1);
    EXPECT_EQ(milestones, 1);
    // 798 gems plus the largest int would overflow, so the count stops at that largest value.
    Player().AddGem(std::numeric_limits<int>::max());
    EXPECT_EQ(Player().gemCount, std::numeric_limits<int>::max());
    EXPECT_THAT(changes, ElementsAre(3, -5, 797, 1, std::numeric_limits<int>::max()));
}

TEST_F(PlayerTest, CopiesRoomProgressBothWays) {
    // Makes new, locked items at each call, as if the table were read afresh. Whatever they show
    // afterwards must have come from the player's data.
    auto items = [] {
        std::vector<std::shared_ptr<DesignItemData>> made;
        for (const char* id : {"sofa", "lamp"})
            made.push_back(std::make_shared<DesignItemData>()), made.back()->id = id;
        return made;
    };
    Model& model = Model::Instance();
    // No items have been handed to the model yet, so there is nothing to copy and the answer is
    // false.
    EXPECT_FALSE(model.UpdatePlayerBrightnestData());
    auto room = items();
    // Fills the items from the player's progress. The model shares them from here on, so the
    // changes made to room[1] below reach the next save.
    model.UpdateCurrentRoomItemData(room);
    room[1]->Unlock();
    room[1]->variantIndex = 2;
    room[1]->UnlockVariant(2);

    // The items in the model still belong to room 1. Save() has to store them under that room
    // although the player is in room 2 by now.
    Player().brightnestData.SetUnlockRoom(2);
    model.playRoomData.id = 2; // off to another room
    model.Save();
    EXPECT_EQ(Player().brightnestData.currentRoomId, 2);

    Player().brightnestData.currentRoomId = 1;
    room = items();
    model.UpdateCurrentRoomItemData(room);
    EXPECT_FALSE(room[0]->unlocked);
    EXPECT_TRUE(room[1]->unlocked);
    EXPECT_EQ(room[1]->variantIndex, 2);
    EXPECT_TRUE(room[1]->IsVariantUnlocked(2));

    // A table that lacks it for a while takes nothing from the player.
    model.UpdateCurrentRoomItemData({});
    // Done twice, since the first update could leave a state in which the second one drops the
    // lamp.
    EXPECT_TRUE(model.UpdatePlayerBrightnestData());
    EXPECT_TRUE(model.UpdatePlayerBrightnestData());
    room = items();
    model.UpdateCurrentRoomItemData(room);
    EXPECT_TRUE(room[1]->unlocked);
    EXPECT_TRUE(model.UpdatePlayerBrightnestData());
    // One entry: the repeated updates added no second lamp, and the sofa, which was not bought,
    // has none.
    EXPECT_EQ(Player().brightnestData.GetUnlockedRoomData(1)->boughtItemData.size(), 1);
}

TEST(DesignItemTest, LooksWithoutAPriceAreOwned) {
    DesignItemData item{.variantCount = 4};
    item.variantCosts = {{CurrencyType::Coin, 1}, {CurrencyType::Gem, 0}, {CurrencyType::Star, 3}};
    item.OwnFreeVariants(); // nothing is sold for stars
    // Look 0 costs a coin and stays locked. Look 1 costs 0 gems, look 2 is priced in stars and
    // look 3 has no price entry, so bits 1 to 3 are set.
    EXPECT_EQ(item.variantUnlockedBits, 0b1110);
    EXPECT_EQ(item.FirstOwnedVariant(), 1);
    EXPECT_FALSE(item.IsAllVariantUnlocked());
    item.UnlockVariant(0);
    EXPECT_TRUE(item.IsAllVariantUnlocked());
}

} // namespace

namespace game {

// A quest with nothing but the two texts that KnownQuests needs to build it and to write it back.
class Quest {
public:
    std::string type, data;
};

} // namespace game

namespace {

// Turns saved texts into quests and back. A null from Read() means that the quest no longer
// exists, and its entry is then dropped from the lists.
struct KnownQuests : QuestTexts {
    std::shared_ptr<Quest> Read(const Text& text) override {
        if (text.type == "forgotten") return nullptr;
        return std::make_shared<Quest>(Quest{text.type, text.data});
    }
    Text Write(const Quest& quest) override { return {quest.type, quest.data}; }
};

TEST_F(PlayerTest, AForgottenQuestLeavesAllLists) {
    // The lists belong together by position. The second and fourth entries go, which leaves groups
    // 1 and 3 and pools 4 and 6. The pool list is one shorter than the others, so removing the
    // fourth entry must cope with its absence there.
    engine::ReplaceFile(PlayerData::GetFilePath(), R"({"questData":{"data":["a","b","c","d"],)"
                                                   R"("types":["win","forgotten","decor","forgotten"],)"
                                                   R"("groupIndices":[1,2,3,4],"poolIndices":[4,5,6]}})");
    // Has to be known before the first Player(), so that loading can already turn the texts into
    // quests.
    PlayerListeners::Instance().quests = std::make_shared<KnownQuests>();
    QuestData& quests = Player().questData;
    ASSERT_THAT(quests.allQuest, SizeIs(2));
    // Changes the quest, not the text. Save() has to write it back into data.
    quests.allQuest[1]->data = "changed";
    Model::Instance().Save();
    EXPECT_THAT(quests.data, ElementsAre("a", "changed"));
    EXPECT_THAT(quests.types, ElementsAre("win", "decor"));
    EXPECT_THAT(quests.groupIndices, ElementsAre(1, 3));
    EXPECT_THAT(quests.poolIndices, ElementsAre(4, 6));

    Restart(); // without those who know the quests their texts stay
    Model::Instance().Load();
    Model::Instance().Save();
    EXPECT_THAT(Player().questData.data, ElementsAre("a", "changed"));
}

TEST_F(PlayerTest, QuestsOutliveASaveBeforeAnybodyKnowsThem) {
    // Two data texts but one type: the second quest must survive the missing type as well.
    engine::ReplaceFile(PlayerData::GetFilePath(), R"({"questData":{"data":["a","b"],"types":["win"]}})");
    Model::Instance().Load();
    Model::Instance().Save();
    // The quests become known after the load. The next save has to read them from the kept texts
    // first; writing an unfilled allQuest over those texts would lose both.
    PlayerListeners::Instance().quests = std::make_shared<KnownQuests>();
    Model::Instance().Save();
    EXPECT_THAT(Player().questData.data, ElementsAre("a", "b"));
    EXPECT_THAT(Player().questData.allQuest, SizeIs(2));
}

TEST_F(PlayerTest, LivesComeBackWithTime) {
    Stamina& lives = Player().stamina;
    Player().AddStamina(-3);
    EXPECT_EQ(lives.GetRemainingTime(), 1800);
    // A life takes 1800 seconds. 4000 seconds bring two of them, 2 + 2 = 4, and the 400 left over
    // count towards the next: 1800 - 400 = 1400.
    Pass(4000);
    EXPECT_EQ(lives.GetRemainingTime(), 1400);
    EXPECT_EQ(lives.count, 4);

    Pass(-86400); // a clock that was set back takes none
    EXPECT_EQ(lives.GetRemainingTime(), 1800);
    EXPECT_EQ(lives.count, 4);
    // The wait began anew when the clock went back, so a full 1800 seconds bring the fifth life.
    // With all lives there, nothing is left to wait for.
    Pass(1800);
    EXPECT_EQ(lives.GetRemainingTime(), 0);
    EXPECT_EQ(lives.count, 5);

    Player().AddStamina(1000000);
    EXPECT_EQ(lives.count, 5);
    PlayerData::MaxStaminaCount() = 6;
    EXPECT_FALSE(lives.IsFull());
}

TEST_F(PlayerTest, OnlyTheFirstLifeSpentStartsTheClock) {
    Player().AddStamina(-1);
    Pass(600);
    // The wait has run for 600 seconds since the first life was spent. Spending three more must
    // not restart it, so 1200 remain.
    Player().AddStamina(-3);
    EXPECT_EQ(Player().stamina.GetRemainingTime(), 1200);
    Player().AddStamina(1);
    EXPECT_EQ(Player().stamina.count, 2);
    // Gives the life that is due, 2 + 1 = 3, and begins the next full wait, as the lives are not
    // complete yet.
    Player().stamina.OnRemainingTimeZero();
    EXPECT_EQ(Player().stamina.GetRemainingTime(), 1800);
    EXPECT_EQ(Player().stamina.count, 3);
}

TEST_F(PlayerTest, UnlimitedLivesRunOut) {
    Stamina& lives = Player().stamina;
    lives.AddInfinity(600);
    Pass(100);
    // Added to what is left and not started anew: 600 - 100 + 300 = 800.
    lives.AddInfinity(300);
    EXPECT_EQ(lives.GetInfinityRemainingTime(), 800);
    // While lives are unlimited an ordinary loss is ignored. The second argument below enforces
    // it, and even with a count of 0 a level can be played.
    lives.Add(-2);
    EXPECT_EQ(lives.count, 5);
    lives.Add(-5, true);
    EXPECT_EQ(lives.count, 0);
    EXPECT_TRUE(lives.Available());

    Pass(-86400); // a clock that was set back doesn't make them endless
    // The remaining time is limited to the whole span, 600 + 300 = 900, instead of growing by the
    // day.
    EXPECT_EQ(lives.GetInfinityRemainingTime(), 900);
    Pass(901);
    EXPECT_EQ(lives.GetInfinityRemainingTime(), 0);
    EXPECT_EQ(lives.infinityTime, -1);
    EXPECT_FALSE(lives.Available());
    Pass(1800);
    EXPECT_TRUE(lives.Available());
}

TEST_F(PlayerTest, AMemberKeepsTheSixthLife) {
    // Six lives are one more than the usual five. Loading must not cut the count for a member, nor
    // start a wait.
    Player().isSeniorMember = true;
    Player().subSeniorMemberTime = "2026-12-20 12:00:00";
    Player().stamina.count = 6;
    Model::Instance().Save();
    Restart();
    EXPECT_EQ(Player().stamina.GetRemainingTime(), 0);
    EXPECT_EQ(Player().stamina.count, 6);
}

TEST_F(PlayerTest, StartBoostersCanBeUnlimitedToo) {
    using ZVMatch3::BoosterType;
    auto& boosters = Player().match3Data;
    // Asked before any was added, so a missing entry has to count as no time left.
    EXPECT_EQ(boosters.GetInfinityRemainingTime(BoosterType::SeekingMissle), 0);
    boosters.AddHeadStartBoosterInfinity(BoosterType::DiscoBooster, 60);
    Pass(20);
    EXPECT_EQ(boosters.GetInfinityRemainingTime(BoosterType::DiscoBooster), 40);
    EXPECT_EQ(boosters.GetInfinityRemainingTime(BoosterType::BombBooster), 0);
    // Two minus three stops at zero, and the other two counts are untouched.
    boosters.AddHeadStartBooster(Match3::HeadStartBoosterType::BombBooster, -3);
    EXPECT_THAT(boosters.headStartBoosterCounts, ElementsAre(0, 2, 2));
}

} // namespace
