/*
 * Lists what earns points and looks up the points for each kind by its place in a table.
 */
#pragma once

#include <array>

namespace classic {

// What gives points on the classic board.
enum class ScoreType {
    // Lies outside the table, so GetScoreUnit answers it with 0 before indexing.
    None = -1,
    Match3 = 0,
    ChipCrushByItemBlock,
    MakeItem2x2,
    MakeItem3x3,
    MakeItem4x1,
    MakeItem5x1 = 5,
    CrushItem2x2,
    CrushItem3x3,
    CrushItem4x1,
    CrushItem5x1,
    MixItem2x2to2x2 = 10,
    MixItem2x2to4x1,
    MixItem2x2to3x3,
    MixItem2x2to5x1,
    MixItem4x1to3x3,
    MixItem4x1to4x1 = 15,
    MixItem4x1to5x1,
    MixItem3x3to3x3,
    MixItem3x3to5x1,
    MixItem5x1to5x1,
    RemainMove = 20,
    CollectItem,
    Max
};

namespace ScoreManager {

inline constexpr int baseBlockScore = 20; // for each further piece
// Follows the order of ScoreType: MakeItem5x1 is 5 and reads 200, RemainMove is 20 and reads 3000.
// A new type needs its entry at the same place.
inline constexpr std::array<int, size_t(ScoreType::Max)> scoreArray{60,  60,  120, 200, 120,  200, 120, 200,
                                                                    120, 200, 240, 240, 320,  520, 320, 240,
                                                                    520, 400, 600, 800, 3000, 4000};
constexpr int GetScoreUnit(ScoreType type) { return type == ScoreType::None ? 0 : scoreArray[size_t(type)]; }

} // namespace ScoreManager
} // namespace classic
