#pragma once

#include "model.h"

// What stands and hangs at the walls of the workshop, each at its angle.
namespace cars {

// A window is as wide and high on every wall.
constexpr float paneSide = 1.30f, paneLow = 1.68f, paneHigh = 3.75f, paneBar = .43f, paneCross = 2.98f;

void AddWindow(Piece& side, float degrees);
void AddView(Piece& outside, float degrees); // what one sees through it

void AddDoor(Piece& side, float degrees);
void AddBench(Piece& side, float degrees);
void AddTrolley(Piece& side, float degrees);
void AddTyres(Piece& side, float degrees, int count);
void AddCat(Piece& side, float degrees); // she owns the tyres: three of them

// These hang at a height.
void AddShelf(Piece& side, float degrees, float height);
void AddSpanners(Piece& side, float degrees, float height); // the largest first
void AddLamp(Piece& side, float degrees, float height, int colour);

} // namespace cars
