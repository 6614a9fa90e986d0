#pragma once

namespace ZVMatch3 {

// Who stands before whom on the board: sorting orders, all in the default sorting layer. The tuning assets
// name them by number (sortingOrder). A view's own children take the next few after its own, so there is room
// between them.
namespace BoardOrder {
enum : int {
    Background = -1000,
    Tile = -900,   // the fill of the cells
    Border = -880, // around them, over the corners of the fill
    Floor = -860,  // what belts stand on
    Belt = -840,
    Buried = -800, // pictures in the ground
    Slate = -700,  // the lawn over those pictures
    Carpet = -600,
    BackLight = -400,
    Ramp = -300,    // exits, jump ramps, generators
    Light = -200,   // of a cell, under what is in it
    Piece = 0,      // whatever falls
    Cover = 100,    // ice, chains, nets
    Obstacle = 200, // boxes, rocks, baskets, hats
    Wall = 300,
    Snow = 400,
    Bubble = 500,
    Monster = 600,
    Pipe = 700,
    Leaving = 1000, // pieces that make way for an explosion
    Panels = 1500,  // beside the board: what flies to them goes over them
    Effect = 2000,  // particles
    Flying = 3000,  // rockets, missiles, bolts, and pieces on their way to a goal
    FlyingEffect = 3500,
    Points = 4000,
    Hand = 5000,   // hammer and saucer
    Lesson = 5500, // darkness around a lesson's cells
    Banners = 6000,
};
} // namespace BoardOrder

} // namespace ZVMatch3
