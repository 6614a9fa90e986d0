/*
 * Checks level data from its geometry up to the player's progress through the stages. Hand-drawn
 * levels test buried elements, belts, portals and repair. The stored level lists are then loaded,
 * saved and cloned, and the settings are looked up with fitting and unfitting keys. The progress
 * tests play stages on a list of their own, while the results go into the current player data.
 * Restart() between steps shows what was really saved.
 */
#include <gmock/gmock.h>

#include "core/player/model.h"
#include "core/run_fixture.h"
#include "engine/files.h"
#include "engine/json.h"
#include "engine/settings_store.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/game/stage_state.h"
#include "match3/board/levels/match3_stages_db.h"
#include "match3/board/settings/board_experiments.h"
#include "match3/board/settings/match3_settings.h"
#include "match3/board_text.h"

namespace ZVMatch3 {
namespace {

using testing::ElementsAre;
using testing::Field;
using testing::IsEmpty;
using testing::SizeIs;

// ================================================================ levels

using BurriedElement = LevelDefinition::BurriedElement;
using Orientation = BurriedElement::Orientation;

// Cells go right from the position and down towards smaller y. Vertical takes the size as written,
// while Horizontal swaps it: {3, 1} at {2, 5} becomes one column over y = 3 to 5.
TEST(BurriedElement, ReachesRightAndDownFromItsPosition) {
    struct Case {
        BurriedElement element;
        std::vector<IntVector2> cells;
    };
    for (const Case& c : std::vector<Case>{
             {{{2, 5}, {3, 1}, Orientation::Horizontal}, {{2, 3}, {2, 4}, {2, 5}}},
             {{{2, 5}, {3, 1}, Orientation::Vertical}, {{2, 5}, {3, 5}, {4, 5}}},
             {{{1, 5}, {2, 3}, Orientation::Vertical}, {{1, 3}, {2, 3}, {1, 4}, {2, 4}, {1, 5}, {2, 5}}}}) {
        // Scanned row by row from y = 0, which is the order the expected lists are written in.
        std::vector<IntVector2> covered;
        for (int y = 0; y < 8; y++)
            for (int x = 0; x < 8; x++)
                if (c.element.ContainsPosition({x, y})) covered.push_back({x, y});
        EXPECT_EQ(covered, c.cells);
    }
}

TEST(BurriedElement, FallsIntoSingleCellsOfTheBoard) {
    LevelDefinition level;
    level.size = {7, 7};
    // The first element covers x = 3 to 4 and y = 5 to 6, which gives four cells. The second
    // starts in the last column, so its enormous width must be cut to the one cell on the board.
    level.burriedElements.elements = {{{3, 6}, {2, 2}, Orientation::Vertical},
                                      {{6, 0}, {2'000'000'000, 1}, Orientation::Vertical}};
    level.ExchangeBurriedElementsForSmallOnes();

    auto at = [](int x, int y) { return Field(&BurriedElement::position, IntVector2{x, y}); };
    EXPECT_THAT(level.burriedElements.elements,
                ElementsAre(at(3, 5), at(3, 6), at(4, 5), at(4, 6), at(6, 0)));
    EXPECT_EQ(level.CountChips(ChipType::BurriedElement), 5);
}

TEST(LevelDefinition, HasNoCellsOutside) {
    LevelDefinition level = LevelWithBelts({"...", "..."});
    EXPECT_EQ(level.GetSlot({2, 1})->position, (IntVector2{2, 1}));
    // Each coordinate has to be checked by itself: in a flat array an index made from {3, 0} could
    // land on a real cell of the next row.
    for (IntVector2 outside : std::vector<IntVector2>{{3, 0}, {0, 2}, {-1, 0}, {0, -1}}) {
        EXPECT_FALSE(level.GetSlot(outside));
        level.SetSlot(outside, {});
    }
    // Writing outside must not have made the array grow.
    EXPECT_THAT(level.slots, SizeIs(6));
}

TEST(LevelDefinition, JoinsTheStraightRunsOfABelt) {
    // The first string is the top row, so the upper left cell is {0, 2}. The ring has four
    // straight runs, one for each side, and its middle cell belongs to no belt.
    LevelDefinition ring = LevelWithBelts({">>v", //
                                           "^.v", //
                                           "^<<"});
    auto belts = ring.GetConveyorBelts();
    ASSERT_THAT(belts.conveyorBeltList, SizeIs(1));
    EXPECT_TRUE(belts.conveyorBeltList[0].isLoop);
    EXPECT_THAT(belts.conveyorBeltList[0].segmentList, SizeIs(4));
    EXPECT_FALSE(belts.IsPartOfConveyor({1, 1}));

    // An open one begins where nothing leads to it, whichever of its cells comes first in the level.
    LevelDefinition open = LevelWithBelts({">>v", //
                                           "..v", //
                                           "<<<"});
    belts = open.GetConveyorBelts();
    ASSERT_THAT(belts.conveyorBeltList, SizeIs(1));
    EXPECT_FALSE(belts.conveyorBeltList[0].isLoop);
    EXPECT_EQ(belts.conveyorBeltList[0].FirstPosition(), (IntVector2{0, 2}));
    EXPECT_EQ(belts.conveyorBeltList[0].LastPosition(), (IntVector2{0, 0}));
}

TEST(LevelDefinition, RefusesABeltThatNeverComesBackToItsStart) {
    engine::LogCapture log;
    // The belt starts at {1, 0} and runs up into a ring. Following it goes round the ring for ever
    // without meeting the start again, so the search has to notice this, log it and return no
    // belts.
    LevelDefinition level = LevelWithBelts({">>v", //
                                            "^.v", //
                                            "^<<", //
                                            ".^."});
    EXPECT_THAT(level.GetConveyorBelts().conveyorBeltList, IsEmpty());
    EXPECT_TRUE(log.Has("CONVEYOR LIST HAS MULTIPLE ENTRIES"));
}

TEST(LevelDefinition, ListsPortalsInTheOrderOfTheirFirstCells) {
    LevelDefinition level = LevelWithBelts({"....", "...."});
    // Index 4 is met first, at {0, 0}, although its entrance lies in the last cell. An exit and an
    // entrance with the same index form one portal.
    level.GetSlot({0, 0})->portalExitIndex = 4;
    level.GetSlot({1, 0})->portalEntranceIndex = 1;
    level.GetSlot({1, 0})->portalExitIndex = 7; // leads nowhere
    level.GetSlot({2, 1})->portalExitIndex = 1;
    level.GetSlot({3, 1})->portalEntranceIndex = 4;

    auto portals = level.GetAllPortals();
    ASSERT_THAT(portals, SizeIs(3));
    EXPECT_EQ(portals[0].entranceSlot, level.GetSlot({3, 1}));
    EXPECT_EQ(portals[0].exitSlot, level.GetSlot({0, 0}));
    // Index 7 has an exit but no entrance, so it is listed as invalid. It comes before index 1 of
    // the same cell because a cell's exit is taken before its entrance.
    EXPECT_FALSE(portals[1].IsValid());
    EXPECT_EQ(portals[2].entranceSlot, level.GetSlot({1, 0}));
    EXPECT_EQ(portals[2].exitSlot, level.GetSlot({2, 1}));
}

TEST(LevelDefinition, IsMendedWhenItPointsOutside) {
    engine::LogCapture log;
    LevelDefinition level = LevelWithBelts({">>.", //
                                            ".>>"});
    level.slots[0].slotType = SlotType::Empty;
    level.GetSlot({2, 0})->slotType = SlotType::Empty; // under the lower belt
    // The first lesson stays on the board. The second names {1, 5}, which is outside even after
    // the height becomes 3.
    level.tutorialMatches = {{true, {{1, 1}, {2, 1}}, {1, 0}, {1, 1}}, {true, {{1, 1}}, {1, 5}, {1, 1}}};
    level.monsterElements.elements = {{{0, 1}, {1, 1}, ItemColor::Red, 0}};
    // Only the size changes, so six slots now stand for nine cells. Repair has to add the top row,
    // and it fills it with empty slots.
    level.size.height = 3;
    level.Repair();

    EXPECT_THAT(level.slots, SizeIs(9));
    EXPECT_EQ(level.GetSlot({0, 2})->slotType, SlotType::Empty);
    EXPECT_TRUE(level.tutorialMatches[0].isEnabled);
    EXPECT_FALSE(level.tutorialMatches[1].isEnabled);
    auto belts = level.GetConveyorBelts().conveyorBeltList;
    ASSERT_THAT(belts, SizeIs(1));
    // Only the upper belt is left. The lower one ran over the cell that was made empty.
    EXPECT_EQ(belts[0].FirstPosition(), (IntVector2{0, 1}));
    EXPECT_EQ(log.errors, 4);
    EXPECT_TRUE(log.Has("drawn"));
}

// ================================================================ assets

struct Match3AssetsTest : RunTest {};

TEST_F(Match3AssetsTest, LevelsAreWholeAndSurviveSavingAndCloning) {
    for (const char* name : {"ZVMatch3.LevelDB", "SampleLevels"}) {
        LevelDB& levels = *LevelDB::NamedInstance(name);
        LevelDB again;
        // Levels are compared as JSON text, which covers every stored field without naming any.
        EXPECT_TRUE(engine::FromJson(engine::ToJson(levels), again));
        EXPECT_EQ(engine::ToJson(again), engine::ToJson(levels));
        for (const LevelDefinition& level : levels.levels) {
            EXPECT_EQ(engine::ToJson(level.Clone()), engine::ToJson(level));
            // Looks up by name and compares addresses: if two levels shared a name, at least one
            // of them would get the other's address.
            EXPECT_EQ(levels.Get(level.name), &level) << "two levels have one name";
        }
    }
    EXPECT_EQ(log.errors, 0) << log.text;

    // A copy, so the changes below do not reach the shared list.
    LevelDefinition edited = *LevelDB::NamedInstance("SampleLevels")->Get("portals");
    // Taken before the editor's fields are filled in. The clone must match this text, so none of
    // those fields may be carried into it.
    std::string stored = engine::ToJson(edited);
    edited.lockLevelForEditing = true;
    edited.description = edited.notes = edited.tags = "for the editor";
    edited.versionIndex = 3;
    EXPECT_EQ(engine::ToJson(edited.Clone()), stored);

    // A lesson whose cells are being drawn anew stays in the level. Only the copy is played without it.
    LevelDB drawn;
    drawn.levels = {edited};
    // The target {100, 1} lies outside the level. Loaded() must leave the lesson enabled, and only
    // Clone() turns it off.
    drawn.levels[0].tutorialMatches = {{true, {{1, 1}}, {100, 1}, {1, 1}}};
    drawn.Loaded();
    EXPECT_FALSE(drawn.levels[0].Clone().tutorialMatches[0].isEnabled);
    EXPECT_TRUE(drawn.levels[0].tutorialMatches[0].isEnabled);
}

TEST_F(Match3AssetsTest, EveryStageHasItsLevels) {
    auto list = Match3StagesDB::Instance();
    ASSERT_TRUE(list);
    for (const Stage& stage : list->stages)
        for (const LevelReference& reference : stage.AllLevelReferences())
            EXPECT_TRUE(reference.Level()) << stage.index << " " << reference.levelName;
}

TEST_F(Match3AssetsTest, AMissingLevelIsNone) {
    // An unknown list name does no harm as long as the main list has the level. An unknown level
    // name gives nothing and is logged.
    EXPECT_TRUE((LevelReference{"no such list", LevelDB::Instance()->levels[0].name}.Level()));
    EXPECT_FALSE((LevelReference{"", "no such level"}.Level()));
    EXPECT_TRUE(log.Has("no such level"));
}

TEST_F(Match3AssetsTest, AnAbsurdNumberInALevelIsLimited) {
    LevelDB all;
    all.levels.resize(2);
    // Taken after the resize, which would otherwise have moved the elements and left these
    // references dangling.
    LevelDefinition &huge = all.levels[0], &negative = all.levels[1];
    huge.name = "huge";
    // The product of these sides does not fit in 32 bits, so they must be limited before they are
    // multiplied.
    huge.size = {2'000'000'000, 2'000'000'000};
    huge.numChips = huge.goals.movesCount = 2'000'000'000;
    negative.name = "negative";
    negative.size = {-7, 3};
    all.Loaded();
    EXPECT_EQ(huge.slots.size(), 10000u);
    EXPECT_LE(huge.numChips, 11);
    EXPECT_EQ(huge.goals.movesCount, 1000) << "each that is left becomes a power-up at once";
    // A negative side has to give an empty level. Converted to an unsigned count it would ask for
    // an enormous array.
    EXPECT_EQ(negative.slots.size(), 0u);
    EXPECT_TRUE(log.Has("huge"));
    EXPECT_TRUE(log.Has("negative"));
}

// ================================================================ tuning

TEST_F(Match3AssetsTest, AnExperimentMayBringItsOwnTuning) {
    EXPECT_GT(Match3Settings::Instance().gravitySettings.maxVelocity, 0);

    std::string assets = folder + "/assets";
    std::filesystem::create_directories(assets + "/resources");
    engine::ReplaceFile(assets + "/resources/ZVMatch3.Match3Settings.json",
                        R"({"type": "ZVMatch3.Match3Settings", "boosterPlaceDelay": 1})");
    engine::ReplaceFile(assets + "/resources/Slow.json",
                        R"({"type": "ZVMatch3.Match3Settings", "boosterPlaceDelay": 2})");
    // The old app is destroyed first. Assigning the new one directly would construct it while the
    // old one still existed.
    app.reset();
    app = std::make_unique<engine::App>(engine::AppSettings{.dataFolder = folder, .assetsFolder = assets});

    // A name of mere whitespace or of a missing file falls back to the main settings with their
    // delay of 1. Slow is asked for again after the failure to show that the miss does not stick.
    for (auto [name, delay] : {std::pair{"", 1}, {" \t", 1}, {"Slow", 2}, {"Missing", 1}, {"Slow", 2}}) {
        BoardExperiments::Instance().settingsDBName = name;
        EXPECT_EQ(Match3Settings::Instance().boosterPlaceDelay, delay) << name;
    }
}

TEST(Match3Settings, FindsWhatFits) {
    Match3Settings settings;
    settings.colorSettings = {{.name = "first"}, {.chipChanges = {{.itemColor = ItemColor::Blue}}}};
    // -1 and 2 lie outside the list of two, and entry 0 exists but has no chip changes.
    for (int none : {-1, 0, 2}) {
        settings.selectedColorSettings = none;
        EXPECT_FALSE(settings.GetChipChange(ItemColor::Blue));
    }
    settings.selectedColorSettings = 1;
    EXPECT_TRUE(settings.GetChipChange(ItemColor::Blue));

    settings.chipDisplays = {{ChipType::Bomb, ItemColor::Green, "bomb"},
                             {ChipType::Chip, ItemColor::Blue, "blue"}};
    // A bomb's display fits whatever its colour, while an ordinary chip needs the exact colour.
    EXPECT_EQ(settings.GetChipDisplaySettings(ChipType::Bomb, ItemColor::Red), &settings.chipDisplays[0]);
    EXPECT_FALSE(settings.GetChipDisplaySettings(ChipType::Chip, ItemColor::Red));

    // Without any colours the answer is white. With three, an index beyond the list still gives
    // one of them, here the third.
    EXPECT_EQ(settings.pipeSettings.GetColor(5), engine::White);
    settings.pipeSettings.colorSettings = {{{1, 0, 0}}, {{0, 1, 0}}, {{0, 0, 1}}};
    EXPECT_EQ(settings.pipeSettings.GetColor(5), (engine::Color{0, 0, 1}));
}

TEST(Match3Settings, HintsMayComeLaterWithEveryMove) {
    ShowPotentialMatchActionSettings settings;
    settings.showSettingsModifiers = {{.setting = ShowPotentialMatchSetting::AllowToThinkIncrease,
                                       .idleTimeBeforeShowMatch = 4,
                                       .idleTimeBeforePowerupCombine = 2,
                                       .useMaxTime = true,
                                       .userMovesBeforeMaxTime = 10,
                                       .idleTimeBeforeShowMatchMax = 8}};
    // Reads the same field in both cases: when power-ups can be combined, the shorter waiting time
    // is returned in it too.
    auto idle = [&](ShowPotentialMatchSetting setting, bool hasPowerupCombines, int moves) {
        return settings.GetPotentialTimesAction(setting, hasPowerupCombines, moves).idleTimeBeforeShowMatch;
    };
    using enum ShowPotentialMatchSetting;
    // No modifier is listed for ShowFast, so these are the default times.
    EXPECT_EQ(idle(ShowFast, false, 5), 2);
    EXPECT_EQ(idle(ShowFast, true, 5), 1);
    // The time grows evenly up to the maximum: after 5 of 10 moves it is 4 + (8 - 4) * 0.5 = 6.
    // With a power-up combination it starts from 2, giving 2 + (8 - 2) * 0.5 = 5.
    EXPECT_EQ(idle(AllowToThinkIncrease, false, 5), 6);
    EXPECT_EQ(idle(AllowToThinkIncrease, true, 5), 5);
    // Beyond the tenth move the time stays at the maximum.
    EXPECT_EQ(idle(AllowToThinkIncrease, false, 50), 8);
    // Zero moves must not become a divisor. The growth is left out and the base time of 4 remains.
    settings.showSettingsModifiers[0].userMovesBeforeMaxTime = 0;
    EXPECT_EQ(idle(AllowToThinkIncrease, false, 50), 4);
}

// ================================================================ progress

struct StagesTest : RunTest {
    // Eight stages with a level name each. Loaded() has to follow, once the stages are in place.
    StagesTest() {
        list.stages.resize(8);
        for (Stage& stage : list.stages) stage.levelReference.levelName = "level";
        list.Loaded();
    }
    // Plays one round: the start is reported before the result, so that the try is counted by the
    // time it is won or lost.
    void Play(int index, bool isWin) {
        Stage& stage = list.stages[index];
        stage.OnGameStarted({});
        stage.OnGameComplete({.isWin = isWin});
    }

    Match3StagesDB list;
};

TEST_F(StagesTest, OnlyANewWinCounts) {
    Play(0, true);
    Restart();
    EXPECT_EQ(list.PassedStages(), 1) << "it was saved";
    // Winning a stage that is already behind the player leaves the count at 1. The saved level is
    // one more than the stages passed.
    Play(0, true);
    EXPECT_EQ(list.PassedStages(), 1);
    EXPECT_EQ(list.CurrentStage()->index, 1);
    EXPECT_EQ(game::PlayerData::Current().match3Data.level, 2);
    EXPECT_TRUE(list.stages[0].IsPassed());
    EXPECT_FALSE(list.stages[1].IsPassed());
}

TEST_F(StagesTest, TheCurrentOneIsAlwaysInTheList) {
    struct Case {
        int passed, index, number;
    };
    // The index is held between 0 and 7, but the number goes on: 100 passed stages give index 7
    // and number 101.
    for (const Case& each : {Case{-3, 0, 1}, {7, 7, 8}, {100, 7, 101}}) {
        list.SetStagesPassed(each.passed);
        EXPECT_EQ(list.CurrentStage()->index, each.index);
        EXPECT_EQ(list.CurrentStage()->Number(), each.number);
    }
    EXPECT_EQ(list.stages[6].Number(), 7);
    // An empty list has no stage to fall back on, so the answer must be null and not a clamped
    // index.
    Match3StagesDB none;
    EXPECT_FALSE(none.CurrentStage());
    EXPECT_EQ(none.PassedStagesInRow(0), 0);
}

TEST_F(StagesTest, CountsStagesWonAtTheFirstTry) {
    for (int i = 0; i < 5; i++) Play(i, true);
    // Five stages were won at once, but the expected row is 4, the same as after eight wins in the
    // next test. Counting from stage 3 leaves only stages 3 and 4.
    EXPECT_EQ(list.PassedStagesInRow(0), 4);
    EXPECT_EQ(list.PassedStagesInRow(3), 2);
    Play(3, true); // once more
    EXPECT_EQ(list.PassedStagesInRow(0), 2) << "the one played twice is the last that counts";
    // This is the current stage, so one loss ends the row before the stage is ever won.
    Play(5, false);
    EXPECT_EQ(list.PassedStagesInRow(0), 0);
    Restart();
    EXPECT_EQ(list.PassedStagesInRow(0), 0) << "a loss is remembered";
}

TEST_F(StagesTest, TheLastOneComesAgainAsTheNext) {
    for (int i = 0; i < 8; i++) Play(i, true);
    // Unlike the replay of an earlier stage, each win of the last one counts as a new stage, so
    // the number rises from 9 to 11.
    for (int number : {9, 10, 11}) {
        const Stage& last = *list.CurrentStage();
        EXPECT_EQ(last.Number(), number);
        EXPECT_EQ(game::PlayerData::Current().match3Data.level, number);
        EXPECT_FALSE(last.IsPassed()) << "its win brings a first win's prize";
        EXPECT_EQ(list.PassedStagesInRow(0), 4);
        Play(7, true);
    }
    Play(7, false);
    EXPECT_EQ(list.PassedStagesInRow(0), 0);
}

TEST_F(StagesTest, NewStagesComeNextForWhoeverWasThrough) {
    // Whoever had passed 8 or more, even 11 through repeats of the last stage, goes to index 8,
    // the first new stage. A player in the middle stays at 5.
    for (auto [passed, next] : {std::pair{5, 5}, {8, 8}, {11, 8}}) {
        // Forgets the 12 stages met in the previous case. Otherwise the growth from 8 to 12 would
        // not look new.
        engine::Settings().Delete("KnownStages");
        list.stages.resize(8);
        list.MeetNewStages();
        list.SetStagesPassed(passed);
        game::PlayerData::Current().match3Data.turnPlay = 2; // tries at it
        list.SaveModel();
        Restart();
        list.stages.resize(12);
        list.Loaded();
        // The second round shows that meeting the same stages after a restart changes nothing.
        for (int start = 0; start < 2; start++) {
            list.MeetNewStages();
            EXPECT_EQ(list.CurrentStage()->index, next) << passed;
            EXPECT_EQ(game::PlayerData::Current().match3Data.level, next + 1);
            // Tries at an unfinished stage are kept. Those made while repeating the old last stage
            // must not be charged to the new one.
            EXPECT_EQ(list.CurrentStage()->TimesPlayed(), passed < 8 ? 2 : 0) << passed;
            Restart();
        }
        list.SetStagesPassed(13);
        // A short list in between must not lower the known count, or the return to 12 would send
        // the player back to old stages.
        for (size_t count : {12, 3, 12}) { // the second one is an experiment's
            list.stages.resize(count);
            list.Loaded();
            list.MeetNewStages();
            EXPECT_EQ(list.PassedStages(), 13) << "they are no longer new";
        }
    }
}

TEST_F(StagesTest, AStartMessageIsShownOnceUntilOneBeginsAnew) {
    list.SetStagesPassed(1);
    // Stage 1 is the current one here, as one stage has been passed.
    list.stages[1].SetIntroMessageShown(true);
    Restart();
    EXPECT_TRUE(list.stages[1].IsIntroMessageShown());
    EXPECT_FALSE(list.stages[2].IsIntroMessageShown());
    list.ResetAll();
    EXPECT_FALSE(list.stages[0].IsIntroMessageShown());
    EXPECT_EQ(game::PlayerData::Current().match3Data.level, 1);
}

TEST_F(StagesTest, TheFirstMoveMakesItATry) {
    Match3Game game, other; // two boards of one stage
    // The shared state already holds the progress of another board, so this board cannot take the
    // first entry for its own.
    game.GetStageState().gameProgressList.push_back(
        std::make_shared<GameProgress>(GameProgress{.game = &other}));
    Stage& stage = list.stages[0];
    game.initParams = {.stage = &stage};
    EXPECT_EQ(stage.TimesPlayed(), 0);
    // The try is counted with the first move. The second must not add another.
    for (int moves = 0; moves < 2; moves++) game.OnUserMadeMove();
    EXPECT_EQ(stage.TimesPlayed(), 1);
}

TEST(BoosterConfig, PutsAPieceOnTheBoard) {
    EXPECT_EQ(BoosterConfig{BoosterType::DiscoBooster}.GetChipType(), ChipType::DiscoBall);
    // The cast hands in a bare number to show that the mapping still answers with a piece.
    EXPECT_EQ(BoosterConfig::BoosterToChipType(static_cast<BoosterType>(7)), ChipType::VerticalRocket);
}

} // namespace
} // namespace ZVMatch3
