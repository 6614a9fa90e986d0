/*
 * Presses the boosters offered before a level and checks buying, choosing and the lock. The
 * fixture builds a row with bare views and a stock of none, so a first press has to buy and only
 * later ones switch the choice on and off. Gems and stock live in the player's data, which each
 * test sets before it presses.
 */
#include "classic/boosters/head_start_boosters.h"
#include "core/popups/popup_lite_message.h"
#include "flow/level/level_flow_fixture.h"

namespace classic {
namespace {

struct HeadStartTest : game::LevelFlowTest {
    HeadStartTest() {
        Player().match3Data.headStartBoosterCounts = {0, 0, 0};
        row = app->scenes.Active().root->NewChild("row").Add<HeadStartBoosterRow>();
        for (auto& view : row->headStartBoosterViews) {
            engine::ui::Builder place(row->object->NewChild("booster"));
            view = place.Add<HeadStartBoosterView>();
            view->iconImage = place.Image({.picture = "icons/h_bomb"});
            view->countBgImage = place.Image({.picture = "ui/badge"});
            view->tickButton = place.Image({.picture = "icons/tick"});
            view->countText = place.Text({.text = "0"});
            view->costGameObject = place.Image({.picture = "icons/gem"});
            view->SetCount(0);
        }
    }
    engine::Ref<HeadStartBoosterRow> row;
};

TEST_F(HeadStartTest, AMissingBoosterIsBoughtAndThenChosen) {
    Player().gemCount = 20;
    const HeadStartBoosterView& view = *row->headStartBoosterViews[1];
    row->OnBoosterPressed(1);
    // The price is all 20 gems. Buying doesn't choose the booster yet; that takes the second
    // press, and a third takes the choice back.
    EXPECT_EQ(Player().gemCount, 0);
    EXPECT_EQ(view.countText->GetText(), "1");
    EXPECT_FALSE(view.costGameObject->IsActive());
    row->OnBoosterPressed(1);
    EXPECT_TRUE(row->boosterSelected[1]);
    EXPECT_TRUE(view.tickButton->object->IsActive());
    row->OnBoosterPressed(1);
    EXPECT_FALSE(row->boosterSelected[1]);

    row->OnBoosterPressed(0); // no gems are left
    // The store needs a moment to open before it is the top popup.
    Seconds(0.5f);
    EXPECT_EQ(Top(), game::PopupType::PopupGemStore);
}

TEST_F(HeadStartTest, ALockedOneTellsItsLevel) {
    Player().gemCount = 100;
    row->headStartBoosterViews[2]->Disable({0.5f, 0.5f, 0.5f, 1});
    row->OnBoosterPressed(2);
    EXPECT_EQ(game::PopupUtility::GetPopupLiteMessage()->messageText->GetText(), "Unlocks at level 17");
    // A locked booster must not be sold, even to a player with enough gems.
    EXPECT_EQ(Player().gemCount, 100);
}

} // namespace
} // namespace classic
