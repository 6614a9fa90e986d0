/*
 * Offers more moves when a level has run out of them, paid with coins that an ad can bring. Show
 * stores the offer, the game, the stage and the two answers; Init fills the widgets from them when
 * the dialog is enabled. The yes and no buttons only call the answers, which get the dialog and
 * can use BuyMoves or EndLevel. Buying goes through Buy, whether it starts from an answer or from
 * a watched ad, and Hide lets go of game and stage.
 */
#include "screens/level/out_of_moves_dialog.h"

#include <fmt/format.h>

#include "core/inventory/zv_player_settings.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "core/sound/zv_sound_system.h"
#include "flow/looks/out_of_moves_look.h"
#include "match3/board/game/match3_game.h"
#include "match3/view/screen/goal_picture.h"
#include "screens/dialogs/dialog_looks.h"
#include "screens/stack/currency_purchase.h"
#include "screens/stack/screen_stack.h"
#include "services/ads/advertisement_manager.h"

namespace ZVMatch3 {

using engine::Ref;

namespace {

// The ad button in Recipe has this amount written out as "+1000", so the two must be changed
// together.
constexpr int CoinsForAd = 1000;

int64_t Coins() { return Wallet().CurrencyCount(CurrencyType::coins); }

} // namespace

void OutOfMovesDialogPowerup::Init(ChipType powerupType, int powerupCount) {
    ZVUtil::SetSprite(image, GoalPicture({.chipType = powerupType, .itemColor = ItemColor::Uncolored}));
    ZVUtil::ChangeText(countLabel, fmt::format("+{}", powerupCount));
}

void OutOfMovesDialog::Show(const BuyMovesPricesConfig::OfferConfig& shown, Ref<Match3Game> ofGame,
                            std::shared_ptr<StageState> ofStage, Answer whenYes, Answer whenNo) {
    // Everything is stored before the push, because Init runs when the dialog is enabled and reads
    // the offer, the game and the stage.
    offer = shown;
    game = ofGame;
    stage = std::move(ofStage);
    onYes = std::move(whenYes);
    onNo = std::move(whenNo);
    PushDialog(*this);
    ZVSoundSystem::Play(SFXType::PopupOpen);
}

void OutOfMovesDialog::Init() {
    // The formats are fields that can differ at run time, so fmt can't check them while compiling;
    // a malformed one throws here. With the defaults, a cost of 900 reads "900" and 5 moves read
    // "+5".
    ZVUtil::ChangeText(buttonLabel, fmt::format(fmt::runtime(playButtonFormat), offer.price.cost));
    ZVUtil::ChangeText(movesCounterLabel, fmt::format(fmt::runtime(movesCountFormat), offer.movesCount));
    if (rankedBoosters)
        rankedBoosters->Init(game && game->initParams ? game->initParams->giftBoosterLevel : 0);

    goalsPool.Clear();
    // Without a stage the loop is skipped, and HideNotUsed then leaves no goal of an earlier
    // showing in sight.
    if (stage)
        for (MultiLevelGoals::Goal* goal : stage->goals.GetActiveGoals()) {
            const auto view = goalsPool.Next();
            view->Init(*goal);
            view->UpdateCollectedCount();
        }
    goalsPool.HideNotUsed();
    powerupsPool.Clear();
    for (const auto& powerup : offer.powerups) powerupsPool.Next()->Init(powerup.powerupType, powerup.count);
    powerupsPool.HideNotUsed();
    ZVUtil::ChangeText(coinsLabel, Coins());
}

void OutOfMovesDialog::Hide() {
    stage = nullptr; // it must end with its level, and an ad that is still watched moves nothing any more
    game = {};
    CloseDialog(*this);
}

// The dialog stays open unless the answer closes it. Buy does so when it succeeds, and EndLevel
// does so every time.
void OutOfMovesDialog::OnBuyClicked() {
    engine::Call(onYes, *this);
    ZVSoundSystem::Play(SFXType::ButtonPress);
}

void OutOfMovesDialog::OnNotBuyClicked() {
    engine::Call(onNo, *this);
    ZVSoundSystem::Play(SFXType::Popupclose);
}

void OutOfMovesDialog::WatchAds3move() {
    ZVSoundSystem::Play(SFXType::CancelPress);
    // The ad may end after the dialog is gone, so the callback holds a reference it can test
    // instead of a bare `this`. The player gets the coins in either case; only the moves need the
    // dialog.
    game::AdvertisementManager::Instance()->ShowRewardedAd([me = Ref(this)] {
        if (!me) return Wallet().AddCurrency(CurrencyType::coins, CoinsForAd);
        me->MoveAds();
        ZVUtil::Hide(me->_3moveButton);
        ZVSoundSystem::Play(SFXType::addmovenew);
    });
}

// The coins are added first, so that they count towards the price: with 200 coins and a price of
// 900, the ad makes it 1200 and 300 are left. If the dialog was hidden meanwhile, Buy finds no
// game and the coins simply stay in the wallet.
void OutOfMovesDialog::MoveAds() {
    Wallet().AddCurrency(CurrencyType::coins, CoinsForAd);
    for (const auto& display : {currencyDisplay_1, currencyDisplay_2})
        if (display) display->DisplayCount(Coins());
    ZVUtil::ChangeText(coinsLabel, Coins());
    if (Buy()) ZVUtil::Show(buttonOffer);
}

void OutOfMovesDialog::BuyMoves() {
    if (Buy()) gameScreen->ShowAddedMoves();
}

void OutOfMovesDialog::EndLevel() {
    // Hiding comes first, so that the dialog has let go of the stage before the level is ended.
    Hide();
    gameScreen->EndCurrentGame();
}

// Pays for the offer and continues the game with it. Nothing is changed before both tests have
// passed: without a game it just fails, and without enough coins it opens the purchase and leaves
// the dialog up for another try.
bool OutOfMovesDialog::Buy() {
    if (!game) return false;
    if (!Wallet().CanBuyItemWithPrice(offer.price)) {
        OpenCurrencyPurchase();
        return false;
    }
    Wallet().BuyItem(offer.price);
    // The game gets its own copy of what was bought, power-ups included, along with the coins that
    // were paid.
    BoughtMovesOffer bought{.movesCount = offer.movesCount, .coins = offer.price.cost};
    for (const auto& powerup : offer.powerups)
        bought.powerups.push_back({powerup.powerupType, powerup.count});
    game->ContinueGameAfterOffer(bought);
    gameScreen->UpdateMovesCount();
    // Comes last, since Hide clears `game`, which the lines above still need.
    Hide();
    return true;
}

// ---- how it looks

namespace {

namespace ui = engine::ui;
using Popup::Hue;

Ref<OutOfMovesDialogPowerup> PowerupRecipe(ui::Builder& build) {
    const auto place = build.Empty({.name = "power-up", .size = {130, 140}});
    auto powerup = place.Add<OutOfMovesDialogPowerup>();
    powerup->image = place.Image({.name = "picture", .at = {0, 14}, .size = {112, 112}, .keepsAspect = true});
    powerup->countLabel = place.Text({.name = "count",
                                      .text = "+1",
                                      .at = {26, -42},
                                      .size = {110, 54},
                                      .fontSize = 48,
                                      .style = Popup::Letters(Hue::Brown)});
    return powerup;
}
const engine::Template<OutOfMovesDialogPowerup> PowerupTemplate{"OutOfMovesDialogPowerup", PowerupRecipe};

Ref<OutOfMovesDialog> Recipe(ui::Builder& build) {
    const auto place = AddShade(build, "out of moves");
    auto dialog = place.Add<OutOfMovesDialog>();
    // The look brings its own labels and buttons; the lines below only point the dialog's fields
    // at them and add the handlers. Its gem button serves here for the offer in coins.
    const game::OutOfMovesLook look = game::AddOutOfMovesLook(place, false);
    ShowCoinsForGems(place.Object());
    dialog->buttonLabel = look.gemPrice;
    dialog->movesCounterLabel = look.continueGem->label;
    dialog->coinsLabel = AddCounter(place, {560, -64}, "icons/coin");
    dialog->goalsPool.parent = look.goals;
    dialog->goalsPool.prefab = GoalWidget;
    // The row for the power-ups isn't part of the look, so it is added to the look's panel here.
    dialog->powerupsPool.parent =
        ui::Builder(look.scenery.panel).Row({.name = "power-ups", .at = {456, 72}, .spacing = 8});
    dialog->powerupsPool.prefab = PowerupTemplate;
    dialog->_3moveButton = look.continueAds->object;
    look.continueAds->label->SetText("+1000");
    look.continueAds->onClick += {dialog, &OutOfMovesDialog::WatchAds3move};
    look.continueGem->onClick += {dialog, &OutOfMovesDialog::OnBuyClicked};
    look.close->onClick += {dialog, &OutOfMovesDialog::OnNotBuyClicked};
    return dialog;
}

} // namespace

const engine::Template<OutOfMovesDialog> OutOfMovesDialogTemplate{"OutOfMovesDialog", Recipe};

} // namespace ZVMatch3
