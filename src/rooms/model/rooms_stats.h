#pragma once

#include "engine/component.h"

namespace ZVMatch3 {

// For whoever sets the prices: loads every room in turn and logs what all its things cost together.
class RoomsStats : public engine::Component {
public:
    void CheckStats() { action = DoCheckStats(); }
    bool IsRunning() const { return bool(action); }

    void Update() override { action.Step(); }

private:
    engine::Routine DoCheckStats();

    engine::Routine action;
};

} // namespace ZVMatch3
