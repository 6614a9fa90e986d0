/*
 * Lays things out along one direction by moving occupiedSpace on from the start of the page. Pack
 * resets it and sorts the kinds by rank, Place then asks TryToFit for one thing after the other,
 * and EndGroup adds the gap after a kind. Results are appended and not cleared, so kinds that are
 * packed again keep their old places too.
 */
#include "screens/shop/page_packing.h"

#include <algorithm>
#include <glm/geometric.hpp>

namespace ZVMatch3 {

float PageSpace::SpacingInfo::TotalSize() const { return glm::length(size * direction); }

PageSpace::FittingResult PageSpace::TryToFit(engine::Vec2 space) {
    const engine::Vec2 direction = spaceInfo.direction;
    // Only the share along the direction counts: {250, 600} with an offset of {20, 0} needs 270 to
    // the right. The length keeps it positive for {0, -1} as well.
    const float needed = glm::length(space * direction) + glm::length(spaceInfo.offset * direction);
    if (needed > FreeSpace()) return {};
    // The middle of the needed stretch, so half of the offset lies on either side: 420 occupied
    // and 270 needed give 555.
    const engine::Vec2 position = direction * (occupiedSpace + needed / 2);
    occupiedSpace += needed;
    return {true, position};
}

void PageSpace::EndGroup() { occupiedSpace += glm::length(spaceInfo.groupOffset * spaceInfo.direction); }

void PageConfig::Place(PageItemInfo& kind, int most) {
    // Has to be set first, as TryToFit and the EndGroup after it measure with the spacing of this
    // kind.
    pageSpace.spaceInfo = kind.spacingInfo;
    for (int i = 0; i < std::min(kind.count, most); i++) {
        const auto result = pageSpace.TryToFit(kind.space);
        // Ends only this kind; a smaller one that comes later may still fit.
        if (!result.succeeded) break;
        kind.results.push_back(result);
    }
}

void PageConfig::Pack(std::vector<PageItemInfo>& kinds) {
    pageSpace.occupiedSpace = 0;
    std::ranges::stable_sort(kinds, {}, &PageItemInfo::rank);
    for (PageItemInfo& kind : kinds) {
        Place(kind, kind.count);
        pageSpace.EndGroup();
    }
}

void LimitTypePageConfig::Pack(std::vector<PageItemInfo>& kinds) {
    pageSpace.occupiedSpace = 0;
    std::ranges::stable_sort(kinds, {}, &PageItemInfo::rank);
    if (!kinds.empty()) {
        Place(kinds[0], maxBigElements);
        pageSpace.EndGroup();
    }
    // Further kinds get no place, whatever room is left.
    if (kinds.size() > 1) Place(kinds[1], maxSmallElements);
}

} // namespace ZVMatch3
