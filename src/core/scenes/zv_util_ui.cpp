/*
 * Sets what texts, images and groups show, and places rectangles. The setters pass by a missing
 * target, while the functions in UIUtil use their rectangles unchecked, so these have to be there.
 * Placing works from the four corners of a rectangle, picked by Corner.
 */
#include "core/scenes/zv_util_ui.h"

#include <limits>

namespace game::ZVUtil {

using engine::Ref;
using engine::Vec2;
using engine::Vec3;

void ChangeText(Ref<engine::ui::Text> label, const std::string& text) {
    // A label that shows the text already is left alone, so repeated calls don't set it anew.
    if (label && label->GetText() != text) label->SetText(text);
}

void ChangeText(Ref<engine::ui::Text> label, int64_t number) { ChangeText(label, std::to_string(number)); }

void SetFill(Ref<engine::ui::Image> image, float amount) {
    if (image) image->fillAmount = amount;
}

void SetSprite(Ref<engine::ui::Image> image, const engine::Sprite* sprite) {
    if (image) image->sprite = sprite;
}

void SetColor(Ref<engine::ui::Image> image, engine::Color color) {
    if (image) image->color = color;
}

void SetAlpha(Ref<engine::ui::Image> image, float alpha) {
    if (image) image->SetAlpha(alpha);
}

void SetAlpha(Ref<engine::ui::CanvasGroup> group, float alpha) {
    if (group) group->alpha = alpha;
}

namespace UIUtil {

// Used as indices into WorldCorners and LocalCorners, so the order has to stay as theirs.
enum Corner { BottomLeft, TopLeft, TopRight, BottomRight };

Vec2 GetWorldDimensions(const Rect& rect) {
    const auto corners = rect->WorldCorners();
    return {corners[TopRight].x - corners[TopLeft].x, corners[TopLeft].y - corners[BottomLeft].y};
}

Pair<Vec3, Vec3> GetAABB(const std::vector<Rect>& rects) {
    // Starts inside out, so that the first rectangle sets both corners. An empty list gives back
    // these infinite values, with low above high.
    Vec3 low(std::numeric_limits<float>::infinity()), high = -low;
    for (const Rect& rect : rects) {
        // The position is taken as the middle: one at x 10 that is 4 wide reaches from 8 to 12.
        const Vec3 half(GetWorldDimensions(rect) / 2.0f, 0), at = rect->object->Position();
        low = glm::min(low, at - half);
        high = glm::max(high, at + half);
    }
    return {low, high};
}

void PositionRectInsideRect(const Rect& constraining, const Rect& rect, Vec2 place) {
    const auto corners = constraining->WorldCorners();
    // In a rectangle of 200 by 100 the place (50, 25) is a quarter of the way along both sides,
    // whatever its size in the world.
    const Vec2 share = place / constraining->Size();
    rect->object->SetPosition(
        {corners[BottomLeft].x + share.x * (corners[BottomRight].x - corners[BottomLeft].x),
         corners[BottomLeft].y + share.y * (corners[TopLeft].y - corners[BottomLeft].y), 0});
}

void RestrictRectTransform(const Rect& rect, const Rect& constraining) {
    const auto own = rect->LocalCorners(), bounds = constraining->LocalCorners();
    const Vec3 half = (own[TopRight] - own[BottomLeft]) / 2.0f, at = rect->object->Position();
    // The lower bound comes first in a space that is too small.
    const auto inside = [&](float value, int axis) {
        // Keeps half the size off each edge, so that the whole rectangle fits: bounds from -100 to
        // 100 and a half of 30 leave -70 to 70 for the middle.
        const float low = bounds[BottomLeft][axis] + half[axis], high = bounds[TopRight][axis] - half[axis];
        return value < low ? low : std::min(value, high);
    };
    rect->object->SetPosition({inside(at.x, 0), inside(at.y, 1), 0});
}

void AnchorRectInsideScreen(const Rect& rect, Ref<engine::Camera> camera) {
    engine::ui::RectTransform* parent = engine::ui::RectTransform::Of(*rect->object->Parent());
    const Vec2 seen = Vec2(camera->ViewportToWorld({1, 1, 0}) - camera->ViewportToWorld({0, 0, 0}));
    // A view of 10 by 5 in a parent of 20 by 10 puts the upper anchor at (0.5, 0.5). The parent
    // has to exist and to have a size.
    rect->SetAnchor({{0, 0}, seen / GetWorldDimensions(parent)});
    rect->SetAnchoredPosition(parent->AnchoredPosition());
    rect->SetOffsets({0, 0}, {0, 0});
}

} // namespace UIUtil
} // namespace game::ZVUtil
