/*
 * Works on a car through its screen as a finger would: buying, unscrewing, dragging, spraying,
 * choosing looks and turning the view. Buy sets up the state and calls the purchase directly; from
 * then on tests inject touches and let time pass, as the tools react only while frames run. Touch
 * is at the bottom of all gestures, and Grab, PullTo and LetGo build the drag that confirms a step
 * on it. Many steps start or end with something being said, which a tap Beside the car puts away
 * before the tool can be used.
 */
#include "cars/model/car_scene_data.h"
#include "cars/screen/assemble_car_screen.h"
#include "core/scenes/navigation_manager.h"
#include "engine/input/colliders.h"
#include "engine/input/input.h"
#include "screens/screens_fixture.h"

// The first car in its workshop, worked on by a finger.
namespace ZVMatch3 {
namespace {

using engine::Ref;
using engine::TouchPhase;
using engine::Vec2;
using engine::Vec3;

constexpr Vec2 Beside(960, 780); // on the screen, where nothing but the workshop lies

struct CarToolsTest : ScreensTest {
    CarToolsTest() {
        AddCars();
        app->scenes.Register("Cars", CarsRecipe);
        app->scenes.LoadNow("Cars");
        Seconds(1);
    }

    // Looked up anew at each call, so nothing here holds on to a screen from before a restart.
    static AssembleCarScreen& Screen() {
        return *game::NavigationManager::Instance()->GetObject<AssembleCarScreen>();
    }
    static CarModel& Car() { return *Screen().Scene()->carModel; }
    static CarModelPart& Part(const std::string& name) {
        for (const auto& part : Car().parts)
            if (part->partInfo.name == name) return *part;
        throw std::out_of_range(name);
    }
    static bool IsShown(const auto& thing) { return thing->object->IsActive(); }

    // With all that has to be there before it.
    CarModelPart& Buy(const std::string& name) {
        CarModelPart& part = Part(name);
        // Groups are sold one after the other, so those below this one are given first. Other
        // parts of the same group stay as they are.
        for (const auto& other : Car().parts)
            if (other->partInfo.groupIndex < part.partInfo.groupIndex) other->partInfo.SetOwned(true);
        // The wallet is set, not added to, so each purchase starts with exactly one star.
        Wallet().SetCurrency(CurrencyType::diamonds, 1);
        Screen().ConfirmPurchasePanelCallback_OnConfirm({.carPart = &part});
        Seconds(1);
        return part;
    }

    void Frame() { Seconds(1 / 60.0); }
    // Each phase gets a frame of its own, so that a beginning and an end are seen as two events
    // even in a quick tap.
    void Touch(TouchPhase phase, Vec2 at) {
        engine::InjectTouch(0, phase, at);
        Frame();
    }
    void Tap(Vec2 at) {
        Touch(TouchPhase::Began, at);
        Touch(TouchPhase::Ended, at);
    }
    // Starts one share along the way, because the touch that began has already been at from; the
    // last step lands exactly on to.
    void Move(Vec2 from, Vec2 to, int frames) {
        for (int i = 1; i <= frames; i++)
            Touch(TouchPhase::Moved, engine::LerpUnclamped(from, to, float(i) / float(frames)));
    }
    // Goes through the camera of the interface. Points on the car need the car's own camera.
    static Vec2 At(const engine::SceneObject& thing) {
        return Vec2(game::NavigationManager::Instance()->GetCamera()->WorldToScreen(thing.Position()));
    }
    // Takes the button that confirms a step, and then pulls it over shares of its way.
    void Grab() {
        const CarConfirmPurchase& panel = *Screen().confirmPurchase;
        grabbedAt = At(*panel.dragButton->object);
        way = At(*panel.dragTarget->object) - grabbedAt;
        Touch(TouchPhase::Began, grabbedAt);
    }
    // The path always starts at grabbedAt and not where the finger is now: after 0.85,
    // PullTo(0.92) goes back to 0.092 first and then forward. Grab has to come before, as it sets
    // both values.
    void PullTo(float share) { Move(grabbedAt, grabbedAt + way * share, 10); }
    // Lifts the finger in the corner of the screen, so it suits only cases in which the place
    // doesn't matter.
    void LetGo() { Touch(TouchPhase::Ended, Vec2(0)); }

    Vec2 grabbedAt{0}, way{0};
};

TEST_F(CarToolsTest, AnOldPieceIsUnscrewedAndPulledOutAndTheNewOneDraggedIn) {
    const CarModelPart& engine = Buy("engine");
    const auto &old = engine.subparts[0], &fresh = engine.subparts[1];
    // A copy, so the loop goes over the same three nuts whatever happens to the list meanwhile.
    const auto nuts = Car().nuts.nutComponents.usedObjects;
    ASSERT_EQ(nuts.size(), 3u);
    for (const Ref<CarNut>& nut : nuts) {
        const Vec3 seat = nut->object->Position();
        // How far the nut has come out, measured in its own size.
        const auto out = [&] { return glm::distance(nut->object->Position(), seat) / nut->NutSize(); };
        const auto degrees = [&] {
            const engine::Quaternion turn = nut->screwInTransform->LocalRotation();
            // Twice the arc tangent of y and w is the turn about y. Where both are equal, a
            // quarter of pi comes out as 90 degrees.
            return std::atan2(turn.y, turn.w) * 360 / engine::Pi;
        };
        Seconds(0.2);
        EXPECT_EQ(out(), 0) << "a finger that is down from the nut before has to be lifted";
        LetGo();
        Touch(TouchPhase::Began, Beside);
        float turned = 0;
        for (int i = 1; i < 30; i++) {
            const float before = degrees();
            Frame();
            // Only forward turning is counted, also across the border: from 350 to 10 gives 380,
            // and the remainder is 20. This holds while a frame turns less than a full circle; ten
            // turns in 29 frames are about 124 degrees each.
            turned += std::fmod(degrees() - before + 720, 360.0f);
        }
        EXPECT_NEAR(turned / 360, 10, 0.5f) << "in half a second";
        EXPECT_NEAR(out(), 0.5f, 0.03f);
        LetGo();
        const float left = out();
        // A lifted finger neither drives the nut on nor lets it slip back.
        Seconds(0.5);
        EXPECT_EQ(out(), left) << "it waits";
        Touch(TouchPhase::Began, Beside);
        // The first half took half a second, so a little more than that finishes the rest.
        Seconds(0.55);
        EXPECT_FALSE(IsShown(nut));
    }
    LetGo();

    Seconds(1);
    // 0 is the piece in its place, 1 is the piece as far out as its offset reaches.
    const auto away = [](const auto& piece) {
        return glm::distance(piece->object->LocalPosition(), piece->localPositionAtStart) /
               glm::length(piece->subpartInfo.offset);
    };
    Grab();
    PullTo(0.85f);
    EXPECT_TRUE(IsShown(old));
    EXPECT_NEAR(away(old), 0.85f, 0.02f) << "it follows the finger";
    // At nine tenths the step counts as done and the piece goes the rest of the way by itself,
    // which 0.85 didn't bring about.
    PullTo(0.92f);

    Seconds(1);
    EXPECT_FALSE(IsShown(old)) << "a tenth was left";
    PullTo(0.5f);
    EXPECT_TRUE(IsShown(fresh));
    EXPECT_FLOAT_EQ(away(fresh), 1) << "the finger is still down from the old one";
    LetGo();
    Grab();
    // The new piece travels the other way, so 0.85 of the pull leaves 0.15 of the distance.
    PullTo(0.85f);
    EXPECT_TRUE(IsShown(Screen().confirmPurchase));
    EXPECT_NEAR(away(fresh), 0.15f, 0.02f);
    PullTo(0.92f);
    EXPECT_FALSE(IsShown(Screen().confirmPurchase));
    LetGo();
    Seconds(1.5);
    EXPECT_NEAR(away(fresh), 0, 1e-3f);
    EXPECT_TRUE(IsShown(Screen().screwdriverTool)) << "it has nuts, too";
    EXPECT_EQ(log.errors, 0) << log.text;
}

TEST_F(CarToolsTest, TheCarTurnsToWhatIsWorkedOnNext) {
    // Tells whether the car shows its side at positive or negative x.
    const auto isSeen = [](float side) { return Screen().IsFacingCamera({side, 0, 0}); };
    Buy("doors");
    Tap(Beside); // what is said before
    Seconds(1);
    EXPECT_TRUE(isSeen(1));
    // Ends the painting by its button, as only the turn to the next door matters here.
    Screen().sprayTool->ButtonCallback_OnFinish();
    Seconds(1);
    EXPECT_TRUE(IsShown(Screen().sprayTool) && isSeen(-1)) << "the other door";
    EXPECT_TRUE(IsShown(Part("doors").subparts[0])) << "the first one stays";
    Screen().sprayTool->ButtonCallback_OnFinish();
    Tap(Beside); // what is said after
    Seconds(1);

    Buy("wheels");
    Seconds(1);
    // The wheels are done side by side: two on one side first, then two on the other, so the car
    // has to turn over only once.
    for (float side : {1.0f, 1.0f, -1.0f, -1.0f}) {
        EXPECT_TRUE(IsShown(Screen().screwdriverTool) && isSeen(side));
        Touch(TouchPhase::Began, Beside);
        // The same finger drives the screwdriver and pulls the view. 600 pixels would turn the car
        // by 120 degrees, and it still has to face the right side for the next wheel.
        Move(Beside, Beside + Vec2(600, 0), 66); // the car turns with it, and would drift on
        LetGo();
        // Long enough for the drift to end and the view to reach the next wheel.
        Seconds(3);
    }
    EXPECT_FALSE(IsShown(Screen().screwdriverTool));
}

TEST_F(CarToolsTest, WhatIsSaidOfTheDrillDoesNotHideIt) {
    Buy("bumpers");
    Seconds(1);
    const auto dialog = FindOnStack<TalkingDialog>();
    EXPECT_TRUE(IsShown(Screen().screwdriverTool) && IsShown(dialog));
    Touch(TouchPhase::Began, Beside);
    EXPECT_FALSE(IsShown(dialog));
}

TEST_F(CarToolsTest, WhoWasSilencedDoesNotGoOnWithWhatIsSaidNext) {
    const auto dialog = FindOnStack<TalkingDialog>();
    dialog->Show({.thingsToSay = {"a line that is never read"}});
    TalkingDialog::Silence();
    // These words stay up after a click. If the click closes them, it is the silenced talk that
    // has gone on.
    TalkingDialog::Say({"the next one"});
    dialog->ButtonCallback_OnClick();
    Seconds(0.1);
    EXPECT_TRUE(IsShown(dialog)) << "it stays until it is hidden";
}

TEST_F(CarToolsTest, ASlowFingerThatTremblesTapsAllTheSame) {
    Buy("bonnet");
    const auto dialog = FindOnStack<TalkingDialog>();
    ASSERT_TRUE(IsShown(dialog));
    Touch(TouchPhase::Began, Beside);
    // Neither the small movement nor the long hold may turn the tap into a drag.
    Touch(TouchPhase::Moved, Beside + Vec2(12, 0)); // 0.03 inches
    Seconds(0.4);
    Touch(TouchPhase::Ended, Beside + Vec2(12, 0));
    EXPECT_FALSE(IsShown(dialog));
}

TEST_F(CarToolsTest, ThePiecesNameIsNotCutOff) {
    Buy("roof"); // high above the car, just below the counters
    ASSERT_TRUE(IsShown(Screen().confirmPurchase) && IsShown(Screen().currencyPanel));
    // The screen's y grows upwards: the lower end of the counters is compared with the upper end
    // of the card, both reckoned from their middles.
    const float counters = At(*Screen().starRect).y - 34, card = At(*Screen().confirmPurchase->card).y + 37;
    EXPECT_LT(card, counters);
}

TEST_F(CarToolsTest, ALookIsChosenAndKept) {
    const CarModelPart& bonnet = Buy("bonnet");
    EXPECT_FALSE(IsShown(bonnet.subparts[0])) << "it comes when that is read";
    Tap(Beside); // what is asked before
    Seconds(1.5);
    const CarVariationPanel& panel = *Screen().variationPanel;
    ASSERT_TRUE(IsShown(&panel));
    // Asks for the material at each call, so the one kept in first can be told from what is worn
    // later.
    const auto paint = [&] { return bonnet.subparts[0]->object->Get<engine::MeshRenderer>()->material; };
    const auto first = paint();
    // The third button, the same index that has to be found after the restart.
    Tap(At(*panel.buttonPool.usedObjects.at(2)->object));
    EXPECT_NE(paint(), first) << "seen at once";
    EXPECT_TRUE(IsShown(&panel));
    // A tap beside the panel closes it and keeps the choice.
    Tap(Beside);
    EXPECT_FALSE(IsShown(&panel));

    BeginAgain();
    const auto room = game::RoomsBackend::Instance().GetRoom("dot");
    EXPECT_EQ(room.GetVariantGroup("colour")->selectedVariationIndex, 2);
}

TEST_F(CarToolsTest, AStepOfPaintingEndsWhenEnoughIsPaintedAndTheFingerIsUp) {
    // An owned bonnet lies in front of the body for touches. It must not catch the ray that is
    // meant for the paint.
    Part("bonnet").partInfo.SetOwned(true); // it takes touches for the whole body
    const CarModelPart& body = Buy("body");
    Tap(Beside); // what is said before
    Seconds(0.5);
    CarSprayTool& tool = *Screen().sprayTool;
    ASSERT_TRUE(IsShown(&tool));
    // The text is a share of what is enough and not of the whole: 0.4 of 0.8 makes 50%, and 0.8
    // already reads 100%.
    tool.UpdateFill(0.4f);
    EXPECT_EQ(tool.fillText->GetText(), "50%");
    tool.UpdateFill(0.8f);
    EXPECT_EQ(tool.fillText->GetText(), "100%");

    const Vec2 middle = At(*tool.sprayTool->object);
    const auto hit = engine::CastRay(Screen().Scene()->camera->camera->ScreenRay(middle));
    ASSERT_TRUE(hit);
    EXPECT_TRUE(hit->collider->object->IsUnder(*body.paintTransformations[0]->object))
        << "what is finished doesn't keep the paint away";
    // A short tap leaves some paint, but far less than the step needs.
    Tap(middle);
    EXPECT_NE(tool.fillText->GetText(), "0%");
    Seconds(0.3);
    EXPECT_TRUE(IsShown(&tool)) << "there is more to paint";
    Touch(TouchPhase::Began, middle - Vec2(0, 150));
    EXPECT_TRUE(tool.sprayTool->dragState.isDragging) << "the can is taken anywhere, not just at its nozzle";
    Touch(TouchPhase::Ended, middle);
    // Large enough to cover the body from one spot, so the step depends only on the finger from
    // here on.
    tool.spraySize = 20;
    Touch(TouchPhase::Began, middle);
    Seconds(0.5);
    EXPECT_EQ(tool.fillText->GetText(), "100%");
    EXPECT_GT(tool.sprayTool->sprayParticleSystem->WorldBounds().Size().x, 0.5f) << "a mist that can be seen";
    EXPECT_TRUE(IsShown(&tool)) << "the finger is still down";
    LetGo();
    Seconds(0.05);
    EXPECT_FALSE(IsShown(&tool));
    // The body made for painting gives way to the finished piece.
    EXPECT_FALSE(IsShown(body.paintTransformations[0]));
    EXPECT_TRUE(IsShown(body.subparts[0]));
    EXPECT_EQ(log.errors, 0) << log.text;
}

TEST_F(CarToolsTest, PaintingCanBeEndedWhereverTheCanWasLeft) {
    Buy("body");
    Tap(Beside);
    Seconds(0.5);
    const CarSprayTool& tool = *Screen().sprayTool;
    const Vec2 tick = At(*tool.object->InChildren<engine::ui::Button>()->object);
    Touch(TouchPhase::Began, At(*tool.sprayTool->object));
    // Lifted right over the button, so the can comes to rest there and the next tap could be taken
    // by it.
    Touch(TouchPhase::Ended, tick);
    Tap(tick);
    EXPECT_FALSE(IsShown(&tool));
}

TEST_F(CarToolsTest, TheCarTurnsWithTheFingerAndDriftsOnToTheRight) {
    const auto angle = [] { return Screen().Scene()->camera->state.horizontalAngle; };
    // Returns the turn while the finger was down, and the turn after three more seconds, which
    // includes any drift.
    const auto drag = [&](float pixels, int frames) {
        const float before = angle();
        Touch(TouchPhase::Began, Beside);
        Move(Beside, Beside + Vec2(pixels, 0), frames);
        Frame();
        const float dragged = angle() - before;
        // Ends where the last movement was, so that lifting adds no turn of its own.
        Touch(TouchPhase::Ended, Beside + Vec2(pixels, 0));
        Seconds(3);
        return std::pair(dragged, angle() - before);
    };
    const auto left = drag(-100, 5);
    EXPECT_NEAR(left.first, -20, 0.01f);
    EXPECT_NEAR(left.second, -20, 0.01f) << "to the left it stops at once";
    const auto right = drag(100, 5);
    EXPECT_NEAR(right.first, 20, 0.01f);
    // More than 5 degrees beyond the 20 that were dragged.
    EXPECT_GT(right.second, 25);
}

// Its looks are closed by a tap, and the finger comes back at once elsewhere.
TEST_F(CarToolsTest, AFingerTurnsTheCarFromWhereItCameDown) {
    CarCamera& view = *Screen().Scene()->camera;
    // A reference, so it reads the angle as it is now; comeBack returns a copy to compare it with.
    const float& angle = view.state.horizontalAngle;
    const Vec2 elsewhere = Beside + Vec2(500, 0);
    // Opens the looks, closes them with a tap and puts the finger down again in the next frame,
    // while the view may still be on its way back.
    const auto comeBack = [&] {
        Screen().OnChangeVariant(*Car().modelInfo.GetVariantGroup("colour"));
        Tap(Beside);
        Touch(TouchPhase::Began, elsewhere);
        return angle;
    };
    float before = comeBack();
    Move(elsewhere, elsewhere - Vec2(100, 0), 5);
    Frame();
    EXPECT_NEAR(angle - before, -20, 0.01f) << "at once: the view was where it belongs";
    LetGo();

    // Now the view is away from its place when the looks are closed. The finger rests while it
    // returns, and the angle must come back unchanged.
    view.AnimateIntoNamed("engine");
    Seconds(1);
    before = comeBack();
    Seconds(1);
    EXPECT_EQ(angle, before) << "the view has gone back meanwhile";
}

// Testers own parts, and give them back, by keys.
TEST_F(CarToolsTest, NoKeyGivesOrTakesAPlayersParts) {
    Part("engine").partInfo.SetOwned(true);
    for (engine::Key key : {engine::Key::N, engine::Key::P}) {
        engine::InjectKey(key, true);
        Frame();
        // One part was owned before, so both a gift and a loss would change the count.
        EXPECT_EQ(Car().GetProgressState().completed, 1);
    }
}

TEST_F(CarToolsTest, WhatOpensAndItsLooksRestWhileSomebodyWorksOnTheCar) {
    const auto buttons = [] {
        return std::ranges::count_if(Screen().variationInteractionItemsPool.usedObjects,
                                     [](const auto& each) { return each->buyButtonContanier->IsActive(); });
    };
    EXPECT_EQ(buttons(), 0);
    Part("bonnet").partInfo.SetOwned(true);
    // Ownership was set behind the screen's back, so it has to build its buttons again.
    Screen().Init();
    EXPECT_EQ(buttons(), 1);
    // The same button opens the bonnet first and closes it the second time.
    for (bool isOpen : {true, false}) {
        Tap(At(*Screen().variationInteractionItemsPool.usedObjects[0]->buyButtonContanier));
        EXPECT_EQ(Part("bonnet").subparts[0]->isOpen, isOpen);
    }
    const auto tapBonnet = [&] {
        const auto lid = Part("bonnet").subparts[0]->object->Get<engine::MeshRenderer>();
        // Aims at the middle of what is drawn, through the car's camera, since the origin of a
        // piece needn't lie on its surface.
        Tap(Vec2(Screen().Scene()->camera->camera->WorldToScreen(lid->WorldBounds().Center())));
    };
    // The second round shows that closing the panel leaves the bonnet ready for another tap.
    for (int i = 0; i < 2; i++) {
        tapBonnet();
        EXPECT_TRUE(IsShown(Screen().variationPanel));
        Tap(Beside);
    }
    // From here a step is under way, and both the looks and the buttons that open things have to
    // rest.
    Buy("engine");
    tapBonnet();
    EXPECT_FALSE(IsShown(Screen().variationPanel));
    EXPECT_EQ(buttons(), 0);
}

} // namespace
} // namespace ZVMatch3
