/*
 * Runs the room screen through three routines that Update steps: the load, its progress bar, and
 * one chain of messages and character animations. FinishInit either shows the loaded room, loads
 * the active one or offers a retry. InitScene then rebuilds the buy buttons, and ShowNext picks
 * what happens by itself. A purchase goes from a button through the confirm and variation panels
 * to messages, and ends in InitScene or OnCompleteRoom. These steps share activeRoom,
 * uiVisualItems and animationEnumerator, and Begin replaces whatever chain was running.
 */
#include "rooms/screen/decorate_room_screen.h"

#include <algorithm>

#include "core/basics/frame_time.h"
#include "core/inventory/zv_player_settings.h"
#include "core/scenes/navigation_manager.h"
#include "core/scenes/zv_util.h"
#include "core/sound/zv_sound_system.h"
#include "engine/draw/pictures.h"
#include "engine/input/input.h"
#include "engine/lists.h"
#include "engine/log.h"
#include "engine/texts.h"
#include "match3/view/powerups/gifts_definition_db.h"
#include "rewards/credit.h"
#include "rooms/characters/character_avatar.h"
#include "rooms/screen/select_room_screens.h"
#include "screens/dialogs/dialog.h"
#include "screens/dialogs/gift_box_screen.h"
#include "screens/level/well_done_screen.h"
#include "screens/stack/screen_stack.h"
#include "screens/widgets/said.h"

namespace ZVMatch3 {

using engine::NextFrame;
using engine::Ref;
using engine::Routine;
using engine::Vec2;
using engine::Vec3;

namespace {

// Clamped per axis, so a hard shake can't push the room farther than its margin allows.
Vec3 Tilt() { return glm::clamp(engine::Input::Get().acceleration, Vec3(-1), Vec3(1)); }

// About a thing that was bought, or about its group if it was the last of it.
std::vector<std::string> WhatToSay(const DecoratingScene& scene,
                                   const SceneObjectsDB::SceneObjectInfo& info) {
    const DecoratingScene::GroupDefinition* group = scene.GetGroupForIndex(info.groupIndex);
    if (group && !group->toSayAfterGroupCompletes.empty() &&
        scene.IsAllElementsPickedUpInGroup(info.groupIndex))
        return group->toSayAfterGroupCompletes;
    // The result is never empty. That matters because the progress bar travels on the last
    // message, and without any message it would not be seen.
    return info.toSayAfterOpen.empty() ? std::vector<std::string>{"great_job"} : info.toSayAfterOpen;
}

} // namespace

// Starts from the tilt of this moment, so the room doesn't slide into place when the screen opens.
void DecorateRoomScreen::Accelerometer::Init() { currentPosition = Tilt(); }

void DecorateRoomScreen::Accelerometer::Update() {
    // Goes a share of the remaining way that grows with the frame's length: with a filter of 0.5
    // and a frame of 0.02 s, one percent of it.
    currentPosition = engine::Lerp(currentPosition, Tilt(), lowPassFilter * FrameTime());
}

// ---- the room comes

bool DecorateRoomScreen::IsRoomLoaded() const {
    auto* rooms = RoomsDB::Instance();
    // Scene() is asked first because activeRoom may still be empty. A loaded room that is no
    // longer the active one counts as not loaded, which makes FinishInit load the chosen one.
    return Scene() && rooms && activeRoom->loadedRoom == rooms->ActiveRoom();
}

void DecorateRoomScreen::Enabled() {
    FinishInit();
    accelerometer.Init();
}

// The room is hidden by its own call here, and FinishInit shows it again on the way back.
void DecorateRoomScreen::Disabled() { ZVUtil::Hide(Scene()); }

void DecorateRoomScreen::FinishInit() {
    itemSelect->Init(*this);
    ShowStageNumber();
    if (IsRoomLoaded()) {
        ZVUtil::Show(Scene());
        // Must come before the style is applied: the view that roomLoadedStyle shows is itself
        // among widgetsToHide.
        ZVUtil::Hide(widgetsToHide);
        roomLoadedStyle.Apply();
        return InitScene(true);
    }
    auto* rooms = RoomsDB::Instance();
    if (auto* room = rooms ? rooms->ActiveRoom() : nullptr) return LoadScene(*room);
    engine::LogErrorOnce("There is no room to decorate");
    InitRetry();
}

void DecorateRoomScreen::LoadScene(RoomsDB::Room& room) {
    ClosePanels();
    ZVUtil::Hide(widgetsToHide);
    loadingSceneStyle.Apply();
    // Drops messages or an animation begun for the room before, which would otherwise go on during
    // the load.
    animationEnumerator = {};
    updateEnumerator = DoLoadScene(room);
    loadingBar = FillLoadingBar();
}

Routine DecorateRoomScreen::DoLoadScene(RoomsDB::Room& room) {
    const auto request = std::make_shared<RoomsDB::LoadRoomRequest>(&room);
    co_await room.rooms->LoadRoom(request);
    const Ref<DecoratingScene> scene = room.sceneBehaviour;
    // A failed load leaves activeRoom as it was. The retry button leads to FinishInit, which tries
    // again.
    if (!scene) {
        InitRetry();
        co_return;
    }
    // Set before InitScene, which finds the room through Scene() and would otherwise offer a
    // retry.
    activeRoom = Room{&room, scene};
    ZVUtil::Show(scene);
    scene->Init(*NavigationManager::Instance()->GetCamera(), marginsPsdSize, this);
    for (const Ref<VisualObjectBehaviour>& thing : scene->visualObjectBehaviours) thing->SetVisualState();
    // Its pictures are read as it is drawn beneath the loading screen.
    auto mayComeLate = engine::LetPicturesComeLate();
    // Waits for at least 0.4 s and also until FillLoadingBar has taken the cover away. Once the
    // cover is gone for good, only the 0.4 s count.
    for (float time = 0; time < 0.4f || Loading->IsActive(); time += FrameTime()) co_await NextFrame{};
    mayComeLate.reset();
    ZVUtil::Hide(widgetsToHide);
    roomLoadedStyle.Apply();
    InitScene(true);
}

// It doesn't know how long the load takes.
Routine DecorateRoomScreen::FillLoadingBar() {
    // The cover goes after 1 s, when the bar stands at two thirds (1 / 1.5).
    constexpr float duration = 1.5f, covered = 1;
    for (float time = 0; time <= duration; time += FrameTime()) {
        if (time >= covered) ZVUtil::Hide(Loading);
        progressBarSprite->SetSilently(time / duration);
        co_await NextFrame{};
    }
    // The last frame inside the loop usually falls short of 1.5 s, so the full bar is set by hand.
    progressBarSprite->SetSilently(1);
}

void DecorateRoomScreen::ClosePanels() {
    ZVUtil::Hide(variationPanel);
    ZVUtil::Hide(confirmPurchasePanel);
    tutorialHand->Hide();
}

void DecorateRoomScreen::InitRetry() {
    ZVUtil::Hide(widgetsToHide);
    retryLoadingStyle.Apply();
    // Clear frees the bubbles and HideNotUsed then hides them all, as none has been taken in
    // between. The buy buttons go the same way.
    speachBubblePool.Clear();
    speachBubblePool.HideNotUsed();
    visualItemsPool.Clear();
    visualItemsPool.HideNotUsed();
    // Emptied along with the pool, so that nobody goes on working with buttons that were given
    // back.
    uiVisualItems.clear();
    InitWidgets();
}

void DecorateRoomScreen::InitWidgets() {
    ZVUtil::Show(controlWidgets);
    currencyPanel->Show();
    currencyPanel->SetLabels();
    const Stage* stage = CurrentStage();
    // Without a stage the widgets stay visible.
    for (const UIItemSetup& each : uiItemSetups)
        ZVUtil::SetActive(each.widget, !stage || !stage->hideUIElements);
    ZVUtil::Hide(levelDifficultyWidgets);
    const VisualStyleSet* difficulties[] = {&normalDifficultySlyle, &hardDifficultySlyle,
                                            &nightmareDifficultySlyle};
    // A missing stage counts as difficulty 0, and the clamp keeps the index inside the array: a
    // value of 5 would give the nightmare style.
    difficulties[std::clamp(stage ? int(stage->difficulty_) : 0, 0, 2)]->Apply();
}

// ---- and is shown

void DecorateRoomScreen::InitScene(bool isFirstTime) {
    const Ref<DecoratingScene> scene = Scene();
    if (!scene) return InitRetry();
    ClosePanels();
    speachBubblePool.Clear();
    speachBubblePool.HideNotUsed();
    groupFooter->Init(*scene);
    // On arrival the characters start out unseen, so that ShowNext can fade them in. After a panel
    // whoever is on stage is left alone.
    if (isFirstTime) {
        scene->SetCharacterAlpha(0);
        scene->StopCharacterAnimation();
    }
    // Undoes the ZoomIn made for the confirm panel or the looks.
    scene->ZoomOut();

    visualItemsPool.Clear();
    uiVisualItems.clear();
    int offered = 0;
    for (const Ref<VisualObjectBehaviour>& thing : scene->visualObjectBehaviours) {
        const auto item = visualItemsPool.Next();
        // Only things on offer raise the number, so the visible buttons are counted without gaps.
        // For owned, offered, owned, offered the items get 0, 0, 1, 1, and the two buttons that
        // show have 0 and 1.
        item->Init(*thing, *this, offered);
        uiVisualItems.push_back(item);
        if (item->IsOnOffer()) offered++;
    }
    visualItemsPool.HideNotUsed();
    InitWidgets();
    if (isFirstTime)
        Begin(ShowNextOnceSeen());
    else
        ShowNext(false);
}

// Another screen may still cover the room: what was won flies to its counters, or free coins are offered.
Routine DecorateRoomScreen::ShowNextOnceSeen() {
    // At least one frame passes even if nothing covers the room yet, so a screen opened right
    // after InitScene is still noticed.
    do co_await NextFrame{};
    while (IsCovered());
    ShowNext(true);
}

bool DecorateRoomScreen::IsCovered() const {
    // This screen's own entry is left out. It is active too, so the room would count as covered by
    // itself and the waits on this would not end.
    return std::ranges::any_of(NavigationManager::Instance()->objectsList, [this](const auto& each) {
        return each.isScreen && each.object && each.object.Get() != object && each.object->IsActive();
    });
}

// The first of these that there is.
void DecorateRoomScreen::ShowNext(bool isFirstTime) {
    const Ref<DecoratingScene> scene = Scene();
    // The answer leads back through InitScene with the same isFirstTime, so the start messages of
    // the stage aren't lost by asking first.
    if (!game::ZVPlayerSettings::Instance().model.acceptedTermsOfService) return AskForTerms(isFirstTime);

    // Whoever was called away at the end of a room gets its gifts now.
    const RoomProgressState progress = scene->GetRoomProgressState();
    // A room without things has a total of 0 and doesn't count as complete. The backend's mark
    // keeps a room that was already passed from ending again.
    if (progress.total > 0 && progress.IsPassed() && !scene->RoomBackend().IsPassed())
        return OnCompleteRoom();

    Stage* stage = CurrentStage();
    if (isFirstTime && stage && !stage->startMessages.empty() && !stage->IsIntroMessageShown()) {
        scene->StopCharacterAnimation();
        Begin(DoShowMessageEnumerator({.messageList = stage->startMessages}));
        // Marked as soon as the messages begin, so leaving halfway doesn't bring them back.
        return stage->SetIntroMessageShown(true);
    }
    // Goes the same way as a press on the buy button, confirm panel included.
    if (auto selected = AutoSelected()) return VisualItemCallback_OnBuyItemPressed(*selected);

    const auto sequences = scene->GetAvailableSequences();
    if (sequences.empty()) return;
    // A sequence that already runs is only faded in, as playing it again would throw it back to
    // its start.
    if (scene->RunningAnimation() == sequences.front()) return scene->AnimateCharacterAlphaTo(1);
    // This is the form for a single animation, which ends without InitScene. The form for lists
    // would call InitScene, come back here and could play the sequence over and over.
    Begin(DoShowCharacterAnimation(ChangeAnimationArguments{sequences.front()}));
}

// The last of them. It would come again until it is bought, so whoever can't pay is left to earn the stars.
Ref<DecorateRoomSceneVisualItem> DecorateRoomScreen::AutoSelected() const {
    Ref<DecorateRoomSceneVisualItem> selected;
    for (const auto& item : uiVisualItems) {
        const auto& info = item->visualObjectBehaviour->visualObject->sceneObjectInfo;
        if (info.autoSelect && item->IsOnOffer() && Wallet().CanBuyItemWithPrice(info.price)) selected = item;
    }
    return selected;
}

void DecorateRoomScreen::AskForTerms(bool isFirstTime) {
    const auto terms = FindOnStack<game::TermsOfServiceQuestion>();
    if (!terms) return;
    // The answer may come after the screen is gone, hence the Ref that is checked before use.
    game::AskForTerms(*terms, [me = Ref(this), isFirstTime] {
        PopDialog();
        if (me) me->InitScene(isFirstTime);
    });
}

void DecorateRoomScreen::Begin(Routine next) {
    animationEnumerator = std::move(next);
    // The first step is taken at once, so what a routine does before its first wait, such as
    // hiding the buttons, doesn't lag a frame behind.
    animationEnumerator.Step();
}

void DecorateRoomScreen::Update() {
    const Ref<DecoratingScene> scene = Scene();
    const auto* gifts = GiftsDefinitionDB::Instance();
    // Without the gifts database the notice stays hidden.
    ZVUtil::SetActive(giftNotice, gifts && gifts->dailyGifts.TimeTillNext().ticks == 0);
    if (useAccelerometer) accelerometer.Update();
    // Done each frame, so a change in the camera's view is followed, and before the scale is read
    // below.
    if (scene) scene->ScaleToFitInCamera(*NavigationManager::Instance()->GetCamera(), marginsPsdSize);
    PlaceSpeachBubbles();
    if (scene && useAccelerometer) {
        const Vec3 tilt = accelerometer.currentPosition, scale = scene->PSDTransformationScale();
        // With a tilt of 0.5 and a margin of 30, the room moves by 15 pixels of the picture, which
        // the scale turns into world units.
        scene->SetRootTransformOffsetAcceleration(
            {tilt.x * marginsPsdSize * scale.x, -tilt.y * marginsPsdSize * scale.y, 0});
    }
    // Apart from the first step in Begin, the routines advance only here, so they stand still
    // while the screen isn't updated.
    updateEnumerator.Step();
    loadingBar.Step();
    animationEnumerator.Step();
}

// ---- between the picture and the world

Vec2 DecorateRoomScreen::TransformWorldToPSDPoint(Vec2 point) const {
    // Before the first load there is nothing to convert by, and both directions answer zero.
    const auto scene = Scene();
    return scene ? scene->WorldToPSDPoint(point) : Vec2(0);
}

Vec3 DecorateRoomScreen::TransformPSDToWorldPoint(Vec2 point) const {
    const auto scene = Scene();
    return scene ? scene->PSDToWorldPoint(point) : Vec3(0);
}

// ---- speech bubbles

Ref<CharacterSpeachBubble> DecorateRoomScreen::GetSpeachBubble(CharacterAvatar& avatar) {
    const std::string& name = avatar.object->name;
    const auto* own =
        engine::FindIn(speachBubblePool.usedObjects, name, &CharacterSpeachBubble::characterName);
    // Bubbles go by the name of the character's object, so one who speaks again gets the same
    // bubble and not a second one.
    const auto bubble = own ? *own : speachBubblePool.Next(false);
    bubble->characterName = name;
    bubble->avatar = &avatar;
    PlaceSpeachBubbles(); // a spare one still hangs over who spoke last
    return bubble;
}

void DecorateRoomScreen::PlaceSpeachBubbles() {
    const Ref<DecoratingScene> scene = Scene();
    for (const Ref<CharacterSpeachBubble>& bubble : speachBubblePool.usedObjects) {
        // A bubble whose character is gone is only hidden. It stays among the used ones until
        // InitScene or InitRetry clears the pool.
        if (!scene || !bubble->avatar) {
            bubble->SetActive(false);
            continue;
        }
        const Vec3 at = scene->CharacterBubblePosition(bubble->avatar.Get());
        const Vec3 place = bubble->object->Parent()->ToLocal(at);
        // Depth is dropped, so the bubble stays in the plane of its parent however deep in the
        // room the character stands.
        bubble->object->SetLocalPosition({place.x, place.y, 0});
    }
}

// ---- a thing is bought

void DecorateRoomScreen::HideSelectionUI() {
    for (const auto& item : uiVisualItems) {
        item->HideButton();
        if (item->visualObjectBehaviour) item->visualObjectBehaviour->SetMarkersActive(false);
    }
}

void DecorateRoomScreen::VisualItemCallback_OnBuyItemPressed(DecorateRoomSceneVisualItem& uiItem) {
    HideSelectionUI();
    // Must follow HideSelectionUI, which turns off the markers of all listed things, this one's
    // too.
    uiItem.ShowMarkers();
    confirmPurchasePanel->object->SetActive(true);
    confirmPurchasePanel->Show(uiItem, *this);
    Scene()->ZoomIn(*uiItem.visualObjectBehaviour);
    ZVUtil::Hide(controlWidgets);
    Scene()->AnimateCharacterAlphaTo(0);
    ZVSoundSystem::Play(SFXType::FlyIn);
}

void DecorateRoomScreen::ConfirmPurchasePanelCallback_OnConfirm(DecorateRoomSceneVisualItem& uiItem) {
    GraphicsSceneConfig::VisualObject& thing = *uiItem.visualObjectBehaviour->visualObject;
    const game::SingleCurrencyPrice price = thing.sceneObjectInfo.price;
    // Closed before the check, since both ways on, to the looks or to the dialog before a level,
    // leave this panel.
    confirmPurchasePanel->object->SetActive(false);
    engine::LogInfo("Price is {} {}", price.cost, engine::NameOf(price.currency));
    if (!noCoinsForPurchase && !Wallet().CanBuyItemWithPrice(price))
        return ShowPregameDialog(); // which earns stars
    // Ownership and payment belong in one save. Saved apart, a game closed in between could keep
    // one without the other.
    game::SaveTogether([&] {
        thing.SetOwned(true);
        Wallet().BuyItem(price);
    });
    ShowVariations(uiItem, true);
    currencyPanel->SetLabels();
    ZVSoundSystem::Play(SFXType::FlyIn);
}

// ---- its looks

void DecorateRoomScreen::ButtonCallback_OnSceneClick(Vec2 screenPosition) {
    const auto camera = NavigationManager::Instance()->GetCamera();
    // Hits are tested in points of the picture, so the tap goes from screen to world and from
    // there to the picture.
    const Vec2 point = TransformWorldToPSDPoint(Vec2(camera->ScreenToWorld(Vec3(screenPosition, 0))));
    Ref<DecorateRoomSceneVisualItem> nearest;
    int depth = 0;
    // The list is empty while looks are chosen or messages run, so a tap then finds nothing.
    for (const auto& item : uiVisualItems) {
        const GraphicsSceneConfig::VisualObject& thing = *item->visualObjectBehaviour->visualObject;
        if (!thing.IsOwned()) continue;
        const auto hit = thing.GetHitResult(point);
        // The greatest depth wins, and of equal ones the later in the list: with depths 2, 5 and 5
        // the third thing is taken.
        if (!hit.isHit || (nearest && hit.hitDepth < depth)) continue;
        nearest = item;
        depth = hit.hitDepth;
    }
    if (!nearest) return ZVSoundSystem::Play(SFXType::CancelPress);
    ZVSoundSystem::Play(SFXType::ButtonPress);
    ShowVariations(*nearest, false);
}

void DecorateRoomScreen::ShowVariations(DecorateRoomSceneVisualItem& uiItem, bool isPurchased) {
    const Ref<DecoratingScene> scene = Scene();
    VisualObjectBehaviour& thing = *uiItem.visualObjectBehaviour;
    HideSelectionUI();
    scene->ZoomIn(thing);
    // Emptied only after HideSelectionUI, which needs the list to find the buttons. The panel goes
    // on using uiItem.
    uiVisualItems.clear();
    engine::LogInfo("toal decor:{}", scene->visualObjectBehaviours.size());
    for (const Ref<VisualObjectBehaviour>& each : scene->visualObjectBehaviours) {
        // Brings the pictures in line with what is owned now, which includes a thing bought a
        // moment ago.
        each->SetVisualState();
        each->SetMarkersActive(false);
    }
    ZVUtil::Hide(controlWidgets);
    variationPanel->Show(*this, uiItem, isPurchased);
    if (isPurchased) {
        // The look is held by value because the star calls back after this method has returned.
        const auto look = thing.ActiveVariation();
        starConsumeAnimation->Show(
            {.target = TransformPSDToWorldPoint(Vec2(thing.IconHandlePosition())),
             .animateTarget = [look](float delay) { look->ScaleAnimation(delay, true); }});
    }
    scene->AnimateCharacterAlphaTo(0);
    visualObjectParticles->CreateParticles(VisualObjectParticles::PositionType::ChangeSuccess, scene->object,
                                           thing);
}

void DecorateRoomScreen::VariationPanelCallback_OnClosed(VariationPanel& panel) {
    const Ref<DecoratingScene> scene = Scene();
    const VisualObjectBehaviour& thing = *panel.uiItem->visualObjectBehaviour;
    const bool isPurchased = panel.initParams.isPurchased;
    // Opening the looks of an owned thing and closing them unchanged gives no sparkles and no
    // sound.
    if (isPurchased || panel.isVariationChanged) {
        visualObjectParticles->CreateParticles(VisualObjectParticles::PositionType::BuySuccess, scene->object,
                                               thing);
        ZVSoundSystem::Play(SFXType::ButtonConfirm);
    }
    if (!isPurchased) return InitScene();

    ProgressMessageList messages{.messageList = WhatToSay(*scene, thing.visualObject->sceneObjectInfo)};
    const RoomProgressState progress = scene->GetRoomProgressState();
    const bool wasPassed = scene->RoomBackend().IsPassed();
    // The bar runs from the progress before this purchase to that after it. A room passed earlier
    // gets its messages without a bar.
    if (!wasPassed) messages.progressChange = {progress.Progress(1), progress.Progress()};
    Action whenRead;
    // Left empty for an ordinary purchase, which makes the routine end with InitScene. The end of
    // the room takes its place when this purchase completes it.
    if (alwaysPlaySceneCompleteAnimation || (!wasPassed && progress.IsPassed()))
        whenRead = engine::Callback<>(this, &DecorateRoomScreen::OnCompleteRoom);
    Begin(DoShowMessageEnumerator(messages, {scene->AnimationForVisualBehaviour(&thing)}, whenRead));
    ShowConfettiParticle();
}

// ---- a room is complete

void DecorateRoomScreen::OnCompleteRoom() {
    // Fetched now and captured, so the cards name the room that was completed even if activeRoom
    // changes before they open.
    RoomsDB::Room* room = activeRoom->loadedRoom;
    ShowCompletion(*room, Said("room_complete"), [room] {
        if (auto cards = FindOnStack<ScrollableSelectRoomScreen>())
            cards->Show({.passedRoom = room, .unlockedRoom = room->rooms->NextRoom(room)});
    });
}

// ---- messages

Routine DecorateRoomScreen::DoShowMessageEnumerator(ProgressMessageList progressMessages,
                                                    std::vector<ChangeAnimationArguments> animationParamsList,
                                                    Action onComplete) {
    // The buttons are gone while messages run, and the InitScene at the end makes them anew.
    HideForDialog();
    const size_t count = progressMessages.messageList.size();
    for (size_t i = 0; i < count; i++) {
        TextDialog::MessageArguments message{.message = progressMessages.messageList[i]};
        // Only the last message carries the bar: of three, the one with i = 2.
        if (const auto& change = progressMessages.progressChange; change && i + 1 == count) {
            message.showProgress = true;
            message.fromProgress = change->fromProgress;
            message.toProgress = change->toProgress;
        }
        co_await DoShowMessageEnumerator(message);
    }
    // The callback that does nothing is needed: without one the list form would call InitScene
    // itself, before the wait below and before onComplete.
    co_await DoShowCharacterAnimation(animationParamsList, [] {});
    // The player may have opened something meanwhile, and closes it first.
    while (IsCovered()) co_await NextFrame{};
    if (onComplete)
        onComplete();
    else
        InitScene();
}

Routine DecorateRoomScreen::DoShowMessageEnumerator(TextDialog::MessageArguments message) {
    const auto dialog = FindOnStack<TextDialog>();
    // Without a dialog the message is skipped and the chain goes on.
    if (!dialog) co_return;
    VisibilityHelper visibility;
    // Noted before hiding, so Complete can bring back what was visible and leave the widgets of
    // other states hidden.
    visibility.SaveIsVisible(widgetsToHide);
    ZVUtil::Hide(widgetsToHide);
    message.message = Said(message.message);
    // Texts hold a line break as a backslash and an n. It is replaced after Said, because the text
    // found may contain it too.
    engine::ReplaceAll(message.message, "\\n", "\n");
    co_await UntilCalled([&](auto read) { dialog->ShowOk(message, read); });
    visibility.Complete();
}

// ---- what characters do

Routine DecorateRoomScreen::Play(ChangeAnimationArguments animationParams) {
    const Ref<DecoratingScene> scene = Scene();
    scene->AnimateCharacterAlphaTo(1);
    scene->SetCharacterAnimationAlpha(1);
    co_await UntilCalled([&](auto done) {
        // Set on this routine's own copy, so the caller's arguments keep theirs.
        animationParams.onComplete = done;
        scene->PlayCharacterAnimation(animationParams);
    });
}

Routine DecorateRoomScreen::DoShowCharacterAnimation(ChangeAnimationArguments animationParams,
                                                     Action onComplete) {
    if (!animationParams.IsNoAnimation()) {
        co_await Play(animationParams);
        // With leaveAfterInit the character stays on stage after the animation.
        if (!animationParams.animation->leaveAfterInit) Scene()->AnimateCharacterAlphaTo(0);
    }
    if (onComplete) onComplete();
}

Routine
DecorateRoomScreen::DoShowCharacterAnimation(std::vector<ChangeAnimationArguments> animationParamsList,
                                             Action onComplete) {
    // Tells whether the bars are in, so that they move only on a change. For wide, wide, normal
    // they come once, leave before the third, and the final call does nothing.
    bool hasBars = false;
    const auto showBars = [&](bool isShown) {
        if (hasBars == isShown) return;
        hasBars = isShown;
        if (isShown)
            aspectBars->AnimateShow();
        else
            aspectBars->AnimateHide();
    };
    for (size_t i = 0; i < animationParamsList.size(); i++) {
        const ChangeAnimationArguments& each = animationParamsList[i];
        if (each.IsNoAnimation()) continue;
        showBars(each.showWideBars);
        co_await Play(each);
        // Only the last animation may leave its characters on stage. Earlier ones fade out to make
        // room for the next.
        if (i + 1 == animationParamsList.size() && each.animation->leaveAfterInit) continue;
        Scene()->AnimateCharacterAlphaTo(0);
        co_await Wait(0.25f);
    }
    showBars(false);
    if (onComplete)
        onComplete();
    else
        InitScene();
}

// ---- elsewhere

void DecorateRoomScreen::HideForDialog() {
    HideSelectionUI();
    uiVisualItems.clear();
    // Goes through the room's own things, since uiVisualItems may have been emptied before and
    // HideSelectionUI then reaches none of them.
    if (auto scene = Scene())
        for (const Ref<VisualObjectBehaviour>& thing : scene->visualObjectBehaviours)
            thing->SetMarkersActive(false);
}

void DecorateRoomScreen::ButtonCallback_OnRooms() {
    const auto cards = FindOnStack<ScrollableSelectRoomScreen>();
    if (!cards) return;
    ZVSoundSystem::Play(SFXType::ButtonPress);
    PushDialog(*cards, false);
}

void DecorateRoomScreen::OnGoBack(game::NavigationManager& nav) {
    StageScreen::OnGoBack(nav);
    const auto dialog = FindOnStack<Dialog>();
    if (!dialog) return;
    dialog->Show(Said("exit_game_question"), Said("stay"), Said("exit"), [](bool stays) {
        if (stays)
            PopDialog();
        else
            engine::App::Get().Quit();
    });
}

} // namespace ZVMatch3
