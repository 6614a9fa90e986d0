#pragma once

#include "engine/component.h"

namespace game {

// No test, whatever its name says: it saves the player whenever the game may be about to end, when the app is
// put aside and when it quits. It is there for the whole run.
class PiggyBankTest : public engine::Component {
public:
    void Paused(bool pause) override;
    void Quitting() override;
};

} // namespace game
