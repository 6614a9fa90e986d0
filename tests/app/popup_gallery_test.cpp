/*
 * Opens the pop-ups of the "PopupGallery" scene one by one and reads their texts. The first test
 * goes through each language and checks that texts exist, keep a readable size and cause no
 * errors. The second follows the piggy bank through several presses. The fixture loads the
 * player's model and the translations before it registers the scenes, and OpenGallery loads the
 * gallery afresh.
 */
#include "app/scenes.h"
#include "core/player/model.h"
#include "core/player/player_data.h"
#include "core/press_button.h"
#include "core/screen_fixture.h"
#include "core/texts/custom_localization.h"

using engine::Ref;
using engine::ui::Button;
using engine::ui::Text;

namespace {

struct PopupGalleryTest : ScreenTest {
    PopupGalleryTest() {
        game::Model::Instance().Load();
        game::CustomLocalization::Load();
        RegisterScenes(app->scenes);
    }
    std::vector<Ref<Button>> OpenGallery() {
        // Loading again also clears away whatever the last button opened, so each look starts from
        // the same scene.
        app->scenes.LoadNow("PopupGallery");
        return app->scenes.Active().root->AllInChildren<Button>();
    }
};

// Whoever sees a pop-up can read it: each text has its row, and no box is so small that letters vanish.
TEST_F(PopupGalleryTest, EveryTextCanBeReadInAllLanguages) {
    constexpr float smallest = 26;
    const size_t count = OpenGallery().size();
    ASSERT_GT(count, 30u);
    for (size_t i = 0; i < count; i++) {
        // Taken by index from a newly loaded gallery, since the buttons of the previous round
        // belonged to a scene that has been replaced.
        const Ref<Button> name = OpenGallery()[i];
        // Copied before the press, as the messages below need it afterwards.
        const std::string look = name->object->name;
        name->Press();
        const auto texts = app->scenes.Active().root->AllInChildren<Text>();
        EXPECT_FALSE(texts.empty()) << look;
        for (const engine::EnumName& each : engine::NamesOf<game::LanguageType>) {
            const auto language = static_cast<game::LanguageType>(each.value);
            if (language == game::LanguageType::UNKNOWN) continue;
            game::CustomLocalization::SetLanguage(language);
            for (const Ref<Text>& text : texts) {
                // Without a key there is nothing to translate.
                if (text->Key().empty()) continue;
                EXPECT_TRUE(game::CustomLocalization::Find(text->Key())) << look << ": " << text->Key();
                // Asked after the language was set, because the size that fits depends on the
                // length of the translated words.
                EXPECT_GE(text->Lines().size, smallest) << look << ": " << text->GetText();
            }
        }
        // Resets the count, so that errors of one pop-up aren't charged to the next.
        EXPECT_EQ(std::exchange(log.errors, 0), 0) << look << ": " << log.text;
    }
}

TEST_F(PopupGalleryTest, ShowsWhatThePigWaitsFor) {
    // 410 gems lie between the 400 and 500 of level 3, so this bank can already be smashed.
    game::PlayerData::Current().piggyBankData = {.level = 3, .gemCount = 410};
    OpenGallery();
    const struct {
        // The rows build on one another: the first "smash" leads to level 4, the second changes
        // nothing while that level is awaited, and "new pig" begins again at level 1. The times
        // read 23:59 and 47:59 since a little time has passed before they are read.
        const char *button, *seen;
    } cases[] = {{"piggy_bank_test", "Lvl 3, 410 / 400 - 500, Period Duration : 23:59"},
                 {"smash", "Lvl 4, 0 / 500 - 650, Next level available in : 47:59"},
                 {"smash", "Lvl 4, 0 / 500 - 650, Next level available in : 47:59"},
                 {"new pig", "Lvl 1, 0 / 60 - 80, Not enough gem to smash"}};
    for (const auto& each : cases) {
        PressButton(*app->scenes.Active().root, each.button);
        Run(1.5);
        std::string seen;
        for (const auto& text : app->scenes.Active().root->AllInChildren<Text>())
            seen += text->GetText() + ", ";
        EXPECT_THAT(seen, testing::HasSubstr(each.seen)) << each.button;
    }
}

} // namespace
