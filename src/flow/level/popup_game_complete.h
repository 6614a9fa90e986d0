#pragma once

#include "core/popups/popup_base.h"
#include "engine/template.h"

namespace game {

// "Level complete!" over a classic board, letter by letter. It closes by itself.
class PopupGameComplete : public Popup::PopupBase {
public:
    void Show() override;

private:
    engine::Routine Play();
};

extern const engine::Template<PopupGameComplete> GameComplete;

} // namespace game
