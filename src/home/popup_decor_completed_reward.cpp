/*
 * Shows what a finished room pays and settles it when the pop-up is closed for good. Show fills in
 * the goods once and remembers the room, and Close credits them and then leads on to the room
 * view, except after room 1. The debt is kept in RoomReward, from which the goods and their
 * doubling are read.
 */
#include "home/popup_decor_completed_reward.h"

#include "core/popups/blocking_image.h"
#include "core/sound/audio_manager.h"
#include "home/items/transition_event.h"
#include "home/room_reward.h"

namespace Decor {

using engine::Ref;

const game::Doubling& PopupDecorCompletedReward::Ad() const { return RoomReward::doubling; }
std::vector<game::Reward> PopupDecorCompletedReward::Goods() const { return RoomReward::Goods(); }

void PopupDecorCompletedReward::Show() {
    PopupOwedReward::Show();
    if (!currencyRewards.empty()) return; // it comes back from behind another pop-up
    roomId = RoomReward::OwedRoom();
    playCollectAnimation = roomId == 1; // later the room pages hide the counters
    AddGoods();
    Align(3.4f, 2.4f);
}

void PopupDecorCompletedReward::Close(bool forceDestroying) {
    // Must be worked out before Credit, which sets the owed room to 0 when it is done: a
    // comparison made afterwards would fail, and the room view would not be called for. A close
    // that isn't forced leaves the debt as it is.
    const bool isCollected = forceDestroying && RoomReward::OwedRoom() == roomId;
    if (isCollected) RoomReward::Credit();
    PopupReward::Close(forceDestroying);
    if (!isCollected || roomId == 1) return; // from the first room a lesson leads on
    game::AudioManager::Play_SFX(game::AudioClipId::PanelIn);
    Raise(UITransitionEventId::ShowRoomView);
}

namespace {

Ref<PopupDecorCompletedReward> Recipe(engine::ui::Builder& build) {
    const auto place = build.Empty({.name = "room reward", .anchor = engine::ui::Fill});
    auto popup = place.Add<PopupDecorCompletedReward>();
    popup->look = game::AddRewardLook(place);
    popup->look.title->SetKey("room_complete");
    popup->look.titleRibbon->SetActive(true);
    // A touch on the dark background starts the collecting too.
    popup->look.darkBgImage->object->Add<Popup::BlockingImage>()->pointerDownAction = {
        popup, &game::PopupReward::PlayCollectItems};
    popup->AddOffer(place, {0, -180});
    return popup;
}

} // namespace

const engine::Template<PopupDecorCompletedReward> PopupDecorCompletedRewardTemplate{
    "PopupDecorCompletedReward", Recipe};

} // namespace Decor
