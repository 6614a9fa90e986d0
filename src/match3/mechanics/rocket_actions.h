#pragma once

#include <memory>
#include <vector>

#include "core/player/match3_enums.h"
#include "engine/routine.h"
#include "match3/board/actions/board_action.h"
#include "match3/board/cells/slot_destroy_params.h"
#include "match3/board/interfaces/piece_views.h"
#include "match3/board/moves/swap_params.h"
#include "match3/board/settings/explosion_settings.h"

namespace ZVMatch3 {

// One flying piece: it destroys every cell it passes, until it is well outside the board or a pickup stops
// it.
class FlyRocketPieceAction final : public RoutineAction {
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
    void OnUpdate(float stepTime) override;
    const std::vector<Slot*>& GetPathSlots() const { return pathSlots; } // to the edge, over holes

private:
    struct BoltToSlot {
        Slot* slot = nullptr;
        engine::Ref<LightingBolt> bolt;
    };
    struct LockedSlot {
        Slot* slot = nullptr;
        float timeLocked = 0;
    };

    engine::Routine Work() override;
    void TakeBolts();
    float CellLength() const;          // along its way
    bool FlyOn(FlyingPieceView* view); // one step; false when it is over
    void DestroyUpTo(float cells);     // so far from the start, if nothing stops it
    void Destroy(Slot& slot);
    void RemoveBolts(const Slot* to = nullptr); // or all
    void UpdateLockedSlots();

    Params initParams;
    FlyRocketPieceActionSettings settings;
    Lock* prelock = nullptr;
    Lock* individualLock = nullptr; // of cells that are kept for a while
    std::vector<Slot*> pathSlots;
    float flightTime = 0, flownDistance = 0;
    size_t passedSlots = 0; // of the path
    bool createdBolt = false;
    std::vector<BoltToSlot> bolts;
    std::vector<LockedSlot> lockedSlotsList;
    SharedDestroyParams destroyParams; // of all its hits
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
    Params flyParams;
    std::vector<std::shared_ptr<FlyRocketPieceAction>> pieceActions; // still to start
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
        std::shared_ptr<InputAffectorExport> affectorExport; // it takes the bolts out; may be none
    };

    void Init(const FlyParams& params);
    void OnStart(ActionManager& manager) override;
    void OnUpdate(float deltaTime) override;

private:
    struct FlyDescriptor {
        IntVector2 position, direction;
        float delay = 0;
        bool ignoreOriginSlot = false;
        std::shared_ptr<FlyRocketPieceAction> action; // made early when its way is locked
        bool isActivated = false;
    };

    // Side by side, the middle one through the origin.
    void AddLines(int count, IntVector2 direction, float delay);
    void AddFlyDescriptorPair(IntVector2 position, IntVector2 direction, float delay);
    std::shared_ptr<FlyRocketPieceAction> CreateFlyPieceAction(const FlyDescriptor& descriptor) const;

    FlyParams flyParams;
    Lock* globalLock = nullptr;
    float time = 0;
    std::shared_ptr<InputAffectorExport> affectorExport;
    std::vector<FlyDescriptor> flyDescriptors;
};

} // namespace ZVMatch3
