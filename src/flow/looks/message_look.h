#pragma once

#include "core/popups/popup_pieces.h"

// A message: a letter out of its envelope.
namespace game {

struct MessageLook {
    engine::Ref<engine::ui::Text> title, message;
    engine::Ref<engine::ui::Button> ok;
};
MessageLook AddMessageLook(const engine::ui::Builder& place);

} // namespace game
