#pragma once

#include <vector>

#include "match3/board/cells/lock.h"
#include "match3/board/cells/slot_component.h"
#include "match3/board/interfaces/piece_views.h"
#include "match3/board/levels/level_definition.h"
#include "match3/mechanics/board_component.h"

namespace ZVMatch3 {

class Match3Game;

// A belt carries what lies on it one cell further after every move, once the board has come to rest. The
// model moves at once, the views slide.
class ConveyorBeltBoardComponent final : public BoardComponent {
public:
    int movesCountWhenTookAction = 0; // of its last start
    bool isMoving = false;

    void Init(Match3Game& game, const LevelDefinition::ConveyorBelt& belt,
              engine::Ref<ConveyorBeltView> view);
    void Update(float deltaTime) override;
    bool NeedsToActivateConveyor() const; // a move was made since its last start
    bool IsMoveConveyorSuspended() const; // something on it is not at rest

private:
    // A part of the way back from the last cell to the first.
    struct LinearMove {
        engine::Vec3 startPosition{0}, endPosition{0};
        bool isJump = false;
        bool resetVisuallyWhenStart = false; // the piece turns up somewhere else
        engine::Ref<PipeView> pipe;
        bool isEntrance = false; // of the pipe
        bool isStarted = false, isEnded = false;
    };
    struct Movement {
        Slot* fromSlot = nullptr;
        Slot* toSlot = nullptr;
        bool isEnded = false;
        std::vector<SlotComponent*> moveComponents;
        std::vector<LinearMove> linearMoves; // none for the step to the next cell
        float durationScale = 1;

        void Place(engine::Vec3 position, engine::Vec3 scale) const; // what it carries
    };

    void AddWayBack(const LevelDefinition::ConveyorBelt& belt);
    void StartMove();
    void UpdateMove(float deltaTime);
    void GoOn(Movement& movement, float time); // since the move has begun
    void End(Movement& movement);
    void EndMove();                                       // all have ended
    void ShowWayBack(Movement& movement, float progress); // 0 to 1 of all of it
    void Start(const Movement& movement, LinearMove& move);
    static void End(const Movement& movement, LinearMove& move);
    void PlayParticles(const LinearMove& move); // at its pipe, if it has one

    Match3Game* game = nullptr;
    engine::Ref<ConveyorBeltView> beh;
    LockContainer lockContainer;
    Lock* globalLock = nullptr; // on its cells while it moves
    std::vector<Movement> moveList;
    float movingTime = 0;
    engine::Color colorWhenStartMove;
    std::vector<Slot*> allSlotsList; // in the direction of travel
};

// Marks a cell of a belt; the plates travel too.
class ConveyorBeltPlate final : public SlotComponent {
public:
    static constexpr ComponentKind Kind = ComponentKind::ConveyorBeltPlate;
    ConveyorBeltPlate() : SlotComponent(Kind, 0, {.isMovingWithConveyor = true, .isIdle = true}) {}
};

// A cell that never holds a piece. On a belt the gap travels.
class EmptyConveyorSpace final : public SlotComponent {
public:
    static constexpr ComponentKind Kind = ComponentKind::EmptyConveyorSpace;
    EmptyConveyorSpace()
        : SlotComponent(Kind, 0,
                        Fixed | SlotAnswers{.isCreatePowerupWithThisSlotSuspended = true,
                                            .isPreventingOtherChipsToFallIntoSlot = true,
                                            .isMovingWithConveyor = true,
                                            .isIdle = true}) {}
};

} // namespace ZVMatch3
