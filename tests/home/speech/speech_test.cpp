/*
 * Checks how spoken lines are typed out letter by letter and how taps, skips and new dialogues
 * drive the controller. TypedText is tested alone on its markup. The fixture joins a real view to
 * a controller and counts the ends it reports. Times are measured in frames of a sixtieth of a
 * second, and a visible next mark tells that a line is complete.
 */
#include <gtest/gtest.h>

#include "core/screen_fixture.h"
#include "core/texts/custom_localization.h"
#include "home/hud/dialogue_controller.h"

namespace Decor {
namespace {

using game::Dialogue;
using game::DialogueSide;
using game::LanguageType;

// The unseen rest stays in the string in a transparent colour. When the cut falls inside a
// coloured word, the colour is closed before the rest: three letters of the last text give a
// coloured b, and the hidden part has no colour tags of its own.
TEST(TypedText, ComesLetterByLetter) {
    const struct {
        const char* text;
        int length, letters;
        const char* shown; // what is unseen yet in brackets
    } cases[] = {
        {"abc", 3, 0, "[abc]"},
        {"abc", 3, 2, "ab[c]"},
        {"abc", 3, 3, "abc"},
        {"", 0, 0, ""},
        {"你好吗", 3, 1, "你[好吗]"}, // letters of three bytes
        {"é<b", 3, 2, "é<[b]"},       // not a tag
        {"a <color=#ff8400>big</color> cat", 9, 2, "a [big cat]"},
        {"a <color=#ff8400>big</color> cat", 9, 3, "a <color=#ff8400>b</color>[ig cat]"},
        {"a <color=#ff8400>big</color> cat", 9, 6, "a <color=#ff8400>big</color> [cat]"},
    };
    for (const auto& c : cases) {
        const TypedText text(c.text);
        std::string shown = text.First(c.letters);
        const std::string unseen = "<color=#00000000>";
        // 25 is the opening tag's 17 characters plus 8 for the closing one. What lies between them
        // goes into brackets, which expects the hidden part to run to the end of the string.
        if (size_t at = shown.find(unseen); at != shown.npos)
            shown =
                shown.substr(0, at) + "[" + shown.substr(at + unseen.size(), shown.size() - at - 25) + "]";
        EXPECT_EQ(shown, c.shown);
        EXPECT_EQ(text.Length(), c.length) << c.text;
    }
}

// Each key tells the number of letters, the same in both languages, so one set of expected times
// fits both.
constexpr const char* Texts = R"(<?xml version="1.0" encoding="utf-8"?><texts>
    <row key="KEY"><t>English</t><t>Chinese</t></row>
    <row key="twenty"><t>What a nice kitchen!</t><t>这个厨房真漂亮我们一起来喝杯热茶吧好不好</t></row>
    <row key="ten"><t>Come here!</t><t>大家快来看看新的房间</t></row>
    <row key="five"><t>Cake!</t><t>吃蛋糕吧!</t></row>
</texts>)";

// Shows three lines of 20, 10 and 5 letters. The first is spoken on the left, the others on the
// right by one character.
struct Speech : ScreenTest {
    engine::Ref<DialogueView> view = engine::Instantiate(
        engine::Template<DialogueView>(
            "speech", [](engine::Builder& b) { return BuildDialogueView(engine::ui::Builder(b)); }),
        canvas->object);
    engine::Ref<DialogueController> controller = Build().Empty({}).Add<DialogueController>();
    std::vector<Dialogue> lines{{"twenty", DialogueSide::Left, {"baker"}},
                                {"ten", DialogueSide::Right, {"sailor"}},
                                {"five", DialogueSide::Right, {"sailor", "proud"}}};
    int ends = 0;

    Speech() {
        game::CustomLocalization::LoadXML(Texts);
        controller->view = view;
        controller->Initialize();
        controller->FinishEvent += [this] { ends++; };
    }
    bool IsWhole() const { return view->nextMark->IsActive(); }
    double SecondsToTheEndOfTheLine() {
        int frames = 0;
        // Gives up after 600 frames, ten seconds, so a line that never completes fails the test
        // instead of hanging it.
        for (; !IsWhole() && frames < 600; frames++) app->Frame();
        return frames / 60.0;
    }
};

TEST_F(Speech, TakesATenthOfASecondForALetter) {
    for (LanguageType language : {LanguageType::ENGLISH, LanguageType::CHINESE}) {
        game::CustomLocalization::SetLanguage(language);
        controller->ShowDialogues(lines, 0);
        // The first letter comes at once after the lead-in, so 20 letters take 19 steps of a
        // tenth, 1.9 seconds. The lead-in is 0.75 seconds for the first line and 0.5 for the later
        // ones.
        EXPECT_NEAR(SecondsToTheEndOfTheLine(), 0.75 + 1.9, 0.05);
        Tap({0, 0});
        EXPECT_NEAR(SecondsToTheEndOfTheLine(), 0.5 + 0.9, 0.07);
        Tap({0, 0});
        EXPECT_NEAR(SecondsToTheEndOfTheLine(), 0.5 + 0.4, 0.07);
        // A tap on the last complete line closes the dialogue.
        Tap({0, 0});
        Run(0.6);
        EXPECT_FALSE(view->object->IsActive());
        EXPECT_EQ(std::exchange(ends, 0), 1);
    }
}

TEST_F(Speech, TwoQuickTapsAreOne) {
    controller->ShowDialogues(lines, 0);
    Run(0.7);
    Tap({0, 0}); // before the first letter
    Run(0.2);
    EXPECT_FALSE(IsWhole());
    // Once letters are coming, a tap shows the whole line instead of going on.
    Tap({0, 0});
    EXPECT_TRUE(IsWhole());
    // A tap this soon after the one that completed the line is dropped; a tenth of a second later
    // it leads on.
    Run(0.15);
    Tap({0, 0});
    EXPECT_TRUE(IsWhole()); // still the first line
    Run(0.1);
    Tap({0, 0});
    EXPECT_FALSE(IsWhole());
    Tap({0, 0}); // the second line hasn't begun
    Run(0.7);
    EXPECT_TRUE(view->object->IsActive());
    // The second line is spoken on the right, so its character has replaced the one on the left.
    EXPECT_TRUE(view->rightCharacter->object->IsActive());
    EXPECT_FALSE(view->leftCharacter->object->IsActive());
    EXPECT_EQ(ends, 0);
}

TEST_F(Speech, ASecondDialogueBeginsAnew) {
    int touched = 0;
    Build().Button({.picture = "ui/button_green"}).OnClick([&] { touched++; });
    // Puts the view above the button, so that the button hears a tap just when the view lets it
    // through.
    view->object->SetSiblingIndex(100);

    controller->ShowDialogues({lines[2]}, 0);
    SecondsToTheEndOfTheLine();
    Tap({0, 0});
    EXPECT_EQ(ends, 1);
    Tap({0, 0});
    EXPECT_EQ(touched, 1); // the room is free while the bars still leave
    // Starts while the first dialogue is still leaving. The old exit must neither hide the view
    // nor report another end.
    controller->ShowDialogues({lines[2], lines[1]}, 1);
    Run(0.8);
    Tap({0, 0});
    Run(0.3);
    EXPECT_TRUE(view->object->IsActive());
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(touched, 1);

    // Skipping ends the second dialogue and the direct call ends the third, which makes three ends
    // in all. The third must not open later, after its end.
    view->skipButton->Press();
    controller->ShowDialogues(lines, 1);
    controller->DialogueFinish(); // nothing follows an end
    Run(2);
    EXPECT_FALSE(view->object->IsActive());
    EXPECT_EQ(ends, 3);
    Tap({0, 0});
    EXPECT_EQ(touched, 2);
}

} // namespace
} // namespace Decor
