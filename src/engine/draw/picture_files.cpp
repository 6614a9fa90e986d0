/*
 * Turns SVG text and PNG files into pixels in main memory, and pixels into outlines. SVG goes
 * through librsvg and cairo, PNG through libpng, and both end in the same form: the lowest row
 * first, with colours already multiplied by their alpha. That shared form lets Resized average the
 * pixels of either kind and TraceOutline work with y pointing up. Failure is reported by an empty
 * result or false, and the caller chooses what to show instead. The functions keep no state
 * between calls, and pictures.cpp runs the reading ones in other threads too.
 */
#include "engine/draw/picture_files.h"

#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <librsvg/rsvg.h>
#include <memory>
#include <png.h>
#include <pugixml.hpp>

#include "engine/log.h"

namespace engine {
namespace {

std::vector<float> Numbers(const char* text) {
    std::vector<float> found;
    char* end;
    // strtof leaves `end` at `text` when it finds no number, which ends the loop at the end of the
    // text or at the first thing that isn't a number: "24, 8" gives two values, "64px" gives 64
    // alone, and an empty text none.
    for (float v = std::strtof(text, &end); end != text; v = std::strtof(text, &end)) {
        found.push_back(v);
        text = end;
        while (*text == ',' || *text == ' ') text++;
    }
    return found;
}

// The lowest row first.
Pixels PixelsOf(cairo_surface_t* surface, int width, int height) {
    // Cairo may still hold back drawing, so it has to finish before the memory is read directly.
    cairo_surface_flush(surface);
    const uint8_t* data = cairo_image_surface_get_data(surface);
    const int stride = cairo_image_surface_get_stride(surface);
    if (!data) return {};
    Pixels pixels(width, height);
    for (int y = 0; y < height; y++) {
        // Cairo's first row is the top one, so y = 0 takes the last. The cast comes before the
        // product so that the offset is computed in size_t.
        const uint8_t* row = data + size_t(height - 1 - y) * stride;
        for (int x = 0; x < width; x++) {
            uint32_t argb;
            std::memcpy(&argb, row + x * 4, 4);
            // Cairo keeps a pixel as one 32-bit number in the machine's own byte order with alpha
            // on top, so shifts find the channels where reading single bytes would depend on the
            // machine.
            pixels.At(x, y) = {uint8_t(argb >> 16), uint8_t(argb >> 8), uint8_t(argb), uint8_t(argb >> 24)};
        }
    }
    return pixels;
}

} // namespace

bool ReadSvgHead(const std::string& svg, Sprite& sprite, float& growth) {
    // Only the element itself: what is in it can be long.
    const size_t start = svg.find("<svg"), end = svg.find('>', start);
    if (start == std::string::npos || end == std::string::npos) return false;
    std::string head = svg.substr(start, end - start);
    // The cut head is closed again below as an element without content; a slash that was already
    // there would be doubled.
    if (head.back() == '/') head.pop_back();
    pugi::xml_document document;
    if (!document.load_string((head + "/>").c_str())) return false;
    pugi::xml_node node = document.first_child();

    const auto numbers = [&](const char* name) { return Numbers(node.attribute(name).value()); };
    std::vector<float> width = numbers("width"), height = numbers("height"), box = numbers("viewBox");
    // Width and height win over the box, and both are needed: with only one of them, viewBox="0 0
    // 64 32" gives 64 x 32.
    if (!width.empty() && !height.empty())
        sprite.size = {width[0], height[0]};
    else if (box.size() == 4)
        sprite.size = {box[2], box[3]};
    // Asked this way round, a size that is not a number fails too.
    if (!(sprite.size.x > 0 && sprite.size.y > 0)) return false;

    // From here on, an attribute that is missing or has the wrong count of numbers leaves what the
    // caller had put in.
    if (auto p = numbers("data-pivot"); p.size() == 2) sprite.pivot = {p[0], p[1]};
    if (auto b = numbers("data-border"); b.size() == 4) sprite.border = {b[0], b[1], b[2], b[3]};
    if (auto u = numbers("data-pixels-per-unit"); u.size() == 1 && u[0] > 0) sprite.pixelsPerUnit = u[0];
    if (auto g = numbers("data-growth"); g.size() == 1 && g[0] > 0) growth = g[0];
    return true;
}

Pixels DrawSvg(const std::string& svg, int width, int height) {
    GError* error = nullptr;
    const std::unique_ptr<RsvgHandle, decltype(&g_object_unref)> handle(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error),
        g_object_unref);
    if (!handle) {
        g_clear_error(&error);
        return {};
    }
    const std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> surface(
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy);
    const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> context(cairo_create(surface.get()),
                                                                     cairo_destroy);

    // The whole picture fills the pixels, also where the size was rounded.
    double w = width, h = height;
    gdouble ownWidth, ownHeight;
    if (rsvg_handle_get_intrinsic_size_in_pixels(handle.get(), &ownWidth, &ownHeight) && ownWidth > 0 &&
        ownHeight > 0) {
        cairo_scale(context.get(), width / ownWidth, height / ownHeight);
        w = ownWidth;
        h = ownHeight;
    }
    // In units from before the scaling, since the context already stretches them to width x
    // height. Without a size of its own, the picture gets the pixels themselves as its viewport.
    const RsvgRectangle all{0, 0, w, h};
    if (!rsvg_handle_render_document(handle.get(), context.get(), &all, &error)) {
        g_clear_error(&error);
        return {};
    }
    return PixelsOf(surface.get(), width, height);
}

Pixels ReadPng(const std::string& path) {
    png_image file{.version = PNG_IMAGE_VERSION};
    if (!png_image_begin_read_from_file(&file, path.c_str())) return {};
    constexpr png_uint_32 most = 4096; // what every graphics processor can show
    // So far only the header was read, so a picture that is too large is turned away before memory
    // is taken for it. Leaving early means freeing the reader's state here; png_image_finish_read
    // does that itself.
    if (file.width > most || file.height > most) {
        png_image_free(&file);
        return {};
    }
    // Set after the header was read, which fills in the file's own format: this asks libpng to
    // convert to four channels of 8 bits.
    file.format = PNG_FORMAT_RGBA;
    Pixels pixels(int(file.width), int(file.height));
    // A negative stride makes libpng put the top row last in the buffer, to match what PixelsOf
    // gives.
    if (!png_image_finish_read(&file, nullptr, pixels.data.data(), -pixels.width * 4, nullptr)) return {};
    for (Color32& c : pixels.data) {
        if (c.a == 255) continue;
        // Adding 127 rounds to the nearest: 200 at alpha 128 becomes 25727 / 255 = 100. Opaque
        // pixels would not change, so they are skipped.
        for (uint8_t* channel : {&c.r, &c.g, &c.b}) *channel = uint8_t((*channel * c.a + 127) / 255);
    }
    return pixels;
}

Pixels Resized(const Pixels& from, int width, int height) {
    Pixels to(width, height);
    // The first of the pixels that a new one covers; there are at most 4096 of either.
    const auto first = [](int i, int count, int ownCount) { return i * ownCount / count; };
    for (int y = 0; y < height; y++) {
        const int top = first(y, height, from.height);
        // When shrinking 10 rows to 4, the spans begin at 0, 2, 5 and 7, without gaps or overlap.
        // When enlarging, a span could be empty; at least one row is taken, so pixels repeat and
        // the count is never zero.
        const int end = std::max(top + 1, first(y + 1, height, from.height));
        for (int x = 0; x < width; x++) {
            const int left = first(x, width, from.width);
            const int right = std::max(left + 1, first(x + 1, width, from.width));
            int sum[4]{}, count = (end - top) * (right - left);
            for (int v = top; v < end; v++) {
                for (int u = left; u < right; u++) {
                    const Color32& c = from.At(u, v);
                    sum[0] += c.r;
                    sum[1] += c.g;
                    sum[2] += c.b;
                    sum[3] += c.a;
                }
            }
            const auto mean = [&](int channel) { return uint8_t(sum[channel] / count); };
            to.At(x, y) = {mean(0), mean(1), mean(2), mean(3)};
        }
    }
    return to;
}

// ---- outlines

namespace {

// Positive for counter-clockwise polygons and negative for clockwise ones, which TraceOutline uses
// to tell outer borders from holes.
float Area(const Polygon& p) {
    float twice = 0;
    for (size_t i = 0; i < p.size(); i++) {
        const Vec2 a = p[i], b = p[(i + 1) % p.size()];
        twice += a.x * b.y - b.x * a.y;
    }
    return twice / 2;
}

float DistanceToLine(Vec2 p, Vec2 a, Vec2 b) {
    const Vec2 way = b - a;
    const float length = std::hypot(way.x, way.y);
    // Both ends can be the same point, which gives no line to measure from and would divide by
    // zero.
    if (length == 0) return std::hypot(p.x - a.x, p.y - a.y);
    return std::abs(way.x * (p.y - a.y) - way.y * (p.x - a.x)) / length;
}

// Leaves out all points between two kept ones that lie near the line between them.
void Simplify(const Polygon& points, size_t first, size_t last, float tolerance, Polygon& kept) {
    size_t farthest = first;
    float distance = tolerance;
    for (size_t i = first + 1; i < last; i++) {
        // `last` may be one past the end and then means point 0, which closes the ring.
        const float d = DistanceToLine(points[i], points[first], points[last % points.size()]);
        if (d <= distance) continue;
        distance = d;
        farthest = i;
    }
    if (farthest != first) {
        Simplify(points, first, farthest, tolerance, kept);
        Simplify(points, farthest, last, tolerance, kept);
    } else {
        // Only the first end is kept; the other is the first of the next stretch, so no point
        // appears twice and the order stays.
        kept.push_back(points[first]);
    }
}

// Follows the sides of a picture's pixels, with the solid ones on the left: outer borders turn
// counter-clockwise, holes the other way.
class Borders {
public:
    explicit Borders(const Pixels& picture) : picture(picture), passed(picture.data.size()) {}

    // Whether a border runs down the left side of a pixel that wasn't followed yet.
    bool BeginsAt(int x, int y) const { return IsSolid(x, y) && !IsSolid(x - 1, y) && !passed[Index(x, y)]; }

    Polygon Follow(int startX, int startY) {
        // Right, up, left, down: one step further in the table is a turn to the left, three are a
        // turn to the right.
        static constexpr int Steps[4][2] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}};
        Polygon border;
        int x = startX, y = startY + 1, way = 3; // the corner above the side, going down
        do {
            if (way == 3) passed[Index(x, y - 1)] = true;
            x += Steps[way][0];
            y += Steps[way][1];
            const int before = way, toLeft = (way + 1) % 4, toRight = (way + 3) % 4;
            // The left is tried first, so two solid pixels that touch only at a corner get
            // separate borders.
            if (!IsSolidLeftOf(x, y, way))
                way = toLeft;
            else if (IsSolidLeftOf(x, y, toRight))
                way = toRight;
            // Only corners are kept, so a single pixel gives four points however the walk began.
            if (way != before) border.push_back({float(x), float(y)});
        } while (x != startX || y != startY + 1 || way != 3);
        return border;
    }

private:
    size_t Index(int x, int y) const { return size_t(y) * picture.width + x; }

    bool IsSolid(int x, int y) const {
        // Whatever lies outside the picture counts as empty, so borders close along its edges.
        return x >= 0 && y >= 0 && x < picture.width && y < picture.height && picture.At(x, y).a > 127;
    }

    // Whether the pixel left of a way that leaves the corner (x, y) is solid. What lies on the right of a way
    // is left of the way to the right.
    bool IsSolidLeftOf(int x, int y, int way) const {
        static constexpr int Pixel[4][2] = {{0, 0}, {-1, 0}, {-1, -1}, {0, -1}};
        return IsSolid(x + Pixel[way][0], y + Pixel[way][1]);
    }

    const Pixels& picture;
    std::vector<bool> passed; // left sides, downwards
};

} // namespace

std::vector<Polygon> TraceOutline(const Pixels& picture) {
    constexpr float leastArea = 12, tolerance = 0.9f; // in pixels
    Borders borders(picture);
    std::vector<Polygon> found;
    for (int y = 0; y < picture.height; y++)
        for (int x = 0; x < picture.width; x++) {
            if (!borders.BeginsAt(x, y)) continue;
            const Polygon border = borders.Follow(x, y);
            if (Area(border) < leastArea) continue; // a speck, or a hole: its area is negative
            Polygon& simple = found.emplace_back();
            // Simplify needs two fixed ends, which a ring lacks. It is cut at point 0 and the
            // middle one, and both of these stay.
            const size_t half = border.size() / 2;
            Simplify(border, 0, half, tolerance, simple);
            Simplify(border, half, border.size(), tolerance, simple);
        }
    std::ranges::sort(found, [](const Polygon& a, const Polygon& b) { return Area(a) > Area(b); });
    return found;
}

} // namespace engine
