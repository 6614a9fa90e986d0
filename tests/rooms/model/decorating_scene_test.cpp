#include "room_fixture.h"

namespace ZVMatch3 {
namespace {

struct SceneTest : RoomTest {
    VisualObject& Thing(Ref<DecoratingScene> room, const char* name) {
        return *room->GetBehaviour(name)->visualObject;
    }
    // The look that is seen; empty for none.
    static std::string Shown(const VisualObjectBehaviour& thing) {
        // The names of all active looks are joined, so two seen at once give a name that matches
        // neither.
        std::string shown;
        for (const auto& look : thing.allVariations)
            if (look->object->IsActive()) shown += look->object->name;
        return shown;
    }
};

TEST_F(SceneTest, ThePictureFillsTheCamera) {
    auto room = OpenRoom();
    // The camera sees 20 units, from -10 to 10. The margins are cut off, so pixel 130 lies on its
    // left edge, and one pixel is 20 / 740 = 0.027 units.
    const float scale = 20 / 740.0f; // 1000 pixels, less 100 and 30 at each side
    EXPECT_NEAR(room->PSDTransformationScale().x, 0.02703f, 1e-5f);
    const Vec3 middle = room->PSDToWorldPoint({500, -500});
    EXPECT_NEAR(middle.x, 0, 1e-4f);
    EXPECT_NEAR(middle.y, 0, 1e-4f);
    EXPECT_NEAR(room->PSDToWorldPoint({130, -500}).x, -10, 1e-4f);
    EXPECT_NEAR(room->WorldToPSDPoint({scale, 0}).x, 501, 1e-3f);
    EXPECT_EQ(camera->background, engine::Black);

    SceneObjectsDB::Instance().maxMargins = {};
    // Without either margin all 1000 pixels share the 20 units: 20 / 1000 = 0.02.
    room->ScaleToFitInCamera(*camera, 0);
    EXPECT_NEAR(room->PSDTransformationScale().x, 0.02f, 1e-6f) << "all of it is to be seen";
}

TEST_F(SceneTest, GroupsOpenOneAfterTheOther) {
    auto room = OpenRoom();
    ASSERT_EQ(room->visualObjectBehaviours.size(), 3u) << "the wall can't be bought";
    VisualObject &sofa = Thing(room, "sofa"), &lamp = Thing(room, "lamp"), &rug = Thing(room, "rug");
    // Sofa and lamp are in the first group, the rug in the second. The lamp now waits for the sofa
    // within its own group, while the rug waits until the whole first group is owned.
    lamp.sceneObjectInfo.backwardDependencies = {"sofa"};

    EXPECT_EQ(room->GetBehaviour("Lamp"), nullptr);
    EXPECT_TRUE(sofa.IsUnlocked(*room));
    EXPECT_FALSE(lamp.IsUnlocked(*room));
    EXPECT_EQ(room->CurrentGroup()->title, "first");

    sofa.SetOwned(true);
    EXPECT_TRUE(lamp.IsUnlocked(*room));
    EXPECT_FALSE(rug.IsUnlocked(*room));
    lamp.SetOwned(true);
    EXPECT_TRUE(rug.IsUnlocked(*room));
    EXPECT_EQ(room->CurrentGroup()->title, "second");

    const RoomProgressState progress = room->GetRoomProgressState();
    EXPECT_FLOAT_EQ(progress.Progress(), 2 / 3.0f);
    // One thing less than the two that are owned: (2 - 1) / 3.
    EXPECT_FLOAT_EQ(progress.Progress(1), 1 / 3.0f);
    EXPECT_FALSE(progress.IsPassed());
    rug.SetOwned(true);
    EXPECT_TRUE(room->GetRoomProgressState().IsPassed());
    EXPECT_EQ(room->CurrentGroup(), nullptr);
    // A room with nothing to buy counts as passed, yet its progress is 0 and not the result of
    // dividing by zero.
    EXPECT_TRUE(RoomProgressState{}.IsPassed());
    EXPECT_EQ(RoomProgressState{}.Progress(), 0);
}

TEST_F(SceneTest, WhatIsOwnedOutlivesTheRun) {
    {
        auto room = OpenRoom();
        Thing(room, "sofa").SetOwned(true);
        Thing(room, "sofa").SetOwnedVariationIndex(1);
    }
    // The first room is gone by now, so what the second one shows can only come from what was
    // saved.
    Begin();
    auto room = OpenRoom();
    const auto sofa = room->GetBehaviour("sofa"), lamp = room->GetBehaviour("lamp");
    for (const auto& thing : room->visualObjectBehaviours) thing->SetVisualState();
    EXPECT_EQ(Shown(*sofa), "look 1");
    EXPECT_EQ(Shown(*lamp), "bare");

    // A saved index without a look falls back to the first look, while asking for such an index
    // directly shows none.
    sofa->visualObject->SetOwnedVariationIndex(7);
    sofa->SetVisualState();
    EXPECT_EQ(Shown(*sofa), "look 0") << "the saved look is gone";
    sofa->ShowVariationBehaviour(7);
    EXPECT_EQ(Shown(*sofa), "");
}

TEST_F(SceneTest, ZoomsTowardsAThingAndBack) {
    Write("resources/ZVMatch3.ScreenSettings.json", R"({"type": "ZVMatch3.ScreenSettings",
        "confirmPurchasePanelSettings": {"zoomInDuration": 0.5, "zoomInFactor": 2, "moveTowardsFactor": 0.5}})");
    auto room = OpenRoom();
    auto sofa = room->GetBehaviour("sofa");
    // In picture pixels, 100 to the right of the middle, which is about 2.7 units.
    sofa->visualObject->iconHandlePosition = {600, -500, 0};
    const float aside = room->PSDToWorldPoint({600, -500}).x;

    room->ZoomOut(); // from rest: nothing happens
    room->ZoomIn(*sofa);
    Run(8);
    EXPECT_NEAR(room->RootTransformScale().x, 1.5f, 1e-5f);
    EXPECT_NEAR(room->RootTransformOffset().x, -aside / 2, 1e-5f);
    room->ScaleToFitInCamera(*camera, 30); // as the screen does all the time
    // The scale applies first and the offset after it: 2.7 * 1.5 - 1.35 = 2.7, so the sofa stays
    // where it was. Fitting the picture to the camera again must not undo the zoom.
    EXPECT_NEAR(room->PSDToWorldPoint({600, -500}).x, aside * 1.5f - aside / 2, 1e-5f);
    // This comes on top of the offset of the zoom and doesn't replace it.
    room->SetRootTransformOffsetAcceleration({1, 0, 0});
    EXPECT_NEAR(room->object->Child("root")->LocalPosition().x, 1 - aside / 2, 1e-5f);
    room->ZoomOut();
    Run(8);
    EXPECT_NEAR(room->RootTransformScale().x, 1, 1e-5f);
    EXPECT_NEAR(room->RootTransformOffset().x, 0, 1e-5f);
}

TEST_F(SceneTest, AStrangerAmongTheThingsKeepsThemAll) {
    auto room = OpenRoom();
    const auto sofa = room->GetBehaviour("sofa");
    // A child that the scene doesn't know makes CreateSceneBehaviours leave everything as it is,
    // even when given an empty config. Once it is gone the same call replaces the things, so the
    // old reference to the sofa is empty although there are three again.
    auto& stranger = room->object->Child("root/offset")->NewChild("stranger");
    room->CreateSceneBehaviours({});
    Run(1);
    EXPECT_EQ(room->Config().width, 1000);
    EXPECT_TRUE(sofa);
    // Destroyed at once, because the next call already looks at the children.
    engine::DestroyNow(&stranger);
    room->CreateSceneBehaviours(MakeRoom());
    Run(1);
    EXPECT_FALSE(sofa);
    EXPECT_EQ(room->visualObjectBehaviours.size(), 3u);
}

// ---- characters

struct Bubbles : engine::Component, RoomSpeachBubbles {
    float alpha = 1;
    void SetSpeachBubbleAlpha(float newAlpha) override { alpha = newAlpha; }
};
// Remembers the sequence it was given and never calls onComplete, so a sequence runs until Stop.
struct Player : engine::Component, RoomAnimationPlayer {
    const AnimationSequence* played = nullptr;
    void Init(DecoratingScene&) override {}
    void Play(const ChangeAnimationArguments& arguments) override { played = arguments.animation; }
    void Stop() override { played = nullptr; }
    void HideAvatars() override {}
    const AnimationSequence* LastAnimation() const override { return played; }
};

TEST_F(SceneTest, SequencesFollowWhatIsOwned) {
    // The delimiter `json` is needed because the text itself contains a bracket followed by a
    // quotation mark, which would end a plain raw string.
    Write("resources/ZVMatch3.DecoratingSceneConfig.json", R"json({"type": "ZVMatch3.DecoratingSceneConfig",
        "animationsEnabled": true, "animations": [{"groupName": "kitchen", "animations": [
            {"name": "tea", "expressionString": "o('sofa') and u('lamp')", "openAnimationFor": "sofa"},
            {"name": "never"}, {"name": "wrong", "expressionString": "o('sofa'"}]}]})json");
    auto room = OpenRoom();
    bool hasEnded = false;
    room->PlayCharacterAnimation({.onComplete = [&] { hasEnded = true; }});
    EXPECT_TRUE(hasEnded) << "without characters it ends at once";
    EXPECT_TRUE(room->GetAvailableSequences().empty());

    auto player = room->object->Add<Player>();
    room->animationPlayer = player;
    EXPECT_TRUE(room->GetAvailableSequences().empty());
    // An expression that can't be read is logged and its sequence passed over; nothing is thrown
    // out of the room. A sequence without an expression isn't offered either.
    EXPECT_TRUE(log.Has("Problem with expression o('sofa'\n"));
    Thing(room, "sofa").SetOwned(true);
    ASSERT_EQ(room->GetAvailableSequences().size(), 1u);
    EXPECT_EQ(room->GetAvailableSequences()[0]->name, "tea");
    Thing(room, "lamp").SetOwned(true);
    EXPECT_TRUE(room->GetAvailableSequences().empty());

    // Found through openAnimationFor alone: the lamp is owned by now, so the expression of "tea"
    // is false.
    room->PlayCharacterAnimation(room->AnimationForVisualBehaviour(room->GetBehaviour("sofa").Get()));
    EXPECT_EQ(room->RunningAnimation()->name, "tea");
    EXPECT_TRUE(room->AnimationForVisualBehaviour(room->GetBehaviour("lamp").Get()).IsNoAnimation());
    DecoratingSceneConfig::Instance()->animationsEnabled = false;
    // With the lamp given back the expression is true again, so only the switch can keep the list
    // empty.
    Thing(room, "lamp").SetOwned(false);
    EXPECT_TRUE(room->GetAvailableSequences().empty());
}

TEST_F(SceneTest, CharactersFadeWithTheirBubbles) {
    auto room = OpenRoom();
    auto bubbles = room->object->Add<Bubbles>();
    auto layer = room->object->Add<RoomSceneRenderObject>();
    layer->textureMaterial = std::make_shared<engine::Material>();
    layer->textureMaterial->SetMainColor({0.5f, 0.25f, 1, 1});
    room->roomScreen = bubbles;
    room->roomSceneRender = layer;

    layer->SetAnimationAlpha(0.5f);
    room->AnimateCharacterAlphaTo(0);
    Run(1);
    // One frame takes the fade from 1 to 0.6. The layer multiplies that by its own 0.5, which
    // gives 0.3, and the colour keeps its other channels.
    EXPECT_NEAR(bubbles->alpha, 0.6f, 1e-5f);
    EXPECT_NEAR(layer->textureMaterial->MainColor().a, 0.3f, 1e-5f);
    EXPECT_FLOAT_EQ(layer->textureMaterial->MainColor().g, 0.25f);
    room->SetCharacterAlpha(1);
    Run(3);
    EXPECT_FLOAT_EQ(bubbles->alpha, 1) << "setting it ends the fade";
    room->AnimateCharacterAlphaTo(0);
    Run(3);
    EXPECT_FLOAT_EQ(bubbles->alpha, 0);
}

} // namespace
} // namespace ZVMatch3
