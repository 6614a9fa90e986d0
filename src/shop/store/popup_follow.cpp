/*
 * Sends the player out of the game to a page and pays coins on the return. Pressing the button
 * arms a flag; the first pause or focus event that reports a return takes it, gives the reward and
 * logs the report. The derived classes differ in where Follow leads, which player flag is set and
 * which report is sent.
 */
#include "shop/store/popup_follow.h"

#include "core/sound/audio_manager.h"
#include "engine/system/device.h"
#include "rewards/give_rewards.h"
#include "services/basics/outside_pages.h"
#include "services/reports/tracker.h"

namespace game {

void PopupFollow::PressAccept() {
    // Both flags are set before Follow, because leaving can bring pause or focus events that rely
    // on them.
    isLiked = true;
    leftApp = false;
    Follow();
}

void PopupFollow::Paused(bool pause) {
    leftApp = true;
    if (!pause) CameBack();
}

void PopupFollow::Focused(bool focused) {
    leftApp = true;
    if (focused) CameBack();
}

void PopupFollow::CameBack() {
    // One return may come as both a resume and a regained focus. The exchange lets the first pay
    // and turns away the second, as well as returns without a press.
    if (!std::exchange(isLiked, false)) return;
    GiveRewards({{RewardType::CurrencyCoin, coins}},
                {.replaces = this, .landed = [] { AudioManager::Play_SFX(AudioClipId::AddCoin); }},
                [done = done] { PlayerData::Current().*done = true; });
    KW::Tracker::LogEvent(report);
}

void PopupFollow::Close(bool forceDestroying) {
    preAnimateHideEvent();
    TerminateInternal(forceDestroying);
}

// In the network's app, or where there is none in the browser.
void PopupLikeFb::Follow() {
    engine::Device::Get().OpenApp(OutsidePages::SocialApp);
    DelayDo(engine::Seconds{1}, [this] {
        if (!leftApp) engine::Device::Get().OpenWeb(OutsidePages::SocialPage);
    });
}

void PopupSubYoutube::Follow() { engine::Device::Get().OpenWeb(OutsidePages::VideoChannel); }

namespace {

// With the settings as a template argument, each pop-up gets a plain function that takes just the
// builder, as the other recipes do.
template <class T, const TelevisionSettings& settings>
engine::Ref<T> Build(engine::ui::Builder& build) {
    auto place = build.Empty({.name = settings.title, .anchor = engine::ui::Fill});
    auto popup = place.Add<T>();
    popup->look = AddTelevisionLook(place, settings);
    popup->coins = settings.coins;
    popup->look.accept->onClick += {popup, &T::PressAccept};
    popup->look.close->onClick += {popup, &T::PressClose};
    return popup;
}

} // namespace

const engine::Template<PopupLikeFb> PopupLikeFbTemplate{"PopupLikeFb", Build<PopupLikeFb, FollowPage>};
const engine::Template<PopupSubYoutube> PopupSubYoutubeTemplate{"PopupSubYoutube",
                                                                Build<PopupSubYoutube, FollowVideos>};

} // namespace game
