#pragma once

#include <string>
#include <vector>

#include "synth.h"

// A piece that can be repeated without a seam, in stereo.
struct Piece {
    std::string name;
    Track left, right;
};

std::vector<Piece> ComposeMusic();
