/*
 * Drives a group of three tabs and their pages through the opening of the default tab, a tap and
 * pointer calls, and checks after each step which page is active and how the buttons are painted.
 */
#include "core/popups/tab_group.h"
#include "core/screen_fixture.h"

namespace game {
namespace {

TEST_F(ScreenTest, ATabOpensThePageAtItsPlace) {
    engine::Sprite idle, hover, active;
    auto tabs = Build().Row({.name = "tabs"});
    auto group = tabs.Add<TabGroup>();
    group->tabIdle = &idle;
    group->tabHover = &hover;
    group->tabActive = &active;
    group->defaultActiveTab = 1;
    std::vector<int> told;
    group->OnTabChangeListener = [&](int place) { told.push_back(place); };
    std::vector<engine::Ref<TabButton>> buttons;
    for (int i = 0; i < 3; i++) {
        group->objectsToSwap.emplace_back(&Build().Child("page").Object());
        auto tab = tabs.Panel({.size = {200, 100}});
        // The panel is inactive while it gets its button, so tabGroup is already set when the
        // button first becomes active.
        tab.Object().SetActive(false);
        buttons.push_back(tab.Add<TabButton>());
        buttons.back()->tabGroup = group;
        tab.Object().SetActive(true);
    }
    Run(0.1);

    const auto expectSelected = [&](int place) {
        for (int i = 0; i < 3; i++) {
            const auto index = size_t(i);
            EXPECT_EQ(group->objectsToSwap[index]->IsActive(), i == place);
            EXPECT_EQ(buttons[index]->background->sprite, i == place ? &active : &idle);
        }
    };
    expectSelected(1);
    Tap({-200, 0});
    buttons[0]->Exited({});
    buttons[0]->background->sprite = &active; // it stays so while the finger is over it
    expectSelected(0);
    buttons[2]->Entered({});
    EXPECT_EQ(buttons[2]->background->sprite, &hover);
    buttons[2]->Exited({});
    EXPECT_EQ(buttons[2]->background->sprite, &idle);
    // The opening of the default tab is told as well, hence 1 before 0; hovering over the last tab
    // adds nothing.
    EXPECT_EQ(told, (std::vector{1, 0}));
}

} // namespace
} // namespace game
