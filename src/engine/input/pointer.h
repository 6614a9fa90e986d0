#pragma once

#include <vector>

#include "engine/draw/camera.h"
#include "engine/math.h"
#include "engine/ref.h"

namespace engine {

// The mouse, or a finger.
struct Pointer {
    int id = 0;       // 0 for the mouse, a finger's own id else
    int button = 0;   // the mouse button that is down, 0 for the left one and for fingers
    Vec2 position{0}; // pixels from the lower left of the screen
    Vec2 delta{0};    // since the last event
    bool isDown = false;
    bool isDragging = false;
    bool isCanceled = false;  // released by the system, not by the player
    bool isSecondTap = false; // it counts only if it becomes a drag: see Input::secondTaps
    Vec2 pressPosition{0};
    long pressFrame = 0;

    Ref<SceneObject> over;    // the topmost thing below it
    Ref<SceneObject> pressed; // who got the press, and will get the release
    Ref<SceneObject> clicked; // who will get the click, if it is one
    Ref<SceneObject> dragged; // who gets the drag, if it is one
    Ref<Camera> camera;       // the one that shows what lies below, or lay below at the press
    Vec3 worldPosition{0};    // the place on what lies below

    // Its place in the world on the plane of a flat thing: a canvas's part, a sprite.
    Vec3 OnPlane(const SceneObject& thing) const;
};

// ---- what a component implements to be told. An event goes to the topmost thing below the pointer, a UI
// graphic or a collider, or else to its nearest ancestor that implements it. What lies behind gets nothing.

struct Pressable {
    virtual ~Pressable() = default;
    virtual void Pressed(const Pointer& pointer) = 0;
    virtual void Released(const Pointer&) {} // wherever the pointer is by then
};

// Pressed and released on the same thing, without a drag between.
struct Clickable {
    virtual ~Clickable() = default;
    virtual void Clicked(const Pointer& pointer) = 0;
};

struct Draggable {
    virtual ~Draggable() = default;
    virtual void DragAwaited(const Pointer&) {} // pressed: a drag may follow
    virtual void DragBegan(const Pointer&) {}
    virtual void Dragged(const Pointer& pointer) = 0;
    virtual void DragEnded(const Pointer&) {}
};

// Another thing was dragged here and let go: `pointer.dragged`.
struct DropTarget {
    virtual ~DropTarget() = default;
    virtual void Dropped(const Pointer& pointer) = 0;
};

// Told to the topmost thing and all its ancestors, once each.
struct Hoverable {
    virtual ~Hoverable() = default;
    virtual void Entered(const Pointer& pointer) = 0;
    virtual void Exited(const Pointer& pointer) = 0;
};

// ---- the pointers

struct PointerHit {
    Ref<SceneObject> object;
    Ref<Camera> camera;
    Vec3 point{0}; // in the world
    bool isUi = false;
};

// Everything that takes pointers at a point of the screen, the topmost first. A collider takes them if a
// component on it, or above it, implements one of the interfaces.
std::vector<PointerHit> HitsAt(Vec2 screenPoint);

class Pointers {
public:
    static Pointers& Get(); // those of this run

    // The mouse once it has moved, and the fingers that are down.
    const std::vector<Pointer>& All() const { return pointers; }
    const Pointer* Find(int id) const; // null for one that isn't there

    // ---- for the input turn of a frame
    void Move(int id, Vec2 position);
    void Press(int id, int button, Vec2 position);
    void Release(int id, int button, Vec2 position, bool isCanceled = false);
    void Forget(int id); // the finger has gone
    void TapAgain();     // the button that was tapped last, while a finger would still reach it there

private:
    Pointer& Of(int id, Vec2 position);
    std::vector<PointerHit> Lead(Pointer& pointer, Vec2 position);
    void Hover(Pointer& pointer, const PointerHit& hit);

    std::vector<Pointer> pointers;
};

} // namespace engine
