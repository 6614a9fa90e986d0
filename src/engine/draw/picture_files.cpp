#include "engine/draw/picture_files.h"

#include "engine/log.h"

#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <librsvg/rsvg.h>
#include <memory>
#include <pugixml.hpp>

namespace engine {
namespace {

std::vector<float> Numbers(const char* text) {
    std::vector<float> found;
    char* end;
    for (float v = std::strtof(text, &end); end != text; v = std::strtof(text, &end)) {
        found.push_back(v);
        text = end;
        while (*text == ',' || *text == ' ') text++;
    }
    return found;
}

using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;
using Context = std::unique_ptr<cairo_t, decltype(&cairo_destroy)>;

Surface NewSurface(int width, int height) {
    return {cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy};
}

Pixels PixelsOf(const Surface& surface) {
    cairo_surface_flush(surface.get());
    const uint8_t* data = cairo_image_surface_get_data(surface.get());
    if (!data) return {};
    Pixels pixels(cairo_image_surface_get_width(surface.get()),
                  cairo_image_surface_get_height(surface.get()));
    int stride = cairo_image_surface_get_stride(surface.get());
    for (int y = 0; y < pixels.height; y++) {
        const uint8_t* row = data + static_cast<size_t>(pixels.height - 1 - y) * stride;
        Color32* to = &pixels.At(0, y);
        for (int x = 0; x < pixels.width; x++) {
            uint32_t argb;
            std::memcpy(&argb, row + x * 4, 4);
            to[x] = {uint8_t(argb >> 16), uint8_t(argb >> 8), uint8_t(argb), uint8_t(argb >> 24)};
        }
    }
    return pixels;
}

} // namespace

bool ReadSvgHead(const std::string& svg, Sprite& sprite) {
    // Only the element itself: what is in it can be long.
    size_t start = svg.find("<svg"), end = svg.find('>', start);
    if (start == std::string::npos || end == std::string::npos) return false;
    std::string head = svg.substr(start, end - start);
    if (head.back() == '/') head.pop_back();
    pugi::xml_document document;
    if (!document.load_string((head + "/>").c_str())) return false;
    pugi::xml_node node = document.first_child();

    auto numbers = [&](const char* name) { return Numbers(node.attribute(name).value()); };
    std::vector<float> width = numbers("width"), height = numbers("height"), box = numbers("viewBox");
    if (!width.empty() && !height.empty())
        sprite.size = {width[0], height[0]};
    else if (box.size() == 4)
        sprite.size = {box[2], box[3]};
    if (!(sprite.size.x > 0 && sprite.size.y > 0)) return false;

    if (auto p = numbers("data-pivot"); p.size() == 2) sprite.pivot = {p[0], p[1]};
    if (auto b = numbers("data-border"); b.size() == 4) sprite.border = {b[0], b[1], b[2], b[3]};
    if (auto u = numbers("data-pixels-per-unit"); u.size() == 1 && u[0] > 0) sprite.pixelsPerUnit = u[0];
    return true;
}

Pixels DrawSvg(const std::string& svg, int width, int height) {
    GError* error = nullptr;
    std::unique_ptr<RsvgHandle, decltype(&g_object_unref)> handle(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error),
        g_object_unref);
    if (!handle) {
        g_clear_error(&error);
        return {};
    }
    Surface surface = NewSurface(width, height);
    Context context(cairo_create(surface.get()), cairo_destroy);

    // The whole picture fills the pixels, also where the size was rounded.
    double w = width, h = height;
    gdouble ownWidth, ownHeight;
    if (rsvg_handle_get_intrinsic_size_in_pixels(handle.get(), &ownWidth, &ownHeight) && ownWidth > 0 &&
        ownHeight > 0) {
        cairo_scale(context.get(), width / ownWidth, height / ownHeight);
        w = ownWidth;
        h = ownHeight;
    }
    RsvgRectangle all{0, 0, w, h};
    if (!rsvg_handle_render_document(handle.get(), context.get(), &all, &error)) {
        g_clear_error(&error);
        return {};
    }
    return PixelsOf(surface);
}

Pixels DrawPng(const std::string& path, int width, int height) {
    Surface file(cairo_image_surface_create_from_png(path.c_str()), cairo_surface_destroy);
    if (cairo_surface_status(file.get()) != CAIRO_STATUS_SUCCESS) return {};
    double ownWidth = cairo_image_surface_get_width(file.get());
    double ownHeight = cairo_image_surface_get_height(file.get());
    bool isPlain = cairo_image_surface_get_format(file.get()) == CAIRO_FORMAT_ARGB32;
    if (isPlain && ownWidth == width && ownHeight == height) return PixelsOf(file);

    Surface surface = NewSurface(width, height);
    Context context(cairo_create(surface.get()), cairo_destroy);
    cairo_scale(context.get(), width / ownWidth, height / ownHeight);
    cairo_set_source_surface(context.get(), file.get(), 0, 0);
    cairo_pattern_set_extend(cairo_get_source(context.get()), CAIRO_EXTEND_PAD); // no soft edge
    cairo_paint(context.get());
    return PixelsOf(surface);
}

// ---- outlines

namespace {

float Area(const Polygon& p) {
    float twice = 0;
    for (size_t i = 0; i < p.size(); i++) {
        Vec2 a = p[i], b = p[(i + 1) % p.size()];
        twice += a.x * b.y - b.x * a.y;
    }
    return twice / 2;
}

float DistanceToLine(Vec2 p, Vec2 a, Vec2 b) {
    Vec2 way = b - a;
    float length = std::hypot(way.x, way.y);
    if (length == 0) return std::hypot(p.x - a.x, p.y - a.y);
    return std::abs(way.x * (p.y - a.y) - way.y * (p.x - a.x)) / length;
}

// Leaves out all points between two kept ones that lie near the line between them.
void Simplify(const Polygon& points, size_t first, size_t last, float tolerance, Polygon& kept) {
    size_t farthest = first;
    float distance = tolerance;
    for (size_t i = first + 1; i < last; i++) {
        float d = DistanceToLine(points[i], points[first], points[last % points.size()]);
        if (d > distance) distance = d, farthest = i;
    }
    if (farthest != first) {
        Simplify(points, first, farthest, tolerance, kept);
        Simplify(points, farthest, last, tolerance, kept);
    } else {
        kept.push_back(points[first]);
    }
}

} // namespace

std::vector<Polygon> TraceOutline(const Pixels& picture) {
    auto isSolid = [&](int x, int y) {
        return x >= 0 && y >= 0 && x < picture.width && y < picture.height && picture.At(x, y).a > 40;
    };
    // Walks along the sides of pixels with the solid ones on the left, from each left side that no walk has
    // passed: outer borders turn counter-clockwise, holes the other way.
    static constexpr int Steps[4][2] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}};
    std::vector<bool> passed(picture.data.size()); // left sides, walked downwards
    std::vector<Polygon> found;
    for (int startY = 0; startY < picture.height; startY++) {
        for (int startX = 0; startX < picture.width; startX++) {
            if (!isSolid(startX, startY) || isSolid(startX - 1, startY)) continue;
            if (passed[static_cast<size_t>(startY) * picture.width + startX]) continue;
            Polygon border;
            int x = startX, y = startY + 1, way = 3; // the corner above the side, going down
            do {
                if (way == 3) passed[static_cast<size_t>(y - 1) * picture.width + x] = true;
                x += Steps[way][0];
                y += Steps[way][1];
                // The two pixels ahead, left and right of the way.
                int aheadX = x - (way == 2 || way == 1 ? 1 : 0), aheadY = y - (way == 3 || way == 2 ? 1 : 0);
                int rightX = x - (way == 2 || way == 3 ? 1 : 0), rightY = y - (way == 3 || way == 0 ? 1 : 0);
                int before = way;
                if (!isSolid(aheadX, aheadY))
                    way = (way + 1) % 4;
                else if (isSolid(rightX, rightY))
                    way = (way + 3) % 4;
                if (way != before) border.push_back({float(x), float(y)});
            } while (x != startX || y != startY + 1 || way != 3);
            if (Area(border) < 12) continue;
            Polygon simple;
            size_t half = border.size() / 2;
            Simplify(border, 0, half, 0.9f, simple);
            Simplify(border, half, border.size(), 0.9f, simple);
            found.push_back(std::move(simple));
        }
    }
    std::sort(found.begin(), found.end(),
              [](const Polygon& a, const Polygon& b) { return Area(a) > Area(b); });
    return found;
}

} // namespace engine
