/*
 * Packs pictures into shared square pages and returns the region where each one landed. A page is
 * cut into upright strips that remember how far down they are filled; a picture goes where it can
 * lie highest, on the first page with room. Space is given back only by Clear, for all pages at
 * once.
 */
#include "engine/draw/atlas.h"

#include <algorithm>

namespace engine {
namespace {

// The outermost pixels repeated once around: blending at the edge then finds no neighbour.
Pixels WithMargin(const Pixels& p) {
    Pixels wide(p.width + 2, p.height + 2);
    for (int y = 0; y < wide.height; y++) {
        const int from = std::clamp(y - 1, 0, p.height - 1);
        wide.At(0, y) = p.At(0, from);
        std::copy_n(&p.At(0, from), p.width, &wide.At(1, y));
        wide.At(wide.width - 1, y) = p.At(p.width - 1, from);
    }
    return wide;
}

constexpr int StripWidth = 8;

struct Spot {
    size_t strip = 0;
    int y = Atlas::PageSize;
};
Spot Lowest(const std::vector<int>& heights, size_t strips) {
    Spot best;
    for (size_t i = 0; i + strips <= heights.size(); i++) {
        // The picture rests on the fullest strip below it; gaps over the others are lost.
        const int y = *std::max_element(&heights[i], &heights[i] + strips);
        if (y < best.y) best = {i, y};
    }
    return best;
}

} // namespace

Region Atlas::Add(Pixels picture) {
    const int width = picture.width + 2, height = picture.height + 2;
    if (picture.width == 0 || picture.height == 0) return {};
    if (width > PageSize / 2 || height > PageSize / 2) {
        // Gets no heights, so Lowest finds no spot on this page and later pictures pass it by.
        pages.push_back({std::make_shared<Texture>(std::move(picture))});
        return {pages.back().texture.get()};
    }

    // Rounded up to whole strips: a picture 8 wide needs 10 with its margin, so 2 strips.
    const size_t strips = (width + StripWidth - 1) / StripWidth;
    for (size_t page = 0;; page++) {
        if (page == pages.size())
            pages.push_back({.texture = std::make_shared<Texture>(PageSize, PageSize),
                             .heights = std::vector<int>(PageSize / StripWidth)});
        auto& [texture, heights] = pages[page];
        const auto [strip, y] = Lowest(heights, strips);
        if (y + height > PageSize) continue;
        std::fill_n(&heights[strip], strips, y + height);
        const int x = int(strip) * StripWidth;
        texture->Write(x, y, WithMargin(picture));
        return {texture.get(), Vec2(x + 1, y + 1) / float(PageSize),
                Vec2(picture.width, picture.height) / float(PageSize)};
    }
}

void Atlas::Clear() {
    pages.clear();
    generation++;
}

} // namespace engine
