#pragma once

#include <bitset>

#include "home/hud/direct_ui_view.h"
#include "home/hud/edit_room_view.h"
#include "home/hud/room_scroll_page_view.h"
#include "home/items/selected_item_info_view.h"
#include "home/items/variant_selecting_view.h"

namespace Decor {

// What can lie over the room.
enum class Over { ItemInfo, Payment, Picker, Edit, RoomPages, Dialog, Popup, Show, Count };

// Hears what the views tell each other, and shows and hides them. HUD and icons follow from what lies over
// the room at any time, in whatever order things open and close.
class GameUITransitionDirector : public engine::Component {
public:
    engine::Ref<VariantSelectingUIView> variantSelectView;
    engine::Ref<SelectedItemInfoUIView> selectedItemInfoView;
    engine::Ref<EditRoomUIView> editRoomView;
    engine::Ref<RoomScrollPageView> roomPageView;
    engine::Ref<DirectUIView> directView;
    engine::Callback<bool> SetActiveIconsVisible;

    // For what isn't a view of the home, as pop-ups. The item's price makes way for it.
    void ForceCloseAllView(Over forWhat, bool isOver);
    bool IsOver(Over what) const { return over[size_t(what)]; }
    bool IsRoomFree() const { return over.none(); }

    void Created() override;

private:
    void ItemInfoOpen();
    void ItemInfoUnlockConfirmed();
    void ItemInfoClose();
    void ShowVariant();
    void ApplyOrExitVariant();
    void ShowEdit();
    void HideEdit();
    void ShowRoomView();
    void HideRoomView();
    void ShowDialog() { Set({Over::Dialog}, {}); }
    void HideDialog() { Set({}, {Over::Dialog}); }

    void Set(std::initializer_list<Over> comes, std::initializer_list<Over> goes);

    std::bitset<size_t(Over::Count)> over;
    struct Seen {
        bool hud = true, currency = true, icons = true;
    } seen;
};

} // namespace Decor
