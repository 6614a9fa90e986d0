/*
 * Builds a flat mesh in the board's own space and fades it in. Show covers everything but the
 * given cells with darkness and rounds the outer corners of the openings; ShowLight draws a glow
 * along the free sides of the cells instead. Both call Begin first, which places, empties and
 * shows the mask, and then append triangles that all pass through AddFan. Hide fades the mask out
 * and switches the object off when that is done.
 */
#include "match3/view/screen/tutorial_mask.h"

#include <algorithm>
#include <cmath>

#include "engine/lists.h"
#include "match3/board/game/match3_game.h"

namespace ZVMatch3 {

using engine::Vec2;
using engine::Vec3;

namespace {

constexpr float Far = 60; // cells: beyond every edge of the screen
constexpr engine::Color32 Darkness{18, 12, 40, 150};

struct Corner {
    Vec2 place;
    engine::Color32 color = Darkness;
};

// Triangles around the first corner, each from one of the others to the next.
void AddFan(engine::Mesh& mesh, const std::vector<Corner>& corners) {
    // Indices go on from the vertices already there, so shapes can be appended one after another.
    // Four corners starting at vertex 8 give the triangles 8, 9, 10 and 8, 10, 11.
    const auto first = uint32_t(mesh.vertices.size());
    for (const auto& [place, color] : corners) {
        mesh.vertices.emplace_back(place, 0);
        mesh.colors.push_back(color);
    }
    for (uint32_t i = 2; i < corners.size(); i++)
        mesh.triangles[0].insert(mesh.triangles[0].end(), {first, first + i - 1, first + i});
}

void AddArea(engine::Mesh& mesh, Vec2 low, Vec2 high) {
    AddFan(mesh, {{low}, {{low.x, high.y}}, {high}, {{high.x, low.y}}});
}

// On a circle around 0, a quarter of it in so many steps.
Vec2 OnQuarter(int step, int steps) {
    // Step 0 gives (1, 0) and the last step (0, 1).
    const float angle = glm::radians(90.0f * float(step) / float(steps));
    return {std::cos(angle), std::sin(angle)};
}

// Between the corner of a cell and its rounding. `side` is 1 or -1 for right or left, up or down.
void AddRounding(engine::Mesh& mesh, Vec2 corner, Vec2 side) {
    constexpr float radius = 0.1f;
    constexpr int steps = 4;
    std::vector<Corner> fan{{corner}};
    // For side (1, 1) the arc runs from 0.1 below the corner to 0.1 left of it and bulges towards
    // the corner. The fan fills what lies between the arc and the corner.
    for (int i = 0; i <= steps; i++)
        fan.push_back({corner - side * radius * (Vec2(1) - OnQuarter(i, steps))});
    AddFan(mesh, fan);
}

// Light that shines out of one side of a cell, and around the corner at its end if that is free.
void AddLight(engine::Mesh& mesh, Vec2 begin, Vec2 end, Vec2 out, bool goesAroundEnd) {
    constexpr float reach = 0.3f;
    constexpr engine::Color32 light{255, 240, 160, 255}, gone{255, 240, 160, 0};
    constexpr int steps = 6;
    std::vector<Corner> fan{
        {end, light}, {begin, light}, {begin + reach * out, gone}, {end + reach * out, gone}};
    // This is `out` turned a quarter to the left and has to point from begin to end: (1, 0) gives
    // (0, 1).
    const Vec2 along(-out.y, out.x);
    if (goesAroundEnd)
        for (int i = 1; i <= steps; i++) {
            // Step 0 is already in the fan as end + reach * out. The last step reaches end + reach
            // * along, where the light of the cell's next side begins, so the two join without a
            // gap.
            const Vec2 turned = OnQuarter(i, steps);
            fan.push_back({end + reach * (turned.x * out + turned.y * along), gone});
        }
    AddFan(mesh, fan);
}

std::vector<IntVector2> PlacesOf(const TilesSlotsProvider& cells) {
    std::vector<IntVector2> places;
    for (const auto& slot : cells.GetAllSlots())
        if (slot.isOccupied) places.push_back(slot.position);
    return places;
}

bool IsFree(const std::vector<IntVector2>& places, IntVector2 place) {
    return !engine::Contains(places, place);
}

//     the area above all cells
//     row by row: what is left of the cells, between them, and right of them
//     the area below
void AddDarkness(engine::Mesh& mesh, const Match3Game& game, const std::vector<IntVector2>& sorted) {
    const Vec2 half = game.slotPhysicalSize / 2.0f;
    const auto centre = [&](IntVector2 place) { return Vec2(game.LocalPositionOfCenter(place)); };
    // Relies on the order made in Show: the first place is in the lowest row, the last in the
    // highest. The list must not be empty.
    const float bottom = centre(sorted.front()).y - half.y, top = centre(sorted.back()).y + half.y;
    AddArea(mesh, {-Far, -Far}, {Far, bottom});
    AddArea(mesh, {-Far, top}, {Far, Far});
    for (int y = sorted.front().y; y <= sorted.back().y; y++) {
        // Asked of column 0, whether or not it has a cell in the lesson, so that rows without
        // cells have a middle too.
        const float middle = centre({0, y}).y;
        // Everything up to `left` is done. With cells 1 wide centred at 0, 1 and 3, darkness goes
        // from -60 to -0.5, from 1.5 to 2.5 and from 3.5 to 60. A row without cells gets one strip
        // all the way across.
        float left = -Far;
        for (IntVector2 place : sorted) {
            if (place.y != y) continue;
            const float edge = centre(place).x - half.x;
            if (edge > left) AddArea(mesh, {left, middle - half.y}, {edge, middle + half.y});
            left = edge + 2 * half.x;
        }
        AddArea(mesh, {left, middle - half.y}, {Far, middle + half.y});
    }
}

// At the corners around which the darkness runs.
void AddRoundings(engine::Mesh& mesh, const Match3Game& game, const std::vector<IntVector2>& places) {
    const Vec2 half = game.slotPhysicalSize / 2.0f;
    for (IntVector2 place : places)
        for (IntVector2 side : {IntVector2{1, 1}, {1, -1}, {-1, 1}, {-1, -1}}) {
            // Both neighbours at the corner have to be free. Two cells side by side thus get four
            // roundings, not eight, and the edge between them stays straight.
            if (!IsFree(places, place + IntVector2{side.x, 0})) continue;
            if (!IsFree(places, place + IntVector2{0, side.y})) continue;
            const Vec2 outwards(side.x, side.y);
            AddRounding(mesh, Vec2(game.LocalPositionOfCenter(place)) + half * outwards, outwards);
        }
}

} // namespace

void TutorialMask::LieOn(const Match3Game& game) {
    // The vertices are in board space, so when the board moves or changes its scale this is enough
    // and the mesh can stay.
    object->SetPosition(game.LocalToWorldPosition(Vec3(0)));
    object->SetLocalScale({game.BoardContainerScale(), game.BoardContainerScale(), 1});
}

void TutorialMask::Begin(const Match3Game& game) {
    object->SetActive(true);
    LieOn(game);
    mesh->Clear();
    // Starts from transparent on each call, so a mask that is already up vanishes and fades in
    // with its new shape.
    material->SetMainColor(engine::White.WithAlpha(0));
    FadeTo(1);
}

void TutorialMask::Hide() {
    FadeTo(0).OnComplete(this, [](TutorialMask& me) { me.object->SetActive(false); });
}

engine::Tween TutorialMask::FadeTo(float alpha) {
    // An older fade on the same material would go on writing its alpha against the new one.
    engine::KillTweens(material);
    return engine::Fade(material, alpha, 0.25f);
}

void TutorialMask::ShowLight(const Match3Game& game, const TilesSlotsProvider& cells) {
    Begin(game);
    const std::vector<IntVector2> places = PlacesOf(cells);
    const Vec2 half = game.slotPhysicalSize / 2.0f;
    for (IntVector2 place : places)
        for (IntVector2 side : {IntVector2{1, 0}, {0, 1}, {-1, 0}, {0, -1}}) {
            if (!IsFree(places, place + side)) continue;
            // Each side looks after the corner at its end only. The begin of one side is the end
            // of another, so no corner gets its arc twice.
            const IntVector2 next{-side.y, side.x};
            const Vec2 out(side.x, side.y), along(next.x, next.y);
            const Vec2 middle = Vec2(game.LocalPositionOfCenter(place)) + half * out;
            // The arc fills the place diagonally across, so that has to be free. With a neighbour
            // at `next` the edge may run straight on, and there is no corner to go around.
            AddLight(*mesh, middle - half * along, middle + half * along, out,
                     IsFree(places, place + next) && IsFree(places, place + side + next));
        }
}

void TutorialMask::Show(const Match3Game& game, const TilesSlotsProvider& cells) {
    Begin(game);
    std::vector<IntVector2> places = PlacesOf(cells);
    // Begin has emptied the mesh by now, so without cells nothing at all is darkened.
    if (places.empty()) return;
    // Left to right within a row matters as well: with the cell at 3 before the one at 1,
    // AddDarkness would cover the latter.
    std::ranges::sort(places, [](IntVector2 a, IntVector2 b) { return a.y != b.y ? a.y < b.y : a.x < b.x; });
    AddDarkness(*mesh, game, places);
    AddRoundings(*mesh, game, places);
}

} // namespace ZVMatch3
