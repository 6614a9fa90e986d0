/*
 * Gives a test a whole app in a temporary folder named after it. The constructor writes the assets
 * and calls Begin, which starts the app and registers the home scene. EnterHome then loads that
 * scene and fetches the controller through which Shop, Item and the buying helpers work, so it has
 * to come before them, and again after Begin. Run moves the game on frame by frame; with it a test
 * decides how far animations and timers get.
 */
#pragma once

#include <filesystem>
#include <gmock/gmock.h>

#include "core/basics/date_time.h"
#include "core/lasting_parts.h"
#include "core/player/model.h"
#include "core/popups/popup_system.h"
#include "core/scenes/load_scene.h"
#include "core/texts/custom_localization.h"
#include "engine/draw/screen.h"
#include "engine/driver.h"
#include "engine/files.h"
#include "engine/lists.h"
#include "engine/system/device.h"
#include "home/game_decor_controller.h"
#include "home/home_scene.h"
#include "services/lasting_services.h"

// The home scene on a set clock, with two small rooms of its own: the first has three things, the second two.
// Each costs 10 coins.
struct HomeTest : testing::Test {
    // What a broken-off run left behind has to go first: making a link that already exists throws.
    HomeTest() {
        std::filesystem::remove_all(folder);
        WriteRooms();
        Begin();
    }

    ~HomeTest() override {
        app.reset();
        std::filesystem::remove_all(folder);
    }

    // Also again, after a kill: with the files as they lay.
    void Begin() {
        namespace fs = std::filesystem;
        const std::string data = folder + "/data", kept = folder + "/kept";
        fs::create_directories(data);
        // Copied while the old app still lives. Whatever its end writes to data is thrown away
        // with that folder, so what comes back is what was saved before.
        fs::copy(data, kept, fs::copy_options::recursive);
        app.reset();
        fs::remove_all(data);
        fs::rename(kept, data);
        app = std::make_unique<engine::App>(
            engine::AppSettings{.dataFolder = data, .assetsFolder = folder + "/assets"});
        // Set before the parts and services are made, so that they start at noon UTC and not at
        // the machine's time.
        app->clock.SetUtc(game::DateTime::On(2026, 3, 10, 12).ticks);
        app->clock.SetLocalOffset(0);
        engine::Device::Get().language = engine::Language::English;
        engine::Screen::Get().draws = false;
        game::CustomLocalization::Load();
        game::MakeLastingParts();
        game::MakeLastingServices();
        Decor::AddHome();
        app->scenes.Register(game::LoadSceneUtility::BrightnestSceneName, Decor::HomeSceneRecipe);
    }

    // In place of its own two, from the next entering on.
    void ShowRealRooms() {
        namespace fs = std::filesystem;
        // Absolute, because a link's relative target would be looked up from the folder the link
        // lies in.
        const fs::path real = fs::absolute(ASSETS_FOLDER), assets = folder + "/assets";
        for (const char* part : {"streaming", "resources"}) {
            // Removes the links in resources, not the files they lead to.
            fs::remove_all(assets / part);
            fs::create_directory_symlink(real / part, assets / part);
        }
        Begin();
    }

    void EnterHome() {
        app->scenes.LoadNow(game::LoadSceneUtility::BrightnestSceneName);
        Run(0.05);
        home = engine::Find<Decor::GameDecorController>();
    }

    // Rounds to whole frames at 60 a second: 0.05 gives 3, 1.6 gives 96.
    void Run(double seconds) {
        for (int i = 0; i < int(seconds * 60 + 0.5); i++) app->Frame();
    }

    Decor::DesignController& Shop() { return *home->designController; }

    // Bought things lie in another list than those still for sale, so both are searched; an id
    // from another room gives an empty reference.
    engine::Ref<Decor::DesignItemView> Item(const std::string& id) {
        for (const auto* list : {&Shop().remainingItems, &Shop().unlockedItems})
            for (const auto& item : *list)
                if (item->Id() == id) return item;
        return {};
    }

    // Leaves the looks open: the thing is paid for, but no look is kept until Keep.
    void Pay(const std::string& id) {
        Shop().OnDesignIconTouched(Item(id));
        Run(0.3);
        Shop().selectedItemInfoView->Confirm();
        Run(1.2);
    }

    // With the first look, and whatever somebody says to it.
    void Buy(const std::string& id) {
        Pay(id);
        Keep();
    }

    void Keep() {
        Shop().variantSelectView->applyButton->Press();
        Run(0.3);
        if (home->dialogueController->IsShowingDialogue()) home->dialogueController->DialogueFinish();
    }

    // Whether a finger reaches that button.
    bool IsInReach(const std::string& button) {
        const auto all = engine::Driver(*app).ButtonsInReach();
        return engine::Contains(all, button, &engine::Driver::ButtonInReach::name);
    }

    static game::PlayerData& Player() { return game::PlayerData::Current(); }

    template <class T>
    engine::Ref<T> Popup() {
        return engine::Find<T>();
    }

    // The test's name keeps tests that run side by side out of each other's files.
    std::string folder =
        testing::TempDir() + "home-" + testing::UnitTest::GetInstance()->current_test_info()->name();
    std::unique_ptr<engine::App> app;
    engine::Ref<Decor::GameDecorController> home;
    engine::LogCapture log;

private:
    void WriteRooms() const {
        namespace fs = std::filesystem;
        const fs::path real = fs::absolute(ASSETS_FOLDER), assets = folder + "/assets";
        fs::create_directories(assets / "resources");
        for (const char* same : {"pictures", "painted", "sounds"})
            fs::create_directory_symlink(real / same, assets / same);
        for (const auto& file : fs::directory_iterator(real / "resources"))
            fs::create_symlink(file.path(), assets / "resources" / file.path().filename());
        // The link goes first, so that the table written next cannot end up in the real file
        // behind it.
        fs::remove(assets / "resources/RoomDataTable.json");
        // maxItemCount has to match the number of names given to WriteRoom below. Room two names
        // no next room and so ends the row.
        engine::ReplaceFile(assets / "resources/RoomDataTable.json", R"({"type":"RoomDataTable","data":[
            {"id":1,"assetBundleName":"one","nextRoomId":2,"maxItemCount":3,"name":"one"},
            {"id":2,"assetBundleName":"two","maxItemCount":2,"name":"two"}]})");
        WriteRoom(assets / "streaming/one", {"sofa", "lamp", "cat"});
        WriteRoom(assets / "streaming/two", {"stove", "table"});
    }

    // The first look of a thing is free and the second costs 2 gems; the third has no price
    // listed.
    static void WriteRoom(const std::filesystem::path& room, const std::vector<std::string>& items) {
        std::filesystem::create_directories(room / "pictures");
        std::string list;
        for (const std::string& id : items) {
            const std::string x = std::to_string(10 * int(list.size() % 3));
            list +=
                (list.empty() ? "" : ",") + (R"({"id":")" + id) +
                R"(","costToUnlock":{"value":10},"variantCosts":[{},{"type":"Gem","value":2}],"icon":{"x":)" +
                x + R"(,"y":0}})";
            for (const char* look : {"_default", "_0", "_1", "_2"})
                engine::ReplaceFile(room / "pictures" / (id + look + ".svg"),
                                    R"(<svg xmlns="http://www.w3.org/2000/svg" width="80" height="80" )"
                                    R"(data-pixels-per-unit="16"><rect width="80" height="80"/></svg>)");
        }
        engine::ReplaceFile(room / "room.json", R"({"type":"Decor.RoomDesign","items":[)" + list + "]}");
    }
};
