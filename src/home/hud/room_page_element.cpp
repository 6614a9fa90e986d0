/*
 * Fills a room's page: SetRoomData gives it picture and name, then SetUnLocked or SetLocked
 * chooses between counter and mask, each switching one on and the other off.
 */
#include "home/hud/room_page_element.h"

namespace Decor {

void RoomPageElement::SetRoomData(const std::string& roomSprite, const std::string& nameKey) {
    roomImage->sprite = engine::GetSprite(roomSprite);
    engine::ReadAhead(roomImage->sprite);
    roomName->SetKey(nameKey);
}

void RoomPageElement::SetUnLocked(int unlockedCount, int totalCount, const engine::Sprite* circle) {
    counter->SetActive(true);
    mask->SetActive(false);
    // With 3 of 12 things bought it reads "3/12".
    unlockCountText->SetText(std::to_string(unlockedCount) + "/" + std::to_string(totalCount));
    circleImage->sprite = circle;
}

void RoomPageElement::SetLocked() {
    counter->SetActive(false);
    mask->SetActive(true);
}

} // namespace Decor
