/*
 * Uses boosters on small boards and checks what they hit, whether they are spent and when a press
 * is taken back. Some tests go through LeftAfterUse, which makes a single booster and aims it at a
 * cell; others build the level's HUD with AddHud and press its buttons. Both first set the
 * player's stock to one of each, so a count of 0 afterwards means spent and 1 means kept. Boards
 * are played first wherever pieces matter, and Settle lets a turn run out before its result is
 * read.
 */
#include "classic/blockers/block_interface.h"
#include "classic/boosters/booster.h"
#include "classic/boosters/button_active_gameobject.h"
#include "classic/classic_board.h"
#include "classic/hud/level_hud.h"
#include "classic/input/control_assistant.h"
#include "classic/play/goal_counters.h"
#include "core/player/player_data.h"
#include "engine/input/input.h"
#include "events/quests/global_event_observer.h"
#include "flow/lessons/tutorial_manager.h"
#include "rewards/give_rewards.h"

using namespace classic;
using Match3::BoosterType;

namespace {

struct BoostersTest : ClassicBoardTest {
    // Returns what is left of a stock of one. The stock is filled again on each call, so a test
    // may call this several times on one board without the calls adding up.
    int LeftAfterUse(BoosterType type, int x, int y) {
        engine::Builder panel(app->scenes.Active().root->NewChild("boosters"));
        panel.Add<ControlAssistant>();
        engine::Ref<Booster> booster;
        if (type == BoosterType::Hammer)
            booster = panel.Add<BoosterMagicHammer>();
        else if (type == BoosterType::CandyPack)
            booster = panel.Add<BoosterCandyPack>();
        else
            booster = panel.Add<BoosterRocket>();
        // Both bombs share BoosterRocket and differ only in this type, so it has to be set before
        // the booster is used.
        booster->boosterType = type;
        game::PlayerData::Current().match3Data.ingameBooster.assign(5, 1);
        booster->SetForceTarget(x, y);
        booster->UseBooster(false);
        Settle();
        return booster->Count();
    }
    engine::Ref<Match3GameUI> AddHud() {
        auto& player = game::PlayerData::Current().match3Data;
        player.level = 99;
        player.ingameBooster.assign(5, 1);
        // Control and HUD are put together under the nursery's object and reach the scene's root
        // in one go; only then is main() asked for the finished HUD.
        engine::Nursery nursery;
        engine::Builder scene(nursery.Object());
        scene.Child("control").Add<ControlAssistant>();
        BuildLevelHud(scene, scene.Child("camera").Add<engine::Camera>());
        nursery.MoveAll(*app->scenes.Active().root);
        return Match3GameUI::main();
    }
};

TEST_F(BoostersTest, EachHitsWhatItPromises) {
    int quests = 0;
    // All are aimed at (2, 2). The second cell is one that must be emptied as well: the end of the
    // row, the end of the column, or the corner two cells away in both directions.
    for (auto [type, x, y] : {std::tuple(BoosterType::Hammer, 2, 2), // the furthest that it reaches
                              {BoosterType::HBomb, 4, 2},
                              {BoosterType::VBomb, 2, 4},
                              {BoosterType::CandyPack, 4, 4}}) {
        SCOPED_TRACE(testing::Message() << "booster " << int(type));
        Restart();
        Play({.rows = {"RRGRB", "GBRGB", "BRGBR", "RGBRG", "GBRGB"}});
        // The handler is added anew in each round. The total of 3 holds only if Restart drops the
        // earlier ones; otherwise the first three rounds would add 1, 2 and 3.
        game::GlobalEventObserver::Instance().UseIngameBoosterEvent += [&] { quests++; };
        // Taken before the hit, because other pieces fall into these cells afterwards and PieceAt
        // would return those.
        const KeptChip target = PieceAt(2, 2), furthest = PieceAt(x, y);
        EXPECT_EQ(LeftAfterUse(type, 2, 2), 0);
        EXPECT_FALSE(target || furthest);
        EXPECT_FALSE(game->isMagicHammerUsing) << "slimes and pastry bags would feel no hit";
    }
    EXPECT_EQ(quests, 3) << "candy packs don't count";
}

// In level 30 they come in one right behind the other.
TEST_F(BoostersTest, WhatIsToBeBroughtDownStaysAndSoDoesTheOneAboveIt) {
    // The hammer isn't among them: it isn't even spent on such a piece, as the next test shows.
    for (BoosterType type : {BoosterType::HBomb, BoosterType::VBomb, BoosterType::CandyPack})
        for (bool isJailed : {false, true}) {
            SCOPED_TRACE(testing::Message() << "booster " << int(type) << (isJailed ? ", in a jail" : ""));
            Restart();
            TestLevel level{.rows = {"RGBRG", "GBRGB", "BRGBR", "RGBRG", "GBRGB"}};
            // Without a colon in front, this text replaces the row's letter instead of adding to
            // it. R is what BoardText also writes for any piece, so it doesn't mean red here.
            if (isJailed) level.cells = {{{2, 2}, "R:O1"}};
            Play(level);
            // The column booster and the candy pack reach both cells, the row booster only the
            // lower one.
            KeptChip lower = board->AddPowerup(2, 2, Powerup::BringDownObject),
                     upper = board->AddPowerup(2, 3, Powerup::BringDownObject);
            Settle();
            EXPECT_EQ(LeftAfterUse(type, 2, 2), 0);
            // To be alive isn't enough: a piece that is brought down leaves its cell first and
            // goes a little later.
            EXPECT_TRUE(lower && lower.Get()->Cell());
            EXPECT_TRUE(upper && upper.Get()->Cell());
        }
}

TEST_F(BoostersTest, AHammerIsSpentOnlyOnWhatItCanBreak) {
    Play({.rows = {"RRGRB", "GBRGB", "BRGBR", "RGBRG", "GBRGB"},
          .cells = {{{2, 2}, "O11.3.H1"}, {{4, 2}, "O12"}},
          .goals = "O11:1,N1:99"});
    EXPECT_EQ(LeftAfterUse(BoosterType::Hammer, 4, 2), 1); // a pocket
    for (Powerup kind : {Powerup::BringDownObject, Powerup::CandyChip}) {
        board->AddPowerup(0, 0, kind);
        Settle();
        EXPECT_EQ(LeftAfterUse(BoosterType::Hammer, 0, 0), 1);
    }
    EXPECT_EQ(LeftAfterUse(BoosterType::Hammer, 2, 2), 0); // a drink
    EXPECT_FALSE(board->GetBlock(2, 2));
    // The level asks for one drink, so the hammer's hit has to count towards the goal as well as
    // clear the cell.
    EXPECT_EQ(game->goals->Remaining(CollectBlockType::CarbonatedDrink), 0);
}

TEST_F(BoostersTest, AHammerEmptiesAJarAndStopsSlimesAndPastryBagsForGood) {
    Play({.rows = {"RRGRB", "GBRGB", "BRGBR", "RGBRG", "GBRGB"},
          .cells = {{{0, 0}, "O3.2"}, {{2, 2}, "O9"}, {{4, 0}, "O6.9.1"}},
          .isFed = false});
    EXPECT_EQ(LeftAfterUse(BoosterType::Hammer, 0, 0), 0);
    // The rows hold no O and nothing new is fed, so pieces with id 1 can come only from the jar.
    // Jars count colors from 1 and ids start at 0: O3.2 gives id 1.
    EXPECT_EQ(std::ranges::count(board->Chips(), 1, [](auto& chip) { return chip->id; }), 6);
    for (BoardPosition at : {BoardPosition(2, 2), {4, 0}}) {
        // The hammer is spent though the block stays in its cell; what changes is that the block
        // takes no further hammer.
        EXPECT_EQ(LeftAfterUse(BoosterType::Hammer, at.x, at.y), 0);
        EXPECT_FALSE(board->GetBlock(at.x, at.y)->EnableBoosterHammer());
    }
}

// No purple piece comes in by itself.
TEST_F(BoostersTest, ACandyPackEmptiesAJarToo) {
    Play({.rows = {"RRGRB", "GBRGB", "BRGBR", "RGBRG", "GBRGB"}, .cells = {{{0, 0}, "O3.6"}}});
    // The jar at (0, 0) is two cells away from the target in both directions, at the very corner
    // of what a candy pack reaches.
    EXPECT_EQ(LeftAfterUse(BoosterType::CandyPack, 2, 2), 0);
    EXPECT_TRUE(std::ranges::any_of(board->Chips(), [](auto& chip) { return chip->id == 5; }));
}

TEST_F(BoostersTest, TheBackKeyLeavesALessonItsBooster) {
    Play({.rows = {"RRGRB", "GBRGB", "BRGBR", "RGBRG", "GBRGB"}});
    auto hammer = AddHud()->GetBooster(BoosterType::Hammer);
    auto lessons = game::TutorialManager::Instance();
    // With a task for the hammer Escape must leave it selected, without one Escape must put it
    // back. ClearTask makes sure that the second round has no task left over from the first.
    for (bool isTaught : {true, false}) {
        lessons->ClearTask();
        if (isTaught) lessons->Add<game::TutorialTask>(hammer).startTime = 60;
        hammer->UseBooster(true);
        engine::InjectKey(engine::Key::Escape, true);
        Frames(1);
        engine::InjectKey(engine::Key::Escape, false);
        Frames(1);
        EXPECT_EQ(hammer->onSelect, isTaught);
        hammer->CancelBooster();
    }
}

TEST_F(BoostersTest, ABoosterIsTakenAndPutBack) {
    Play({.rows = {"RRGRB", "GBRGB", "BRGBR", "RGBRG", "GBRGB"}});
    auto hud = AddHud();
    auto hammer = hud->GetBooster(BoosterType::Hammer);
    ControlAssistant::main()->pressedChip = PieceAt(2, 2);
    hammer->UseBooster(false);
    EXPECT_TRUE(hammer->onSelect);
    EXPECT_FALSE(ControlAssistant::main()->pressedChip) << "or the next tap would swap it";
    Wait(0.5);
    // The red piece from (2, 3) goes up into RRGRB and makes RRRRB, so this is a real move and not
    // a swap that finds no match.
    Swap(2, 4, Side::Bottom);
    Settle();
    EXPECT_FALSE(hammer->onSelect) << "a move puts it back";

    hammer->UseBooster(false);
    hammer->UseBooster(false);
    EXPECT_FALSE(hammer->onSelect) << "so does a second press";
    // A target alone spends nothing. It stays set, though, so the next press hits (2, 2) without a
    // tap.
    hammer->SetForceTarget(2, 2);
    Settle();
    EXPECT_EQ(hammer->Count(), 1);

    hammer->UseBooster(false);
    Settle();
    EXPECT_EQ(hammer->Count(), 0);
    EXPECT_TRUE(hud->GetBooster(BoosterType::HBomb)->button->interactable) << "the others can be used again";
}

TEST_F(BoostersTest, AShuffleThatAMoveForestallsIsKept) {
    Play({.rows = {"RRGRB", "GBRGB", "BRGBR", "RGBRG", "GBRGB"}});
    auto hud = AddHud();
    hud->GetBooster(BoosterType::Shuffle)->UseBooster(false);
    Wait(0.2);
    // The move comes 0.2 seconds after the press and takes the shuffle's place, so the stock must
    // stay at 1 and the other buttons must be free again.
    Swap(2, 4, Side::Bottom);
    Settle();
    EXPECT_EQ(hud->GetBooster(BoosterType::Shuffle)->Count(), 1);
    EXPECT_TRUE(hud->GetBooster(BoosterType::Hammer)->button->interactable);
}

TEST_F(BoostersTest, NoneIsSpentWhileTheLastGoalIsOnItsWay) {
    Play({.rows = {"RRGRB", "GBRGB", "BRGBR", "RGBRG", "GBRGB"}, .goals = "N1:1"});
    auto hammer = AddHud()->GetBooster(BoosterType::Hammer);
    // The only red piece asked for is announced as on its way before it has landed. From then on a
    // press must select nothing.
    game->goals->PrevThrowCollectItem(CollectBlockType::NormalRed);
    hammer->UseBooster(false);
    EXPECT_FALSE(hammer->onSelect);
}

TEST_F(BoostersTest, GoodsThatLandDuringALevelAreCounted) {
    auto hud = AddHud();
    Frames(1);
    for (auto [type, goods] : {std::pair(BoosterType::Hammer, game::RewardType::IngameBoosterHammer),
                               std::pair(BoosterType::CandyPack, game::RewardType::IngameBoosterCandyPack)}) {
        game::PlayerData::Current().match3Data.AddIngameBooster(type, 4);
        game::TellCounter(goods);
        // One from AddHud and four more make 5. No frame runs in between, so the label must be
        // right as soon as TellCounter returns.
        EXPECT_EQ(hud->GetBooster(type)->TextBoosterCount->GetText(), "5");
    }
}

TEST_F(BoostersTest, ALockedButtonMayHaveALookOfItsOwn) {
    engine::Builder place(app->scenes.Active().root->NewChild("button"));
    auto button = place.Add<ButtonActiveGameobject>();
    button->ObjNormalState = &place.Child("open").Object();
    button->ObjDisabledState = &place.Child("locked").Object();
    // Open comes twice, so that the change is seen in both directions.
    for (bool isOpen : {true, false, true}) {
        button->interactable = isOpen;
        Frames(2);
        EXPECT_EQ(button->ObjNormalState->IsActive(), isOpen);
        EXPECT_EQ(button->ObjDisabledState->IsActive(), !isOpen);
    }
}

TEST_F(BoostersTest, ALevelThatIsLeftTakesWhatIsUnderWayAlong) {
    Play({.rows = {"RRGRB", "GBRGB", "BRGBR", "RGBRG", "GBRGB"}});
    auto hud = AddHud();
    hud->GetBooster(BoosterType::Shuffle)->UseBooster(false);
    // The shuffle has been under way for 0.6 seconds when the level goes. Anything that still ran
    // on without its board would show in the log during the two seconds that follow, and the
    // booster must not have been paid for.
    Wait(0.6);
    game->Leave();
    Wait(2);
    EXPECT_EQ(log.errors, 0) << log.text;
    EXPECT_EQ(hud->GetBooster(BoosterType::Shuffle)->Count(), 1);
}

} // namespace
