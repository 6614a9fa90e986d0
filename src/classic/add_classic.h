#pragma once

namespace classic {

// Lets the classic board hear of the live one.
void AddClassic();
// In this run it takes the live one's place: what is told of a level's goals tells its own.
void StandIn();

} // namespace classic
