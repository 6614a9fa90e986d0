/*
 * Turns prices, shares, times and lists into display text, and escapes text for use in a script.
 */
#include "core/texts/zv_format.h"

#include <fmt/core.h>

namespace game::ZVFormat {

// The millions are never split, however many there are.
std::string FormatPrice(int64_t price, bool isRest) {
    // Later groups always have three digits, so 1005000 gives "1 005 000"; only the first depends
    // on `isRest`, and 45678 as a rest gives "045 678".
    const int digits = isRest ? 3 : 1; // of the first group, at least
    const int64_t thousands = price / 1000, millions = thousands / 1000;
    if (millions > 0)
        return fmt::format("{:0{}} {:03} {:03}", millions, digits, thousands % 1000, price % 1000);
    if (thousands > 0) return fmt::format("{:0{}} {:03}", thousands, digits, price % 1000);
    return fmt::format("{:0{}}", price, digits);
}

// The cast cuts off the fraction instead of rounding: 0.999 gives "99".
std::string FormatPercent(float share) { return std::to_string(int64_t(share * 100)); }

std::string FormatTime(int time) { return (time <= 9 ? "0" : "") + std::to_string(time); }

std::string FormatTimeSpan(TimeSpan span) {
    std::string text;
    if (span.Days() >= 1) text += FormatTime(int(span.Days())) + ":";
    if (span.WholeSeconds() >= 3600) text += FormatTime(span.Hours()) + ":";
    return text + FormatTime(span.Minutes()) + ":" + FormatTime(span.Seconds());
}

std::string Implode(const std::vector<std::string>& texts, std::string_view glue) {
    std::string whole;
    for (const std::string& text : texts) {
        // Tests what is built so far, not the current text: "", "a", "", "b" with a comma give
        // "a,,b".
        if (!whole.empty()) whole += glue;
        whole += text;
    }
    return whole;
}

std::string JavaScriptStringEncode(std::string_view value, bool addDoubleQuotes) {
    std::string encoded;
    for (char c : value) {
        switch (c) {
        case '\b': encoded += "\\b"; break;
        case '\t': encoded += "\\t"; break;
        case '\n': encoded += "\\n"; break;
        case '\f': encoded += "\\f"; break;
        case '\r': encoded += "\\r"; break;
        case '"': encoded += "\\\""; break;
        case '\\': encoded += "\\\\"; break;
        default:
            if ((c >= 0 && c < ' ') || c == '\'' || c == '<' || c == '>')
                encoded += fmt::format("\\u{:04x}", int(c));
            else
                encoded += c;
        }
    }
    return addDoubleQuotes ? '"' + encoded + '"' : encoded;
}

} // namespace game::ZVFormat
