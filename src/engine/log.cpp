/*
 * Writes lines to a colored stderr logger or, while a LogCapture lives, into the innermost one;
 * captures link through `outer` and must end in reverse order.
 */
#include "engine/log.h"

#include <spdlog/sinks/stdout_color_sinks.h>
#include <spdlog/spdlog.h>
#include <unordered_set>

#include "engine/app.h"

namespace engine {
namespace {

LogCapture* capture = nullptr;

struct LoggedOnce {
    std::unordered_set<std::string> texts;
};

} // namespace

void Log(LogLevel level, std::string_view text) {
    if (capture) {
        capture->text.append(text).append("\n");
        capture->errors += level == LogLevel::Error;
        return;
    }
    static const auto terminal = [] {
        auto logger = spdlog::stderr_color_mt("game");
        logger->set_pattern("%H:%M:%S.%e %^%l%$ %v");
        return logger;
    }();
    // The text goes in as an argument, so braces in it are not taken for a format.
    terminal->log(level == LogLevel::Error     ? spdlog::level::err
                  : level == LogLevel::Warning ? spdlog::level::warn
                                               : spdlog::level::info,
                  "{}", text);
}

void LogOnce(LogLevel level, const std::string& text) {
    // Without an App there is nowhere to remember texts, so repeats are logged too.
    if (!App::Exists() || App::Get().Own<LoggedOnce>().texts.insert(text).second) Log(level, text);
}

LogCapture::LogCapture() : outer(capture) { capture = this; }
LogCapture::~LogCapture() { capture = outer; }

} // namespace engine
