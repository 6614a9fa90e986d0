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
    // Each picture goes where it lies lowest, on what its strips of the page hold already:
    //
    //     |    +----+   +---+   |
    //     | e  | d  |   | f |   |
    //     +----+---++---+---+   |
    //     | a      | b  | c |   |
    //     +--------+----+---+---+
    struct Page {
        TexturePtr texture;
        std::vector<int> heights; // that each strip is filled to; none where one picture has it all
    };
    std::vector<Page> pages;
};

} // namespace engine
