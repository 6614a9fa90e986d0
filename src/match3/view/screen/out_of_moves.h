#pragma once

#include "core/inventory/price_configs.h"
#include "engine/ref.h"

namespace game {
struct PlayerData;
}

namespace ZVMatch3 {

class GameScreen;
class Match3Game;
class MultiLevelGoals;

// The pop-up that offers more moves. Its accept event brings the number of moves, an int.
class OutOfMovesOffer {
public:
    virtual ~OutOfMovesOffer() = default;
    virtual void Init(const BuyMovesPricesConfig::OfferConfig& offer, engine::Ref<Match3Game> game,
                      const MultiLevelGoals& goals) = 0;
};

// A board has run out of moves: the player may buy more. Without an answer to be had, the stage is lost.
void OfferMoves(GameScreen& screen);
// The stage is lost: one life less, and the pre-game pop-up opens again, perhaps after an ad.
void LoseStage(GameScreen& screen);

// The live flow hears of the stages that it starts. What else plays on this screen has lives and coins of its
// own, and its own way on.
bool IsOfLiveFlow(const GameScreen& screen);
// Whether a life is lost with a level that has begun: not while unlimited ones run.
bool CostsLife(const GameScreen& screen);

// What every lost level adds to the counts that are reported.
void CountLoss(game::PlayerData& player);
// Told once, as a stage from level 44 on begins or is won.
void ReportLevel44();

} // namespace ZVMatch3
