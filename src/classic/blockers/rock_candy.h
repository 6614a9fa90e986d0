#pragma once

#include "engine/draw/sprite_renderer.h"

namespace classic {

// Layers of hard candy under a piece. No blocker: pieces lie on it, and what is crushed there takes one away.
class RockCandy : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> changing; // the layers that come or go, over those that stay

    int Level() const { return level; }
    void SetLevel(int to); // grows or melts
    bool Crush();          // one less; whether it was the last
    void Fill() { SetLevel(level + 1); }

    void Remove() {
        if (level > 0) SetLevel(0);
    }

private:
    int level = 0;
};

} // namespace classic
