#pragma once

#include "core/popups/popup_pieces.h"

// A notice for members: the chick with a crown says it.
namespace game {

struct MemberMessageLook {
    engine::Ref<engine::ui::Text> content;
    engine::Ref<engine::ui::RectTransform> stand; // the ground under the character, which moves with it
    engine::Ref<Popup::Chick> character;
    engine::Ref<engine::ui::Button> ok;
};
MemberMessageLook AddMemberMessageLook(const engine::ui::Builder& place);

} // namespace game
