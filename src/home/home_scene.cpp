/*
 * Puts the home scene together and hooks it into the app. HomeSceneRecipe builds from the bottom
 * up: camera, canvas, the views on it, the controllers that hold those views, and last the
 * GameDecorController that holds the controllers. The parts know each other through the references
 * set here, so a view has to exist before a controller can be given it. AddHome stands apart from
 * the scene: it registers rooms, pop-ups and the furniture count.
 */
#include "home/home_scene.h"

#include "core/player/player_data.h"
#include "core/popups/popup_system.h"
#include "events/quests/global_event_observer.h"
#include "home/game_decor_controller.h"
#include "home/hud/hud_look.h"
#include "home/hud/popup_require_challenge.h"
#include "home/hud/views_look.h"
#include "home/items/panels_look.h"
#include "home/items/room_data.h"
#include "home/popup_decor_completed_reward.h"

namespace Decor {

using engine::Builder;
using engine::Ref;
namespace ui = engine::ui;

namespace {

Ref<game::CameraSetup> BuildCamera(const Builder& build) {
    // The camera stands 100 in front of the origin, while the canvas made from it lies at distance
    // 50.
    const Builder place = build.Child("camera").At({0, 0, -100});
    const auto camera = place.Add<engine::Camera>();
    camera->isMain = true;
    camera->background = {0.55f, 0.72f, 0.84f, 1};
    auto setup = place.Add<game::CameraSetup>();
    setup->cameras = {camera};
    setup->Execute();
    return setup;
}

// Reads through the controllers into their views, so it may run only once designController and
// uiTransitionDirector are set and have their own views. The look picker must hold at least one
// element, as the first one's button is taken.
void PointLessons(TutorialController& lessons, const GameDecorController& home, const HomeHud& hud) {
    lessons.selectItemInfo = home.designController->selectedItemInfoView;
    lessons.variantButton = home.designController->variantSelectView->elements[0]->button;
    lessons.applyButton = home.designController->variantSelectView->applyButton;
    lessons.roomScrollPageView = home.uiTransitionDirector->roomPageView;
    lessons.coinIconImage = hud.coinIcon;
    lessons.playButton = hud.play;
    lessons.enterRoomPageButton = hud.rooms;
}

// Sums over all rooms what can still be bought. A room without unlocked data counts in full: with
// 5 of 12 items bought in one room and another of 10 items still locked, 7 + 10 = 17 are left.
int CountFurnitureLeft() {
    int left = 0;
    for (const game::RoomData& room : game::RoomDataTable::Instance().data) {
        const auto* unlocked = game::PlayerData::Current().brightnestData.GetUnlockedRoomData(room.id);
        left += room.maxItemCount - (unlocked ? int(unlocked->boughtItemData.size()) : 0);
    }
    return left;
}

} // namespace

void HomeSceneRecipe(Builder& build) {
    const auto front = engine::SortingLayerByName("UI");
    const auto cameraSetup = BuildCamera(build);
    const ui::Builder screen = ui::Builder(build).Canvas(
        {.camera = cameraSetup->cameras[0], .distance = 50, .sortingLayer = front, .order = -1});

    // In the order in which they lie over each other.
    const HomeHud hud = BuildHomeHud(screen);
    const auto edit = BuildEditView(screen);
    const auto info = BuildItemInfo(screen);
    const auto picker = BuildLookPicker(screen);
    const auto pages = BuildRoomPages(screen);
    const auto speech = BuildDialogueView(screen);
    // These have to wait for both sides: the item info that holds them, and the HUD whose counter
    // icons they are given.
    info->flyingCoin = BuildFlyingCoins(build, "icons/coin", hud.coinIcon->object);
    info->flyingGem = BuildFlyingCoins(build, "icons/gem", hud.gemIcon->object);

    // One object carries all the controllers as components.
    Builder controllers = build.Child("controllers");
    const auto director = controllers.Add<GameUITransitionDirector>();
    director->directView = hud.view;
    director->editRoomView = edit;
    director->selectedItemInfoView = info;
    director->variantSelectView = picker;
    director->roomPageView = pages;
    const auto shop = controllers.Add<DesignController>();
    shop->selectedItemInfoView = info;
    shop->variantSelectView = picker;
    shop->currencyView = hud.currencies;
    shop->itemEffectHandler = ItemEffects.Build(controllers);
    const auto dialogues = controllers.Add<DialogueController>();
    dialogues->view = speech;

    const auto home = build.Child("home").Add<GameDecorController>();
    home->cameraSetup = cameraSetup;
    home->designController = shop;
    home->uiTransitionDirector = director;
    home->dialogueController = dialogues;
    home->postDecorCompleteEffect = BuildShow(build);
    home->tutorialController = controllers.Add<TutorialController>();
    // Comes after the assignments above, because it follows home's references to reach the views.
    PointLessons(*home->tutorialController, *home, hud);
    hud.play->onClick += {home, &GameDecorController::ShowPopupMatch3Preparing};
}

void AddHome() {
    RegisterRooms();
    // Hands over the function and not a number, so that the count is made from the player's data
    // of the moment when it is asked for.
    game::GlobalEventObserver::Instance().furnitureLeft = CountFurnitureLeft;
    Popup::AddPopup(game::PopupType::PopupDecorCompletedReward, PopupDecorCompletedRewardTemplate);
    Popup::AddPopup(game::PopupType::PopupRequirePlayMatch3, game::PopupRequireChallengeTemplate);
}

} // namespace Decor
