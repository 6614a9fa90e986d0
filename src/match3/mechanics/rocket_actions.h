#pragma once

#include <memory>
#include <vector>

#include "core/match3_enums.h"
#include "engine/routine.h"
#include "match3/board/board_action.h"
#include "match3/board/piece_views.h"
#include "match3/board/swap_params.h"

namespace ZVMatch3 {

// One flying piece: it destroys every cell it passes, until it is well outside the board or a pickup stops
// it.
class FlyRocketPieceAction final : public BoardAction {
public:
    struct Params {
        Match3Game* game = nullptr;
        IntVector2 position;  // where it starts
        IntVector2 direction; // a single step
        bool prelock = false; // its whole way, from now on
        bool isInstant = false;
        bool ignoreOriginSlot = false; // the other piece hits that cell
        bool canUseScale = false;
        bool isHavingCarpet = false;
        std::shared_ptr<InputAffectorExport> affectorExport; // bolts it goes on with; may be none
    };

    void Init(const Params& params);
    void OnUpdate(float deltaTime) override;
    std::vector<Slot*> GetPathSlots() const;

private:
    struct AffectedSlot {
        Slot* slot = nullptr;
        engine::Ref<LightingBolt> bolt;
    };
    struct LockedSlot {
        Slot* slot = nullptr;
        float timeLocked = 0;
        bool isUnlocked = false;
    };

    engine::Routine DoFly();
    bool UpdateLockedSlots(); // false when none is left
    void ClearAffectedSlots();
    void ApplyDisplaceAfterDestroy(Slot& slot);

    Params initParams;
    Lock* prelock = nullptr;
    Lock* individualLock = nullptr;
    float deltaTime = 0;
    engine::Routine animation;
    engine::Ref<FlyingPieceView> rocketPiece;
    std::vector<Slot*> pathSlots;
    bool createdBolt = false;
    std::vector<AffectedSlot> affectedSlots;
    std::vector<LockedSlot> lockedSlotsList;
    bool hasCarpet = false;
};

// A rocket: two pieces, both ways along its row or column.
class FlyLineRocketAction final : public BoardAction {
public:
    struct Params {
        Chip* bombChip = nullptr; // taken out of its cell; may be none
        Match3Game* game = nullptr;
        IntVector2 position;
        ChipType rocketType = ChipType::HorizontalRocket;
        bool prelock = false;
        bool canUseScale = false;
        bool isHavingCarpet = false;
        bool isInstant = false;
        std::shared_ptr<SwapParams> swapParams; // may be none
    };

    void Init(const Params& params);
    void OnUpdate(float deltaTime) override;

private:
    engine::Routine DoFly();

    Params flyParams;
    std::vector<std::shared_ptr<FlyRocketPieceAction>> pieceActions;
    engine::Routine flyAnimation;
};

// Rockets along several rows and columns.
class FlyCrossRocketAction final : public BoardAction {
public:
    struct FlyParams {
        Match3Game* game = nullptr;
        IntVector2 originPosition;
        int rows = 1, columns = 1;
        bool prelockAll = false;
        bool useDelayBetweenRowsAndColumns = false;
        bool isHavingCarpet = false;
        std::vector<Chip*> bombChips;                        // used up by it
        std::shared_ptr<InputAffectorExport> affectorExport; // it takes everything out; may be none
    };

    void Init(const FlyParams& params);
    void OnUpdate(float deltaTime) override;

private:
    struct FlyDescriptor {
        IntVector2 position, direction;
        float delay = 0;
        bool ignoreOriginSlot = false;
        std::shared_ptr<FlyRocketPieceAction> action; // made early when its way is locked
        bool isActivated = false;
    };

    void AddFlyDescriptorPair(IntVector2 position, IntVector2 direction, float delay);
    std::shared_ptr<FlyRocketPieceAction> CreateFlyPieceAction(const FlyDescriptor& descriptor);
    engine::Routine DoFly();

    FlyParams flyParams;
    Lock* globalLock = nullptr;
    std::vector<Slot*> lockedSlots;
    float deltaTime = 0;
    engine::Routine animation;
    std::shared_ptr<InputAffectorExport> affectorExport;
    std::vector<FlyDescriptor> flyDescriptors;
};

} // namespace ZVMatch3
