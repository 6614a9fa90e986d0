#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Sorting layers stand one behind the other, whatever the depth of what is in them. "Default" has the id 0
// and is always there.
using SortingLayer = int;

// Names all layers, from the back to the front. Ids stay what they are when a list is given again.
void SetSortingLayers(const std::vector<std::string>& backToFront);
// An unknown name is logged once and gives "Default".
SortingLayer SortingLayerByName(std::string_view name);
// Its place from the back.
int SortingLayerRank(SortingLayer layer);
const std::vector<int>& SortingLayerRanks(); // of all, by id

} // namespace engine
