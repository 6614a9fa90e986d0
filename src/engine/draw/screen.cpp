/*
 * Sizes the screen to the window, and reads its picture back to save it as a PNG.
 */
#include "engine/draw/screen.h"

#include <SDL2/SDL.h>
#include <algorithm>
#include <cairo.h>
#include <cmath>
#include <cstring>

#include "engine/app.h"
#include "engine/draw/drawing.h"

namespace engine {

Screen& Screen::Get() { return App::Get().Own<Screen>(); }

void Screen::FitInto(Vec2 window) {
    // A window of 3000 by 1000 is too wide and gives 2445 by 1000; one of 900 by 1600 is too tall
    // and gives 900 by 675.
    width = int(std::ceil(std::min(window.x, window.y * 22 / 9)));
    height = int(std::ceil(std::min(window.y, window.x * 3 / 4)));
}

bool OpenWindow(const std::string& title, int width, int height) {
    if (!gpu::OpenWindow(title.c_str(), width, height)) return false;
    Screen::Get().FitInto(WindowSize());
    return true;
}

SDL_Window* Window() { return gpu::Window(); }

Vec2 WindowSize() {
    int width, height;
    SDL_GL_GetDrawableSize(Window(), &width, &height);
    return {width, height};
}

Pixels ScreenPicture() { return ReadPixels(*Drawing::Get().Picture()); }

bool SavePng(const Pixels& picture, const std::string& path) {
    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, picture.width, picture.height);
    uint8_t* data = cairo_image_surface_get_data(surface);
    const int stride = cairo_image_surface_get_stride(surface);
    cairo_surface_flush(surface);
    // If cairo couldn't make the surface, data is null: the loop is skipped, and the write below
    // fails and is logged.
    for (int y = 0; data && y < picture.height; y++) {
        for (int x = 0; x < picture.width; x++) {
            // Pixels begin with the lowest row, a PNG with the highest.
            const Color32 c = picture.At(x, picture.height - 1 - y);
            // Cairo wants a pixel as one 32-bit number in the machine's byte order, alpha on top.
            const uint32_t argb = uint32_t(c.a) << 24 | uint32_t(c.r) << 16 | uint32_t(c.g) << 8 | c.b;
            std::memcpy(data + size_t(y) * stride + x * 4, &argb, 4);
        }
    }
    cairo_surface_mark_dirty(surface);
    const bool isWritten = cairo_surface_write_to_png(surface, path.c_str()) == CAIRO_STATUS_SUCCESS;
    cairo_surface_destroy(surface);
    if (!isWritten) LogError("The picture can't be written: {}", path);
    return isWritten;
}

} // namespace engine
