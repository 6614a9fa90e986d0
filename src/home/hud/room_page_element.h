#pragma once

#include "engine/ui/builder.h"
#include "home/items/room_data.h"

namespace Decor {

// The page of one room: its picture in a ring, its name, and how far it is decorated.
class RoomPageElement : public engine::Component {
public:
    engine::Ref<engine::ui::Text> roomName, unlockCountText;
    engine::Ref<engine::ui::Button> button;
    engine::Ref<engine::ui::Image> circleImage, roomImage;
    engine::Ref<engine::SceneObject> counter, mask; // mask: over a room that is still locked

    void SetRoomData(const std::string& roomSprite, const std::string& nameKey);
    void SetUnLocked(int unlockedCount, int totalCount, const engine::Sprite* circle);
    void SetLocked();
};

} // namespace Decor
