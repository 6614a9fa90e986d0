#pragma once

#include <array>
#include <string>
#include <vector>

#include "core/basics/pair.h"
#include "engine/draw/camera.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

// Small helps for what a canvas shows. A missing target is passed by.
namespace game::ZVUtil {

void ChangeText(engine::Ref<engine::ui::Text> label, const std::string& text);
void ChangeText(engine::Ref<engine::ui::Text> label, int64_t number);
void SetFill(engine::Ref<engine::ui::Image> image, float amount);
void SetSprite(engine::Ref<engine::ui::Image> image, const engine::Sprite* sprite);
void SetColor(engine::Ref<engine::ui::Image> image, engine::Color color);
void SetAlpha(engine::Ref<engine::ui::Image> image, float alpha);
void SetAlpha(engine::Ref<engine::ui::CanvasGroup> group, float alpha);

// Rectangles in the world.
namespace UIUtil {

using Rect = engine::Ref<engine::ui::RectTransform>;

engine::Vec2 GetWorldDimensions(const Rect& rect);
// The lower and the upper corner around all of them.
Pair<engine::Vec3, engine::Vec3> GetAABB(const std::vector<Rect>& rects);
// To a place in the constraining rectangle, in its own units from its lower left corner.
void PositionRectInsideRect(const Rect& constraining, const Rect& rect, engine::Vec2 place);
void RestrictRectTransform(const Rect& rect, const Rect& constraining); // moves it inside
// Ties it to the part of its parent that the camera sees.
void AnchorRectInsideScreen(const Rect& rect, engine::Ref<engine::Camera> camera);

} // namespace UIUtil
} // namespace game::ZVUtil
