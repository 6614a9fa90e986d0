/*
 * Opens the settings and the popups around them, presses their buttons and checks what the player
 * gets to see, what is stored and which pages are opened. Texts and the two popups used most are
 * registered in the fixture; tests that need the rating or the choice of jewels register these
 * themselves. The current scene's name is set by hand where a popup behaves differently on the
 * board and at home. Links are checked through a file in the test's folder instead of a real
 * browser.
 */
#include "core/inventory/zv_player_settings.h"
#include "core/player/player_data.h"
#include "core/popups/popup_system.h"
#include "core/press_button.h"
#include "core/scenes/load_scene.h"
#include "core/screen_fixture.h"
#include "core/sound/scene_music.h"
#include "core/texts/custom_localization.h"
#include "engine/files.h"
#include "engine/settings_store.h"
#include "flow/settings/popup_quit_game.h"
#include "flow/settings/popup_rating.h"
#include "flow/settings/popup_select_jewel.h"
#include "flow/settings/popup_setting.h"

namespace game {
namespace {

struct SettingsTest : ScreenTest {
    SettingsTest() {
        CustomLocalization::Load();
        Popup::AddPopup(PopupType::PopupSetting, PopupSettingTemplate);
        Popup::AddPopup(PopupType::PopupQuitGame, PopupQuitGameTemplate);
    }
    template <class T>
    engine::Ref<T> Open(PopupType type) {
        return Popup::PopupSystem::GetOpenBuilder().SetType(type).Open<T>();
    }
    engine::Ref<PopupSetting> OpenSettings() { return Open<PopupSetting>(PopupType::PopupSetting); }
    bool IsOpen() const { return Popup::PopupSystem::Instance()->IsShowingPopup(); }
    // Holds the links opened so far in this test, one to a line, and not just the last; empty as
    // long as there is no file.
    std::string Opened() { return engine::ReadText(folder + "/opened.txt").value_or(""); }
};

TEST_F(SettingsTest, SwitchesShowAndKeepWhatWasChosen) {
    struct Case {
        std::optional<int> kept;
        bool isOn;
    } cases[] = {{std::nullopt, true}, {1, true}, {0, false}, {2, false}};
    const auto& player = ZVPlayerSettings::Instance();
    for (const Case& c : cases) {
        // Without this the keys of the case before would still be there, and the case that keeps
        // nothing would not be tested.
        engine::Settings().DeleteAll();
        for (const char* key : {"music_enabled", "sfx_enabled"})
            if (c.kept) engine::Settings().SetInt(key, *c.kept);
        const auto settings = OpenSettings();
        const auto expectShown = [&](bool isOn) {
            EXPECT_EQ(settings->musicButton->icon->sprite == settings->musicEnabledSprite, isOn);
            EXPECT_EQ(settings->sfxButton->icon->sprite == settings->sfxEnabledSprite, isOn);
        };
        const auto pressBoth = [&] {
            settings->musicButton->Press();
            settings->sfxButton->Press();
        };
        expectShown(c.isOn);
        pressBoth();
        expectShown(!c.isOn);
        // A press writes the opposite of what was shown, always as 0 or 1. A kept 2 is shown as
        // off, so the first press makes it 1 and the second 0; the 2 does not come back.
        EXPECT_EQ(engine::Settings().Int("music_enabled"), c.isOn ? 0 : 1);
        EXPECT_EQ(engine::Settings().Int("sfx_enabled"), c.isOn ? 0 : 1);
        EXPECT_EQ(player.IsMusicOff(), c.isOn);
        EXPECT_EQ(player.IsSoundFXOff(), c.isOn);
        pressBoth();
        EXPECT_EQ(engine::Settings().Int("music_enabled"), c.isOn ? 1 : 0);
        EXPECT_EQ(engine::Settings().Int("sfx_enabled"), c.isOn ? 1 : 0);
    }
}

TEST_F(SettingsTest, TheMusicSwitchStartsNoOtherMusic) {
    LoadSceneManager::Instance()->currentSceneName = LoadSceneUtility::Match3SceneName;
    PlayMusicOf(MusicScene::ClassicBoard);
    auto settings = OpenSettings();
    // Off and on again, which has to bring back the board's music alone.
    for (int i = 0; i < 2; i++) settings->ToggleMusic();
    Run(1.1);
    // Looping sources that play are taken for music, so the short sounds of buttons don't count. A
    // 2 would mean that another piece has started beside the board's.
    int playing = 0;
    for (const auto& source : app->scenes.surviving.root->AllInChildren<engine::SoundSource>())
        playing += source->loops && source->IsPlaying();
    EXPECT_EQ(playing, 1);
}

TEST_F(SettingsTest, OnTheBoardALevelCanBeginAnewElsewhereTheGameCanBeLeft) {
    for (const std::string& scene :
         {LoadSceneUtility::BrightnestSceneName, LoadSceneUtility::Match3SceneName}) {
        LoadSceneManager::Instance()->currentSceneName = scene;
        auto settings = OpenSettings();
        const bool isOnBoard = scene == LoadSceneUtility::Match3SceneName;
        EXPECT_EQ(settings->replayButton->object->IsActive(), isOnBoard);
        EXPECT_EQ(settings->quitButton->object->IsActive(), !isOnBoard);
        settings->SelectJewelPress();
        Run(0.3);
        // At 0.3 s the popup is still building up and refuses to close; at 0.6 s it lets itself be
        // closed.
        EXPECT_FALSE(settings->CanClose()) << "the last button is still coming";
        Run(0.3);
        settings->ClosePressed();
        EXPECT_FALSE(IsOpen());
    }
}

TEST_F(SettingsTest, ThePiecesLookIsChosenAtHome) {
    Popup::AddPopup(PopupType::PopupSelectJewel, PopupSelectJewelTemplate);
    for (const std::string& scene :
         {LoadSceneUtility::Match3SceneName, LoadSceneUtility::BrightnestSceneName}) {
        LoadSceneManager::Instance()->currentSceneName = scene;
        OpenSettings()->SelectJewelPress();
        // On the board the press must change nothing, so the settings stay on top; at home the
        // choice of jewels lies over them.
        EXPECT_EQ(Popup::PopupSystem::Instance()->TopPopup()->type == PopupType::PopupSelectJewel,
                  scene == LoadSceneUtility::BrightnestSceneName);
    }
}

TEST_F(SettingsTest, MailToTheSupportSaysWhatItNeeds) {
    PlayerData::Current().match3Data.level = 7;
    OpenSettings()->SupportButton();
    EXPECT_THAT(Opened(),
                testing::StartsWith("mailto:support@brightnest.example?subject=Question%20on%20this%20"
                                    "Awesome%20Game&body=I%20have%20a%20question%20on%20this%20awesome"
                                    "%20game%3A%0D%0APackage%3A%20com.brightnest.game%0D%0A"));
    // The start and the line with the level are checked apart, which leaves open what stands
    // between them. Line ends are written as %0D%0A and the colon as %3A, since the body is part
    // of a link.
    EXPECT_THAT(Opened(), testing::HasSubstr("%0D%0ALevel%3A%207%0D%0A"));
}

TEST_F(SettingsTest, PagesOfOthersOpenInTheirAppOrElseInTheBrowser) {
    PlayerData::Current().fbLiked = PlayerData::Current().ytSub = true;
    auto settings = OpenSettings();
    settings->LikeFbButton();
    // From here on one of the apps is installed: the same button that went to the browser before
    // now opens the app's own link. The video page has no app here and still goes to the browser.
    engine::Device::Get().apps = {"social"};
    settings->LikeFbButton();
    settings->subYoutubeButton();
    settings->TermsOfUse();
    EXPECT_EQ(Opened(), "https://social.example/brightnest\nsocial://page/brightnest\n"
                        "https://video.example/brightnest\nhttps://brightnest.example/privacy\n");
}

TEST_F(SettingsTest, WhoHasGivenFiveStarsIsNotAskedAgain) {
    Popup::AddPopup(PopupType::PopupRating, PopupRatingTemplate);
    // 4 comes first because the file of opened links only grows: after the 5 it would no longer be
    // empty.
    for (int stars : {4, 5}) {
        auto question = Open<PopupRating>(PopupType::PopupRating);
        Run(0.5);
        // The stars are counted from 0, so the fifth is at index 4. The half second before lets
        // the popup appear, as a press may be ignored until then.
        question->look.stars[stars - 1]->Press();
        EXPECT_FALSE(IsOpen());
        EXPECT_EQ(PlayerData::Current().appRated, stars == 5);
        EXPECT_EQ(Opened().empty(), stars == 4) << "the store is for the happy";
    }
}

TEST_F(SettingsTest, LeavingIsAskedFor) {
    auto question = Open<PopupQuitGame>(PopupType::PopupQuitGame);
    PressButton(*question->object, "resume");
    EXPECT_TRUE(IsOpen()) << "not before it has appeared";
    Run(0.5);
    PressButton(*question->object, "resume");
    Run(0.1);
    // The reference turns false once the popup's object is destroyed, so this says that it is gone
    // and not merely hidden.
    EXPECT_FALSE(question);
    EXPECT_FALSE(app->isQuitting);
    // Pressed without a wait, unlike "resume": leaving works from the first moment.
    PressButton(*Open<PopupQuitGame>(PopupType::PopupQuitGame)->object, "quit");
    EXPECT_TRUE(app->isQuitting);
}

} // namespace
} // namespace game
