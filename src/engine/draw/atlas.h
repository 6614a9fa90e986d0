#pragma once

#include "engine/draw/draw_list.h"

namespace engine {

// Large textures that many small pictures share, so that neighbours on the screen can be drawn in one call.
// Pictures and letters lie side by side.
class Atlas {
public:
    static constexpr int PageSize = 2048;

    // The picture's place. One that is too large for a page gets a texture of its own.
    Region Add(Pixels picture);
    // Forgets all; what is shown has to be added anew.
    void Clear();
    // Changes with each Clear().
    int generation = 0;

private:
    // Pages are filled in rows, each as high as the first picture in it:
    //
    //     +----+----+---+---------+
    //     | d  | e  | f |         |
    //     +----+----+---+-+-------+
    //     | a     |  b    | c |   |
    //     +-------+-------+---+---+
    struct Row {
        size_t page;
        int y, height, used;
    };
    std::vector<TexturePtr> pages;
    std::vector<Row> rows;
    std::vector<int> heights; // of each page, that rows take
};

} // namespace engine
