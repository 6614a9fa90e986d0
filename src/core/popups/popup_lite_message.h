#pragma once

#include "core/popups/popup_base.h"
#include "engine/motion/tween.h"
#include "engine/template.h"
#include "engine/ui/text.h"

namespace game {

// The toast: a line that fades in above all pop-ups, stays for two seconds and fades out. There is one, on
// the pop-ups' layer for messages, which is only active while it shows.
class PopupLiteMessage : public Popup::PopupBase {
public:
    engine::Ref<engine::ui::Text> messageText;

    // The next one takes the place of the one that is shown.
    void SetText(const std::string& messageString);
    void ForceClose(); // at once

private:
    bool isIn = false; // has faded in, or is about to, and doesn't fade out yet
};

extern const engine::Template<PopupLiteMessage> PopupLiteMessageTemplate;

// What everybody shows short messages with:
//
//     PopupUtility::OpenPopupLiteMessage(CustomLocalization::Get("load_ads_fail"));
namespace PopupUtility {

void OpenPopupLiteMessage(const std::string& messageString);
void ForceClosePopupLiteMessage();
engine::Ref<PopupLiteMessage> GetPopupLiteMessage(); // none where there are no pop-ups

} // namespace PopupUtility
} // namespace game
