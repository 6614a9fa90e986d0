#include "classic/play/cream_trail.h"

namespace classic {

engine::Routine CreamTrail::CreamTrailRoutine() { co_return; }
bool CreamTrail::CheckCreamTrail(int, int) { return false; }
bool CreamTrail::RemainCheckCreamTrail() { return false; }
bool CreamTrail::CheckRemainSlotHaveToFillMilk() { return true; }
engine::Routine CreamTrail::waitConnectedCreamTrail() { co_return; }
void CreamTrail::CheckRescueGingerMan(int, int) {}
void CreamTrail::CheckRescueGingerManEverywhere() {}

} // namespace classic
