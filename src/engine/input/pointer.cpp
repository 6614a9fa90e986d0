/*
 * Finds what lies under a pointer and tells its components of presses, clicks, drags, drops and
 * hovering. HitsAt() lists the hits from the top down; Lead() brings the pointer to a place and
 * tells what it left and entered. Press(), Move() and Release() then tell the nearest object, from
 * the hit one upwards, that implements the interface in question. What a press found stays in the
 * Pointer until the release. The run's LastTap is shared: it decides whether a quick second tap
 * counts, and TapAgain() repeats it.
 */
#include "engine/input/pointer.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/app.h"
#include "engine/draw/drawing.h"
#include "engine/draw/screen.h"
#include "engine/input/collider_list.h"
#include "engine/input/input.h"
#include "engine/input/last_tap.h"
#include "engine/input/plane_hit.h"
#include "engine/lists.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"

namespace engine {
namespace {

template <class T>
bool Implements(const SceneObject& object) {
    for (const Ref<T>& part : object.GetAll<T>())
        if (dynamic_cast<Component&>(*part).IsEnabled()) return true;
    return false;
}

template <class T>
SceneObject* Nearest(SceneObject* from) {
    while (from && !Implements<T>(*from)) from = from->Parent();
    return from;
}

// The Ref comes by value, since a listener may change the field it was taken from. Each part is
// checked right before its call, as the one before may have disabled or destroyed it.
template <class T, class Operation>
void Tell(Ref<SceneObject> object, Operation operation, const Pointer& pointer) {
    if (!object || object->IsDying()) return;
    const Pointer now = pointer; // whoever is told may cause further events
    for (const Ref<T>& part : object->GetAll<T>())
        if (part && dynamic_cast<Component&>(*part).IsEnabled())
            Guard("A pointer's event", [&] { (*part.*operation)(now); });
}

// The topmost thing that doesn't belong to what is dragged.
SceneObject* Below(const std::vector<PointerHit>& hits, Ref<SceneObject> dragged) {
    for (const PointerHit& hit : hits)
        if (hit.object && (!dragged || !hit.object->IsUnder(*dragged))) return hit.object.Get();
    return nullptr;
}

// Colliders for which nobody takes pointers are left out of the hits, so they don't cover what
// lies behind them.
bool TakesPointers(SceneObject* object) {
    return Nearest<Pressable>(object) || Nearest<Clickable>(object) || Nearest<Draggable>(object) ||
           Nearest<DropTarget>(object) || Nearest<Hoverable>(object);
}

// Who takes a tap there: a button, whatever part of it is hit, or the list in which it stands, whose next row
// may have come to that place.
SceneObject* TakerAt(Vec2 position) {
    const auto hits = HitsAt(position);
    SceneObject* topmost = hits.empty() ? nullptr : hits.front().object.Get();
    if (SceneObject* list = Nearest<Draggable>(topmost)) return list;
    if (SceneObject* taker = Nearest<Pressable>(topmost)) return taker;
    if (SceneObject* taker = Nearest<Clickable>(topmost)) return taker;
    return topmost;
}

constexpr float SlipInches = 0.15f; // so far a finger may slip that taps what can't be dragged, or taps again

// Whether it follows quickly on another one, whose taker has gone from there.
bool IsSecondTap(Vec2 position) {
    constexpr double seconds = 0.7;
    constexpr float inches = 0.3f;
    const LastTap& first = App::Get().Own<LastTap>();
    // Asks at the first tap's place, not at this one. If a tap at 10.0 closed a panel, one close
    // by at 10.5 is a second tap; if the same list or button is still there, it isn't. An empty
    // LastTap has time -1, too early to count from game time 0 on.
    return App::Get().clock.time < first.time + seconds &&
           glm::distance(position, first.position) < inches * Screen::Get().dotsPerInch &&
           first.taker != Ref(TakerAt(first.position));
}

// A hit, and what decides whether it covers another of the same camera.
struct Found {
    PointerHit hit;
    DrawnAt at;
    float distance;
    uint32_t canvas = 0; // its number: a younger one covers the older
};

void FindUi(Camera& camera, const Ray& ray, std::vector<Found>& found) {
    for (ui::Canvas* canvas : ui::Canvas::All()) {
        if (!(camera.layers >> canvas->object->layer & 1)) continue;
        std::vector<ui::Graphic*> graphics;
        canvas->FindHits(camera, ray, graphics);
        const DrawnAt at{SortingLayerRank(canvas->sortingLayer), canvas->sortingOrder};
        // Measured to the canvas and not to the graphic, so that all graphics of a canvas tie and
        // the stable sort keeps the order in which FindHits() gave them.
        const float distance = glm::dot(canvas->object->Position() - ray.origin, ray.direction);
        if (distance > camera.farthest) continue;
        for (ui::Graphic* graphic : graphics)
            found.push_back({{graphic->object, &camera, Vec3(0), true}, at, distance, canvas->Number()});
    }
}

void FindColliders(Camera& camera, const Ray& ray, std::vector<Found>& found) {
    for (Collider2D* collider : ColliderList::Get().flat) {
        SceneObject& object = *collider->object;
        if (object.IsDying() || !(camera.layers >> object.layer & 1)) continue;
        const auto hit = MeetPlane(ray, object.LocalToWorld());
        if (!hit || hit->distance < 0 || hit->distance > camera.farthest || !collider->Contains(hit->local) ||
            !TakesPointers(&object))
            continue;
        found.push_back({{&object, &camera, hit->point}, DrawnAt::Of(object), hit->distance});
    }
    const auto solid = CastRayAt(ray, camera.farthest, camera.layers,
                                 [](SceneObject& object) { return TakesPointers(&object); });
    if (!solid) return;
    SceneObject& object = *solid->collider->object;
    found.push_back({{&object, &camera, solid->point}, DrawnAt::Of(object), solid->distance});
}

} // namespace

std::vector<PointerHit> HitsAt(Vec2 screenPoint) {
    std::vector<PointerHit> hits;
    const std::vector<Camera*>& cameras = Drawing::Get().Cameras();
    // From the last camera to the first: what one of them hits comes before all hits of those
    // earlier in the list, whatever the depth.
    for (size_t i = cameras.size(); i-- > 0;) {
        Camera& camera = *cameras[i];
        if (camera.target) continue;
        const Ray ray = camera.ScreenRay(screenPoint);
        std::vector<Found> found;
        FindUi(camera, ray, found);
        FindColliders(camera, ray, found);
        std::ranges::stable_sort(found, [](const Found& a, const Found& b) {
            // Drawing order goes before depth: in one sorting layer, order 2 at distance 50 covers
            // order 1 at distance 5.
            if (a.at != b.at) return a.at > b.at;
            if (a.distance != b.distance) return a.distance < b.distance;
            return a.canvas > b.canvas;
        });
        for (Found& one : found) {
            if (one.hit.isUi)
                if (auto place = MeetPlane(ray, one.hit.object->LocalToWorld())) one.hit.point = place->point;
            hits.push_back(one.hit);
        }
    }
    return hits;
}

Vec3 Pointer::OnPlane(const SceneObject& thing) const {
    const Ref<ui::Canvas> canvas = ui::Canvas::Of(thing);
    // The camera that shows the thing's canvas goes first, then the pointer's own, then the main
    // one. Without any, the screen position itself is the answer; for a ray along the plane it is
    // the thing's position.
    Ref<Camera> by = canvas ? canvas->ShownBy() : nullptr;
    if (!by) by = camera ? camera : Camera::Main();
    if (!by) return Vec3(position, 0);
    const Ray ray = by->ScreenRay(position);
    const auto hit = MeetPlane(ray, thing.LocalToWorld());
    return hit ? hit->point : thing.Position();
}

Pointers& Pointers::Get() { return App::Get().Own<Pointers>(); }

const Pointer* Pointers::Find(int id) const { return FindIn(pointers, id, &Pointer::id); }

Pointer& Pointers::Of(int id, Vec2 position) {
    Pointer* known = FindIn(pointers, id, &Pointer::id);
    // A new one starts where the event is, so its first delta is 0.
    return known ? *known : pointers.emplace_back(Pointer{.id = id, .position = position});
}

// Brings the pointer to a place, and answers what lies there.
std::vector<PointerHit> Pointers::Lead(Pointer& pointer, Vec2 position) {
    pointer.delta = position - pointer.position;
    pointer.position = position;
    auto hits = HitsAt(position);
    Hover(pointer, hits.empty() ? PointerHit() : hits.front());
    return hits;
}

// Leaves what no longer lies below, from the inside out, and enters what does now.
void Pointers::Hover(Pointer& pointer, const PointerHit& hit) {
    const Ref<SceneObject> before = pointer.over;
    pointer.over = hit.object;
    pointer.worldPosition = hit.point;
    // Kept during a press, so that a drag stays with the camera it began in.
    if (!pointer.isDown && hit.camera) pointer.camera = hit.camera;
    if (before == hit.object) return;
    // Both lists are complete before anyone is told, as listeners may change the tree. From an
    // icon in button A to button B of the same panel, the icon and A are left, B is entered and
    // the panel hears nothing.
    std::vector<Ref<SceneObject>> left, entered;
    for (SceneObject* o = before.Get(); o; o = o->Parent())
        if (!hit.object || !hit.object->IsUnder(*o)) left.push_back(o);
    for (SceneObject* o = hit.object.Get(); o; o = o->Parent())
        if (!before || !before->IsUnder(*o)) entered.push_back(o);
    for (const auto& object : left) Tell<Hoverable>(object, &Hoverable::Exited, pointer);
    for (const auto& object : entered) Tell<Hoverable>(object, &Hoverable::Entered, pointer);
}

void Pointers::Move(int id, Vec2 position) {
    Pointer& pointer = Of(id, position);
    Lead(pointer, position);
    if (!pointer.isDown) return;
    const float way = glm::distance(position, pointer.pressPosition) / Screen::Get().dotsPerInch;
    // At 400 dots per inch a drag begins after 16 pixels, but on a second tap only after 60.
    const float slip = pointer.dragged && !pointer.isSecondTap ? TrembleInches : SlipInches;
    if (way >= slip) App::Get().Own<LastTap>() = {}; // it is no tap
    if (!pointer.dragged) return;
    if (!pointer.isDragging) {
        if (way < slip) return;
        pointer.isDragging = true;
        pointer.clicked = nullptr;
        // Press() withheld Pressed from a second tap. Now that it is a drag and no tap, the
        // dragged thing gets it after all, with the place of the press.
        if (pointer.isSecondTap) {
            Pointer atPress = pointer;
            atPress.position = pointer.pressPosition;
            pointer.pressed = pointer.dragged;
            Tell<Pressable>(pointer.pressed, &Pressable::Pressed, atPress);
        }
        // Whoever was pressed and isn't dragged itself has lost the finger.
        if (pointer.pressed != pointer.dragged)
            Tell<Pressable>(std::exchange(pointer.pressed, nullptr), &Pressable::Released, pointer);
        Tell<Draggable>(pointer.dragged, &Draggable::DragBegan, pointer);
    }
    Tell<Draggable>(pointer.dragged, &Draggable::Dragged, pointer);
}

void Pointers::Press(int id, int button, Vec2 position) {
    Pointer& pointer = Of(id, position);
    if (pointer.isDown) return; // a second button of the mouse
    pointer.pressPosition = position;
    // Before isDown is set, because Hover() takes over the hit's camera only while the pointer is
    // up.
    Lead(pointer, position);
    pointer.isDown = true;
    pointer.isDragging = false;
    pointer.button = button;
    pointer.pressFrame = App::Get().clock.frame;
    pointer.dragged = Nearest<Draggable>(pointer.over.Get());
    Tell<Draggable>(pointer.dragged, &Draggable::DragAwaited, pointer);
    pointer.isSecondTap = !Input::Get().secondTaps && IsSecondTap(position);
    // With pressed and clicked left null, the release tells neither. LastTap stays that of the
    // first tap, from which a third one is timed too.
    if (pointer.isSecondTap) return;
    // Noted before Pressed is told: the listener may remove the taker, and TakerAt() would then
    // find what was behind it.
    App::Get().Own<LastTap>() = {TakerAt(position), position, App::Get().clock.time};
    pointer.pressed = Nearest<Pressable>(pointer.over.Get());
    pointer.clicked = Nearest<Clickable>(pointer.over.Get());
    Tell<Pressable>(pointer.pressed, &Pressable::Pressed, pointer);
}

void Pointers::Release(int id, int button, Vec2 position, bool isCanceled) {
    Pointer& pointer = Of(id, position);
    if (!pointer.isDown || pointer.button != button) return;
    const std::vector<PointerHit> hits = Lead(pointer, position);
    pointer.isDown = false;
    // The pointer is cleared before anyone is told, so that listeners who cause further events
    // find it free; they get this copy with what the press had found.
    Pointer last = pointer;
    last.isCanceled = isCanceled;
    pointer.isDragging = false;
    pointer.pressed = pointer.clicked = pointer.dragged = nullptr;
    Tell<Pressable>(last.pressed, &Pressable::Released, last);
    // A canceled pointer still tells Released and DragEnded, so that nothing stays pressed or
    // dragged, but it neither clicks nor drops. A click needs the same Clickable below at press
    // and release, though not the same part of it.
    if (!isCanceled) {
        if (last.isDragging)
            Tell<DropTarget>(Nearest<DropTarget>(Below(hits, last.dragged)), &DropTarget::Dropped, last);
        else if (last.clicked && last.clicked == Ref(Nearest<Clickable>(last.over.Get())))
            Tell<Clickable>(last.clicked, &Clickable::Clicked, last);
        else if (last.clicked)
            App::Get().Own<LastTap>() = {}; // it slipped off
    }
    if (last.isDragging) Tell<Draggable>(last.dragged, &Draggable::DragEnded, last);
}

void Pointers::Forget(int id) {
    // Tells what it was over that it has left, which nobody could do once the pointer is erased.
    Hover(Of(id, Vec2(0)), PointerHit());
    std::erase_if(pointers, [id](const Pointer& pointer) { return pointer.id == id; });
}

void Pointers::TapAgain() {
    const LastTap last = App::Get().Own<LastTap>();
    // Nothing happens if the taker is gone or covered by now, or is a list and not a button.
    if (!last.taker || last.taker.Get() != TakerAt(last.position) || !last.taker->Get<ui::Button>()) return;
    const Pointer tap{.position = last.position};
    Tell<Pressable>(last.taker, &Pressable::Pressed, tap);
    Tell<Pressable>(last.taker, &Pressable::Released, tap);
    Tell<Clickable>(last.taker, &Clickable::Clicked, tap);
}

} // namespace engine
