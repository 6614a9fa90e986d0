#pragma once

#include <array>

#include "core/scenes/input_handler.h"
#include "engine/draw/camera.h"
#include "match3/board/interfaces/board_screen.h"
#include "match3/view/input/composite_affector.h"
#include "match3/view/input/player_input_follower.h"

namespace ZVMatch3 {

struct PlayerInputSettings;

// Turns a finger on the board into its two moves: a swap of two neighbours, and a tap on a power-up. From the
// press to the release a preview shows what the move will do. The move is made when the finger has gone and
// the preview has been seen for long enough, or the next gesture begins; what it has prepared goes on as a
// part of the move.
//
//     press ----> Touch --------> TapActivated          a power-up shows what it hits
//                   |  \            |    \
//                   |   \           |     CancelSwap    dragged against a wall: a nudge
//                   |    SwapToNothingActivated         makes no match: goes there and back at once
//                   '---------------'
//                           |
//                     SwapActivated                     the pieces have changed places
//
// The pressed cell and its partner are locked meanwhile. The input takes its own lock off for each question
// that it asks the board, or the answer would always be no.
class PlayerInput : public engine::Component, public BoardInput {
public:
    // ---- where the fingers are, and what they point at
    engine::Ref<InputHandler> input;
    engine::Ref<engine::Camera> mainCamera;
    engine::Ref<engine::SceneObject> screen; // the UI in whose units a drag can be measured; may be none
    engine::Ref<PlayerInputFollower> follower;

    // ---- a drag
    float sizeToSwitch = 0.5f;      // how far the finger must go, in cells
    bool useUISizeToSwitch = false; // the next one counts instead
    float uiSizeToSwitch = 4;       // how far it must go, in units of the `screen`
    float angleToSwitch = 0.85f;    // the cosine of the widest angle off the way to the neighbour
    float chipBrightness = 2;       // of the pressed piece

    void Init(Match3Game& on) override;
    void DoUpdate(float deltaTime) override;
    bool IsActive() const override;

    Slot* GetSlotFromMousePosition(engine::Vec2 screenPoint) const; // none beside the board and in holes
    engine::Vec3 LocalMatch3Pos(engine::Vec2 screenPoint) const;    // in the board's space
    engine::Vec3 LocalUIPos(engine::Vec2 screenPoint) const;

    void Enabled() override;
    void Destroyed() override;

private:
    // One finger as one of the three that watch it knows it.
    struct Track {
        int touchId = 0;
        bool isMouseDown = false;
        engine::Vec3 mouseDownPositon{0}; // where it was pressed, in the board's space
        Slot* firstHitSlot = nullptr;

        bool IsUp(const InputHandler& input) const; // it has been let go
    };
    enum class State { Touch, TapActivated, SwapActivated, SwapToNothingActivated, CancelSwap };
    // Two pieces that the preview has exchanged on the board.
    struct Exchange {
        Slot* slots[2] = {};
        Chip* chips[2] = {}; // that stand there now

        void Undo(); // if they still do
    };
    struct Gesture : Track {
        State state = State::Touch;
        engine::Vec3 mouseDownUIPosition{0};
        Chip* chip = nullptr; // the pressed one
        Slot* slotToSwitchWith = nullptr;
        Slot* lastTestedSlotToSwitchWith = nullptr;
        bool hasPreview = false;
        bool isWaitingForPreview = false; // released, and not yet made
        bool isSlotSwitched = false;      // the board shall not exchange the pieces
        Exchange exchange;
    };

    // The first finger that came down on a cell, if it has just done so and the track follows none.
    const InputHandler::PointerData* NewPress(const Track& track) const;

    // ---- the gesture
    void UpdateSimple();
    void Press(const InputHandler::PointerData& finger);
    void TryActivateTap();
    void Drag();
    void TrySwitchSlotsSimple(Slot* partner, IntVector2 partnerPosition);
    State TrySwitchSlotsSimpleInner(Slot* partner);
    std::array<const Island*, 2> IslandsAfterSwap(Slot* slot, Slot* partner); // around either; may be none
    void StartSwapPreview(Slot* partner, const Island* island, const Island* partnerIsland,
                          const SwapToMatchAction::PowerupList& powerups);
    void ExchangePieces(CompositeAffector::InitArguments& arguments, const Island* island,
                        const Island* partnerIsland);
    void OnMouseUpStart();
    void OnMouseUp();
    // Both answer whether the board has made that move.
    bool MakeSwap(Gesture& gesture, SwitchSlotsArguments& arguments);
    bool MakeTap(const Slot& slot, const SwitchSlotsArguments& arguments);
    void Drop(); // without a move
    void Cancel();
    Gesture EndGesture(); // with its preview, locks and looks; returns what it was
    void DoSwipeParticlesBetweenSlots(IntVector2 from, IntVector2 to);

    // ---- pieces give way to the finger
    void UpdateDisplace();
    void TrackDisplace();
    void ApplyDisplace(const Slot* firstHitSlot, engine::Vec3 current, engine::Vec3 axis, bool isNoDrag);
    void UpdateDisplaceIntegration();
    void ResetDisplace();
    void UpdateFollower();

    engine::Vec3 WorldPoint(engine::Vec2 screenPoint) const; // on the board

    engine::Vec3 LocalPositionOf(const Track& track) const {
        return LocalMatch3Pos(input->Position(track.touchId));
    }

    const PlayerInputSettings& Settings() const;

    engine::Ref<Match3Game> game;
    FindMatches findMatches;
    LockContainer lockContainer;
    Lock* mainLock = nullptr;
    CompositeAffector compositeAffector;
    Gesture mouseParams;
    Track followerMouseParams, mouseParamsDisplace;
};

// Gives a board its touch input, and the follower of the finger. To be called once for each game that is
// played by hand, when it has its boardContainer; the input's own `input` and `mainCamera` are set before the
// board is created.
engine::Ref<PlayerInput> AddPlayerInput(Match3Game& game);

} // namespace ZVMatch3
