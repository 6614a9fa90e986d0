/*
 * Creates a coin at a cell, grows it, flies it to the coin counter and reports it to the game on
 * landing. The base class supplies the movement and the cell lock. If no coin view can be made,
 * the same steps run with the cell's centre as the start, so the coin is counted at the same time.
 */
#include "match3/mechanics/collect_coin_action.h"

#include "match3/board/game/match3_game.h"
#include "match3/board/settings/match3_settings.h"

namespace ZVMatch3 {

using engine::Vec3;

void CollectCoinAction::Init(const InitArguments& arguments) {
    initArguments = arguments;
    // The slot must not be null, as Work asks it for its centre.
    CollectAction::Init(*arguments.game, {arguments.chipSlot});
}

engine::Routine CollectCoinAction::Work() {
    const CollectGoalActionSettings& settings = game->Settings().collectGoalSettings;
    const Vec3 from = initArguments.chipSlot->LocalPositionOfCenter();
    coin = game->CreateCoin();
    if (coin) {
        coin->SetLocalPosition(from);
        coin->SetSortingLayer(settings.sortingLayer);
        coin->SetActive(true);
    }
    game->Play(SFXType::CoinCollectStart);
    const float scale = settings.scaleUpScale;
    co_await Grow({.from = coin ? coin->LocalScale() : Vec3(1),
                   .to = Vec3(scale, scale, 1),
                   .delay = initArguments.delay});

    if (coin) coin->SetSortingLayer(settings.sortingLayerFly);
    auto counter = game->Screen().CoinsPosition();
    // Without a coin counter the coin heads for the goal panel.
    if (!counter) counter = game->Screen().GoalPosition(nullptr);
    co_await Fly({.from = coin ? coin->LocalPosition() : from,
                  .to = ToViewSpace(counter),
                  .duration = settings.travelDuration});

    game->Play(SFXType::CoinCollect);
    if (coin) coin->ForceRemoveFromGame();
    globalLock->UnlockAll();
    game->OnCollectCoin();
}

} // namespace ZVMatch3
