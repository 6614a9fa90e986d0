/*
 * Small helpers that mostly pass their work on to the game's date and number utilities or to the
 * engine. They keep no state of their own; the random numbers and folders come from the running
 * app.
 */
#include "classic/levels/pellimo.h"

#include <fmt/core.h>

#include "core/basics/date_time_utility.h"
#include "engine/app.h"

namespace pellimo {

void TransformExtension::SetPositionX(engine::Ref<engine::SceneObject> object, float x) {
    if (!object) return;
    // The position is set as a whole, so y and z are read first and written back.
    const engine::Vec3 position = object->Position();
    object->SetPosition({x, position.y, position.z});
}

std::string ConvertFormat::ConvertTimToMS(int seconds) {
    return game::DateTimeUtility::ToMinuteSecond(seconds);
}

std::string ConvertFormat::ConvertTimeToHMS(int seconds) {
    return game::DateTimeUtility::ToHourMinuteSecond(seconds);
}

int64_t ConvertFormat::ConvertToTimestamp(game::DateTime utc) {
    return int64_t(game::Utils::ConvertToTimestampDouble(utc));
}

game::DateTime ConvertFormat::UnixTimeStampToDateTime(double seconds) {
    // The offset between local time and UTC is the present one, whatever date is converted.
    const auto offset = game::DateTimeUtility::GetNow() - game::DateTimeUtility::GetUtcNow();
    return game::Utils::UnixTimeStampToDateTime(seconds) + offset;
}

game::TimeSpan ConvertFormat::GetRemainTime(std::string_view start, std::string_view end) {
    const game::DateTime from = game::DateTimeUtility::Get(start), to = game::DateTimeUtility::Get(end);
    // Zero ticks stand for text that is no time. The start is only checked and doesn't enter the
    // result, which is negative once the end has passed.
    if (from.ticks == 0 || to.ticks == 0) return {};
    return to - game::DateTimeUtility::GetUtcNow();
}

int Util::RandomRange(int min, int max) { return engine::App::Get().random.Range(min, max - 1); }

float Util::RandomRange(float min, float max) { return engine::App::Get().random.Range(min, max); }

std::string Util::GetFilePath() { return engine::App::Get().settings.dataFolder; }

std::string Util::GetFileStreamingAssetsPath() {
    return engine::App::Get().settings.assetsFolder + "/streaming";
}

} // namespace pellimo
