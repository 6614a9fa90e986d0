#pragma once

#include "core/popups/popup_base.h"
#include "engine/template.h"
#include "flow/looks/message_look.h"

namespace game {

// Says something, and does what follows from it when the player presses its button.
class PopupMessage : public Popup::PopupBase {
public:
    MessageLook look;
    std::function<void()> onDone;

    // An empty title leaves the one that it has.
    void SetData(const std::string& message, const std::string& title, std::function<void()> onDone);
    void Show() override { AnimateShow(); }
    void Close(bool forceDestroying) override;
    void OnBtnOkPressed();
};

extern const engine::Template<PopupMessage> Message;

} // namespace game
