/*
 * Loads a small table written for the purpose, or the one that ships with the game, and checks
 * which text comes out for a key, a language and a label. A text is found by its row's key and the
 * column of the language, which is the chosen one or else that of the device. Labels that were
 * given a key follow a change of language at once, without a frame in between. The last tests go
 * over the program's sources and the shipped table, so that a missing row, text or letter fails
 * here.
 */
#include "core/player/model.h"
#include "core/run_fixture.h"
#include "core/texts/custom_localization.h"
#include "core/texts/localization_text.h"
#include "engine/draw/font.h"
#include "engine/files.h"

using namespace game;

namespace {

// A raw string, so \n in it is a backslash and an n. The rows hold the odd cases: a key that comes
// twice, a row without a key, a row that lacks its French cell, empty cells, and a tag with a >
// inside its attribute.
const std::string Table = R"(<?xml version="1.0" encoding="utf-8"?>
<texts>
  <!-- the first row names the columns -->
  <row key="KEY"><t>English</t><t>French</t><t>Polynesian</t></row>
  <row key="play"><t>Play</t><t>Jouer</t><t/></row>
  <row key="two_lines"><t>One\nTwo &amp; three</t><t>Un<b  size='5>4'>x</b >!</t></row>
  <row key="half"><t>Half</t><!-- later --></row>
  <row key="play"><t>Again</t></row>
  <row><t>Nameless</t></row>
  <row key="empty"><t></t><t/></row>
</texts>
)";

struct LocalizationTest : RunTest {};

TEST_F(LocalizationTest, ReadsEveryCellAsItWasWritten) {
    ASSERT_TRUE(CustomLocalization::LoadXML(Table));
    // The first row with a key wins: the later "Again" is only logged, like the row without a key.
    EXPECT_EQ(CustomLocalization::Get("play"), "Play");
    EXPECT_EQ(CustomLocalization::Get("KEY"), "English");
    // Without a language, \n becomes a line break; with one, the cell comes back as it stands in
    // the table. Entities and tags are left alone both ways.
    EXPECT_EQ(CustomLocalization::Get("two_lines"), "One\nTwo &amp; three");
    EXPECT_EQ(CustomLocalization::Get("two_lines", LanguageType::ENGLISH), "One\\nTwo &amp; three");
    EXPECT_EQ(CustomLocalization::Get("two_lines", LanguageType::FRENCH), "Un<b  size='5>4'>x</b >!");
    // An empty cell is a text of its own, unlike a key that isn't there.
    EXPECT_EQ(CustomLocalization::Find("empty"), "");
    EXPECT_EQ(CustomLocalization::Find("nothing"), std::nullopt);
    // The row exists but ends before the French column.
    EXPECT_EQ(CustomLocalization::Get("half", LanguageType::FRENCH), std::nullopt);
    EXPECT_TRUE(log.Has(R"(Node: <row key="play"><t>Again</t></row>ex)"));
    EXPECT_TRUE(log.Has("Node: <row><t>Nameless</t></row>ex"));

    LanguageType language;
    EXPECT_EQ(CustomLocalization::GetKey("Jouer", language), "play");
    EXPECT_EQ(language, LanguageType::FRENCH);
}

TEST_F(LocalizationTest, RefusesWhatIsNoTable) {
    // In turn: nothing at all, no declaration, a row without key or cells, a tag left open, and a
    // well-formed table with keys that is refused all the same.
    for (const char* text :
         {"", "<a/>", "<?xml version='1.0'?><a><b/></a>", "<?xml version='1.0'?><a><b></a>",
          "<?xml version='1.0'?><a><b key='x'><c>1</c></b><b key='y'><c>1</c></b></a>"})
        EXPECT_FALSE(CustomLocalization::LoadXML(text)) << text;
    // The last text had a row "x", so nothing of a refused table may stay behind.
    EXPECT_EQ(CustomLocalization::Get("x"), "");
}

TEST_F(LocalizationTest, AChosenLanguageShowsAtOnceAndStays) {
    CustomLocalization::LoadXML(Table);
    auto label = app->scenes.Active().root->NewChild("label").Add<engine::ui::Text>();
    label->SetKey("play");
    std::vector<LanguageType> heard;
    CustomLocalization::UpdateLanguageEvent() += [&](LanguageType language) { heard.push_back(language); };
    EXPECT_EQ(label->GetText(), "Play");
    CustomLocalization::SetLanguage(LanguageType::FRENCH);
    EXPECT_EQ(label->GetText(), "Jouer");
    // A key without a row is shown itself.
    label->SetKey("nothing");
    EXPECT_EQ(label->GetText(), "nothing");
    label->SetKey("empty"); // better the last text than a button without one
    EXPECT_EQ(label->GetText(), "nothing");
    EXPECT_EQ(heard, std::vector{LanguageType::FRENCH});

    // The table has to be loaded again after a restart, but the chosen language is remembered.
    Restart();
    CustomLocalization::LoadXML(Table);
    EXPECT_EQ(CustomLocalization::Get("play"), "Jouer");
    // Gives an empty text and doesn't fall back to another language.
    CustomLocalization::SetLanguage(LanguageType::DUTCH); // has no column
    EXPECT_EQ(CustomLocalization::Get("play"), "");
}

TEST_F(LocalizationTest, FollowsTheDeviceUntilOneIsChosen) {
    // Both have to be set before the table is loaded; UNKNOWN means that nothing was chosen yet.
    engine::Device::Get().language = engine::Language::French;
    PlayerData::Current().currentLanguage = LanguageType::UNKNOWN;
    CustomLocalization::LoadXML(Table);
    EXPECT_EQ(CustomLocalization::Get("play"), "Jouer");
}

TEST_F(LocalizationTest, ColoursWhatStandsInParentheses) {
    CustomLocalization::Load();
    auto label = app->scenes.Active().root->NewChild("label").Add<engine::ui::Text>();
    ApplyTextColorWithKey(label, "room1_start_tut_2", "ff8400");
    EXPECT_EQ(label->GetText(), "Pay for it with your <color=#ff8400>coins</color>.");
    // An unknown key leaves the label as it was, with its former key: the German text below still
    // belongs to that one.
    ApplyTextColorWithKey(label, "nothing", "ff8400");
    EXPECT_EQ(label->GetText().find("Pay"), 0u);

    CustomLocalization::SetLanguage(LanguageType::GERMAN);
    EXPECT_THAT(label->GetText(), testing::HasSubstr("<color=#ff8400>"));
    EXPECT_EQ(label->GetText().find("Pay"), std::string::npos);
    // A text set directly unties the label from its key, so the next change of language must not
    // overwrite it.
    label->SetText("something else");
    CustomLocalization::SetLanguage(LanguageType::ENGLISH);
    EXPECT_EQ(label->GetText(), "something else");
}

TEST_F(LocalizationTest, JapaneseAndChineseWriteTheirCharactersDifferently) {
    // One code point serves both languages, and it is the language that decides on the glyph.
    // Going back to Chinese at the end shows that the glyph isn't kept from the language before.
    auto sky = [&](LanguageType language) {
        CustomLocalization::SetLanguage(language);
        return app->Own<engine::Font>().GlyphOf(U'空');
    };
    const uint32_t chinese = sky(LanguageType::CHINESE);
    EXPECT_NE(sky(LanguageType::JAPANESE), chinese);
    EXPECT_EQ(sky(LanguageType::CHINESE), chinese);
}

// A label would show the bare key.
TEST_F(LocalizationTest, EveryKeyInTheProgramHasItsRow) {
    CustomLocalization::Load();
    int keys = 0;
    // The path is relative, so the test has to be started in the folder that holds src.
    for (const auto& file : std::filesystem::recursive_directory_iterator("src")) {
        if (file.path().extension() != ".cpp") continue;
        const std::string source = *engine::ReadText(file.path());
        const std::string_view before = ".key = \"";
        for (size_t at = 0; (at = source.find(before, at)) != source.npos; keys++) {
            // Moves behind the opening quote; the key then runs up to the next quote, and the
            // search goes on from there.
            at += before.size();
            const std::string key = source.substr(at, source.find('"', at) - at);
            EXPECT_TRUE(CustomLocalization::Find(key)) << key << " in " << file.path();
        }
    }
    // If the way keys are written changed, the search would find nothing and the loop would pass
    // without checking anything.
    EXPECT_GT(keys, 100);
}

// The table that the game ships with.
TEST_F(LocalizationTest, EveryTextIsThereInEveryLanguageWithLettersThatCanBeShown) {
    CustomLocalization::Load();
    EXPECT_EQ(log.errors, 0) << log.text;
    auto xml = *engine::ReadText(ASSETS_FOLDER "/resources/language.xml");
    engine::Font font;
    int keys = 0;
    for (size_t at = 0; (at = xml.find("<row key=\"", at)) != xml.npos; keys++) {
        // The length of the searched text, up to and including the opening quote.
        at += 10;
        std::string key = xml.substr(at, xml.find('"', at) - at);
        const std::string english = CustomLocalization::Get(key);
        for (const auto& language : engine::NamesOf<LanguageType>) {
            if (language.value == 0) continue;
            // A missing cell is made to fail like an empty one.
            auto text = CustomLocalization::Get(key, LanguageType(language.value)).value_or("");
            EXPECT_NE(text, "") << key << " in " << language.name;
            // A placeholder has to be in the translation exactly when it is in the English text;
            // how often it occurs isn't compared.
            for (const char* hole : {"{0}", "xxx"})
                EXPECT_EQ(text.find(hole) == text.npos, english.find(hole) == english.npos) << text;
            // The path serves to turn the text into whole code points, since a letter may take
            // several bytes. Glyph 0 is the one a font shows for letters it lacks.
            for (char32_t letter : std::filesystem::path(text).u32string())
                EXPECT_NE(font.GlyphOf(letter), 0u) << text;
        }
    }
    EXPECT_GT(keys, 100);
}

} // namespace
