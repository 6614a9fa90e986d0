/*
 * Plays the home scene as a player would and checks what it shows, sells, pays out and saves. A
 * test first sets the player's record and the feature table, then enters the scene, presses
 * buttons or raises events, lets frames run and looks at the result. The waits belong to what is
 * checked: several end just before or just after something is due. Greeting takes the place of
 * real pop-ups and leaves the type last shown in a static field, which outlives scenes and tests.
 * Calling Begin in the middle of a test plays a kill, and what was fetched from a scene has to be
 * fetched again after the next entering.
 */
#include "core/basics/date_time_utility.h"
#include "core/basics/event_dispatcher.h"
#include "core/popups/popup_lite_message.h"
#include "core/sound/audio_manager.h"
#include "engine/input/input.h"
#include "engine/lists.h"
#include "engine/little_room.h"
#include "events/quests/global_event_observer.h"
#include "flow/lessons/place_on_screen.h"
#include "home/home_fixture.h"
#include "home/hud/feature_button.h"
#include "home/hud/room_scroll_page_view.h"
#include "home/hud/subscription_panel.h"
#include "home/items/transition_event.h"
#include "home/popup_decor_completed_reward.h"
#include "home/start_popups.h"
#include "rewards/give_rewards.h"
#include "shop/add_shop.h"
#include "shop/piggy_bank/piggy_bank_utility.h"
#include "shop/store/senior_member_manager.h"

using namespace Decor;
using game::Feature;
using game::PopupType;

namespace {

// ---- the arrival

TEST_F(HomeTest, ShowsTheRoomOnEveryScreen) {
    EnterHome();
    EXPECT_FLOAT_EQ(engine::Camera::Main()->size, 32.8125f); // 16:9
    engine::Screen::Get().width = 2520;                      // a window may change its shape
    Run(0.05);
    // The width in view stays the same: 32.8125 * 16/9 and 25 * 21/9 are both 58.33. A wider
    // window therefore gets a smaller size.
    EXPECT_FLOAT_EQ(engine::Camera::Main()->size, 25);
    EXPECT_EQ(Shop().activeIconList.size(), 3u);
    EXPECT_EQ(Player().brightnestData.GetUnlockedRoomData(1)->enterTimeCount, 1);
    EXPECT_TRUE(game::AudioManager::Instance()->musicSource->IsPlaying());
}

// What greets the player, by type.
struct Greeting : Popup::PopupBase {
    void Show() override {
        canClose = true;
        shown = int(type);
    }
    // Closing does not reset it, so a check for "nothing came" has to set it to 0 beforehand.
    static inline int shown = 0;
};
// One recipe serves for all types: the pop-up's own type tells which of them was opened.
engine::Ref<Popup::PopupBase> GreetingRecipe(engine::ui::Builder& build) {
    return build.Empty({.name = "greeting"}).Add<Greeting>();
}

// Goes through the choice of a greeting by calling HandleStartPopups directly, then through its
// timing in the scene itself. The second half builds on what the last row of the table leaves
// behind.
TEST_F(HomeTest, GreetsWithWhatIsDue) {
    constexpr PopupType all[] = {PopupType::PopupRating,        PopupType::PopupHalloween,
                                 PopupType::PopupChristmasSale, PopupType::PopupMonthlyPack,
                                 PopupType::PopupWeeklyPack,    PopupType::PopupStarterPack,
                                 PopupType::PopupDailyBonus,    PopupType::PopupChristmasReward};
    for (PopupType type : all) Popup::AddPopup(type, {"greeting", GreetingRecipe});

    struct Case {
        int level;
        std::vector<Feature> on;
        PopupType popup;
    };
    // The level decides as well as the features: the daily bonus goes before the monthly pack at
    // 20, but behind the starter pack at 10.
    for (const Case& c : {
             Case{16, {}, PopupType::PopupRating},
             Case{22, {Feature::HalloweenPack}, PopupType::PopupHalloween},
             Case{22, {Feature::ChristmasPack, Feature::MonthlyPack}, PopupType::PopupChristmasSale},
             Case{20, {Feature::MonthlyPack}, PopupType::PopupMonthlyPack},
             Case{20,
                  {Feature::MonthlyPack, Feature::ChristmasPack, Feature::DailyBonus},
                  PopupType::PopupDailyBonus},
             Case{15, {Feature::WeeklyPack}, PopupType::PopupWeeklyPack},
             Case{10, {Feature::StarterPack, Feature::DailyBonus}, PopupType::PopupStarterPack},
         }) {
        // Sets all features and not just those of the row, or the ones from the row before would
        // stay on. The answer is captured by value, as the function is called long after this turn
        // of the loop.
        for (int i = 0; i < int(Feature::Count); i++) {
            const bool isOn = engine::Contains(c.on, Feature(i));
            game::Features(Feature(i)).available = [isOn] { return isOn; };
        }
        Player().match3Data.level = c.level;
        Greeting::shown = 0;
        HandleStartPopups(false);
        Run(1.6);
        EXPECT_EQ(Greeting::shown, 0) << "before the first level of a run";
        HandleStartPopups(true);
        Run(1.6);
        EXPECT_EQ(Greeting::shown, int(c.popup)) << "at level " << c.level;
        Popup::PopupSystem::Instance()->CloseAllPopupsImmediately();
    }

    Player().WinStreakAnim = true;
    EnterHome();
    Run(2.3);
    // Level 10 and the starter pack are still set from the last row, and so is the type shown.
    // This check therefore says that nothing else has come after 2.35 s; by 2.65 s the reward has.
    EXPECT_EQ(Greeting::shown, int(PopupType::PopupStarterPack));
    Run(0.3);
    EXPECT_EQ(Greeting::shown, int(PopupType::PopupChristmasReward));

    // Never over what the player has opened himself.
    Popup::PopupSystem::Instance()->CloseAllPopupsImmediately();
    EnterHome();
    Popup::PopupSystem::GetOpenBuilder().SetType(PopupType::PopupRating).Open();
    // Longer than the greeting took above. It has to wait while another pop-up is open, and to
    // come once that is closed instead of being dropped.
    Run(5);
    EXPECT_EQ(Greeting::shown, int(PopupType::PopupRating));
    Popup::PopupSystem::Instance()->ClosePopup();
    Run(1.6);
    EXPECT_EQ(Greeting::shown, int(PopupType::PopupChristmasReward));
}

TEST_F(HomeTest, OffersWhatThereIsWhenNothingIsDue) {
    using enum PopupType;
    for (PopupType type : {PopupLikeFb, PopupSubYoutube, PopupGemStore})
        Popup::AddPopup(type, {"greeting", GreetingRecipe});
    Player().match3Data.level = 21;
    // Gathers the types seen over many visits, since a single one shows one offer at most. Were
    // three offers equally likely, the chance that a given one stays away for 100 visits would be
    // (2/3)^100, less than 10^-17. No frame runs between the call and the look at the top pop-up,
    // so an offer has to open within the call.
    const auto offers = [] {
        std::set<PopupType> seen;
        for (int visit = 0; visit < 100; visit++) {
            HandleStartPopups(true);
            if (auto offer = Popup::PopupSystem::Instance()->TopPopup()) seen.insert(offer->type);
            Popup::PopupSystem::Instance()->CloseAllPopupsImmediately();
        }
        return seen;
    };
    EXPECT_THAT(offers(), testing::UnorderedElementsAre(PopupLikeFb, PopupSubYoutube, PopupGemStore));
    Player().fbLiked = Player().ytSub = true;
    EXPECT_THAT(offers(), testing::ElementsAre(PopupGemStore));
}

TEST_F(HomeTest, SaysOnceARunThatNothingCanBeSaved) {
    // Has to live through both turns of the loop: in the second one saving still fails, and yet
    // nothing may be said.
    const LittleRoom none(0);
    for (const char* said : {"Your progress can't be saved. Is the device full?", ""}) {
        // Emptied, so that the second turn can tell silence from the message left by the first.
        game::PopupUtility::GetPopupLiteMessage()->SetText("");
        EnterHome();
        EnterHome(); // who leaves it is saved
        Run(1.5);
        EXPECT_EQ(game::PopupUtility::GetPopupLiteMessage()->messageText->GetText(), said);
    }
}

TEST_F(HomeTest, ARecordWithoutARoomBeginsInTheFirst) {
    // Rooms 0 and 99 are not in the table. Room 2 is, but the new record does not list it as
    // unlocked. Three icons show that the first room was loaded, as the second has only two
    // things.
    for (int room : {0, 2, 99}) {
        Player().brightnestData = {.currentRoomId = room};
        EnterHome();
        EXPECT_EQ(Shop().activeIconList.size(), 3u);
        EXPECT_EQ(Player().brightnestData.currentRoomId, 1);
    }
}

TEST_F(HomeTest, ARoomThatCannotBeLoadedLeavesTheMenus) {
    // The app has already started with its table, which still names the room; the files are
    // missing only when the scene wants them.
    std::filesystem::remove_all(folder + "/assets/streaming/one");
    EnterHome();
    Raise(UITransitionEventId::ShowRoomView);
    Run(0.5);
    EXPECT_TRUE(home->uiTransitionDirector->roomPageView->object->IsActive());
}

// ---- a room is finished

TEST_F(HomeTest, AFinishedRoomPaysAndOpensTheNext) {
    // Counts over both rooms: 3 + 2 things at first, and the 2 of the second room once the first
    // is finished.
    const auto& furnitureLeft = game::GlobalEventObserver::Instance().furnitureLeft;
    EnterHome();
    Item("cat")->subVisuals[0].defaultVariant = {}; // before it is bought nothing is there
    EXPECT_EQ(furnitureLeft(), 5);
    for (const char* item : {"sofa", "lamp", "cat"}) {
        // Asked before each purchase, the last one too: two things of three must not open the next
        // room.
        EXPECT_FALSE(Player().brightnestData.GetUnlockedRoomData(2));
        Buy(item);
    }
    EXPECT_EQ(furnitureLeft(), 2);
    // The reward has to come between 15.5 and 15.7 s after the last purchase.
    Run(15.5);
    EXPECT_FALSE(Popup<PopupDecorCompletedReward>());
    Run(0.2); // the show lasts 15.6 s
    auto reward = Popup<PopupDecorCompletedReward>();
    ASSERT_TRUE(reward);
    // The player begins with 350 coins and has paid 3 * 10. Collecting adds 500, which makes the
    // 820 below.
    EXPECT_EQ(Player().cointCount, 320);
    const auto& goods = reward->currencyRewards;
    EXPECT_NE(goods.at(0)->object->Position(), goods.at(1)->object->Position()) << "one hides the other";
    Run(0.6);
    reward->PlayCollectItems();
    Run(1);
    EXPECT_EQ(Player().cointCount, 820);
    // The division drops the begun minute: anything from 1740 to 1799 seconds gives 29.
    EXPECT_EQ(Player().stamina.GetInfinityRemainingTime() / 60, 29);
    EXPECT_TRUE(IsInReach("play"));
    EXPECT_TRUE(Shop().IsTouchEnabled);
    EXPECT_FALSE(Shop().selectedItemInfoView->object->IsActive());
    EXPECT_FALSE(Shop().variantSelectView->object->IsActive());
    // The show takes the things away and brings them back. Each has to end with look 0, the one
    // that was kept.
    for (const char* item : {"sofa", "lamp", "cat"}) EXPECT_EQ(Item(item)->primaryData->variantIndex, 0);
    EXPECT_TRUE(Item("cat")->subVisualSpriteRenderers[0]->object->IsActive());

    Raise(UITransitionEventId::ShowRoomView);
    Run(0.5);
    const auto pages = home->uiTransitionDirector->roomPageView;
    // Pages count from 0 and rooms from 1, so page 0 is room 1.
    EXPECT_EQ(pages->GetRoomPageElement(0)->unlockCountText->GetText(), "3/3");
    EXPECT_EQ(pages->GetRoomPageElement(1)->unlockCountText->GetText(), "0/2");
    pages->scroll->GoToPage(1);
    Run(0.5);
    pages->enterButton->Press();
    Run(4);
    // Entering the other room has loaded the scene anew, and the controller from before belongs to
    // the old one.
    home = engine::Find<GameDecorController>();
    EXPECT_TRUE(Item("stove"));
    EXPECT_EQ(Player().brightnestData.GetUnlockedRoomData(1)->boughtItemData.size(), 3u);
}

TEST_F(HomeTest, NeighboursHaveTheLastWordBeforeTheShow) {
    // Changes the table itself, so it holds for both cases. These words belong to the room and
    // follow those of the thing bought last.
    game::RoomDataTable::Instance().GetRoomDataWithId(1)->completeDialogs = {{"good_evening"}};
    struct Case {
        const char* spokenOf; // where it's the lamp, nobody has a word for the cat
        std::vector<std::string> lines;
    };
    for (const Case& c : {Case{"cat", {"Good morning!", "Good evening!"}}, Case{"lamp", {"Good evening!"}}}) {
        Player().brightnestData = {}; // begins anew
        EnterHome();
        Item(c.spokenOf)->dialogues = {{"good_morning"}};
        // Buy also ends a dialogue that a purchase starts. In the second case the lamp's words are
        // over here, and just the room's are left for the end.
        for (const char* item : {"sofa", "lamp"}) Buy(item);
        Pay("cat");
        // Pressed here instead of through Keep, which would finish the very dialogue that is to be
        // read.
        Shop().variantSelectView->applyButton->Press();
        const auto speech = home->dialogueController->view;
        for (const std::string& said : c.lines) {
            Run(4);
            EXPECT_EQ(speech->dialogText->GetText(), said);
            EXPECT_TRUE(Shop().IsTouchEnabled);
            speech->panel->OnPointerDownAction();
        }
        // No frame runs between the last tap and this check: the tap that ends the talk has to
        // start the show.
        EXPECT_FALSE(Shop().IsTouchEnabled) << "the show has begun";
    }
}

// The debt has to be in the files, since Begin carries over nothing else. The first restart comes
// after the payment but before a look is kept, and the reward must still appear, without the show.
// The second comes after the reward was closed, and it must not be given again: 350 - 30 + 500
// stays 820.
TEST_F(HomeTest, TheRewardIsOwedUntilItIsThere) {
    EnterHome();
    for (const char* item : {"sofa", "lamp"}) Buy(item);
    Pay("cat"); // the last payment, and nothing after it
    Begin();
    EnterHome();
    Run(1);
    ASSERT_TRUE(Popup<PopupDecorCompletedReward>());
    Popup::PopupSystem::Instance()->CloseAllPopupsImmediately(); // however it closes
    EXPECT_EQ(Player().cointCount, 820);
    Begin();
    EnterHome();
    Run(1);
    EXPECT_FALSE(Popup<PopupDecorCompletedReward>());
    EXPECT_EQ(Player().cointCount, 820);
}

TEST_F(HomeTest, FromAFinishedRoomThePagesLeadToTheNextAndBack) {
    EnterHome();
    // Unlocked by hand, which spares the purchases and the long show.
    Player().brightnestData.SetUnlockRoom(2);
    Raise(UITransitionEventId::ShowRoomView);
    Run(0.5);
    // No page is chosen before this press. The pages have to stand at the newly opened room by
    // themselves, or room 2 would not be entered.
    engine::Find<RoomScrollPageView>()->enterButton->Press();
    Run(0.1);
    // A key pressed during the change must do nothing: the new room is entered all the same and no
    // pop-up is open afterwards.
    engine::InjectKey(engine::Key::Escape, true); // the curtain is down
    Run(3);
    EXPECT_EQ(Player().brightnestData.currentRoomId, 2);
    EXPECT_FALSE(Popup::PopupSystem::Instance()->IsShowingPopup());

    Raise(UITransitionEventId::ShowRoomView);
    Run(0.5);
    const auto pages = engine::Find<RoomScrollPageView>();
    pages->scroll->GoToPage(0);
    Run(0.5);
    pages->enterButton->Press();
    Run(3);
    EXPECT_EQ(Player().brightnestData.currentRoomId, 1);
}

TEST_F(HomeTest, AKillInTheShowLosesNothing) {
    EnterHome();
    for (const char* item : {"sofa", "lamp", "cat"}) Buy(item);
    Run(8); // the things have gone, to come back one by one
    // Saved in the middle on purpose. While the things are off the screen, the record that reaches
    // the file must still hold the look of each, and that the reward is owed.
    game::Model::Instance().Save();
    Begin();
    EnterHome();
    Run(1);
    EXPECT_TRUE(Popup<PopupDecorCompletedReward>());
    for (const char* item : {"sofa", "lamp", "cat"}) EXPECT_EQ(Item(item)->primaryData->variantIndex, 0);
}

// ---- what is seen

TEST_F(HomeTest, WhatAThingCostsIsSeenBefore) {
    Player().isSeniorMember = true;
    // The fixture's clock stands in March 2026, so the membership is still running. It takes a
    // fifth off the price: 10 becomes 8, and 350 coins become 342.
    Player().subSeniorMemberTime = "2026-12-01 00:00:00";
    EnterHome();
    Shop().OnDesignIconTouched(Item("sofa"));
    const auto& price = *Shop().selectedItemInfoView;
    EXPECT_EQ(price.costText->GetText(), "8");
    EXPECT_EQ(price.originCostText->GetText(), "10");
    Pay("sofa");
    EXPECT_EQ(Player().cointCount, 342);
}

TEST_F(HomeTest, ALookThatCantBePaidForCantBeKept) {
    EnterHome();
    Pay("lamp");
    const auto& looks = *Shop().variantSelectView;
    // All looks can be tried on, also those the player has no gems for; it is the button for
    // keeping one that is barred.
    for (const auto& look : looks.elements) EXPECT_TRUE(look->object->IsActive());
    Shop().variantSelectView->SelectVariant(1);
    EXPECT_EQ(looks.applyFace->sprite, looks.applySpriteDisable);
    // Exactly the price of look 1. The button has to notice the new gems by itself, without the
    // look being chosen again.
    Player().AddGem(2);
    Run(0.05);
    EXPECT_EQ(looks.applyFace->sprite, looks.applySpriteNormal);
}

TEST_F(HomeTest, LooksStayOnAScreenThatGetsNarrower) {
    engine::Screen::Get().width = 2520;
    EnterHome();
    // Moves the looks of the cat far to the right, where a narrower screen would cut their panel
    // off.
    for (auto& look : Item("cat")->subVisuals[0].collectionOfVariant) look.offset.x = 40;
    Pay("cat");
    Run(0.3);
    // The panel is already open and was placed for the wide screen, so it has to be placed again
    // for this one.
    engine::Screen::Get().width = 1440;
    Run(0.05);
    EXPECT_LT(game::PlaceOnScreen(Shop().variantSelectView->object)->Max().x, 1440);
}

TEST_F(HomeTest, TheLooksLieBesideTheirThing) {
    ShowRealRooms();
    EnterHome();
    for (const auto& item : Shop().remainingItems) {
        // Chosen directly, without paying, so that the whole room can be gone through in one
        // visit.
        Shop().selectedItem = item;
        Shop().ShowItemVariant();
        EXPECT_TRUE(Shop().variantSelectView->applyFace->sprite);
        const VariantElementUIView& look = *Shop().variantSelectView->elements[0];
        EXPECT_TRUE(look.image->sprite);
        EXPECT_LT(look.image->Rect().Size().y, 300) << item->Id() << " is far larger than its tile";
        const engine::Rect thing = item->Place();
        const float panel = Shop().variantSelectView->object->Position().y;
        // The panel has to stand above or below the thing, not on it. For a thing 10 high with its
        // centre at 20, that means under 15 or over 25.
        EXPECT_GT(std::abs(panel - thing.Center().y), thing.height / 2) << item->Id();
    }
}

TEST_F(HomeTest, ButtonsOfEditModeStayWithTheirThings) {
    EnterHome();
    const auto icon = Item("sofa")->icon;
    // Moved after entering, so a button placed by the position from the room's file would miss it.
    // The narrower screen then changes where the icon is seen, and the button has to follow within
    // three frames.
    icon->SetLocalPosition({20, 0, 0});
    Raise(UITransitionEventId::ShowEdit);
    engine::Screen::Get().width = 1440;
    Run(0.05);
    const auto button = engine::FindObject("item");
    EXPECT_NEAR(button->Position().x, icon->Position().x, 0.01);
    EXPECT_EQ(button->Get<engine::ui::Image>()->sprite->name, "home/edit_offered");
}

TEST_F(HomeTest, HudAndIconsFollowWhatLiesOverTheRoom) {
    EnterHome();
    // Asks for the place and not whether the object is active, since a part of the HUD that has
    // left the screen may still be active. The viewport runs from 0 to 1 both ways.
    const auto isShown = [&](const char* name) {
        auto rect = engine::FindObject(name)->Get<engine::ui::RectTransform>();
        const engine::Vec3 place = engine::Camera::Main()->WorldToViewport(rect->object->Position());
        return place.x > 0 && place.x < 1 && place.y > 0 && place.y < 1;
    };
    // Takes the first icon for all of them. It may be switched off or merely faded out, so both
    // are asked.
    const auto areIconsShown = [&] {
        const auto icon = Shop().activeIconList[0]->Get<engine::SpriteRenderer>();
        return icon->object->IsActive() && icon->color.a > 0;
    };
    using enum UITransitionEventId;
    struct Step {
        std::function<void()> happens;
        bool play, coins, icons;
        int line = __builtin_LINE(); // where it stands below
    };
    auto& popups = *Popup::PopupSystem::Instance();
    Popup::AddPopup(PopupType::PopupRating, {"greeting", GreetingRecipe});
    const auto openPopup = [&] {
        popups.ShowPopup(PopupType::PopupRating, Popup::CurrentPopupBehaviour::Close, true, false, 0);
    };
    // Wraps the event in a function, so that it is raised when its step is reached and not while
    // the table is built.
    const auto raise = [](UITransitionEventId event) { return [event] { Raise(event); }; };
    // Frames run between press and release, so that each is seen on its own, as with a real
    // finger.
    const auto touchBeside = [&] { // what is open
        for (bool isDown : {true, false}) {
            engine::InjectMouseButton(0, isDown, {60, 540});
            Run(0.05);
        }
    };
    const auto& views = *home->uiTransitionDirector;
    // A row holds what happens and whether the play button, the coins and the icons are to be seen
    // 0.6 s later. It starts from the state the row before it left, so rows can't be moved or
    // dropped one by one. Pressing "item" in edit mode, for example, opens the price the first
    // time; the second time the sofa is already bought and its looks open instead.
    const Step steps[] = {
        {raise(ShowEdit), false, false, false},
        {[&] { views.editRoomView->exitButton->Press(); }, true, true, true},
        {raise(ShowEdit), false, false, false}, // again, before the other has ended
        {raise(HideEdit), true, true, true},
        {raise(ShowRoomView), false, false, false},
        {[&] { views.roomPageView->exitButton->Press(); }, true, true, true},
        {raise(ShowDialog), false, false, false},
        {openPopup, false, false, false},
        {[&] { popups.ClosePopup(); }, false, false, false}, // somebody still speaks
        {raise(HideDialog), true, true, true},
        {[&] { Shop().OnDesignIconTouched(Item("sofa")); }, false, true, true},
        {openPopup, false, false, false},
        {[&] { popups.ClosePopup(); }, true, true, true}, // the price has gone
        {raise(ShowEdit), false, false, false},           // it sells, too, and ends with that
        {[&] { engine::FindObject("item")->Get<engine::ui::Button>()->Press(); }, false, true, true},
        {touchBeside, true, true, true},
        {[&] { Pay("sofa"); }, false, true, false},
        {touchBeside, false, true, false}, // what is paid for needs a look
        {[&] { Keep(); }, true, true, true},
        {[&] { Shop().OnDesignItemTouched(Item("sofa")); }, false, true, false}, // its looks
        {[&] { Shop().variantSelectView->SelectVariant(1); }, false, true, false},
        {touchBeside, true, true, true},
        {raise(ShowEdit), false, false, false},
        {[&] { engine::FindObject("item")->Get<engine::ui::Button>()->Press(); }, false, false, false},
        {[&] { EXPECT_TRUE(IsInReach("keep")); }, false, false, false},
        {[&] { Shop().variantSelectView->exitButton->Press(); }, false, false, false}, // back to edit mode
        {[&] { views.editRoomView->exitButton->Press(); }, true, true, true},
    };
    for (const Step& step : steps) {
        const testing::ScopedTrace trace(__FILE__, step.line, "after this step");
        step.happens();
        Run(0.6);
        EXPECT_EQ(isShown("play"), step.play);
        // Asked besides the place, as a button on the screen can still lie under something that
        // takes the touch.
        EXPECT_EQ(IsInReach("play"), step.play);
        EXPECT_EQ(isShown("coins"), step.coins);
        EXPECT_EQ(areIconsShown(), step.icons);
    }
    EXPECT_EQ(Item("sofa")->primaryData->variantIndex, 0) << "the other look was only tried";
    EXPECT_FALSE(views.editRoomView->object->IsActive());
}

TEST_F(HomeTest, CountersCountAndCoinsFly) {
    EnterHome();
    const auto coins = Shop().currencyView->coinText;
    EXPECT_EQ(coins->Shown(), 350);
    // Moves only the number shown, and the player's coins stay as they are. From 350 it must be on
    // its way after half a second and stand at 500 after a whole one.
    game::EventDispatcher<game::GlobalEventId>::Instance().NotifyEvent(game::GlobalEventId::CoinAnimChange,
                                                                       std::array<int, 2>{500, 1000});
    Run(0.5);
    EXPECT_GT(coins->Shown(), 350);
    EXPECT_LT(coins->Shown(), 500);
    Run(0.5);
    EXPECT_EQ(coins->Shown(), 500);

    auto flight = Shop().selectedItemInfoView->flyingCoin;
    const engine::Vec2 from(flight->sourceTransform->Position());
    // What the call returns depends on the target: 0.75 for one 40 units below the start, 0.6 for
    // one just 1 unit beside it.
    EXPECT_FLOAT_EQ(flight->StartWithTarget(from + engine::Vec2(0, -40), {}), 0.75f);
    EXPECT_FLOAT_EQ(flight->StartWithTarget(from + engine::Vec2(1, 0), {}), 0.6f);
}

// Also its plus, which stands out over the end of the pill.
TEST_F(HomeTest, ACounterAnswersWhereverItIsSeen) {
    struct Case {
        const char* counter;
        PopupType opens;
    };
    Player().stamina.Add(-1);
    EnterHome();
    Run(1);
    for (const Case& c :
         {Case{"gems", PopupType::PopupGemStore}, Case{"coins", PopupType::PopupRequirePlayMatch3},
          Case{"lives", PopupType::PopupStaminaStore}}) {
        Popup::AddPopup(c.opens, {"greeting", GreetingRecipe});
        // Goes through the single pictures and not the counter's own rectangle, because a picture
        // may reach beyond it. Each is touched 12 pixels inside both ends: one from 100 to 160 at
        // 112 and at 148.
        for (const auto& picture : engine::FindObject(c.counter)->AllInChildren<engine::ui::Image>()) {
            const engine::Rect place = *game::PlaceOnScreen(picture->object);
            for (float x : {place.x + 12, place.Max().x - 12}) {
                Greeting::shown = 0;
                for (bool isDown : {true, false}) {
                    engine::InjectMouseButton(0, isDown, {x, place.Center().y});
                    Run(0.05);
                }
                EXPECT_EQ(Greeting::shown, int(c.opens)) << picture->object->name << " at " << x;
                // The places were measured with the HUD at rest, so it gets a second to come back
                // before the next touch.
                Popup::PopupSystem::Instance()->ClosePopup();
                Run(1);
            }
        }
    }
}

TEST_F(HomeTest, LivesComeOnlyFromTheClock) {
    Player().stamina.Add(-2);
    // A life takes 1800 seconds, of which 1795 are over. Of 5 lives 3 are left, and the one that
    // is due makes 4.
    Player().stamina.lastTimeAdded = game::DateTimeUtility::GetUtcNow().AddSeconds(-1795).Text();
    EnterHome();
    Run(20); // the next one comes after five
    EXPECT_EQ(Player().stamina.count, 4);
    // 60 seconds of unlimited lives run out within the next 70, and neither their beginning nor
    // their end may change the count.
    Player().stamina.AddInfinity(60);
    Run(70);
    EXPECT_EQ(Player().stamina.count, 4);
}

TEST_F(HomeTest, UnlimitedLivesShowOnceTheirHeartHasLanded) {
    EnterHome();
    const engine::SceneObject& infinity = *Shop().currencyView->staminaInfinityImage->object;
    // Five seconds of unlimited lives. After 2 of them the picture is still hidden, because nobody
    // has told the counter yet; it comes at once with TellCounter and is gone after 6.
    Player().stamina.AddInfinity(5);
    Run(2);
    EXPECT_FALSE(infinity.IsActive());
    game::TellCounter(game::RewardType::CurrencyStaminaInf);
    EXPECT_TRUE(infinity.IsActive());
    Run(4);
    EXPECT_FALSE(infinity.IsActive()) << "they are over";
}

TEST_F(HomeTest, FeaturesHaveAButtonOnceTheyAreThere) {
    const auto buttons = [&] {
        std::vector<Feature> found;
        for (const auto& button : engine::FindAll<FeatureButton>()) found.push_back(button->feature);
        return found;
    };
    // The functions read the level when they are asked, so a new level and another entering are
    // enough for the second half.
    for (Feature feature : {Feature::Spin, Feature::DailyQuest, Feature::RemoveAds})
        game::Features(feature).available = [] { return Player().match3Data.level >= 5; };
    game::Features(Feature::WeeklyPack).available = [] { return true; };
    game::Features(Feature::MonthlyPack).available = [] { return true; };
    // 93600 seconds are 26 hours, which the button writes as 1d:02h.
    game::Features(Feature::MonthlyPack).secondsLeft = [] { return 93600.0f; };
    Player().match3Data.level = 4;
    EnterHome();
    EXPECT_THAT(buttons(), testing::ElementsAre(Feature::MonthlyPack)); // the two share a place
    EXPECT_EQ(engine::Find<FeatureButton>()->countdown->text->GetText(), "1d:02h");
    Player().match3Data.level = 5;
    EnterHome();
    // The three that wait for level 5, and the one place shared by the two packs.
    EXPECT_EQ(buttons().size(), 4u);
}

TEST_F(HomeTest, AnOfferThatBeginsAnewKeepsItsButton) {
    double end = 0;
    bool isOffered = true;
    game::FeatureRow& pack = game::Features(Feature::StarterPack);
    pack.available = [&] { return isOffered; };
    // Starts another 3 seconds whenever the last ones are over, so the offer does not end by time.
    // In the last second of each round it reads 0, and the button must not take that for the end.
    pack.secondsLeft = [&] {
        if (end <= app->clock.time) end = app->clock.time + 3;
        return float(int(end - app->clock.time)); // whole seconds: 0 just before the end
    };
    EnterHome();
    const auto button = engine::Find<FeatureButton>();
    // Eight seconds cover more than two rounds of three.
    for (int second = 0; second < 8; second++) {
        Run(1);
        EXPECT_TRUE(button->object->IsActive()) << second;
    }
    // Now the row itself says no, and the button has to go although its time still seems to run.
    isOffered = false;
    Run(4);
    EXPECT_FALSE(button->object->IsActive());
}

// A gift was taken that came by itself, a pack was bought somewhere else.
TEST_F(HomeTest, ButtonsAreUpToDateWhenThePlayerComesBackToThem) {
    bool isWaiting = true, isOffered = true;
    game::Features(Feature::Subscription).available = [] { return true; };
    game::Features(Feature::Subscription).marker = [&] { return isWaiting; };
    game::Features(Feature::RemoveAds).available = [&] { return isOffered; };
    Popup::AddPopup(PopupType::PopupRating, {"greeting", GreetingRecipe});
    EnterHome();
    const auto buttons = engine::FindAll<FeatureButton>();
    ASSERT_EQ(buttons.size(), 2u);
    const auto &membership = buttons[0], &ads = buttons[1];
    EXPECT_TRUE(membership->notice->IsActive());
    EXPECT_TRUE(ads->object->IsActive());

    Popup::PopupSystem::GetOpenBuilder().SetType(PopupType::PopupRating).Open();
    // Both change while the pop-up covers the buttons. No frame runs before the checks, so closing
    // itself has to bring the buttons up to date.
    isWaiting = isOffered = false;
    Popup::PopupSystem::Instance()->ClosePopup();
    EXPECT_FALSE(membership->notice->IsActive());
    EXPECT_FALSE(ads->object->IsActive());
}

TEST_F(HomeTest, ThingsShareAMaterialOrHaveCopiesOfIt) {
    EnterHome();
    const auto sofa = Item("sofa"), lamp = Item("lamp");
    home->postDecorCompleteEffect->Setup({sofa, lamp});
    const auto material = std::make_shared<engine::Material>();
    material->SetFloat("_Brightness", 2);
    // Without copies both things hold the very same material. With them each has its own, and the
    // copy must carry the values along.
    for (bool createCopy : {false, true}) {
        home->postDecorCompleteEffect->SetMaterial(material, createCopy);
        const auto &first = sofa->subVisualSpriteRenderers[0]->material,
                   &second = lamp->subVisualSpriteRenderers[0]->material;
        EXPECT_EQ(first == second, !createCopy);
        EXPECT_EQ(second->GetFloat("_Brightness"), 2);
    }
}

struct PigAtHome : HomeTest {
    // The fixture's constructor has started the app by now, and the scene is entered later in each
    // test, so the shop and the level are there before the button is built.
    PigAtHome() {
        game::AddShop();
        Player().match3Data.level = 20;
    }
    static engine::Ref<PiggyBankButton> Button() { return engine::Find<PiggyBankButton>(); }
};

TEST_F(PigAtHome, ItsButtonTellsHowFullItIs) {
    const struct {
        int gems;
        const char* text;
        bool shines;
    } cases[] = {{35, "35/60", false}, {70, "70/80", true}};
    for (const auto& each : cases) {
        Player().piggyBankData.gemCount = each.gems;
        EnterHome();
        const auto button = Button();
        EXPECT_EQ(button->valueText->GetText(), each.text);
        EXPECT_EQ(button->rays->IsActive(), each.shines) << each.gems;
    }
    const auto rays = Button()->rays;
    // The rays have to vanish together with their button.
    Button()->object->SetActive(false); // missed
    EXPECT_FALSE(rays->IsActive());
}

TEST_F(PigAtHome, CanBeFilledAndBrokenByButtonsOfAScene) {
    Player().piggyBankData.gemCount = 45;
    EnterHome();
    const auto pig = Button();
    pig->Smash();
    EXPECT_EQ(Player().piggyBankData.gemCount, 45) << "it has too few";
    // Two helpings have to lift 45 gems to 60 or more, which makes the pig ready and starts its
    // time.
    pig->Stash();
    pig->Stash();
    EXPECT_GE(Player().piggyBankData.gemCount, 60);
    EXPECT_TRUE(pig->rays->IsActive());
    Run(0.1);
    // The sale lasts 24 hours and the begun second is dropped, so a tenth of a second later the
    // clock reads 23:59:59.
    EXPECT_EQ(pig->countdown->text->GetText(), "23:59:59");
    pig->Smash();
    EXPECT_EQ(Player().piggyBankData.gemCount, 0);
    EXPECT_EQ(Player().piggyBankData.level, 2);
}

TEST_F(PigAtHome, IsForSaleAgainAfterItWasMissedInTheNight) {
    Player().piggyBankData.gemCount = 70;
    EnterHome();
    const auto pig = Button();
    // From noon on the 10th to one o'clock at night on the 12th. The sale ended after 24 of the 37
    // hours, so it counts as missed once, and a new one begins when the game gets the focus back.
    app->clock.SetUtc(game::DateTimeUtility::GetUtcNow().AddSeconds(37 * 3600).ticks);
    app->Focus(true);
    Run(0.1);
    EXPECT_TRUE(pig->object->IsActive());
    EXPECT_EQ(pig->countdown->text->GetText(), "23:59:59");
    EXPECT_EQ(Player().piggyBankData.missingCount, 1);
}

// Its pop-up was closed before the store answered.
TEST_F(PigAtHome, HasNoTimeLeftOnceItWasBought) {
    Player().piggyBankData.gemCount = 70;
    EnterHome();
    const auto pig = Button();
    EXPECT_NE(pig->countdown->text->GetText(), "");
    // Called directly, as when the store answers with no pop-up open. The button then learns of it
    // through Refresh.
    game::PiggyBankUtility::OnSmashSucessful();
    pig->Refresh();
    EXPECT_EQ(pig->countdown->text->GetText(), "");
}

// The day began while the game was open.
TEST_F(HomeTest, AMembersGiftIsTakenWithTheButtonThatPromisesIt) {
    bool isWaiting = true;
    game::FeatureRow& membership = game::Features(Feature::Subscription);
    membership.available = [] { return true; };
    membership.marker = [&] { return isWaiting; };
    EnterHome();
    // Set after entering: the button has to ask the feature's row when it is pressed, not when it
    // is built.
    membership.takeGift = [&] { isWaiting = false; };
    const auto button = engine::Find<FeatureButton>();
    button->ButtonPressed();
    EXPECT_FALSE(isWaiting);

    // Where a pop-up gives it, that opens.
    isWaiting = true;
    membership.takeGift = nullptr;
    Popup::AddPopup(membership.popup = PopupType::PopupDailyQuest, {"greeting", GreetingRecipe});
    button->ButtonPressed();
    EXPECT_EQ(Greeting::shown, int(PopupType::PopupDailyQuest));
}

TEST_F(HomeTest, OffersTheMembershipUntilThePlayerHasIt) {
    // A panel that is absent and one that is not at its full size both count as not offered. The
    // second of waiting lets it finish growing or shrinking.
    const auto isOffered = [&] {
        Run(1);
        const auto panel = engine::Find<SubscriptionPanel>();
        return panel && panel->object->LocalScale().x == 1;
    };
    Player().match3Data.level = 5;
    EnterHome();
    EXPECT_FALSE(isOffered());
    Player().match3Data.level = 6;
    EnterHome();
    // Hiding the HUD before the panel has come must not keep the offer away for good.
    engine::Find<DirectUIView>()->Hide(true); // for a dialogue
    EXPECT_TRUE(isOffered());
    game::SeniorMemberManager::Instance().SubscriptionSuccess();
    EXPECT_FALSE(isOffered());
}

// In the real rooms, with all features, and all icons at once.
TEST_F(HomeTest, NothingToTouchLiesOverAnother) {
    ShowRealRooms();
    for (int room = 1; room <= 3; room++)
        for (int width : {1440, 1920, 2640}) {
            SCOPED_TRACE(fmt::format("room {} at a width of {}", room, width));
            // A fresh app for each of the nine pairs of room and width, so that nothing opened or
            // placed in the last one is left over.
            Begin();
            engine::Screen::Get().width = width;
            engine::Screen::Get().height = 1080;
            // Also replaces the rule for the button itself, so that each feature has one whatever
            // else it would ask for.
            for (int i = 0; i < int(Feature::Count); i++)
                game::Features(Feature(i)).available =
                    game::Features(Feature(i)).button = [] { return true; };
            Player().match3Data.level = 6; // the membership is offered
            Player().brightnestData = {.currentRoomId = room};
            // Without this the scene would begin in the first room, whatever currentRoomId says.
            // The talk at the start counts as heard, since a dialogue would take the HUD off the
            // screen.
            Player().brightnestData.SetUnlockRoom(room);
            Player().brightnestData.GetUnlockedRoomData(room)->heardStartDialogs = true;
            Player().cointCount = 0; // and no lesson
            EnterHome();
            const auto& items = Shop().remainingItems;
            const auto buttons = engine::FindAll<engine::ui::Button>();
            // Guards against an empty success: with hardly anything on the screen, nothing could
            // overlap.
            EXPECT_GE(items.size(), 10u);
            EXPECT_GE(buttons.size(), 22u);
            // Normally just some of the icons are offered at a time; switched on together, they
            // cover each set that may come up.
            for (const auto& item : items) item->icon->SetActive(true);
            Run(1); // the panel has popped in
            std::vector<std::pair<std::string, engine::Rect>> things;
            for (const auto& item : items)
                things.emplace_back("the icon of " + item->Id(), *game::PlaceOnScreen(item->icon));
            for (const auto& button : buttons)
                things.emplace_back(button->object->name, *game::PlaceOnScreen(button->object));
            for (const auto& [thing, here] : things)
                for (const auto& [other, there] : things) {
                    // Stops at the thing itself, so each pair is compared once: 32 things make 496
                    // pairs.
                    if (&here == &there) break;
                    // Two rectangles are apart if one ends before the other begins, across or
                    // upwards. Sharing an edge is allowed: 0 to 10 and 10 to 20 pass.
                    EXPECT_TRUE(here.Max().x <= there.x || there.Max().x <= here.x ||
                                here.Max().y <= there.y || there.Max().y <= here.y)
                        << thing << " and " << other;
                }
        }
}

} // namespace
