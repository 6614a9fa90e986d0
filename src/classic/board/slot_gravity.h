#pragma once

#include "engine/component.h"

namespace classic {

class Slot;

// Hands a piece that rests on its cell on to the one below it, or slantwise to one that nothing falls into.
class SlotGravity : public engine::Component {
public:
    bool shadow = false; // nothing can fall here from above
    engine::Ref<Slot> slot;

    void Created() override;
    void Started() override { Shading(); }
    void Update() override { GravityReaction(); }
    void GravityReaction();
    void Shading();
    static void Reshading(); // all of them, when a blocker has come or gone

private:
    bool Slide(engine::Ref<Slot> to);
};

} // namespace classic
