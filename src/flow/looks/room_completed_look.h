#pragma once

#include "core/popups/popup_pieces.h"

// A room is finished: its reward hangs in a golden frame. The goods are items in the world, in one row in its
// middle.
namespace game {

struct RoomCompletedLook {
    engine::Ref<engine::ui::Image> darkBgImage; // over the whole screen; touches on it collect
    engine::Ref<engine::ui::Text> title;
    engine::Ref<engine::ui::Button> btnX2Reward;
    engine::Ref<engine::ui::Text> txtContinue;
};
RoomCompletedLook AddRoomCompletedLook(const engine::ui::Builder& place);

} // namespace game
