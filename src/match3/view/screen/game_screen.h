#pragma once

#include <vector>

#include "core/scenes/input_handler.h"
#include "core/scenes/navigation_manager.h"
#include "engine/ui/text.h"
#include "match3/board/game/stage_state.h"
#include "match3/board/interfaces/board_screen.h"
#include "match3/board/levels/match3_game_params.h"
#include "match3/view/screen/game_starter.h"
#include "match3/view/screen/goals_panel.h"
#include "match3/view/screen/level_banners.h"
#include "match3/view/screen/tutorial_hand_controller.h"
#include "match3/view/screen/tutorial_mask.h"

namespace ZVMatch3 {

class AirBalloonController;
class PowerupPlacementHandler;
class PowerupsPanel;
class RankedBoostersStartAnimation;

// Where a stage is played. Its boards stand side by side, a screen's width apart, and are played in a row: a
// win leads on to the next, a loss ends the stage.
//
//     Show    clones the levels, makes the boards, tells the goals
//       |     then, when the message has gone:
//     runner  scrolls to a board -> starts it -> waits for its end -> next board
//       |
//     listener->OnGameComplete
class GameScreen : public engine::Component,
                   public BoardScreen,
                   public game::IRemoveFromHistoryEventListener {
public:
    static engine::Ref<GameScreen> Main(); // the one that was created last
    static bool WasPlayed();               // a stage was started in this run

    // ---- set up by the scene
    std::vector<engine::Ref<engine::SceneObject>> listImg; // background pictures, by stage band
    engine::Ref<engine::ui::RawImage> roomBehind;          // in their place for who comes from home
    engine::Ref<engine::SceneObject> background;           // with all of them
    engine::Ref<engine::SceneObject> addmoveAnim;          // seen when moves are added
    engine::Ref<engine::SceneObject> conffettiParticle;
    engine::Ref<engine::ui::CanvasGroup> visibleObjects; // while there is a board to play
    engine::Ref<GoalsPanel> goalsPanel;
    engine::Ref<ShuffleContainer> shuffleContainer;
    engine::Ref<MovesContainer> movesContainer;
    engine::Ref<WellDoneContainer> wellDoneContainer;
    engine::Ref<GameTapToContinueContainer> tapToContinueContainer;
    engine::Ref<TutorialMask> tutorialMask;
    engine::Ref<TutorialHandController> tutorialHand;
    engine::Ref<game::InputHandler> inputHandler;
    engine::Ref<engine::ui::RectTransform> gamePlayAreaContainer, screenRect;
    engine::Ref<engine::ui::Text> levelLabel;
    engine::Ref<engine::SceneObject> exitButton;
    engine::Ref<PowerupsPanel> powerupsPanel;
    engine::Ref<PowerupPlacementHandler> powerupPlacement;
    engine::Ref<RankedBoostersStartAnimation> rankedBoosters;
    engine::Ref<AirBalloonController> airBalloon;
    engine::Ref<GameStarter> gameStarter;

    // ---- a stage
    Match3GameParams initParams; // of the one that runs
    std::shared_ptr<StageState> stageState = std::make_shared<StageState>();

    void Show(const Match3GameParams& params);
    void DestroyCreatedObjects(); // the boards, and what is known of the stage
    void OnRemovedFromNavigationHistory() override { DestroyCreatedObjects(); }

    void EndCurrentGame(bool hasLeft = false); // the board that is played is lost
    bool IsPlaying() const;                    // a board is played that is neither won nor lost

    void AddMoves(int count); // to the board that is played, if there is one

    void ButtonCallback_OnExitButtonPressed();
    void ButtonCallback_OnSettingButtonClicked();
    void ExitGameConfirmDialogCallback_OnExit(bool shouldExit);
    void Callback_ShowActivatePowerup(PowerupStock& powerup); // the player wants to use one

    void HideAll();
    void HideVisibleObjects();
    void Active(); // shows the background of the current stage
    // Stages that lie side by side share a background. The last band is for all that come after it.
    static constexpr int Bands = 12;
    static int BandOf(int stageIndex);
    void ShowAddedMoves();

    // ---- for the board
    std::shared_ptr<StageState> GetStageState() const override { return stageState; }
    void Match3GameCallback_OnGameWon(const GameCompleteParams& completeParams) override;
    void Match3GameCallback_OnGameOutOfMoves(const GameCompleteParams& completeParams) override;
    std::optional<PlayArea> GamePlayArea() const override;
    void UpdateMovesCount() override;
    void SetMovesCount(int movesCount) override;
    void UpdateScore() override;
    void ShowCoins() override;
    void SetCoinsCount(int64_t coinsCount) override;
    void UpdateCollectedCount(const GoalBase& goal) override;
    void PutOnGoal(const GoalBase& goal, engine::Ref<engine::SceneObject> effect) override;
    std::optional<engine::Vec3> GoalPosition(const GoalBase* goal) const override;
    std::optional<engine::Vec3> CoinsPosition() const override;
    std::optional<engine::Vec3> MovesPosition() const override;
    void ShowArrowsOnAvailablePowerups() override;
    void ReinitPowerups() override { RefreshPowerups(); }
    void RefreshPowerups() override;
    void ShowPowerupPlacement(const PlacementInitArguments& arguments) override;
    void ShowPurchaseBooster(PowerupStock& powerup, std::function<void(bool)> onBought) override;
    float ShowRankedBoosters(int rankLevel) override;
    engine::Routine ShowShuffle() override;
    engine::Routine HideShuffle() override;
    void ShowMoves(const std::string& text) override;
    void ShowWellDone(std::function<void()> onComplete) override;
    void ShowConfetti() override;
    void ShowTapToContinue(std::function<void()> onTapped) override;
    void HideTapToContinue() override;
    void ShowTutorialHighlight(const TilesSlotsProvider& cells) override;
    void HideTutorialHighlight() override;
    void ShowTutorialHand(engine::Vec3 from, engine::Vec3 to, bool isTap) override;
    void HideTutorialHand() override;
    std::shared_ptr<ChipAffectorBase> NewMatchPreview(const MatchPreviewArguments& arguments) override;
    std::shared_ptr<ChipAffectorBase> NewDiscoPreview(const DiscoPreviewArguments& arguments) override;

    void Created() override;
    void Started() override;
    void Update() override;
    void Destroyed() override;

private:
    void FitBoards();
    engine::Vec3 OffsetOf(size_t board) const;
    void StartGame();
    void CreateBoard(std::shared_ptr<LevelDefinition> level, engine::Vec3 offset);
    void TellGoals(); // play begins after that
    void TakeBoughtMoves();
    void StartRunner();
    engine::Routine RunStage(std::shared_ptr<StageState> stage);
    engine::Routine ScrollFromLastToFirst(std::shared_ptr<StageState> stage);
    engine::Routine ScrollToNext(std::shared_ptr<StageState> stage, size_t next);
    engine::Routine AddExtraMoves(int count);
    void ForgetStage();

    engine::Vec3 fittedCorner{0}; // of the play area that the boards were fitted to
};

} // namespace ZVMatch3
