/*
 * Plays the rooms through scripted steps of presses, taps, drags and waits, then compares the
 * wallet, the owned things, the message shown and the screen on top. A test begins with BeginRooms
 * or with the tools scene, and often changes the model directly to come near the case it is about;
 * FinishInit or Init then lets the screen take that up. Messages have to be read away before the
 * buttons below them are in reach. The helpers look the screen and its scene up on each call, so
 * they go on working after a "restart" step.
 */
#include <fmt/core.h>

#include "core/inventory/energy_manager.h"
#include "core/inventory/player_inventory.h"
#include "core/inventory/zv_player_settings.h"
#include "core/scenes/navigation_manager.h"
#include "game_fixture.h"
#include "match3/view/powerups/gifts_definition_db.h"
#include "random_fingers.h"
#include "rooms/characters/character_avatar.h"
#include "rooms/model/decorating_scene_config.h"
#include "rooms/screen/decorate_room_screen.h"
#include "rooms/screen/select_room_screens.h"
#include "screens/dialogs/gift_box_screen.h"
#include "screens/level/pre_game_dialog.h"
#include "screens/level/well_done_screen.h"
#include "screens/level/win_screen.h"
#include "star_ledger.h"

// The rooms of the second shell as a player has them.
namespace {

using namespace ZVMatch3;
using engine::Vec2;

struct RoomsTest : GameTest {
    static DecorateRoomScreen& Screen() {
        return *NavigationManager::Instance()->GetObject<DecorateRoomScreen>();
    }
    // The stars of the rooms are kept in the wallet as the currency `diamonds`; coins are counted
    // apart from them.
    static int64_t Stars() { return Wallet().CurrencyCount(CurrencyType::diamonds); }
    // Needs a loaded scene, unlike Misshown and RoomName, which answer an empty string without
    // one.
    static int Owned() { return Screen().Scene()->OwnedItemsCount(); }
    // A thing that isn't seen in the look that the player has of it; empty if all are.
    static std::string Misshown() {
        const auto scene = Screen().Scene();
        // Between two rooms there is nothing to compare, so a missing scene counts as no fault.
        if (!scene) return "";
        for (const auto& thing : scene->visualObjectBehaviours) {
            // An owned thing is due in its active variation, another in its default one. The due
            // look must be active and the others not, so two looks at once are reported as well as
            // none.
            const auto due =
                thing->visualObject->IsOwned() ? thing->ActiveVariation() : thing->defaultVariation;
            for (const auto& look : thing->allVariations)
                if (look->object->IsSetActive() != (look == due)) return thing->object->name;
        }
        return "";
    }
    static std::string RoomName() { return Screen().Scene() ? Screen().Scene()->RoomName() : ""; }
    static bool IsTop(const engine::Component& screen) {
        return NavigationManager::Instance()->CurrentScreen().Get() == screen.object;
    }

    // The lamp offers itself until it is bought.
    void BeginRooms(bool hasLamp = true) {
        Begin("MainUI");
        Do("wait 1", "press ok", "wait 2");
        ReadMessages();
        // Without the lamp the test starts with its purchase panel open.
        if (!hasLamp) return;
        // Owned without being paid for, so the stars stay as they were. FinishInit comes after it,
        // as the screen has already been set up with the lamp unbought.
        Screen().Scene()->GetBehaviour("lamp")->visualObject->SetOwned(true);
        Screen().FinishInit();
    }
    void Picture(const std::string& name) {
        // Does nothing unless PICTURES names a folder, so no check may depend on a step made here.
        if (const char* folder = std::getenv("PICTURES")) Do(fmt::format("picture {}/{}.png", folder, name));
    }
    // Where a finger finds it.
    static Vec2 At(const engine::SceneObject& thing) {
        const engine::Vec3 place =
            NavigationManager::Instance()->GetCamera()->WorldToScreen(thing.Position());
        // The camera counts upwards from the bottom edge, the steps downwards from the top of a
        // screen 1080 high: a thing at height 980 is tapped at 100.
        return {place.x, 1080 - place.y};
    }
    void Tap(Vec2 at) { Do(fmt::format("tap {:.0f} {:.0f}", at.x, at.y)); }
    // The drag button up to so many units before the middle of the ring.
    void DragOntoThing(float before = 0) {
        const auto& panel = *Screen().confirmPurchasePanel;
        const Vec2 from = At(*panel.dragButton->object), ring = At(*panel.dragTarget->object);
        // Goes back from the ring towards the button. With the button at (500, 700), the ring at
        // (500, 300) and `before` 82, the direction is (0, -1) and the drag ends at (500, 382).
        // The two places must differ, or the direction can't be normalized.
        const Vec2 to = ring - glm::normalize(ring - from) * before;
        Do(fmt::format("drag {:.0f} {:.0f} {:.0f} {:.0f} 0.4", from.x, from.y, to.x, to.y));
    }
    // What is said now; empty if nothing is.
    static std::string Said() {
        const auto dialog = NavigationManager::Instance()->GetObject<TextDialog>();
        // The text counts only while the dialog is active, so a label left over from an earlier
        // message isn't taken for a new one.
        return dialog->object->IsActive() ? dialog->textLabel->GetText() : "";
    }
    void ReadMessages() {
        // Does nothing when no message is there. The limit of ten taps ends the loop if one never
        // goes away; the test then fails at its next check instead of hanging.
        for (int i = 0; i < 10 && !Said().empty(); i++) Do("wait 0.7", "tap 960 300", "wait 0.1");
    }
};

TEST_F(RoomsTest, AThingIsBoughtByDraggingItsButtonOntoIt) {
    BeginRooms(false);
    const ConfirmPurchasePanel& panel = *Screen().confirmPurchasePanel;
    const VisualObjectBehaviour& thing = *panel.visualItem->visualObjectBehaviour;
    // Taken before the wait below, while the ring is still growing: its place has to be right from
    // the start. The icon's place is in the units of the painted room and is converted before the
    // two are compared.
    const Vec2 ring(panel.dragTarget->object->Position()), icon(thing.IconHandlePosition());
    EXPECT_LT(glm::distance(ring, Vec2(Screen().TransformPSDToWorldPoint(icon))), 0.01f) << "it grows there";
    Wallet().SetCurrency(CurrencyType::diamonds, 100);
    // The drags below reckon with the ring's full width, so it must have reached scale 1 first.
    Do("wait 1.5");
    EXPECT_EQ(panel.dragTarget->object->LocalScale().x, 1) << "it has grown";
    EXPECT_TRUE(Screen().tutorialHand->object->IsActive());
    EXPECT_FALSE(Screen().Scene()->GetBehaviour("window")->object->Child("markers")->IsActive())
        << "one thing at a time";
    // Remembered now, as the star counts further down are compared with it even after the restart.
    const int price = thing.visualObject->sceneObjectInfo.price.cost;
    Picture("purchase");

    // It counts where the button touches the ring: half the width of each away.
    panel.dragTarget->SetSize({100, 100});
    // With these sizes the touch begins at 100 / 2 + 60 / 2 = 80 units between the middles. The
    // two drags end 2 units on either side of that: 82 buys nothing, 78 buys.
    engine::ui::RectTransform::On(*panel.dragButton->object).SetSize({60, 60});
    DragOntoThing(82);
    EXPECT_EQ(Owned(), 0) << "let go too early";
    DragOntoThing(78);
    EXPECT_EQ(Owned(), 1);
    EXPECT_EQ(Stars(), 100 - price);
    // The first look belongs to the player at once, before one is chosen in the panel.
    EXPECT_EQ(thing.visualObject->OwnedVariationIndex(), 0);
    Do("wait 0.5");
    Picture("star");
    Do("wait 1");
    Picture("looks");

    // A copy of the list, so it stays as it is whatever the panel does with its buttons
    // afterwards.
    const auto looks = Screen().variationPanel->buttonPool.usedObjects;
    // Stops the test if the panel lacks a button, as the second one is used just below.
    ASSERT_EQ(looks.size(), thing.variations.size());
    EXPECT_TRUE(looks[1]->image->sprite);
    Tap(At(*looks[1]->object));
    EXPECT_EQ(thing.visualObject->OwnedVariationIndex(), 1);
    // Leaves the panel by a tap at the top of the screen; the other way out, the keep button, is
    // used after the restart.
    Do("wait 1", "tap 960 60", "wait 0.6");
    Picture("message");
    EXPECT_FALSE(Screen().variationPanel->object->IsActive());
    ReadMessages();
    EXPECT_TRUE(IsInReach("play"));
    EXPECT_TRUE(IsInReach("buy")) << "the next thing";

    // A tap on what is owned shows its looks again; nothing is said then.
    const auto window = [] { return Screen().Scene()->GetBehaviour("window"); };
    // Given without payment, so the stars must still be 100 - price at the end. The lambda finds
    // the window again after the restart, where a kept reference would point into the scene that
    // was left.
    window()->visualObject->SetOwned(true);
    Do("restart", "wait 2");
    ReadMessages();
    const auto camera = NavigationManager::Instance()->GetCamera();
    const Vec2 handle(window()->IconHandlePosition());
    // Goes from the units of the painted room to the world and from there to the screen; the tap
    // then turns the height round as At does.
    const engine::Vec3 at = camera->WorldToScreen(Screen().TransformPSDToWorldPoint(handle));
    Picture("owned");
    Tap({at.x, 1080 - at.y});
    ASSERT_TRUE(Screen().variationPanel->object->IsActive());
    // The tap has to open the looks of the window, not those of the thing bought last.
    EXPECT_EQ(Screen().variationPanel->uiItem->visualObjectBehaviour, window());
    Do("wait 1", "press keep", "wait 0.2");
    EXPECT_TRUE(IsInReach("play"));
    EXPECT_EQ(Stars(), 100 - price);
    EXPECT_EQ(log.errors, 0) << log.text;
}

TEST_F(RoomsTest, EachThingHasItsWordsAndItsScene) {
    BeginRooms();
    // Hands out a reference, so what the test writes into the words is what the screen reads.
    const auto infoOf = [](const char* name) -> auto& {
        return Screen().Scene()->GetBehaviour(name)->visualObject->sceneObjectInfo;
    };
    const auto saidAfterBuying = [&](const std::string& name) {
        // Walks over a copy, as ShowVariations works on the same screen and might change the list
        // under the loop.
        for (const auto& item : std::vector(Screen().uiVisualItems)) {
            if (item->visualObjectBehaviour->object->name != name) continue;
            item->visualObjectBehaviour->visualObject->SetOwned(true);
            Screen().ShowVariations(*item, true);
            EXPECT_EQ(Screen().variationPanel->buttonPool.usedObjects.size(),
                      item->visualObjectBehaviour->variations.size());
        }
        Do("wait 0.5", "press keep", "wait 0.1");
        // Has to be read before ReadMessages taps it away. When several messages follow each
        // other, this is the first of them.
        const std::string said = Said();
        ReadMessages();
        return said;
    };
    // A thing without words of its own gets the general praise, which must not be written into its
    // record.
    infoOf("window").toSayAfterOpen.clear();
    // The doubled backslash puts a backslash and an n into the text, as two characters; the dialog
    // must show them as a line break.
    infoOf("table").toSayAfterOpen = {"one\\ntwo", "three"};
    EXPECT_EQ(saidAfterBuying("window"), "Great job!");
    EXPECT_TRUE(infoOf("window").toSayAfterOpen.empty()) << "it is only said";
    EXPECT_EQ(saidAfterBuying("plant"), "Light, air and leaves: the room is awake again!")
        << "the last of its group";

    // A reference into the shared config, not a copy: the screen has to find the change, and the
    // check below compares addresses. The name must be set before the table is bought.
    AnimationSequence& scene = DecoratingSceneConfig::Instance()->animations.at(0).animations.at(0);
    scene.openAnimationFor = "table";
    EXPECT_EQ(saidAfterBuying("table"), "one\ntwo");
    EXPECT_EQ(Screen().Scene()->RunningAnimation(), &scene) << "though its expression doesn't hold";
    EXPECT_FALSE(Screen().Scene()->GetBehaviour("table")->object->Child("markers")->IsActive());
    EXPECT_FALSE(IsInReach("play") || IsInReach("buy"));
    // Long enough for the scene to end and give the buttons back.
    Do("wait 15");
    EXPECT_TRUE(IsInReach("play"));
}

TEST_F(RoomsTest, NeighboursTalkAboutWhatIsNew) {
    BeginRooms();
    Do("wait 2.5");
    Picture("talk");
    Do("wait 4");
    Picture("answer");
    EXPECT_TRUE(std::ranges::any_of(Screen().speachBubblePool.usedObjects,
                                    [](const auto& bubble) { return bubble->object->IsActive(); }));
    Do("wait 6");
    Picture("talked");
    EXPECT_EQ(log.errors, 0) << log.text;
}

TEST_F(RoomsTest, ASpeechBubbleAppearsOverWhoSpeaks) {
    BeginRooms();
    // The same moment as 2.5 + 4 seconds in the test before, when a bubble is active.
    Do("wait 6.5");
    const auto neighbours = engine::FindAll<CharacterAvatar>();
    ASSERT_EQ(neighbours.size(), 2);
    const auto placeOver = [](CharacterAvatar& each) {
        return Screen().GetSpeachBubble(each)->object->Position();
    };
    const engine::Vec3 first = placeOver(*neighbours[0]), second = placeOver(*neighbours[1]);
    // If both places were the same, the comparisons below would hold whoever speaks.
    ASSERT_NE(first, second);
    Screen().speachBubblePool.Clear(); // as a panel closes: now either may get any of them
    // Asked in the opposite order from the first time, so a bubble that kept its former place
    // would be found over the wrong neighbour.
    EXPECT_EQ(placeOver(*neighbours[1]), second);
    Screen().speachBubblePool.Clear();
    EXPECT_EQ(placeOver(*neighbours[0]), first);
}

TEST_F(RoomsTest, NeighboursWaitUntilTheRoomIsSeen) {
    BeginRooms();
    // Closing the dialog before a level leaves the free coins on top. Five seconds under them must
    // not start the scene, while a tenth of a second after they close it runs.
    Do("press play", "wait 1", "press close", "wait 5");
    EXPECT_FALSE(Screen().Scene()->RunningAnimation()) << "free coins lie over them";
    Do("press close", "wait 0.1");
    EXPECT_TRUE(Screen().Scene()->RunningAnimation());
}

// Whoever is called away before the gifts gets them later, and only once.
TEST_F(RoomsTest, TheLastThingCompletesTheRoomAndUnlocksTheNext) {
    BeginRooms();
    Wallet().SetCurrency(CurrencyType::diamonds, 100);
    const std::string first = RoomName();
    // Asks the database anew each time, so it can be used before and after the restart.
    const auto isPassed = [&] { return RoomsDB::Instance()->Rooms()[0]->IsPassed(); };
    // Leaves one thing to buy, so a single purchase completes the room.
    for (const auto& thing : Screen().Scene()->visualObjectBehaviours)
        if (thing->object->name != "table") thing->visualObject->SetOwned(true);
    Screen().FinishInit();
    Do("wait 0.6", "press buy", "wait 1.2");
    DragOntoThing();
    Do("wait 2", "press keep", "wait 0.3");
    const auto& dialog = *NavigationManager::Instance()->GetObject<TextDialog>();
    // Read while the bar is still on its way: it stands at 0.8 now and is full two seconds later.
    // Even then the room doesn't count as passed.
    EXPECT_FLOAT_EQ(dialog.progressBar->Value(), 0.8f);
    Do("wait 2");
    EXPECT_FLOAT_EQ(dialog.progressBar->Value(), 1);
    Picture("progress");
    EXPECT_FALSE(isPassed());
    const auto had = Wallet().CurrencyCount(CurrencyType::coins);

    // The interruption falls between the full bar and the gifts. The next start has to bring the
    // completed room up by itself, without a further purchase.
    Do("restart", "wait 2");
    Picture("well done");
    const auto wellDone = NavigationManager::Instance()->GetObject<WellDoneScreen>();
    EXPECT_TRUE(IsTop(*wellDone));
    EXPECT_EQ(wellDone->mainTextLabel->GetText(), "Room Complete");
    Do("wait 4");
    EXPECT_TRUE(isPassed());
    Picture("gifts");
    const auto coins = Wallet().CurrencyCount(CurrencyType::coins);
    // The coins are in the wallet before the taps below open the gifts, so leaving in between
    // can't lose them.
    EXPECT_EQ(coins, had + 500);
    Do("tap 960 540", "wait 1");
    Picture("opened");
    Do("tap 960 540", "wait 0.5");
    Picture("passed");
    Do("wait 2.5");
    Picture("unlocked");
    Do("wait 1");
    EXPECT_FALSE(RoomsDB::Instance()->Rooms()[1]->IsLocked());
    Do("tap 960 540", "wait 3");
    ReadMessages();
    EXPECT_NE(RoomName(), first);
    EXPECT_TRUE(IsInReach("play"));
    Picture("next room");
    // A second restart, after the gifts: the player stays in the new room, and the coins must not
    // be given again.
    Do("restart", "wait 3");
    EXPECT_NE(RoomName(), first);
    EXPECT_EQ(Wallet().CurrencyCount(CurrencyType::coins), coins);
    EXPECT_EQ(log.errors, 0) << log.text;
}

TEST_F(RoomsTest, WithoutStarsALevelIsOfferedAndAFirstWinBringsThem) {
    BeginRooms();
    Wallet().SetCurrency(CurrencyType::diamonds, 0);
    auto& lives = EnergyManager::Instance();
    // Full lives, against which each visit to a level is measured below.
    const int all = lives.OwnedPlayCoins();
    Do("wait 0.6", "press buy", "wait 1.2", "tap 6 540", "wait 0.6"); // beside it, at the screen's edge
    EXPECT_TRUE(IsInReach("play"));
    Do("press buy", "wait 1.2");
    EXPECT_FALSE(Screen().tutorialHand->object->IsActive());
    // A mere tap on the button must not buy; it brings back the hand that shows the drag.
    Tap(At(*Screen().confirmPurchasePanel->dragButton->object));
    EXPECT_TRUE(Screen().tutorialHand->object->IsActive()) << "it wants to be dragged";
    // Even the whole drag buys nothing with no stars in the wallet.
    DragOntoThing();
    Do("wait 1");
    EXPECT_EQ(Owned(), 1) << "the lamp alone";
    Picture("before the level");

    // Left without a move it costs nothing, after one a life of these rooms, not of the home.
    Do("press play", "wait 5");
    // The life is taken on entering. Leaving before the first move gives it back, which the check
    // after the exit shows.
    EXPECT_EQ(lives.OwnedPlayCoins(), all - 1);
    EXPECT_FALSE(Screen().Scene()->object->IsActive()) << "it would hide pieces of the board";
    Do("press exit", "wait 1", "press close");
    EXPECT_EQ(lives.OwnedPlayCoins(), all);
    EXPECT_TRUE(IsTop(Screen()));
    const int livesAtHome = Player().stamina.count;
    // The drag makes a move on the board, and from then on the exit asks for confirmation with its
    // leave button.
    Do("press play", "wait 1", "press play", "wait 5", "drag 823 272 823 124 0.2", "wait 3");
    Do("press exit", "wait 1", "press leave", "wait 1");
    EXPECT_EQ(lives.OwnedPlayCoins(), all - 1);
    EXPECT_EQ(Player().stamina.count, livesAtHome);
    EXPECT_TRUE(IsTop(*NavigationManager::Instance()->GetObject<PreGameDialog>()));
    // With no lives left, play leads to the refill instead of the level; the coins are there to
    // pay for it.
    lives.SetEnergy(0);
    Wallet().SetCurrency(CurrencyType::coins, 1000);
    Do("press play", "wait 1", "press close", "wait 1");
    EXPECT_TRUE(IsInReach("play")) << "who waits for lives";
    Do("press play", "wait 1", "press play", "wait 1", "press refill", "wait 1");

    Do("press play", "wait 5", "win", "wait 1");
    // The stars are in the wallet a second after the win, long before they are seen flying.
    EXPECT_EQ(Stars(), 10);
    Do("wait 12");
    Picture("won");
    Do("press tap", "wait 0.7");
    Picture("flying");
    Do("wait 3");
    EXPECT_EQ(Said(), "") << "free coins lie over it";
    Do("press close", "wait 1");
    Picture("back");
    EXPECT_EQ(Said(), "The first win of each level brings stars. Let's see what we can buy!");
    ReadMessages();
    EXPECT_TRUE(IsTop(Screen()));
    EXPECT_TRUE(IsInReach("play"));
    EXPECT_EQ(Stars(), 10);
    // Full again after the refill and the win, so a won level costs no life.
    EXPECT_EQ(lives.OwnedPlayCoins(), all);
    const auto& won = *NavigationManager::Instance()->GetObject<WinScreen>()->initArguments;
    // Reckons from the coins noted at the win, so the price of the refill doesn't matter here.
    EXPECT_EQ(Wallet().CurrencyCount(CurrencyType::coins), won.previousCoins + 50 + won.additionalCoins);
}

TEST_F(RoomsTest, AfterTheGiftOfAWinTheRoomIsBack) {
    BeginRooms();
    // With four stages passed, the level won here is the fifth, and the gift is due.
    Match3StagesDB::Instance()->SetStagesPassed(4);
    Do("press play", "wait 1", "press play", "wait 5", "win", "wait 13", "press tap", "wait 1");
    EXPECT_TRUE(IsTop(*NavigationManager::Instance()->GetObject<GiftBoxScreen>()));
    // The gift is already taken while its box is still closed, so a restart at this point couldn't
    // bring it twice.
    EXPECT_FALSE(GiftsDefinitionDB::Instance()->CurrentGift()->IsAvailableToCollect()) << "once";
    for (int tap = 0; tap < 2; tap++) Do("wait 1", "tap 960 540");
    Do("wait 1");
    EXPECT_TRUE(IsTop(Screen()));
}

TEST_F(RoomsTest, WhenAllLevelsArePassedTheLastOneGoesOnBringingStars) {
    BeginRooms();
    Wallet().SetCurrency(CurrencyType::diamonds, 0);
    Match3StagesDB::Instance()->SetStagesPassed(100);
    // Starts at 0 stars, and each win of the same last level adds 10: first 10, then 20.
    for (int stars : {10, 20}) {
        Do("press play", "wait 1", "press play", "wait 5", "win", "wait 1");
        EXPECT_EQ(Stars(), stars);
        // Skips the win screen by a restart, which also shows that the stars were saved.
        Do("restart", "wait 2");
        ReadMessages();
    }
}

TEST_F(RoomsTest, TheSettingsOfALevelLeaveItAndNotTheGame) {
    BeginRooms();
    // One move is made first, so that leaving has to be confirmed below.
    Do("wait 3", "press play", "wait 1", "press play", "wait 5", "drag 823 272 823 124 0.2", "wait 3");
    Do("press settings", "wait 1", "press quit", "wait 1");
    Do("press leave", "wait 1");
    EXPECT_TRUE(IsTop(*NavigationManager::Instance()->GetObject<PreGameDialog>()));
}

TEST_F(RoomsTest, ALevelSpendsTheBoostersThatWereChosenAndNoOthers) {
    BeginRooms();
    auto& inventory = game::PlayerInventory::Instance();
    const BoosterType bomb = BoosterType::BombBooster, rocket = BoosterType::VerticalRocketBooster,
                      disco = BoosterType::DiscoBooster;
    // The three kinds start with the same count, so the checks at the end tell what each use has
    // cost.
    for (BoosterType type : {bomb, rocket, disco}) inventory.SetOwned(type, 3);
    Player().match3Data.AddHeadStartBoosterInfinity(bomb, 3600);
    Match3StagesDB::Instance()->SetStagesPassed(13); // two of them in a row, which brings a rocket
    // Lets the screen take up the stages and boosters that were set behind its back.
    Screen().Init();
    Do("press play", "wait 1");
    // Only the disco is chosen by hand. The bomb comes from its free time and the rocket from the
    // wins in a row, and neither may be taken from the player's stock.
    for (const auto& button : NavigationManager::Instance()->GetObject<PreGameDialog>()->usedBoosters)
        if (button->GetBooster().boosterType == disco) button->ButtonCallback_OnClick();
    Do("press play", "wait 5");
    EXPECT_EQ(inventory.OwnedCount(bomb), 3) << "free for a while";
    EXPECT_EQ(inventory.OwnedCount(rocket), 3) << "a gift";
    EXPECT_EQ(inventory.OwnedCount(disco), 2) << "the player's own";
}

TEST_F(RoomsTest, TheBackKeyClosesWhatLiesOnTop) {
    BeginRooms();
    // The back key closes one layer at a time: the dialog goes with this press, the free coins
    // with the next.
    Do("wait 3", "press play", "wait 1", "key back", "wait 1");
    const auto& freeCoins = NavigationManager::Instance()->popUpFreesCoins;
    EXPECT_TRUE(freeCoins->IsActive()) << "they follow the dialog before a level";
    EXPECT_TRUE(IsTop(Screen()));
    Do("key back", "wait 1");
    EXPECT_FALSE(freeCoins->IsActive());
    EXPECT_TRUE(IsTop(Screen())) << "not asked to leave below them";
    Do("press starter pack", "wait 1", "key back", "wait 1");
    EXPECT_TRUE(freeCoins->IsActive()) << "and the offer";
    Do("key back", "wait 1");
    for (const char* button : {"rooms", "shop", "daily gifts", "settings", "stars"}) {
        Do(std::string("press ") + button, "wait 1.5");
        EXPECT_FALSE(IsTop(Screen())) << button;
        Do("key back", "wait 1");
        EXPECT_TRUE(IsTop(Screen())) << button;
        // Other screens may hide the room's scene, so it has to be checked that it came back with
        // the screen.
        EXPECT_TRUE(Screen().Scene()->object->IsActive()) << button;
    }
    // The answers are about staying: yes keeps the game open, and no sets the app to quit.
    Do("key back", "wait 1", "press yes", "wait 1");
    EXPECT_TRUE(IsTop(Screen())) << "who stays";
    Do("key back", "wait 1", "press no");
    EXPECT_TRUE(engine::App::Get().isQuitting);
}

TEST_F(RoomsTest, WhoHasNotAcceptedTheTermsIsAskedOverTheRoom) {
    BeginRooms();
    // Returns a reference, so the same lambda clears the setting and reads it later.
    const auto hasAccepted = []() -> bool& {
        return game::ZVPlayerSettings::Instance().model.acceptedTermsOfService;
    };
    hasAccepted() = false;
    // Without this save the restart could find an older acceptance on the disk, and the last check
    // would pass even if the ok button saved nothing.
    game::ZVPlayerSettings::Instance().Save();
    Screen().FinishInit();
    Do("wait 1", "press ok", "wait 1");
    EXPECT_TRUE(IsInReach("play"));
    Do("restart");
    EXPECT_TRUE(hasAccepted());
}

TEST_F(RoomsTest, AFingerBringsEachCardIntoTheMiddle) {
    BeginRooms();
    Do("press rooms", "wait 1");
    const auto& rooms = *NavigationManager::Instance()->GetObject<ScrollableSelectRoomScreen>();
    const auto isInMiddle = [&](size_t card) {
        // The middle of the screen lies at 960; a card may be less than one unit beside it.
        return std::abs(At(*rooms.cardsPool.usedObjects.at(card)->object).x - 960) < 1;
    };
    EXPECT_TRUE(isInMiddle(0));
    EXPECT_TRUE(rooms.cardsPool.usedObjects.at(1)->lockedStyle->IsActive());
    // The first drag brings the second card, the second one pulls beyond the end and has to spring
    // back to the same card.
    for (int i = 0; i < 2; i++) {
        Do("drag 1200 540 750 560 0.3", "wait 1.5");
        Picture("second room");
        EXPECT_TRUE(isInMiddle(1)) << "it is the last one";
    }
    EXPECT_TRUE(IsTop(rooms)) << "that was no tap";
    Do("drag 700 540 1150 520 0.3", "wait 1.5");
    EXPECT_TRUE(isInMiddle(0));
}

TEST_F(RoomsTest, ARoomThatCannotBeLoadedIsTriedAgain) {
    BeginRooms();
    RoomsDB::Room& room = *RoomsDB::Instance()->Rooms()[0];
    // A copy of the whole record, from which the name and the address are put back before the
    // retry.
    const RoomsDB::Room whole = room;
    // Neither a scene by name nor an address that answers is left, so loading has to fail.
    room.sceneName.clear();
    room.assetBundleURLAndroid = "http://127.0.0.1:1/room";
    Screen().LoadScene(room);
    EXPECT_FALSE(IsInReach("play"));
    Do("wait 3");
    Picture("retry");
    EXPECT_EQ(RoomName(), "");
    // A failed room must not lock the player in: the list of rooms stays in reach.
    EXPECT_TRUE(IsInReach("rooms"));
    room.sceneName = whole.sceneName;
    room.assetBundleURLAndroid = whole.assetBundleURLAndroid;
    Do("press retry button", "wait 2");
    EXPECT_EQ(RoomName(), whole.name);
    EXPECT_TRUE(IsInReach("play"));
    EXPECT_FALSE(Screen().loadingSceneStyle.shown.front()->IsActive()) << "it would cover the room";
}

TEST_F(RoomsTest, WhoFurnishesRoomsHasTools) {
    Begin("RoomTools");
    Do("wait 1", "press ok", "wait 2");
    ReadMessages();
    Do("wait 1", "press background", "wait 1");
    // The same tool is pressed twice to go two groups on; its second picture replaces the first,
    // as both have the same name.
    for (const char* tool : {"all things", "next group", "next group", "next scene"}) {
        Do(fmt::format("press {}", tool), "wait 1.5");
        Picture(tool);
    }
    EXPECT_GT(Owned(), 0) << "as the scene wants it";
    Do("press stage", "wait 0.5", "press right", "wait 0.1");
    Picture("stage");
    EXPECT_THAT(engine::Find<StageSelectionScreen>()->stageLabel->GetText(), testing::StartsWith("1: "));
    Do("press back", "wait 1");
    ReadMessages();
    Do("press count stars", "wait 5");
    Picture("stars");
    // Counting must end in the first room again, though it is given five seconds to do its work.
    EXPECT_EQ(RoomName(), RoomsDB::Instance()->Rooms()[0]->name) << "it is back";
    Do("press ok", "wait 1", "press room list", "wait 0.5");
    Picture("room list");
    Do("press room", "wait 2");
    EXPECT_TRUE(IsTop(Screen()));
    EXPECT_EQ(log.errors, 0) << log.text;
}

TEST_F(RoomsTest, ToolsGiveThingsWithoutStarsAndFinishTheRoomAtOnce) {
    Begin("RoomTools");
    Do("wait 1", "press ok", "wait 2");
    ReadMessages();
    Wallet().SetCurrency(CurrencyType::diamonds, 0);
    // Both switches are set before the drag. The same drag with an empty wallet buys nothing in
    // the ordinary rooms; here it gives the thing, leaves the stars at 0 and ends the room after
    // this single purchase.
    Do("wait 1.5", "press without stars", "press always the end");
    DragOntoThing();
    EXPECT_EQ(Owned(), 1);
    EXPECT_EQ(Stars(), 0);
    Do("wait 1.5", "press keep", "wait 1");
    ReadMessages();
    EXPECT_TRUE(IsTop(*NavigationManager::Instance()->GetObject<WellDoneScreen>()));
}

// A room that lacks one thing, and a stage gift that lacks one stage: both are reached soon.
TEST_F(RoomsTest, RandomFingersLoseNothingInTheRooms) {
    BeginRooms(false);
    Wallet().SetCurrency(CurrencyType::diamonds, 12);
    // The lamp is given here too, although BeginRooms was told to leave it out, so the table alone
    // is missing.
    for (const auto& thing : Screen().Scene()->visualObjectBehaviours)
        if (thing->object->name != "table") thing->visualObject->SetOwned(true);
    Match3StagesDB::Instance()->SetStagesPassed(4);
    Screen().FinishInit();
    RandomFingers fingers(game->driver, RandomFingers::Seed());
    // Opens the purchase panel if its button is in reach, or uses one that is already open. With
    // neither, the exception says that the step can't be done now, before a drag is made across
    // whatever else is shown.
    game->driver.steps["buy"] = [this] {
        if (IsInReach("buy")) Do("press buy", "wait 0.5");
        if (!Screen().confirmPurchasePanel->object->IsActive()) throw std::runtime_error("nothing to buy");
        DragOntoThing();
    };
    // Joins the whole way to a won level into one step, with the wait that the level needs before
    // it can be won.
    game->driver.steps["win a level"] = [this] {
        Do("press play", "wait 0.8", "press play", "wait 5", "win");
    };
    // Buying stands in the list three times, which gives it more weight in a draw from it.
    fingers.others = {"buy", "buy", "buy", "win a level", "win", "restart"};
    // Tells the ledger what a thing costs, found by the scene's name and the thing's name
    // together, since one name may occur in several rooms. An unknown pair costs 0.
    StarLedger ledger([](const std::string& room, const std::string& thing) {
        for (const auto& scene : SceneObjectsDB::Instance().scenes)
            for (const auto& each : scene.objectInfos)
                if (scene.name == room && each.objectName == thing) return each.price.cost;
        return 0;
    });
    // Checked after each step: the stars must agree with what was won and bought, where the ledger
    // is told if the step was a restart, and each thing must be seen in its due look.
    fingers.Play(RandomFingers::Steps(250),
                 [&] { return ledger.Balances(fingers.WasKilled()) && Misshown().empty(); });
    EXPECT_EQ(fingers.problem, "") << Misshown() << ledger.problem << '\n' << fingers.script;
}

} // namespace
