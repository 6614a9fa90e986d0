#pragma once

#include <vector>

#include "classic/play/solution.h"
#include "engine/component.h"

namespace classic {

// Looks at the board in every frame and resolves the best run that it finds. Four and more become a special
// piece where the newest of them stands.
class Matching : public engine::Component {
public:
    engine::Routine FindingSolutionsRoutine();
    // All runs, column by column from the bottom.
    std::vector<Solution> FindSolutions() const;
    void MatchSolution(const Solution& solution);
    void IncCombo(); // with its sound
};

} // namespace classic
