#pragma once

#include <optional>

#include "engine/callback.h"
#include "engine/input/pointer.h"
#include "engine/ui/rect_transform.h"

namespace engine::ui {

// A window on a larger content, which a finger drags and throws, and which springs back from over its ends.
// The window is the content's parent, mostly with a Mask; it is the view itself or lies within it. The
// builder makes it all.
class ScrollView : public Component, public Draggable {
public:
    Ref<RectTransform> content; // as large as all that it holds
    bool horizontal = false, vertical = true;
    float glide = 0.135f; // share of the speed that is left after a second; 0 stops at once
    bool interactable = true;

    // 0 left or bottom, 1 right or top. A content that is smaller than the view rests at the top left.
    Vec2 Position() const;
    void SetPosition(Vec2 share); // stops what moves it
    void SetVertical(float share) { SetPosition({Position().x, share}); }
    void SetHorizontal(float share) { SetPosition({share, Position().y}); }
    void Stop();

    // ---- pages: with a width above 0 it comes to rest on whole pages, from left to right
    float pageWidth = 0;
    int Page() const;      // the nearest one, from 0
    int PageCount() const; // 0 without pages
    void GoToPage(int page, bool atOnce = false);
    Event<int> onPage; // it heads for another page

    void DragAwaited(const Pointer& pointer) override;
    void DragBegan(const Pointer& pointer) override;
    void Dragged(const Pointer& pointer) override;
    void DragEnded(const Pointer& pointer) override;
    void Disabled() override;
    void LateUpdate() override;

private:
    // How far the content has moved away from the view's upper left corner: to the left, and up.
    Vec2 Scrolled() const;
    void MoveTo(Vec2 scrolled);
    Vec2 Slack() const; // how far it can
    Vec2 Limited(Vec2 scrolled) const;
    Vec2 GlideOn(Vec2 from, float time);
    Vec2 PointOf(const Pointer& pointer) const;
    const RectTransform& Window() const;

    std::optional<int> finger;          // that drags it
    Vec2 grabbedAt{0}, scrolledThen{0}; // when the finger came down
    Vec2 lastScrolled{0}, speed{0};     // units a second
    int toPage = -1, toldPage = 0;
};

} // namespace engine::ui
