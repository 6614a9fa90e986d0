/*
 * Plays stage after stage without the flow around it and takes pictures of them. Started takes the
 * main out of the flow and listens to stageEnded; from then on Go starts a stage and OnStageEnded
 * calls Go again after a pause. The field `level` counts from 1 and is what all of them share.
 */
#include "flow/level/match3_game_main_test.h"

#include <algorithm>
#include <filesystem>

#include "core/basics/date_time_utility.h"
#include "core/basics/execute_utility.h"
#include "core/texts/custom_localization.h"
#include "engine/app.h"
#include "engine/draw/screen.h"
#include "flow/level/match3_game_main.h"
#include "match3/board/levels/match3_stages_db.h"

namespace ZVMatch3 {

void Match3GameMainTest::Started() {
    const auto stages = Match3StagesDB::Instance();
    if (level < 1 && stages && stages->CurrentStage()) level = stages->CurrentStage()->index + 1;
    // Before Restart, so that even the first stage ends without coins, pop-ups or a way home.
    Match3GameMain::Instance()->isPartOfFlow = false;
    Match3GameMain::Instance()->stageEnded += {this, &Match3GameMainTest::OnStageEnded};
    Restart();
}

void Match3GameMainTest::Go(int to) {
    const auto stages = Match3StagesDB::Instance();
    if (!stages || stages->stages.empty()) return;
    // Past either end it stays at that end: with 50 stages, 0 becomes 1 and 51 becomes 50, so a
    // win on the last stage plays it again. The stages count from 0, hence the -1 below.
    level = std::clamp(to, 1, int(stages->stages.size()));
    Match3GameMain::Instance()->StartGame({}, stages->stages[level - 1]);
}

void SaveScreenshot(const std::string& name) {
    const std::string folder = engine::App::Get().settings.dataFolder + "/Screenshots";
    std::filesystem::create_directories(folder);
    engine::SavePng(engine::ScreenPicture(), folder + "/Screenshot_" + name + ".png");
}

std::string ScreenshotTime() {
    std::string time = game::DateTimeUtility::GetNow().Text().substr(2); // "26-12-22 18:40:05"
    // File names on Windows can't contain colons.
    std::erase_if(time, [](char c) { return c == '-' || c == ':'; });
    std::ranges::replace(time, ' ', '_');
    return time;
}

void Match3GameMainTest::TakeScreenshot() {
    SaveScreenshot("level_" + std::to_string(level) + "_" + ScreenshotTime());
}

void Match3GameMainTest::TakeAllScreenshots() { Run(TakeAll()); }

engine::Routine Match3GameMainTest::TakeAll() {
    const size_t count = Match3StagesDB::Instance()->stages.size();
    for (size_t i = 1; i <= count; i++) {
        Go(int(i));
        // Go only starts the stage; the wait gives the board time to be drawn before the picture
        // is taken.
        co_await engine::Seconds{0.5};
        SaveScreenshot("level_" + std::to_string(i));
        co_await engine::Seconds{0.1};
    }
}

void Match3GameMainTest::OnStageEnded(bool isWon) {
    if (!isWon) GameScreen::Main()->ShowMoves(game::CustomLocalization::Get("level_failed"));
    const float pause = isWon ? 1 : 2; // the board flies out, or the loss is told
    // `level` is read when the pause is over, not when the stage ends.
    game::ExecuteUtility::ExecuteAfterSeconds(engine::Ref(this), pause,
                                              [this, isWon] { Go(isWon ? level + 1 : level); });
}

} // namespace ZVMatch3
