#pragma once

#include <vector>

#include "engine/callback.h"
#include "engine/input/pointer.h"
#include "engine/ui/image.h"

namespace game {

class TabButton;

// Tabs and the pages that they open, one at a time. A tab's page is the one at its own place among its
// siblings.
class TabGroup : public engine::Component {
public:
    const engine::Sprite *tabIdle = nullptr, *tabHover = nullptr, *tabActive = nullptr;
    std::vector<engine::Ref<engine::SceneObject>> objectsToSwap; // the pages
    size_t defaultActiveTab = 0;                                 // of those below, as it starts
    engine::Callback<int> OnTabChangeListener;                   // the place of each newly selected tab

    std::vector<engine::Ref<TabButton>> tabButtons; // in the order in which they were created
    engine::Ref<TabButton> selectedTab;

    void Subscribe(engine::Ref<TabButton> button);
    void OnTabEnter(engine::Ref<TabButton> button);
    void OnTabExit(engine::Ref<TabButton>) { ResetTabs(); }
    void OnTabSelected(engine::Ref<TabButton> button);
    void ResetTabs();

    void Started() override;
};

class TabButton : public engine::Component, public engine::Clickable, public engine::Hoverable {
public:
    engine::Ref<TabGroup> tabGroup;
    engine::Ref<engine::ui::Image> background;      // its own
    engine::Event<> onTabSelected, onTabDeselected; // also told again, whenever another tab is touched

    void Select() { onTabSelected(); }
    void Deselect() { onTabDeselected(); }

    void Clicked(const engine::Pointer&) override { tabGroup->OnTabSelected(this); }
    void Entered(const engine::Pointer&) override { tabGroup->OnTabEnter(this); }
    void Exited(const engine::Pointer&) override { tabGroup->OnTabExit(this); }
    void Created() override;
};

} // namespace game
