#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "classic/play/solution.h"
#include "engine/component.h"

namespace classic {

class Chip;

// Knows which swaps would do something: for hints, and to shuffle a board that has none left.
class MoveFinder : public engine::Component {
public:
    std::optional<Move> bestMove; // the one that is hinted
    int shuffleOccurredCount = 0; // in this level

    // A computer player wants to know the ground of each run too.
    std::vector<Move> FindMoves(bool cpuAI = false) const { return FindMoves(MatchGrid::OfBoard(), cpuAI); }
    std::vector<Move> FindMoves(MatchGrid grid, bool cpuAI = false) const;
    // Whether two neighbours could be mixed, even some that FindMoves doesn't list.
    bool IsCanMixMoves() const;
    bool IsExistCandyChipOrRainbowChip() const;          // on a free cell
    std::vector<engine::Ref<Chip>> FindPowerups() const; // rainbow bombs, then bombs

    void ShowHint();
    void ShowHintLookAtMeEffect(int x, int y);
    engine::Routine ShowingHintRoutine();

    // When no move is left, or if forced.
    engine::Routine Shuffle(bool force = false);
    // The player's, also when there are moves. Tells at its end whether it has changed the board: if not, it
    // costs nothing.
    engine::Routine ShuffleBooster(std::function<void(bool hasShuffled)> onEnd);

private:
    void ChooseBestMove(const std::vector<Move>& moves);
};

} // namespace classic
