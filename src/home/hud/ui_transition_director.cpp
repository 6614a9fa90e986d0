/*
 * Keeps a set of what lies over the room and derives from it what the player sees. Events from the
 * bus arrive at the handlers registered in Created; a handler changes the set through Set and
 * shows or hides the view concerned. Set works out HUD, currency and icons anew from the whole
 * set, so no handler has to know what else is open. Pop-ups and the like enter through
 * ForceCloseAllView instead of an event.
 */
#include "home/hud/ui_transition_director.h"

#include "home/items/transition_event.h"

namespace Decor {
namespace {

// What leaves the screen for it, beside the HUD.
struct Hides {
    Over what;
    bool currency, icons;
};
// Each row names its own value, so the order is free. If several things are open, whatever one of
// them hides stays hidden.
constexpr Hides HiddenFor[] = {
    {Over::ItemInfo, false, false}, {Over::Payment, false, false}, {Over::Picker, false, true},
    {Over::Edit, true, true},       {Over::RoomPages, true, true}, {Over::Dialog, true, true},
    {Over::Popup, true, true},      {Over::Show, true, true},
};
// A new value in Over doesn't compile until the table has a row more.
static_assert(std::size(HiddenFor) == size_t(Over::Count));

} // namespace

void GameUITransitionDirector::Created() {
    // Both views start hidden, in line with the empty set.
    variantSelectView->object->SetActive(false);
    selectedItemInfoView->object->SetActive(false);

    using T = GameUITransitionDirector;
    constexpr std::pair<UITransitionEventId, void (T::*)()> table[] = {
        {UITransitionEventId::ItemInfoOpen, &T::ItemInfoOpen},
        {UITransitionEventId::ItemInfoUnlockConfirmed, &T::ItemInfoUnlockConfirmed},
        {UITransitionEventId::ItemInfoClose, &T::ItemInfoClose},
        {UITransitionEventId::ShowVariant, &T::ShowVariant},
        {UITransitionEventId::ApplyOrExitVariant, &T::ApplyOrExitVariant},
        {UITransitionEventId::ShowEdit, &T::ShowEdit},
        {UITransitionEventId::HideEdit, &T::HideEdit},
        {UITransitionEventId::ShowRoomView, &T::ShowRoomView},
        {UITransitionEventId::HideRoomView, &T::HideRoomView},
        {UITransitionEventId::ShowDialog, &T::ShowDialog},
        {UITransitionEventId::HideDialog, &T::HideDialog},
    };
    for (const auto& [event, handler] : table)
        UITransitionBus::Instance().RegisterEvent(event, {this, handler});
}

// With isOver false only the mark of forWhat is cleared; the item info that made way isn't opened
// again.
void GameUITransitionDirector::ForceCloseAllView(Over forWhat, bool isOver) {
    if (!isOver) return Set({}, {forWhat});
    // Must be asked before Set clears the mark, or the view would never be hidden. The same order
    // holds in the handlers below.
    if (IsOver(Over::ItemInfo)) selectedItemInfoView->Hide(true);
    Set({forWhat}, {Over::ItemInfo});
}

// ---- who leaves, who comes

void GameUITransitionDirector::ItemInfoOpen() {
    if (IsOver(Over::Edit)) editRoomView->Hide();
    Set({Over::ItemInfo}, {Over::Edit});
    selectedItemInfoView->Show();
}

void GameUITransitionDirector::ItemInfoUnlockConfirmed() {
    // Both changes go into one call: between two calls the room could count as free, and the HUD
    // would flash up.
    Set({Over::Payment}, {Over::ItemInfo});
    selectedItemInfoView->Hide(false);
}

void GameUITransitionDirector::ItemInfoClose() {
    // During payment the info view has been hidden already by ItemInfoUnlockConfirmed, so only the
    // mark is left to clear.
    if (IsOver(Over::ItemInfo)) selectedItemInfoView->Hide(true);
    Set({}, {Over::ItemInfo, Over::Payment});
}

void GameUITransitionDirector::ShowVariant() {
    Set({Over::Picker}, {Over::Payment});
    // Edit mode stays open under the picker; only its buttons go, and ApplyOrExitVariant brings
    // them back.
    if (IsOver(Over::Edit)) editRoomView->HideAllIconButtons();
    variantSelectView->Show();
}

void GameUITransitionDirector::ApplyOrExitVariant() {
    Set({}, {Over::Picker});
    if (IsOver(Over::Edit)) editRoomView->ShowAllIconButtons();
    variantSelectView->Hide(true);
}

void GameUITransitionDirector::ShowEdit() {
    Set({Over::Edit}, {});
    editRoomView->Show();
}

void GameUITransitionDirector::HideEdit() {
    if (IsOver(Over::Edit)) editRoomView->Hide();
    Set({}, {Over::Edit});
}

void GameUITransitionDirector::ShowRoomView() {
    Set({Over::RoomPages}, {});
    roomPageView->object->SetActive(true);
}

void GameUITransitionDirector::HideRoomView() {
    Set({}, {Over::RoomPages});
    roomPageView->object->SetActive(false);
}

// ---- what is seen meanwhile

void GameUITransitionDirector::Set(std::initializer_list<Over> comes, std::initializer_list<Over> goes) {
    // Both lists are applied before anything is worked out, so the views never see a state in
    // between. A value in both lists would end up cleared.
    for (Over what : comes) over.set(size_t(what));
    for (Over what : goes) over.reset(size_t(what));

    // The HUD needs a free room. With only Payment open the HUD goes while currency and icons
    // stay; if Picker is open, the icons go too.
    Seen now{.hud = IsRoomFree()};
    for (const Hides& each : HiddenFor) {
        if (!IsOver(each.what)) continue;
        now.currency &= !each.currency;
        now.icons &= !each.icons;
    }
    // The view is called only on a change. Going from Payment to Edit the HUD is hidden already,
    // but Hide is called again because now the currency has to go as well.
    if (now.hud != seen.hud || now.currency != seen.currency) {
        if (now.hud)
            directView->Show();
        else
            directView->Hide(!now.currency);
    }
    if (now.icons != seen.icons) SetActiveIconsVisible(now.icons);
    seen = now;
}

} // namespace Decor
