#pragma once

#include "engine/component.h"
#include "engine/scene_object.h"

namespace classic {

class Slot;

// Jelly on a cell. It comes with what is crushed beside some, and the first of a level flies in.
class SlotJelly : public engine::Component {
public:
    engine::Ref<Slot> slot;
    static bool& isFirstJellyComplete(); // the first throw has landed, or there is none

    void Created() override;
    void GenerateJellyLayer();
    void PaintJelly(bool decreaseCollect = true);
    void PaintJellyFirst();

    // ---- a tile under what no jelly comes to, for trying out how jelly levels look
    static int& jellyModeTileTestLogicIndex(); // which of three; 0: none
    void GenerateEmptyLayer();
    void EnableEmptyLayer();
    void DisableEmptyLayer();

private:
    engine::Ref<engine::SceneObject> JellyLayer, EmptyLayer;

    bool MayPaint() const;
    engine::Routine ThrowFirstJelly();
};

} // namespace classic
