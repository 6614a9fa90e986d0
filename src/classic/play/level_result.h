#pragma once

#include <any>
#include <vector>

#include "classic/play/game_main.h"

namespace Popup {
class PopupBase;
}

namespace classic {

class SlotForChip;

// How a level ends. A win turns the moves that are left into bombs and coins; who has run out of moves may
// buy some more.
class LevelResult : public engine::Component {
public:
    static constexpr int CoinsOfWin = 200, CoinsOfMove = 5;

    int currentBonusCoin = 0; // as the HUD counts them
    int remainMoveCount = 0;  // as the bonus phase began
    GameFailResultReason failReason = GameFailResultReason::None;
    bool isFestivalPlaying = false;

    void PrepareForLevel();
    void ShowStartMessage(); // GameMain goes on at OnMessageStartCompleted

    void ResultGameWin(); // the prize is the player's from here on
    void ResultGameLose(GameFailResultReason reason);
    void SkipFestival();
    void AddBonusCoin(int add); // one has landed
    void DoGameContinue();      // bought moves have come
    void Continue();            // the same without the music

    void Destroyed() override;

private:
    static constexpr int Coins = 35; // that fly; the others count without
    std::vector<engine::Ref<engine::SceneObject>> thrownBonusCoinPool;
    size_t spawnCount = 0;
    int paidCoins = 0, spentMoves = 0;
    std::vector<engine::Ref<SlotForChip>> bombs; // that are to go off
    engine::Running festivalRoutine;

    engine::Routine ProcessSweetFestival();
    engine::Routine OpenFestival();
    engine::Routine MakeBombs();
    void ThrowCoin(engine::Vec3 from);
    engine::Routine FlyCoin(engine::Ref<engine::SceneObject> coin, engine::Vec3 from, engine::Vec3 to);
    void PopupOpenWin();
    engine::Routine ClearBoard();

    void PopupFiveMoveMore();
    void TakeBoughtMoves(const std::any& moves);
    void GiveUp();
};

} // namespace classic
