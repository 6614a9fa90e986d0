/*
 * Lets the player leaf through the rooms and enter one that is unlocked. Created makes one page
 * per room in the order of the room table, so a page number is also an index into that table, and
 * the other methods rely on this. Enabled refreshes the pages from the player's progress and turns
 * to the current room. From then on page changes set the targets, which LateUpdate fades towards
 * frame by frame. Enter and Exit hand control back through a transition event, or Enter reloads
 * the scene for another room.
 */
#include "home/hud/room_scroll_page_view.h"

#include "core/basics/frame_time.h"
#include "core/player/model.h"
#include "core/scenes/load_scene.h"
#include "core/sound/audio_manager.h"
#include "engine/lists.h"
#include "home/items/transition_event.h"

namespace Decor {

using game::AudioClipId;
using game::AudioManager;
using game::Model;

void RoomScrollPageView::Created() {
    for (size_t i = 0; i < game::RoomDataTable::Instance().data.size(); i++) {
        roomPages.push_back(engine::Instantiate(sampleRoomPage, scroll->content->object));
        // The page number is captured by value, since i moves on before a press comes.
        roomPages.back()->button->onClick +=
            {scroll, [page = int(i)](engine::ui::ScrollView& scroll) { scroll.GoToPage(page); }};
    }
    enterButton->onClick += {this, &RoomScrollPageView::Enter};
    exitButton->onClick += {this, &RoomScrollPageView::Exit};
    scroll->onPage += {this, &RoomScrollPageView::OnSelectionPageChanged};
}

void RoomScrollPageView::Enabled() {
    Model::Instance().UpdatePlayerBrightnestData();
    auto& progress = game::PlayerData::Current().brightnestData;
    const auto& rooms = game::RoomDataTable::Instance().data;
    for (size_t page = 0; page < roomPages.size(); page++) {
        const game::RoomData& room = rooms[page];
        roomPages[page]->SetRoomData(room.circleSprite, room.name);
        // A room without an entry in the progress counts as locked; with one, its bought items are
        // counted against the room's maximum.
        if (const auto* unlocked = progress.GetUnlockedRoomData(room.id))
            roomPages[page]->SetUnLocked(int(unlocked->boughtItemData.size()), room.maxItemCount,
                                         unlockedCircleSprite);
        else
            roomPages[page]->SetLocked();
    }

    const int current = engine::IndexIn(rooms, progress.currentRoomId, &game::RoomData::id);
    // If the current room isn't in the table, the scroll and the selection stay as they were.
    if (current < 0) return;
    scroll->GoToPage(current, true);
    // Called directly, so that text, light and enter button are right even if the scroll reports
    // no change of page.
    OnSelectionPageChanged(current);
    const auto* next = progress.GetUnlockedRoomData(rooms[current].nextRoomId);
    // Zero means that the next room is unlocked but was never entered, so the view moves on to it
    // from the current one.
    if (next && next->enterTimeCount == 0) // a finished room leads on
        scroll->GoToPage(engine::IndexIn(rooms, next->roomId, &game::RoomData::id));
}

void RoomScrollPageView::OnSelectionPageChanged(int page) {
    const auto& rooms = game::RoomDataTable::Instance().data;
    if (page < 0 || page >= int(rooms.size())) return;
    hasTurned = true;
    const game::RoomData& room = rooms[page];
    const bool isUnlocked = game::PlayerData::Current().brightnestData.GetUnlockedRoomData(room.id);
    targetAlpha = isUnlocked ? 1 : 0;
    for (const auto& sparkles : particleSystems)
        if (isUnlocked)
            sparkles->Play();
        else
            sparkles->Stop();
    enterButton->object->SetActive(isUnlocked);
    // On a locked page the last unlocked room stays selected, but the enter button is hidden, so
    // it can't be entered from there.
    if (isUnlocked) selectedRoomId = room.id;
    descriptionText->SetKey(room.description);
}

void RoomScrollPageView::Enter() {
    AudioManager::Play_SFX(AudioClipId::PanelIn);
    Model& model = Model::Instance();
    // The player is in this room already, so closing the pages is enough. Another room is saved
    // first, and the scene is then loaded anew.
    if (selectedRoomId == model.playRoomData.id) return Raise(UITransitionEventId::HideRoomView);
    model.playRoomData.id = selectedRoomId;
    model.Save();
    game::LoadSceneUtility::ReloadCurrentScene();
}

void RoomScrollPageView::Exit() {
    AudioManager::Play_SFX(AudioClipId::ClickFailed);
    Raise(UITransitionEventId::HideRoomView);
}

void RoomScrollPageView::LateUpdate() {
    if (std::exchange(hasTurned, false)) AudioManager::Play_SFX(AudioClipId::ScrollRoomChage);
    // A full fade takes a quarter of a second: in a frame of 0.05 s the alpha moves by at most
    // 0.2, and the clamp keeps it from passing the target.
    const float step = 4 * game::FrameTime();
    lightImage->alpha = engine::Clamp(targetAlpha, lightImage->alpha - step, lightImage->alpha + step);
    for (const auto& page : roomPages) {
        // Measured from x = 0 in the world. With the default values a page 50 away is halfway, at
        // a scale of 0.925.
        const float away = std::abs(page->object->Position().x) / distanceToMinScale;
        page->object->SetLocalScale(engine::Vec3(engine::Lerp(maxScale, minScale, away)));
    }
}

engine::Ref<RoomPageElement> RoomScrollPageView::GetRoomPageElement(int index) const {
    return index < 0 || index >= int(roomPages.size()) ? nullptr : roomPages[index];
}

} // namespace Decor
