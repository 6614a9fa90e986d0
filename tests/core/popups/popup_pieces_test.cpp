/*
 * Checks single parts of pop-ups: a button that takes touches during its animation and beneath
 * effects, and a row that is scaled to fit a width.
 */
#include "core/popups/popup_pieces.h"
#include "core/screen_fixture.h"

namespace {

using PopupPiecesTest = ScreenTest;

TEST_F(PopupPiecesTest, TheMainButtonWorksWhileItStillAppears) {
    int clicks = 0;
    auto panel = Build().Panel({.size = {900, 600}});
    Popup::AddMainButton(panel, {.text = "Go", .at = {300, 0}}).OnClick([&clicks] { clicks++; });
    // The button's place counts from the middle of the panel's lower edge, 300 below the centre.
    Tap({300, -300});
    EXPECT_EQ(clicks, 1);
    Run(3); // it breathes
    // And through light.
    Popup::AddLight(Build(), {});
    Popup::AddGlow(Build(), {0, 0}, 800);
    Popup::AddConfetti(Build());
    Tap({300, -300});
    EXPECT_EQ(clicks, 2);
}

TEST_F(PopupPiecesTest, ARowThatGetsTooLongShrinksAndGrowsAgain) {
    auto row = Build().Row({.spacing = 20});
    Popup::ShrinkToWidth(row, 500);
    std::vector<engine::Ref<engine::SceneObject>> things;
    for (int i = 0; i < 5; i++) things.push_back(row.Image({.size = {180, 100}}));
    const auto width = [&row] { return row->Size().x * row.Object().LocalScale().x; };
    Run(0.1);
    // Five pictures and four gaps need 5 * 180 + 4 * 20 = 980, scaled down to 500.
    EXPECT_NEAR(width(), 500, 1);
    for (int i = 2; i < 5; i++) things[i]->SetActive(false);
    Run(0.1);
    // Two need 380, which fits unscaled.
    EXPECT_NEAR(width(), 380, 1);
}

} // namespace
