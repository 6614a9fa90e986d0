#pragma once

#include <vector>

#include "engine/math.h"

// Puts things of a few sizes one after the other on a page, until it or their number is at its end:
//
//     std::vector<PageItemInfo> kinds{{.space = {420, 600}, .count = 2, .rank = 0, .spacingInfo = spacing},
//                                     {.space = {250, 600}, .count = 3, .rank = 1, .spacingInfo = spacing}};
//     PageConfig().Pack(kinds);
//     for (const auto& place : kinds[0].results) ...

namespace ZVMatch3 {

struct PageSpace {
    static constexpr float Unbounded = 1e9f;

    struct SpacingInfo {
        engine::Vec2 size{Unbounded}; // of the page
        engine::Vec2 offset{0};       // that each thing takes beyond its own size
        engine::Vec2 groupOffset{0};  // after all things of a kind
        engine::Vec2 direction{1, 0}; // to the right; {0, -1}: downwards

        float TotalSize() const;
    };
    struct FittingResult {
        bool succeeded = false;
        engine::Vec2 position{0}; // of its middle, from where the page begins
    };

    SpacingInfo spaceInfo;
    float occupiedSpace = 0;

    float FreeSpace() const { return spaceInfo.TotalSize() - occupiedSpace; }
    FittingResult TryToFit(engine::Vec2 space);
    void EndGroup();
};

// Things of one size.
struct PageItemInfo {
    engine::Vec2 space{0}; // of each
    int count = 0;         // to be placed
    int rank = 0;          // the lowest comes first
    PageSpace::SpacingInfo spacingInfo;
    std::vector<PageSpace::FittingResult> results; // of those that have found their place
};

class PageConfig {
public:
    virtual ~PageConfig() = default;
    PageSpace pageSpace;

    virtual void Pack(std::vector<PageItemInfo>& kinds); // and sorts them by rank
    float Length() const { return pageSpace.occupiedSpace; }

protected:
    void Place(PageItemInfo& kind, int most);
};

// With room for so many of the first two kinds.
class LimitTypePageConfig : public PageConfig {
public:
    int maxBigElements = 1, maxSmallElements = 3;

    void Pack(std::vector<PageItemInfo>& kinds) override;
};

} // namespace ZVMatch3
