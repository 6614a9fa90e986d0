#pragma once

#include "match3/view/screen/tutorial_hand_controller.h"
#include "rooms/characters/character_speach_bubble.h"
#include "rooms/model/room_characters.h"
#include "rooms/model/rooms_db.h"
#include "rooms/model/visual_object_particles.h"
#include "rooms/screen/confirm_purchase_panel.h"
#include "rooms/screen/decorate_room_scene_visual_item.h"
#include "rooms/screen/group_footer.h"
#include "rooms/screen/variation_panel.h"
#include "screens/dialogs/text_dialog.h"
#include "screens/level/stage_screen.h"
#include "screens/level/star_consume_animation.h"
#include "screens/level/wide_aspect_bars.h"
#include "screens/stack/screen_stack.h"

namespace ZVMatch3 {

// The room that the player decorates with stars. Every way through it ends by showing the room anew:
//
//     buy button -> purchase -> looks -> messages -> room, or its end: well done, gifts, all rooms
//     tap on what is owned   -> looks            -> room
//     play -> before the level -> level -> win   -> room
class DecorateRoomScreen : public StageScreen, public RoomSpeachBubbles {
public:
    struct Room {
        RoomsDB::Room* loadedRoom = nullptr;
        engine::Ref<DecoratingScene> sceneBehaviour;
    };
    enum class UIItemName { PlayButton = 0, SettingsButton = 1, CoinsBar = 2, HeartsBar = 3 };
    struct UIItemSetup {
        UIItemName name;
        engine::Ref<engine::SceneObject> widget;
    };
    // The device's tilt, smoothed.
    struct Accelerometer {
        engine::Vec3 currentPosition{0}; // each from -1 to 1
        float lowPassFilter = 0.5f;
        void Init();
        void Update();
    };

    // ---- set up by the recipe
    std::vector<engine::Ref<engine::SceneObject>> levelDifficultyWidgets;
    VisualStyleSet normalDifficultySlyle, hardDifficultySlyle, nightmareDifficultySlyle;
    engine::Ref<TutorialHandController> tutorialHand;
    ComponentPool<CharacterSpeachBubble> speachBubblePool;
    engine::Ref<engine::ui::CanvasGroup> bubbleGroup;
    engine::Ref<GroupFooter> groupFooter;
    engine::Ref<WideAspectBars> aspectBars;
    engine::Ref<StarConsumeAnimation> starConsumeAnimation;
    std::vector<UIItemSetup> uiItemSetups;       // hidden before stages that ask for it
    engine::Ref<engine::SceneObject> giftNotice; // while a daily gift waits
    float marginsPsdSize = 30;                   // pixels of the picture that may move out of sight
    bool useAccelerometer = true;                // the room moves as the device is tilted
    engine::Ref<ItemSelectionButton> itemSelect;
    engine::Ref<VisualObjectParticles> visualObjectParticles;
    ComponentPool<DecorateRoomSceneVisualItem> visualItemsPool;
    engine::Ref<engine::ui::Slider> progressBarSprite;
    VisualStyleSet loadingSceneStyle, retryLoadingStyle, roomLoadedStyle;
    engine::Ref<engine::SceneObject> Loading; // covers the first room for a second, however soon it is there
    engine::Ref<VariationPanel> variationPanel;
    engine::Ref<ConfirmPurchasePanel> confirmPurchasePanel;

    // For those who furnish rooms: things can be had without the stars for them, and every purchase ends as
    // that of the last thing does.
    bool noCoinsForPurchase = false, alwaysPlaySceneCompleteAnimation = false;

    std::optional<Room> activeRoom;                                      // none before the first load
    std::vector<engine::Ref<DecorateRoomSceneVisualItem>> uiVisualItems; // of the room as it is shown now

    // ---- the room
    engine::Ref<DecoratingScene> Scene() const {
        return activeRoom ? activeRoom->sceneBehaviour : engine::Ref<DecoratingScene>();
    }

    bool IsRoomLoaded() const;
    void Init() override { FinishInit(); }
    void FinishInit() override;
    void LoadScene(RoomsDB::Room& room);
    // `isFirstTime`: one comes from elsewhere, not from a panel over the room.
    void InitScene(bool isFirstTime = false);
    void ButtonCallback_OnRetry() { FinishInit(); }
    void ButtonCallback_OnRooms();

    engine::Vec2 TransformWorldToPSDPoint(engine::Vec2 point) const;
    engine::Vec3 TransformPSDToWorldPoint(engine::Vec2 point) const;
    void HideSelectionUI();

    engine::Ref<CharacterSpeachBubble> GetSpeachBubble(CharacterAvatar& avatar) override;
    void SetSpeachBubbleAlpha(float alpha) override { bubbleGroup->alpha = alpha; }

    // ---- what the player does
    void ButtonCallback_OnSceneClick(engine::Vec2 screenPosition);
    void VisualItemCallback_OnBuyItemPressed(DecorateRoomSceneVisualItem& uiItem);
    void ConfirmPurchasePanelCallback_OnConfirm(DecorateRoomSceneVisualItem& uiItem);
    void ConfirmPurchasePanelCallback_OnClosed() { InitScene(); }
    void ShowVariations(DecorateRoomSceneVisualItem& uiItem, bool isPurchased);
    void VariationPanelCallback_OnClosed(VariationPanel& panel);
    void OnGoBack(game::NavigationManager& nav) override;

    // ---- what follows by itself. Without `onComplete` messages and lists of animations end by showing the
    // room again; a single animation just ends
    using Action = std::function<void()>;
    engine::Routine DoShowMessageEnumerator(ProgressMessageList progressMessages,
                                            std::vector<ChangeAnimationArguments> animationParamsList = {},
                                            Action onComplete = {});
    engine::Routine DoShowCharacterAnimation(ChangeAnimationArguments animationParams,
                                             Action onComplete = {});
    engine::Routine DoShowCharacterAnimation(std::vector<ChangeAnimationArguments> animationParamsList,
                                             Action onComplete);
    void Begin(engine::Routine next); // in place of what runs
    void OnCompleteRoom();

    void Enabled() override;
    void Disabled() override;
    void Update() override;

protected:
    void HideForDialog() override;

private:
    engine::Routine DoLoadScene(RoomsDB::Room& room);
    engine::Routine FillLoadingBar();
    void ClosePanels();
    void InitRetry();
    void InitWidgets();
    void ShowNext(bool isFirstTime);
    engine::Routine ShowNextOnceSeen();
    bool IsCovered() const;                                        // by another screen or a pop-up
    engine::Ref<DecorateRoomSceneVisualItem> AutoSelected() const; // that is offered by itself; may be none
    void AskForTerms(bool isFirstTime);
    engine::Routine DoShowMessageEnumerator(TextDialog::MessageArguments message);
    engine::Routine Play(ChangeAnimationArguments animationParams);
    void PlaceSpeachBubbles();

    Accelerometer accelerometer;
    engine::Routine updateEnumerator, loadingBar; // the load
    engine::Routine animationEnumerator;          // messages, or what characters do
};

// The scene "MainUI", and the first screen on its stack.
void MainUIRecipe(engine::Builder& build);
void BuildRoomScreen(const engine::ui::Builder& place, const ScreenStack& stack);

} // namespace ZVMatch3
