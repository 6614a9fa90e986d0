#pragma once

#include "model.h"

namespace cars {

Model Dot();      // a small classic
Model Bruno();    // a pick-up
Model Workshop(); // the room around them
Model Tools();    // a drill and a nut

// ---- what both cars have. The round floor that a car stands on takes its shadow
void AddStage(Model& model, float radius);

// All wheels of a car are one mesh, with its outside towards x.
struct WheelShape {
    float radius, width, rim; // of the tyre, and of the rim without its edge
    int rimColour;            // 0: the scene's paint
    bool hasWhiteWall = false;
};
void AddWheel(Model& model, Vec3 center, const WheelShape& shape);

// A stand under a car without wheels.
void AddStand(Model& model, Vec3 top);

// Seats stand on the floor at their middle; `half` is half their width and depth, and the height of the back.
void AddSeat(Model& model, const std::string& name, Vec3 at, Vec3 half, int colour);

void AddSteeringWheel(Piece& dashboard, Vec3 center);

// "engine", and before it "radiator" and beside it "battery", as one piece or as three.
void AddEngine(Model& model, Vec3 at, bool isOnePiece);

} // namespace cars
