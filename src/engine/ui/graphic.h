#pragma once

#include "engine/component.h"
#include "engine/draw/draw_list.h"
#include "engine/ui/rect_transform.h"

namespace engine::ui {

// What can be seen of a UI object: an image, a text. Its canvas draws it, in sibling order, the last on top.
class Graphic : public Component {
public:
    Color color = White;
    Color tint = White;       // on top of the colour: buttons show their state with it
    bool takesTouches = true; // off: pointers pass through to what lies behind
    float shrunkTo = 1;       // by a press: it takes touches as far as before
    MaterialPtr material;     // none draws plainly

    RectTransform& Rect() const; // an object without one gets it
    void SetAlpha(float alpha) { color.a = alpha; }

    // Pours itself into the frame. The look comes from the canvas; its own colours are multiplied by `over`.
    virtual void Draw(DrawList& list, Look look, Color over) = 0;
    // Whether a point of its own space counts as on it.
    virtual bool Contains(Vec2 localPoint) const { return Rect().Box().Contains(localPoint * shrunkTo); }

    void Enabled() override;
    void Disabled() override;
};

} // namespace engine::ui
