/*
 * Keeps flat lists of what stands below a canvas and uses them both to draw it and to find what a
 * pointer meets. CollectAll() walks the objects only when the shared count of tree changes has
 * moved on. Measuring then fills in what changes without such a count: fades, scales and mask
 * rectangles. Draw() goes through the entries from back to front, FindHits() from front to back.
 * Both fit the canvas to its camera first, because masks and graphics are measured from rectangles
 * that depend on it.
 */
#include "engine/ui/canvas.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/draw/screen.h"
#include "engine/input/plane_hit.h"
#include "engine/raised.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/mask.h"
#include "engine/ui/tree_changes.h"

namespace engine::ui {
namespace {

// Pointers without ownership, in the order of enabling; a canvas takes itself out in Disabled().
struct Canvases {
    std::vector<Canvas*> enabled;
};

Vec2 Pixels(Ref<Camera> camera) {
    return camera ? camera->TargetSize() : Vec2(Screen::Get().width, Screen::Get().height);
}

} // namespace

const std::vector<Canvas*>& Canvas::All() { return App::Get().Own<Canvases>().enabled; }

Ref<Canvas> Canvas::Of(const SceneObject& thing) { return thing.InParents<Canvas>(true); }

Ref<Camera> Canvas::ShownBy() const {
    if (camera || !object->Parent()) return camera;
    const Ref<Canvas> outer = Of(*object->Parent());
    return outer ? outer->ShownBy() : nullptr;
}

// ---- its size and place

float Canvas::Scale() const {
    // A weighted geometric mean of both ratios. A target of 1440 x 1080 has the shares 0.75 and 1
    // of the default reference, so with match 0.5 the scale is 0.866 and the size about 1663 x
    // 1247 units.
    const Vec2 share = Pixels(camera) / reference;
    return std::pow(share.x, 1 - match) * std::pow(share.y, match);
}

Vec2 Canvas::Size() const { return Pixels(camera) / Scale(); }

void Canvas::FitView() {
    RectTransform* rect = RectTransform::Of(*object);
    // Only a canvas with a camera and no rectangle around it is fitted; on another rectangle it is
    // placed like any child.
    if (!camera || !rect || isFitting || rect->ParentRect()) return;
    const View now{camera.Get(),
                   camera->object->PoseVersion(),
                   camera->orthographic,
                   camera->size,
                   camera->fieldOfView,
                   distance,
                   match,
                   camera->lensShift,
                   camera->TargetSize(),
                   reference};
    // An unchanged view isn't enough: a rectangle that was marked stale must be placed again even
    // if the camera stands still.
    if (now == fitted && rect->isCurrent) return;
    fitted = now;
    rect->root = this;

    // Placing may arrange children, and these may ask for this rectangle again. The two flags make
    // FitView() and Settle() return at once then, instead of starting over.
    const Raised fitting{isFitting}, settling{rect->isSettling};
    const Vec2 units = Size();
    const float halfView =
        camera->orthographic ? camera->size : distance * std::tan(glm::radians(camera->fieldOfView) / 2);
    // World height of the view divided by its height in units: an orthographic size of 5 and 1080
    // units give 10 / 1080, about 0.0093. Below a scaled parent that is divided by the parent's
    // scale, which would otherwise count twice.
    float unit = 2 * halfView / units.y;
    if (SceneObject* parent = object->Parent()) unit /= std::max(parent->WorldScale().x, 1e-9f);
    object->SetPosition(camera->ViewportToWorld({0.5f, 0.5f, distance}));
    object->SetRotation(camera->object->Rotation());
    object->SetLocalScale(Vec3(unit));
    // Takes over the position just set as the written one. Without this, Place() below would put
    // the canvas back where it stood before.
    rect->Absorb();
    // Children depend on the size, so they go stale with it; if only the camera moved, they stay
    // current. This must precede Place(), which marks the rectangle as current again.
    if (units != rect->size) rect->MarkStale();
    rect->Place(units, rect->written);
}

void Canvas::ArrangeAnew() {
    if (RectTransform* rect = RectTransform::Of(*object)) rect->MarkStale();
}

Bounds Canvas::WorldBounds() const {
    const RectTransform& rect = *RectTransform::Of(*object);
    Bounds all = Bounds::Of(rect.Box(), object->LocalToWorld());
    // Fitted to a view, its own box is enough. Elsewhere graphics may reach beyond the box, so
    // theirs are joined to it.
    if (camera && !rect.ParentRect()) return all;
    CollectAll();
    for (const Entry& entry : entries) {
        const Graphic& graphic = *entry.graphic;
        const Bounds one = Bounds::Of(graphic.Rect().Box(), graphic.object->LocalToWorld());
        all = {glm::min(all.min, one.min), glm::max(all.max, one.max)};
    }
    return all;
}

// ---- what stands on it

void Canvas::Enabled() {
    // Whoever sees the canvas on which it stands sees it too.
    if (Ref<Canvas> outer = object->Parent() ? Of(*object->Parent()) : nullptr)
        object->layer = outer->object->layer;
    Renderer::Enabled();
    RectTransform::On(*object).parts.canvas = this;
    App::Get().Own<Canvases>().enabled.push_back(this);
    // A canvas around this one must leave out this branch from now on, so its lists have to be
    // collected again.
    TreeChanges::Get().count++;
    ArrangeAnew();
}

void Canvas::Disabled() {
    Renderer::Disabled();
    RectTransform::Of(*object)->parts.canvas = nullptr;
    std::erase(App::Get().Own<Canvases>().enabled, this);
    TreeChanges::Get().count++;
    ArrangeAnew();
}

void Canvas::CollectAll() const {
    if (collected == TreeChanges::Get().count) return;
    collected = TreeChanges::Get().count;
    entries.clear();
    groups.clear();
    areas.clear();
    // On another canvas, that one's groups and masks count too.
    std::vector<const RectTransform*> around;
    for (const SceneObject* o = object->Parent(); o; o = o->Parent())
        if (const RectTransform* rect = RectTransform::Of(*o)) around.push_back(rect);
    int group = -1, mask = -1;
    // The walk upwards found the nearest first; going through it backwards adds the outermost
    // first. So an outer index is always smaller than the index of what lies inside it, on which
    // both Measure methods rely.
    for (size_t i = around.size(); i-- > 0;) AddAround(*around[i], group, mask);
    Collect(*object, group, mask);
}

void Canvas::AddAround(const RectTransform& rect, int& group, int& mask) const {
    if (rect.parts.group) {
        groups.push_back({rect.parts.group, group});
        group = int(groups.size()) - 1;
    }
    if (rect.parts.mask) {
        areas.push_back({&rect, mask});
        mask = int(areas.size()) - 1;
    }
}

void Canvas::Collect(const SceneObject& thing, int group, int mask) const {
    if (const RectTransform* rect = RectTransform::Of(thing)) {
        // A canvas on this one collects its own branch, so the walk ends there.
        if (rect->parts.canvas && rect->parts.canvas != this) return;
        // A mask's own picture is seen whole.
        const int maskAround = mask;
        AddAround(*rect, group, mask);
        for (Graphic* graphic : rect->parts.graphics) entries.push_back({graphic, group, maskAround});
    }
    // Parents come before their children and siblings follow in order, which makes the list run
    // from back to front. Group and mask are passed by value, so they don't leak from one sibling
    // to the next.
    for (const SceneObject* child : thing.Children())
        if (child->IsActive()) Collect(*child, group, mask);
}

void Canvas::MeasureGroups() {
    for (size_t i = 0; i < groups.size(); i++) {
        Group& group = groups[i];
        const CanvasGroup& own = *group.group;
        const Group around = group.outer < 0 ? Group{} : groups[group.outer];
        // Alphas multiply: 0.5 within 0.5 gives 0.25. The outer group has been measured already,
        // since it stands earlier in the list.
        group.alpha = own.alpha * around.alpha;
        group.passing = around.passing;
        if (own.restsAtOne) group.passing *= std::max(own.object->LocalScale().x, 0.01f);
        const bool isAppearing = std::min(group.alpha, group.passing) < 0.8f;
        // The outermost group below 0.8 stands for all within it, so that they appear together.
        group.appearing = around.appearing < 0 && isAppearing ? int(i) : around.appearing;
    }
}

void Canvas::MeasureAreas() {
    for (Area& area : areas) {
        auto corners = area.rect->WorldCorners();
        const Vec2 a(object->ToLocal(corners[0])), b(object->ToLocal(corners[2]));
        // Corners 0 and 2 lie opposite each other; sorting them also copes with a mirrored
        // rectangle.
        area.low = glm::min(a, b);
        area.high = glm::max(a, b);
        if (area.outer < 0) continue;
        // Cut down to the mask around it: 0 to 100 within 60 to 200 leaves 60 to 100. Masks that
        // don't meet leave high below low, which counts as empty.
        area.low = glm::max(area.low, areas[area.outer].low);
        area.high = glm::min(area.high, areas[area.outer].high);
    }
}

void Canvas::Draw(DrawList& list) {
    FitView();
    CollectAll();
    MeasureGroups();
    MeasureAreas();
    for (Area& area : areas)
        area.clip = list.Clip(object->ToWorld(Vec3(area.low, 0)), object->ToWorld(Vec3(area.high, 0)));

    int appearing = -1;
    DrawList::Mark before = list.Now();
    const auto hideUnfinished = [&] {
        // If something is missing in an appearing group, all that was added since the mark is
        // taken back: it is seen whole or not at all.
        if (appearing >= 0 && list.hasGaps) list.TakeBack(before);
    };
    for (const Entry& entry : entries) {
        Graphic& graphic = *entry.graphic;
        const Group around = entry.group >= 0 ? groups[entry.group] : Group{};
        if (around.appearing != appearing) {
            hideUnfinished();
            appearing = around.appearing;
            before = list.Now();
            // A gap in what came before must not hide the group that begins here.
            list.hasGaps = false;
        }
        list.passingScale = around.passing;
        list.isAppearing = appearing >= 0;
        Look look{.material = graphic.material ? graphic.material.get() : material.get(), .masking = masking};
        if (entry.mask >= 0) {
            const Area& area = areas[entry.mask];
            if (area.high.x <= area.low.x || area.high.y <= area.low.y) continue;
            look.clip = area.clip;
        }
        const Color over = graphic.tint.WithAlpha(graphic.tint.a * around.alpha);
        if (over.a > 0) graphic.Draw(list, look, over);
    }
    // No further entry ends the last run, so it is checked here.
    hideUnfinished();
}

// ---- what pointers meet

void Canvas::FindHits(const Camera& by, const Ray& ray, std::vector<Graphic*>& hits) {
    if (Ref<Camera> shownBy = ShownBy(); shownBy && shownBy.Get() != &by) return;
    FitView();
    CollectAll();
    // Masks may have moved since the last frame. Groups needn't be measured, as alpha doesn't
    // matter here: a group faded to 0 still takes touches while blocksTouches is on.
    MeasureAreas();

    const auto here = MeetPlane(ray, object->LocalToWorld());
    const Vec2 onCanvas = here ? here->local : Vec2(0);
    const auto isOpen = [&](int group) {
        for (; group >= 0; group = groups[group].outer)
            if (!groups[group].group->blocksTouches) return false;
        return true;
    };
    for (size_t i = entries.size(); i-- > 0;) {
        const Entry& entry = entries[i];
        const Graphic& graphic = *entry.graphic;
        if (!graphic.takesTouches || graphic.object->IsDying() || !isOpen(entry.group)) continue;
        if (entry.mask >= 0) {
            const Area& area = areas[entry.mask];
            // The low edges belong to the area, the high ones don't, so neighbouring areas never
            // share a point.
            if (onCanvas.x < area.low.x || onCanvas.x >= area.high.x || onCanvas.y < area.low.y ||
                onCanvas.y >= area.high.y)
                continue;
        }
        // Each graphic is met in its own plane, as it may be turned or stand off the canvas.
        const auto hit = MeetPlane(ray, graphic.object->LocalToWorld());
        if (hit && graphic.Contains(hit->local)) hits.push_back(entry.graphic);
    }
}

} // namespace engine::ui
