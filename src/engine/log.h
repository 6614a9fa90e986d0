#pragma once

#include <fmt/core.h>
#include <functional>
#include <string>
#include <string_view>

namespace engine {

enum class LogLevel { Info, Warning, Error };

void Log(LogLevel level, std::string_view text);
void LogOnce(LogLevel level, const std::string& text); // each text the first time only

template <class... Args>
void LogInfo(fmt::format_string<Args...> text, Args&&... args) {
    Log(LogLevel::Info, fmt::format(text, std::forward<Args>(args)...));
}

template <class... Args>
void LogWarning(fmt::format_string<Args...> text, Args&&... args) {
    Log(LogLevel::Warning, fmt::format(text, std::forward<Args>(args)...));
}

template <class... Args>
void LogError(fmt::format_string<Args...> text, Args&&... args) {
    Log(LogLevel::Error, fmt::format(text, std::forward<Args>(args)...));
}

// For what would repeat every frame.
template <class... Args>
void LogErrorOnce(fmt::format_string<Args...> text, Args&&... args) {
    LogOnce(LogLevel::Error, fmt::format(text, std::forward<Args>(args)...));
}

// Hears every line while it lives, in place of the terminal. Tests read with it what was complained about.
class LogCapture {
public:
    LogCapture();
    ~LogCapture();
    LogCapture(const LogCapture&) = delete;

    bool Has(std::string_view part) const { return text.find(part) != std::string::npos; }

    std::string text;
    int errors = 0;

private:
    LogCapture* outer;
    friend void Log(LogLevel, std::string_view);
};

} // namespace engine
