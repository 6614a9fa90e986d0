#pragma once

#include <string>

#include "engine/draw/render_texture.h"

struct SDL_Window;

namespace engine {

// The screen that the cameras draw on: a window, or just a picture in memory where none was opened.
struct Screen {
    static Screen& Get(); // the one of this run

    int width = 1920, height = 1080;
    float dotsPerInch = 400; // a phone's

    // A window may have any shape, but only on a phone's, from 4:3 to 22:9, is everything in reach. So the
    // screen is the largest such part of the window, in its middle.
    void FitInto(Vec2 window);

    // Of each pixel: 4 give bodies smooth edges, at a price. What lies flat on the screen needs none.
    int samples = 0;

    // Off: frames are laid out, and things know whether they can be seen, but nothing is drawn. What the game
    // draws into a texture by a call is drawn always.
    bool draws = true;

    // Drawn into without a window, with bars or with several samples. What opens over the game shares it.
    RenderTexturePtr picture;
};

// Opens the game's window and takes its size for the screen. False, with the reason logged, without a
// display.
bool OpenWindow(const std::string& title, int width, int height);
SDL_Window* Window(); // none where no window was opened
Vec2 WindowSize();    // in the screen's pixels

// What the player sees now. Draws the cameras of the screen anew; their targets keep what the last frame
// drew.
Pixels ScreenPicture();

bool SavePng(const Pixels& picture, const std::string& path);

} // namespace engine
