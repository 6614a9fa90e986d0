#pragma once

#include "engine/component.h"
#include "engine/draw/draw_list.h"
#include "engine/scene_object.h"

namespace engine {

// A box in the world that stands straight.
struct Bounds {
    Vec3 min{0}, max{0};

    Vec3 Center() const { return (min + max) * 0.5f; }
    Vec3 Size() const { return max - min; }
    Vec3 Extents() const { return Size() * 0.5f; }
    // The box around a flat rectangle in an object's own space.
    static Bounds Of(const Rect& rect, const Mat4& toWorld);
};

// Whatever can be seen: sprites, meshes, texts, canvases, particles, trails. While it is enabled it is asked
// once a frame to pour its triangles into the list; what stays the same from frame to frame it may keep in
// any form.
class Renderer : public Component {
public:
    SortingLayer sortingLayer = 0;
    int sortingOrder = 0;
    Masking masking = Masking::None;

    // Shared with whoever has it too; none draws plainly.
    MaterialPtr material;
    // The material for this renderer alone: the shared one is copied at the first call.
    Material& OwnMaterial();

    // The renderer's place in the sorting has been begun already.
    virtual void Draw(DrawList& list) = 0;
    virtual Bounds WorldBounds() const = 0;
    // The point whose distance from the camera sorts it among its like.
    virtual Vec3 SortingPoint() const { return object->Position(); }

    // Whether any camera sees its bounds. It is looked at once a frame, whether the frame is drawn or not;
    // the event tells each change.
    bool IsVisible() const { return isVisible; }
    Event<bool> onVisible;
    uint32_t Number() const { return number; } // no two renderers have the same, the younger the higher

    // Who overrides these calls them too.
    void Enabled() override;
    void Disabled() override;

protected:
    Renderer();
    void CopySettings(Renderer& to) const;

private:
    friend class Drawing;
    uint32_t number;
    bool isVisible = false;
    MaterialPtr own;
};

// Where a thing is drawn among others of its camera: that of the renderer on it, if it has one.
struct DrawnAt {
    int layerRank = 0, order = 0;
    static DrawnAt Of(const SceneObject& object);
    auto operator<=>(const DrawnAt&) const = default;
};

} // namespace engine
