/*
 * Builds a scene with a grid of buttons that open the game's dialogs, screens and animations with
 * sample contents. The buttons come from one table, and a press calls the entry's function with
 * the gallery as its argument. Many entries look their screen up through the NavigationManager;
 * others use the references that the recipe stores in DialogGallery. The gallery also listens to a
 * level begun from the pre-game dialog, so the end of that level leads back here.
 */
#include "app/dialog_gallery.h"

#include "app/debug_tools.h"
#include "core/basics/execute_utility.h"
#include "core/inventory/zv_player_settings.h"
#include "core/scenes/zv_util.h"
#include "match3/board/game/match3_game.h"
#include "match3/board/levels/match3_stages_db.h"
#include "screens/debug/experiments_screen.h"
#include "screens/debug/test_tools.h"
#include "screens/dialogs/completion_dialog.h"
#include "screens/dialogs/dialog.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/dialogs/gift_box_screen.h"
#include "screens/dialogs/in_game_settings_screen.h"
#include "screens/dialogs/login_provider_dialog.h"
#include "screens/dialogs/out_of_lives_dialog.h"
#include "screens/dialogs/rating_screen.h"
#include "screens/dialogs/text_dialog.h"
#include "screens/gifts/daily_gifts_screen.h"
#include "screens/gifts/gift_box_display.h"
#include "screens/level/out_of_moves_dialog.h"
#include "screens/level/pre_game_dialog.h"
#include "screens/level/star_consume_animation.h"
#include "screens/level/well_done_screen.h"
#include "screens/level/wide_aspect_bars.h"
#include "screens/level/win_screen.h"
#include "screens/shop/buy_powerup_dialog.h"
#include "screens/stack/currency_purchase.h"
#include "screens/stack/screen_stack.h"
#include "screens/widgets/money_pickup_animation.h"
#include "screens/widgets/said.h"
#include "screens/widgets/screen_message.h"

using namespace engine;
using namespace ZVMatch3;

namespace {

// Looks a screen up by its type. The callers here use the result at once, so the stack must
// already hold a T.
template <class T>
Ref<T> Find() {
    return NavigationManager::Instance()->GetObject<T>();
}

// Takes no arguments, so it can be handed over as a callback as it is.
void Pop() { PopDialog(); }
StackButtons& Buttons() { return *NavigationManager::Instance()->object->Get<StackButtons>(); }

// Good for 0 to 6 tasks, as many as there are names. The numbers run 1, 2, 3 and begin again, so
// six tasks get 1, 2, 3, 1, 2, 3; the same name gives both the text's key and the picture.
void ShowTasks(int count) {
    const std::string names[] = {"wheels", "bumpers", "engine", "doors", "lamps", "seats"};
    CompletionDialog::InitArguments tasks{.onComplete = [](int) { Pop(); }, .onCancel = Pop};
    for (int i = 0; i < count; i++)
        tasks.tasks.push_back({Said("car_" + names[i]), i % 3 + 1, "cars/dot/" + names[i]});
    Find<CompletionDialog>()->Show(tasks);
}

// The recipe fills in the references while it builds the scene, before a button can be pressed. It
// is a Match3GameListener so that ShowPreGame can pass it to the game and hear how the level
// ended.
class DialogGallery : public Component, public Match3GameListener {
public:
    Ref<CurrencyPanel> money;
    Ref<SceneObject> coinSymbol, starSymbol;
    Ref<StarConsumeAnimation> star;
    Ref<WideAspectBars> bars;
    bool hasBars = false;
    Ref<LoginProviderDialog> signIn;
    Ref<ExperimentsScreen> experiments;
    Ref<MoneyPickupAnimation> pickup;
    Ref<ScreenMessagePanel> line;
    Ref<LoadingPanel> loading;
    Ref<testads> ads;
    // Points to an object outside this gallery's own branch, one that lives on when another scene
    // is loaded.
    Ref<TestPopup> popups;

    // Notes what the wallet holds at this moment, so it has to be called before ShowWin adds the
    // prize. The money panel and its symbols go along with the counts. The result is shared
    // because callbacks keep it until the win screen opens.
    std::shared_ptr<WinScreen::InitArguments> Won() const {
        auto won = std::make_shared<WinScreen::InitArguments>();
        won->baseStageWonCoins = 250;
        won->previousCoins = Wallet().CurrencyCount(CurrencyType::coins);
        won->previousStars = Wallet().CurrencyCount(CurrencyType::diamonds);
        won->currencyPanel = money;
        won->coinRect = coinSymbol;
        won->starRect = starSymbol;
        return won;
    }

    // Pays into the player's real wallet, so each use leaves more coins and 10 more diamonds. The
    // screen still knows the sums from before, because Won took them earlier: with 1000 coins,
    // previousCoins stays 1000 while the wallet already holds the sum.
    static void ShowWin(const std::shared_ptr<WinScreen::InitArguments>& won) {
        Wallet().AddCurrency(CurrencyType::coins, int(won->CoinsWon()));
        Wallet().AddCurrency(CurrencyType::diamonds, 10);
        Find<WinScreen>()->Show(won);
    }

    void Pay() { star->Show({.target = {3, -2, 0}}); }

    void Bars() {
        // Turned over first, so the branch below follows the new state: the first press shows the
        // bars and the second hides them.
        hasBars = !hasBars;
        if (hasBars)
            bars->AnimateShow();
        else
            bars->AnimateHide();
    }

    // A level, and back. It isn't noted as passed.
    void ShowPreGame(int stage) {
        // A stage that doesn't exist throws here, before the dialog opens. The callback keeps a
        // reference to this one, so the list of stages must not be rebuilt while the dialog is
        // open.
        Stage& shown = Match3StagesDB::Instance()->stages.at(stage);
        // Holds the gallery as a Ref and not as a bare pointer, since the player may take any time
        // to answer.
        Find<PreGameDialog>()->Show(shown, nullptr, [me = Ref(this), &shown](Match3GameParams params) {
            // The game gets a copy, so what it does to the level leaves the stage's own definition
            // alone. If there is no level in the end, no game screen opens.
            if (const LevelDefinition* level = shown.levelReference.Level())
                params.level = std::make_shared<LevelDefinition>(*level);
            params.levelIndex = shown.index;
            params.listener = me;
            if (params.level) GameScreen::Main()->Show(params);
        });
    }

    void OnGameStarted(const GameStartedParams&) override {}

    // A lost level closes its screen at once. A won one runs in steps: Won notes the wallet, the
    // game plays its winning animation, and only then does ShowWin pay and open the win screen.
    // Closing is left to onMiddle in that case.
    void OnGameComplete(const GameCompleteParams& params) override {
        if (!params.isWin) return Pop();
        const auto won = Won();
        won->game = params.game;
        won->onMiddle = Pop;
        params.game->StartWinAnimation(won, [won] { ShowWin(won); });
    }
};

// A plain function pointer holds only lambdas without captures, which is why each gets the gallery
// as an argument. It also lets the whole table be constexpr.
struct Shown {
    const char* name;
    void (*open)(DialogGallery& gallery);
};
// The order here is the order of the buttons in the grid, and a name serves as both the object's
// name and the text on its button.
constexpr Shown Dialogs[] = {
    {"question",
     [](DialogGallery&) {
         // Both answers do the same: they close the question.
         Dialog::Instance()->Show(Said("exit_game_question"), Said("stay"), Said("exit"),
                                  [](bool) { Pop(); });
     }},
    {"note", [](DialogGallery&) { Dialog::Instance()->Show(Said("room_not_loaded"), Said("ok"), {}); }},
    {"message",
     [](DialogGallery&) {
         MessageDialog::Instance()->ShowYesNo(Said("no_connection_title"), Said("required_connection"),
                                              Said("yes"), Said("no"), {});
     }},
    {"text", [](DialogGallery&) { Find<TextDialog>()->ShowOk({.message = Said("rooms_start_1")}, {}); }},
    {"progress",
     [](DialogGallery&) {
         // The bar goes from a quarter to a half.
         Find<TextDialog>()->ShowOk(
             {.message = Said("great_job"), .showProgress = true, .fromProgress = 0.25f, .toProgress = 0.5f},
             {});
     }},
    {"terms", [](DialogGallery&) { Find<game::TermsOfServiceQuestion>()->Show([](bool) { Pop(); }); }},
    {"tasks", [](DialogGallery&) { ShowTasks(3); }},
    {"many tasks", [](DialogGallery&) { ShowTasks(6); }},
    {"gift box", [](DialogGallery&) { Find<GiftBoxScreen>()->Show({.title = Said("room_complete")}); }},
    {"small gift",
     [](DialogGallery&) {
         Find<GiftBoxScreen>()->Show({.giftsDefinition = {{Gift::CreateCoins(100), Gift::CreateStars(2)}}});
     }},
    {"well done",
     [](DialogGallery&) {
         Find<WellDoneScreen>()->Show({.mainText = Said("room_complete"), .onComplete = Pop});
     }},
    {"lives",
     [](DialogGallery&) {
         Find<OutOfLivesDialog>()->Show(LivesPriceConfig::Instance()->GetPriceForLevelOrDefault(0), {}, {},
                                        {});
     }},
    {"pre-game", [](DialogGallery& gallery) { gallery.ShowPreGame(24); }},
    {"star level", [](DialogGallery& gallery) { gallery.ShowPreGame(0); }},
    {"out of moves",
     [](DialogGallery&) {
         // One closer serves for both of the dialog's callbacks, so nothing is bought and no game
         // is needed.
         const auto hide = [](OutOfMovesDialog& dialog) { dialog.Hide(); };
         Find<OutOfMovesDialog>()->Show(BuyMovesPricesConfig::Instance()->GetOffer(1), {}, nullptr, hide,
                                        hide);
     }},
    {"rating", [](DialogGallery&) { PushDialog(*Find<RatingScreen>()); }},
    {"free coins", [](DialogGallery&) { ZVUtil::Show(NavigationManager::Instance()->popUpFreesCoins); }},
    {"win", [](DialogGallery& gallery) { gallery.ShowWin(gallery.Won()); }},
    {"star that pays", [](DialogGallery& gallery) { gallery.Pay(); }},
    {"wide bars", [](DialogGallery& gallery) { gallery.Bars(); }},
    {"shop", [](DialogGallery&) { OpenCurrencyPurchase(); }},
    {"starter pack", [](DialogGallery&) { Buttons().OpenPopupStarterPack(); }},
    {"power-up",
     [](DialogGallery&) {
         BuyPowerupDialog::Show({.powerup = PowerupsDB::Instance()->Powerup(PowerupType::PowerHammer)});
     }},
    {"daily gifts",
     [](DialogGallery&) { NavigationManager::Instance()->Push(Find<DailyGiftsScreen>(), false); }},
    {"settings", [](DialogGallery&) { PushDialog(*Find<InGameSettingsScreen>(), false); }},
    {"settings pop-up", [](DialogGallery&) { Buttons().OpenPopupSetting(); }},
    {"sign in", [](DialogGallery& me) { me.signIn->Show([](const auto&) { Pop(); }); }},
    {"won money",
     [](DialogGallery& me) {
         // The coins and stars fly to the symbols that AddMoney made.
         me.pickup->Show({.numberOfCoins = 30,
                          .numberOfStars = 10,
                          .starDestinationTransform = me.starSymbol,
                          .coinDestinationTransform = me.coinSymbol});
     }},
    {"line", [](DialogGallery& me) { me.line->Play(Said("neighbour_said_1")); }},
    {"loading",
     [](DialogGallery& me) {
         me.loading->Show(true);
         // Nothing else here would hide the panel again, so it is done after two seconds, through
         // a Ref that the callback keeps for itself.
         game::DelayDo(me.loading, Seconds{2}, [panel = me.loading] { panel->Show(false); });
     }},
    {"experiments", [](DialogGallery& me) { me.experiments->Show(); }},
    {"begin anew", [](DialogGallery&) { BeginAnew(); }},
    {"rewarded ad", [](DialogGallery& me) { me.ads->TestAdsReward(); }},
    {"interstitial", [](DialogGallery& me) { me.ads->TestInterads(); }},
    {"photograph", [](DialogGallery& me) { me.popups->TakeScreenshot(); }},
    {"a pop-up", [](DialogGallery& me) { me.popups->Show(); }},
};

// What the player has: at the upper edge.
void AddMoney(const ui::Builder& place, DialogGallery& gallery) {
    // Has to run before anything that aims at the coin or the star, because it is what sets
    // coinSymbol and starSymbol.
    auto panel = place.Empty({.name = "money", .at = {0, -60}, .anchor = ui::Top});
    gallery.money = panel.Add<CurrencyPanel>();
    // Builds one counter, adds it to the panel's list and returns its symbol, which the caller
    // keeps as a target for flying coins or stars.
    const auto add = [&](float x, const char* icon, CurrencyType type) {
        const auto pill = panel.Image({.picture = "ui/counter_pill", .at = {x, 0}, .size = {270, 72}});
        const auto display = pill.Add<CurrencyDisplay>();
        display->currencySymbol =
            pill.Image({.picture = icon, .at = {8, 0}, .size = {94, 94}, .anchor = ui::Left});
        display->countLabel = pill.Text({.text = "0", .at = {24, 0}, .size = {180, 62}, .fontSize = 46});
        display->currencyType = type;
        gallery.money->currencyDisplays.push_back(display);
        return display->currencySymbol;
    };
    // The centres are 340 apart and each pill is 270 wide, which leaves 70 between them.
    gallery.coinSymbol = add(-170, "icons/coin", CurrencyType::coins);
    gallery.starSymbol = add(170, "icons/star", CurrencyType::diamonds);
}

} // namespace

void DialogGalleryRecipe(Builder& build) {
    // Both the outer build and the inner place are used: place for what belongs to this screen,
    // build for the pop-up test. The capture is by reference, so build must still live when this
    // runs.
    BuildScreenStack(build, [&build](const ui::Builder& place, const ScreenStack&) {
        AddGarden(place, DayTime::Noon);
        const auto gallery = place.Add<DialogGallery>();
        AddMoney(place, *gallery);
        // Seven cells of 224 with gaps of 10 are 1628 across. The table's 36 entries fill five
        // rows and leave one button in a sixth.
        const auto names = place.Grid({.at = {0, -30}, .cell = {224, 92}, .columns = 7, .spacing = {10, 14}});
        for (const Shown& each : Dialogs)
            names.Button({.name = each.name, .picture = "ui/button_blue", .text = each.name, .fontSize = 32})
                .OnClick(gallery, [open = each.open](DialogGallery& me) { open(me); });
        gallery->star = place.Make(StarConsumeTemplate).Hidden();
        // The star that pays starts from the counter's symbol, so AddMoney must have run by now.
        gallery->star->originStarTransform = gallery->starSymbol;
        gallery->bars = place.Make(WideAspectBarsTemplate).Hidden();

        AddGiftBoxDisplay(place, {100, 90}, ui::BottomLeft);
        const auto frames = place.Text({.name = "frames a second",
                                        .text = "0",
                                        .at = {-70, 50},
                                        .anchor = ui::BottomRight,
                                        .fontSize = 40});
        // Sits on the same object as the text it writes to.
        const auto display = frames.Add<FPSDisplay>();
        display->label = frames;
        display->iterationsBeforeDisplay = 30;
        // Like the star and the bars, this is made once and kept hidden; its button only calls a
        // method on the stored reference.
        gallery->pickup = place.Make(MoneyPickup).Hidden();
        gallery->line = place.Make(ScreenMessageTemplate).Hidden();
        gallery->loading = place.Make(LoadingPanelTemplate).Hidden();
        gallery->ads = place.Add<testads>();
        gallery->popups = build.Child("pop-up test").Add<TestPopup>(); // which survives the scene
        // Show opens whatever type is set, and the default is None, so the choice is made here.
        gallery->popups->type = game::PopupType::PopupLanguage;

        // These are no part of the game's stack.
        const ui::Builder screens(*place.Object().Parent());
        // Built beside this screen, under its parent. The buttons reach them through the gallery's
        // references and not through Find.
        gallery->signIn = screens.Make(LoginProviderDialogTemplate).Hidden();
        gallery->experiments = screens.Make(ExperimentsScreenTemplate).Hidden();
    });
}
