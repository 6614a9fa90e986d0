#pragma once

#include "core/popups/popup_base.h"
#include "core/scenes/component_pool.h"
#include "flow/looks/out_of_moves_look.h"
#include "match3/view/screen/goals_panel.h"
#include "match3/view/screen/out_of_moves.h"

namespace game {

// The moves have run out: shows what is still missing, and offers more moves for gems or an ad. Whoever opens
// it gets one answer for each opening: acceptEvent with the number of moves, or denyEvent, however it was
// closed.
class PopupGameOutOfMoves : public Popup::PopupBase, public ZVMatch3::OutOfMovesOffer {
public:
    static constexpr int Price = 50; // gems

    explicit PopupGameOutOfMoves(OutOfMovesLook look) : look(std::move(look)) {}

    const OutOfMovesLook look;
    ComponentPool<ZVMatch3::GoalsPanelGoal> goalsPool;

    void Init(const ZVMatch3::BuyMovesPricesConfig::OfferConfig& offer,
              engine::Ref<ZVMatch3::Match3Game> game, const ZVMatch3::MultiLevelGoals& goals) override;
    void ContinueWithGem();
    void ContinueWithAds();
    void PurchaseGemSucessful(); // the rescue pack was bought
    void PressClose() { CloseInternal(); }

    void Show() override;
    void Close(bool forceDestroying) override;

private:
    void Continue(int moves);
    bool isAnswered = false;
};

extern const engine::Template<PopupGameOutOfMoves> GameOutOfMoves;

} // namespace game
