#pragma once

#include <functional>

#include "core/inventory/price_configs.h"
#include "core/scenes/component_pool.h"
#include "core/scenes/currency_panel.h"
#include "engine/ui/image.h"
#include "match3/view/powerups/ranked_boosters.h"
#include "match3/view/screen/game_screen.h"

namespace ZVMatch3 {

// A power-up that comes with the moves.
class OutOfMovesDialogPowerup : public engine::Component {
public:
    engine::Ref<engine::ui::Image> image;
    engine::Ref<engine::ui::Text> countLabel;

    void Init(ChipType powerupType, int powerupCount);
};

// Offers more moves for coins, and coins for an ad. No level opens it: the live game's pop-up does the same.
class OutOfMovesDialog : public engine::Component {
public:
    using Answer = std::function<void(OutOfMovesDialog&)>;

    engine::Ref<engine::SceneObject> _3moveButton; // watches an ad
    engine::Ref<engine::SceneObject> buttonOffer;  // seen after moves that an ad has paid
    engine::Ref<GameScreen> gameScreen;
    engine::Ref<CurrencyDisplay> currencyDisplay_1, currencyDisplay_2; // may be missing
    std::string playButtonFormat = "{0}", movesCountFormat = "+{0}";
    engine::Ref<engine::ui::Text> buttonLabel, movesCounterLabel, coinsLabel;
    ComponentPool<GoalsPanelGoal> goalsPool;
    ComponentPool<OutOfMovesDialogPowerup> powerupsPool;
    engine::Ref<RankedBoostersContainer> rankedBoosters; // may be missing

    BuyMovesPricesConfig::OfferConfig offer;
    engine::Ref<Match3Game> game;

    // The goals are the running stage's.
    void Show(const BuyMovesPricesConfig::OfferConfig& offer, engine::Ref<Match3Game> game,
              std::shared_ptr<StageState> stage, Answer onYes, Answer onNo);
    void Hide();
    void OnBuyClicked();
    void OnNotBuyClicked();
    void WatchAds3move();
    void MoveAds(); // what the ad brings
    // The answers for a level that sells its moves; without the coins for them the shop opens.
    void BuyMoves();
    void EndLevel();

    void Enabled() override { Init(); }

private:
    void Init();
    bool Buy(); // false if it couldn't

    std::shared_ptr<StageState> stage;
    Answer onYes, onNo;
};

extern const engine::Template<OutOfMovesDialog> OutOfMovesDialogTemplate;

} // namespace ZVMatch3
