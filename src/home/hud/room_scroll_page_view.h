#pragma once

#include "engine/motion/particles.h"
#include "home/hud/room_page_element.h"
#include "services/ads/ad_button.h"

namespace Decor {

// All rooms on pages, side by side. One that is unlocked can be entered.
class RoomScrollPageView : public engine::Component {
public:
    float maxScale = 1, minScale = 0.85f; // of a page in the middle, and of one far from it
    float distanceToMinScale = 100;       // in the world
    engine::Ref<engine::ui::Text> descriptionText;
    engine::Ref<KW::AdButton> enterButton, exitButton;
    engine::Ref<engine::ui::ScrollView> scroll;
    engine::Template<RoomPageElement> sampleRoomPage;
    const engine::Sprite* unlockedCircleSprite = nullptr;
    // Both are seen while the room in the middle can be entered.
    engine::Ref<engine::ui::CanvasGroup> lightImage;
    std::vector<engine::Ref<engine::ParticleSystem>> particleSystems;

    engine::Ref<RoomPageElement> GetRoomPageElement(int index) const; // none if there is no such page

    void Created() override;
    void Enabled() override;
    void LateUpdate() override;

private:
    void OnSelectionPageChanged(int page);
    void Enter();
    void Exit();

    std::vector<engine::Ref<RoomPageElement>> roomPages; // one for each room
    int selectedRoomId = 0;                              // the last one that was chosen and is unlocked
    float targetAlpha = 0;
    bool hasTurned = false; // in this frame, be it by several pages
};

} // namespace Decor
