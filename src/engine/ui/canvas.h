#pragma once

#include <vector>

#include "engine/draw/camera.h"
#include "engine/draw/renderer.h"
#include "engine/ui/graphic.h"

namespace engine::ui {

// What UI stands on. With a camera it fills the camera's view, at a distance before it, and everything on it
// is measured in units of the reference picture. Without one it stands in the world where its object stands.
// With the settings below, what fits into 1660 x 940 is whole on every screen from 4:3 to 21:9.
//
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
    // Its own, or that of the canvas on which it stands; none if any camera may show it.
    Ref<Camera> ShownBy() const;
    static const std::vector<Canvas*>& All(); // that are enabled

    void Draw(DrawList& list) override;
    Bounds WorldBounds() const override;
    void Enabled() override;
    void Disabled() override;

    // Brings it up to date with its camera's view. Whoever reads a rectangle on it has that done.
    void FitView();
    // All that it carries may ask for other sizes now.
    void ArrangeAnew();

    // What stands on it and is below a point of the screen, the topmost first.
    void FindHits(const Camera& by, const Ray& ray, std::vector<Graphic*>& hits);

private:
    struct Entry {
        Graphic* graphic;
        int group, mask; // the innermost around it, -1: none
    };
    struct Group {
        const CanvasGroup* group;
        int outer;
        float alpha = 1;    // with those around it
        float passing = 1;  // that scale of theirs which won't last
        int appearing = -1; // the outermost that is small or faint as yet, -1: none
    };
    struct Area {
        const RectTransform* rect;
        int outer;
        Vec2 low{0}, high{0}; // in the canvas's space, with those around it
        int clip = -1;
    };
    // What it was fitted to.
    struct View {
        const Camera* camera;
        uint32_t pose;
        bool orthographic;
        float size, fieldOfView, distance, match;
        Vec2 shift, pixels, reference;
        bool operator==(const View&) const = default;
    };

    void CollectAll() const;
    void Collect(const SceneObject& object, int group, int mask) const;
    void AddAround(const RectTransform& rect, int& group, int& mask) const;
    void MeasureGroups();
    void MeasureAreas();

    // Good until the tree changes.
    mutable std::vector<Entry> entries; // from back to front
    mutable std::vector<Group> groups;  // the outer ones first
    mutable std::vector<Area> areas;
    mutable long collected = 0;
    View fitted{};
    bool isFitting = false;
};

} // namespace engine::ui
