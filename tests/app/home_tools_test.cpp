/*
 * Works the "HomeTools" scene as its user would, by pressing buttons and by rewriting a room's
 * file on disk, and compares the first text of the scene with what should be shown. The fixture
 * loads the scene and lets it run for a moment. Write and Press then change something, and Shown
 * reads the outcome.
 */
#include "app/home_tools.h"
#include "core/press_button.h"
#include "home/home_fixture.h"

namespace {

namespace fs = std::filesystem;

struct HomeToolsTest : HomeTest {
    const std::string file = folder + "/assets/streaming/one/room.json";

    HomeToolsTest() {
        app->scenes.Register("HomeTools", HomeToolsRecipe);
        app->scenes.LoadNow("HomeTools");
        Run(0.05);
    }
    void Write(const std::string& text) {
        // The file's time is set a second past the old one, so it differs even when two writes
        // fall within the file system's resolution.
        const auto before = fs::last_write_time(file);
        engine::ReplaceFile(file, text);
        fs::last_write_time(file, before + std::chrono::seconds(1));
        Run(0.05);
    }
    void Press(const std::string& name) { PressButton(*app->scenes.Active().root, name); }
    std::string Shown() { return app->scenes.Active().root->AllInChildren<engine::ui::Text>()[0]->GetText(); }
};

TEST_F(HomeToolsTest, ShowEachThingInEachLook) {
    std::string looks = Shown();
    // Looks run from -1 to 2, so the fourth press comes round to -1 again.
    for (const char* button :
         {"next look", "next look", "next look", "next look", "next thing", "next room"}) {
        Press(button);
        looks += ", " + Shown();
    }
    EXPECT_EQ(looks, "one: sofa -1, one: sofa 0, one: sofa 1, one: sofa 2, one: sofa -1, one: lamp -1, "
                     "two: stove -1");
}

TEST_F(HomeToolsTest, FollowTheFileOfTheRoomAlsoWhileItIsHalfWritten) {
    const std::string whole = *engine::ReadText(file);
    // Three kinds of damage: cut off in the middle, empty, and well-formed but without items.
    for (const std::string& broken : {whole.substr(0, whole.size() / 2), std::string(), std::string("{}")}) {
        Write(broken);
        EXPECT_EQ(Shown(), "one: nothing can be read");
        for (const char* button : {"next thing", "next look"}) Press(button);
    }
    Write(R"({"type": "Decor.RoomDesign", "items": [{"id": "cat", "variantIndex": 9}]})");
    EXPECT_EQ(Shown(), "one: cat 2") << "the last of its looks";
}

} // namespace
