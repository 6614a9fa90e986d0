#pragma once

#include <array>
#include <memory>

#include "engine/component.h"
#include "engine/scene_object.h"
#include "engine/ui/layout.h"

namespace engine::ui {

class Canvas;
class CanvasGroup;
class Graphic;
class Mask;

// Where in its parent a rectangle is tied, as shares of the parent's size from the lower left: to a point, or
// to two edges that it stretches with.
struct Anchor {
    Vec2 min{0.5f}, max{0.5f};
    bool operator==(const Anchor&) const = default;
};

inline const Anchor TopLeft{{0, 1}, {0, 1}}, Top{{0.5f, 1}, {0.5f, 1}}, TopRight{{1, 1}, {1, 1}};
inline const Anchor Left{{0, 0.5f}, {0, 0.5f}}, Center{{0.5f, 0.5f}, {0.5f, 0.5f}},
    Right{{1, 0.5f}, {1, 0.5f}};
inline const Anchor BottomLeft{{0, 0}, {0, 0}}, Bottom{{0.5f, 0}, {0.5f, 0}}, BottomRight{{1, 0}, {1, 0}};
inline const Anchor Fill{{0, 0}, {1, 1}}; // as large as its parent
inline const Anchor FillTop{{0, 1}, {1, 1}}, FillMiddle{{0, 0.5f}, {1, 0.5f}}, FillBottom{{0, 0}, {1, 0}};
inline const Anchor FillLeft{{0, 0}, {0, 1}};

// The rectangle of a UI object. It decides where the object stands: the object's place is the rectangle's
// pivot. Everything is right whenever it is read. Moving the object itself moves the rectangle with it.
class RectTransform : public Component, public PoseDriver {
public:
    // That of an object, none if it has none. Quicker than Get<RectTransform>().
    static RectTransform* Of(const SceneObject& object);
    static RectTransform& On(SceneObject& object); // gives it one if it has none

    // ---- what it is made of
    void SetAnchor(const Anchor& to); // place and size delta stay, so it jumps
    Vec2 Pivot() const { return pivot; }
    void SetPivot(Vec2 share); // of its size, from the lower left
    // From the anchor to the pivot.
    Vec2 AnchoredPosition() const;
    void SetAnchoredPosition(Vec2 position);
    // What the size has beyond what lies between the anchors: the size itself, where it is tied to a point.
    Vec2 SizeDelta() const { return sizeDelta; }
    void SetSizeDelta(Vec2 delta);
    // From the lower left anchor to the lower left corner, and from the upper right to the upper right.
    void SetOffsets(Vec2 min, Vec2 max);

    // ---- what becomes of it
    Vec2 Size() const;
    void SetSize(Vec2 size);  // whatever the anchor
    engine::Rect Box() const; // in its own space, around the pivot
    // Bottom-left, top-left, top-right, bottom-right.
    std::array<Vec3, 4> LocalCorners() const;
    std::array<Vec3, 4> WorldCorners() const;
    bool ContainsWorld(Vec3 point) const;

    // ---- arranging (layout.h)
    // How it arranges its children. Without a layout each goes by its anchor.
    void SetLayout(const Layout& how);
    void RemoveLayout();
    // It takes the size that its text, picture or layout asks for.
    void FitContent(bool width, bool height);
    // The parent's layout passes it by.
    void SetIgnoresLayout(bool ignores);
    // Whatever its content asks for has changed. Texts and pictures tell that themselves.
    void ContentChanged();

    // What is enabled on its object. Canvases go by it.
    struct Parts {
        std::vector<Graphic*> graphics;
        CanvasGroup* group = nullptr;
        Mask* mask = nullptr;
        Canvas* canvas = nullptr;
    } parts;

    void SettlePose() override { Settle(); }
    void ParentChanged() override;
    void ChildrenChanged() override;

private:
    friend class Arranger;
    friend class Canvas;

    RectTransform* ParentRect() const;
    bool IsArranged() const; // its parent decides where it stands
    void Refresh() const;    // also heeds a change of the canvas's view
    void Settle() const;
    void Place(Vec2 newSize, Vec2 position) const;
    void Absorb() const;
    void Changed();
    void MarkStale() const;
    Vec2 Wanted(float width) const;
    // Without a parent's help.
    Vec2 OwnSize(Vec2 span) const;
    Vec2 AnchorPoint() const;

    Anchor anchor;
    Vec2 pivot{0.5f};
    Vec2 sizeDelta{100};
    std::unique_ptr<Layout> layout;
    bool fitsWidth = false, fitsHeight = false, ignoresLayout = false;
    mutable Vec2 anchored{0};

    // What was computed last. While it is current, so is its parent's.
    mutable bool isCurrent = false, isSettling = false;
    mutable Vec2 size{0};
    mutable Vec2 written{0}; // to the object: if it stands elsewhere now, it was moved
    mutable Canvas* root = nullptr;
};

} // namespace engine::ui
