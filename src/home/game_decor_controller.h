#pragma once

#include "core/scenes/screen_fitting.h"
#include "home/hud/dialogue_controller.h"
#include "home/hud/post_decor_complete_effect.h"
#include "home/hud/ui_transition_director.h"
#include "home/items/design_controller.h"
#include "home/items/room_design.h"
#include "home/tutorial_controller.h"

namespace Decor {

// The life of one visit at home. It loads the room in which the player is, hands its things to the shop, lets
// the neighbours speak, greets with a pop-up, and after the last purchase gives the show, its reward and the
// next room. Every arrival loads the scene anew.
class GameDecorController : public engine::Component {
public:
    engine::Ref<game::CameraSetup> cameraSetup;
    engine::Ref<DesignController> designController;
    engine::Ref<TutorialController> tutorialController;
    engine::Ref<DialogueController> dialogueController;
    engine::Ref<PostDecorCompleteEffect> postDecorCompleteEffect;
    engine::Ref<GameUITransitionDirector> uiTransitionDirector;

    void ShowPopupMatch3Preparing(); // the play button

    void Created() override;
    void Started() override;
    void Update() override;
    void Destroyed() override;

private:
    // ---- the room
    void LoadRoom();
    void BeginVisit();
    void ConnectViews();
    void CheckCanUnlockNextRoom();

    // ---- the arrival
    bool ShowStartDialogs(); // true if there is something to say
    void OnDialogFinish();
    bool Teach(); // true if a lesson is due
    void Greet();
    engine::Routine GreetOnceFree();

    // ---- purchases
    void OnItemUnlocked(engine::Ref<DesignItemView> item);
    bool SpeakAfter(const DesignItemView& item);
    void FinishRoom(bool isSomebodySpeaking);
    void PlayPostDecorCompleteEffect();
    engine::Routine PlayShow();
    void OfferReward();

    void OnPopupShow() { uiTransitionDirector->ForceCloseAllView(Over::Popup, true); }
    void OnPopupClear();

    const game::RoomData* roomData = nullptr; // none: it couldn't be loaded
    std::vector<engine::Ref<DesignItemView>> items;
    int randomUnlockDialogsCount = 0; // so many more purchases pass without a word
};

} // namespace Decor
