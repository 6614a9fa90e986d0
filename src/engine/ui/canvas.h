#pragma once

#include <vector>

#include "engine/draw/camera.h"
#include "engine/draw/renderer.h"
#include "engine/ui/graphic.h"

namespace engine::ui {

class CanvasGroup;

// What UI stands on. With a camera it fills the camera's view, at a distance before it, and everything on it
// is measured in units of the reference picture. Without one it stands in the world where its object stands.
// It sorts among the sprites of its camera as one thing; a canvas on a canvas sorts for itself.
class Canvas : public Renderer {
public:
    Ref<Camera> camera;
    float distance = 10;
    Vec2 reference{1920, 1080};
    float match = 0.5f; // which side the scale follows: 0 the width, 1 the height

    // Screen pixels of a unit, and the size in units.
    float Scale() const;
    Vec2 Size() const;
    // The one on which an object stands, the nearest if there are several.
    static Ref<Canvas> Of(const SceneObject& object);
    // That whose camera shows it.
    Ref<Camera> ShownBy() const;

    Canvas();
    void Draw(DrawList& list) override;
    Bounds WorldBounds() const override;
    void Enabled() override;
    void Disabled() override;

    // ---- for the canvas's own frame
    // What stands on it, from back to front.
    struct Entry {
        Graphic* graphic;
        int group; // of those below, -1: none
        int mask;
    };
    struct Group {
        CanvasGroup* group;
        int outer;
    };
    struct MaskArea {
        RectTransform* rect;
        int outer;
    };
    const std::vector<Entry>& Entries() const;
    bool TakesTouches(const Entry& entry) const;
    bool IsMaskedOut(const Entry& entry, Vec3 worldPoint) const;

    // Fits a camera's canvas into its view, if that has changed.
    void FitView() const;

private:
    void Collect(const SceneObject& object, int group, int mask) const;

    mutable std::vector<Entry> entries;
    mutable std::vector<Group> groups;
    mutable std::vector<MaskArea> masks;
    mutable long collected = 0;
    mutable bool isFitting = false;
};

} // namespace engine::ui
