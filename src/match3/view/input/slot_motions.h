#pragma once

#include "engine/math.h"

// How previews move the cells that they show.
namespace ZVMatch3 {

class Slot;

// Pushes a cell to and fro on the line from a point. It adds to the offset that the cell has.
void ShakeSlot(Slot& slot, engine::Vec3 about, float amplitude, float phaseOffsetMult, float angle);

// Lets a cell's offset follow another one, by a share of what is between them.
void PullSlot(Slot& slot, engine::Vec3 offset, float share);

// Draws a cell so much of the way to its partner, which grows.
void DrawNear(Slot& slot, Slot& partner, float way, float partnerScale);

} // namespace ZVMatch3
