#pragma once

#include "core/popups/popup_base.h"
#include "core/scenes/component_pool.h"
#include "flow/looks/out_of_moves_look.h"
#include "match3/view/screen/goals_panel.h"
#include "match3/view/screen/out_of_moves.h"

namespace game {

// The moves have run out: shows what is still missing, and offers more moves for gems or an ad. Whoever opens
// it gets one answer for each opening: acceptEvent with the number of moves, or denyEvent, however it was
// closed. More moves that were paid for may follow later.
class PopupGameOutOfMoves : public Popup::PopupBase, public ZVMatch3::OutOfMovesOffer {
public:
    static constexpr int Price = 50, MembersPrice = 25; // gems; the latter once a day
    static constexpr const char* productId = "rescure_pack";

    explicit PopupGameOutOfMoves(OutOfMovesLook look) : look(std::move(look)) {}

    const OutOfMovesLook look;
    ComponentPool<ZVMatch3::GoalsPanelGoal> goalsPool;

    void Init(const ZVMatch3::BuyMovesPricesConfig::OfferConfig& offer,
              engine::Ref<ZVMatch3::Match3Game> game, const ZVMatch3::MultiLevelGoals& goals) override;
    void ContinueWithGem();
    void ContinueWithGem_Replacement(); // at the plain price
    void ContinueWithAds();
    void PurchaseButtonClick(); // the rescue pack: 5 moves come with it
    void PressClose();

    void Started() override;
    void Refresh() override;
    void Show() override { AnimateShow(); }
    void Close(bool forceDestroying) override;
    bool CanClose() const override;

private:
    void Continue(int moves);
    void ContinueFor(int gems, const std::function<void()>& also = {});

    bool isAnswered = false;
};

extern const engine::Template<PopupGameOutOfMoves> GameOutOfMoves;

} // namespace game
