/*
 * Plays short animation sequences in a small loaded room and checks what the characters then show:
 * pose, words, gaze, place and the pixels they cover. A test adds named animations to the shared
 * DecoratingSceneConfig, refers to them by name in a sequence, hands that to the player and runs
 * frames until the callback raises `completed`. Some tests leave the player out and drive an
 * avatar directly. The pixel checks depend on one perspective, which the fixture's sprites and
 * boxes share.
 */
#include "engine/draw/screen.h"
#include "rooms/characters/character_figure.h"
#include "rooms/characters/character_visual_object_behaviour.h"
#include "rooms/scene/scene_fixture.h"

namespace ZVMatch3 {
namespace {

// Anna and Ben in a room with two things: "near" stands before them, to the left, "far" behind them, to the
// right.
struct CharactersTest : RoomSceneTest {
    // The sprite edges are the collision boxes seen in perspective, so the two must change
    // together. At depth z a unit is 1000 / (10 + z) pixels, counted from x 500 and, for a height
    // of 2, from y 250. The near box begins at z -3, where a unit is 143 pixels: its left edge is
    // 500 - 143 = 357, and its top, at height 1.5, is 250 + 0.5 * 143 = 321.
    CharactersTest()
        : RoomSceneTest(R"(
    "picture": {"width": 1000, "height": 500, "objects": [
        {"name": "near", "variations": [{"name": "red", "sprites": [
            {"sprite": "near", "left": 357, "right": 500, "top": 321, "bottom": 500, "depth": 2}]}]},
        {"name": "picture", "variations": [{"name": "red", "sprites": [
            {"sprite": "near", "left": 357, "right": 500, "top": 321, "bottom": 500, "depth": 1}]}]},
        {"name": "far", "variations": [{"name": "green", "sprites": [
            {"sprite": "far", "left": 500, "right": 577, "top": 288, "bottom": 404, "depth": 1}]}]}]},
    "model": [
        {"name": "near", "children": [{"name": "near_collision",
            "from": {"x": -1, "z": -3}, "to": {"y": 1.5, "z": -2.5}}, {"name": "leg", "to": {"x": 9, "y": 9, "z": 9}}]},
        {"name": "far", "children": [{"name": "far_collision", "from": {"z": 3}, "to": {"x": 1, "y": 1.5, "z": 3.5}}]}],
    "characters": [{"name": "Anna", "figure": "anna", "turn": 90}, {"name": "Ben", "figure": "anna", "turn": -90}],
    "markers": [{"name": "door", "at": {"x": 3, "y": 1, "z": 2}}])") {
        // Each size is that of the sprite's rectangle above, here 500 - 357 by 500 - 321. Things
        // and people differ in colour, so one pixel tells who is in front.
        Draw("near", 143, 179, "red");
        Draw("far", 77, 116, "lime");
        Draw("ui/ground_shadow", 200, 36, "none");
        for (const char* pose : {"standing_glad", "standing_thoughtful", "standing_proud", "walking_0",
                                 "walking_1", "walking_2", "walking_3"})
            Draw(std::string("people/anna_") + pose, 620, 760, "blue");
        room = Load();
        player = dynamic_cast<CharacterAnimationPlayer*>(room->animationPlayer.Get());
        anna = player->GetAvatar("Anna");
        ben = player->GetAvatar("Ben");
    }

    // Each character's lines are animations by name.
    static AnimationSequence
    Sequence(std::vector<std::pair<std::string, std::vector<std::string>>> characters) {
        // An empty name makes a line without an animation. The player keeps the address of a
        // sequence, so a test holds the result in a variable while it plays.
        AnimationSequence sequence;
        for (const auto& [name, lines] : characters) {
            sequence.characters.push_back({.characterName = name});
            for (const std::string& line : lines)
                sequence.characters.back().animationLines.push_back({.isCharacterVisible = true,
                                                                     .namedAnimationRoom = "parlour",
                                                                     .namedAnimationName = line});
        }
        return sequence;
    }
    // Adds an entry to the config's one room, which the first call makes, and returns its single
    // animation to be filled in. A later call can move the stored entries, so fill one animation
    // before asking for the next.
    static CharacterAnimation& Animation(const std::string& name) {
        auto& rooms = DecoratingSceneConfig::Instance()->roomCharacterAnimations;
        if (rooms.empty()) rooms.push_back({.roomName = "parlour"});
        rooms[0].sceneObjectAnimations.push_back({.sceneObjectName = name, .animations{1}});
        return rooms[0].sceneObjectAnimations.back().animations[0];
    }
    static void Pose(CharacterAnimation& animation, const std::string& property, float seconds) {
        animation.animationParts.emplace_back().property = property;
        animation.animationParts.back().duration = seconds;
    }
    static void Say(CharacterAnimation& animation, const std::string& text, float seconds) {
        animation.textAnimations.emplace_back().text = text;
        animation.textAnimations.back().duration = seconds;
    }
    void Play(const AnimationSequence& sequence) {
        player->Play({.animation = &sequence, .onComplete = [this] { completed++; }});
    }
    // Until it has completed, at most so many.
    int Frames(int most = 100) {
        // Only completions from here on count: if Play has already completed the sequence, all the
        // frames run. The full number is also returned when the last frame brings the completion.
        const int before = completed;
        for (int i = 0; i < most; i++) {
            if (completed > before) return i;
            app->Frame();
        }
        return most;
    }

    Ref<DecoratingScene> room;
    Ref<CharacterAnimationPlayer> player;
    Ref<CharacterAvatar> anna, ben;
    int completed = 0;
};

// Anna's half second ends while Ben's whole second still runs, and the scene completes only after
// both. A name that belongs to nobody neither disturbs the others nor holds up the end.
TEST_F(CharactersTest, PlayASceneTogetherAndEndItOnce) {
    CharacterAnimation& asks = Animation("asks");
    Pose(asks, "thoughtful", 0.5f);
    Say(asks, "Who is it?", 0.5f);
    LookAnimationPart look;
    look.lookAtType = LookAnimationPart::LookAt::Character;
    look.lookAtName = "Ben";
    look.weight = 1;
    look.transitionDuration = 0;
    asks.lookAnimations = {look};
    Pose(Animation("answers"), "proud", 1);
    ben->object->SetPosition({2, 0, 0});
    const AnimationSequence sequence =
        Sequence({{"Anna", {"asks"}}, {"nobody", {"asks"}}, {"Ben", {"answers"}}});

    Play(sequence);
    EXPECT_EQ(player->LastAnimation(), &sequence);
    // Three frames are still inside Anna's half second; the eight reached below are past it, but
    // short of Ben's second.
    Run(3);
    EXPECT_TRUE(anna->object->IsActive());
    EXPECT_EQ(anna->animator->State(), "thoughtful");
    EXPECT_EQ(ben->animator->State(), "proud");
    EXPECT_EQ(screen->Said("Anna"), "Who is it?");
    EXPECT_EQ(anna->LookAtWeight(), 1);
    EXPECT_NEAR(anna->headLookAt->Position().x, 2, 0.01f);
    Run(5);
    EXPECT_EQ(screen->Said("Anna"), "");
    EXPECT_EQ(anna->animator->State(), "idle");
    EXPECT_EQ(completed, 0) << "Ben still plays";
    Frames();
    Run(20);
    EXPECT_EQ(completed, 1);

    player->Stop();
    EXPECT_EQ(player->LastAnimation(), nullptr);
    EXPECT_EQ(anna->LookAtWeight(), 0);
}

TEST_F(CharactersTest, NoSceneGoesOnForever) {
    Pose(Animation("waits"), "proud", 0.3f);
    Pose(Animation("blinks"), "proud", 0);
    struct Case {
        const char* what;
        AnimationSequence sequence;
        int frames;
    };
    Case cases[] = {
        {"nobody is there", Sequence({{"nobody", {"waits"}}}), 0},
        {"a line without an animation takes a frame", Sequence({{"Anna", {"", ""}}}), 2},
        {"parts of length 0 pass in one frame", Sequence({{"Anna", {"blinks"}}}), 2},
        {"one character with two parts", Sequence({{"Anna", {"waits"}}, {"Anna", {"waits"}}}), 5},
        {"somebody hidden", Sequence({{"Anna", {"waits"}}}), 1},
    };
    cases[4].sequence.characters[0].animationLines[0].isCharacterVisible = false;
    for (const Case& each : cases) {
        SCOPED_TRACE(each.what);
        completed = 0;
        Play(each.sequence);
        // A scene can complete inside Play, and then this loop isn't entered. Otherwise i + 1 is
        // the number of frames so far, and one more or less is accepted: an expected 5 allows 4, 5
        // and 6.
        for (int i = 0; i < 30 && !completed; i++) {
            app->Frame();
            if (completed) EXPECT_LE(std::abs(i + 1 - each.frames), 1);
        }
        EXPECT_EQ(completed, 1);
    }

    Play(cases[3].sequence);
    completed = 0;
    // This takes the place of a scene that is still running. Twenty frames would be enough for
    // both, so a callback from the first would make the count two.
    Play(cases[1].sequence);
    Run(20);
    EXPECT_EQ(completed, 1) << "what is replaced doesn't complete";
}

// The animation's 0.2 seconds and the 0.5 added make 0.7: she is still busy after five frames and
// free after ten.
TEST_F(CharactersTest, StayBusyForAWhileIfAsked) {
    Pose(Animation("nods"), "proud", 0.2f);
    anna->object->SetActive(true);
    auto arguments = CharacterAvatar::ChangeAnimationArguments::Create("parlour", "nods", 0);
    ASSERT_TRUE(arguments.animation);
    arguments.additionalTime = 0.5f;
    arguments.onComplete = [this] { completed++; };
    anna->RunAnimation(arguments);
    Run(5);
    EXPECT_TRUE(anna->IsAnimating());
    Run(5);
    EXPECT_FALSE(anna->IsAnimating());
    EXPECT_EQ(completed, 1);
    anna->RunAnimation({.onComplete = [this] { completed++; }});
    EXPECT_EQ(completed, 2) << "without an animation it is done at once";
    EXPECT_FALSE(CharacterAvatar::ChangeAnimationArguments::Create("parlour", "nods", 1).animation);
}

// Anna looks to the right: that is ahead of her, and z leads aside.
TEST_F(CharactersTest, HeadsTurnOnlySoFar) {
    const Vec3 head = anna->HeadPosition();
    struct Case {
        Vec3 at, seen;
    };
    // The limit is 30 degrees to either side, up and down: at 10 ahead that allows 10 * tan(30) =
    // 5.77 aside. (10, 1, 5) is about 27 degrees off and stays as it is. A point behind her is
    // brought to the front first, (-10, 0, 10) to (10, 0, 10), and then cut to 5.77.
    for (const Case& each : {
             Case{{10, 0, 10}, {10, 0, 5.77f}}, Case{{10, 0, -10}, {10, 0, -5.77f}},
             Case{{10, 1, 5}, {10, 1, 5}}, Case{{10, 10, 0}, {10, 5.77f, 0}},
             Case{{10, -10, 0}, {10, -5.77f, 0}}, Case{{-10, 0, 10}, {10, 0, 5.77f}}, // behind her
         }) {
        const Vec3 seen = anna->GetAcceptableHeadLookAtPosition(head + each.at) - head;
        EXPECT_NEAR(glm::distance(seen, each.seen), 0, 0.01f)
            << each.at.x << " " << each.at.y << " " << each.at.z;
    }

    anna->object->SetActive(true);
    anna->LookAt(head + Vec3(10, 0, 0), 1, 0.4f);
    Run(2);
    EXPECT_NEAR(anna->LookAtWeight(), 0.5f, 0.01f);
    // For LookAt a time of 0 means at once, while for ChangeLookAtWeight below it means no change.
    // 4 aside at 10 ahead is within the limit, so z is kept.
    anna->LookAt(head + Vec3(10, 0, 4), 1, 0);
    EXPECT_EQ(anna->LookAtWeight(), 1);
    EXPECT_NEAR(anna->headLookAt->Position().z, 4, 0.01f);
    anna->ChangeLookAtWeight(0, 0);
    Run(2);
    EXPECT_EQ(anna->LookAtWeight(), 1) << "without time nothing changes";
}

TEST_F(CharactersTest, KnowWhatIsAroundThem) {
    EXPECT_EQ(anna->PlaceOfMarker("door"), Vec3(3, 1, 2));
    EXPECT_EQ(anna->PlaceOfMarker("window"), std::nullopt);
    // The middle of near_collision: x from -1 to 0, y from 0 to 1.5, z from -3 to -2.5, absent
    // numbers being 0. The big "leg" beside it doesn't count, or the middle would be elsewhere.
    EXPECT_NEAR(glm::distance(anna->PlaceOfObject("near").value(), Vec3(-0.5f, 0.75f, -2.75f)), 0, 0.01f);
    EXPECT_EQ(anna->PlaceOfObject("picture"), std::nullopt) << "it has no body";
    EXPECT_EQ(anna->HeadOf("Ben"), ben->HeadPosition());
}

TEST_F(CharactersTest, GoBehindOneThingAndBeforeAnother) {
    // SetVisualState goes by what is owned, so it comes second.
    for (const auto& thing : room->visualObjectBehaviours) {
        thing->visualObject->SetOwned(true);
        thing->SetVisualState();
    }
    anna->object->SetActive(true);
    room->SetCharacterAlpha(1);
    // Draws a single frame and names the channels above 128 at one picture pixel: black gives an
    // empty string, and the lime of "far" gives green. Picture y grows downwards, while
    // PSDToWorldPoint takes it as negative.
    const auto colourAt = [&](Vec2 pixel) {
        engine::Screen::Get().draws = true;
        app->Frame();
        const engine::Pixels shown = engine::ScreenPicture();
        engine::Screen::Get().draws = false;
        const Vec3 at = camera->WorldToScreen(room->PSDToWorldPoint({pixel.x, -pixel.y}));
        const engine::Color32 c = shown.At(int(at.x), int(at.y));
        return std::string(c.r > 128 ? "red" : "") + (c.g > 128 ? "green" : "") + (c.b > 128 ? "blue" : "");
    };
    const Vec2 onNear{470, 360}, onFar{530, 380};
    // At z 0 she is behind the near box, which ends at -2.5, and before the far one, which begins
    // at 3. Moving her to -4 and then to 4 reverses each order in turn.
    EXPECT_EQ(colourAt(onNear), "red");
    EXPECT_EQ(colourAt(onFar), "blue");
    anna->SetPosition({0, 0, -4});
    EXPECT_EQ(colourAt(onNear), "blue") << "the picture behind her has no body, and hides nobody";
    anna->SetPosition({0, 0, 4});
    EXPECT_EQ(colourAt(onFar), "green");

    // These two are "near" and "picture", which cover this pixel with the same sprite. Both have
    // to go, or red would remain after she is hidden.
    room->visualObjectBehaviours[0]->Hide();
    room->visualObjectBehaviours[1]->Hide();
    EXPECT_EQ(colourAt(onNear), "blue") << "what isn't there hides nobody";
    player->HideAvatars();
    EXPECT_EQ(colourAt(onNear), "");
}

// Wherever they stand, none of its rows is missing.
TEST_F(CharactersTest, HaveAShadowWithoutStripes) {
    Draw("ui/ground_shadow", 200, 36, "red");
    anna->object->SetActive(true);
    room->SetCharacterAlpha(1);
    // The uneven places put her feet at a different fraction of a pixel row each time, where
    // rounding could lose a row.
    for (const Vec3& place : {Vec3(-1.3f, 0, 2.7f), Vec3(0.4f, 0, 3.37f), Vec3(2.23f, 0, 4.31f)}) {
        anna->SetPosition(place);
        engine::Screen::Get().draws = true;
        app->Frame();
        const engine::Pixels shown = engine::ScreenPicture();
        engine::Screen::Get().draws = false;
        // Pixels to a unit at this depth. For the first place it is 1000 / 12.7 = 78.7, which puts
        // the feet at x 500 - 1.3 * 78.7 = 397.6 and y 250 + 2 * 78.7 = 407.5.
        const float metre = 1000 / (10 + place.z);
        const Vec2 feet(500 + place.x * metre, 250 + 2 * metre);
        for (int row = 2; row < 6; row++) {
            const Vec3 at = camera->WorldToScreen(room->PSDToWorldPoint({feet.x, -feet.y - float(row)}));
            EXPECT_GT(shown.At(int(at.x), int(at.y)).r, 60) << place.x << ", row " << row;
        }
    }
}

TEST_F(CharactersTest, SpeakFromTheirHeads) {
    anna->SetPosition({1, 0, 0});
    DecoratingSceneConfig::Instance()->speachBubbleHeadOffset = {0, 0.5f, 0};
    const float head = anna->HeadPosition().y + 0.5f;
    // At z 0 a unit is 100 pixels, so x is 500 + 100. Height 2 is at y 250, and what is lower by 2
    // - head lies that many hundreds of pixels further down.
    const Vec3 expected = room->PSDToWorldPoint({600, -(250 + (2 - head) * 100)});
    EXPECT_NEAR(glm::distance(room->CharacterBubblePosition(anna.Get()), expected), 0, 0.01f);
}

TEST_F(CharactersTest, CanWalk) {
    CharacterAnimation& walks = Animation("walks");
    Pose(walks, "walk", 2);
    const AnimationSequence sequence = Sequence({{"Anna", {"walks"}}});
    Play(sequence);
    Frames();
    Run(1);
    const Vec3 end = anna->object->Position();
    EXPECT_NEAR(end.x, 2.2f, 0.15f) << "two seconds to the right, where she looks";
    EXPECT_NEAR(end.z, 0, 1e-4f);
    // A reference to the live mesh, so the second size() sees what ten more frames have done to
    // it. Its corners must be replaced and not added to.
    const auto& corners = anna->figure->body->mesh->vertices;
    const size_t count = corners.size();
    Run(10);
    EXPECT_EQ(anna->object->Position(), end);
    EXPECT_EQ(corners.size(), count) << "each frame would take longer than the last";
}

TEST_F(CharactersTest, AreTriedOutInARoomSetUpForThem) {
    // The line has nothing to play and no frame runs in this test, so all that is checked below
    // has to happen inside PlayWithSetup.
    AnimationSequence sequence = Sequence({{"Anna", {""}}});
    sequence.testSetup.objectsToOwn = {"far"};
    player->PlayWithSetup({.animation = &sequence});
    EXPECT_FALSE(room->GetBehaviour("near")->visualObject->IsOwned());
    EXPECT_TRUE(room->GetBehaviour("far")->visualObject->IsOwned());
    EXPECT_EQ(screen->finished, 1);
    EXPECT_EQ(player->LastAnimation(), &sequence);
}

} // namespace
} // namespace ZVMatch3
