#pragma once

#include "classic/blockers/block_interface.h"

namespace classic {

// A joint of the cream trail: it is collected when the milk comes. Levels of our own have none.
class ConnectionObj : public BlockInterface {
public:
    void Initialize() override;
    void BlockCrush(int, int) override {}
    void Rescue() override;
};

} // namespace classic
