/*
 * Drives the level editor as a user would, through lines for the driver that press, tap and drag,
 * and compares what is saved and loaded. Each test has its own folder with a copy of the levels.
 * Start closes the app and opens it again on that folder, so what is found afterwards must have
 * come from the files. PlaceOf turns cells into points for the driver, and Draw builds strokes
 * from them. Other tests change the files behind the editor's back, or let it play the levels it
 * has drawn.
 */
#include <filesystem>
#include <gmock/gmock.h>

#include "core/lasting_parts.h"
#include "core/player/model.h"
#include "engine/draw/screen.h"
#include "engine/driver.h"
#include "engine/files.h"
#include "engine/json.h"
#include "flow/level/match3_scene.h"
#include "match3/board/game/match3_game.h"
#include "match3/view/editor/level_editing.h"
#include "match3/view/editor/level_editor_tools.h"
#include "match3/view/editor/level_editor_visualizer.h"
#include "match3/view/screen/game_screen.h"

// The level editor, used by touch. It writes to a copy of the game's levels.

namespace ZVMatch3 {
namespace {

namespace fs = std::filesystem;

struct LevelEditor : testing::Test {
    const fs::path folder = fs::path(testing::TempDir()) / "level_editor";
    // The driver is built on the app, so it is declared after it and destroyed before it. Start
    // resets them in the same order.
    std::optional<engine::App> app;
    std::optional<engine::Driver> driver;
    engine::Ref<LevelEditorVisualizer> editor;

    LevelEditor() {
        const fs::path assets = fs::absolute(ASSETS_FOLDER);
        fs::remove_all(folder);
        fs::create_directories(folder / "assets");
        // The resources are copied because the editor writes to them. Pictures and sounds are just
        // read, so links are enough.
        fs::copy(assets / "resources", folder / "assets/resources", fs::copy_options::recursive);
        for (const char* each : {"pictures", "sounds"})
            fs::create_directory_symlink(assets / each, folder / "assets" / each);
        Start();
    }
    void Start() {
        driver.reset();
        app.reset();
        app.emplace(engine::AppSettings{.dataFolder = folder / "data", .assetsFolder = folder / "assets"});
        engine::Screen::Get().draws = false;
        app->clock.SetUtc(engine::TicksOf1970 + 1768478400 * engine::TicksPerSecond); // 2026-01-15, noon
        app->clock.SetLocalOffset(0);
        game::Model::Instance().Load();
        game::MakeLastingParts();
        app->scenes.Register("editor", LevelEditorRecipe);
        app->scenes.LoadNow("editor");
        driver.emplace(*app);
        editor = engine::Find<LevelEditorVisualizer>();
        Do("wait 0.1");
    }
    void Do(const std::string& line) { driver->Do(line); }
    void Open(const std::string& level) {
        editor->SetLevelName(level);
        Do("wait 0.1");
    }
    // All of them, with every member.
    std::string Levels() { return engine::ToJson(ForFile(*editor->Levels())); }
    // Goes from the cell to the container's own space, to the world and to the screen. The camera
    // counts y from the bottom and the driver from the top, so a y of 300 becomes 780.
    std::string PlaceOf(IntVector2 cell) {
        const engine::Vec3 local = editor->GetLocalPosition(*editor->Level(), cell);
        const engine::Vec3 world = editor->innerContainer->object->ToWorld(local);
        const engine::Vec3 at = engine::Camera::Main()->WorldToScreen(world);
        return fmt::format("{:.0f} {:.0f}", at.x, 1080 - at.y);
    }
    void Draw(const std::string& brush, IntVector2 from, IntVector2 to) {
        Do("press " + brush);
        Do("drag " + PlaceOf(from) + " " + PlaceOf(to) + " 0.5");
    }
    // Waits in steps of a second, at most as many as given. False means that games were still
    // running at the end.
    bool WaitForEndOfGames(int seconds) {
        for (int i = 0; i < seconds && editor->isGamePlaying; i++) Do("wait 1");
        return !editor->isGamePlaying;
    }
};

TEST_F(LevelEditor, ALevelIsDrawnSavedLoadedAndPlayed) {
    Open("garden_05"); // 8 x 8, its goal are the boxes
    Do("press clear");
    for (int y = 0; y < 6; y++) Draw("cell", {1, y}, {6, y});
    Draw("generator", {1, 5}, {6, 5});
    Draw("box", {2, 0}, {5, 0});
    Draw("box", {3, 0}, {4, 0}); // one more layer
    Do("press red");
    Do("tap " + PlaceOf({1, 1}));
    Do("press copy");
    Do("drag " + PlaceOf({1, 1}) + " " + PlaceOf({6, 1}) + " 0.5");
    // The cells fill columns 1 to 6 and rows 0 to 5 of the 8 x 8 level. Trimming cuts it to 6 x 6
    // and moves everything one column to the left, which is why the places read below are one less
    // in x.
    Do("press trim");
    Do("press save");
    const std::string drawn = Levels();

    Start();
    Open("garden_05");
    LevelDefinition& level = *editor->Level();
    EXPECT_EQ(level.size.width, 6);
    EXPECT_EQ(level.size.height, 6);
    std::string boxes;
    for (int x = 0; x < 6; x++) boxes += std::to_string(level.GetSlot({x, 0})->boxLevel);
    // Boxes were drawn in columns 2 to 5, and a second layer in 3 and 4. After trimming these are
    // columns 1 to 4, with two layers in 2 and 3.
    EXPECT_EQ(boxes, "012210");
    // The red chip was copied along the row up to column 6, which is now 5.
    EXPECT_EQ(level.GetSlot({5, 1})->itemColor, ItemColor::Red);
    EXPECT_TRUE(Levels() == drawn); // all others too

    Do("press play game");
    Do("wait 1");
    const auto& board = *GameScreen::Main()->stageState->gameProgressList.at(0)->game;
    EXPECT_TRUE(board.gameStarted);
    // The goal counts layers, not boxes: 1 + 2 + 2 + 1 = 6.
    EXPECT_EQ(board.goals.goals.at(0)->RemainingCount(), 6);
    EXPECT_FALSE(editor->container->object->IsActive());
    // The same button stops a running game.
    Do("press play game");
    EXPECT_FALSE(editor->isGamePlaying);
    Do("press test game");
    EXPECT_TRUE(WaitForEndOfGames(60));
    EXPECT_TRUE(editor->container->object->IsActive());
    EXPECT_THAT(editor->resultString, testing::EndsWith(",1\n")) << "its moves, and that it was one game";
}

// Compares whole texts, so the order of members and the form of numbers must also come out as they
// were, and not just the values. Otherwise each save would bury the real change among others.
TEST_F(LevelEditor, SavingWithoutAChangeLeavesTheFileAsItWas) {
    for (auto [levels, first] : {std::pair{"ZVMatch3.LevelDB", "garden_01"}, {"SampleLevels", "plain"}}) {
        editor->levelDBName = levels;
        Open(first);
        Do("press save");
        const fs::path file = fmt::format("resources/{}.json", levels);
        EXPECT_TRUE(engine::ReadText((folder / "assets" / file).string()) ==
                    engine::ReadText((fs::path(ASSETS_FOLDER) / file).string()))
            << levels;
    }
}

TEST_F(LevelEditor, WhatOthersStoreMeanwhileStays) {
    LevelDB stored = ForFile(*editor->Levels());
    // The copy stands for someone else's work: a level removed, one put in front, which shifts all
    // positions, and one changed. The editor therefore can't rely on a level's index.
    stored.levels.erase(stored.levels.begin() + 4); // garden_05
    stored.levels.insert(stored.levels.begin(), {.name = "new"});
    stored.Get("garden_06")->numChips = 3;
    Open("garden_05"); // 8 x 8
    Do("press wider");
    Do("press next level");
    ASSERT_TRUE(engine::Resources::Save("ZVMatch3.LevelDB", stored));
    // Coming back to the window is one moment at which the editor has to take in what others have
    // stored.
    Do("focus on");
    Do("press wider"); // as others have left it
    Do("press play game");
    // This change is stored during a game, and no return to the window follows it. It must be
    // taken in all the same before the next save.
    stored.Get("garden_07")->numChips = 3;
    ASSERT_TRUE(engine::Resources::Save("ZVMatch3.LevelDB", stored));
    Do("press play game"); // ends it
    Open("garden_07");
    Do("press wider");
    Do("press save");

    Start();
    EXPECT_EQ(editor->Levels()->levels.front().name, "new");
    // One press on wider turned 8 into 10. That work wasn't saved when others removed the level,
    // and it still has to survive.
    EXPECT_EQ(editor->Levels()->Get("garden_05")->size.width, 10);
    for (const char* name : {"garden_06", "garden_07"}) EXPECT_EQ(editor->Levels()->Get(name)->numChips, 3);
}

TEST_F(LevelEditor, ADamagedFileIsNotWrittenOverAndAMissingOneIsWrittenWhole) {
    const std::string file = folder / "assets/resources/ZVMatch3.LevelDB.json";
    // Cut off after 1000 characters, the text is no longer complete JSON.
    const std::string whole = *engine::ReadText(file), damaged = whole.substr(0, 1000);
    Open("garden_05"); // 8 x 8
    Do("press wider");
    engine::ReplaceFile(file, damaged);
    // Saving keeps what others have stored, which can't be read from a damaged file. So it has to
    // refuse, say so and leave the file alone.
    Do("press save");
    EXPECT_EQ(engine::Find<LevelEditorTools>()->savedLabel->GetText(), "Not saved!");
    EXPECT_TRUE(engine::ReadText(file) == damaged);

    engine::ReplaceFile(file, whole);
    Do("focus on"); // what was drawn stays
    // With no file there is nothing to keep, so the save writes all levels from memory, the
    // widened one included.
    fs::remove(file);
    Do("press save");
    const std::string drawn = Levels();
    Start();
    EXPECT_EQ(editor->Levels()->Get("garden_05")->size.width, 10);
    EXPECT_TRUE(Levels() == drawn);
}

TEST_F(LevelEditor, AGeneratorThatIsOffLeavesThePlaceAboveItsColumnToTheOthers) {
    Open("garden_05"); // 8 x 8
    LevelDefinition& level = *editor->Level();
    // Two setups share column 1, and the lower one's generator is off. It may take up no room, so
    // the first place above the column belongs to index 1; if it did, the hit would be index 0.
    level.generatorSetups = {{.position = {1, 6}}, {.position = {1, 7}}};
    level.GetSlot({1, 6})->generatorSettings.isGeneratorOn = false;
    level.GetSlot({1, 7})->generatorSettings.isGeneratorOn = true;
    const auto hit = editor->GetGeneratorSetupHit(
        editor->innerContainer->object->ToWorld(editor->GetStartPositionForGeneratorSetup(level, 1)));
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->generatorSetupIndex, 1);
}

TEST_F(LevelEditor, AGameCanBeStoppedBesideTheQuestionWhetherToLeaveIt) {
    Open("garden_05");
    Do("press play game");
    Do("wait 1");
    // With a move made, the door asks first. Stopping the game while that question is open must
    // still end it and hide its screen.
    GameScreen::Main()->stageState->gameProgressList.at(0)->game->board.userMovesCount = 1;
    GameScreen::Main()->ButtonCallback_OnExitButtonPressed();
    Do("press play game");
    EXPECT_FALSE(editor->isGamePlaying);
    EXPECT_FALSE(GameScreen::Main()->object->IsActive());
}

TEST_F(LevelEditor, GamesOfOneSeedNeedTheSameMoves) {
    Open("garden_01");
    editor->repeatTimes = 20;
    editor->setRandomSeed = true;
    editor->randomSeed = 7;
    Do("press test series");
    EXPECT_TRUE(WaitForEndOfGames(300));
    ASSERT_EQ(editor->lastResult.gameResults.size(), 20);
    const int moves = editor->lastResult.gameResults[0].numberOfMoves;
    EXPECT_GT(moves, 0);
    // The result gives a number of moves and how many games needed it. One line with 20 means that
    // no game differed from the first.
    EXPECT_EQ(editor->resultString, std::to_string(moves) + ",20\n");
}

} // namespace
} // namespace ZVMatch3
