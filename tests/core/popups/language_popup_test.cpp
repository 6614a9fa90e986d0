/*
 * Opens the language pop-up, taps a button in it and checks the text of a label that lies outside
 * of it. Start() loads the player and the texts and builds that label; a test that restarts has to
 * call it again after Begin().
 */
#include "core/player/model.h"
#include "core/popups/popup_language.h"
#include "core/popups/popup_system.h"
#include "core/screen_fixture.h"
#include "core/texts/custom_localization.h"
#include "engine/draw/font.h"

using namespace game;

namespace {

struct LanguagePopupTest : ScreenTest {
    LanguagePopupTest() { Start(); }
    void Start() {
        // The player comes before the texts, as the chosen language is kept in the player's data.
        Model::Instance().Load();
        CustomLocalization::Load();
        label = Build().Text({.key = "play", .at = {-800, 450}});
    }
    void Choose(LanguageType language) {
        auto popup =
            Popup::PopupSystem::GetOpenBuilder().SetType(PopupType::PopupLanguage).Open<PopupLanguage>();
        Run(0.3);
        for (const auto& [each, button] : popup->languageButtons)
            if (each == language) {
                // The camera gives screen positions, while Tap() counts from the middle. Half of
                // 1920 by 1080 is taken off, so (960, 540) becomes (0, 0).
                const auto at =
                    Popup::PopupSystem::Instance()->popupCamera->WorldToScreen(button->object->Position());
                Tap(engine::Vec2(at) - engine::Vec2(960, 540));
            }
        Run(0.3);
        // The choice itself closes the pop-up. This also fails if no button had that language.
        EXPECT_FALSE(popup);
    }
    engine::Ref<engine::ui::Text> label;
};

TEST_F(LanguagePopupTest, TheChosenLanguageShowsAtOnceAndAfterARestart) {
    EXPECT_EQ(label->GetText(), "Play");
    Choose(LanguageType::FRENCH);
    EXPECT_EQ(label->GetText(), "Jouer");
    Restart();
    Begin();
    Start();
    EXPECT_EQ(label->GetText(), "Jouer");
}

TEST_F(LanguagePopupTest, TheCrossLeavesTheLanguageAsItIs) {
    auto popup = Popup::PopupSystem::GetOpenBuilder().SetType(PopupType::PopupLanguage).Open();
    Run(0.3);
    Tap({600, 334});
    Run(0.3);
    EXPECT_FALSE(popup);
    EXPECT_EQ(label->GetText(), "Play");
}

TEST_F(LanguagePopupTest, EveryLanguageHasItsLetters) {
    engine::Font font;
    for (auto [language, expected] : {std::pair(LanguageType::CHINESE, "开始"),
                                      {LanguageType::JAPANESE, "プレイ"},
                                      {LanguageType::KOREAN, "플레이"},
                                      {LanguageType::RUSSIAN, "Играть"},
                                      {LanguageType::VIETNAMESE, "Chơi"}}) {
        Choose(language);
        EXPECT_EQ(label->GetText(), expected);
        // Glyph 0 is what a font shows for a letter it lacks.
        for (const auto& letter : label->Lines().letters) EXPECT_NE(letter.glyph, 0) << expected;
        // Without letters the loop above would pass unnoticed.
        EXPECT_FALSE(label->Lines().letters.empty());
    }
}

} // namespace
