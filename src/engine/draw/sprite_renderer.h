#pragma once

#include "engine/draw/renderer.h"

namespace engine {

// Shows a sprite at its object's place.
class SpriteRenderer : public Renderer {
public:
    // Whole draws it as it is; Sliced stretches it to `size` but for its border; Tiled repeats it over
    // `size`, the border staying outside.
    enum class Mode : uint8_t { Whole, Sliced, Tiled };

    const Sprite* sprite = nullptr;
    Color color;
    bool flipX = false, flipY = false;
    Mode mode = Mode::Whole;
    Vec2 size{1, 1}; // in units of the object

    // What it covers in the object's own space.
    Rect LocalRect() const;

    void Draw(DrawList& list) override;
    Bounds WorldBounds() const override;
    void CopyTo(SceneObject& other) const override;

private:
    DrawList::Found found;
};

// Where sprites with a masking are seen: in the shape of a sprite.
class SpriteMask : public Renderer {
public:
    const Sprite* sprite = nullptr;

    SpriteMask() { masking = Masking::Shape; }
    void Draw(DrawList& list) override;
    Bounds WorldBounds() const override;
    void CopyTo(SceneObject& other) const override;

private:
    DrawList::Found found;
};

} // namespace engine
