/*
 * Takes the app from its first frame to the home scene. Created counts the entry and begins the
 * quest day; Started sets up sound, shows a tenth of the bar and asks for consent, whose outcome
 * starts DoLoading. That fills the bar, may offer an ad and hands over to the launcher, after
 * which a returning player goes through Play on his own, while a new one has to press the button.
 * KeepFirstPlay writes the key that HasPlayedBefore reads, and launcher->isLeaving is shared, so
 * that both sides know when the splash is being left.
 */
#include "flow/start/game_start_controller.h"

#include "core/player/player_data.h"
#include "core/popups/popup_system.h"
#include "core/scenes/load_scene.h"
#include "core/sound/audio_manager.h"
#include "core/sound/audio_setting_interface.h"
#include "core/sound/scene_music.h"
#include "engine/lists.h"
#include "engine/settings_store.h"
#include "engine/system/device.h"
#include "events/quests/quest_utility.h"
#include "flow/start/game_notification_manager.h"
#include "services/ads/advertisement_manager.h"
#include "services/basics/outside_pages.h"
#include "services/consent/ump_manager.h"
#include "services/remote/remote_config.h"
#include "services/reports/tracker.h"

namespace game {
namespace {

// Only its presence counts, not the number stored under it.
const std::string FirstOpenKey = "first_open";

// These make sounds of their own, or none.
bool IsSilent(PopupType type) {
    using enum PopupType;
    constexpr PopupType silent[] = {PopupGameMessageStart, PopupLiteTutorial, PopupGameWin,
                                    PopupGameComplete,     PopupGameLose,     PopupReward,
                                    PopupPiggyBankCollect};
    return engine::Contains(silent, type);
}

// For the whole run, long after the splash has gone.
void LetPopupsSound() {
    const auto popups = Popup::PopupSystem::Instance();
    // The handlers capture nothing of this controller, so they can go on after it is destroyed.
    // Each call of this function adds another pair, and a second pair would play every sound
    // twice.
    popups->playSFXOnShowEvent += [](PopupType type) {
        if (!IsSilent(type)) AudioManager::Play_SFX(AudioClipId::PopupOpen);
    };
    popups->playSFXOnCloseEvent += [](PopupType type) {
        if (!IsSilent(type)) AudioManager::Play_SFX(AudioClipId::PopupClose);
    };
}

} // namespace

void GameStartController::Created() {
    OutsideListeners::Get().crashLog.Property("Current Scene", "Splash");
    KW::KWTracker::CrashLog("Init and Load Data");
    PlayerData::Current().enterGameTimeCount++;
    QuestUtility::BeginDay();
}

void GameStartController::Started() {
    LetPopupsSound();
    // Whoever makes sounds learns here what the player chose.
    AudioSettingInterface::SetMusicEnabled(AudioSettingInterface::IsMusicEnabled());
    AudioSettingInterface::SetSFXEnabled(AudioSettingInterface::IsSFXEnabled());
    PlayMusicOf(MusicScene::Home);
    loading->Set(0.1f);
    const engine::Callback<> go(this, &GameStartController::DoLoad, 2.0f);
    // Both outcomes lead to the same call, and the flag passed to the first is ignored. Should
    // both callbacks arrive, isLoading stops the second.
    UMPManager::Instance()->Init([go](bool) { go(); }, go);
    GameNotificationManager::Instance()->Initialize();
}

// ---- the bar

engine::Routine GameStartController::DoLoading(float time) {
    // Shared with AutoLoadNextScene and not reset, so whichever routine comes first is the only
    // one that runs.
    if (isLoading) co_return;
    isLoading = true;
    co_await FillBar(time);
    OfferAppOpenAd();
    co_await engine::RealSeconds{1};
    // The callback comes after the closing animation, when this object may be gone, hence the Ref.
    // If Play runs here it sets isLeaving, and the launcher then leaves the buttons hidden.
    launcher->LoadingFinish([me = engine::Ref(this)] {
        if (me && HasPlayedBefore()) me->Play();
    });
}

// At the same pace on every machine.
engine::Routine GameStartController::FillBar(float time) {
    // For a time of 2 this is 2.6 s. Started has already set the bar to 0.1, so the remaining 0.9
    // take about 2.34 s.
    const float seconds = 1.3f * time; // from empty to full
    while (loading->Value() < 1) {
        co_await engine::NextFrame{};
        loading->Set(loading->Value() + engine::App::Get().clock.unscaledDeltaTime / seconds);
    }
}

engine::Routine GameStartController::AutoLoadNextScene(float time) {
    if (isLoading) co_return;
    isLoading = true;
    co_await FillBar(time);
    const auto load = engine::App::Get().scenes.Load(LoadSceneUtility::BrightnestSceneName);
    // Holds the loaded scene back until the ad offer and the pause are over. The wait below is
    // therefore content with a progress of 0.9.
    load->allowActivation = false;
    while (!load->isDone && load->progress < 0.9f) co_await engine::RealSeconds{time / 100};
    OfferAppOpenAd();
    co_await engine::RealSeconds{1};
    KeepFirstPlay();
    load->allowActivation = true;
}

bool GameStartController::HasPlayedBefore() { return engine::Settings().Has(FirstOpenKey); }

// Nobody waits for it.
void GameStartController::OfferAppOpenAd() {
    // The key is still missing on a first run, so a new player sees no ad before the first Play.
    if (!AdvertisementRemoteConfigHandler::Instance().showOpenAdAtStart || !HasPlayedBefore()) return;
    AdvertisementManager::Instance()->ShowAppOpenAd([] {
        KW::Tracker::LogEvent("app_open_atstart");
        KW::Tracker::TrackAdAppOpen("app_open_atstart");
    });
}

// ---- the buttons

void GameStartController::Play() {
    // Play can come from the button and from the end of loading; the flag lets only the first
    // through, so the home isn't loaded twice.
    if (launcher->isLeaving) return;
    launcher->isLeaving = true;
    KeepFirstPlay();
    LoadSceneUtility::LoadScene(LoadSceneUtility::BrightnestSceneName);
}

void GameStartController::KeepFirstPlay() const {
    engine::Settings().SetInt(FirstOpenKey, 1);
    engine::Settings().Flush();
    PlayerData::Current().giam_movecount = giam_movecount;
}

void GameStartController::Language() {
    AfterAnAd([] { Popup::Open(PopupType::PopupLanguage, {.closesOutside = false}); });
}

void GameStartController::PrivacyPolicy() {
    AfterAnAd([] { engine::Device::Get().OpenWeb(OutsidePages::PrivacyPolicy); });
}

// The action runs at once for players below levelStartAds, for those with noAds and whenever
// showadsall isn't 1. With levelStartAds at 5, level 4 goes straight on and level 5 gets the ad,
// which is then given the action to run.
void GameStartController::AfterAnAd(std::function<void()> action) const {
    if (launcher->isLeaving) return;
    const auto& switches = AdvertisementRemoteConfigHandler::Instance();
    const PlayerData& player = PlayerData::Current();
    if (player.match3Data.level < switches.levelStartAds || player.noAds || switches.showadsall != 1)
        action();
    else
        AdvertisementManager::Instance()->ShowInterstitialAd(std::move(action));
}

} // namespace game
