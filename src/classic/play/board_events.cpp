#include "classic/play/board_events.h"

namespace classic {

engine::Routine BoardEvents::DoMoveRailBoard() { co_return; }
engine::Routine BoardEvents::DoMoveBoard(bool) { co_return; }
engine::Routine BoardEvents::DoRotationBoard(bool) { co_return; }
engine::Routine BoardEvents::DoMoveCrow() { co_return; }
engine::Routine BoardEvents::DoShotPastryBag() { co_return; }
engine::Routine BoardEvents::DoBreedingSlime() { co_return; }
engine::Routine BoardEvents::DoChameleonChangeColor() { co_return; }
engine::Routine BoardEvents::DoMatchEndProcess() { co_return; }
engine::Routine BoardEvents::DoBombCandyFactory() { co_return; }
std::vector<FromToCoordinate> BoardEvents::GetMovingPathEachSlot(const MapDataMovingSlot&) const {
    return {};
}
std::vector<FromToCoordinate> BoardEvents::GetRotationPath(const MapDataRotationSlot&) const { return {}; }
void BoardEvents::ActiveNumberChocolate(int) {}
bool BoardEvents::CheckDiggingCondition() { return false; }

} // namespace classic
