#pragma once

#include <span>

#include "core/player/match3_enums.h"
#include "core/popups/popup_base.h"
#include "flow/lessons/tutorial_manager.h"
#include "home/hud/room_scroll_page_view.h"
#include "home/items/selected_item_info_view.h"
#include "home/items/touch_handlers.h"

namespace Decor {

// Leads a new player through the first room. GameDecorController says when a lesson begins. It makes way for
// pop-ups, and ends if what it points at doesn't come.
class TutorialController : public engine::Component {
public:
    // ---- what the lessons point at
    engine::Ref<SelectedItemInfoUIView> selectItemInfo;
    engine::Ref<KW::AdButton> variantButton, applyButton; // of the look picker
    engine::Ref<engine::ui::Image> coinIconImage;
    engine::Ref<engine::ui::Button> playButton, enterRoomPageButton;
    engine::Ref<RoomScrollPageView> roomScrollPageView;

    // Nothing is bought yet: to the item of that icon, and to a look for it.
    void ScheduleFirstTime_EnterLivingRoom(engine::Ref<IconTouchHandler> targetIcon);
    // No level is won yet: to the play button.
    void ScheduleFirstTime_PlayLevel();
    // The first room is finished: to the next one.
    void ScheduleFirstTime_CompleteLivingRoom();
    // Before a level: a disco ball or a bomb can be taken along. Each is taught once, when one is there.
    void ScheduleHeadStartBooster(engine::Ref<Popup::PopupBase> popupStart);

    // The pop-ups have closed: the step for which they came comes again. False if what it points at went with
    // them.
    bool GoOn();

    void Started() override;

private:
    struct Step;
    void Schedule(std::span<const Step> steps);
    game::TutorialTask& AddTask(const Step& step);
    void PointAt(const Step& step);
    void OnPopupShow(engine::Ref<Popup::PopupBase> popup);
    engine::Ref<engine::ui::Button> BoosterButton() const;

    std::span<const Step> ahead, interrupted; // from the current step on
    engine::Ref<IconTouchHandler> lessonIcon; // of the first item
    engine::Ref<Popup::PopupBase> preGame;    // the pop-up before a level
    ZVMatch3::BoosterType taughtBooster{};    // the one on its shelf that the lesson is about
};

} // namespace Decor
