/*
 * Keeps the sorting layers by id, apart from their ranks. Ids are handed out once and may be held
 * by renderers; a new order changes only the ranks.
 */
#include "engine/draw/sorting.h"

#include "engine/app.h"
#include "engine/lists.h"

namespace engine {
namespace {

struct Layers {
    std::vector<std::string> names{"Default"}; // by id
    std::vector<int> ranks{0};
};
Layers& All() { return App::Get().Own<Layers>(); }

} // namespace

void SetSortingLayers(const std::vector<std::string>& backToFront) {
    Layers& all = All();
    int rank = 0;
    for (const std::string& name : backToFront) {
        // Given {"Back", "Default"} at first, "Back" gets id 1 with rank 0, while "Default" keeps
        // id 0 and moves to rank 1.
        SortingLayer layer = IndexIn(all.names, name);
        if (layer < 0) {
            layer = SortingLayer(all.names.size());
            all.names.push_back(name);
            all.ranks.push_back(0);
        }
        all.ranks[layer] = rank++;
    }
}

SortingLayer SortingLayerByName(std::string_view name) {
    const SortingLayer found = IndexIn(All().names, name);
    if (found < 0) LogErrorOnce("There is no sorting layer called {}", name);
    return std::max(found, 0);
}

int SortingLayerRank(SortingLayer layer) {
    const Layers& all = All();
    // An id out of range counts as "Default".
    return all.ranks[layer >= 0 && layer < int(all.ranks.size()) ? layer : 0];
}

const std::vector<int>& SortingLayerRanks() { return All().ranks; }

} // namespace engine
