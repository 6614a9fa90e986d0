#pragma once

#include "classic/levels/chip_types.h"
#include "engine/component.h"
#include "engine/math.h"

namespace classic {

class Slot;

// Lets new pieces fall into its cell: first those of its list, or by the weights of a special list, then any.
class SlotGenerator : public engine::Component {
public:
    int generatorDropIndex = 0; // pieces of its list that have come
    engine::Ref<Slot> slot;

    void Created() override;
    void Update() override;

private:
    engine::Vec3 Above() const; // where a new piece appears
    // Each says whether a piece has come.
    bool DropWanted();
    bool DropListed();
    bool Drop(ChipType type, int color);
};

} // namespace classic
