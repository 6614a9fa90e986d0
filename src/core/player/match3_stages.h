#pragma once

#include "contracts/save_records.h"

namespace game {

// How far the player has come in the list of stages. The save holds only their number.
using ProtoModels::Match3Stages;

// The start boosters as a stage's record names them.
using ProtoModels::BoosterType;

} // namespace game
