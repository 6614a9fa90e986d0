/*
 * Declares three functions, each of which builds one piece of the home's decorating interface from
 * a builder and returns a reference to it.
 */
#pragma once

#include "home/hud/edit_room_view.h"
#include "home/hud/post_decor_complete_effect.h"
#include "home/hud/room_scroll_page_view.h"

namespace Decor {

// All are built hidden.
engine::Ref<EditRoomUIView> BuildEditView(const engine::ui::Builder& screen);
engine::Ref<RoomScrollPageView> BuildRoomPages(const engine::ui::Builder& screen);
engine::Ref<PostDecorCompleteEffect> BuildShow(const engine::Builder& scene);

} // namespace Decor
