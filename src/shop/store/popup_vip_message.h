#pragma once

#include "core/popups/popup_base.h"
#include "engine/template.h"
#include "shop/looks/member_message_look.h"

namespace game {

// Tells members something; who says it idles, cheers or mourns.
class PopupVIPMessage : public Popup::PopupBase {
public:
    enum class CharAnim { IDLE = 0, WIN = 1, LOSE = 2 };

    MemberMessageLook look;
    engine::Vec2 characterPlace{0}; // where it comes to rest

    // In place of the pop-up that asked, which may have gone.
    static engine::Ref<PopupVIPMessage> Open(const std::string& key, CharAnim anim,
                                             const engine::Ref<Popup::PopupBase>& asker);

    void SetText(const std::string& message);
    void SetCharacterAnim(CharAnim anim);
    void PressOk() { CloseInternal(); }
    void Show() override;
    void Close(bool forceDestroying) override { AnimateClose(forceDestroying); }
    void Update() override;

private:
    bool isCheering = false;
    float untilFlap = 0;
};

extern const engine::Template<PopupVIPMessage> PopupVIPMessageTemplate;

} // namespace game
