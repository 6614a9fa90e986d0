/*
 * Builds the level screen, the canvases, the dialogs and the pop-ups of a screen stack, and enters
 * them in the list of its NavigationManager. BuildScreenStack makes the shared parts first,
 * BuildDialogs then connects them with the pop-ups, and the start layer comes last. The functions
 * at the end work on the finished scene: they reach the manager through its instance, and show or
 * close single dialogs.
 */
#include "screens/stack/screen_stack.h"

#include "core/sound/scene_music.h"
#include "flow/level/match3_scene.h"
#include "match3/view/ground/board_order.h"
#include "screens/dialogs/completion_dialog.h"
#include "screens/dialogs/dialog.h"
#include "screens/dialogs/free_star_popup.h"
#include "screens/dialogs/gift_box_screen.h"
#include "screens/dialogs/in_game_settings_screen.h"
#include "screens/dialogs/out_of_lives_dialog.h"
#include "screens/dialogs/rating_screen.h"
#include "screens/dialogs/terms_of_service_dialog.h"
#include "screens/dialogs/text_dialog.h"
#include "screens/gifts/daily_gifts_screen.h"
#include "screens/level/out_of_moves_dialog.h"
#include "screens/level/pre_game_dialog.h"
#include "screens/level/well_done_screen.h"
#include "screens/level/win_screen.h"
#include "screens/shop/buy_powerup_dialog.h"
#include "screens/shop/currency_purchase_dialog.h"
#include "screens/shop/starter_pack_popup.h"

namespace ZVMatch3 {

namespace ui = engine::ui;
using engine::Ref;

namespace {

struct HomeMusic : engine::Component {
    void Started() override { PlayMusicOf(game::MusicScene::Home); }
};

// The pop-ups stand over the dialogs, without being on the stack.
void BuildDialogs(const ui::Builder& dialogs, const ui::Builder& popups, const ScreenStack& stack) {
    auto& list = stack.nav->objectsList;
    // Makes a dialog and enters its object in the manager's list in one step, so that none is left
    // out. What it returns matters only for the few dialogs that are connected further below.
    const auto add = [&](const auto& what) {
        auto made = dialogs.Make(what);
        list.push_back({&made.Object()});
        return made;
    };
    add(PreGameDialogTemplate);
    add(OutOfLivesDialogTemplate);
    const Ref<OutOfMovesDialog> moves = add(OutOfMovesDialogTemplate);
    moves->gameScreen = stack.gameScreen;
    add(CompletionDialogTemplate);
    add(TextDialogTemplate);
    add(GiftBoxScreenTemplate);
    add(WellDoneScreenTemplate);
    add(DialogTemplate);
    add(MessageDialogTemplate);
    add(TermsOfServiceDialogTemplate);
    add(CurrencyPurchaseDialogTemplate);
    add(BuyPowerupDialogTemplate);
    add(DailyGiftsScreenTemplate);
    add(InGameSettingsTemplate);
    const Ref<WinScreen> win = add(WinScreenTemplate);

    const Ref<RatingScreen> rating = add(RatingScreenTemplate);
    // The rating comes in two parts: the screen is a dialog of the stack, while the pop-up that is
    // made with it goes on the other canvas.
    const Ref<engine::SceneObject> rate = AddRatePopup(popups, rating);
    const Ref<engine::SceneObject> freeCoins = popups.Make(FreeStarPopup);
    const Ref<engine::SceneObject> settings = popups.Make(InGameSettingsPopup);
    // The close button is bound to these buttons right here, so they have to exist before the
    // dialogs are built.
    const Ref<engine::SceneObject> starterPack = AddStarterPackPopup(popups, stack.buttons);
    for (const auto& popup : {rate, freeCoins, settings, starterPack})
        list.push_back({.object = popup, .isPopup = true});

    // One and the same pop-up for all three, since the manager, the buttons and the win screen can
    // each lead to the free coins.
    stack.nav->popUpFreesCoins = stack.buttons->popUpFreesCoins = win->PopupFreeCoins = freeCoins;
    stack.buttons->popUpRate = win->PopupRateGame = rate;
    stack.buttons->popUpSetting = settings;
    stack.buttons->popUpStarterPack = starterPack;
    // Has to be set before the button below can work: WatchAdsx3Coin reads the arguments of the
    // win from this screen, and TripleCoins changes its counters.
    stack.buttons->thisWinScreen = win;
    if (auto button = win->x3Coinbutton->Get<ui::Button>())
        button->onClick += {stack.buttons, &StackButtons::WatchAdsx3Coin};
}

} // namespace

ScreenStack
BuildScreenStack(const engine::Builder& build,
                 const std::function<void(const ui::Builder& place, const ScreenStack& stack)>& startLayer) {
    engine::Builder level = build.Child("level");
    ScreenStack stack;
    stack.main = BuildLevelScreen(level);
    stack.main->isPartOfFlow = false;
    stack.camera = stack.main->camera;
    stack.gameScreen = stack.main->gameScreen;

    // The parent of the game screen carries everything that follows, so the new canvases stand
    // beside the level. The manager is taken from there and not added, so BuildLevelScreen must
    // have left one on it.
    const ui::Builder screens(*stack.gameScreen->object->Parent());
    stack.nav = screens.Object().Get<NavigationManager>();
    stack.buttons = screens.Add<StackButtons>();
    screens.Add<FreeCoinAdsCounter>();
    screens.Add<HomeMusic>();

    // As the live game's pop-ups: whatever the screen's shape, its whole height is there.
    const auto addCanvas = [&](const char* name, int order) {
        return screens.Canvas({.name = name, .camera = stack.camera, .order = order, .match = 1});
    };
    const auto first = addCanvas("first screen", BoardOrder::Panels);
    const auto place = first.Empty({.name = "start layer", .anchor = ui::Fill});
    // The pop-ups get the higher order, 300 against 200 above the banners, and so cover an open
    // dialog.
    const auto dialogs = addCanvas("screens' dialogs", BoardOrder::Banners + 200);
    const auto popups = addCanvas("pop-ups", BoardOrder::Banners + 300);
    // Comes before startLayer, so that the first screen finds the dialogs made and the pop-ups
    // connected when it is built.
    BuildDialogs(dialogs, popups, stack);
    startLayer(place, stack);

    stack.nav->objectsList.push_back({&place.Object()});
    stack.nav->objectsList.push_back({.object = stack.camera->object, .isScreen = false});
    // The start layer is given by name, so it has to be the name of the object that was entered in
    // the list above.
    stack.nav->layerToLoadAtStart = place.Object().name;
    stack.nav->showTermsOfServiceOnStart = true;
    return stack;
}

void BringToFront(engine::Component& dialog) {
    engine::SceneObject& shown = *dialog.object;
    // The last sibling is drawn over the others: among 15 children the dialog gets index 14. An
    // object without a parent stays as it is.
    if (const engine::SceneObject* parent = shown.Parent())
        shown.SetSiblingIndex(int(parent->Children().size()) - 1);
}

void PushDialog(engine::Component& dialog, bool isModal) {
    BringToFront(dialog);
    // Without a manager the dialog has only moved to the front; nothing is pushed.
    if (auto nav = NavigationManager::Instance()) nav->Push(Ref<engine::Component>(&dialog), isModal);
}

void PopDialog() {
    if (auto nav = NavigationManager::Instance()) nav->Pop(true);
}

void CloseDialog(engine::Component& dialog) {
    const auto nav = NavigationManager::Instance();
    // Pop takes away whatever is on top, so it is right only if that is this dialog. One that lies
    // further down, or was shown without the stack, is switched off by itself, and the top screen
    // stays.
    if (nav && nav->CurrentScreen().Get() == dialog.object)
        nav->Pop(true);
    else
        dialog.object->SetActive(false);
}

} // namespace ZVMatch3
