/*
 * Gives each test an empty folder named after it, and an app that reads its assets and keeps its
 * data there.
 */
#pragma once

#include <filesystem>

#include "engine/app.h"
#include "engine/files.h"
#include "gtest/gtest.h"

// An app with an assets folder of its own, to be filled by the test.
class AssetsFolder : public testing::Test {
protected:
    void Write(const std::string& path, const std::string& content) {
        std::filesystem::path file = folder / "assets" / path;
        std::filesystem::create_directories(file.parent_path());
        engine::ReplaceFile(file.string(), content);
    }

    // Must stand before app, which takes its paths from it: members are made in this order.
    // Emptying it first keeps files of an earlier run out.
    const std::filesystem::path folder = [] {
        auto path = std::filesystem::path(testing::TempDir()) /
                    testing::UnitTest::GetInstance()->current_test_info()->name();
        std::filesystem::remove_all(path);
        return path;
    }();
    engine::App app{{.dataFolder = folder / "data", .assetsFolder = folder / "assets"}};
    engine::LogCapture log;
};
