#pragma once

#include <string>

#include "engine/draw/sprite.h"

// Pictures as they lie on the disk: SVG, which is drawn at any size, and PNG, rendered when the game was
// built.
namespace engine {

// What the <svg> element says of a picture: its size, pivot, border and pixels per unit, and how many times
// its own size it is drawn at most. False if there is no such element or it has no size.
bool ReadSvgHead(const std::string& svg, Sprite& sprite, float& growth);

// The picture, stretched to so many pixels. Empty if the file is damaged.
Pixels DrawSvg(const std::string& svg, int width, int height);

// Empty if there is no such file or it is damaged.
Pixels ReadPng(const std::string& path);

// Stretched to so many pixels, each the mean of those that it covers.
Pixels Resized(const Pixels& from, int width, int height);

// The outer borders of what is not transparent, in pixels, the largest first.
std::vector<Polygon> TraceOutline(const Pixels& picture);

} // namespace engine
