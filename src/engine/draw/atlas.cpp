#include "engine/draw/atlas.h"

#include <algorithm>

namespace engine {
namespace {

// The outermost pixels repeated once around: blending at the edge then finds no neighbour.
Pixels WithMargin(const Pixels& p) {
    Pixels wide(p.width + 2, p.height + 2);
    for (int y = 0; y < wide.height; y++) {
        int from = std::clamp(y - 1, 0, p.height - 1);
        wide.At(0, y) = p.At(0, from);
        std::copy_n(&p.At(0, from), p.width, &wide.At(1, y));
        wide.At(wide.width - 1, y) = p.At(p.width - 1, from);
    }
    return wide;
}

} // namespace

Region Atlas::Add(Pixels picture) {
    int width = picture.width + 2, height = picture.height + 2;
    if (picture.width == 0 || picture.height == 0) return {};
    if (width > PageSize / 2 || height > PageSize / 2) {
        pages.push_back(std::make_shared<Texture>(std::move(picture)));
        heights.push_back(PageSize); // full
        return {pages.back().get()};
    }

    // The row that wastes least; none may waste more than a third.
    Row* best = nullptr;
    for (Row& row : rows) {
        bool fits = row.height >= height && row.height <= height * 3 / 2 + 2 && row.used + width <= PageSize;
        if (fits && (!best || row.height < best->height)) best = &row;
    }
    if (!best) {
        size_t page = 0;
        while (page < pages.size() && heights[page] + height > PageSize) page++;
        if (page == pages.size()) {
            pages.push_back(std::make_shared<Texture>(PageSize, PageSize));
            heights.push_back(0);
        }
        rows.push_back({page, heights[page], height, 0});
        heights[page] += height;
        best = &rows.back();
    }
    pages[best->page]->Write(best->used, best->y, WithMargin(picture));
    Vec2 start(best->used + 1, best->y + 1);
    best->used += width;
    return {pages[best->page].get(), start / float(PageSize),
            Vec2(picture.width, picture.height) / float(PageSize)};
}

void Atlas::Clear() {
    pages.clear();
    rows.clear();
    heights.clear();
    generation++;
}

} // namespace engine
