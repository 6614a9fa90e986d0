/*
 * Keeps one tab selected and shows the page with the same place. Buttons subscribe in Created;
 * clicks and hovering then come through TabGroup, which sets sprites and tells the buttons.
 */
#include "core/popups/tab_group.h"

namespace game {

using engine::Ref;

void TabButton::Created() {
    background = object->Get<engine::ui::Image>();
    tabGroup->Subscribe(this);
}

void TabGroup::Subscribe(Ref<TabButton> button) { tabButtons.push_back(button); }

void TabGroup::Started() {
    // Counts in order of subscription, whereas pages go by sibling index.
    if (defaultActiveTab < tabButtons.size()) OnTabSelected(tabButtons[defaultActiveTab]);
}

void TabGroup::OnTabSelected(Ref<TabButton> button) {
    if (selectedTab) selectedTab->Deselect();
    selectedTab = button;
    button->Select();
    ResetTabs();
    // ResetTabs leaves the selected tab's sprite alone, so it's set here.
    button->background->sprite = tabActive;
    const int place = button->object->SiblingIndex();
    for (size_t i = 0; i < objectsToSwap.size(); i++) objectsToSwap[i]->SetActive(int(i) == place);
    OnTabChangeListener(place);
}

void TabGroup::ResetTabs() {
    for (const Ref<TabButton>& tab : tabButtons) {
        if (tab == selectedTab) {
            tab->Select();
            continue;
        }
        tab->background->sprite = tabIdle;
        tab->Deselect();
    }
}

void TabGroup::OnTabEnter(Ref<TabButton> button) {
    ResetTabs();
    if (button != selectedTab) button->background->sprite = tabHover;
}

} // namespace game
