/*
 * Takes the player from a room or car screen into a level and back. ShowPregameDialog offers the
 * current stage, StartGame checks the lives and starts the game with this screen as its listener,
 * and the game answers through OnGameStarted and OnGameComplete. A win is saved before it is
 * shown, and the middle of the win screen's animation leads to a gift box or back here. The rest
 * runs the completion of a room or car and builds the controls that such screens share.
 */
#include "screens/level/stage_screen.h"

#include "core/inventory/config_base.h"
#include "core/inventory/energy_control_config.h"
#include "core/inventory/energy_manager.h"
#include "core/inventory/price_configs.h"
#include "core/inventory/zv_player_settings.h"
#include "core/popups/popup_pieces.h"
#include "core/scenes/navigation_manager.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/sound/scene_music.h"
#include "core/sound/zv_sound_system.h"
#include "flow/level/match3_game_main.h"
#include "match3/board/game/match3_game.h"
#include "rewards/credit.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/dialogs/gift_box_screen.h"
#include "screens/dialogs/out_of_lives_dialog.h"
#include "screens/gifts/gift_box_display.h"
#include "screens/level/out_of_moves_dialog.h"
#include "screens/level/pre_game_dialog.h"
#include "screens/level/well_done_screen.h"
#include "screens/level/win_screen.h"
#include "screens/stack/currency_purchase.h"
#include "screens/stack/screen_settings.h"
#include "screens/stack/screen_stack.h"
#include "screens/widgets/confetti.h"
#include "screens/widgets/lives_count_display.h"
#include "screens/widgets/shine.h"

namespace ZVMatch3 {

using engine::Callback;
using engine::Ref;

namespace {

// Credited at once in SaveWin; OnWin subtracts it again from the final sum so that it isn't paid
// twice.
constexpr int CoinsOfWin = 50;

// The stars, the coins that are known by now and the life are saved with the passed stage: whoever is called
// away from here on has them all. What the board adds while it clears itself follows.
void SaveWin(const GameCompleteParams& completeParams, Stage* stage) {
    // Asked before OnGameComplete records the result in the stage, as afterwards a first win might
    // look like a repeated one.
    const bool isFirstWin = stage && !stage->IsPassed();
    game::SaveTogether([&] {
        if (stage) stage->OnGameComplete(completeParams);
        Wallet().AddCurrency(CurrencyType::coins, CoinsOfWin);
        // The stars are kept in the wallet as diamonds. A stage that was passed before brings
        // coins but no stars.
        if (isFirstWin)
            Wallet().AddCurrency(CurrencyType::diamonds,
                                 ScreenSettings::Get().moneyPickupAnimationSettings.numberOfStars);
        // Makes up for the life spent in OnGameStarted, so a win costs none: 4 lives become 3 in
        // the level and 4 again here.
        EnergyManager::Instance().AddLifeIfNotFreeEnergy();
    });
}

} // namespace

void StageScreen::ShowStageNumber() {
    // Without a current stage the label keeps its former text.
    if (const Stage* stage = CurrentStage()) ZVUtil::ChangeText(levelCountLabel, stage->Number());
}

// ---- into a level

void StageScreen::ShowPregameDialog() {
    Stage* stage = CurrentStage();
    const auto dialog = FindOnStack<PreGameDialog>();
    // Checked before anything is hidden, so the screen doesn't go blank for a dialog that can't
    // come.
    if (!stage || !dialog) return;
    if (auto moves = FindOnStack<OutOfMovesDialog>()) ZVUtil::Show(moves->_3moveButton); // once a level
    HideForDialog();
    ZVUtil::Hide(widgetsToHide);
    // Closing the dialog calls Init, which has to bring back what was hidden just above.
    dialog->Show(*stage, Callback<>(this, &StageScreen::Init),
                 Callback<const Match3GameParams&>(this, &StageScreen::StartGame));
}

void StageScreen::StartGame(const Match3GameParams& initParams) {
    Stage* stage = CurrentStage();
    const auto main = Match3GameMain::Instance();
    if (!stage || !main) return;
    // A life is only asked for here and is spent in OnGameStarted, so a game that doesn't start
    // costs none.
    if (!EnergyManager::Instance().HasEnergyForOneLife()) return ShowOutOfLives(initParams.levelIndex, true);
    Match3GameParams params = initParams;
    // Through this the game reports its start and end; without it no life would be spent and no
    // win saved by this screen.
    params.listener = Ref<Match3GameListener>(this);
    params.disableBackground = disableBackground;
    main->StartGame(params, *stage);
    // If this screen is still active, no level has covered it, and Init restores what
    // ShowPregameDialog hid. Otherwise the derived screen is told that the level is in front.
    if (object->IsActive()) return Init(); // there was nothing to play
    OnLevelShown();
}

void StageScreen::ShowOutOfLives(int levelIndex, bool asksToPlay) {
    const auto dialog = FindOnStack<OutOfLivesDialog>();
    if (!dialog) return;
    std::function<void()> refilled;
    // Set when the player was on the way into a level. From the lives counter it stays empty, so a
    // refill there doesn't lead on to the pre-game dialog.
    if (asksToPlay) refilled = Callback<>(this, &StageScreen::OnLivesBack);
    dialog->Show(LivesPriceConfig::Instance()->GetPriceForLevelOrDefault(levelIndex), refilled, refilled,
                 Callback<>(this, &StageScreen::Init));
}

void StageScreen::OnLivesBack() {
    if (auto dialog = FindOnStack<OutOfLivesDialog>()) dialog->Hide();
    // Leads back to the dialog and not straight into the level: the boosters are chosen anew, and
    // StartGame checks the lives once more.
    ShowPregameDialog();
}

void StageScreen::ButtonCallback_OnLivesClicked() {
    ZVSoundSystem::Play(SFXType::ButtonPress);
    auto& energy = EnergyManager::Instance();
    // With free energy or full lives there is nothing to refill, so the tap gives a sound and no
    // dialog.
    if (energy.IsFreeEnergy() || energy.IsFullLives()) return;
    ZVSoundSystem::Play(SFXType::ButtonPress);
    const Stage* stage = CurrentStage();
    ShowOutOfLives(stage ? stage->index : 0, false);
}

void StageScreen::ButtonCallback_OnSettingsButtonPress() {
    if (game::ConfigBase::Instance().Debug()) return;
    const auto nav = NavigationManager::Instance();
    const auto* settings = nav ? nav->GetObjectByName("InGameSettingsScreen") : nullptr;
    // Without a navigation manager settings is null as well, so this one check covers both.
    if (settings) nav->Push(settings->object, false);
}

// ---- and out of it

void StageScreen::OnGameStarted(const GameStartedParams& startedParams) {
    EnergyManager::Instance().SpendLifeIfNotFreeEnergy();
    SpendStartBoosters(*startedParams.game->initParams);
}

void StageScreen::OnGameComplete(const GameCompleteParams& completeParams) {
    // The game or its parameters may be missing; the stage is then null, and no result is recorded
    // for it.
    Stage* stage = completeParams.game && completeParams.game->initParams
                       ? completeParams.game->initParams->stage
                       : nullptr;
    if (completeParams.isWin) return OnWin(completeParams, stage);

    if (stage) stage->OnGameComplete(completeParams);
    // Leaving before the first move isn't counted as an attempt: the life comes back and the
    // player stays on this screen. After at least one move the life is gone and the same stage is
    // offered again.
    const bool hasPlayed = completeParams.stageState && completeParams.stageState->UserMovesCount() > 0;
    PlayMusicOf(game::MusicScene::Home);
    if (!hasPlayed) EnergyManager::Instance().AddLifeIfNotFreeEnergy();
    PopDialog();
    if (auto screen = GameScreen::Main()) screen->DestroyCreatedObjects();
    // Must follow PopDialog, which takes the top of the stack and would otherwise remove this new
    // dialog.
    if (hasPlayed) ShowPregameDialog();
}

void StageScreen::OnWin(const GameCompleteParams& completeParams, Stage* stage) {
    const auto won = std::make_shared<WinScreen::InitArguments>();
    // Both previous counts are read before SaveWin changes the wallet. With 200 coins before, the
    // wallet holds 250 after it, but the win screen still gets 200 to count from.
    won->previousCoins = Wallet().CurrencyCount(CurrencyType::coins);
    won->baseStageWonCoins = CoinsOfWin;
    won->previousStars = Wallet().CurrencyCount(CurrencyType::diamonds);
    won->currentStars = won->previousStars + 1;
    won->onMiddle = Callback<>(this, &StageScreen::OnWinScreenAnimationMiddle);
    won->game = completeParams.game;
    won->starRect = starRect;
    won->coinRect = coinRect;
    won->currencyPanel = currencyPanel;
    if (auto nav = NavigationManager::Instance()) ZVUtil::Hide(nav->popUpFreesCoins);

    SaveWin(completeParams, stage);
    wonCoinsCount = stage ? stage->coinsCount : 0;
    // The callback shares ownership of the arguments, so they live on after OnWin has returned,
    // until the win screen has received them.
    completeParams.game->StartWinAnimation(won, [won] {
        // Adds what the board brought beyond the coins already saved: of 73 won, 50 are in the
        // wallet and 23 follow.
        Wallet().AddCurrency(CurrencyType::coins, int(won->CoinsWon() - CoinsOfWin));
        engine::LogInfo("coinsWon {}", won->CoinsWon());
        if (auto screen = FindOnStack<WinScreen>()) screen->Show(won);
        PlayMusicOf(game::MusicScene::Home);
    });
}

void StageScreen::OnWinScreenAnimationMiddle() {
    if (auto screen = GameScreen::Main()) screen->DestroyCreatedObjects();
    const auto* gift = CurrentGift();
    const auto box = FindOnStack<GiftBoxScreen>();
    if (gift && gift->IsAvailableToCollect() && box) {
        NavigationManager::Instance()->Pop(false);
        // Crediting and claiming are saved as one step; saved apart, an interruption between them
        // could lose the gifts or give them twice.
        game::SaveTogether([&] {
            box->Show({.giftsDefinition = gift->gifts}); // which credits them
            gift->ClaimGifts();
        });
        return;
    }
    PopDialog();
    // The wallet has changed since the labels were last set, by the win and perhaps by purchases
    // in the level.
    if (currencyPanel) currencyPanel->SetLabels();
}

// ---- complete

void StageScreen::ShowCompletion(const LoadableScene& completed, const std::string& title,
                                 std::function<void()> showAll) {
    const auto wellDone = FindOnStack<WellDoneScreen>();
    const auto box = FindOnStack<GiftBoxScreen>();
    // Both screens are needed before the first is shown, or the sequence would stop halfway with
    // the controls hidden.
    if (!wellDone || !box) return;
    // The steps are written from last to first: the well done screen ends in giveGifts, the gift
    // box ends in leave, and that calls showAll.
    const auto leave = [showAll] {
        NavigationManager::Instance()->Pop(false);
        showAll();
    };
    // The title and callbacks are copied, but the scene is held by address, so it must outlive the
    // well done screen.
    const auto giveGifts = [=, scene = &completed] {
        PopDialog();
        game::SaveTogether([&] {
            box->Show({.title = title, .onComplete = leave, .giftsDefinition = scene->giftDefinition});
            scene->RoomAccessor().SetPassed(true);
        });
    };
    HideForDialog();
    ZVUtil::Hide(controlWidgets);
    wellDone->Show({.mainText = title, .onComplete = giveGifts});
}

void StageScreen::ShowConfettiParticle() {
    constexpr float falling = 6;
    // Each call makes its own copy and books its destruction at once, so nobody has to keep track
    // of it. Without a template nothing happens.
    if (confettiParticle) engine::Destroy(engine::Instantiate(confettiParticle, object)->object, falling);
}

// ---- how it looks

namespace ui = engine::ui;

ui::Made<ui::Button> AddRoundButton(const ui::Builder& place, const std::string& name,
                                    const std::string& icon, float x, float y) {
    // Fixed to the lower left corner; the settings button calls the Popup function itself, as it
    // hangs in the upper right.
    return Popup::AddRoundButton(place, name, icon, ui::BottomLeft, {x, y});
}

namespace {

void BuildStates(const ui::Builder& place, StageScreen& screen, StageControls& made) {
    const auto loading = place.Empty({.name = "loading", .anchor = ui::Fill});
    AddGarden(loading, DayTime::Noon);
    made.progressBar = AddProgressBar(loading, {0, -330}, 900);
    const auto retry = place.Empty({.name = "retry", .anchor = ui::Fill});
    AddGarden(retry, DayTime::Noon);
    const auto board = retry.Image({.name = "board", .picture = "ui/panel", .size = {820, 420}});
    Popup::AddChick(board, {.at = {0, 240}, .face = Popup::Chick::Face::Sad});
    board.Text(
        {.key = "required_connection", .at = {0, 50}, .size = {700, 150}, .fontSize = 50, .color = BoardInk});
    made.retryButton = Popup::AddMainButton(board, {.name = "retry button", .key = "retry"});
    made.loading.shown = {&loading.Object()};
    made.retry.shown = {&retry.Object()};
    // Hiding this list and then applying made.loading or made.retry leaves just that state in
    // sight. A further state has to be added here too.
    screen.widgetsToHide = {&loading.Object(), &retry.Object()};
}

// The parts of a counter that are needed after it is built: the pill takes taps, the symbol is
// where winnings fly to, and the label shows the number.
struct Counter {
    ui::Made<ui::Button> pill;
    Ref<engine::SceneObject> symbol;
    Ref<ui::Text> label;
};

Counter BuildCounter(const ui::Builder& money, const char* name, const char* icon, float x) {
    // The pivot lies on the left edge, so x is where the pill begins: one at 64 ends at 300, and
    // the next at 374 leaves a gap of 74 for its symbol.
    const auto pill = money.Button({.name = name,
                                    .picture = "ui/counter_pill",
                                    .at = {x, -46},
                                    .size = {236, 68},
                                    .anchor = ui::TopLeft,
                                    .pivot = {0, 0.5f}});
    const auto symbol = pill.Image({.picture = icon, .size = {92, 92}, .anchor = ui::Left});
    const auto label = pill.Text({.text = "0", .anchor = ui::Fill, .margin = {52, 4, 24, 8}, .fontSize = 42});
    return {pill, symbol, label};
}

// A tap leads to the shop; so many sparks fly for each thing that lands.
Ref<CurrencyDisplay> ShowCurrency(const Counter& counter, CurrencyType type, int sparks) {
    counter.pill.OnClick(OnCurrencyShowButton);
    const auto display = counter.pill.Add<CurrencyDisplay>();
    display->currencySymbol = counter.symbol;
    display->countLabel = counter.label;
    display->currencyType = type;
    AddShine(counter.pill, *display, sparks);
    return display;
}

void BuildCounters(const ui::Builder& place, StageScreen& screen, StageControls& made) {
    auto money = place.Empty({.name = "money", .size = {0, 120}, .anchor = ui::FillTop, .pivot = {0.5f, 1}});
    const Counter lives = BuildCounter(money, "lives", "icons/heart", 64);
    const Counter stars = BuildCounter(money, "stars", "icons/star", 374);
    const Counter coins = BuildCounter(money, "coins", "icons/coin", 684);
    // Lives aren't a wallet currency, so this counter gets its own display and click and stays out
    // of currencyDisplays.
    BuildLivesCount(lives.pill, *lives.symbol, lives.label);
    lives.pill.OnClick(Ref(&screen), &StageScreen::ButtonCallback_OnLivesClicked);
    screen.currencyPanel = money.Add<CurrencyPanel>();
    screen.currencyPanel->currencyDisplays = {ShowCurrency(stars, CurrencyType::diamonds, 16), // one lands
                                              ShowCurrency(coins, CurrencyType::coins, 1)};    // many do
    // OnWin hands these to the win screen as the places where stars and coins land.
    screen.starRect = stars.symbol;
    screen.coinRect = coins.symbol;
    made.lives = lives.pill;
    made.coins = coins.pill;
}

void BuildButtons(const ui::Builder& place, StageScreen& screen, StageControls& made) {
    const auto controls = place.Empty({.name = "controls", .anchor = ui::Fill});
    made.controls = controls;
    const auto settings =
        Popup::AddRoundButton(controls, "settings", "icons/settings", ui::TopRight, {-92, -80});
    settings.OnClick(Ref(&screen), &StageScreen::ButtonCallback_OnSettingsButtonPress);
    const auto play = controls.Button({.name = "play",
                                       .picture = "home/play_normal",
                                       .at = {-230, 122},
                                       .size = {400, 190},
                                       .anchor = ui::BottomRight});
    play.OnClick(Ref(&screen), &StageScreen::ButtonCallback_PlayButtonClick);
    // Both faces start hidden, which leaves the button's normal picture in sight until one is
    // shown.
    made.hard = play.Image({.name = "hard", .picture = "home/play_hard"}).Hidden();
    made.nightmare = play.Image({.name = "nightmare", .picture = "home/play_nightmare"}).Hidden();
    // The text is a start value that ShowStageNumber replaces.
    screen.levelCountLabel =
        play.Text({.name = "number",
                   .text = "1",
                   .at = {70, 8},
                   .size = {190, 120},
                   .fontSize = 92,
                   .style = {.outline = 0.1f, .outlineColor = {0.08f, 0.31f, 0.18f, 1}}});
    made.play = play;
    made.settings = settings;
    // Listing the parent is enough: whatever a screen adds under controls is hidden and shown with
    // it.
    screen.controlWidgets = {&controls.Object()};
}

} // namespace

StageControls BuildStageControls(const ui::Builder& place, StageScreen& screen) {
    StageControls made;
    screen.confettiParticle = Confetti;
    BuildStates(place, screen, made);
    BuildCounters(place, screen, made);
    BuildButtons(place, screen, made);
    // Loading, retry and controls all start hidden, and the screen shows what fits its state. The
    // counters are in neither list and stay visible.
    ZVUtil::Hide(screen.widgetsToHide);
    ZVUtil::Hide(screen.controlWidgets);
    return made;
}

} // namespace ZVMatch3
