#pragma once

#include <string>
#include <vector>

#include "classic/levels/utils.h"
#include "engine/scene_object.h"

// What the classic board brought along beside its tables' cipher (data_encryption.h).
namespace pellimo {

namespace TransformExtension {

void SetPositionX(engine::Ref<engine::SceneObject> object, float x); // in the world

} // namespace TransformExtension

namespace ConvertFormat {

inline std::string ConvertNumberToCurrency(double number) {
    return game::Utils::GetCurrencyNumberString(number);
}

std::string ConvertTimToMS(int seconds);   // "61:05"
std::string ConvertTimeToHMS(int seconds); // "01:01:05"

int64_t ConvertToTimestamp(game::DateTime utc);         // seconds since 1970
game::DateTime UnixTimeStampToDateTime(double seconds); // local
// From now to the end, if both are times; else nothing.
game::TimeSpan GetRemainTime(std::string_view start, std::string_view end);

constexpr engine::Color ConvertColor(int r, int g, int b, int a = 255) {
    return {float(r) / 255, float(g) / 255, float(b) / 255, float(a) / 255};
}

} // namespace ConvertFormat

namespace Util {

// Neither max nor the number before it, unless min is that number.
int RandomRange(int min, int max);
float RandomRange(float min, float max); // both included

std::string GetFilePath();
std::string GetFileStreamingAssetsPath();

// The upper left part that fits, and new cells around it.
template <class T>
std::vector<std::vector<T>> ResizeArray(std::vector<std::vector<T>> grid, size_t rows, size_t columns) {
    grid.resize(rows);
    for (auto& row : grid) row.resize(columns);
    return grid;
}

} // namespace Util
} // namespace pellimo
