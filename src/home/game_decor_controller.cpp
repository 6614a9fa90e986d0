/*
 * Runs a visit at home from loading the room to its completion. Created loads the room, counts the
 * visit and connects shop, edit view and dialogues; Started then chooses one opening: an owed
 * reward, the room's dialogues, a lesson or the greeting. A purchase comes back through
 * OnItemUnlocked, which may let somebody speak and, after the last item, leads by way of
 * FinishRoom and PlayShow to the reward. A null roomData means that no room could be loaded; items
 * is then empty, and the code that needs a room is skipped. DialogueController's FinishEvent
 * carries the control between speech and what follows it, so its handlers are exchanged along the
 * way.
 */
#include "home/game_decor_controller.h"

#include "core/player/model.h"
#include "core/popups/popup_lite_message.h"
#include "core/popups/popup_system.h"
#include "core/scenes/load_scene.h"
#include "core/sound/audio_manager.h"
#include "core/sound/scene_music.h"
#include "core/texts/custom_localization.h"
#include "effects/decor_blur_image_manager.h"
#include "engine/bundle.h"
#include "engine/input/input.h"
#include "engine/lists.h"
#include "home/items/price.h"
#include "home/room_reward.h"
#include "home/start_popups.h"
#include "match3/view/screen/game_screen.h"
#include "rewards/features.h"
#include "services/reports/app_event_tracker.h"

namespace Decor {

using engine::Ref;
using engine::Seconds;
using game::AudioManager;
using game::Model;
using game::PlayerData;
using game::PopupType;
using Popup::PopupSystem;

namespace {

// The thing to which the first lesson leads.
constexpr const char* LessonItem = "c1_r2_big_tree_left";

// A record that names no room, or one that there is no more, begins in the first.
void MendCurrentRoom(game::PlayerBrightnestData& progress) {
    // Both are needed: the room in the table and the player's own record of it. BeginVisit and the
    // dialogue methods use that record without checking it.
    if (game::RoomDataTable::Instance().GetRoomDataWithId(progress.currentRoomId) &&
        progress.GetCurrentUnlockedRoomData())
        return;
    progress.currentRoomId = 1;
    progress.SetUnlockRoom(1);
}

// Out of its bundle; none if it can't be loaded.
Ref<RoomView> MakeRoom(const game::RoomData& room, engine::SceneObject* parent) {
    const auto bundle = room.GetAssetBundle();
    if (!bundle) return {};
    const auto made = bundle->Object<RoomView>(game::RoomData::RoomTemplateName);
    return made ? engine::Instantiate(made, parent) : Ref<RoomView>();
}

// The player hears of it once a run.
void TellIfNothingIsSaved() {
    // Owned by the app and not by the scene, so it outlasts this controller, which is made anew at
    // each arrival.
    struct Told {
        bool isDone = false;
    };
    bool& isTold = engine::App::Get().Own<Told>().isDone;
    if (isTold || Model::Instance().isSaved) return;
    isTold = true;
    game::PopupUtility::OpenPopupLiteMessage(game::CustomLocalization::Get("cannot_save"));
}

} // namespace

// ---- the room

void GameDecorController::Created() {
    // The order matters: LoadRoom fills roomData and items, BeginVisit makes the items the
    // player's record, and only then does the shop receive them. The last check asks the shop and
    // so needs it initialized. ConnectViews also runs without a room, with an empty list.
    LoadRoom();
    if (roomData) BeginVisit();
    ConnectViews();
    if (roomData) CheckCanUnlockNextRoom();
}

void GameDecorController::LoadRoom() {
    auto& progress = PlayerData::Current().brightnestData;
    MendCurrentRoom(progress);
    game::RoomData* room = game::RoomDataTable::Instance().GetRoomDataWithId(progress.currentRoomId);
    const Ref<RoomView> view = room ? MakeRoom(*room, object) : Ref<RoomView>();
    // roomData is set only once the view exists, so that a room whose bundle or template fails
    // counts as no room at all.
    if (!view) return;
    roomData = room;
    items = view->items;
    if (view->fit)
        cameraSetup->Execute(
            {view->fit->maxCameraOrthoSize, view->fit->maxCameraRatio, view->fit->minCameraOrthoSize});

    // The view decides. If the table says 12 and the view holds 11, the table's entry becomes 11
    // for the rest of the run, as room points into the table itself.
    if (int(items.size()) != room->maxItemCount) {
        engine::LogWarning("Room Data Max Item Count and Item Count are not match");
        room->maxItemCount = int(items.size());
    }
}

// The room's items are the player's record from now on.
void GameDecorController::BeginVisit() {
    // Teach reads this count for the next room: at zero, the player has yet to go there.
    PlayerData::Current().brightnestData.GetCurrentUnlockedRoomData()->enterTimeCount++;
    std::vector<std::shared_ptr<game::DesignItemData>> records;
    for (const auto& item : items) records.push_back(item->primaryData);
    Model::Instance().UpdateCurrentRoomItemData(records);
}

void GameDecorController::ConnectViews() {
    const auto shop = designController;
    shop->roomName = roomData ? roomData->name : "";
    shop->Initialize(items);
    shop->UnlockItemFinishEvent = {this, &GameDecorController::OnItemUnlocked};
    shop->UnlockItemFailedEvent = {
        this, [](GameDecorController&) { Popup::Open(PopupType::PopupRequirePlayMatch3); }};
    // The debt is noted when all is paid, before the show. If the player leaves during it, Started
    // finds the debt at the next arrival and offers the reward then.
    shop->AllPaidEvent = {this, [](GameDecorController& me) { RoomReward::Owe(me.roomData->id); }};

    const auto edit = uiTransitionDirector->editRoomView;
    edit->Initialize(items);
    edit->IconClickEvent = {shop, &DesignController::OnDesignItemTouched};
    edit->OnBuyEvent = {shop, &DesignController::OnDesignIconTouched};

    // This hook is static and can outlive the scene. The lambda therefore checks its Ref, and
    // Destroyed takes the hook away.
    game::DecorBlurImageManager::IconHider() = [shop] {
        if (shop) shop->SetActiveIconsVisible(false, false);
    };
    dialogueController->Initialize();
    uiTransitionDirector->SetActiveIconsVisible = {
        shop, [](DesignController& shop, bool visible) { shop.SetActiveIconsVisible(visible, true); }};
}

void GameDecorController::CheckCanUnlockNextRoom() {
    // A nextRoomId below 1 means that no room follows. Created asks this too, so a room completed
    // earlier still opens its successor if one is entered in the table later.
    if (roomData->nextRoomId >= 1 && designController->IsAllItemsUnlock())
        PlayerData::Current().brightnestData.SetUnlockRoom(roomData->nextRoomId);
}

void GameDecorController::Destroyed() {
    Model::Instance().Save();
    game::DecorBlurImageManager::IconHider() = nullptr;
    if (roomData) roomData->UnloadAssetBundle(true);
}

// ---- the arrival

void GameDecorController::Started() {
    TellCounters();
    PlayMusicOf(game::MusicScene::Home);
    if (auto popups = PopupSystem::Instance()) {
        popups->showPopupEvent += {this, &GameDecorController::OnPopupShow};
        popups->clearPopupEvent += {this, &GameDecorController::OnPopupClear};
    }
    dialogueController->FinishEvent += {this, &GameDecorController::OnDialogFinish};
    if (!roomData) {
        game::PopupUtility::OpenPopupLiteMessage(game::CustomLocalization::Get("room_not_loaded"));
    } else {
        // An owed reward goes before dialogues, lessons and greeting; the return keeps those from
        // opening on top of it.
        if (RoomReward::OwedRoom() == roomData->id && designController->IsAllItemsUnlock())
            return OfferReward();
        if (ShowStartDialogs() || Teach()) return; // what would greet the player can wait
    }
    Greet();
}

// Once, to their end or to "skip". Whoever has bought something is past them.
bool GameDecorController::ShowStartDialogs() {
    const auto* progress = PlayerData::Current().brightnestData.GetCurrentUnlockedRoomData();
    // The record must exist here, which MendCurrentRoom has seen to. A single purchase is enough
    // to drop the opening lines, even if they were never heard to the end.
    if (progress->heardStartDialogs || !progress->boughtItemData.empty() || roomData->startDialogs.empty())
        return false;
    dialogueController->ShowDialogues(roomData->startDialogs, 1.5f);
    return true;
}

void GameDecorController::OnDialogFinish() {
    bool& isHeard = PlayerData::Current().brightnestData.GetCurrentUnlockedRoomData()->heardStartDialogs;
    // Only the first time changes the record and is worth a save; later dialogues also end here.
    // Then comes the lesson that Started put off for the dialogues.
    if (!std::exchange(isHeard, true)) Model::Instance().Save();
    Teach();
}

// In the first room. Whatever ended a lesson, it comes again until the player has done what it teaches.
bool GameDecorController::Teach() {
    // The tree marks the first room. Without a loaded room the list is empty, so this returns
    // before roomData is used.
    const auto* tree = engine::FindIn(items, LessonItem, [](const auto& item) { return item->Id(); });
    if (!tree) return false;
    auto& player = PlayerData::Current();
    const auto* nextRoom = player.brightnestData.GetUnlockedRoomData(roomData->nextRoomId);
    // The lessons follow the player's progress: buy the first item if it can be paid, else play
    // while still on level 1, and once everything is unlocked go to the next room, unless it has
    // been entered before.
    if (designController->unlockedItems.empty() && CanPay((*tree)->primaryData->costToUnlock))
        tutorialController->ScheduleFirstTime_EnterLivingRoom((*tree)->icon->Get<IconTouchHandler>());
    else if (player.match3Data.level == 1)
        tutorialController->ScheduleFirstTime_PlayLevel();
    else if (designController->IsAllItemsUnlock() && nextRoom && nextRoom->enterTimeCount == 0)
        tutorialController->ScheduleFirstTime_CompleteLivingRoom();
    else
        return false;
    return true;
}

void GameDecorController::OnPopupClear() {
    // Gives back what OnPopupShow closed. A lesson under way goes on; only if there is none is a
    // new one looked for.
    uiTransitionDirector->ForceCloseAllView(Over::Popup, false);
    if (!tutorialController->GoOn()) Teach();
}

// The collector's event goes first, if it has something to show.
void GameDecorController::Greet() {
    const auto greetLater = [](GameDecorController& me) { me.Run(me.GreetOnceFree()); };
    Ref<Popup::PopupBase> collector;
    if (game::Features(game::Feature::Collector).Available() && PlayerData::Current().collector.sliderCanMove)
        collector = Popup::Open(PopupType::PopupCollector,
                                {.current = Popup::CurrentPopupBehaviour::HideTemporary, .delay = 0.75f});
    // The greeting waits until the collector's pop-up has hidden. If none was due, or none was
    // opened, it starts at once.
    if (collector)
        collector->postAnimateHideEvent = {this, greetLater};
    else
        greetLater(*this);
}

// Whoever has opened something himself by then closes it first, or goes and plays.
engine::Routine GameDecorController::GreetOnceFree() {
    co_await Seconds{1};
    // There is no time limit: the greeting stays away as long as a view is open or a tutorial task
    // is current.
    co_await engine::Until{[this] {
        return uiTransitionDirector->IsRoomFree() && !game::TutorialManager::Instance()->CurrentTask();
    }};
    TellIfNothingIsSaved();
    HandleStartPopups(ZVMatch3::GameScreen::WasPlayed());
}

void GameDecorController::ShowPopupMatch3Preparing() {
    // Without a life the play button leads to the store instead of the level.
    const bool hasLife = PlayerData::Current().stamina.Available();
    Popup::Open(hasLife ? PopupType::PopupGameStart : PopupType::PopupStaminaStore);
}

void GameDecorController::Update() {
    // Escape is left alone while a pop-up is showing, and a scene change must not be interrupted
    // by the question.
    if (engine::Input::Get().WasPressed(engine::Key::Escape) && !PopupSystem::Instance()->IsShowingPopup() &&
        !game::LoadSceneUtility::IsSceneChanging())
        Popup::Open(PopupType::PopupQuitGame);
}

// ---- purchases

void GameDecorController::OnItemUnlocked(Ref<DesignItemView> item) {
    CheckCanUnlockNextRoom();
    // Kept for FinishRoom, which has to know whether lines are already running before it adds the
    // closing ones.
    const bool isSomebodySpeaking = SpeakAfter(*item);
    if (!designController->IsAllItemsUnlock()) return;
    if (roomData->id == 1) game::AppEventTracker::PushEventFinishRoom1();
    KW::Tracker::LogEvent("unlock_room_" + std::to_string(roomData->id));
    FinishRoom(isSomebodySpeaking);
}

// The item's own lines, or now and then a word of somebody who passes.
bool GameDecorController::SpeakAfter(const DesignItemView& item) {
    if (!item.dialogues.empty()) {
        dialogueController->ShowDialogues(item.dialogues, 1);
        return true;
    }
    // Counts only items without lines of their own. After a drawn 2, the next two such purchases
    // pass in silence and the third may bring a line. If no line is found the count stays at 0,
    // and the next purchase tries again.
    if (randomUnlockDialogsCount > 0) {
        randomUnlockDialogsCount--;
        return false;
    }
    const auto line = game::DialogueData::Instance().GetRandom();
    if (!line) return false;
    dialogueController->ShowDialogues({*line}, 1);
    randomUnlockDialogsCount = engine::App::Get().random.Range(1, 3);
    return true;
}

void GameDecorController::FinishRoom(bool isSomebodySpeaking) {
    // Removes OnDialogFinish, which would otherwise start a lesson at the end of the closing
    // lines, just as the show begins.
    dialogueController->FinishEvent.Clear();
    if (!isSomebodySpeaking && roomData->completeDialogs.empty()) return PlayPostDecorCompleteEffect();
    dialogueController->FinishEvent += {this, &GameDecorController::PlayPostDecorCompleteEffect};
    // Lines already running are extended, so that FinishEvent comes after all of them and the show
    // doesn't cut anybody off.
    if (isSomebodySpeaking)
        dialogueController->CombineCurrentWithDialogs(roomData->completeDialogs);
    else
        dialogueController->ShowDialogues(roomData->completeDialogs, 1.5f);
}

void GameDecorController::PlayPostDecorCompleteEffect() {
    // Dialogues after this one must not start the show a second time.
    dialogueController->FinishEvent.Clear();
    Run(PlayShow());
}

engine::Routine GameDecorController::PlayShow() {
    const auto audio = AudioManager::Instance();
    if (audio) audio->CrossOut(1, false);
    // Touch and views are shut for the length of the show, and both are restored after it. An
    // early exit added in between would have to restore them as well.
    designController->IsTouchEnabled = false;
    uiTransitionDirector->ForceCloseAllView(Over::Show, true);
    postDecorCompleteEffect->Setup(items);
    co_await postDecorCompleteEffect->PlayCoroutine(0.25f);

    designController->IsTouchEnabled = true;
    uiTransitionDirector->ForceCloseAllView(Over::Show, false);
    if (audio) audio->CrossIn(3).SetDelay(1.5f);
    OfferReward();
}

void GameDecorController::OfferReward() {
    // Reached after the show and, for an owed reward, straight from Started.
    Popup::Open(PopupType::PopupDecorCompletedReward);
    Teach(); // once that has closed
}

} // namespace Decor
