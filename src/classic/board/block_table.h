#pragma once

#include <string>

#include "classic/levels/block_types.h"

namespace classic {

// What each kind of blocker is made of, and how its object is named.
struct BlockTemplate {
    std::string item;   // of ContentAssistant; empty: nothing is made
    std::string prefix; // before the cell, as in "Block_3x5"
};
BlockTemplate TemplateOf(IBlockType type);

} // namespace classic
