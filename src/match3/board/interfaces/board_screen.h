#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/routine.h"
#include "match3/board/goals/match3_goals.h"
#include "match3/board/interfaces/chip_affector.h"
#include "match3/board/interfaces/powerup_placement.h"
#include "match3/board/levels/difficulty.h"
#include "match3/board/levels/match3_game_params.h"

namespace ZVMatch3 {

struct CameraShakeSettings;
struct StageState;
class TilesSlotsProvider;

// What the board asks of the screen around it. Every operation does nothing here, and so a board without a
// screen goes on at once: a missing banner is over, a missing prompt is never tapped.
class BoardScreen {
public:
    virtual ~BoardScreen() = default;

    // None: the board makes one for itself.
    virtual std::shared_ptr<StageState> GetStageState() const { return nullptr; }

    // ---- the end of a board
    virtual void Match3GameCallback_OnGameWon(const GameCompleteParams&) {}
    virtual void Match3GameCallback_OnGameOutOfMoves(const GameCompleteParams&) {}

    // ---- where the board goes, in the world
    struct PlayArea {
        engine::Vec3 bottomLeft{0}, topRight{0}, position{0};
    };
    virtual std::optional<PlayArea> GamePlayArea() const { return {}; }

    // ---- the counters
    virtual void UpdateMovesCount() {}
    virtual void SetMovesCount(int) {} // while those left over become power-ups
    virtual void UpdateScore() {}
    virtual void ShowCoins() {}
    virtual void SetCoinsCount(int64_t) {}
    virtual void UpdateCollectedCount(const GoalBase&) {}
    // An effect that belongs to a goal's icon from now on; may be none.
    virtual void PutOnGoal(const GoalBase&, engine::Ref<engine::SceneObject>) {}
    // Where flying pieces go, in the world: a goal's icon (or the whole panel for none), the coins, the
    // moves.
    virtual std::optional<engine::Vec3> GoalPosition(const GoalBase*) const { return {}; }
    virtual std::optional<engine::Vec3> CoinsPosition() const { return {}; }
    virtual std::optional<engine::Vec3> MovesPosition() const { return {}; }

    // ---- the power-ups beside the board
    virtual void ShowArrowsOnAvailablePowerups() {}
    virtual void ReinitPowerups() {}
    virtual void RefreshPowerups() {}
    virtual void ShowPowerupPlacement(const PlacementInitArguments&) {}
    virtual void ShowPurchaseBooster(PowerupStock&, std::function<void(bool)> /*onBought*/) {}

    // ---- banners
    virtual engine::Routine ShowShuffle() { co_return; } // in; it ends when the banner stands
    virtual engine::Routine HideShuffle() { co_return; }
    virtual void ShowMoves(const std::string& /*text*/) {}
    virtual void ShowWellDone(std::function<void()> onComplete) { onComplete(); }
    virtual void ShowConfetti() {}
    virtual void ShowTapToContinue(std::function<void()> /*onTapped*/) {}
    virtual void HideTapToContinue() {}
    // The gift among the start boosters; answers how many seconds these wait for it.
    virtual float ShowRankedBoosters(int /*rankLevel*/) { return 0; }

    // ---- the tutorial
    virtual void ShowTutorialHighlight(const TilesSlotsProvider&) {}
    virtual void HideTutorialHighlight() {}
    // A hand that goes from one place to the other, both in the board's space, again and again.
    virtual void ShowTutorialHand(engine::Vec3 /*from*/, engine::Vec3 /*to*/, bool /*isTap*/) {}
    virtual void HideTutorialHand() {}

    // ---- previews that effects show too
    virtual std::shared_ptr<ChipAffectorBase> NewMatchPreview(const MatchPreviewArguments&) {
        return nullptr;
    }

    virtual std::shared_ptr<ChipAffectorBase> NewDiscoPreview(const DiscoPreviewArguments&) {
        return nullptr;
    }
};

// The finger on the board.
class BoardInput {
public:
    virtual ~BoardInput() = default;
    virtual void Init(Match3Game&) {}
    virtual void DoUpdate(float /*deltaTime*/) {}   // once a frame: touches become swaps and taps
    virtual bool IsActive() const { return false; } // it is down, or its move is still held back
};

// Draws the cells that a provider lists, or the border around them.
class TilesRenderer {
public:
    virtual ~TilesRenderer() = default;
    virtual void SetSlotSize(float) {}
    virtual void ShowSlots(const TilesSlotsProvider&) {}
    virtual void ShowBorder(const TilesSlotsProvider&) {}
    virtual void SetActive(bool) {}
};

// Lends renderers for the borders of hints.
class TilesRendererPool {
public:
    virtual ~TilesRendererPool() = default;
    virtual engine::Ref<TilesRenderer> Next() { return {}; }
    virtual void ReturnRenderer(engine::Ref<TilesRenderer>) {}
};

// Shakes the board's camera.
class CameraShaker {
public:
    virtual ~CameraShaker() = default;
    virtual void Shake(const CameraShakeSettings&, float /*scale*/) {}
};

// Dresses the board for the difficulty of its stage.
class DifficultyChanger {
public:
    virtual ~DifficultyChanger() = default;
    virtual void Apply(Difficulty) {}
};

// Something drawn over the whole board, such as its snow.
class BoardOverlay {
public:
    virtual ~BoardOverlay() = default;
    virtual void Render(Match3Game&) {} // in every step
};

} // namespace ZVMatch3
