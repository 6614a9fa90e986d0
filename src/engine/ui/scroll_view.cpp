#include "engine/ui/scroll_view.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/app.h"
#include "engine/motion/tween.h"
#include "engine/ui/canvas_group.h"

namespace engine::ui {
namespace {

constexpr float SpringRate = 12;  // how quickly it returns over its end, or to its page
constexpr float Slowest = 8;      // units a second: below that it rests
constexpr float FlickTime = 0.2f; // a page turns to where the throw would bring it in that time

// Over its end the content follows the finger less and less, up to half the view.
float Rubber(float over, float view) {
    const float pull = std::abs(over) / std::max(view, 1.0f);
    return std::copysign((1 - 1 / (pull * 0.55f + 1)) * view, over);
}

} // namespace

// ---- where it stands

const RectTransform& ScrollView::Window() const { return *RectTransform::Of(*content->object->Parent()); }

Vec2 ScrollView::Slack() const {
    const Vec2 slack = content->Size() - Window().Size();
    return glm::max(slack, Vec2(0)) * Vec2(horizontal, vertical);
}

Vec2 ScrollView::Scrolled() const {
    const engine::Rect view = Window().Box(), inner = content->Box();
    const Vec3 corner = content->object->LocalPosition() + Vec3(inner.x, inner.y + inner.height, 0);
    return {view.x - corner.x, corner.y - view.y - view.height};
}

void ScrollView::MoveTo(Vec2 scrolled) {
    const Vec2 change = (scrolled - Scrolled()) * Vec2(horizontal, vertical);
    if (change == Vec2(0)) return;
    content->SetAnchoredPosition(content->AnchoredPosition() + Vec2(-change.x, change.y));
}

Vec2 ScrollView::Limited(Vec2 scrolled) const { return glm::clamp(scrolled, Vec2(0), Slack()); }

Vec2 ScrollView::Position() const {
    const Vec2 slack = Slack(), now = Scrolled();
    return {slack.x > 0 ? now.x / slack.x : 0, slack.y > 0 ? 1 - now.y / slack.y : 1};
}

void ScrollView::SetPosition(Vec2 share) {
    Stop();
    MoveTo(Slack() * Vec2(share.x, 1 - share.y));
}

void ScrollView::Stop() {
    speed = Vec2(0);
    toPage = -1;
}

// ---- pages

int ScrollView::PageCount() const {
    return pageWidth > 0 ? int(std::ceil(Slack().x / pageWidth - 0.01f)) + 1 : 0;
}

int ScrollView::Page() const {
    if (pageWidth <= 0) return 0;
    return std::clamp(int(std::lround(Scrolled().x / pageWidth)), 0, PageCount() - 1);
}

void ScrollView::GoToPage(int page, bool atOnce) {
    if (pageWidth <= 0) return;
    page = std::clamp(page, 0, PageCount() - 1);
    if (atOnce) {
        Stop();
        MoveTo(Limited({float(page) * pageWidth, Scrolled().y}));
        page = Page();
    } else {
        toPage = page;
    }
    if (page == toldPage) return;
    toldPage = page;
    onPage(page);
}

// ---- the finger

Vec2 ScrollView::PointOf(const Pointer& pointer) const {
    return Vec2(Window().object->ToLocal(pointer.OnPlane(*Window().object)));
}

void ScrollView::DragAwaited(const Pointer&) {
    speed = Vec2(0);
    KillTweens(*this);
}

void ScrollView::DragBegan(const Pointer& pointer) {
    if (finger || !interactable || !CanvasGroup::LetsReact(*object)) return;
    Stop();
    finger = pointer.id;
    Pointer atPress = pointer;
    atPress.position = pointer.pressPosition;
    grabbedAt = PointOf(atPress);
    scrolledThen = lastScrolled = Scrolled();
}

void ScrollView::Dragged(const Pointer& pointer) {
    if (finger != pointer.id) return;
    KillTweens(*this); // one that began meanwhile would pull it to and fro
    const Vec2 way = PointOf(pointer) - grabbedAt;
    const Vec2 wanted = scrolledThen + Vec2(-way.x, way.y), within = Limited(wanted);
    const Vec2 over = wanted - within, view = Window().Size();
    MoveTo(within + Vec2(Rubber(over.x, view.x), Rubber(over.y, view.y)));
}

void ScrollView::DragEnded(const Pointer& pointer) {
    if (finger != pointer.id) return;
    finger.reset();
    if (pageWidth > 0) GoToPage(int(std::lround((Scrolled().x + speed.x * FlickTime) / pageWidth)));
}

void ScrollView::Disabled() {
    finger.reset();
    Stop();
}

void ScrollView::LateUpdate() {
    const float time = App::Get().clock.unscaledDeltaTime;
    if (!content || time <= 0) return;
    const Vec2 now = Scrolled();
    if (finger) {
        // The throw is measured over a few frames.
        speed = Lerp(speed, (now - lastScrolled) / time, std::min(time * 15, 1.0f));
        lastScrolled = now;
        return;
    }
    // A row that moved on beneath the finger would lose its tap.
    const auto isTouched = [this](const Pointer& pointer) { return pointer.dragged == Ref(object); };
    if (std::ranges::any_of(Pointers::Get().All(), isTouched)) return;
    if (const Vec2 next = GlideOn(now, time); next != now) MoveTo(next);
}

// Where it comes by itself: to its page, back from over its end, or on as it was thrown, ever slower.
Vec2 ScrollView::GlideOn(Vec2 now, float time) {
    const Vec2 within = Limited(now);
    const float pull = 1 - std::exp(-SpringRate * time);
    Vec2 next = now;
    if (toPage >= 0) {
        const float goal = std::min(float(toPage) * pageWidth, Slack().x);
        next.x += (goal - now.x) * pull;
        if (std::abs(goal - next.x) < 0.5f) {
            next.x = goal;
            Stop();
        }
    }
    for (int axis : {0, 1}) {
        if (axis == 0 && pageWidth > 0) continue;
        if (now[axis] != within[axis]) {
            speed[axis] = 0;
            next[axis] += (within[axis] - now[axis]) * pull;
            if (std::abs(within[axis] - next[axis]) < 0.5f) next[axis] = within[axis];
        } else if (speed[axis] != 0) {
            speed[axis] *= std::pow(glide, time);
            if (std::abs(speed[axis]) < Slowest) speed[axis] = 0;
            next[axis] += speed[axis] * time;
        }
    }
    return next;
}

} // namespace engine::ui
