#pragma once

#include <optional>

#include "engine/math.h"
#include "engine/routine.h"
#include "match3/board/actions/board_action.h"

namespace ZVMatch3 {

class Match3Game;
class TransformView;

// What goal pieces and coins share: they grow, and fly to a counter. The cells that they leave are free again
// after a moment. All of it takes its time without a view too.
class CollectAction : public RoutineAction {
public:
    void OnUpdate(float stepTime) override;

protected:
    void Init(Match3Game& game, const std::vector<Slot*>& slots);
    virtual TransformView* View() const = 0; // what flies; may be none

    struct Growth {
        engine::Vec3 from{1}, to{1}; // scales
        float delay = 0;             // seconds
        bool isInstant = false;      // after the delay
    };
    engine::Routine Grow(Growth growth);

    struct Flight {
        engine::Vec3 from{0};
        std::optional<engine::Vec3> to; // in the view's space; none: there is no counter
        float duration = 0;
        bool isArched = false; // it bulges and changes its size, as the tuning says
    };
    engine::Routine Fly(Flight flight);
    // A place in the world as the view sees it.
    std::optional<engine::Vec3> ToViewSpace(std::optional<engine::Vec3> world) const;

    Match3Game* game = nullptr;
    Lock* globalLock = nullptr;

private:
    float lockedTime = 0;
};

} // namespace ZVMatch3
