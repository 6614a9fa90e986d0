#pragma once

#include "core/scenes/currency_panel.h"
#include "core/scenes/ui_layer.h"
#include "core/scenes/visibility_helper.h"
#include "engine/ui/builder.h"
#include "match3/board/levels/match3_stages_db.h"
#include "screens/stack/loadable_scene.h"

namespace ZVMatch3 {

// A screen of the stack from which the player plays the next stage, for the stars that rooms and cars are
// bought with. It hears how the stage ends, and is back when all that belongs to it has closed.
class StageScreen : public game::UILayer, public Match3GameListener {
public:
    // ---- set up by the recipe
    std::vector<engine::Ref<engine::SceneObject>> widgetsToHide; // what belongs to one state of the screen
    std::vector<engine::Ref<engine::SceneObject>> controlWidgets;
    engine::Ref<engine::ui::Text> levelCountLabel;
    engine::Ref<engine::SceneObject> coinRect, starRect; // where what was won flies to
    engine::Ref<CurrencyPanel> currencyPanel;
    engine::Template<engine::Component> confettiParticle;

    bool disableBackground = false; // what it shows stays in sight behind the levels

    int64_t wonCoinsCount = 0; // of the last win

    void ButtonCallback_PlayButtonClick() { ShowPregameDialog(); }
    void ShowPregameDialog();
    void StartGame(const Match3GameParams& initParams);
    void OnAllLifesRefilled() { OnLivesBack(); }
    void OnFirstLifeRefilled() { OnLivesBack(); }
    void ButtonCallback_OnLivesClicked();
    void ButtonCallback_OnSettingsButtonPress();
    void ShowConfettiParticle(); // over what was just bought

    void OnGameStarted(const GameStartedParams& startedParams) override;
    void OnGameComplete(const GameCompleteParams& completeParams) override;

    virtual void Init() = 0; // as it becomes the top screen, and when a dialog of its own has closed

protected:
    // A room or a car is complete: well done, its gifts, and then all of them. It counts as passed once its
    // gifts are the player's: until then who shows it comes here again.
    void ShowCompletion(const LoadableScene& completed, const std::string& title,
                        std::function<void()> showAll);
    virtual void HideForDialog() = 0; // what shows itself over the room or the car
    virtual void OnLevelShown() {}
    void ShowStageNumber();

private:
    void OnLivesBack();
    void OnWin(const GameCompleteParams& completeParams, Stage* stage);
    void OnWinScreenAnimationMiddle();
    void ShowOutOfLives(int levelIndex, bool asksToPlay);
};

// What such a screen shows over its room or car: what the player has, the way into the next level, the
// settings, and what is seen while something is loaded, or couldn't be.
struct StageControls {
    engine::Ref<engine::ui::RectTransform> controls; // left of the play button there is room for more
    VisualStyleSet loading, retry, loaded;
    engine::Ref<engine::ui::Slider> progressBar;
    engine::Ref<engine::ui::Button> retryButton;
    engine::Ref<engine::SceneObject> play, settings, lives, coins;
    engine::Ref<engine::SceneObject> hard, nightmare; // the play button's faces, over the usual one; hidden
};
StageControls BuildStageControls(const engine::ui::Builder& place, StageScreen& screen);
// One of the round buttons along the lower edge, so far from the left and from below.
engine::ui::Made<engine::ui::Button> AddRoundButton(const engine::ui::Builder& place, const std::string& name,
                                                    const std::string& icon, float x, float y = 92);

} // namespace ZVMatch3
