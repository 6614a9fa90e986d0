#pragma once

#include "engine/callback.h"
#include "engine/input/pointer.h"

namespace Popup {

// Stands on a picture that keeps touches from what lies behind, and tells of them.
class BlockingImage : public engine::Component, public engine::Pressable {
public:
    engine::Callback<> pointerDownAction;
    double deafUntil = 0; // in the game's time: until then it only keeps touches away

    void Pressed(const engine::Pointer& pointer) override;
};

} // namespace Popup
