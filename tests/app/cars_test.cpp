/*
 * Plays the car workshop through its real screens: taps, waits and restarts are given as text, and
 * the tests then read the scene and the wallet. The usual path is BeginCars with some stars, Buy
 * for a part, and Work or Assemble until no step is left. The waits belong to the logic, since a
 * touch aimed at something that still moves may miss it. Restarts show what had been saved at that
 * moment.
 */
#include <fmt/core.h>

#include "cars/screen/assemble_car_screen.h"
#include "cars/screen/select_car_screen.h"
#include "core/inventory/energy_manager.h"
#include "core/inventory/zv_player_settings.h"
#include "core/scenes/navigation_manager.h"
#include "engine/lists.h"
#include "game_fixture.h"
#include "random_fingers.h"
#include "screens/dialogs/completion_dialog.h"
#include "star_ledger.h"

// The cars as a player has them.
namespace {

using namespace ZVMatch3;
using engine::Ref;
using engine::Vec2;
using engine::Vec3;

// The getters look things up at each call instead of keeping them, since a restart or another car
// may replace the objects.
struct CarsTest : GameTest {
    static AssembleCarScreen& Screen() {
        return *NavigationManager::Instance()->GetObject<AssembleCarScreen>();
    }
    static ScrollableSelectCarScreen& Cards() {
        return *NavigationManager::Instance()->GetObject<ScrollableSelectCarScreen>();
    }
    // What the player sees as stars is kept in the wallet as diamonds.
    static int64_t Stars() { return Wallet().CurrencyCount(CurrencyType::diamonds); }
    static CarModel& Car() { return *Screen().Scene()->carModel; }
    // An unknown name throws, so a misspelt part ends the test at once.
    static CarModelPart& Part(const std::string& name) {
        for (const auto& part : Car().parts)
            if (part->partInfo.name == name) return *part;
        throw std::out_of_range(name);
    }
    // The tasks button is hidden while a part is being worked on, so its being shown stands for
    // "no work under way".
    static bool IsIdle() { return IsShown(Screen().tasksButton); }
    template <class T>
    static bool IsShown(Ref<T> thing) {
        return thing->object->IsActive();
    }
    // Nobody works on the car, but something of the work is still there.
    static bool HasLeftover() {
        const AssembleCarScreen& screen = Screen();
        return IsIdle() && (IsShown(screen.screwdriverTool) || IsShown(screen.sprayTool) ||
                            IsShown(screen.confirmPurchase) || IsShown(screen.variationPanel) ||
                            IsShown(NavigationManager::Instance()->GetObject<TalkingDialog>()));
    }

    // The stars are put into the wallet once the game is running, so the screen is initialised
    // again to take them in.
    void BeginCars(int stars = 0) {
        Begin("Cars");
        Do("wait 1", "press ok", "wait 1.5");
        Wallet().SetCurrency(CurrencyType::diamonds, stars);
        Screen().Init();
        Do("wait 1");
    }
    void Picture(const std::string& name) {
        // Pictures are taken only if the PICTURES variable names a folder; otherwise the call does
        // nothing.
        if (const char* folder = std::getenv("PICTURES")) Do(fmt::format("picture {}/{}.png", folder, name));
    }
    // Where a finger finds it.
    static Vec2 At(const engine::SceneObject& thing) {
        const Vec3 place = NavigationManager::Instance()->GetCamera()->WorldToScreen(thing.Position());
        // The camera counts upwards from the bottom, taps downwards from the top of a screen 1080
        // high: 1000 becomes 80.
        return {place.x, 1080 - place.y};
    }
    void Tap(Vec2 at) { Do(fmt::format("tap {:.0f} {:.0f}", at.x, at.y)); }
    void Drag(Vec2 from, Vec2 to, float seconds = 0.5f) {
        Do(fmt::format("drag {:.0f} {:.0f} {:.0f} {:.0f} {}", from.x, from.y, to.x, to.y, seconds));
    }
    // Stays down between two calls.
    void Finger(engine::TouchPhase phase, Vec2 at) {
        // Turned back again, as injected touches count from the bottom, unlike the places that At
        // returns.
        engine::InjectTouch(0, phase, {at.x, 1080 - at.y});
        Do("wait 0.1");
    }
    // Relies on the dialog listing the parts in the order of AvailablePartsAsTasks: the place in
    // one list is used as the index in the other. Without a star the press buys nothing but leads
    // on to the dialog before a level.
    void Buy(const std::string& part) {
        const auto offered = Car().AvailablePartsAsTasks();
        const auto found = std::find_if(offered.begin(), offered.end(),
                                        [&](const auto& each) { return each->partInfo.name == part; });
        // A fatal assertion leaves only this helper; the test that called it goes on.
        ASSERT_NE(found, offered.end()) << part;
        Do("press tasks", "wait 0.6");
        const auto list = NavigationManager::Instance()->GetObject<CompletionDialog>();
        const auto& task = list->tasksPool.usedObjects.at(size_t(found - offered.begin()));
        Tap(At(*task->object->InChildren<engine::ui::Button>()->object));
        Do("wait 0.2");
    }
    // Does what the part asks for next.
    void Work() {
        // One step, chosen by what is shown at the moment: drag the piece to its target, use the
        // screwdriver, finish the spraying, or else just tap, which also reads on in a dialog. A
        // part usually takes several such steps, so callers repeat it.
        const AssembleCarScreen& screen = Screen();
        if (IsShown(screen.confirmPurchase)) {
            const auto& panel = *screen.confirmPurchase;
            Drag(At(*panel.dragButton->object), At(*panel.dragTarget->object));
        } else if (IsShown(screen.screwdriverTool)) {
            // Ten points in 1.1 seconds: in effect a finger that is held down.
            Drag({960, 300}, {970, 310}, 1.1f);
        } else if (IsShown(screen.sprayTool)) {
            Do("press finish");
        } else {
            Do("tap 960 120");
        }
        Do("wait 0.2");
    }
    void Assemble() {
        // The limit of 400 steps turns work that never ends into a return, so whoever needs the
        // part finished checks IsIdle afterwards.
        for (int i = 0; i < 400 && !IsIdle(); i++) Work();
    }
    // All its pieces are there, though they may still stir a little.
    static bool IsInPlace(const CarModelPart& part) {
        // Pieces that are to be removed are passed over. The others must be shown at exactly their
        // starting scale, and less than 0.2 from their starting place.
        return part.object->IsActive() && std::ranges::all_of(part.subparts, [](const auto& piece) {
                   const engine::SceneObject& body = *piece->object;
                   return piece->subpartInfo.removing ||
                          (body.IsActive() && body.LocalScale() == piece->scaleAtStart &&
                           glm::distance(body.LocalPosition(), piece->localPositionAtStart) < 0.2f);
               });
    }
    // From the dialog before it, until the car is back.
    void WinALevel() {
        // One press of play is enough here, because Buy has already led to the dialog; from the
        // workshop it takes two.
        Do("wait 0.8", "press play", "wait 5", "win", "wait 13", "press tap", "wait 5");
        if (IsInReach("close")) Do("press close", "wait 1");
    }
    // The car is whole with these.
    void OwnAllBut(const std::vector<std::string>& missing) {
        // Ownership is written directly, with no star spent and no work done; Init then makes the
        // screen show it.
        for (const auto& part : Car().parts)
            if (!engine::Contains(missing, part->partInfo.name)) part->partInfo.SetOwned(true);
        Screen().Init();
    }
    // The scene is tested first, so this can be asked even when no car could be loaded.
    static std::string CarName() { return Screen().Scene() ? Screen().activeRoom->loadedCar->name : ""; }
    static int64_t Coins() { return Wallet().CurrencyCount(CurrencyType::coins); }
    void OpenGifts() { Do("wait 4", "tap 960 540", "wait 1", "tap 960 540", "wait 4"); }
};

TEST_F(CarsTest, PartsArePutToTheCarByTouch) {
    BeginCars(3);
    Buy("engine");
    EXPECT_EQ(Stars(), 2);
    Assemble(); // the old one is unscrewed and pulled out, the new one dragged in
    EXPECT_TRUE(IsIdle());
    EXPECT_TRUE(Part("engine").object->IsActive());
    EXPECT_FALSE(Part("old_engine").object->IsActive());
    Do("restart", "wait 2.5");
    // The old engine that went out is a part of its own, yet only one task counts as completed.
    EXPECT_EQ(Car().GetProgressState().completed, 1) << "kept";
    EXPECT_EQ(log.errors, 0) << log.text;
}

// Whoever is called away before the gifts gets them later, and only once.
TEST_F(CarsTest, TheLastPartCompletesTheCarAndUnlocksTheNext) {
    BeginCars();
    const auto isPassed = [] { return CarsDB::Get().carsList[0].IsPassed(); };
    // Set without initialising the screen, so nothing notices that the car is whole until the
    // restart. That is why it isn't passed yet in the next check.
    for (const auto& part : Car().parts) part->partInfo.SetOwned(true);
    EXPECT_FALSE(isPassed());
    Do("restart", "wait 7");
    Picture("gifts");
    EXPECT_TRUE(isPassed());
    // Read after the car has passed. That the number is the same once the gifts are opened shows
    // that opening them pays nothing more.
    const auto coins = Wallet().CurrencyCount(CurrencyType::coins);
    Do("tap 960 540", "wait 1", "tap 960 540", "wait 4");
    Picture("cars");
    EXPECT_FALSE(CarsDB::Get().carsList[1].IsLocked());
    EXPECT_EQ(Wallet().CurrencyCount(CurrencyType::coins), coins);
    EXPECT_EQ(log.errors, 0) << log.text;
}

// From no star at all to the second car.
TEST_F(CarsTest, StarsOfLevelsFinishACarAndOpenTheNext) {
    BeginCars();
    const std::string first = CarName();
    int levels = 0;
    // The offer is asked for again in each round, because it changes with what was bought. A round
    // that begins without stars wins a level and leaves the part to the next round.
    for (auto offered = Car().AvailablePartsAsTasks(); !offered.empty();
         offered = Car().AvailablePartsAsTasks()) {
        const CarModelPart& part = *offered.front();
        SCOPED_TRACE(part.partInfo.name);
        const auto stars = Stars();
        Buy(part.partInfo.name);
        if (stars == 0) {
            EXPECT_FALSE(part.partInfo.IsOwned());
            WinALevel();
            EXPECT_EQ(Stars(), 10);
            levels++;
            continue;
        }
        EXPECT_EQ(Stars(), stars - 1);
        EXPECT_TRUE(part.partInfo.IsOwned());
        // The last part is owned but not yet put in. Its work is left to the loop further down,
        // which watches for the car's end.
        if (Car().GetProgressState().IsPassed()) break;
        Assemble();
        ASSERT_TRUE(IsIdle());
        EXPECT_TRUE(IsInPlace(part));
    }
    // Each level brings 10 stars and each part costs one, so two levels mean that this car has
    // between 11 and 20 parts to buy.
    EXPECT_EQ(levels, 2);
    // The progress counts what is owned and is complete by now; the car itself passes only when
    // the work on its last part is done.
    EXPECT_FALSE(Car().IsPassed());
    // Taken just before the last steps, so that the 500 coins can be told from those won in the
    // levels.
    const auto coins = Coins();
    while (!Car().IsPassed()) Work();
    Picture("gifts");
    EXPECT_EQ(Coins(), coins + 500);
    OpenGifts();
    Picture("cars");
    Do("tap 960 540", "wait 3");
    EXPECT_NE(CarName(), first);
    EXPECT_TRUE(IsIdle());
    Picture("next car");
    Do("wait 6");
    EXPECT_FALSE(Screen().object->Child("confetti")) << "it has fallen";
    EXPECT_FALSE(HasError(log)) << log.text;
}

// Called away at any moment of a car's end, the player finds all of it, and nothing twice.
TEST_F(CarsTest, KilledDuringTheLastPartNothingIsLostAndNothingComesTwice) {
    BeginCars(1);
    // Only the luggage is missing, so the single star buys the last part of the car.
    OwnAllBut({"luggage"});
    const auto coins = Coins();
    Buy("luggage");
    Do("restart", "wait 1.5"); // before it is in place
    // The purchase was saved at once: the star is gone and the part belongs to the car, although
    // nobody dragged it in. The car's end is still to come, and so are its coins.
    EXPECT_EQ(Stars(), 0);
    EXPECT_TRUE(Part("luggage").ShouldShow());
    EXPECT_FALSE(Car().IsPassed());
    EXPECT_EQ(Coins(), coins);
    Picture("well done");
    Do("restart", "wait 7"); // before the gifts
    EXPECT_TRUE(Car().IsPassed());
    // The coins come with the passing of the car, not with the gifts, so they must be there after
    // this restart and must not grow with the next.
    EXPECT_EQ(Coins(), coins + 500);
    Do("restart", "wait 3"); // before they are opened
    EXPECT_TRUE(IsIdle());
    EXPECT_EQ(Coins(), coins + 500);

    // All cars are reached from the finished one.
    Do("press tasks", "wait 1");
    Picture("all cars");
    // The second card, which the end of the first car has unlocked.
    Tap(At(*Cards().cardsPool.usedObjects.at(1)->object));
    Do("wait 3");
    EXPECT_EQ(CarName(), CarsDB::Get().carsList[1].name);
    Do("restart", "wait 3");
    EXPECT_EQ(CarName(), CarsDB::Get().carsList[1].name) << "kept";
    EXPECT_EQ(log.errors, 0) << log.text;
}

TEST_F(CarsTest, OnlyTheFirstWinOfALevelBringsStars) {
    BeginCars();
    Do("press play", "wait 1", "press play", "wait 5");
    const auto stages = Match3StagesDB::Instance();
    // Marked as passed while it is being played, so the win that follows counts as a repeated one:
    // it still brings coins, but no stars.
    stages->stages[0].Model().isPassed = true;
    const auto coins = Coins();
    Do("win", "wait 13");
    EXPECT_EQ(Stars(), 0);
    EXPECT_GT(Coins(), coins);
}

TEST_F(CarsTest, ACarThatCannotBeLoadedIsTriedAgain) {
    BeginCars();
    CarsDB::Car& car = CarsDB::Get().carsList[0];
    // The scene's name is taken out and kept, so that loading fails until it is put back.
    const std::string scene = std::exchange(car.sceneName, "");
    car.assetBundleURLAndroid = "http://127.0.0.1:1/car";
    Screen().LoadScene(car);
    Do("wait 3");
    Picture("retry");
    EXPECT_EQ(CarName(), "");
    EXPECT_TRUE(IsInReach("cars")) << "the others are not out of reach";
    EXPECT_EQ(Screen().retryLoadingStyle.shown.front()->InChildren<engine::ui::Button>()->label->GetText(),
              "Retry");
    Do("press cars", "wait 1");
    Tap(At(*Cards().cardsPool.usedObjects.at(1)->object));
    EXPECT_TRUE(Cards().object->IsActive()) << "that one is locked";
    Do("press close", "wait 3");
    // `car` refers to the entry in the database itself, so the retry finds the right name there.
    car.sceneName = scene;
    Do("press retry button", "wait 2");
    EXPECT_EQ(CarName(), car.name);
    EXPECT_TRUE(IsIdle());
    EXPECT_FALSE(Screen().loadingSceneStyle.shown.front()->IsActive()) << "it would cover the car";
}

// Buttons on the car sell parts too, and a slider takes it apart. Neither is offered to players yet.
TEST_F(CarsTest, PartsAreBoughtOnTheCarAndPulledApart) {
    BeginCars(2);
    AssembleCarScreen& screen = Screen();
    // Puts a buy button on the part and presses it, which spends nothing yet. After the first call
    // a tap elsewhere leaves both stars; after the second, the drag in Work takes one.
    const auto sell = [&](const std::string& part) {
        screen.visualItemsPool.Next()->Init(Part(part), screen);
        Do("wait 0.1");
        Picture("to buy");
        Do("press buy", "wait 1");
        Picture("buying");
    };
    sell("seats");
    Tap({960, 60}); // no, thanks
    EXPECT_EQ(Stars(), 2);
    EXPECT_TRUE(IsIdle());
    sell("seats");
    Tap(At(*screen.confirmPurchase->card)); // isn't beside the button
    Work();
    EXPECT_EQ(Stars(), 1);
    Assemble();
    EXPECT_TRUE(Part("seats").ShouldShow());
    EXPECT_FALSE(IsInReach("buy"));

    // These parts give the slider something to pull apart; they are set as owned so that the
    // remaining star is kept for the roof.
    for (const char* part : {"engine", "body", "wheels", "doors"}) Part(part).partInfo.SetOwned(true);
    screen.Init();
    ExplodeSlider& slider = *screen.slider;
    slider.Init(screen);
    const CarModelSubpart& wheel = *Part("wheels").subparts[0];
    Do("wait 1");
    const Vec3 inPlace = wheel.object->Position();
    // Asked for anew at each use, because the handle moves: the second drag has to begin where the
    // first one left it.
    const auto handle = [&] { return At(*slider.slider->handle->object); };
    Drag(handle(), handle() + Vec2(300, 0));
    Do("wait 1");
    Picture("exploded");
    // Compared exactly, as the slider settles on a stage and not just where the finger let go.
    EXPECT_EQ(slider.Value(), 0.5f) << "the first of two stages";
    Drag(handle(), handle() + Vec2(380, 0));
    Do("wait 1");
    Picture("exploded wholly");
    EXPECT_EQ(slider.Value(), 1);
    EXPECT_GT(glm::distance(wheel.object->Position(), inPlace), 0.5f);
    Do("press together", "wait 1");
    EXPECT_EQ(slider.Value(), 0);
    // Put together again, the piece is exactly where it was, with no remainder of the way out.
    EXPECT_EQ(wheel.object->Position(), inPlace);
    EXPECT_FALSE(IsInReach("together"));

    // A new part comes to the whole car.
    slider.slider->Set(1);
    // Bought while the car is wholly apart, with the slider at 1. The purchase itself has to bring
    // it back to 0, as nobody touches the slider here.
    Buy("roof");
    Do("wait 1.5");
    EXPECT_EQ(slider.Value(), 0);
    EXPECT_EQ(log.errors, 0) << log.text;
}

TEST_F(CarsTest, TheListsOfCarsAndTasksCanBeClosed) {
    BeginCars();
    for (const char* list : {"cars", "tasks"}) {
        Do(fmt::format("press {}", list), "wait 1");
        // A button out of reach shows that the list really opened over it; without this, the check
        // after closing would also pass if nothing had happened.
        EXPECT_FALSE(IsInReach(list));
        Do("press close", "wait 0.5");
        EXPECT_TRUE(IsInReach(list));
    }
}

// Who looks after the lives in the middle of the work finds it as it was.
TEST_F(CarsTest, ADialogOverTheWorkDoesNotEndIt) {
    BeginCars(2);
    EnergyManager::Instance().SpendLifeIfNotFreeEnergy();
    Buy("seats");
    Do("press lives", "wait 1");
    Picture("lives");
    Do("press close", "wait 0.5");
    // With the lives closed again, the tasks must still be out of reach: the dialog has not put
    // the workshop back to idle in the middle of the part.
    EXPECT_FALSE(IsInReach("tasks"));
    Assemble();
    EXPECT_TRUE(IsIdle());
    EXPECT_TRUE(IsInReach("tasks"));
    EXPECT_TRUE(Car().object->IsActive());
}

TEST_F(CarsTest, TheShopOverTheLooksOfANewPartLeavesThemOpen) {
    BeginCars(2);
    // The luggage stays missing too, so that buying the bonnet doesn't finish the car and bring
    // its end into the way.
    OwnAllBut({"bonnet", "luggage"});
    Buy("bonnet");
    // Works on until the bonnet's looks are offered. The limit keeps this from running for ever,
    // and the check after the shop also fails if the panel never came.
    for (int i = 0; i < 100 && !IsShown(Screen().variationPanel); i++) Work();
    Do("press stars", "wait 1", "press close", "wait 1");
    EXPECT_TRUE(IsShown(Screen().variationPanel));
    Assemble();
    EXPECT_TRUE(IsIdle());
}

TEST_F(CarsTest, AFingerThatIsStillDownDoesNotMoveTheNextPiece) {
    BeginCars(1);
    Buy("engine");
    const CarConfirmPurchase& panel = *Screen().confirmPurchase;
    while (!panel.object->IsActive()) Work(); // the nuts of the old one
    // Both places are worked out at each use, since the panel moves on to another piece during the
    // test.
    const auto button = [&] { return At(*panel.dragButton->object); };
    const auto ring = [&] { return At(*panel.dragTarget->object); };
    const auto isAtRest = [&] { return panel.dragButton->object->LocalPosition() == Vec3(0); };
    Do("wait 1");
    // One finger goes down on the button, reaches the ring and stays there. That takes the first
    // piece out, and the panel then turns to the next one. Neither a further move nor the final
    // lifting of this finger may count for that next piece.
    Finger(engine::TouchPhase::Began, button());
    Finger(engine::TouchPhase::Moved, ring());
    Do("wait 1");
    EXPECT_FALSE(Part("engine").subparts[0]->object->IsActive()) << "it is out";
    ASSERT_TRUE(panel.object->IsActive());
    Finger(engine::TouchPhase::Moved, ring());
    EXPECT_TRUE(isAtRest());
    Finger(engine::TouchPhase::Ended, ring());
    EXPECT_TRUE(panel.object->IsActive());

    // Lifted, it takes it along, and may let go again on the way.
    const Vec2 from = button(), to = ring();
    const CarModelSubpart& piece = *Part("engine").subparts[1];
    // The share of the way that is left: 1 at the full offset, 0 in place. A drag over half the
    // way leaves about 0.5.
    const auto left = [&] {
        return glm::distance(piece.object->LocalPosition(), piece.localPositionAtStart) /
               glm::length(piece.subpartInfo.offset);
    };
    Drag(from, engine::LerpUnclamped(from, to, 0.5f));
    EXPECT_NEAR(left(), 0.5f, 0.02f);
    // The piece keeps the way it has made, while the button returns to its resting place for the
    // next finger.
    EXPECT_TRUE(isAtRest());
    // Nearly there is enough: the finger is lifted short of the ring, and the piece is accepted
    // all the same.
    Drag(from, engine::LerpUnclamped(from, to, 0.91f));
    EXPECT_FALSE(panel.object->IsActive()) << "a tenth of the way is left";
}

TEST_F(CarsTest, AReleaseConfirmsWhateverIsLit) {
    BeginCars();
    CarConfirmPurchase& panel = *Screen().confirmPurchase;
    int confirmed = 0;
    for (bool isBeyondInside : {false, true}) {
        // The panel is shown directly, without any purchase, so that only its own rule for a
        // release is tried, once in each of its two modes.
        panel.Show({.screen = &Screen(),
                    .buttonHandlePosition = Part("frame").object->Position(),
                    .onSuccess = [&](const auto&) { confirmed++; },
                    .useDistanceToFindIfInside = isBeyondInside});
        Do("wait 1");
        const Vec2 from = At(*panel.dragButton->object), way = At(*panel.dragTarget->object) - from;
        Drag(from, from + way * 0.4f);
        Drag(from, from + way * 1.7f);
        // A release at 0.4 of the way is too short in both modes. At 1.7 it lies far beyond the
        // target: that is ignored in the first round and confirms in the second, so the count goes
        // from 0 to 1.
        EXPECT_EQ(confirmed, isBeyondInside ? 1 : 0);
    }
    EXPECT_FALSE(panel.object->IsActive());
}

TEST_F(CarsTest, EachTapReadsOneLine) {
    BeginCars();
    TalkingDialog& dialog = *NavigationManager::Instance()->GetObject<TalkingDialog>();
    const Vec2 at(960, 120);
    bool isRead = false;
    // The mark is cleared at each showing, or the second one would pass on the strength of the
    // first. `input` says whose taps the dialog listens to.
    const auto show = [&](Ref<InputHandler> input) {
        isRead = false;
        dialog.Show({{"One.", "Two."}, [&] { isRead = true; }, input});
    };
    // Down before the dialog is shown and lifted after it: this release must not count as a tap,
    // or the first line would be gone unread.
    Finger(engine::TouchPhase::Began, at);
    show(Screen().inputHandler);
    Finger(engine::TouchPhase::Ended, at);
    EXPECT_EQ(dialog.talkLabel->GetText(), "One.") << "the finger was down before";
    Tap(at);
    // Two lines need two whole taps: the first leads from "One." to "Two.", the second closes the
    // dialog and calls back.
    EXPECT_EQ(dialog.talkLabel->GetText(), "Two.");
    EXPECT_FALSE(isRead);
    Tap(at);
    EXPECT_TRUE(isRead);
    EXPECT_FALSE(dialog.object->IsActive());

    show({}); // it takes the taps itself
    Do("press taps", "press taps");
    EXPECT_TRUE(isRead);
}

// A car that lacks a few parts is soon finished, and the next one begun.
TEST_F(CarsTest, RandomFingersLoseNothingInTheWorkshop) {
    BeginCars(12);
    // Twelve stars for three missing parts, at one each, leave nine for the next car.
    OwnAllBut({"engine", "bonnet", "luggage"}); // the bonnet asks for its colour
    RandomFingers fingers(game->driver, RandomFingers::Seed());
    // At most four steps of work at a time, so that other fingers, a win or a restart can come in
    // the middle of a part. With nothing under way it first chooses a new task; away from the
    // workshop it throws.
    game->driver.steps["build"] = [this] {
        if (!Screen().object->IsActive()) throw std::runtime_error("the car isn't there");
        if (IsIdle()) Do("press tasks", "wait 0.6", "press choose");
        for (int i = 0; i < 4 && !IsIdle(); i++) Work();
    };
    game->driver.steps["win a level"] = [this] {
        Do("press play", "wait 0.8", "press play", "wait 5", "win");
    };
    // "build" is named four times among the seven, so an even draw takes it more often than the
    // others and the cars make progress.
    fingers.others = {"build", "build", "build", "build", "win a level", "win", "restart"};
    // The ledger is told what a part costs, so that it can set the stars spent against the parts
    // owned.
    StarLedger ledger([](const std::string&, const std::string&) { return PriceOfPart.cost; });
    // The condition to be kept: the stars add up, with allowance for the game having been killed,
    // and no tool, panel or dialog is left over an idle car.
    fingers.Play(RandomFingers::Steps(250),
                 [&] { return ledger.Balances(fingers.WasKilled()) && !HasLeftover(); });
    // On failure the fingers' script is printed along with the ledger's problem, to show which
    // steps led there.
    EXPECT_EQ(fingers.problem, "") << ledger.problem << '\n' << fingers.script;
}

} // namespace
