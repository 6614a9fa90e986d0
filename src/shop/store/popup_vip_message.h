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

    // In place of the pop-up that asked, which may have gone.
    static engine::Ref<PopupVIPMessage> Open(const std::string& key, CharAnim anim,
                                             engine::Ref<Popup::PopupBase> asker);

    void SetText(const std::string& message);
    void SetCharacterAnim(CharAnim anim);
    void PressOk() { CloseInternal(); }
    void Show() override;
    void Close(bool forceDestroying) override { AnimateClose(forceDestroying); }
    void Created() override;
    void Update() override;

private:
    engine::Vec2 standPlace{0}, characterPlace{0}; // at rest
    CharAnim anim = CharAnim::IDLE;
    float time = 0; // of its animation
};

extern const engine::Template<PopupVIPMessage> PopupVIPMessageTemplate;

} // namespace game
