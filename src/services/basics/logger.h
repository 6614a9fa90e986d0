#pragma once

#include "core/basics/singletons.h"

namespace game {

// What ads and services note as they go. It can be switched off from outside.
class Logger : public Singleton<Logger> {
public:
    bool enableLog = true;

    template <class... Args>
    static void Info(fmt::format_string<Args...> text, Args&&... args) {
        if (Instance().enableLog) engine::LogInfo(text, std::forward<Args>(args)...);
    }

    template <class... Args>
    static void Error(fmt::format_string<Args...> text, Args&&... args) {
        if (Instance().enableLog) engine::LogError(text, std::forward<Args>(args)...);
    }
};

} // namespace game
