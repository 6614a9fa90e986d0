/*
 * Builds the visible frame around the board's cells and the hints drawn over them.
 * DrawBoardOutline looks at the four cells around a corner, turns them into a piece type, adjusts
 * that for milk gates and digging levels, and places the piece by the table Places. The frame
 * hangs on one group, which a redraw destroys and the fades recolour. Edges of moving and turning
 * regions hang on the cells instead and are listed in their region, while tutorial lines and the
 * cursor are kept here until removed. The board needs its cells, record and level before the frame
 * is drawn.
 */
#include "classic/board/board_outline.h"

#include <cmath>

#include "classic/board/board_manager.h"
#include "classic/content/look.h"
#include "classic/levels/content_assistant.h"
#include "classic/levels/map_data.h"
#include "classic/levels/pool_names.h"
#include "core/basics/frame_time.h"
#include "core/basics/zv_math.h"
#include "engine/motion/tween.h"

namespace classic {

using engine::Ref;
using engine::SceneObject;
using engine::Seconds;
using engine::Vec3;
using game::NewItem;
using enum BoardOutlineType;

namespace {

constexpr float Half = BoardManager::slotoffset / 2;

// Where each piece lies: from the middle of the cell that is (x, y) away from the corner's own.
struct Place {
    const char* name;
    int x, y;
    Vec3 offset;
};
constexpr float Rect = 15, Round = 20;
// Indexed by BoardOutlineType, so the rows must keep the order of the enum. Straight pieces lie on
// the corner itself: HB is the middle of cell (x, y) plus (-34, -34). A Round piece lies in the
// one cell that is there, its plain twin in the one that is missing, which works because
// LocalPositionOf needs no cell.
const Place Places[] = {
    {"LT", 0, -1, {-Rect, Rect, 0}},
    {"RoundLT", 0, -1, {-Round, Round, 0}},
    {"RT", -1, -1, {Rect, Rect, 0}},
    {"RoundRT", -1, -1, {Round, Round, 0}},
    {"LB", 0, 0, {-Rect, -Rect, 0}},
    {"RoundLB", 0, 0, {-Round, -Round, 0}},
    {"RB", -1, 0, {Rect, -Rect, 0}},
    {"RoundRB", -1, 0, {Round, -Round, 0}},
    {"HT", 0, -1, {-Half, Half, 0}},
    {"HB", 0, 0, {-Half, -Half, 0}},
    {"VL", 0, 0, {-Half, -Half, 0}},
    {"VR", -1, 0, {Half, -Half, 0}},
    {"LT_RB", -1, 0, {Rect, -Rect, 0}},
    {"RT_LB", 0, 0, {-Rect, -Rect, 0}},
    {"LT_Edge", 0, 0, {}},
    {"RT_Edge", 0, 0, {}},
    {"LB_Edge", 0, 0, {}},
    {"RB_Edge", 0, 0, {}},
};

} // namespace

// Not for Null: its -1 would become a huge index into Places. DrawBoardOutline skips such corners
// before it asks.
std::string OutlineTemplate(BoardOutlineType type) {
    return "Outline_" + std::string(Places[size_t(type)].name);
}

// ---- the frame

BoardOutlineType BoardOutline::GetOutlineType(int x, int y) const {
    // By the cells around the corner: 1 upper left, 2 upper right, 4 lower left, 8 lower right.
    static constexpr BoardOutlineType types[16] = {Null,    RoundRB, RoundLB, HB, RoundRT, VR, LT_RB, LT,
                                                   RoundLT, RT_LB,   VL,      RT, HT,      LB, RB,    Null};
    const auto board = BoardManager::main();
    // Corners run from 0 to MaxWidth and MaxHeight, so a cell asked for here can lie off the board
    // and then counts as missing.
    const auto has = [&](int cellX, int cellY) { return bool(board->GetSlot(cellX, cellY)); };
    // Each cell that is there adds its number. Only the upper right one gives 2, RoundLB, an outer
    // corner. All but the lower right one give 1 + 2 + 4 = 7, LT, an inner corner. With 0 or 15
    // there is no border and no piece.
    return types[has(x - 1, y) + 2 * has(x, y) + 4 * has(x - 1, y - 1) + 8 * has(x, y - 1)];
}

// The round corners beside a gate become straight, so that milk can pass.
void BoardOutline::OpenAtGate(Grid<BoardOutlineType>& corners, int gateX, int gateY) const {
    if (!BoardManager::IsInside(gateX, gateY)) return;
    // Only the expected round corner is replaced. Where a neighbouring cell has already made it
    // straight, it stays.
    const auto change = [&](int x, int y, BoardOutlineType from, BoardOutlineType to) {
        if (corners(x, y) == from) corners(x, y) = to;
    };
    switch (BoardManager::main()->GetGateDirection(gateX, gateY)) {
    case Side::Top:
        // For a gate at the top of cell (3, 8) these are the corners (4, 9) and (3, 9): both sides
        // run straight on upwards.
        change(gateX + 1, gateY + 1, RoundRT, VR);
        change(gateX, gateY + 1, RoundLT, VL);
        break;
    case Side::Bottom:
        change(gateX + 1, 0, RoundRB, VR);
        change(gateX, 0, RoundLB, VL);
        break;
    case Side::Left:
        change(0, gateY + 1, RoundLT, HT);
        change(0, gateY, RoundLB, HB);
        break;
    default:
        change(gateX + 1, gateY + 1, RoundRT, HT);
        change(gateX + 1, gateY, RoundRB, HB);
        break;
    }
}

namespace {

// The ground of a digging level goes on beyond its corners.
BoardOutlineType CornerOfGround(BoardOutlineType corner) {
    switch (corner) {
    case RoundLT: return LT_Edge;
    case RoundRT: return RT_Edge;
    case RoundLB: return LB_Edge;
    case RoundRB: return RB_Edge;
    default: return corner;
    }
}

} // namespace

void BoardOutline::DrawBoardOutline() {
    const auto board = BoardManager::main();
    engine::Destroy(BoardOutlineGroup);
    SceneObject& group = board->slotGroup->NewChild("outline");
    BoardOutlineGroup = &group;

    Grid<BoardOutlineType> corners(Null, MaxWidth + 1, MaxHeight + 1);
    for (int x = 0; x <= MaxWidth; x++)
        for (int y = 0; y <= MaxHeight; y++) corners(x, y) = GetOutlineType(x, y);
    const MapBoardData& map = *board->boardData;
    if (board->level->target == GoalTarget::CreamTrail) {
        OpenAtGate(corners, map.gateEnterX, map.gateEnterY);
        // The exit of the last map stays closed: with 3 maps, index 2 gives 2 + 1 = 3 and the test
        // fails.
        if (board->CurrentMapIndex + 1 != board->level->SubMapCount())
            OpenAtGate(corners, map.gateExitX, map.gateExitY);
    }
    const bool isDigging = board->level->target == GoalTarget::Digging;
    for (int x = 0; x <= MaxWidth; x++)
        for (int y = 0; y <= MaxHeight; y++) {
            const BoardOutlineType type = corners(x, y);
            if (type == Null) continue;
            const Place& place = Places[size_t(type)];
            NewItem(OutlineTemplate(isDigging ? CornerOfGround(type) : type), group,
                    BoardManager::LocalPositionOf(x + place.x, y + place.y) + place.offset);
        }
    if (isDigging) // the ground goes by under it
        for (auto& sprite : group.AllInChildren<engine::SpriteRenderer>())
            sprite->sortingOrder = HudOrder - 1;
    // Pieces that come in or leave are seen only inside the cells.
    for (const auto& [key, slot] : board->slots) {
        // Digging sets its cells to VisibleInside while they slide over the edge, and these masks
        // decide how much of them shows. They hang on the group, so a redraw makes them anew for
        // the current cells.
        SceneObject& inside = group.NewChild("inside");
        inside.SetLocalPosition(BoardManager::LocalPositionOf(slot->x, slot->y));
        inside.Add<engine::SpriteMask>()->sprite = engine::GetSprite("classic/cell_light");
    }
}

// Overwrites the whole colour with white, so a tint on a frame piece would be lost. Before the
// first drawing it does nothing.
void BoardOutline::ColorAll(float alpha) {
    if (!BoardOutlineGroup) return;
    for (auto& sprite : BoardOutlineGroup->AllInChildren<engine::SpriteRenderer>())
        sprite->color = engine::White.WithAlpha(alpha);
}

void BoardOutline::OffBoardOutline() { ColorAll(0); }

void BoardOutline::FadeBoardOutline(bool isFadeIn) {
    // Two fades running together would both set the alpha, so the earlier one has to end first.
    fading.Stop();
    fading = Run(Fade(isFadeIn));
}

engine::Routine BoardOutline::Fade(bool isFadeIn) {
    return game::During(0.42f, [this, isFadeIn](float share) { ColorAll(isFadeIn ? share : 1 - share); });
}

// ---- what moves

void BoardOutline::DrawEdges(BoardRegion& region, int left, int top, int width, int height) {
    region.ClearEffects();
    const auto board = BoardManager::main();
    // Rows count downwards from the top: top 5 and height 3 cover 5, 4 and 3. A hole in the board
    // counts as outside, so the cells around it get edges towards it too.
    const auto isInside = [&](int x, int y) {
        return x >= left && x < left + width && y <= top && y > top - height && board->GetSlot(x, y);
    };
    for (int x = left; x < left + width; x++)
        for (int y = top; y > top - height; y--) {
            if (!isInside(x, y)) continue;
            for (Side side : Utils::straightSides) {
                if (isInside(x + Utils::SideOffsetX(side), y + Utils::SideOffsetY(side))) continue;
                const auto edge =
                    SpawnStringGamePlaying::GetSpawnObject(SpawnStringGamePlayingType::MovableBoardEffect);
                // When no effect can be had, the remaining edges are left out; those already made
                // stay in the region's list.
                if (!edge) return;
                // It hangs on the cell and not on the frame, so it travels along when the cell
                // moves.
                edge->SetParent(board->GetSlot(x, y)->object, false);
                edge->SetLocalPosition(Half * Utils::WayTo(side));
                edge->SetLocalEuler({0, 0, Utils::AngleOf(side) - 90}); // it is drawn for the left
                region.listEffects.push_back(edge);
            }
        }
}

void BoardOutline::DrawMovingSlotOutlineEffect(MapDataMovingSlot& region) {
    DrawEdges(region, region.Left(), region.Top(), region.width, region.height);
}

void BoardOutline::DrawRotationSlotOutlineEffect(MapDataRotationSlot& region) {
    DrawEdges(region, region.Left(), region.Top(), region.size, region.size);
}

// ---- the first move of a lesson

void BoardOutline::DrawTutorialOutlineEffect() {
    RemoveTutorialOutlineEffect();
    const auto board = BoardManager::main();
    const MapBoardData& map = *board->boardData;
    BoardPosition from(map.tutorial1X, map.tutorial1Y), to(map.tutorial2X, map.tutorial2Y);
    // The cells must be exactly one straight step apart: (2, 3) and (3, 4) add up to 2 and show
    // nothing.
    if (!map.HasTutorialMove() || std::abs(from.x - to.x) + std::abs(from.y - to.y) != 1) return;
    // From here on `from` is the left or the lower cell, which the choice of sides below relies
    // on.
    if (from.x > to.x || from.y > to.y) std::swap(from, to);
    const auto start = board->GetSlot(from.x, from.y), end = board->GetSlot(to.x, to.y);
    if (!start || !end) return;
    enabledTutorialOutlineEffect = true;

    const bool isAcross = from.y == to.y;
    const auto line = [&](Ref<Slot> slot, Side side) {
        const Vec3 out = Utils::WayTo(side);
        if (auto made =
                NewItem("TutorialOutlineEffect", *slot->object, out * Half, out.y != 0 ? 90.0f : 0.0f))
            objTutorialEffects.push_back(made);
    };
    // Six lines enclose both cells as one shape, with none on the side they share. For (2, 4) and
    // (3, 4) the left cell gets bottom, left and top, the right one right, top and bottom.
    for (Side side : {Side::Bottom, Side::Left, isAcross ? Side::Top : Side::Right}) line(start, side);
    for (Side side : {Side::Right, Side::Top, isAcross ? Side::Bottom : Side::Left}) line(end, side);

    if (isAcross)
        ShowGuideCursor(*start, *end);
    else
        ShowGuideCursor(*end, *start); // it goes down
}

void BoardOutline::ShowGuideCursor(const Slot& from, const Slot& to) {
    const Vec3 fingertip(10, 10, 0);
    const Vec3 start = from.object->LocalPosition() + fingertip, end = to.object->LocalPosition() + fingertip;
    objTutorialGuideCursor = NewItem("TutorialGuideCursor", *BoardManager::main()->slotGroup, start);
    if (objTutorialGuideCursor) Run(doTutorialCursorAnimation(start, end));
}

// Shrinks the cursor as if it pressed, drags it over, lets it grow and takes it back. One round
// lasts 0.2 + 0.7 + 1 + 0.2 + 0.74 = 2.84 seconds.
engine::Routine BoardOutline::doTutorialCursorAnimation(Vec3 from, Vec3 to) {
    // The loop keeps its own reference. If the cursor is removed and another one shown, it ends
    // with the old one instead of driving the new one.
    const Ref<SceneObject> cursor = objTutorialGuideCursor;
    while (cursor) {
        co_await Seconds{0.2};
        // The cursor can be removed during a wait, so it is tested again before it is used.
        if (!cursor) co_return;
        engine::Scale(cursor, 1, 0.2f);
        co_await Seconds{0.7};
        if (!cursor) co_return;
        engine::MoveLocal(cursor, to, 1);
        co_await Seconds{1};
        if (!cursor) co_return;
        engine::Scale(cursor, 1.3f, 0.2f);
        co_await Seconds{0.2};
        if (!cursor) co_return;
        engine::MoveLocal(cursor, from, 0.74f);
        co_await Seconds{0.74};
    }
}

void BoardOutline::RemoveTutorialOutlineEffect() {
    enabledTutorialOutlineEffect = false;
    for (auto& line : std::exchange(objTutorialEffects, {})) engine::Destroy(line);
    engine::Destroy(objTutorialGuideCursor);
    objTutorialGuideCursor = nullptr;
}

// ---- a fruit box and what it is dragged over

Ref<SceneObject> BoardOutline::GetNewFruitBoxDragLine(Vec3 from, Vec3 to) {
    const Vec3 way = game::Vector3Ex::Direction(to - from);
    const bool isSlanted = std::abs(std::abs(way.x) - std::abs(way.y)) < 0.1f && way.x != 0;
    // The line stands upright when it is not turned. Up and to the right both parts are positive,
    // which gives -45; down and to the right gives 45.
    const float turned = way.x != 0 && way.y == 0 ? 90.0f
                         : isSlanted              ? (way.x * way.y > 0 ? -45.0f : 45.0f)
                                                  : 0.0f;
    auto line = NewItem("DragLine", *BoardManager::main()->slotGroup, Vec3(0), turned);
    // Set in world space, unlike the local places used for the frame: half a cell along the way
    // from the start.
    if (line) line->SetPosition(from + way * Half);
    return line;
}

} // namespace classic
