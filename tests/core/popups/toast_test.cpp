/*
 * Runs the one shared toast message through time and checks its alpha, its text and its size. The
 * tests open messages by PopupUtility and let frames pass.
 */
#include "core/popups/popup_lite_message.h"
#include "core/popups/popup_system.h"
#include "core/screen_fixture.h"

using namespace game;

namespace {

struct ToastTest : ScreenTest {
    engine::Ref<PopupLiteMessage> toast = PopupUtility::GetPopupLiteMessage();
    // An inactive toast counts as 0 whatever alpha its group was left with.
    float Alpha() { return toast->object->IsActive() ? toast->canvasGroup->alpha : 0; }
};

TEST_F(ToastTest, ShowsTheLastMessageForTwoSeconds) {
    PopupUtility::ForceClosePopupLiteMessage(); // of nothing
    for (const char* text : {"one", "two", "three"}) {
        PopupUtility::OpenPopupLiteMessage(text);
        Run(0.4);
        EXPECT_EQ(Alpha(), 1) << text; // faded in, and stays so
        if (text != std::string("three")) Run(0.1);
    }
    EXPECT_EQ(toast->messageText->GetText(), "three");
    // This ends 1.9 s after "three" was opened but 2.9 s after "one", so full alpha here shows
    // that each message starts the two seconds anew.
    Run(1.5);
    EXPECT_EQ(Alpha(), 1);
    Run(0.35);
    EXPECT_LT(Alpha(), 1);
    EXPECT_GT(Alpha(), 0);
    PopupUtility::OpenPopupLiteMessage("late"); // on its way out it comes back
    Run(0.4);
    EXPECT_EQ(Alpha(), 1);
    Run(2.2);
    EXPECT_FALSE(toast->object->IsActive());
}

TEST_F(ToastTest, GoesAtOnceAndComesAgain) {
    PopupUtility::OpenPopupLiteMessage("one");
    Run(1);
    PopupUtility::ForceClosePopupLiteMessage();
    EXPECT_FALSE(toast->object->IsActive());
    Run(3);
    PopupUtility::OpenPopupLiteMessage("two");
    // The new message has to fade in from the start, not go on from the alpha of 1 at which the
    // old one was closed.
    EXPECT_LT(Alpha(), 0.1);
    Run(0.4);
    EXPECT_EQ(Alpha(), 1);
}

TEST_F(ToastTest, IsAsLargeAsItsTextButFitsTheNarrowestScreen) {
    auto widthOf = [this](const std::string& text) {
        PopupUtility::OpenPopupLiteMessage(text);
        return engine::ui::RectTransform::Of(*toast->object)->Size();
    };
    // The spaces let the long text wrap, so it can grow in height when its width reaches the
    // limit.
    const engine::Vec2 brief = widthOf("No"), sentence = widthOf("There is no video to watch right now."),
                       story = widthOf(std::string(40, 'W') + " " + std::string(40, 'W') + " " +
                                       std::string(40, 'W'));
    EXPECT_LT(brief.x, 300);
    EXPECT_GT(sentence.x, brief.x * 2);
    EXPECT_EQ(sentence.y, brief.y);
    EXPECT_LE(story.x, 1440);
    EXPECT_GT(story.y, brief.y * 1.5f);
}

} // namespace
