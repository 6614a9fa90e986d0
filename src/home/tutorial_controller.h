#pragma once

#include "home/hud/room_scroll_page_view.h"
#include "home/items/selected_item_info_view.h"
#include "home/items/touch_handlers.h"

namespace Decor {

// Leads a new player through the first room. GameDecorController says when a lesson begins.
class TutorialController : public engine::Component {
public:
    // ---- what the lessons point at
    engine::Ref<SelectedItemInfoUIView> selectItemInfo;
    engine::Ref<KW::AdButton> variantButton, applyButton; // of the look picker
    engine::Ref<engine::ui::Image> coinIconImage;
    engine::Ref<engine::ui::Button> playButton, enterRoomPageButton;
    engine::Ref<RoomScrollPageView> roomScrollPageView;

    // The first visit: to the item of that icon, once the first dialogue has ended.
    void ScheduleFirstTime_EnterLivingRoom(engine::Ref<IconTouchHandler> targetIcon);
    void OnDialogFinish(); // with every dialogue that ends in that visit
    // The first room is finished: to the next one.
    void ScheduleFirstTime_CompleteLivingRoom();
};

} // namespace Decor
