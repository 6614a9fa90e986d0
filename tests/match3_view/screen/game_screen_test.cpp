/*
 * Runs stages of one or more boards on the real level screen and checks its scrolling, counters,
 * goals, messages and ways out. Starter plays the part of the game around the screen: it makes the
 * boards the screen asks for, destroys them on demand and notes which events it hears. Show hands
 * levels to the screen, frames are stepped, and End reports a board as won or lost in place of a
 * player. Boards, counters and goals share the screen's stageState, which lasts until the next
 * Show.
 */
#include "core/player/player_data.h"
#include "effects/decor_blur_image_manager.h"
#include "engine/draw/screen.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/levels/match3_stages_db.h"
#include "match3/view/screen/exit_game_confirm_dialog.h"
#include "match3/view/screen/game_screen.h"
#include "match3/view/screen/game_screen_look.h"
#include "match3/view/screen/pre_game_goal.h"
#include "match3/view/screen/stage_goals_config.h"
#include "match3_view/views_test.h"

// Stages on the level screen, with boards that nobody plays: the tests say how they end.

namespace ZVMatch3 {
namespace {

using testing::ElementsAre;
using testing::FloatNear;

// Both maker of the boards and listener to the stage. The games list follows the boards in the
// order they were asked for, so games[0] is the first one to be played.
struct Starter : engine::Component, GameStarter, Match3GameListener {
    std::vector<engine::Ref<Match3Game>> games;
    std::vector<std::string> heard;

    engine::Ref<Match3Game> CreateGame() override {
        auto place = engine::Builder(*object).Child("game");
        auto game = place.Add<Match3Game>();
        game->boardContainer = &place.Child("board").Object();
        games.push_back(game);
        return game;
    }
    void DestroyCreatedGameObjects() override {
        // The list is emptied before the boards are destroyed, so nothing that happens on the way
        // can meet a half-removed one through it. The next stage then starts again at index 0.
        for (const auto& game : std::exchange(games, {})) engine::Destroy(game->object);
    }
    void OnGameStarted(const GameStartedParams&) override { heard.emplace_back("started"); }
    void OnGameComplete(const GameCompleteParams& params) override {
        heard.emplace_back(params.isWin ? "won" : "lost");
    }
};

// A plain five by five board with one goal of 10 pieces. Tests tell boards apart by the number of
// moves and the goal's colour.
std::shared_ptr<LevelDefinition> Level(int moves, ItemColor goal = ItemColor::Red) {
    auto level = std::make_shared<LevelDefinition>();
    level->size = {5, 5};
    level->EnsureSizeAndInit();
    for (SlotDefinition& cell : level->slots) cell.slotType = SlotType::PlayingSpace;
    level->goals = {moves, {{.itemColor = goal, .collectCount = 10}}};
    return level;
}

struct GameScreenTest : ViewsTest {
    engine::Ref<engine::Camera> camera = New("camera").At({0, 0, -10}).Add<engine::Camera>();
    engine::Ref<Starter> starter = New("starter").Add<Starter>();
    engine::Ref<GameScreen> screen;

    GameScreenTest() {
        // Nothing is drawn in these tests; they change the size of the Screen object and read back
        // the layout.
        engine::Screen::Get().draws = false;
        camera->isMain = true;
        // The screen is made from a template, so the starter is already in place when the instance
        // comes to life.
        screen = engine::Instantiate(engine::Template<GameScreen>("screen", [&](engine::Builder& build) {
            auto made = BuildGameScreen(build.Child("all"), camera);
            made->gameStarter = starter;
            return made;
        }));
        // Each test begins at the same level, as the count of moves below depends on it.
        game::PlayerData::Current().match3Data.level = 1;
    }
    void Show(std::vector<std::shared_ptr<LevelDefinition>> levels, int extraMoves = 0) {
        Match3GameParams params;
        params.levelsList = std::move(levels);
        params.listener = starter;
        params.extraMoves = extraMoves;
        params.setRandomSeed = true;
        screen->Show(params);
    }
    // Calls the screen's callback as a finished game would, with the stage's current state. The
    // board itself knows nothing of it.
    void End(size_t board, bool isWin) {
        screen->Match3GameCallback_OnGameWon(
            {.isWin = isWin, .stageState = screen->stageState, .game = starter->games[board]});
    }
    // Which board stands in the middle, in screens' widths.
    float View() const { return -starter->games[0]->object->Position().x / Width(); }
    // The second board stands one screen's width beside the first, so its offset is that width.
    // This needs a stage of at least two boards.
    float Width() const { return screen->stageState->gameProgressList[1]->offset.x; }
};

TEST_F(GameScreenTest, MovesAreCountedOverAllBoards) {
    game::PlayerData& player = game::PlayerData::Current();
    player.giam_movecount = 5;
    // Both boards together give 20 + 15 moves and 3 additional ones, less the 4 and 6 used: 28. On
    // levels 15 to 200 the 5 set above are taken off as well, which leaves 23. The four cases
    // stand on either side of both limits.
    for (auto [level, left] : {std::pair{14, 28}, {15, 23}, {200, 23}, {201, 28}}) {
        player.match3Data.level = level;
        Show({Level(20), Level(15)});
        starter->games[0]->board.additionalMoves = 3;
        starter->games[0]->board.userMovesCount = 4;
        starter->games[1]->board.userMovesCount = 6;
        // The count has to rest on the level the stage was shown for. Read anew, 14 would become
        // 15 and lose 5 moves, and 200 would become 201 and gain them.
        player.match3Data.level++; // as a win has it
        EXPECT_EQ(screen->stageState->MovesRemaining(), left) << "level " << level;
        screen->UpdateMovesCount();
        EXPECT_EQ(screen->goalsPanel->movesCountLabel->GetText(), std::to_string(left));
        EXPECT_EQ(screen->visibleObjects->alpha, 1);
        // Leaves the widgets hidden for the next round, where Show has to bring their alpha back
        // to 1.
        screen->HideVisibleObjects(); // as after a win
        Frames(10);
    }
}

TEST_F(GameScreenTest, GoesFromBoardToBoardUntilOneIsLost) {
    Show({Level(9), Level(9), Level(9)});
    EXPECT_THAT(starter->heard, ElementsAre("started"));
    EXPECT_NEAR(View(), 2, 1e-3f); // the last one is seen first
    // Half a second in, the view still rests on the last board before it starts to scroll back to
    // the first.
    Frames(30);
    EXPECT_NEAR(View(), 2, 0.05f);
    Frames(160); // 0.8 s for each screen
    EXPECT_NEAR(View(), 0, 1e-3f);
    // Boards are all made by Show, but a board starts when the view has reached it.
    EXPECT_TRUE(starter->games[0]->gameStarted);
    EXPECT_FALSE(starter->games[1]->gameStarted);

    End(0, true);
    Frames(32);
    EXPECT_NEAR(View(), 0.5f, 0.05f);
    Frames(32);
    EXPECT_NEAR(View(), 1, 1e-3f);
    EXPECT_TRUE(starter->games[1]->gameStarted);
    // The board that was left stops updating, though it goes on existing until the stage is taken
    // away.
    EXPECT_TRUE(starter->games[0]->board.isUpdateSuspended);

    // A lost board ends the whole stage: the third one doesn't start and the view stays where it
    // is. The listener hears one result for the stage, so the win of the first board wasn't told
    // to it.
    End(1, false);
    Frames(120);
    EXPECT_THAT(starter->heard, ElementsAre("started", "lost"));
    EXPECT_FALSE(starter->games[2]->gameStarted);
    EXPECT_NEAR(View(), 1, 1e-3f);
}

TEST_F(GameScreenTest, IsLeftAtOnceOnTheWayToABoard) {
    Show({Level(9), Level(9)});
    Frames(60);
    // Pressed while the view is still scrolling. No move has been made, so no question is asked;
    // the stage counts as lost and the first board must not start afterwards.
    screen->ButtonCallback_OnExitButtonPressed();
    Frames(1);
    EXPECT_THAT(starter->heard, ElementsAre("started", "lost"));
    EXPECT_FALSE(starter->games[0]->gameStarted);
}

TEST_F(GameScreenTest, BoardsFitAScreenThatChangesItsShape) {
    // Place and scale of every board, to compare two layouts as plain lists of numbers.
    auto places = [&] {
        std::vector<float> all;
        for (const auto& game : starter->games)
            for (float each : {game->boardContainer->Position().x, game->boardContainer->WorldScale().x})
                all.push_back(each);
        return all;
    };
    Show({Level(9), Level(9)});
    Frames(60); // it still scrolls
    // The width changes in the middle of the scrolling, so both the way still to go and the
    // boards' scale have to be worked out again.
    engine::Screen::Get().width = 1200;
    Frames(200);
    const auto fitted = places();
    // The measure is a stage shown at the new width from the start and given the same 60 + 200
    // frames. Show has the old boards destroyed, so both lists are of equal length.
    Show({Level(9), Level(9)});
    Frames(260);
    EXPECT_THAT(fitted, testing::Pointwise(FloatNear(1e-3f), places()));
}

TEST_F(GameScreenTest, ALessonsHandFollowsItsCells) {
    auto level = Level(9);
    // Two matching cells and a swipe from (2, 1) to (2, 0): the hand is expected over the cell the
    // swipe begins in.
    level->tutorialMatches = {{.isEnabled = true,
                               .matchingSlots = {{0, 0}, {1, 0}},
                               .slotToSwipe = {2, 1},
                               .exchangeSlot = {2, 0}}};
    Show({level});
    Frames(30);
    const Match3Game& game = *starter->games[0];
    EXPECT_EQ(screen->tutorialMask->object->LocalScale().x, game.BoardContainerScale()) << "its light, too";
    // A new width gives the board another scale and place. The hand has to move with it, so the
    // cell's world position is worked out after the change.
    engine::Screen::Get().width = 1200;
    Frames(2);
    const engine::Vec3 cell = game.LocalToWorldPosition(game.LocalPositionOfCenter({2, 1}));
    const engine::Vec3 hand = screen->tutorialHand->handContainer->Position();
    EXPECT_NEAR(hand.x, cell.x, 0.01f);
    EXPECT_NEAR(hand.y, cell.y, 0.01f);
}

TEST_F(GameScreenTest, ABoardThatHasLeftStaysAwayWhateverTheScreensShape) {
    Show({Level(9)});
    Frames(30);
    const auto game = starter->games[0];
    const float middle = game->boardContainer->Position().y;
    // Sends the board down off the screen. It is suspended as well, so what moves it afterwards
    // can only be the new layout, which must keep it away.
    game->StartWinScreenBoardAnimation();
    game->SuspendGame();
    Frames(120);
    const float away = game->boardContainer->Position().y;
    EXPECT_LT(away, middle - 10);
    engine::Screen::Get().width = 1200;
    Frames(5);
    // The tolerance is wide because fitting to the new width may shift the board a little.
    // Returning to the middle would be more than 10 units.
    EXPECT_NEAR(game->boardContainer->Position().y, away, 1);
}

TEST_F(GameScreenTest, TheRoomBehindTheBoardKeepsItsProportions) {
    // Has to come before Show, so that there is a texture to put behind the board and to take the
    // proportions from.
    game::DecorBlurImageManager::PrepareBgTexture();
    Show({Level(9)});
    const float shape =
        float(screen->roomBehind->texture->width) / float(screen->roomBehind->texture->height);
    const auto& picture = engine::ui::RectTransform::On(*screen->roomBehind->object);
    // The picture keeps its shape and still covers the canvas both ways, so on a narrow or wide
    // screen it must overhang on one side instead of being stretched.
    for (int width : {1920, 1200, 2600}) {
        engine::Screen::Get().width = width;
        Frames(3);
        const engine::Vec2 size = picture.Size(), covered = engine::ui::Canvas::Of(*picture.object)->Size();
        EXPECT_NEAR(size.x / size.y, shape, 1e-3f) << width;
        EXPECT_GE(size.x, covered.x) << width;
        EXPECT_GE(size.y, covered.y) << width;
    }
}

TEST_F(GameScreenTest, MovesThatWereWonBeforehandComeAfterAMoment) {
    game::PlayerData::Current().boughtMoves = 5; // for a level of the game: this one is tried out
    // The counter starts at the level's own 9 moves. The extra 3 follow after about a second and a
    // half: 88 frames are still before that moment, 92 past it.
    Show({Level(9)}, 3);
    EXPECT_EQ(screen->goalsPanel->movesCountLabel->GetText(), "9");
    EXPECT_TRUE(starter->games[0]->gameStarted);  // a single board starts at once
    // Set while the extra moves are on their way, so they have to be added to it, not put in its
    // place: 9 + 5 = 14, then 17.
    starter->games[0]->board.additionalMoves = 5; // bought for an earlier one
    Frames(88);
    EXPECT_EQ(screen->stageState->MovesRemaining(), 14);
    Frames(4);
    EXPECT_EQ(screen->stageState->MovesRemaining(), 17);
    EXPECT_EQ(screen->goalsPanel->movesCountLabel->GetText(), "17");
    EXPECT_EQ(game::PlayerData::Current().boughtMoves, 5);
}

TEST_F(GameScreenTest, WhatIsToldInTheMiddleStandsThereAlone) {
    Show({Level(9)}, 3);
    // The boosters take the middle first. The added moves wait for them: not yet there after 90
    // frames, they are shown by 150.
    screen->ShowRankedBoosters(1);
    Frames(90);
    EXPECT_FALSE(screen->addmoveAnim->IsActive());
    Frames(60);
    EXPECT_TRUE(screen->addmoveAnim->IsActive());
    // Two messages in a row: the later one has to put the number of moves away.
    screen->ShowMoves("5");
    screen->ShowWellDone([] {});
    EXPECT_FALSE(screen->movesContainer->object->IsActive());

    auto lesson = Level(9);
    // A lesson keeps the middle for itself, so the extra moves of this stage aren't announced over
    // it.
    lesson->tutorialMatches = {{.isEnabled = true, .slotToSwipe = {2, 1}, .exchangeSlot = {2, 0}}};
    Show({lesson}, 3);
    Frames(90);
    EXPECT_FALSE(screen->addmoveAnim->IsActive());
}

TEST_F(GameScreenTest, AddedMovesAreToldOnceMoreWhileTheyAreSeenAndNotToAnotherStage) {
    Show({Level(9)}, 3);
    // The first stage's extra moves are still under way when the second is shown. That one has
    // none, so the pending message must go with its stage.
    Frames(15);
    Show({Level(9)});
    Frames(60);
    EXPECT_FALSE(screen->addmoveAnim->IsActive());

    screen->ShowAddedMoves();
    // The message lasts between 40 and 80 frames. Told again after 40, it starts anew: it is still
    // seen 40 frames later and gone after 80. A first timer left running would have hidden it too
    // early.
    Frames(40);
    screen->ShowAddedMoves();
    Frames(40); // the first ones would have gone
    EXPECT_TRUE(screen->addmoveAnim->IsActive());
    Frames(40);
    EXPECT_FALSE(screen->addmoveAnim->IsActive());
}

TEST_F(GameScreenTest, AsksBeforeABegunLevelIsLeft) {
    Show({Level(9)});
    screen->ButtonCallback_OnExitButtonPressed(); // nothing is lost yet
    Frames(2);
    EXPECT_THAT(starter->heard, ElementsAre("started", "lost"));

    Show({Level(9)});
    // One move is enough for the level to count as begun, and from then on leaving brings up the
    // dialog.
    starter->games[0]->board.userMovesCount = 1;
    auto dialog = NavigationManager::Instance()->GetObject<ExitGameConfirmDialog>();
    // The same stage is asked about twice: first the player stays, then leaves. The dialog has to
    // work again after it was closed.
    for (bool leaves : {false, true}) {
        screen->ButtonCallback_OnExitButtonPressed();
        EXPECT_TRUE(dialog->object->IsActive());
        EXPECT_EQ(dialog->goalPrefabsPool.usedObjects.size(), 1u);
        EXPECT_FALSE(dialog->rankedContainer->mainContainer->IsActive()) << "no row of wins";
        EXPECT_TRUE(starter->games[0]->board.isUpdateSuspended);
        // Mind the names: OnQuit leaves the level, while OnExit just closes the dialog and lets
        // the board go on.
        leaves ? dialog->ButtonCallback_OnQuit() : dialog->ButtonCallback_OnExit();
        EXPECT_FALSE(dialog->object->IsActive());
        EXPECT_TRUE(screen->object->IsActive());
        EXPECT_EQ(starter->games[0]->board.isUpdateSuspended, leaves);
        Frames(2);
        // Two entries came from the first stage and one from the start of this one. Leaving adds
        // the fourth.
        EXPECT_EQ(starter->heard.size(), leaves ? 4u : 3u);
    }
}

TEST_F(GameScreenTest, TakesTheBoardsAwayWhenItLeavesTheStack) {
    Show({Level(9), Level(9)});
    const auto game = starter->games[0];
    // A weak pointer shows whether the state is still held by someone without holding it itself.
    const std::weak_ptr<StageState> stage = screen->stageState;
    auto kept = stage.lock(); // as by its result
    screen->ShowAddedMoves();
    // Leaving the stack destroys the boards and empties the state's goals and list of boards, even
    // while someone else still keeps that state. It must not go on pointing to games that no
    // longer exist.
    NavigationManager::Instance()->Pop(true);
    Frames(1);
    EXPECT_FALSE(game);
    EXPECT_TRUE(kept->goals.GetActiveGoals().empty());
    kept = nullptr;
    EXPECT_TRUE(screen->stageState->gameProgressList.empty());
    // The screen itself keeps the emptied state until the next stage replaces it. The message
    // asked for before the screen was left must not turn up in the new stage either.
    Show({Level(9)}); // nothing holds the old one any more
    EXPECT_TRUE(stage.expired());
    EXPECT_FALSE(screen->addmoveAnim->IsActive());
}

TEST_F(GameScreenTest, PlaysCopiesOfLevels) {
    auto level = Level(9);
    Show({level});
    // Another object with the same contents, so what happens on the board can't change the level
    // that was passed in.
    EXPECT_NE(starter->games[0]->level, level);
    EXPECT_EQ(starter->games[0]->level->goals.movesCount, 9);
}

// ---- the counters

TEST_F(GameScreenTest, GoalsAreToldAsTheyAreCounted) {
    for (const char* name :
         {"garden_05", "garden_10", "seaside_19", "seaside_26", "winter_32", "winter_33"}) {
        // The goals told before a game and the counters during it come by two ways: one from the
        // stage's level reference, the other from the level shown. Text and picture must agree for
        // each goal, in the same order.
        Stage stage;
        stage.levelReference.levelName = name;
        Show({std::make_shared<LevelDefinition>(*stage.levelReference.Level())});
        const auto told = StageGoalsConfig::Of(stage).goals;
        const auto& counted = screen->goalsPanel->uiGoalsList;
        // Fatal, as the loop indexes both lists with one counter.
        ASSERT_EQ(told.size(), counted.size());
        for (size_t i = 0; i < told.size(); i++) {
            auto item = engine::Instantiate(PreGameGoal, &root);
            item->Init(told[i]);
            SCOPED_TRACE(fmt::format("{}, {}", name, engine::NameOf(told[i].chipType)));
            EXPECT_EQ(item->label->GetText(), counted[i]->collectedCount->GetText());
            EXPECT_TRUE(item->image->sprite);
            EXPECT_EQ(item->image->sprite, counted[i]->genericChipImage->sprite);
        }
    }
}

TEST_F(GameScreenTest, GoalsStandInAColumn) {
    Show({Level(9, ItemColor::Red), Level(9, ItemColor::Blue), Level(9, ItemColor::Green)});
    const float height = screen->goalsPanel->goalsPool.TemplateSize().y;
    std::vector<float> places;
    // Measured in heights of one widget, so the check holds whatever its size: three goals stand
    // at 1, 0 and -1, the first on top and the column centred.
    for (const auto& widget : screen->goalsPanel->uiGoalsList)
        places.push_back(widget->object->LocalPosition().y / height);
    EXPECT_THAT(places, ElementsAre(FloatNear(1, 1e-4f), FloatNear(0, 1e-4f), FloatNear(-1, 1e-4f)));

    // Boards with the same goal share one counter, which adds up their numbers: 10 + 10 = 20.
    Show({Level(9, ItemColor::Red), Level(9, ItemColor::Red)}); // the same goal
    ASSERT_EQ(screen->goalsPanel->uiGoalsList.size(), 1u);
    auto widget = screen->goalsPanel->uiGoalsList[0];
    EXPECT_EQ(widget->collectedCount->GetText(), "20");
    // Eleven on each board is one more than either asks for. The sum has passed 20, so the number
    // gives way to the tick instead of falling below zero.
    for (const auto& game : starter->games)
        for (int i = 0; i < 11; i++) game->goals.OnPickupGoal(game->goals.goals[0].get());
    screen->UpdateCollectedCount(*starter->games[1]->goals.goals[0]);
    EXPECT_FALSE(widget->collectedCount->object->IsActive());
    EXPECT_TRUE(widget->completeTickMark->IsActive());
}

TEST_F(GameScreenTest, TheScoreRunsUpToItsNumber) {
    // At 60 frames a second, 600 points begin with a step of 20. At 500 the steps are far smaller,
    // and dropping their fractions could leave the label short of its number or stuck.
    for (double rate : {60.0, 500.0}) {
        Show({Level(9)});
        starter->games[0]->board.userScore = 600;
        screen->UpdateScore();
        app.Frame(1 / rate);
        if (rate == 60) EXPECT_EQ(screen->goalsPanel->pointsLabel->GetText(), "20");
        // Five seconds at either rate, 300 frames or 2500, so both runs have the same time to
        // arrive.
        for (int i = 0; i < 5 * rate; i++) app.Frame(1 / rate);
        EXPECT_EQ(screen->goalsPanel->pointsLabel->GetText(), "600") << rate;
    }
}

} // namespace
} // namespace ZVMatch3
