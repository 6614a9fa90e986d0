#include "classic/play/move_finder.h"

namespace classic {

std::vector<Move> MoveFinder::FindMoves() const { return FindMoves(MatchGrid::OfBoard()); }
std::vector<Move> MoveFinder::FindMoves(const MatchGrid&) const { return {}; }
bool MoveFinder::IsCanMixMoves() const { return false; }
bool MoveFinder::IsExistCandyChipOrRainbowChip() const { return false; }
void MoveFinder::ShowHint() {}
void MoveFinder::ShowHintLookAtMeEffect(int, int) {}
engine::Routine MoveFinder::ShowingHintRoutine() { co_return; }
engine::Routine MoveFinder::Shuffle(bool) { co_return; }
engine::Routine MoveFinder::ShuffleBooster(std::function<void(bool)>) { co_return; }

} // namespace classic
