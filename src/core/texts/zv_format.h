#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "core/basics/date_time.h"

// Numbers and times as the room and car screens show them.
namespace game::ZVFormat {

// 1234567: "1 234 567". As the rest of a longer number it has leading zeros: "007".
std::string FormatPrice(int64_t price, bool isRest = false);
std::string FormatPercent(float share);    // 0.456: "45"
std::string FormatTime(int time);          // two digits at least
std::string FormatTimeSpan(TimeSpan span); // "00:05", "01:00:00", "01:02:03:04"

// Texts with the glue between them; empty ones at the beginning get none.
std::string Implode(const std::vector<std::string>& texts, std::string_view glue);
// Safe inside a script's quotes.
std::string JavaScriptStringEncode(std::string_view value, bool addDoubleQuotes);

} // namespace game::ZVFormat

namespace ZVMatch3 {
namespace ZVFormat = game::ZVFormat;
}
