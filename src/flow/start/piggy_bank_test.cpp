/*
 * Saves the model on going into pause, not on coming back, and on quitting.
 */
#include "flow/start/piggy_bank_test.h"

#include "core/player/model.h"

namespace game {

void PiggyBankTest::Paused(bool pause) {
    if (pause) Model::Instance().Save();
}

void PiggyBankTest::Quitting() { Model::Instance().Save(); }

} // namespace game
