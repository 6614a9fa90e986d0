/*
 * Runs the settings popup, from its switches to its ways out of the game. The recipe builds the
 * look and binds each button to a method; Enabled then reads the audio state and decides which
 * buttons fit the current scene, and Show animates what Enabled has chosen. The board has a replay
 * button, and elsewhere a quit button stands in its place, which leaves either a running level or
 * the whole app. Smaller popups open on top, so the settings are still there when those close.
 */
#include "flow/settings/popup_setting.h"

#include "core/basics/date_time_utility.h"
#include "core/player/player_data.h"
#include "core/popups/popup_animation_utility.h"
#include "core/popups/popup_lite_message.h"
#include "core/popups/popup_system.h"
#include "core/scenes/load_scene.h"
#include "core/sound/audio_manager.h"
#include "core/sound/audio_setting_interface.h"
#include "core/texts/custom_localization.h"
#include "engine/lists.h"
#include "engine/system/device.h"
#include "flow/level/match3_game_main.h"
#include "flow/looks/settings_look.h"
#include "match3/board/interfaces/board_listeners.h"
#include "match3/view/screen/game_screen.h"
#include "services/basics/outside_pages.h"
#include "services/reports/level_reports.h"

namespace game {

using engine::Ease;
using engine::Ref;

namespace {

bool IsOnBoard() { return LoadSceneUtility::CurrentSceneName() == LoadSceneUtility::Match3SceneName; }

// They show their levels in their own scenes, where one can be left, but not begun anew.
Ref<ZVMatch3::GameScreen> LevelOfRoomsOrCars() {
    const auto screen = ZVMatch3::GameScreen::Main();
    // Three things must hold: this isn't the board's scene, there is a main screen, and it is
    // active. Otherwise the result is empty, which callers take as no such level being played.
    return !IsOnBoard() && screen && screen->object->IsActive() ? screen : Ref<ZVMatch3::GameScreen>();
}

// Over the settings, which stay.
Ref<Popup::PopupBase> OpenOnTop(PopupType type) {
    return Popup::Open(type, {.current = Popup::CurrentPopupBehaviour::KeepShowing});
}

} // namespace

// ---- how it appears

void PopupSetting::Enabled() {
    // Read anew each time the popup is enabled, so the switches are right even if the sound was
    // changed elsewhere.
    musicEnabled = AudioSettingInterface::IsMusicEnabled();
    sfxEnabled = AudioSettingInterface::IsSFXEnabled();
    ShowSwitches();
    replayEnabled = IsOnBoard();
    // Both buttons stand at one place, so exactly one is switched on.
    replayButton->object->SetActive(replayEnabled);
    quitButton->object->SetActive(!replayEnabled);
    if (ZVMatch3::BoardListeners::Instance().otherGoals) { // another kind of board has no house beside it
        replayButton->label->SetKey("give_up");
        replayButton->icon->sprite = engine::GetSprite("icons/home");
    }
    // The icon asks the same question as QuitGame does, so it tells what a press will do: the
    // house leaves the level, the cross ends the app. Change both together.
    quitButton->icon->sprite = engine::GetSprite(LevelOfRoomsOrCars() ? "icons/home" : "icons/cross");
    if (tabGroup) tabGroup->OnTabChangeListener = [](int) { AudioManager::Play_SFX(AudioClipId::PanelIn); };
}

void PopupSetting::Show() {
    AnimateShow();
    const auto appear = [](Ref<engine::ui::Button> button, float delay) {
        return PopupAnimationUtility::AnimateScale(button, Ease::OutBack, 0.25f, 1, 0.2f, delay);
    };
    appear(musicButton, 0.1f);
    appear(sfxButton, 0.15f);
    // This button has the longest delay, so its tween stands for the whole entrance: CanClose
    // refuses while it runs. It relies on replayEnabled, so Enabled must have run before.
    lastToAppear = appear(replayEnabled ? replayButton : quitButton, 0.2f);
}

void PopupSetting::ShowSwitches() const {
    // Shows the popup's own copies of the state, so they must be changed before this is called.
    musicButton->icon->sprite = musicEnabled ? musicEnabledSprite : musicDisabledSprite;
    sfxButton->icon->sprite = sfxEnabled ? sfxEnabledSprite : sfxDisabledSprite;
}

// ---- its buttons

void PopupSetting::ToggleMusic() {
    musicEnabled = !musicEnabled;
    ShowSwitches();
    AudioSettingInterface::SetMusicEnabled(musicEnabled);
}

void PopupSetting::ToggleSFX() {
    sfxEnabled = !sfxEnabled;
    ShowSwitches();
    AudioSettingInterface::SetSFXEnabled(sfxEnabled);
}

void PopupSetting::Replay() {
    // If the popup didn't open, nothing is given up, so nothing is reported.
    if (!Popup::Open(PopupType::PopupGiveup)) return;
    const auto main = ZVMatch3::Match3GameMain::Instance();
    // Without a running main object the start time is given as 0.
    LevelReports::Replayed(main ? main->startTime : 0);
}

void PopupSetting::LanguageButtonPress() { OpenOnTop(PopupType::PopupLanguage); }

void PopupSetting::SelectJewelPress() {
    // The skin can't be changed in the middle of a level of either kind; the player gets a short
    // message instead.
    if (IsOnBoard() || LevelOfRoomsOrCars())
        PopupUtility::OpenPopupLiteMessage(CustomLocalization::Get("jewel_while_playing"));
    else
        OpenOnTop(PopupType::PopupSelectJewel);
}

void PopupSetting::LikeFbButton() {
    // Who hasn't liked the page yet is first shown the popup about it. If they have, or the popup
    // doesn't open, the press goes straight to the page.
    if (!PlayerData::Current().fbLiked && OpenOnTop(PopupType::PopupLikeFb)) return;
    engine::Device& device = engine::Device::Get();
    // The page opens in the web only where the app can't be opened.
    if (!device.OpenApp(OutsidePages::SocialApp)) device.OpenWeb(OutsidePages::SocialPage);
}

void PopupSetting::subYoutubeButton() {
    // The same order as for the like button, but with no app to try first.
    if (!PlayerData::Current().ytSub && OpenOnTop(PopupType::PopupSubYoutube)) return;
    engine::Device::Get().OpenWeb(OutsidePages::VideoChannel);
}

void PopupSetting::TermsOfUse() { engine::Device::Get().OpenWeb(OutsidePages::PrivacyPolicy); }

void PopupSetting::SupportButton() {
    engine::Device& device = engine::Device::Get();
    const PlayerData& player = PlayerData::Current();
    // These facts are put into the mail so that support needn't ask for them. The text is escaped
    // as a whole below, so its line breaks travel as "%0D%0A".
    const std::string body = fmt::format("I have a question on this awesome game:\r\n"
                                         "Package: {}\r\nVersion: {}\r\nLevel: {}\r\nRoom: {}\r\n"
                                         "DeviceModel: {}\r\nDeviceName: {}\r\nMy question is:\r\n",
                                         device.appIdentifier, device.appVersion, player.match3Data.level,
                                         player.brightnestData.currentRoomId, device.model, device.name);
    // Subject and body are escaped apart from the link's own signs. An "&" or "?" in a device's
    // name would otherwise end the body early or be read as part of the link.
    device.OpenMail("mailto:" + OutsidePages::SupportMail + "?subject=" +
                    MyEscapeURL("Question on this Awesome Game") + "&body=" + MyEscapeURL(body));
}

void PopupSetting::SaveProgress() {
    PopupUtility::OpenPopupLiteMessage(CustomLocalization::Get("coming_soon"));
}

void PopupSetting::QuitGame() {
    // Looked up once, before the popup closes, so the check and the exit concern the same screen.
    const Ref<ZVMatch3::GameScreen> level = LevelOfRoomsOrCars();
    if (!level) return engine::App::Get().Quit();
    CloseInternal();
    level->ButtonCallback_OnExitButtonPressed();
}

std::string MyEscapeURL(const std::string& url) {
    std::string escaped;
    // Unsigned, because std::isalnum may not be given a negative number, which a char above 127
    // can be.
    for (const unsigned char c : url) {
        const bool isPlain = std::isalnum(c) || engine::Contains(std::string_view("-_.~"), char(c));
        // Each byte is written by itself, with two digits: a line feed becomes "%0A", and an "é"
        // in UTF-8 becomes "%C3%A9". A "%" becomes "%25", so a text must be escaped just once.
        escaped += isPlain ? std::string(1, char(c)) : fmt::format("%{:02X}", c);
    }
    return escaped;
}

// ---- how it is made

namespace {

namespace ui = engine::ui;

Ref<PopupSetting> Recipe(ui::Builder& build) {
    const auto place = build.Empty({.name = "settings", .anchor = ui::Fill});
    auto popup = place.Add<PopupSetting>();
    // ShowSwitches picks from these four pictures, so all must be set before the switches are
    // first drawn.
    popup->musicEnabledSprite = engine::GetSprite("icons/music_on");
    popup->musicDisabledSprite = engine::GetSprite("icons/music_off");
    popup->sfxEnabledSprite = engine::GetSprite("icons/sound_on");
    popup->sfxDisabledSprite = engine::GetSprite("icons/sound_off");

    const SettingsLook look = AddSettingsLook(place);
    // Only the buttons that are needed after the building are kept in the popup; the others live
    // on through their bindings below.
    popup->musicButton = look.musicButton;
    popup->sfxButton = look.sfxButton;
    popup->languageButton = look.languageButton;
    popup->replayButton = look.replayButton;
    popup->quitButton = look.quitButton;
    // One row for each button and what it does; all the methods take nothing and return nothing,
    // so one loop binds them. A new button needs a row here as well as its place in the look.
    const std::pair<Ref<ui::Button>, void (PopupSetting::*)()> buttons[] = {
        {look.musicButton, &PopupSetting::ToggleMusic},
        {look.sfxButton, &PopupSetting::ToggleSFX},
        {look.languageButton, &PopupSetting::LanguageButtonPress},
        {look.jewelButton, &PopupSetting::SelectJewelPress},
        {look.likeButton, &PopupSetting::LikeFbButton},
        {look.channelButton, &PopupSetting::subYoutubeButton},
        {look.termsButton, &PopupSetting::TermsOfUse},
        {look.supportButton, &PopupSetting::SupportButton},
        {look.saveButton, &PopupSetting::SaveProgress},
        {look.replayButton, &PopupSetting::Replay},
        {look.quitButton, &PopupSetting::QuitGame},
        {look.close, &PopupSetting::ClosePressed}};
    for (const auto& [button, press] : buttons) button->onClick += {popup, press};
    return popup;
}

} // namespace

const engine::Template<PopupSetting> PopupSettingTemplate{"PopupSetting", Recipe};

} // namespace game
