#pragma once

#include "engine/draw/renderer.h"
#include "engine/draw/text_layout.h"

namespace engine {

// A text in the world, sorted like a sprite. Its style's lengths are units of the object.
class TextRenderer : public Renderer {
public:
    std::string text;
    TextStyle style{.size = 1, .wrap = false, .minSize = 0.1f, .maxSize = 1};
    Color color;
    // The box around the object in which the text is aligned, and broken if the style says so. Without a size
    // the text stands at the object as it is aligned.
    Vec2 box{0};

    const TextLayout& Layout() const; // of the text as it is now

    void Draw(DrawList& list) override;
    Bounds WorldBounds() const override;
    void CopyTo(SceneObject& other) const override;

private:
    struct Made {
        std::string text;
        TextStyle style;
        Vec2 box{-1};
        TextLayout layout;
    };
    mutable Made made;
};

} // namespace engine
