/*
 * Works out size and place of UI rectangles lazily. Setters mark a rectangle and those below it as
 * stale; readers call Refresh(), which fits the canvas at the root and then settles parents before
 * children. Place() writes the result into the object, and Absorb() turns moves made on the object
 * itself into anchored offsets, so it has to run before a new position is written.
 */
#include "engine/ui/rect_transform.h"

#include "engine/raised.h"
#include "engine/ui/arranger.h"
#include "engine/ui/canvas.h"
#include "engine/ui/tree_changes.h"

namespace engine::ui {

// Nothing else drives poses.
RectTransform* RectTransform::Of(const SceneObject& object) {
    return static_cast<RectTransform*>(object.Driver());
}

RectTransform& RectTransform::On(SceneObject& object) {
    RectTransform* rect = Of(object);
    return rect ? *rect : *object.Add<RectTransform>();
}

RectTransform* RectTransform::ParentRect() const {
    SceneObject* parent = object->Parent();
    return parent ? Of(*parent) : nullptr;
}

bool RectTransform::IsArranged() const {
    const RectTransform* parent = ParentRect();
    return parent && parent->layout && !ignoresLayout && object->IsSetActive();
}

// ---- bringing it up to date

void RectTransform::Refresh() const {
    // Even a current rectangle may be outdated if the camera has changed; fitting the root marks
    // it stale when the size of the view is another.
    if (isCurrent && root) root->FitView();
    Settle();
}

void RectTransform::Settle() const {
    if (isCurrent || isSettling) return;
    const Raised settling{isSettling};
    const RectTransform* parent = ParentRect();
    if (!parent) {
        root = object->Get<Canvas>().Get();
        if (root) root->FitView();
        // FitView() may have placed it already; the same goes for the parent's layout further
        // down. Hence the repeated checks.
        if (!isCurrent) {
            Absorb();
            Place(OwnSize(Vec2(0)), anchored);
        }
    } else {
        parent->Settle();
        root = parent->root;
        // What joined the parent's layout since that was computed.
        if (!isCurrent && IsArranged() && !parent->isSettling) Arranger(*parent).Arrange();
        if (!isCurrent) {
            Absorb();
            // A parent 400 wide, anchors from 0 to 1 and a size delta of -20 give a width of 380.
            Place(OwnSize(parent->size * (anchor.max - anchor.min)), AnchorPoint() + anchored);
        }
    }
}

// The place is that of the pivot, in the parent's space.
void RectTransform::Place(Vec2 newSize, Vec2 position) const {
    size = newSize;
    written = position;
    WritePosition(*object, position);
    // Set before the children are arranged, so that whoever asks for the size meanwhile gets the
    // new one.
    isCurrent = true;
    if (layout) Arranger(*this).Arrange();
}

// Where it was moved by its object, it stays.
void RectTransform::Absorb() const {
    const Vec2 now = ReadPosition(*object);
    // Written at 10 and found at 15, it was moved by 5, which is added to the offset. A second
    // call then adds nothing.
    anchored += now - written;
    written = now;
}

Vec2 RectTransform::AnchorPoint() const {
    const RectTransform* parent = ParentRect();
    if (!parent) return Vec2(0);
    // Measured from the parent's pivot: with a width of 400, a parent pivot of 0.5 and both
    // anchors at 1, this is 200, the right edge.
    return parent->size * (anchor.min + (anchor.max - anchor.min) * pivot - parent->pivot);
}

Vec2 RectTransform::OwnSize(Vec2 span) const {
    Vec2 own = span + sizeDelta;
    if (fitsWidth) own.x = Wanted(0).x;
    // Height comes second because it may depend on the width just found, as with wrapped text.
    if (fitsHeight) own.y = Wanted(own.x).y;
    return own;
}

Vec2 RectTransform::Wanted(float width) const {
    if (layout) return Arranger(*this).Wanted(width);
    const Ref<Sized> content = object->Get<Sized>();
    return content ? content->WantedSize(width) : sizeDelta;
}

// ---- what makes it stale

void RectTransform::MarkStale() const {
    // What is stale has only stale rectangles below it, since settling a child settles its parent
    // first. So the walk can end here.
    if (!isCurrent) return;
    Absorb();
    isCurrent = false;
    PoseIsStale(*object);
    for (const SceneObject* child : object->Children())
        if (const RectTransform* rect = Of(*child)) rect->MarkStale();
}

// Its size may be another, and so the places of those that are arranged with it.
void RectTransform::Changed() {
    const RectTransform* top = this;
    while (top->IsArranged()) {
        top = top->ParentRect();
        // A parent that doesn't fit its content keeps its size, so nothing further out is
        // affected.
        if (!top->fitsWidth && !top->fitsHeight) break;
    }
    top->MarkStale();
    MarkStale();
}

void RectTransform::ContentChanged() {
    if (fitsWidth || fitsHeight) Changed();
}

void RectTransform::ParentChanged() {
    MarkStale();
    TreeChanges::Get().count++;
}

void RectTransform::ChildrenChanged() {
    // Without a layout, children don't influence each other's places.
    if (layout) Changed();
    TreeChanges::Get().count++;
}

// ---- settings

void RectTransform::SetAnchor(const Anchor& to) {
    if (anchor == to) return;
    anchor = to;
    Changed();
}

void RectTransform::SetPivot(Vec2 share) {
    if (pivot == share) return;
    pivot = share;
    Changed();
}

Vec2 RectTransform::AnchoredPosition() const {
    Refresh();
    // A current rectangle isn't settled again, so a move of its object since then is picked up
    // here.
    Absorb();
    return anchored;
}

void RectTransform::SetAnchoredPosition(Vec2 position) {
    anchored = position;
    // Forgets earlier moves of the object, which Absorb() would otherwise add to the new position.
    // If stale, the rest is left to Place().
    written = ReadPosition(*object);
    if (!isCurrent) return;
    written = AnchorPoint() + position;
    // Size and children's local places stay the same, so nothing has to go stale.
    WritePosition(*object, written);
}

void RectTransform::SetSizeDelta(Vec2 delta) {
    if (sizeDelta == delta) return;
    sizeDelta = delta;
    Changed();
}

void RectTransform::SetOffsets(Vec2 min, Vec2 max) {
    SetSizeDelta(max - min);
    // Offsets of 10 and -10 give a delta of -20 and, with the pivot at 0.5, a position of 0: an
    // equal inset on both sides.
    SetAnchoredPosition(min + (max - min) * pivot);
}

void RectTransform::SetLayout(const Layout& how) {
    if (layout && *layout == how) return;
    layout = std::make_unique<Layout>(how);
    Changed();
}

void RectTransform::RemoveLayout() {
    if (!layout) return;
    layout = nullptr;
    Changed();
}

void RectTransform::FitContent(bool width, bool height) {
    fitsWidth = width;
    fitsHeight = height;
    Changed();
}

void RectTransform::SetIgnoresLayout(bool ignores) {
    if (ignoresLayout == ignores) return;
    Changed(); // tells the parent that has arranged it so far,
    ignoresLayout = ignores;
    Changed(); // or will from now on
}

// ---- what becomes of it

Vec2 RectTransform::Size() const {
    Refresh();
    return size;
}

void RectTransform::SetSize(Vec2 to) {
    const RectTransform* parent = ParentRect();
    const Vec2 span = parent ? parent->Size() * (anchor.max - anchor.min) : Vec2(0);
    // The delta comes on top of the span between the anchors: 300 wanted in a stretched span of
    // 400 is -100. If the parent grows to 500 later, this becomes 400.
    SetSizeDelta(to - span);
}

Rect RectTransform::Box() const {
    Refresh();
    // The origin is the pivot: 200 x 100 with the pivot (0.5, 0) reaches from -100 to 100 and from
    // 0 to 100.
    return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y};
}

std::array<Vec3, 4> RectTransform::LocalCorners() const {
    const engine::Rect box = Box();
    const Vec2 low = box.Min(), high = box.Max();
    // Clockwise from the lower left. Canvas::MeasureAreas() needs the first and third to be
    // opposite corners.
    return {Vec3(low, 0), Vec3(low.x, high.y, 0), Vec3(high, 0), Vec3(high.x, low.y, 0)};
}

std::array<Vec3, 4> RectTransform::WorldCorners() const {
    std::array<Vec3, 4> corners = LocalCorners();
    for (Vec3& corner : corners) corner = object->ToWorld(corner);
    return corners;
}

// Depth is dropped, so a point before or behind the plane counts as well.
bool RectTransform::ContainsWorld(Vec3 point) const { return Box().Contains(Vec2(object->ToLocal(point))); }

} // namespace engine::ui
